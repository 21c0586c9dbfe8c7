import type { Question } from './content/types'

export const textOf = (html: string) => html.replace(/<[^>]*>/g, '').replace(/&nbsp;/g, ' ').trim()

/** A question as the app draws it. */
export const stemOf = ({ type, stem, optionGroups }: Question) => ({
  type: String(type),
  content: stem,
  isParse: true, // the options come as texts
  ...optionGroups.length > 1 ? { groupOption: optionGroups } : { option: optionGroups[0] ?? {} },
})

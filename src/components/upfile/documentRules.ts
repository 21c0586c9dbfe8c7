import type { os } from '@/shell/system'

/** The purpose of a document: to add questions to the user's own bank, to have staff enter them, or to check a thesis. */
export type DocumentKind = 'perAdd' | 'examUpload' | 'thesisCheck'

type Phone = typeof os

/** In the order in which the error message lists them. */
const EXTENSIONS: Record<Phone, Record<DocumentKind, string[]>> = {
  android: {
    perAdd: ['docx', 'xlsx', 'txt'],
    examUpload: ['doc', 'docx', 'xls', 'xlsx', 'txt', 'rar'],
    thesisCheck: ['txt', 'doc', 'docx'],
  },
  ios: {
    perAdd: ['docx', 'xlsx', 'txt'],
    examUpload: ['doc', 'docx', 'xls', 'xlsx', 'txt'],
    thesisCheck: ['txt', 'doc', 'docx'],
  },
}

const LARGEST: Record<Phone, number> = { android: Infinity, ios: 15 * 1024 * 1024 }

export const extensionsFor = (kind: DocumentKind, phone: Phone) => EXTENSIONS[phone][kind]

function extensionOf(name: string) {
  const dot = name.lastIndexOf('.')
  return dot > 0 ? name.slice(dot + 1).toLowerCase() : ''
}

/** Why the phone cannot send this file, as a text for the user; `undefined` when it can. */
export function refusalOf({ name, size }: Pick<File, 'name' | 'size'>, kind: DocumentKind, phone: Phone): string | undefined {
  const extensions = extensionsFor(kind, phone)
  if (!extensions.includes(extensionOf(name))) return `仅支持${extensions.join('、')}格式`
  return size > LARGEST[phone] ? '文件大小超出上限' : undefined
}

/** The texts with which a thesis is compared: the service's own texts, and never another person's thesis. */
import { classById, classesIn } from '../../../content/catalogue'
import { guidesOf } from '../../../content/guides'
import { materials } from '../../../content/materials'
import { questions } from '../../../content/questions'
import { textOf } from '../../question/forms'
import type { Source } from './overlap'
import { lettersOf } from './overlap'

function gather(): Source[] {
  // a passage is assigned to the first source that contains it, and the shortest source names the origin best
  const fromMaterials = materials.toSorted((one, other) => one.text.length - other.text.length)
  const fromQuestions = questions.map(({ subjectId, material = '', stem, answers, analysis }) =>
    ({ title: `${classById(subjectId)!.name}题库`, text: [material, stem, ...answers, analysis].join('') }))
  const fromGuides = classesIn(0).flatMap(({ id }) => classesIn(id)).flatMap(({ id }) => guidesOf(id))
    .map(({ tag, text }) => ({ title: `考试指南：${tag}`, text }))

  const titleByText = new Map([...fromMaterials, ...fromQuestions, ...fromGuides].map(({ title, text }) => [text, title]))
  return [...titleByText].map(([text, title]) => ({ title, text: lettersOf(textOf(text)) }))
}

let gathered: Source[] | undefined

export const library = () => gathered ??= gather()

/** The papers of every subject that has questions. They are made from the pool of questions, and are the same after every start. */
import { createHash } from 'node:crypto'
import { PaperType } from '@/api/paper'
import { sumOf } from '../numbers'
import { examOf } from './catalogue'
import type { Subject } from './exams'
import { exams } from './exams'
import type { PaperSection } from './paperSections'
import { pointsOf, sectionsOf } from './paperSections'
import { isForRegion, questionsOf } from './pool'
import type { Region } from './regions'
import { provinces } from './regions'
import type { Question } from './types'

export { PaperType }

/** Users who have bought the subject's bank can take member papers and priced papers. Priced papers are also sold alone. */
export const PriceType = { free: 1, member: 2, priced: 3 } as const
export type PriceType = typeof PriceType[keyof typeof PriceType]

export interface Paper {
  /** Ten digits: the subject, the type, and a number among the papers of this type. */
  id: number
  subjectId: number
  type: PaperType
  name: string
  /** HTML. */
  description: string
  /** The year of a past paper. */
  year?: number
  /** The code of the province, if only one province has the paper. */
  region?: string
  sections: PaperSection[]
  questionCount: number
  totalPoints: number
  minutes: number
  priceType: PriceType
  /** In fen. 0 for a paper that is not sold alone. */
  price: number
  /** How strongly the paper is recommended, from 0 to 5. */
  stars: number
  /** Whether the paper can be taken in the computer exam room. */
  isComputerExam: boolean
  /** Whether the paper is from the latest exam, so that people who took this exam can estimate their score. */
  isForEstimation: boolean
}

type Heading = Pick<Paper, 'type' | 'name' | 'description' | 'priceType' | 'stars'>
  & Partial<Pick<Paper, 'year' | 'region' | 'isComputerExam' | 'isForEstimation'>>

const PRICE = 600
const MINUTES_A_POINT = 1.2
const NUMERALS = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二']

/** The number of questions in a bank for each mock paper, and for each predicted paper. */
const QUESTIONS_A_MOCK = 8
const QUESTIONS_A_PREDICTION = 40

/** A paper takes this share of each section of the bank, or a larger share of a small bank, to get about this number of questions. */
const SHARE = 0.3
const ENOUGH_QUESTIONS = 8

function paper(subject: Subject, number: number, heading: Heading, questions: Question[]): Paper {
  const totalPoints = sumOf(questions, pointsOf)
  return {
    id: (subject.id * 100 + heading.type) * 10_000 + number,
    subjectId: subject.id,
    isComputerExam: false,
    isForEstimation: false,
    ...heading,
    sections: sectionsOf(questions),
    questionCount: questions.length,
    totalPoints,
    minutes: Math.ceil(totalPoints * MINUTES_A_POINT / 10) * 10,
    price: heading.priceType === PriceType.priced ? PRICE : 0,
  }
}

const titleOf = ({ id, name }: Subject) => `${examOf(id)!.name}《${name}》`

/** Chooses questions at random, but always the same ones for the same paper. The questions of a case are all chosen or all left out. */
function draw(bank: Question[], paperName: string): Question[] {
  const lotOf = ({ id, material }: Question) => createHash('sha1').update(`${paperName}${material ?? id}`).digest('hex')
  const share = Math.max(SHARE, ENOUGH_QUESTIONS / bank.length)

  return sectionsOf(bank).flatMap(({ questions }) => {
    const lots = [...new Set(questions.map(lotOf))].sort()
    const drawn = lots.slice(0, Math.ceil(lots.length * share))
    return questions.filter(question => drawn.includes(lotOf(question)))
  })
}

/**
 * The past papers of a subject: one for each year, the latest first, and one more for
 * each province with its own questions. The oldest year is free.
 */
function pastPapers(subject: Subject): Paper[] {
  const years = [...new Set(questionsOf(subject.id).flatMap(({ year }) => year ?? []))].sort((one, other) => other - one)
  const askedIn = (year: number, province?: Region) =>
    questionsOf(subject.id, { region: province?.areaCode }).filter(question => question.year === year)

  const pastPaper = (year: number, province?: Region) => paper(subject, year % 100 * 100 + (province?.id ?? 0) / 10_000, {
    type: PaperType.past,
    name: `${year}年${province?.name ?? ''}${titleOf(subject)}真题精选`,
    description: `<p>按${year}年考试的考点整理，每题附答案和解析。建议限时完成，再对照解析查漏补缺。</p>`,
    year,
    region: province?.areaCode,
    priceType: year === years.at(-1) ? PriceType.free : PriceType.member,
    stars: 5,
    isForEstimation: year === years[0],
  }, askedIn(year, province))

  return years.flatMap(year => [
    ...provinces.filter(province => askedIn(year, province).some(({ region }) => region)).map(province => pastPaper(year, province)),
    pastPaper(year),
  ])
}

/**
 * The mock papers of a subject. The first one is free, and every third one is also sold
 * alone. The first six can be taken in the computer exam room.
 */
function mockPapers(subject: Subject): Paper[] {
  const bank = questionsOf(subject.id)
  return NUMERALS.slice(0, Math.ceil(bank.length / QUESTIONS_A_MOCK)).map((numeral, index) => {
    const name = `${titleOf(subject)}模拟试卷（${numeral}）`
    const paidType = index % 3 === 2 ? PriceType.priced : PriceType.member
    return paper(subject, index + 1, {
      type: PaperType.mock,
      name,
      description: '<p>从各章考点中按题型抽题组卷，适合在学完一轮之后检验复习效果。</p>',
      priceType: index === 0 ? PriceType.free : paidType,
      stars: 5 - index % 3,
      isComputerExam: index < 6,
    }, draw(bank, name))
  })
}

/** The predicted papers of a subject. They leave out easy questions, unless these belong to a case. */
function predictedPapers(subject: Subject): Paper[] {
  const bank = questionsOf(subject.id)
  return NUMERALS.slice(0, Math.ceil(bank.length / QUESTIONS_A_PREDICTION)).map((numeral, index) => {
    const name = `${titleOf(subject)}考前押题卷（${numeral}）`
    return paper(subject, index + 1, {
      type: PaperType.predicted,
      name,
      description: '<p>集中练习重点和难点，难度略高于模拟试卷，适合考前两周冲刺。</p>',
      priceType: PriceType.priced,
      stars: 5,
    }, draw(bank.filter(({ difficulty, material }) => difficulty > 1 || material), name))
  })
}

export const papers: Paper[] = exams
  .flatMap(({ subjects }) => subjects)
  .flatMap(subject => [...pastPapers(subject), ...mockPapers(subject), ...predictedPapers(subject)])

const byId = new Map(papers.map(paper => [paper.id, paper]))

export const paperById = (id: number | string) => byId.get(Number(id))

/** The papers of a subject in the order in which lists show them. */
export const papersOf = (subjectId: number | string, { region, type }: { region?: string, type?: PaperType } = {}) => {
  const asked = Number(subjectId)
  return papers.filter(paper => paper.subjectId === asked && isForRegion(paper, region) && (!type || paper.type === type))
}

export const questionsIn = ({ sections }: Paper): Question[] => sections.flatMap(({ questions }) => questions)

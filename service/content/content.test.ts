// @vitest-environment node
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, it, vi } from 'vitest'
import { missingPictures } from '../../pictures/plugin'
import { settings } from '../settings'
import { useService } from '../testService'
import { adsByCode } from './ads'
import { classes, examOf } from './catalogue'
import { menuTree } from './menus'
import { papers, papersOf, PaperType, questionsIn } from './papers'
import { pointPath, pointTree, questionsOf } from './pool'
import { knowledgePoints, questions } from './questions'
import { provinceByCode } from './regions'
import type { Question } from './types'
import { QuestionType } from './types'

/**
 * Read while the tests are being collected, because `it.each` needs its table before any test
 * runs.
 */
const subjectIds = [...knowledgePoints.keys()]
/**
 * Returns the second and later occurrences: [1, 2, 1] gives [1]. An empty result means that all
 * values differ.
 */
const repeated = <Value>(values: Value[]) => values.filter((value, at) => values.indexOf(value) !== at)
/**
 * Returns ids instead of a count, so a failed expectation names the questions to look at.
 */
const faulty = (isFaulty: (question: Question) => boolean) => questions.filter(isFaulty).map(({ id }) => id)

/**
 * Checks the answers against the options, group by group. Each answer is a string of option
 * letters, such as "AC".
 */
function hasSoundAnswer({ type, optionGroups, answers }: Question) {
  // Without options or without answers there is nothing to compare, so such questions pass.
  if (optionGroups.length === 0 || answers.length === 0) return true

  return answers.length === optionGroups.length && answers.every((answer, group) => {
    // Collects the letters in the order of the options, not of the answer. With options A to D,
    // the answer "CA" yields "AC" and "AE" yields "A". Neither equals its answer, so wrong order,
    // repeated letters and unknown letters all fail in the next line.
    const right = Object.keys(optionGroups[group]).filter(letter => answer.includes(letter))
    if (right.length === 0 || right.join('') !== answer) return false
    // An indefinite question may have one right option or several. A multiple one needs at least
    // two, and any other type exactly one.
    return type === QuestionType.indefinite || (right.length > 1) === (type === QuestionType.multiple)
  })
}

describe('questions', () => {
  it('have different ids and different texts', () => {
    expect(repeated(questions.map(({ id }) => id))).toEqual([])
    expect(repeated(questions.map(({ stem }) => stem))).toEqual([])
  })

  it('have existing options as their answer: one, or several if the question asks for several', () => {
    expect(faulty(question => !hasSoundAnswer(question))).toEqual([])
  })

  it('explain their answer', () => {
    // Questions without answers are exempt.
    expect(faulty(({ answers, analysis }) => answers.length > 0 && !analysis)).toEqual([])
  })

  it('offer no option twice', () => {
    // Empty option texts are dropped first, so several of them do not count as a repetition.
    expect(faulty(({ optionGroups }) => optionGroups.some(options => repeated(Object.values(options).filter(Boolean)).length > 0))).toEqual([])
  })

  it('belong only to provinces that exist, and only in exams that differ by region', () => {
    // A question without a region passes. With one, the province must be known and the exam must
    // be marked `byRegion`.
    expect(faulty(({ region, subjectId }) => !!region && !(provinceByCode(region) && examOf(subjectId)?.byRegion))).toEqual([])
  })

  it('follow one another if they share a case', () => {
    // Keeps the first question of each run with the same case. Cases in the order A, A, B, A give
    // the starts A, B, A, and the second A reveals that the case was split.
    const starts = questions.filter(({ material }, at) => material && material !== questions[at - 1]?.material)
    expect(repeated(starts.map(({ material }) => material))).toEqual([])
  })

  it('show only pictures that exist', () => {
    const pictures = questions.flatMap(({ stem }) => [...stem.matchAll(/src="\/service\/(pictures\/[^"]+)"/g)].map(([, file]) => file))
    // Without this, the next expectation would also pass if the pattern no longer matched
    // anything.
    expect(pictures.length).toBeGreaterThan(0)
    expect(pictures.filter(file => !existsSync(join(import.meta.dirname, file)))).toEqual([])
  })
})

describe('ads', () => {
  const service = useService()

  it('have pictures that the service can send', async () => {
    // Ads without a picture, and pictures outside `/service/`, are left out because the service
    // does not send them.
    for (const { imgUrl } of Object.values(adsByCode(service.url)).flat().filter(ad => ad.imgUrl?.startsWith('/service/'))) {
      const picture = await fetch(new URL(imgUrl!, service.url))
      expect(picture.headers.get('content-type'), imgUrl).toMatch(/^image\//)
    }
  })
})

it('gives every category, exam and subject a different id and code', () => {
  expect(repeated(classes.map(({ id }) => id))).toEqual([])
  // Categories have an empty code, so empty ones are removed before comparing.
  expect(repeated(classes.map(({ code }) => code).filter(Boolean))).toEqual([])
})

describe.each([1011, 1012])('the bank of subject %i', (subjectId) => {
  const bank = questionsOf(subjectId)

  it('is large enough to study from, with every type, a case, a question of two groups and a second page of mock papers', () => {
    expect(bank.length).toBeGreaterThanOrEqual(100)
    // Comparing whole sets also fails when a single type is absent from the bank.
    expect(new Set(bank.map(({ type }) => type))).toEqual(new Set(Object.values(QuestionType)))
    expect(bank.some(({ material }) => material)).toBe(true)
    expect(bank.some(({ optionGroups }) => optionGroups.length === 2)).toBe(true)
    expect(papersOf(subjectId, { type: PaperType.mock }).length).toBeGreaterThan(10)
  })

  it.each(['A', 'B', 'C', 'D'])('does not reward a user who always guesses %s', (letter) => {
    const singles = bank.filter(({ type }) => type === QuestionType.single)
    // An even spread over four letters is 25 %. Of 100 single-choice questions, at most 29 may
    // share a letter.
    expect(singles.filter(({ answers }) => answers[0] === letter).length / singles.length).toBeLessThan(0.3)
  })
})

it.each([['tkpt', true], ['stpt', false]])('offers downloaded lessons in the menus of "%s": %s', (appPtType, isOffered) => {
  // Only the first read of `appPtType` gets this value, so `menuTree` has to read the setting when
  // it is called, not when its module loads.
  vi.spyOn(settings, 'appPtType', 'get').mockReturnValueOnce(appPtType)
  expect(JSON.stringify(menuTree('')).includes('/downList')).toBe(isOffered)
})

it('has a picture for every entry of its menus', () => {
  expect(missingPictures(JSON.stringify(menuTree('')))).toEqual([])
})

describe('knowledge points', () => {
  it('lead from a chapter of its subject down to every question', () => {
    // The path must hold exactly three points of the question's own subject: chapter, section and
    // point. A question attached to a section would give two and fail.
    expect(faulty(({ pointId, subjectId }) => pointPath(pointId).filter(point => point.subjectId === subjectId).length !== 3)).toEqual([])
  })

  it.each(subjectIds)('of subject %i all have questions, and every question belongs to one of them', (subjectId) => {
    // Goes from chapters to sections to points, keeping only the lowest level.
    const points = pointTree(subjectId).flatMap(({ children }) => children).flatMap(({ children }) => children)
    const counts = points.map(({ id }) => questionsOf(subjectId, { pointId: id }).length)

    expect(counts).not.toContain(0)
    // A question whose point is not in the tree would make the sum smaller than the bank.
    expect(counts.reduce((sum, count) => sum + count)).toBe(questionsOf(subjectId).length)
  })
})

describe('papers', () => {
  it('have different ids, names and selections of questions', () => {
    expect(repeated(papers.map(({ id }) => id))).toEqual([])
    expect(repeated(papers.map(({ name }) => name))).toEqual([])
    // The ids are joined in order, so the same questions in another order count as a different
    // selection.
    expect(repeated(papers.map(paper => questionsIn(paper).map(({ id }) => id).join()))).toEqual([])
  })

  it('contain only questions of their bank, none twice, and either all questions of a case or none', () => {
    for (const paper of papers) {
      const held = questionsIn(paper)
      // Takes from the bank each question that the paper holds, plus those that share a case with
      // one of them. If a paper has two of three questions on a case, this list is longer by one
      // and the comparison fails. A repeated question, or one from outside the bank, makes the
      // paper's list longer instead.
      const wanted = questionsOf(paper.subjectId, { region: paper.region })
        .filter(question => held.some(({ id, material }) => id === question.id || (material && material === question.material)))
      // Only the paper's ids are sorted, so the bank itself has to list its ids in the default
      // sort order.
      expect(held.map(({ id }) => id).sort(), paper.name).toEqual(wanted.map(({ id }) => id))
    }
  })

  it('add up their points', () => {
    const paper = papersOf(1013, { type: PaperType.past }).find(({ year }) => year === 2024)!
    const { single, indefinite, shortAnswer } = QuestionType

    expect(paper.sections.map(({ title, questions }) => [title, questions.map(({ type }) => type)])).toEqual([
      ['单项选择题', [single, single, single, single]],
      ['案例分析题', [indefinite, single, shortAnswer]],
    ])
    // The seven questions are the four of the first section and the three of the second.
    expect(paper).toMatchObject({ questionCount: 7, totalPoints: 12, minutes: 20 })
  })

  it.each(subjectIds)('of subject %i include every type', (subjectId) => {
    expect(new Set(papersOf(subjectId).map(({ type }) => type))).toEqual(new Set(Object.values(PaperType)))
  })
})

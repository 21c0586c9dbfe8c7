/*
 * Checks how the questions of a paper are paged and how their bodies load. The table tests the
 * loading range alone, while the later tests open a paper of 23 questions, whose fake service
 * records the ids of each request. Fake timers control the pauses after a move.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { fillQuestion, sheetQuestion } from './sheet'
import { useQuestions, windowAround } from './useQuestions'

vi.mock(import('@/shell/page'), async (original) => {
  const page = await original()
  // With `onShow` doing nothing, bodies are requested only through `open` and moves, so `asked`
  // holds no extra entries.
  return { ...page, usePage: () => new page.PageLife(''), onShow: () => {} }
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  [0, 7, [0, 7]],
  [0, 23, [0, 15]],
  [12, 23, [5, 20]],
  [22, 23, [10, 23]],
  [0, 0, [0, 0]],
])('at question %i of %i, loads the bodies in the range %j', (index, total, places) => {
  expect(windowAround(index, total)).toEqual(places)
})

/** A paper with 23 questions. The service does not return the bodies of `lost`. */
async function openPaper(lost: number[] = []) {
  const asked: number[][] = []
  const questions = effectScope().run(() => useQuestions({
    async fetchBodies(wanted) {
      asked.push(wanted.map(({ id }) => id))
      // Delays the bodies, so that 15 to 19 are still without a `view` when `goTo(13)` runs, and
      // only `underWay` keeps them from being requested twice.
      await Promise.resolve()
      wanted.filter(({ id }) => !lost.includes(id)).forEach(question => fillQuestion(question, { questionType: 0 }))
    },
  }))!
  await questions.open(Array.from({ length: 23 }, (_, index) => sheetQuestion({ id: index, index, type: 0 })))
  return { questions, asked }
}

it('requests missing bodies again, but not those that are still loading', async () => {
  const { questions, asked } = await openPaper([2])
  await Promise.all([questions.goTo(2), questions.goTo(12), questions.goTo(13)])
  expect(asked.slice(1)).toEqual([[2], [15, 16, 17, 18, 19]])

  await questions.goTo(2)
  expect(questions.isMissing).toBe(true)
})

it('moves at once, and only once after a double tap', async () => {
  const { questions } = await openPaper()
  questions.next()
  questions.next()
  expect(questions.index).toBe(1)

  vi.advanceTimersByTime(300)
  questions.prev()
  expect(questions.index).toBe(0)
})

it('moves on automatically only from the question that was answered', async () => {
  const { questions } = await openPaper()
  // The timer still fires after the jump to 7, but the current question is no longer the answered
  // one.
  questions.moveOnFrom(questions.current!)
  await questions.goTo(7)
  vi.runAllTimers()
  expect(questions.index).toBe(7)

  questions.moveOnFrom(questions.current!)
  vi.runAllTimers()
  expect(questions.index).toBe(8)
})

/*
 * Runs a set of two questions to its end twice, first with one answer missing and then complete,
 * and checks the notice, the card and the praise.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { TestMode } from '@/api/attempt'
import { practiceBrand } from '@/config/practiceBrand'
import { sheetQuestion } from '@/features/question/sheet'
import { useQuestions } from '@/features/question/useQuestions'
import { notice } from '@/shell/notice'
import { useWholeSet } from './useWholeSet'

// The brand object is shared, so a changed flag would reach later tests.
afterEach(() => {
  practiceBrand.praisesWholeSet = false
  vi.useRealTimers()
})

it('shows the card if answers are missing, and praises the user only once when the set is finished', () => {
  vi.useFakeTimers()
  practiceBrand.praisesWholeSet = true
  // Only the second question is answered, and the set opens there, at its last question.
  const list = [0, 1].map(index => sheetQuestion({ id: index + 1, index, type: 0, isLocked: index === 1 }))
  const showCard = vi.fn()
  let end!: ReturnType<typeof useWholeSet>
  // `useWholeSet` needs the page, so it runs in the setup of a component that renders nothing.
  mount(defineComponent(() => {
    const questions = useQuestions({ fetchBodies: async () => {} })
    void questions.open(list, 1)
    end = useWholeSet(questions, ref(TestMode.answer), showCard)
    return () => null
  }))

  end.afterLast()
  expect([end.praiseOnce(), notice.text]).toEqual([false, '挑战尚未完成，请继续！'])
  vi.advanceTimersByTime(1500)
  expect(showCard).toHaveBeenCalledOnce()

  // Locking the first question completes the set. The second call returns false although the
  // praise still shows.
  list[0].isLocked = true
  expect([end.praiseOnce(), end.isPraising, end.praiseOnce()]).toEqual([true, true, false])
})

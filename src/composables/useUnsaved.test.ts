/*
 * Mounts a form with a scripted dialog and a page life of its own, then presses back and calls
 * `leave` while the text is unchanged, changed and saved.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import type { DialogAnswer } from '@/utils/comm/core/dialog'
import { route } from '@/utils/comm/core/route'
import { hostDialog } from './useDialog'
import { useUnsaved } from './useUnsaved'

it('asks before it drops a text, by the arrow and by the back key, until the text is saved', async () => {
  const close = vi.spyOn(route, 'goExamHome').mockReturnValue(undefined) // where a page that stands alone leads
  const ask = vi.fn(async (): Promise<DialogAnswer> => 'confirm')
  const life = new PageLife('/form')
  const text = ref('')
  let form!: ReturnType<typeof useUnsaved>
  mount(defineComponent(() => {
    hostDialog({ ask })
    form = useUnsaved(() => text.value)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  expect(life.pressBack('key')).toBe(false)

  text.value = 'typed'
  expect(life.pressBack('escape')).toBe(false)
  expect(ask).not.toHaveBeenCalled()
  // The press is claimed at once, before the dialog is answered. "confirm" means to go on editing,
  // so neither attempt closes the page.
  expect(life.pressBack('key')).toBe(true)
  await form.leave()
  expect(ask).toHaveBeenCalledTimes(2)
  expect(close).not.toHaveBeenCalled()

  ask.mockResolvedValueOnce('cancel')
  life.pressBack('key')
  // `pressBack` doesn't return the promise of `leave`, so the pending answer has to be flushed
  // first.
  await flushPromises()
  expect(close).toHaveBeenCalledOnce()

  form.markSaved()
  expect(life.pressBack('key')).toBe(false)
  await form.leave()
  // Still three questions: after `markSaved`, `leave` closes without asking.
  expect(ask).toHaveBeenCalledTimes(3)
  expect(close).toHaveBeenCalledTimes(2)
})

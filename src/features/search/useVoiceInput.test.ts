/*
 * Checks how voice input survives a hidden page, a permission question and the back key.
 * `tapMicrophone` mounts a page that hosts its own gate, starts the input and returns controls for
 * the page. An entry in `panels` means that the phone is listening, and a test ends it by
 * answering. Whether the input continues depends on `globalData.isAllowPow`, which is shared by
 * all pages and therefore reset before each case.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { hostGate } from '@/features/purchase/useSearchGate'
import { panels } from '@/shell/handOver'
import { PAGE, PageLife } from '@/shell/page'
import type { PermissionAnswer } from '@/shell/permissions'
import { permision } from '@/utils/bus/comm/permision'
import { globalData } from '@/utils/comm/core/globalData'
import { useVoiceInput } from './useVoiceInput'

const GRANTED: PermissionAnswer = { granted: true, isOperate: false }

/** An Android user taps the microphone on a page. `permission` is the phone's answer about the microphone. */
async function tapMicrophone(permission = GRANTED) {
  // Only the first request gets `permission`; later ones are granted. A refused input that wrongly
  // started again would therefore open a panel.
  vi.spyOn(permision, 'isAuthAudio').mockResolvedValue(GRANTED).mockResolvedValueOnce(permission)
  let isTop = true
  const page = new PageLife('/search', {}, () => isTop)
  const mediaSearch = vi.fn(async () => true)
  const onText = vi.fn()
  let voice!: ReturnType<typeof useVoiceInput>
  page.load()
  mount(defineComponent(() => {
    hostGate({ mediaSearch, showAskTip: async () => true })
    voice = useVoiceInput(onText)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: page } } })

  async function setShown(isShown: boolean) {
    // Must change before `hide`, because `listen` asks `isTop` after speech has stopped, to tell
    // an interruption from a finished input.
    isTop = isShown
    if (isShown) page.show()
    else page.hide()
    await flushPromises()
  }
  // Not awaited, because `startVoice` does not resolve until listening ends, and the test has yet
  // to end it.
  void voice.startVoice()
  await flushPromises()
  return { page, mediaSearch, onText, setShown }
}

enableAutoUnmount(afterEach)

beforeEach(() => {
  panels.splice(0)
  globalData.isAllowPow = false
})

it('stops when the page is hidden, and continues without the tip when the page shows again', async () => {
  const { mediaSearch, onText, setShown } = await tapMicrophone()
  await setShown(false)
  expect(panels).toHaveLength(0)

  await setShown(true)
  expect(mediaSearch).toHaveBeenLastCalledWith('VOICE', { skipTip: true })
  panels[0].answer('finished', '施工合同的有效期')
  await flushPromises()
  expect(onText.mock.calls).toEqual([['施工合同的有效期']])

  // The finished input has set `isAllowPow` to false, so showing the page again starts nothing.
  await setShown(false)
  await setShown(true)
  expect(panels).toHaveLength(0)
})

// With `isOperate` true, `startVoice` does not listen yet but leaves `isAllowPow` true, so the
// next show starts the input.
it('waits until the phone has closed its question about the permission', async () => {
  const { setShown } = await tapMicrophone({ granted: true, isOperate: true })
  expect(panels).toHaveLength(0)

  await setShown(false)
  await setShown(true)
  expect(panels).toHaveLength(1)
})

// The key handler clears `isAllowPow` before it stops speech. The second press returns false
// because nothing is listening any more.
it('stops after the back key and does not continue later; the key does nothing else', async () => {
  const { page, onText, setShown } = await tapMicrophone()
  expect(page.pressBack('key')).toBe(true)
  await flushPromises()
  await setShown(false)
  await setShown(true)
  expect([panels.length, onText.mock.calls.length]).toEqual([0, 0])
  expect(page.pressBack('key')).toBe(false)
})

it('does not listen without the permission', async () => {
  const { setShown } = await tapMicrophone({ granted: false, isOperate: true })
  await setShown(false)
  await setShown(true)
  expect(panels).toHaveLength(0)
})

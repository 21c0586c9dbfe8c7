import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'

/** Imitates the plug-in's settings after decryption. */
const settings = { language: 'zh-CN', secretKey: 'not-for-the-screen' }

/** Starts to listen in a browser whose recogniser is controlled by the test. */
async function listen() {
  const recogniser = { start: vi.fn(), abort: vi.fn(), onresult: vi.fn(), onerror: vi.fn(), onend: vi.fn() }
  vi.stubGlobal('webkitSpeechRecognition', function () {
    return recogniser
  })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: async () => ({ getTracks: () => [] }) } })
  vi.resetModules()
  const [{ speech }, { panels }, { overlays }] = await Promise.all([import('./speech'), import('./handOver'), import('./overlays')])
  const heard = speech.listen(settings)
  await flushPromises()
  return { heard, recogniser, speech, panels, overlays }
}

afterEach(() => vi.unstubAllGlobals())

it('returns the words that the browser has heard, also when its service fails afterwards', async () => {
  const { heard, recogniser, overlays } = await listen()
  recogniser.onresult({ results: [[{ transcript: '会计' }], [{ transcript: '要素' }]] })
  expect([...overlays.values()]).toMatchObject([{ props: { words: '会计要素' } }])
  recogniser.onerror({ error: 'network' })
  recogniser.onend()
  expect(await heard).toBe('会计要素')
  expect(overlays.size).toBe(0)
})

it('shows the panel when the browser cannot listen, and does not try the browser again', async () => {
  const { heard, recogniser, speech, panels } = await listen()
  recogniser.onerror({ error: 'not-allowed' })
  recogniser.onend()
  await flushPromises()
  expect(JSON.stringify(panels)).not.toContain(settings.secretKey)
  panels[0].answer('finished', '会计要素')
  expect(await heard).toBe('会计要素')

  void speech.listen({})
  await flushPromises()
  expect(recogniser.start).toHaveBeenCalledOnce()
})

it('closes the microphone and drops the words when it is stopped', async () => {
  const { heard, recogniser, speech } = await listen()
  recogniser.onresult({ results: [[{ transcript: '会计' }]] })
  speech.stop()
  expect(await heard).toBeNull()
  expect(recogniser.abort).toHaveBeenCalled()
})

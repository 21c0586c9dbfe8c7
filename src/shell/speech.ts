import { handOver, panels } from './handOver'
import { showToast } from './notice'
import { overlays } from './overlays'
import SpeechPanel from './SpeechPanel.vue'
import type { Listening, Outcome } from './speechRecogniser'
import { startRecogniser } from './speechRecogniser'

/** What is used of the plug-in's settings. The rest may hold the keys of a speech service, and is shown nowhere. */
export interface SpeechOptions {
  language?: string
}

const RECOGNISER = '语音识别'

let listening: Listening | undefined
/** A browser that has failed once is not tried again in this run. */
let isUnable = false

function showWords(words: string) {
  if (!listening) return

  overlays.set(RECOGNISER, { component: SpeechPanel, props: { words, onFinish: listening.finish, onCancel: listening.cancel } })
}

async function listenWithBrowser(language: string): Promise<Outcome> {
  const mine = isUnable ? undefined : startRecogniser(language, showWords)
  if (!mine) return { kind: 'unable' }

  listening = mine
  showWords('')
  const outcome = await mine.outcome
  if (listening === mine) {
    listening = undefined
    overlays.delete(RECOGNISER)
  }
  isUnable = outcome.kind === 'unable'
  return outcome
}

async function listenWithPanel(): Promise<string | null> {
  const { answer, text } = await handOver({
    to: RECOGNISER,
    title: '请说出您要搜索的内容',
    input: { label: '麦克风听到的内容' },
    answers: [{ id: 'cancelled', text: '取消' }, { id: 'finished', text: '说完了', main: true }],
    onBack: 'cancelled',
  })
  return answer === 'finished' ? text.trim() : null
}

/** Spoken words as text: by the browser where it can, otherwise by a played plug-in. */
export const speech = {
  /** The words; empty when there were none, null when the user cancels and after `stop`. */
  async listen(settings?: SpeechOptions): Promise<string | null> {
    speech.stop()
    const outcome = await listenWithBrowser(settings?.language ?? 'zh-CN')
    if (outcome.kind === 'unable') return listenWithPanel()
    if (outcome.kind === 'cancelled') return null

    if (!outcome.text) showToast({ title: '没有听清，请再说一遍' })
    return outcome.text
  },

  stop() {
    listening?.cancel()
    panels.find(panel => panel.to === RECOGNISER)?.answer('cancelled', '')
  },
}

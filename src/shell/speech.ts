import { handOver, panels } from './handOver'
import { showToast } from './notice'
import { overlays } from './overlays'
import SpeechPanel from './SpeechPanel.vue'
import type { Listening, Outcome } from './speechRecogniser'
import { startRecogniser } from './speechRecogniser'

/** The one setting of the plug-in that is used. The others may contain the keys of a speech service, and are never shown. */
export interface SpeechOptions {
  language?: string
}

const RECOGNISER = '语音识别'

let listening: Listening | undefined
/** Whether the browser has failed to listen. The panel is then used until the app ends. */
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

/** Turns spoken words into text: with the browser if it can listen, otherwise with a panel that imitates a plug-in. */
export const speech = {
  /** Returns the words: an empty text when nothing was heard, and null when the user cancels or `stop` is called. */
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

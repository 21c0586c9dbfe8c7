import { log } from './log'

/** Of the browser's recogniser, what is used here. */
interface Recognition {
  lang: string
  interimResults: boolean
  onresult: (event: { results: SpeechRecognitionResultList }) => void
  onerror: (event: { error: string }) => void
  onend: () => void
  start: () => void
  stop: () => void
  abort: () => void
}

type Browser = Partial<Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => Recognition>>

export type Outcome = { kind: 'heard', text: string } | { kind: 'cancelled' } | { kind: 'unable' }

export interface Listening {
  outcome: Promise<Outcome>
  /** The user has said it all. */
  finish: () => void
  cancel: () => void
}

/** Such errors leave the recogniser in order. All others say that it has no microphone, no leave or no service. */
const HARMLESS = ['no-speech', 'aborted']

/** Has the browser listen, and reports the words as they come. Nothing where the browser has no recogniser. */
export function startRecogniser(onWords: (soFar: string) => void): Listening | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as Browser
  const Recogniser = SpeechRecognition ?? webkitSpeechRecognition
  if (!Recogniser) return undefined

  const recogniser = Object.assign(new Recogniser(), { lang: 'zh-CN', interimResults: true })
  let text = ''
  let end: (outcome: Outcome) => void
  const outcome = new Promise<Outcome>(resolve => end = resolve)

  recogniser.onresult = ({ results }) => {
    text = Array.from(results, result => result[0].transcript).join('')
    onWords(text)
  }
  recogniser.onerror = ({ error }) => {
    log.debug('the recogniser has ended', error)
    if (!text && !HARMLESS.includes(error)) end({ kind: 'unable' })
  }
  recogniser.onend = () => end({ kind: 'heard', text })
  recogniser.start()

  return {
    outcome,
    finish: () => recogniser.stop(),
    cancel() {
      end({ kind: 'cancelled' })
      recogniser.abort()
    },
  }
}

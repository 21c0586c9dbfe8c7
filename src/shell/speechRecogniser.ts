import { log } from './log'

/** The parts of the browser's recogniser that are used here. */
interface Recognition {
  lang: string
  interimResults: boolean
  onstart: () => void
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
  /** Call this when the user has finished speaking. */
  finish: () => void
  cancel: () => void
}

/** After these errors the recogniser still works. All others mean that it has no microphone, no permission or no service. */
const HARMLESS = ['no-speech', 'aborted']

/** Time in ms for the recogniser to start. In some browsers it exists but never does. */
const STARTS_WITHIN = 3000

/** Opens the microphone for a moment, to see whether it works. The browser may ask the user for permission. */
async function hasMicrophone() {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
    stream.getTracks().forEach(track => track.stop())
    return true
  } catch (error) {
    log.debug('no microphone', error)
    return false
  }
}

/** Makes the browser listen, and reports all words so far. Returns `undefined` if the browser has no recogniser. */
export function startRecogniser(lang: string, onWords: (soFar: string) => void): Listening | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as Browser
  const Recogniser = SpeechRecognition ?? webkitSpeechRecognition
  if (!Recogniser || !navigator.mediaDevices) return undefined

  const recogniser = Object.assign(new Recogniser(), { lang, interimResults: true })
  let text = ''
  let hasEnded = false
  let silence = 0
  let settle: (outcome: Outcome) => void
  const outcome = new Promise<Outcome>(resolve => settle = resolve)

  function end(how: Outcome) {
    if (hasEnded) return

    hasEnded = true
    clearTimeout(silence)
    settle(how)
    recogniser.abort()
  }

  async function start() {
    if (!await hasMicrophone()) end({ kind: 'unable' })
    if (hasEnded) return

    silence = window.setTimeout(end, STARTS_WITHIN, { kind: 'unable' })
    recogniser.start()
  }

  recogniser.onstart = () => clearTimeout(silence)
  recogniser.onresult = ({ results }) => {
    text = Array.from(results, result => result[0].transcript).join('')
    onWords(text)
  }
  recogniser.onerror = ({ error }) => {
    log.debug('the recogniser has ended', error)
    if (!text && !HARMLESS.includes(error)) end({ kind: 'unable' })
  }
  recogniser.onend = () => end({ kind: 'heard', text })
  void start()

  return { outcome, finish: () => recogniser.stop(), cancel: () => end({ kind: 'cancelled' }) }
}

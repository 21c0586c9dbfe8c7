import { shallowReactive } from 'vue'
import { coverPages, setAway } from './stack'

/**
 * What the app hands to something outside it that is not here: another app, a store, a plug-in.
 * The phone shows it on a panel, and the person before it (or a test) gives the answer.
 */
export interface HandOver<Answer extends string> {
  /** Who gets it, such as "微信". */
  to: string
  title: string
  /** What was handed over, line by line. */
  details?: Record<string, unknown>
  /** Where it leads who receives it, so that it can be opened as somebody else. */
  link?: string
  answers: { id: Answer, text: string, main?: boolean }[]
  /** What the back key answers; without it the panel stays. */
  onBack?: NoInfer<Answer>
  /** A text that the other side sends back, such as what the microphone heard. */
  input?: { label: string, text?: string }
  /** The user leaves the app meanwhile: its page hides, and shows on the way back. */
  away?: boolean
}

interface OpenPanel extends HandOver<string> {
  answer: (id: string, text: string) => void
}

export const panels = shallowReactive<OpenPanel[]>([])

export function handOver<Answer extends string>(what: HandOver<Answer>): Promise<{ answer: Answer, text: string }> {
  if (what.away) setAway('handed over', true)
  return new Promise((resolve) => {
    const uncover = coverPages(() => what.onBack && panel.answer(what.onBack, ''))
    const panel: OpenPanel = {
      ...what,
      answer(id, text) {
        uncover()
        panels.splice(panels.indexOf(panel), 1)
        resolve({ answer: id as Answer, text })
        // as on a phone, who waits for the answer has it before the page shows, and may have left once more by then
        setTimeout(() => setAway('handed over', panels.some(open => open.away)))
      },
    }
    panels.push(panel)
  })
}

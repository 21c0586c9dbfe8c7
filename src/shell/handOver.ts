import { shallowReactive } from 'vue'
import { coverPages, setAway } from './stack'

/**
 * Something that the app gives to another app, a store or a plug-in, which do not exist here.
 * The phone shows it on a panel, and the user (or a test) chooses the answer.
 */
export interface HandOver<Answer extends string> {
  /** The receiver, such as "微信". */
  to: string
  title: string
  /** The data that the receiver gets, line by line. */
  details?: Record<string, unknown>
  /** The link that the receiver gets. It can be opened as another user. */
  link?: string
  answers: { id: Answer, text: string, main?: boolean }[]
  /** The answer that the back key gives. Without it, the back key does not close the panel. */
  onBack?: NoInfer<Answer>
  /** A text that the receiver sends back, such as the words that the microphone has heard. */
  input?: { label: string, text?: string }
  /** Whether the user leaves the app meanwhile. The page then hides, and shows again when they return. */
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
        // as on a phone, the caller gets the answer before the page shows again, and may have opened another panel by then
        setTimeout(() => setAway('handed over', panels.some(open => open.away)))
      },
    }
    panels.push(panel)
  })
}

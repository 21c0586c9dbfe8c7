import { createParser } from 'eventsource-parser'
import type { AiEvent, ExamAiEvent } from '@/api/ai'
import { fromBase64 } from '@/api/cipher'
import type { StreamTask } from '@/shell/http'

/** Reads the events in one piece of a stream. Throws an error if the piece is not readable. */
export type StreamFormat = (data: string) => AiEvent[]

export const plainFormat: StreamFormat = data => [JSON.parse(data)]

export const base64Format: StreamFormat = data => plainFormat(new TextDecoder().decode(fromBase64(data.trim())))

export const examFormat: StreamFormat = (data) => {
  const told: AiEvent | ExamAiEvent = JSON.parse(data)
  const text = (content?: string): AiEvent[] => content ? [{ event: 'send', content }] : []
  switch (told.event) {
    case 'agent_thought': return []
    case 'agent_message': return text(told.answer)
    case 'message_end': return [...text(told.answer), { event: 'finish' }]
    default: return [told]
  }
}

/** Time in ms without data after which a stream counts as broken. */
const PATIENCE = 60_000

export const bringsText = ({ event, content }: AiEvent) => event === 'send' && !!content

/**
 * Reports the events of a stream, wherever its chunks were cut. The last event always ends the stream: if the stream breaks,
 * or stops without a final event, this is "error". Returns a function that closes the stream.
 */
export function readStream(task: StreamTask, format: StreamFormat, onEvent: (event: AiEvent) => void): () => void {
  const decoder = new TextDecoder()
  const parser = createParser({ onEvent: ({ data }) => eventsIn(data).forEach(tell) })
  let isOpen = true
  let silence = 0

  function close() {
    isOpen = false
    clearTimeout(silence)
    task.abort()
  }

  function tell(event: AiEvent) {
    if (!isOpen) return

    if (!bringsText(event)) close()
    onEvent(event)
  }

  function eventsIn(data: string): AiEvent[] {
    try {
      return format(data).filter(Boolean)
    } catch {
      return [] // the following pieces may be readable
    }
  }

  function wait() {
    clearTimeout(silence)
    if (isOpen) silence = window.setTimeout(() => tell({ event: 'error' }), PATIENCE)
  }

  wait()
  task.onChunk((chunk) => {
    wait()
    parser.feed(decoder.decode(chunk, { stream: true }))
  })
  task.onEnd(() => {
    parser.feed('\n\n') // the blank line that ends a piece may be missing after the last one
    tell({ event: 'error' })
  })
  return close
}

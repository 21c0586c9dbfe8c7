/*
 * Plays the replies of the AI service to a chat through a fake stream. ask() sends one question
 * and returns the item and the `service` object, whose bytes pass through the real readStream and
 * format into that item. The tests then compare its status and answers. The last ones call the
 * text helpers directly, without a chat.
 */
import { expect, it, vi } from 'vitest'
import type { AiEvent } from '@/api/ai'
import { toBase64 } from '@/api/cipher'
import type { StreamTask } from '@/shell/http'
import { base64Format, examFormat, plainFormat } from './answerStream'
import type { ChatItem } from './chat'
import { bankAnswerText, flawOf, withItem } from './chat'
import { useChat } from './useChat'

const bytesOf = (text: string) => new TextEncoder().encode(text)
const plain = (event: object) => `data:${JSON.stringify(event)}\n\n`
const inBase64 = (event: object) => `data:${toBase64(bytesOf(JSON.stringify(event)))}\n\n`

/** Opens a chat and sends one question. The test then sends the replies of the service. */
function ask(format = plainFormat) {
  // Each opened stream overwrites both listeners, so after a repeat, say() reaches the newest
  // stream.
  const service: { chunk: (bytes: Uint8Array) => void, end: () => void } = { chunk: () => {}, end: () => {} }
  const openStream = vi.fn((): StreamTask => ({
    onHeaders: () => {},
    onChunk: listener => service.chunk = listener,
    onEnd: listener => service.end = listener,
    abort: () => {},
  }))
  const chat = useChat({ openStream, format, shortest: 6, tell: vi.fn(), mayRepeat: async () => true, keep: vi.fn(), follow: vi.fn() })
  chat.sendMessage('什么是总时差')
  const say = (...events: AiEvent[]) => service.chunk(bytesOf(events.map(plain).join('')))
  return { chat, item: chat.items.value[0], service, say, openStream }
}

const writing = [{ event: 'send', content: '总时差\n是' }, { event: 'send', content: '机动时间📘' }, { event: 'finish' }]
/**
 * The agent_message without an answer must yield no event: an empty "send" would close the stream
 * before the rest arrives.
 */
const examWriting = [
  { event: 'agent_message', answer: '总时差\n是' },
  { event: 'agent_thought' },
  { event: 'agent_message' },
  { event: 'message_end', answer: '机动时间📘' },
]

// Pieces between the events must be skipped: unreadable base64, `null`, and an SSE comment. After
// trimEnd(), the last event has no blank line, so it is read only when end() feeds one.
it.each([
  ['the app', base64Format, writing.map(inBase64).join('data:@@\n\n')],
  ['the web page', plainFormat, writing.map(plain).join('data:null\n\n: ping\n\n').trimEnd()],
  ['an exam', examFormat, examWriting.map(plain).join('')],
])('reads the whole answer in the format for %s, wherever a chunk is cut', (_, format, text) => {
  const bytes = bytesOf(text)
  // A cut can fall inside a character, such as the four UTF-8 bytes of 📘; the decoder must hold
  // the first part until the next chunk.
  for (let cut = 0; cut <= bytes.length; cut++) {
    const { item, service } = ask(format)
    service.chunk(bytes.subarray(0, cut))
    service.chunk(bytes.subarray(cut))
    service.end()
    expect(item).toMatchObject({ status: 'finish', answers: [{ answer: '总时差<br/>是机动时间📘', isai: 1 }] })
  }
})

type Asked = ReturnType<typeof ask>

// An empty "send" closes the stream but leaves the status at "send", and the late text is dropped.
// The next question is still accepted, because isSend only looks at items in `streams`.
it.each([
  ['has stopped without a final event', ({ service }: Asked) => service.end(), 'error'],
  ['has sent nothing for a minute', () => vi.advanceTimersByTime(60_000), 'error'],
  ['has sent an empty piece', ({ say }: Asked) => say({ event: 'send', content: '' }, { event: 'send', content: '迟到' }), 'send'],
  ['has sent a bank answer that is not readable', ({ say }: Asked) => say({ event: 'success', content: '{' }), 'error'],
])('accepts the next question only after the stream %s', (_, stop, status) => {
  // Must come before ask(), because readStream starts its timer at once.
  vi.useFakeTimers()
  const asked = ask()
  const { chat, item, say, openStream } = asked
  say({ event: 'send', content: '总时差' })
  chat.sendMessage('下一题')
  expect(openStream).toHaveBeenCalledTimes(1)

  stop(asked)
  expect(item).toMatchObject({ status, answers: [{ answer: '总时差' }] })
  chat.sendMessage('下一题')
  expect(openStream).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})

it('adds an answer of the AI to one of the bank, only once after a double tap, and also after a purchase', async () => {
  const { chat, item, say, openStream } = ask()
  say({ event: 'success', content: JSON.stringify({ questionId: 7, type: 0, answer: { strAnswerList: ['A'] } }) })
  // Both calls pass the first mustWait() and then wait for mayRepeat(). The first to resume opens
  // a stream, so the second finds the title in `streams` and stops.
  await Promise.all([chat.repeat(item), chat.repeat(item)])
  say({ event: 'nopermission' })
  chat.askAgain()
  say({ event: 'send', content: '选A' }, { event: 'finish' })
  expect(openStream).toHaveBeenCalledTimes(3)
  expect(openStream).toHaveBeenLastCalledWith({ title: '什么是总时差', isRepeat: 1, questionId: 7 })
  expect(chat.items.value).toMatchObject([{ answers: [{ isai: 0, answer: 'A\n' }, { isai: 1, answer: '选A' }] }])
})

it.each([
  [6, '请输入你的问题', ''],
  [6, '请输入至少6个关键字', '12345'],
  [6, '请输入包含中文或英文的问题', '！！！！！！'],
  [6, '问题太长，请精简到1500字以内', '题'.repeat(1501)],
  [6, undefined, '12345 '],
  [0, undefined, 'abc'],
])('if a question needs %i characters, shows for a typed question: %s', (shortest, flaw, question) => {
  expect(flawOf(question, shortest)).toBe(flaw)
})

// Type '2' also counts as a string. A group adds two line breaks at its end: one after C, one for
// the group.
it.each([
  [{ type: '2', answer: { strAnswerDescr: '正确', strAnswerList: ['Y'] } }, '正确'],
  [{ type: 0, answer: { strAnswerList: ['A'], groupAnswerList: [{ 1: 'B', 2: 'C' }] } }, '前文A\nB\nC\n\n'],
  [{ type: 0 }, '前文'],
])('writes the bank answer %j as %j', (known, text) => {
  expect(bankAnswerText({ questionId: 1, ...known }, '前文')).toBe(text)
})

it('keeps the ten newest items, and does not move an item that is answered again', () => {
  const itemAt = (seatId: number, title = '') => ({ seatId, title }) as ChatItem
  // Items 0 to 11 go in one by one, which leaves 2 to 11.
  const history = Array.from({ length: 12 }, (_, at) => itemAt(at)).reduce(withItem, [])
  expect(withItem(history, itemAt(3, '又')).map(({ seatId, title }) => title || seatId)).toEqual([2, '又', 4, 5, 6, 7, 8, 9, 10, 11])
})

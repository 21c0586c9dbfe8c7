import { handOver, panels } from './handOver'

const RECOGNISER = '语音识别'

/** Spoken words as text, by a plug-in that gets its settings unread. */
export const speech = {
  /** The words; null when there were none, when the user cancels and after `stop`. */
  async listen(settings: unknown): Promise<string | null> {
    speech.stop()
    const { answer, text } = await handOver({
      to: RECOGNISER,
      title: '请说出您要搜索的内容',
      details: { 设置: JSON.stringify(settings) },
      input: { label: '麦克风听到的内容' },
      answers: [{ id: 'cancelled', text: '取消' }, { id: 'finished', text: '说完了', main: true }],
    })
    return answer === 'finished' && text.trim() ? text : null
  },

  stop: () => panels.find(panel => panel.to === RECOGNISER)?.answer('cancelled', ''),
}

import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $req } from '@/utils/comm/core/request'
import { useLessonStart } from './useLessonStart'

it('plays the following lessons one after another, and restarts the last one after a tap', async () => {
  vi.spyOn($req, 'getData').mockResolvedValue({ playSrc: 'MP4', url: '' })
  const played: unknown[] = []
  const lessons = useLessonStart({ play: ({ videoTitle }) => played.push(videoTitle), resume: () => played.push('again') })
  const [first, ...others] = ['first', 'second', 'last'].map((name, id) => ({ id, name }))
  await lessons.play(first, others)
  for (let ends = 0; ends < 3; ends++) {
    lessons.playNext()
    await flushPromises()
  }
  await lessons.play(others[1])
  expect(played).toEqual(['first', 'second', 'last', 'again'])
})

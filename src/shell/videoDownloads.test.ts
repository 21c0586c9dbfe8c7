import { beforeEach, expect, it, vi } from 'vitest'

const load = async () => {
  vi.resetModules()
  return (await import('./videoDownloads')).videoDownloads
}
const progressOf = async (module: Awaited<ReturnType<typeof load>>) =>
  (await module.getDownloadList()).downloadList.map(({ vid, progress }) => [vid, progress])

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

it('tells each news once, a finished video also to a later listener', async () => {
  const module = await load()
  const listener = vi.fn()
  module.addDownloader({ downloadArr: [{ vid: 'a', level: 1 }, { vid: 'b', level: 1 }] })
  module.startDownloader({ vid: 'a' })
  module.setListenDownloadStatus(listener)
  vi.advanceTimersByTime(1000)
  expect(listener).toHaveBeenLastCalledWith({
    a: { downloadStatus: 'downloading', downloadPercentage: expect.any(Number) },
    b: { downloadStatus: 'ready', downloadPercentage: 0 },
  })

  module.setListenDownloadStatus(null)
  vi.advanceTimersByTime(60_000)
  expect(listener).toHaveBeenCalledTimes(1)

  module.setListenDownloadStatus(listener)
  vi.advanceTimersByTime(1000)
  expect(listener).toHaveBeenLastCalledWith({ a: { downloadStatus: 'finished', downloadPercentage: 100 } })
  vi.advanceTimersByTime(1000)
  expect(listener).toHaveBeenLastCalledWith({})
})

it('goes on after a restart of the app where a download stood, when it is started again', async () => {
  let module = await load()
  module.addDownloader({ downloadArr: [{ vid: 'a', level: 1 }] })
  module.startAllDownloader()
  vi.advanceTimersByTime(3000)
  const [[, before]] = await progressOf(module)
  expect(before).toBeGreaterThan(0)

  vi.clearAllTimers()
  module = await load()
  vi.advanceTimersByTime(60_000)
  expect(await progressOf(module)).toEqual([['a', before]])

  module.startDownloader({ vid: 'a' })
  vi.advanceTimersByTime(60_000)
  expect(await progressOf(module)).toEqual([['a', 100]])
})

it('stops and deletes downloads', async () => {
  const module = await load()
  module.addDownloader({ downloadArr: [{ vid: 'a', level: 1 }, { vid: 'b', level: 1 }] })
  module.startAllDownloader()
  module.stopDownloader({ vid: 'a' })
  vi.advanceTimersByTime(60_000)
  expect(await progressOf(module)).toEqual([['a', 0], ['b', 100]])

  module.deleteVideo({ vid: 'b' })
  expect(module.isVideoExist({ vid: 'b', level: 1 })).toEqual({ exist: false })
  expect(module.isVideoExist({ vid: 'a', level: 1 })).toEqual({ exist: true })
})

import { beforeEach, expect, it, vi } from 'vitest'
import { openDocument, pickFile, pickPictures, saveToAlbum } from './files'
import { modals } from './notice'

const downloads: string[] = []

beforeEach(() => {
  downloads.length = 0
  URL.createObjectURL = () => 'blob:file'
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    downloads.push(`${this.download} ${this.href}`)
  })
})

/** Lets the user pick these files, or none. */
function userPicks(...names: string[]) {
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: names.map(name => new File([], name)) })
    this.dispatchEvent(new Event(names.length ? 'change' : 'cancel'))
  })
}

it('gives no more pictures than were asked for', async () => {
  userPicks('1.jpg', '2.jpg', '3.jpg')
  expect((await pickPictures(2)).map(({ name }) => name)).toEqual(['1.jpg', '2.jpg'])
})

it('returns nothing when the user picks nothing', async () => {
  userPicks()
  expect(await pickPictures(9)).toEqual([])
  expect(await pickFile('.docx')).toBeNull()
  expect(document.querySelector('input')).toBeNull()
})

it.each([
  ['application/pdf', {}, []],
  ['application/pdf', { pdfViewerEnabled: false }, ['试卷 blob:file']],
  ['application/msword', {}, ['试卷 blob:file']],
  ['text/html', {}, ['试卷 blob:file']], // its scripts could reach the app
  ['image/svg+xml', {}, ['试卷 blob:file']],
])('a document of the type %s, in a browser with %j: downloads %j', async (type, browser, saved) => {
  vi.stubGlobal('navigator', browser)
  const open = vi.spyOn(window, 'open').mockReturnValue(window)
  await openDocument(new Blob([], { type }), '试卷')
  expect(downloads).toEqual(saved)
  expect(open).toHaveBeenCalledTimes(saved.length ? 0 : 1)
})

it.each([
  ['opens after another tap', 'confirm', window, 2, []],
  ['is downloaded when the browser blocks the tab again', 'confirm', null, 2, ['试卷 blob:file']],
  ['is not opened when the user cancels', 'cancel', null, 1, []],
] as const)('a document whose tab the browser blocks %s', async (_, answer, tab, tries, saved) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(tab).mockReturnValueOnce(null)
  const opened = openDocument(new Blob([], { type: 'application/pdf' }), '试卷')
  modals[0].close(answer)
  await opened
  expect(open).toHaveBeenCalledTimes(tries)
  expect(downloads).toEqual(saved)
})

it('saves a picture under its name', async () => {
  await saveToAlbum(new Blob(), '邀请码.png')
  expect(downloads).toEqual(['邀请码.png blob:file'])
})

import { beforeEach, expect, it, vi } from 'vitest'
import { openDocument, pickFile, pickPictures, saveToAlbum } from './files'

const downloads: string[] = []

beforeEach(() => {
  downloads.length = 0
  URL.createObjectURL = () => 'blob:file'
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    downloads.push(`${this.download} ${this.href}`)
  })
})

/** The user picks these files, or none. */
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

it('a user who picks nothing gives nothing', async () => {
  userPicks()
  expect(await pickPictures(9)).toEqual([])
  expect(await pickFile('.docx')).toBeNull()
  expect(document.querySelector('input')).toBeNull()
})

it.each([
  ['application/pdf', true, []],
  ['application/pdf', false, ['试卷 blob:file']], // the browser blocks the tab
  ['application/msword', true, ['试卷 blob:file']],
  ['text/html', true, ['试卷 blob:file']], // its scripts would run as the app's
  ['image/svg+xml', true, ['试卷 blob:file']],
])('a document of the type %s, tabs allowed %s: downloads %j', async (type, isAllowed, saved) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(isAllowed ? window : null)
  await openDocument(new Blob([], { type }), '试卷')
  expect(downloads).toEqual(saved)
  expect(open).toHaveBeenCalledTimes(type === 'application/pdf' ? 1 : 0)
})

it('saves a picture under its name', async () => {
  await saveToAlbum(new Blob(), '邀请码.png')
  expect(downloads).toEqual(['邀请码.png blob:file'])
})

import { shallowRef } from 'vue'
import { showModal } from './notice'

/** A tab or a download has read its file long before. */
const KEEP_FILE = 60_000

/** What a browser shows by itself. Pages and drawings that could run scripts as the app are not among it. */
const SHOWN_TYPES = /^(application\/pdf|image\/(png|jpeg|gif|webp)|text\/plain|audio\/|video\/)/

function pick(accept: string, multiple: boolean): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
    const finish = () => {
      input.remove()
      resolve([...input.files ?? []])
    }
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    document.body.append(input)
    input.click()
  })
}

/** Pictures from the album or the camera, at most `count`; none when the user picks none. */
export const pickPictures = async (count: number) => (await pick('image/*', count > 1)).slice(0, count)

export const pickFile = async (accept = ''): Promise<File | null> => (await pick(accept, false))[0] ?? null

function addressOf(file: Blob) {
  const address = URL.createObjectURL(file)
  setTimeout(() => URL.revokeObjectURL(address), KEEP_FILE)
  return address
}

function download(file: Blob, name: string) {
  Object.assign(document.createElement('a'), { href: addressOf(file), download: name }).click()
}

/** The browser's downloads are the album. What becomes of a download the browser does not tell. */
export async function saveToAlbum(picture: Blob, name: string): Promise<boolean> {
  download(picture, name)
  return true
}

/** Shows the file in a tab of its own, which some browsers open only right after a tap. What they can't show or open is downloaded. */
export async function openDocument(file: Blob, name = '') {
  const open = () => window.open(addressOf(file))
  if (!SHOWN_TYPES.test(file.type)) return download(file, name)
  if (open() || !await showModal({ title: name, content: '文件已准备好', confirmText: '打开' })) return

  if (!open()) download(file, name)
}

/** The pictures that stand before the user, over the whole screen. */
export const previewedImages = shallowRef<string[]>([])

export const previewImages = (urls: string[]) => {
  previewedImages.value = urls
}

import { shallowRef } from 'vue'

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

/** Shows the file in a tab of its own. One that the browser can't show, or may not open, is downloaded. */
export async function openDocument(file: Blob, name = ''): Promise<boolean> {
  const isOpen = SHOWN_TYPES.test(file.type) && window.open(addressOf(file))
  if (!isOpen) download(file, name)
  return true
}

/** The pictures that stand before the user, over the whole screen. */
export const previewedImages = shallowRef<string[]>([])

export const previewImages = (urls: string[]) => {
  previewedImages.value = urls
}

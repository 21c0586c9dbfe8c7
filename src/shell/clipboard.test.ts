import { afterEach, expect, it, vi } from 'vitest'
import { readClipboard, writeClipboard } from './clipboard'

afterEach(() => {
  vi.unstubAllGlobals()
  Reflect.deleteProperty(document, 'execCommand')
})

/** The browser copies the selected text, or refuses. */
function copyCommand(isAllowed: boolean) {
  const copied: string[] = []
  document.execCommand = () => {
    const field = document.activeElement as HTMLTextAreaElement
    copied.push(field.value.slice(field.selectionStart, field.selectionEnd))
    return isAllowed
  }
  return copied
}

it('copies by selecting the text where the browser allows no clipboard, and can read that text again', async () => {
  const input = document.body.appendChild(document.createElement('input'))
  input.focus()
  const copied = copyCommand(true)
  expect(await readClipboard()).toBe('')
  expect(await writeClipboard('第一题\n第二题')).toBe(true)
  expect(copied).toEqual(['第一题\n第二题'])
  expect(await readClipboard()).toBe('第一题\n第二题')
  expect(document.activeElement).toBe(input)
  expect(document.querySelector('textarea')).toBeNull()

  copyCommand(false)
  expect(await writeClipboard('第三题')).toBe(false)
  expect(await readClipboard()).toBe('第一题\n第二题')
})

it('reads an empty text when the user refuses', async () => {
  vi.stubGlobal('navigator', { clipboard: { readText: () => Promise.reject(new DOMException('', 'NotAllowedError')) } })
  expect(await readClipboard()).toBe('')
})

it.each([
  ['begins to copy before the text has arrived', 'https://files.example.com/1.pdf', true],
  ['copies nothing when no text arrives', undefined, false],
])('%s', async (_, text, isCopied) => {
  const sizes: number[] = []
  const write = vi.fn(async ([{ data }]) => void sizes.push((await data['text/plain']).size))
  vi.stubGlobal('ClipboardItem', class { constructor(readonly data: object) {} })
  vi.stubGlobal('navigator', { clipboard: { write } })

  const copying = writeClipboard(new Promise(resolve => setTimeout(() => resolve(text))))
  expect(write).toHaveBeenCalledOnce()
  expect(await copying).toBe(isCopied)
  expect(sizes).toEqual(text ? [text.length] : [])
})

/** What the app copied last, for browsers that give no clipboard to a page over plain http. */
let lastCopied = ''

function copySelection(text: string): boolean {
  const focused = document.activeElement
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true // keeps the keyboard down
  field.style.cssText = 'position:fixed;top:0;opacity:0'
  document.body.append(field)
  field.focus()
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (focused instanceof HTMLElement) focused.focus()
  return isCopied
}

async function copy(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch { // refused, or no clipboard at all
    return copySelection(text)
  }
}

export async function writeClipboard(text: string): Promise<boolean> {
  const isCopied = await copy(text)
  if (isCopied) lastCopied = text
  return isCopied
}

/** The empty text when the user refuses. */
export async function readClipboard(): Promise<string> {
  if (!navigator.clipboard) return lastCopied

  return navigator.clipboard.readText().catch(() => '')
}

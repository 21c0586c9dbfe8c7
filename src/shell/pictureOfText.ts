import { blankCanvas, fileOf } from './photo'

const SCREEN = { width: 750, height: 1334 }
const MARGIN = 40
const FONT_SIZE = 36
const LINE = 60

/** Draws a phone's screen with a text in its middle. */
export function pictureOfText(text: string): Promise<Blob | null> {
  const pen = blankCanvas(SCREEN)
  pen.font = `${FONT_SIZE}px ${getComputedStyle(document.body).fontFamily}`
  pen.fillStyle = 'black'

  const lines = text.split('\n').flatMap((paragraph) => {
    const wrapped = ['']
    for (const sign of paragraph) {
      if (pen.measureText(wrapped.at(-1) + sign).width > SCREEN.width - 2 * MARGIN) wrapped.push('')
      wrapped[wrapped.length - 1] += sign
    }
    return wrapped
  })
  const top = Math.max(MARGIN, (SCREEN.height - lines.length * LINE) / 2) + FONT_SIZE
  lines.forEach((line, at) => pen.fillText(line, MARGIN, top + at * LINE))
  return fileOf(pen.canvas)
}

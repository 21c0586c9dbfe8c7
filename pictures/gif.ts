interface Frame {
  width: number
  height: number
  pixels: Uint8Array // red, green and blue, already dimmed by the fourth value, alpha
  delay: number // hundredths of a second
}

const CLEAR = 256
const END = 257
const MAX_CODES = 4096

/** Writes colour numbers as codes of growing length, each standing for a run that has occurred before. */
function compress(colours: Uint8Array) {
  const bytes: number[] = []
  const runs = new Map<number, number>()
  let width = 9
  let next = END + 1
  let bits = 0
  let held = 0

  function put(code: number) {
    bits |= code << held
    for (held += width; held >= 8; held -= 8) {
      bytes.push(bits & 255)
      bits >>>= 8
    }
  }

  put(CLEAR)
  let run = colours[0]
  for (const colour of colours.subarray(1)) {
    const longer = run << 8 | colour
    const known = runs.get(longer)
    if (known !== undefined) {
      run = known
      continue
    }
    put(run)
    run = colour
    if (next === MAX_CODES) {
      put(CLEAR)
      runs.clear()
      width = 9
      next = END + 1
    } else {
      if (next === 1 << width) width += 1
      runs.set(longer, next++)
    }
  }
  put(run)
  put(END)
  return Buffer.from([...bytes, bits & 255])
}

/** Data of a GIF come in blocks of at most 255 bytes, each after its length. */
function inBlocks(data: Buffer) {
  const blocks: Buffer[] = []
  for (let at = 0; at < data.length; at += 255) {
    const block = data.subarray(at, at + 255)
    blocks.push(Buffer.from([block.length]), block)
  }
  return Buffer.concat([...blocks, Buffer.from([0])])
}

const word = (value: number) => [value & 255, value >> 8]

/** An animation that runs without end. GIF knows no half-clear pixels: soft edges are mixed with white. */
export function encodeGif(frames: Frame[]) {
  const { width, height } = frames[0]
  const palette = new Map([[-1, 0]]) // 0 is the clear colour

  /** Thirty-two steps for each of red, green and blue keep a flat drawing within one palette. */
  function colourNumber([red, green, blue, alpha]: Uint8Array) {
    const step = (value: number) => Math.round((value + 255 - alpha) / 255 * 31)
    const colour = alpha < 16 ? -1 : step(red) << 10 | step(green) << 5 | step(blue)
    if (!palette.has(colour)) palette.set(colour, palette.size)
    return palette.get(colour)!
  }

  const drawn = frames.map(({ pixels }) => {
    const whole = new Uint32Array(Uint8Array.from(pixels).buffer)
    const numbers = new Map<number, number>()
    const colours = new Uint8Array(whole.length)
    whole.forEach((pixel, at) => {
      if (!numbers.has(pixel)) numbers.set(pixel, colourNumber(pixels.subarray(at * 4, at * 4 + 4)))
      colours[at] = numbers.get(pixel)!
    })
    return colours
  })
  if (palette.size > 256) throw new Error(`An animation may have 255 colours, this one has ${palette.size - 1}`)

  const table = new Uint8Array(256 * 3)
  for (const [colour, number] of palette) {
    table.set([colour >> 10, colour >> 5, colour].map(step => Math.round((step & 31) * 255 / 31)), number * 3)
  }
  return Buffer.concat([
    Buffer.from('GIF89a'),
    Buffer.from([...word(width), ...word(height), 0xf7, 0, 0]),
    table,
    Buffer.from('\x21\xff\x0bNETSCAPE2.0\x03\x01\0\0\0', 'latin1'), // again and again
    ...drawn.flatMap((colours, frame) => [
      Buffer.from([0x21, 0xf9, 4, 0b1001, ...word(frames[frame].delay), 0, 0]), // clear the frame before the next one
      Buffer.from([0x2c, 0, 0, 0, 0, ...word(width), ...word(height), 0, 8]),
      inBlocks(compress(colours)),
    ]),
    Buffer.from([0x3b]),
  ])
}

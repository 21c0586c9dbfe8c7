import { createHash } from 'node:crypto'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import type { Plugin } from 'vite'
import { toFile, toSvg } from './draw.ts'
import { pictures } from './table/index.ts'

const CACHE = 'node_modules/.cache/pictures'

const addressOf = (path: string) => path.startsWith('/static/') ? path : `/static/images${path}`

const read = (file: string) => readFile(file).catch(() => null)

async function write(file: string, content: Uint8Array) {
  await mkdir(dirname(file), { recursive: true })
  await writeFile(file, content)
}

/** Writes all pictures. The cache names each picture by a hash of its drawing, so only changed ones are drawn again. */
async function drawAll(publicDir: string) {
  const drawings = new Map<string, Promise<Uint8Array>>()

  async function draw(frames: string[], name: string) {
    const kept = join(CACHE, name)
    const known = await read(kept)
    if (known?.length) return known // an interrupted build can leave empty files

    const drawn = await toFile(frames)
    await write(kept, drawn)
    return drawn
  }

  await Promise.all(Object.entries(pictures).map(async ([path, picture]) => {
    const frames = toSvg(picture)
    const name = createHash('sha1').update(frames.join()).digest('hex')
    if (!drawings.has(name)) drawings.set(name, draw(frames, name))

    const content = await drawings.get(name)!
    const file = join(publicDir, addressOf(path))
    if (!(await read(file))?.equals(content)) await write(file, content)
  }))
}

const folders = new Set(Object.keys(pictures).map(path => dirname(path)))
const PICTURE_PATH = new RegExp(`(?:${[...folders].join('|')})/(?:\\$\\{[^}]*\\}|[\\w@.-])+\\.(?:png|gif|jpe?g)`, 'g')

/** Returns the pictures that a source file uses but the table lacks. A `\${…}` in a path matches any text. */
export function missingPictures(source: string) {
  const paths = Object.keys(pictures)
  return [...new Set(source.match(PICTURE_PATH))].filter((named) => {
    const pattern = named.split(/\$\{[^}]*\}/).map(part => part.replaceAll('.', '\\.')).join('.+')
    return !paths.some(path => new RegExp(`^${pattern}$`).test(path))
  })
}

/** Draws the pictures of the table into the public folder. The build fails if a source file uses a missing picture. */
export function drawPictures(): Plugin {
  return {
    name: 'draw-pictures',
    enforce: 'pre',
    configResolved: ({ publicDir }) => drawAll(publicDir),
    transform: {
      filter: { id: { include: /\/src\/.*\.(vue|ts|css)$/, exclude: /\.test\.ts$/ } },
      handler(source) {
        const missing = missingPictures(source)
        if (missing.length > 0) this.error(`There is no picture ${missing.join(', ')}. Add a row in pictures/table/`)
      },
    },
  }
}

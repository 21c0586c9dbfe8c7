import { createRequire } from 'node:module'

/** A picture of the app, in pixels. An animated one is drawn `frames` times, with `time` running from 0 to 1. */
export interface Picture {
  width: number
  height: number
  frames?: number
  draw: (time: number) => string
}

/** Pictures by path. */
export type Pictures = Record<string, Picture>

export const ink = {
  white: '#ffffff',
  dark: '#333333',
  grey: '#999999',
  pale: '#c8cdd4',
  main: '#177aea',
  soft: '#e2eafd',
  accent: '#f78d04',
  gold: '#d99a2b',
  right: '#3cb46d',
  wrong: '#ff4800',
  wechat: '#22b35e',
  shade: '#00000080',
}

export type Gradient = [from: string, to: string]

export const paint = {
  blue: [ink.main, '#5aa6ff'],
  deepBlue: ['#146dd2', '#0a4a94'], // dark enough for white text
  sky: ['#eef3ff', ink.soft],
  warm: ['#fff1d9', '#ffe2b3'],
  orange: ['#ffb14a', ink.accent],
  red: ['#c93400', '#f0501e'], // dark enough for white text
  night: ['#27344d', '#4a5f88'],
} satisfies Record<string, Gradient>

interface IconSet {
  icons: Record<string, { body: string, width?: number }>
  width: number
}

const require = createRequire(import.meta.url)

/** Returns the SVG content of an icon, and the width of the grid on which it is drawn. */
function findIcon(set: 'tabler' | 'fluent-color', name: string) {
  const { icons, width }: IconSet = require(`@iconify-json/${set}/icons.json`)
  const icon = icons[name]
  return icon && { body: icon.body, grid: icon.width ?? width }
}

const place = (body: string, grid: number, size: number, x: number, y: number, margin = 0) =>
  `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="${margin} ${margin} ${grid - 2 * margin} ${grid - 2 * margin}">${body}</svg>`

/** An icon in one colour, as a part of a drawing. */
export function lineIcon(name: string, colour: string, size: number, x = 0, y = 0) {
  const icon = findIcon('tabler', name)
  if (!icon) throw new Error(`The set of plain icons has no "${name}"`)
  return place(icon.body.replaceAll('currentColor', colour), icon.grid, size, x, y, 1)
}

/** A colourful icon in its most detailed version, as a part of a drawing. */
export function colourIcon(name: string, size: number, x = 0, y = 0) {
  const icon = [48, 32, 28, 24, 20].map(grid => findIcon('fluent-color', `${name}-${grid}`)).find(Boolean)
  if (!icon) throw new Error(`The set of colourful icons has no "${name}"`)
  return place(icon.body, icon.grid, size, x, y)
}

/** A gradient from the upper left to the lower right corner. Use it as `fill="url(#id)"`. */
export const gradient = (id: string, [from, to]: Gradient) =>
  `<linearGradient id="${id}" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

const square = (side: number, draw: Picture['draw']): Picture => ({ width: side, height: side, draw })

/** An icon in one colour, for navigation and small marks. */
export const line = (name: string, colour = ink.dark) => square(96, () => lineIcon(name, colour, 96))

/** A white icon on a coloured circle, for badges and marks on other pictures. */
export const disc = (name: string, colour: string) => square(96, () =>
  `<circle cx="48" cy="48" r="46" fill="${colour}"/>${lineIcon(name, ink.white, 56, 20, 20)}`)

/** A white icon on a coloured square, for use beside colourful icons. */
export const tile = (name: string, colours: Gradient) => square(144, () =>
  `${gradient('ground', colours)}<rect x="12" y="12" width="120" height="120" rx="30" fill="url(#ground)"/>${lineIcon(name, ink.white, 80, 32, 32)}`)

/** A colourful icon for menu entries and subjects. `mark` adds a small icon in the lower right corner. */
export const colourful = (name: string, mark?: string) => square(144, () =>
  colourIcon(name, 144) + (mark ? colourIcon(mark, 72, 72, 72) : ''))

/** A colourful icon on a white circle, for coloured tiles. */
export const onWhite = (name: string) => square(192, () =>
  `<circle cx="96" cy="96" r="94" fill="${ink.white}"/>${colourIcon(name, 128, 32, 32)}`)

/** The switch in a row of settings. */
export const toggle = (on: boolean): Picture => ({
  width: 152,
  height: 88,
  draw: () => `<rect x="4" y="4" width="144" height="80" rx="40" fill="${on ? ink.main : '#d7dde4'}"/>
  <circle cx="${on ? 108 : 44}" cy="44" r="34" fill="${ink.white}"/>`,
})

/** The background of a card, with a large pale icon at its right end. */
export function ground(width: number, height: number, colours: Gradient, ornament?: string, colour = ink.white): Picture {
  const size = Math.min(height * 1.1, width / 3)
  return {
    width,
    height,
    draw: () => `${gradient('ground', colours)}<rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${ornament ? `<g opacity=".16">${lineIcon(ornament, colour, size, width - size * 0.95, height - size * 0.85)}</g>` : ''}`,
  }
}

/** The cover of a course, package or document without its own picture. */
export const cover = (name: string): Picture => ({
  width: 480,
  height: 300,
  draw: () => `${gradient('ground', paint.sky)}<rect width="480" height="300" fill="url(#ground)"/>
  <circle cx="420" cy="40" r="90" fill="${ink.white}" opacity=".35"/><circle cx="60" cy="290" r="70" fill="${ink.white}" opacity=".35"/>
  ${colourIcon(name, 176, 152, 62)}`,
})

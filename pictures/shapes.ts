import { createRequire } from 'node:module'

/** A picture of the app, in pixels. An animated one is drawn `frames` times, with `time` running from 0 to 1. */
export interface Picture {
  width: number
  height: number
  frames?: number
  draw: (time: number) => string
}

/** Pictures by their paths. */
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
  deepBlue: ['#146dd2', '#0a4a94'], // under white words
  sky: ['#eef3ff', ink.soft],
  warm: ['#fff1d9', '#ffe2b3'],
  orange: ['#ffb14a', ink.accent],
  red: ['#c93400', '#f0501e'], // under white words
  night: ['#27344d', '#4a5f88'],
} satisfies Record<string, Gradient>

interface IconSet {
  icons: Record<string, { body: string, width?: number }>
  width: number
}

const require = createRequire(import.meta.url)

/** The side of the grid on which an icon is drawn, and its markup. */
function findIcon(set: 'tabler' | 'fluent-color', name: string) {
  const { icons, width }: IconSet = require(`@iconify-json/${set}/icons.json`)
  const icon = icons[name]
  return icon && { body: icon.body, grid: icon.width ?? width }
}

const place = (body: string, grid: number, size: number, x: number, y: number, margin = 0) =>
  `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="${margin} ${margin} ${grid - 2 * margin} ${grid - 2 * margin}">${body}</svg>`

/** A plain icon inside a drawing. */
export function lineIcon(name: string, colour: string, size: number, x = 0, y = 0) {
  const icon = findIcon('tabler', name)
  if (!icon) throw new Error(`The set of plain icons has no "${name}"`)
  return place(icon.body.replaceAll('currentColor', colour), icon.grid, size, x, y, 1)
}

/** A colourful icon inside a drawing, in its most detailed form. */
export function colourIcon(name: string, size: number, x = 0, y = 0) {
  const icon = [48, 32, 28, 24, 20].map(grid => findIcon('fluent-color', `${name}-${grid}`)).find(Boolean)
  if (!icon) throw new Error(`The set of colourful icons has no "${name}"`)
  return place(icon.body, icon.grid, size, x, y)
}

/** Paint that runs from the upper left to the lower right, to be used as `fill="url(#id)"`. */
export const gradient = (id: string, [from, to]: Gradient) =>
  `<linearGradient id="${id}" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

const square = (side: number, draw: Picture['draw']): Picture => ({ width: side, height: side, draw })

/** A plain icon: navigation and small marks. */
export const line = (name: string, colour = ink.dark) => square(96, () => lineIcon(name, colour, 96))

/** A plain white icon on a round ground: badges, marks on top of other pictures. */
export const disc = (name: string, colour: string) => square(96, () =>
  `<circle cx="48" cy="48" r="46" fill="${colour}"/>${lineIcon(name, ink.white, 56, 20, 20)}`)

/** A plain white icon on a square ground, to stand beside colourful ones. */
export const tile = (name: string, colours: Gradient) => square(144, () =>
  `${gradient('ground', colours)}<rect x="12" y="12" width="120" height="120" rx="30" fill="url(#ground)"/>${lineIcon(name, ink.white, 80, 32, 32)}`)

/** A colourful icon: menu entries, subjects. A second one may mark its lower right corner. */
export const colourful = (name: string, mark?: string) => square(144, () =>
  colourIcon(name, 144) + (mark ? colourIcon(mark, 72, 72, 72) : ''))

/** A colourful icon on white, for tiles that have a colour of their own. */
export const onWhite = (name: string) => square(192, () =>
  `<circle cx="96" cy="96" r="94" fill="${ink.white}"/>${colourIcon(name, 128, 32, 32)}`)

/** The switch of a settings row. */
export const toggle = (on: boolean): Picture => ({
  width: 152,
  height: 88,
  draw: () => `<rect x="4" y="4" width="144" height="80" rx="40" fill="${on ? ink.main : '#d7dde4'}"/>
  <circle cx="${on ? 108 : 44}" cy="44" r="34" fill="${ink.white}"/>`,
})

/** The ground of a card, with a large faint icon at its right end. */
export function ground(width: number, height: number, colours: Gradient, ornament?: string, colour = ink.white): Picture {
  const size = Math.min(height * 1.1, width / 3)
  return {
    width,
    height,
    draw: () => `${gradient('ground', colours)}<rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${ornament ? `<g opacity=".16">${lineIcon(ornament, colour, size, width - size * 0.95, height - size * 0.85)}</g>` : ''}`,
  }
}

/** The cover of a course, a package or a document that has no picture of its own. */
export const cover = (name: string): Picture => ({
  width: 480,
  height: 300,
  draw: () => `${gradient('ground', paint.sky)}<rect width="480" height="300" fill="url(#ground)"/>
  <circle cx="420" cy="40" r="90" fill="${ink.white}" opacity=".35"/><circle cx="60" cy="290" r="70" fill="${ink.white}" opacity=".35"/>
  ${colourIcon(name, 176, 152, 62)}`,
})

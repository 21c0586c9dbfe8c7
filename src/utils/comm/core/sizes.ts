import { rpxToPx, screen } from '@/shell/system'
import { $cache } from '@/utils/cache/userCache'
import { test } from './test'

type StyleFields = Record<string, string | number>

/** A length as "12px" or, without the unit, as a number. */
type Length<WithUnit extends boolean> = WithUnit extends true ? string : number

const NAV_BAR = 50

export const lengthOf = <WithUnit extends boolean>(px: number, withUnit: WithUnit) =>
  (withUnit ? `${px}px` : px) as Length<WithUnit>

const sumInPx = (lengths: number[]) => lengths.reduce((sum, length) => sum + rpxToPx(length), 0)

function readStyle(text: string): StyleFields {
  const declarations = text.split(';').filter(piece => piece.includes(':'))
  return Object.fromEntries(declarations.map((piece) => {
    const colon = piece.indexOf(':')
    return [piece.slice(0, colon).trim(), piece.slice(colon + 1).trim()]
  }))
}

const writeStyle = (style: StyleFields) => Object.entries(style)
  .map(([name, value]) => `${name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`)}:${value};`)
  .join('')

/** Converts a style into a record or into a text. */
export function addStyle(style: string | StyleFields, form?: 'object'): StyleFields
export function addStyle(style: string | StyleFields, form: 'string'): string
export function addStyle(style: string | StyleFields, form = 'object') {
  if (!style || typeof style === form) return style

  return typeof style === 'string' ? readStyle(style) : writeStyle(style)
}

/** Adds the unit to a number. Texts such as "10rpx" and "auto" stay as they are. */
export const addUnit = (value: string | number = 'auto', unit = 'px') =>
  test.isNumber(value) ? `${value}${unit}` : String(value)

/** Converts a number, or a text such as "20px" or "20rpx", into pixels. */
export function getPx<WithUnit extends boolean = false>(value: string | number, withUnit = false as WithUnit) {
  if (test.isNumber(value)) return lengthOf(Number(value), withUnit)

  const length = Number.parseInt(String(value))
  return lengthOf(/(rpx|upx)$/.test(String(value)) ? rpxToPx(length) : length, withUnit)
}

/** Height of a bar on the screen, plus the lengths in `more` (in rpx). "top" is the status bar and the title bar together. */
export function getEleH<WithUnit extends boolean = true>(
  band: 'top' | 'status' | 'nav' | 'safe' | '',
  more: number[] = [],
  withUnit = true as WithUnit,
) {
  const { statusBarHeight, safeAreaInsets } = $cache.getSystemInfo()
  const heights = { top: NAV_BAR + statusBarHeight, status: statusBarHeight, nav: NAV_BAR, safe: safeAreaInsets.bottom }
  return lengthOf((band ? heights[band] : 0) + sumInPx(more), withUnit)
}

/** Height of the screen minus its bars and minus the lengths in `taken` (in rpx). */
export function getPageRemH<WithUnit extends boolean = true>(
  taken: number[] = [],
  { status = true, safe = true, nav = true, unit = true as WithUnit } = {},
) {
  const { statusBarHeight, safeAreaInsets } = $cache.getSystemInfo()
  const bands = (status ? statusBarHeight : 0) + (nav ? NAV_BAR : 0) + (safe ? safeAreaInsets.bottom : 0)
  return lengthOf(screen.height - sumInPx(taken) - bands, unit)
}

/** How the text is set. Nothing of it is stored: a book always opens in the first ones. */
export interface ReadingSettings {
  /** In pixels. */
  fontSize: number
  /** Places in `LETTER_SPACINGS` and `LINE_HEIGHTS`. */
  letters: number
  lines: number
  ground: 'light' | 'eyecare' | 'night'
}

export const FIRST_SETTINGS: ReadingSettings = { fontSize: 16, letters: 2, lines: 2, ground: 'light' }

export const FONT_SIZES = { least: 1, most: 32 }

/** In units. */
const LETTER_SPACINGS = [-4, -2, 0, 12, 24]
const LINE_HEIGHTS = [1, 1.5, 2, 2.5, 3]

export const textStyleOf = ({ fontSize, letters, lines }: ReadingSettings) => ({
  '--text-size': `${fontSize}px`,
  '--leading': LINE_HEIGHTS[lines],
  'letterSpacing': `calc(var(--rpx) * ${LETTER_SPACINGS[letters]})`,
})

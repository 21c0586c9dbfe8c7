/** The look of the text. It is not stored: every book opens with `FIRST_SETTINGS`. */
export interface ReadingSettings {
  /** In pixels. */
  fontSize: number
  /** Indexes in `LETTER_SPACINGS` and `LINE_HEIGHTS`. */
  letters: number
  lines: number
  ground: 'light' | 'eyecare' | 'night'
}

export const FIRST_SETTINGS: ReadingSettings = { fontSize: 16, letters: 2, lines: 2, ground: 'light' }

export const FONT_SIZES = { least: 1, most: 32 }

/** In rpx. */
const LETTER_SPACINGS = [-4, -2, 0, 12, 24]
const LINE_HEIGHTS = [1, 1.5, 2, 2.5, 3]

export const textStyleOf = ({ fontSize, letters, lines }: ReadingSettings) => ({
  '--text-size': `${fontSize}px`,
  '--leading': LINE_HEIGHTS[lines],
  'letterSpacing': `calc(var(--rpx) * ${LETTER_SPACINGS[letters]})`,
})

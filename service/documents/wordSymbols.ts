/** The signs of symbol fonts, such as ticks and Greek letters. */

const from = (first: number, signs: string) => Object.fromEntries([...signs].map((sign, at) => [first + at, sign]))

/** The signs by the last byte of their character. */
const SYMBOLS: Record<string, Record<number, string>> = {
  'Symbol': {
    ...from(0x20, ' !∀#∃%&∋()*+,−./0123456789:;<=>?≅ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ[∴]⊥_‾αβχδεφγηιϕκλμνοπθρστυϖωξψζ{|}~'),
    ...from(0xA1, 'ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂'), // without 0xB7, the bullet of lists
    ...from(0xB8, '÷≠≡≈…⏐⎯↵ℵℑℜ℘⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√·¬∧∨⇔⇐⇑⇒⇓◊〈®©™∑'),
  },
  'Wingdings': { 0x6F: '□', 0xA8: '□', ...from(0x81, '①②③④⑤⑥⑦⑧⑨⑩'), ...from(0xDF, '←→↑↓'), ...from(0xFB, '×√☒☑') },
  'Wingdings 2': { ...from(0x4F, '×√☒☑☒☒'), 0xA3: '□' },
}

export const signOf = (font: string, code: number) => SYMBOLS[font]?.[code & 0xFF]

/** Some programs save these signs as text, with characters that have a meaning only in their font. */
export const withSigns = (text: string, font = '') => text.replace(/[\uF020-\uF0FF]/g, character => signOf(font, character.charCodeAt(0)) ?? character)

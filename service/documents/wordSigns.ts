/** Signs that a Word document doesn't store as their own characters: those of symbol fonts, and raised or lowered ones. */

const FIRST_SYMBOLS = '∀#∃%&∋()∗+,−./0123456789:;<=>?≅ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ[∴]⊥_‾αβχδεφγηιϕκλμνοπθρστυϖωξψζ{|}∼'
const OTHER_SYMBOLS = '€ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂•÷≠≡≈…⏐⎯↵ℵℑℜ℘⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√⋅¬∧∨⇔⇐⇑⇒⇓◊'
const from = (first: number, signs: string) => Object.fromEntries([...signs].map((sign, at) => [first + at, sign]))

/** The signs that a font shows for its characters: in Wingdings, "ü" is a tick. */
const FONTS: Record<string, Record<number, string>> = {
  'Wingdings': { 0x6F: '□', 0xA8: '□', 0xFB: '×', 0xFC: '√', 0xFD: '☒', 0xFE: '☑' },
  'Wingdings 2': { 0x4F: '×', 0x50: '√', 0x52: '☑', 0x54: '☒', 0xA3: '□' },
  'Symbol': { ...from(0x22, FIRST_SYMBOLS), ...from(0xA0, OTHER_SYMBOLS) },
}

/** The sign that a font shows for the code of a character. Word adds 0xF000 to most of these codes. */
export const signIn = (font: string, code: number) => code < 0x100 || code >> 8 === 0xF0 ? FONTS[font]?.[code & 0xFF] : undefined

/** The text as its font shows it. */
export const inFont = (text: string, font = '') => font in FONTS ? text.replace(/./g, sign => signIn(font, sign.charCodeAt(0)) ?? sign) : text

const smallSigns = (signs: string, small: string) => Object.fromEntries([...signs].map((sign, at) => [sign, small[at]]))

export const SMALL_SIGNS: Record<string, Record<string, string>> = {
  superscript: smallSigns('0123456789+-−=()abcdefghijklmnoprstuvwxyz', '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁻⁼⁽⁾ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ'),
  subscript: smallSigns('0123456789+-−=()aehijklmnoprstuvx', '₀₁₂₃₄₅₆₇₈₉₊₋₋₌₍₎ₐₑₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥₓ'),
}

/** In characters. No name is longer, so a search ignores the rest of the keyword. */
const LONGEST_KEYWORD = 100

/** Makes letters narrow and small, since a search treats wide and narrow, small and capital letters as the same. */
export const plain = (text: string) => text.normalize('NFKC').toLowerCase()

/** The words of a search keyword, each once. */
export const wordsOf = (keyword: string): string[] =>
  [...new Set(plain(keyword.slice(0, LONGEST_KEYWORD)).split(/\s+/))].filter(Boolean)

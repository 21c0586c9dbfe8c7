/** No name is longer, so nothing beyond is looked for. */
const LONGEST_KEYWORD = 100

/** Wide and narrow, small and capital letters are the same to a search. */
export const plain = (text: string) => text.normalize('NFKC').toLowerCase()

/** What somebody looks for by name, each word once. */
export const wordsOf = (keyword: string): string[] =>
  [...new Set(plain(keyword.slice(0, LONGEST_KEYWORD)).split(/\s+/))].filter(Boolean)

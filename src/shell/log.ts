/** The one way to the debug console; nothing secret may be passed. */
export const log = {
  debug: (text: string, detail?: unknown) => console.debug(text, detail ?? ''),
  error: (text: string, detail?: unknown) => console.error(text, detail ?? ''),
}

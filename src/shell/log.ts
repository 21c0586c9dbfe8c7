/** All debug output goes through here. Never pass anything secret. */
export const log = {
  debug: (text: string, detail?: unknown) => console.debug(text, detail ?? ''),
  error: (text: string, detail?: unknown) => console.error(text, detail ?? ''),
}

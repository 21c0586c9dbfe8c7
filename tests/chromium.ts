import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Names of the program, in order of preference: the headless shell starts much faster than the whole browser. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The path of the installed Chromium. The environment variable CHROMIUM overrides it. */
export function findChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return process.env.CHROMIUM ?? NAMES.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** A name for this machine that the browser, unlike localhost, does not treat as secure. */
export const PLAIN_HOST = 'phone.test'

export const launchOptions = {
  executablePath: findChromium(),
  args: [
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    `--host-resolver-rules=MAP ${PLAIN_HOST} 127.0.0.1`,
    // without a graphics card, its emulation would take a quarter of the time of each test
    '--disable-gpu',
    '--disable-software-rasterizer',
  ],
}

import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The shell without a window comes first: it starts in a fraction of the whole browser's time. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** Chromium as the system has it; CHROMIUM names another one. */
export function findChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return process.env.CHROMIUM ?? NAMES.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** This machine, under a name that the browser does not trust as it trusts localhost. */
export const PLAIN_HOST = 'phone.test'

export const launchOptions = {
  executablePath: findChromium(),
  args: [
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    `--host-resolver-rules=MAP ${PLAIN_HOST} 127.0.0.1`,
    // a graphics card played by the processor costs a quarter of a journey
    '--disable-gpu',
    '--disable-software-rasterizer',
  ],
}

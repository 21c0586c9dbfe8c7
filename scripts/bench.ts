// Measures the built app as on a slow phone. Each file in bench/ measures one area.
//   npm run bench                                 every area
//   npm run bench -- search kit                   only these
//   npm run bench -- start --against ../old/dist  the first page, compared with another build
import { readdirSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { chromium } from '@playwright/test'
import { build } from 'vite'
import type { Service } from '../service/server'
import { startService } from '../service/server'
import { launchOptions } from '../tests/chromium'
import type { Bench } from './bench/tools'
import { SLOWER } from './bench/tools'

const { values: { against }, positionals: asked } = parseArgs({ options: { against: { type: 'string' } }, allowPositionals: true })

const areas = readdirSync(new URL('bench', import.meta.url)).map(file => file.replace(/\.ts$/, '')).filter(name => name !== 'tools')
const unknown = asked.filter(name => !areas.includes(name))
if (unknown.length > 0) {
  console.error(`There is no bench for ${unknown.join(', ')}. There are: ${areas.join(', ')}`)
  process.exit(1)
}

const services: Service[] = []

async function serve(dist: string) {
  const service = await startService({ dist })
  services.push(service)
  return service
}

async function serveGallery() {
  await build({ configFile: 'tests/gallery/vite.config.ts', logLevel: 'warn' })
  return (await serve('node_modules/.cache/gallery')).url
}

let galleryAddress: Promise<string> | undefined
const gallery = () => galleryAddress ??= serveGallery()
const other = against && (await serve(against)).url

console.log(`On a phone ${SLOWER} times slower than this machine:`)
for (const area of asked.length > 0 ? asked : areas) {
  const measure: (bench: Bench) => Promise<void> = (await import(`./bench/${area}.ts`)).default
  const browser = await chromium.launch(launchOptions)
  console.log(`\n${area}`)
  await measure({ browser, service: await serve('dist'), gallery, other })
  await browser.close()
}
await Promise.all(services.map(service => service.stop()))

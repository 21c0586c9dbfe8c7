// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import * as api from '@/api'
import { isAnswered, plainPath } from '../http/answer'
import '.'

/** The app opens these endpoints in its web view, so the service answers them with web pages. */
const PAGES = ['AppConfig.GET_XIEYI', 'AppConfig.GET_XIEYI_NEW']

const isSource = (file: string) => /\.(ts|vue)$/.test(file) && !file.endsWith('.test.ts')

const sourcesIn = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' })
  .filter(isSource)
  .map(file => readFileSync(join(folder, file), 'utf8'))

it('answers every endpoint that the app uses', () => {
  const named = new Set(['src', 'hybrid'].flatMap(sourcesIn).flatMap(source => source.match(/\b[A-Z]\w+\.[A-Z]\w+/g) ?? []))
  const called = Object.entries(api)
    .flatMap(([group, table]) => Object.entries<string>(table).map(([key, path]) => ({ name: `${group}.${key}`, path })))
    .filter(({ name }) => named.has(name) && !PAGES.includes(name))

  expect(called.map(({ name }) => name)).toContain('Ask.SEARCH') // otherwise the search for names above finds nothing
  expect(called.filter(({ path }) => !isAnswered(plainPath(path)))).toEqual([])
})

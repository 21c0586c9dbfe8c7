import { expect, it } from 'vitest'
import { Pages } from './config/pages'
import { manifest } from './manifest'

it('has a file for every page and window', () => {
  const files = import.meta.glob(['./pages/**/[a-z]*.vue', './sub/**/[a-z]*.vue'])
  const paths = manifest.pages.flatMap(({ path, windows = [] }) => [path, ...windows.map(window => window.path)])

  expect(paths.filter(path => !files[`.${path}.vue`])).toEqual([])
})

it('has every page that `Pages` names', () => {
  const paths = manifest.pages.map(page => page.path)

  expect(Object.values(Pages).filter(address => !paths.includes(address))).toEqual([])
})

import { afterEach, expect, it, vi } from 'vitest'
import { hideKeyboard, onKeyboardHeight } from './keyboard'

afterEach(() => vi.unstubAllGlobals())

it('reports each change of the height until it is stopped', () => {
  const viewport = Object.assign(new EventTarget(), { height: innerHeight, scale: 1 })
  vi.stubGlobal('visualViewport', viewport)
  const resize = (height: number, scale = 1) => {
    Object.assign(viewport, { height, scale })
    viewport.dispatchEvent(new Event('resize'))
  }
  const heights: number[] = []
  const stop = onKeyboardHeight(height => heights.push(height))

  resize(innerHeight / 2, 2) // zoomed in, no keyboard
  resize(innerHeight - 300)
  resize(innerHeight - 300)
  resize(innerHeight)
  dispatchEvent(new CustomEvent('phonekeyboard', { detail: 250 }))
  stop()
  dispatchEvent(new CustomEvent('phonekeyboard', { detail: 0 }))
  resize(innerHeight - 300)
  expect(heights).toEqual([300, 0, 250])
})

it('hides the keyboard by taking the focus from the field', () => {
  const field = document.body.appendChild(document.createElement('input'))
  field.focus()
  hideKeyboard()
  expect(document.activeElement).toBe(document.body)
})

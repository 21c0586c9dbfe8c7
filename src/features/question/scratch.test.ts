/*
 * Checks which strokes remain after mixed sequences of steps.
 */
import { expect, it } from 'vitest'
import { Scratch } from './scratch'

const [first, second, third] = [1, 2, 3].map(x => [{ x, y: 0 }])

it('undoes and redoes strokes, until a new stroke is drawn or everything is cleared', () => {
  const paper = new Scratch()
  paper.add(first)
  paper.add(second)
  // The third undo finds no stroke and changes nothing, so the redo brings back `first`, which was
  // undone last.
  for (const step of ['undo', 'undo', 'undo', 'redo'] as const) paper[step]()
  expect(paper.strokes).toEqual([first])

  paper.add(third)
  paper.redo()
  expect(paper.strokes).toEqual([first, third])

  paper.undo()
  paper.clear()
  paper.redo()
  expect(paper.strokes).toEqual([])
})

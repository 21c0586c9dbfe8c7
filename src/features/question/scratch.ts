import { shallowReactive } from 'vue'

export interface Point {
  x: number
  y: number
}

export type Stroke = Point[]

/** The lines that the user has drawn over one question, oldest first, and the lines that were undone. */
export class Scratch {
  readonly strokes = shallowReactive<Stroke[]>([])
  readonly undone = shallowReactive<Stroke[]>([])

  add(stroke: Stroke) {
    this.strokes.push(stroke)
    this.undone.length = 0
  }

  undo() {
    this.undone.push(...this.strokes.splice(-1))
  }

  redo() {
    this.strokes.push(...this.undone.splice(-1))
  }

  clear() {
    this.strokes.length = 0
    this.undone.length = 0
  }
}

import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import type { Point } from '#engine/nodes/transform'

interface Ink {
  color: number
  alpha: number
}

interface Rect {
  kind: 'rect'
  x: number
  y: number
  w: number
  h: number
}

interface Circle {
  kind: 'circle'
  x: number
  y: number
  r: number
}

interface Line {
  kind: 'line'
  points: readonly Point[]
  width: number
}

/** `ink` null cuts the shape out of all that was drawn before. */
export type DrawnShape = (Rect | Circle | Line) & { ink: Ink | null }

function covers(shape: DrawnShape, x: number, y: number): boolean {
  if (shape.kind === 'circle') return Math.hypot(x - shape.x, y - shape.y) <= shape.r
  if (shape.kind === 'line') return false
  return x >= shape.x && y >= shape.y && x <= shape.x + shape.w && y <= shape.y + shape.h
}

/** Plain shapes in the node's own space; a rectangle's place is its lower left corner. */
export class Drawing extends Component {
  private _shapes: DrawnShape[] = []

  /** In the order in which they were drawn. */
  get shapes(): readonly DrawnShape[] {
    return this._shapes
  }

  clear(): this {
    this._shapes = []
    this.changed()
    return this
  }

  rect(x: number, y: number, w: number, h: number, color: number, alpha = 1): this {
    return this.draw({ kind: 'rect', x, y, w, h, ink: { color, alpha } })
  }

  circle(x: number, y: number, r: number, color: number, alpha = 1): this {
    return this.draw({ kind: 'circle', x, y, r, ink: { color, alpha } })
  }

  line(points: Point[], width: number, color: number): this {
    return this.draw({ kind: 'line', points: [...points], width, ink: { color, alpha: 1 } })
  }

  hole(x: number, y: number, r: number): this {
    return this.draw({ kind: 'circle', x, y, r, ink: null })
  }

  holeRect(x: number, y: number, w: number, h: number): this {
    return this.draw({ kind: 'rect', x, y, w, h, ink: null })
  }

  /** Whether something is drawn at this local point. */
  covers(x: number, y: number): boolean {
    return (this._shapes.findLast(shape => covers(shape, x, y))?.ink ?? null) !== null
  }

  private draw(shape: DrawnShape): this {
    this._shapes.push(shape)
    this.changed()
    return this
  }
}

export const drawing = make(Drawing)

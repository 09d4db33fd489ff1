import { Events } from '#engine/events'

export interface Point {
  x: number
  y: number
}

function turn(point: Point, degrees: number): void {
  if (degrees === 0) return
  const angle = (degrees * Math.PI) / 180
  const { x, y } = point
  point.x = x * Math.cos(angle) - y * Math.sin(angle)
  point.y = x * Math.sin(angle) + y * Math.cos(angle)
}

/** A transform: coordinates within those of a parent. y goes up, angles turn left. */
export abstract class Transform extends Events {
  private _x = 0
  private _y = 0
  private _angle = 0
  private _scaleX = 1
  private _scaleY = 1

  abstract get parent(): Transform | null

  protected abstract moved(): void

  get x(): number {
    return this._x
  }
  set x(v: number) {
    if (v === this._x) return
    this._x = v
    this.moved()
  }

  get y(): number {
    return this._y
  }
  set y(v: number) {
    if (v === this._y) return
    this._y = v
    this.moved()
  }

  get angle(): number {
    return this._angle
  }
  set angle(v: number) {
    if (v === this._angle) return
    this._angle = v
    this.moved()
  }

  get scaleX(): number {
    return this._scaleX
  }
  set scaleX(v: number) {
    if (v === this._scaleX) return
    this._scaleX = v
    this.moved()
  }

  get scaleY(): number {
    return this._scaleY
  }
  set scaleY(v: number) {
    if (v === this._scaleY) return
    this._scaleY = v
    this.moved()
  }

  get scale(): number {
    return this._scaleX
  }
  set scale(v: number) {
    this.scaleX = v
    this.scaleY = v
  }

  toWorld(x: number, y: number): Point {
    const point = { x, y }
    for (let space: Transform | null = this; space; space = space.parent) space.outward(point)
    return point
  }

  toLocal(worldX: number, worldY: number): Point {
    const point = this.parent?.toLocal(worldX, worldY) ?? { x: worldX, y: worldY }
    this.inward(point)
    return point
  }

  /** A point of another space in this one. */
  pointFrom(other: Transform, x: number, y: number): Point {
    const world = other.toWorld(x, y)
    return this.toLocal(world.x, world.y)
  }

  /** From the parent's space into this one, in place. */
  inward(point: Point): void {
    point.x -= this._x
    point.y -= this._y
    turn(point, -this._angle)
    // What is scaled to nothing has no inside: nothing hits it.
    point.x /= this._scaleX
    point.y /= this._scaleY
  }

  /** From this space into the parent's, in place. */
  outward(point: Point): void {
    point.x *= this._scaleX
    point.y *= this._scaleY
    turn(point, this._angle)
    point.x += this._x
    point.y += this._y
  }
}

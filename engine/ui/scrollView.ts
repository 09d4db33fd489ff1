import { clamp } from '#engine/clamp'
import type { Touch } from '#engine/input'
import { type Tween, tween } from '#engine/motion/tween'
import { type Build, type Kid, make } from '#engine/nodes/build'
import { arrangeLater } from '#engine/nodes/changes'
import { Component } from '#engine/nodes/component'
import { Node } from '#engine/nodes/node'
import type { Point } from '#engine/nodes/transform'
import { view as screen } from '#engine/scenes'
import { Mask } from './mask'

/** A finger that moved this far scrolls; what lies below it no longer gets the touch. */
const slopPixels = 10
/** In units a second: slower is rest. */
const minGlideSpeed = 12
/** Share of the speed that is left after a second of gliding. */
const speedLeftAfterSecond = 0.08
/** How fast it comes back from beyond the end. */
const returnPerSecond = 12
const minBarLength = 30

type Axis = 'x' | 'y'
const axes: Axis[] = ['x', 'y']

/** Which scroll view moves with a touch; those around it leave it alone. */
const owners = new WeakMap<Touch, ScrollView>()

/** Tells of changes of the view's size and of what it holds. */
class Watch extends Component {
  tell: () => void = () => {}
  override onResize(): void {
    this.tell()
  }
  override onChildren(): void {
    this.tell()
  }
}

/**
 * Moves its content behind a window. On its node it emits 'scroll' with every movement, 'ended' when it comes to rest,
 * and 'at-top', 'at-bottom' when it gets there.
 */
export class ScrollView extends Component {
  horizontal = false
  vertical = true
  /** It glides on after a throw. */
  inertia = true
  /** It can be drawn a little beyond its ends. */
  elastic = true
  /** Its length and place in its parent show the visible part. */
  bar: Node | null = null
  private _content!: Node
  private _view!: Node
  private _offset: Point = { x: 0, y: 0 }
  private speed: Point = { x: 0, y: 0 }
  /** the way since the last step, while a finger holds it */
  private way: Point = { x: 0, y: 0 }
  /** The window grows and shrinks with the node. */
  private size: Point = { x: 0, y: 0 }
  private dragged = false
  private _gliding = false
  private ride: Tween<object> | null = null

  get content(): Node {
    return this._content
  }
  set content(content: Node) {
    this._content = content
    arrangeLater(this)
  }

  /** The window; the content lies in it. */
  get view(): Node {
    return this._view
  }
  set view(view: Node) {
    this._view = view
    this.size = { x: this.node.width, y: this.node.height }
    view.add(Watch).tell = () => arrangeLater(this)
    arrangeLater(this)
  }

  /** How far the content has moved left and up, from 0 to `max`. */
  get offset(): Point {
    return { ...this._offset }
  }
  set offset({ x, y }: Point) {
    this.halt()
    const { max } = this
    this.moveTo(clamp(x, 0, max.x), clamp(y, 0, max.y))
  }

  get max(): Point {
    const { view, content, horizontal, vertical } = this
    return {
      x: horizontal ? Math.max(0, content.width * content.scaleX - view.width) : 0,
      y: vertical ? Math.max(0, content.height * content.scaleY - view.height) : 0,
    }
  }

  get scrolling(): boolean {
    return this.dragged || this.gliding
  }

  /** It moves by itself. */
  get gliding(): boolean {
    return this._gliding || this.ride !== null
  }

  /** To a share of the way: x 0 is left, y 1 is the top. */
  scrollTo({ x, y }: Partial<Point>, seconds = 0): void {
    this.halt()
    const from = this.offset
    const move = (share: number) => {
      const { max } = this // rows may come meanwhile
      const toX = x === undefined ? from.x : x * max.x
      const toY = y === undefined ? from.y : (1 - y) * max.y
      this.moveTo(from.x + (toX - from.x) * share, from.y + (toY - from.y) * share)
    }
    if (seconds <= 0) {
      move(1)
      return
    }
    const end = () => {
      this.ride = null
      this.node.emit('ended', this)
    }
    this.ride = tween(this).run(seconds, move, 'sineOut').call(end).start()
  }

  override onLoad(): void {
    const { node } = this
    node.on('capture:touch-start', this.hold, this)
    node.on('capture:touch-move', this.drag, this)
    node.on('capture:touch-end', this.release, this)
    node.on('capture:touch-cancel', this.release, this)
    node.on('wheel', this.wheel, this)
  }

  override onDisable(): void {
    this.dragged = false
    this._gliding = false
    this.settle()
  }

  override onResize(): void {
    const { view, node } = this
    if (!view || view === node) return
    view.width += node.width - this.size.x
    view.height += node.height - this.size.y
    this.size = { x: node.width, y: node.height }
  }

  /** Puts the content where it belongs: its size or the window's is new. */
  apply(): void {
    if (!this._content || !this._view) return
    const { x, y } = this._offset
    if (!this.scrolling) this.settle()
    this.place()
    if (this._offset.x !== x || this._offset.y !== y) this.node.emit('scroll', this)
  }

  override update(dt: number): void {
    if (this.dragged) {
      for (const axis of axes) {
        this.speed[axis] = this.speed[axis] * 0.5 + (this.way[axis] / dt) * 0.5
        this.way[axis] = 0
      }
      return
    }
    if (!this._gliding) return
    const { max } = this
    const next = this.offset
    let moving = false
    for (const axis of axes) {
      const end = clamp(next[axis], 0, max[axis])
      if (next[axis] !== end) {
        this.speed[axis] = 0
        next[axis] += (end - next[axis]) * returnPerSecond * dt
        if (Math.abs(end - next[axis]) < 0.5) next[axis] = end
        else moving = true
      } else if (Math.abs(this.speed[axis]) > minGlideSpeed) {
        next[axis] += this.speed[axis] * dt
        this.speed[axis] *= speedLeftAfterSecond ** dt
        if (!this.elastic) next[axis] = clamp(next[axis], 0, max[axis])
        moving = true
      }
    }
    this.moveTo(next.x, next.y)
    if (moving) return
    this._gliding = false
    this.node.emit('ended', this)
  }

  private hold(touch: Touch): void {
    if (!this.enabled || !this.gliding) return
    // A finger that stops a gliding list means no row of it.
    this.halt()
    this.take(touch)
  }

  private drag(touch: Touch): void {
    if (!this.enabled) return
    const owner = owners.get(touch)
    if (!owner && this.wants(touch)) this.take(touch)
    if (owners.get(touch) !== this) return
    const { node } = this
    const now = node.toLocal(touch.x, touch.y)
    const before = node.toLocal(touch.x - touch.dx, touch.y - touch.dy)
    const { max } = this
    const next = this.offset
    const way = { x: before.x - now.x, y: now.y - before.y }
    for (const axis of axes) {
      if (!(axis === 'x' ? this.horizontal : this.vertical)) continue
      const beyond = next[axis] < 0 || next[axis] > max[axis]
      next[axis] += beyond ? way[axis] / 2 : way[axis]
      if (!this.elastic) next[axis] = clamp(next[axis], 0, max[axis])
      this.way[axis] += way[axis]
    }
    this.moveTo(next.x, next.y)
  }

  private release(touch: Touch): void {
    if (owners.get(touch) !== this || !this.dragged) return
    this.dragged = false
    this._gliding = true
    if (!this.inertia) this.speed = { x: 0, y: 0 }
  }

  private wheel(touch: Touch): void {
    const { max } = this
    if (!this.enabled || (max.x === 0 && max.y === 0)) return
    touch.stop()
    const { x, y } = this._offset
    const { dx, dy } = touch
    // A wheel only goes up and down, also over a list that lies sideways.
    const along = Math.abs(dx) > Math.abs(dy) ? dx : dy
    this.offset = max.y > 0 ? { x: x + dx, y: y + dy } : { x: x + along, y }
    this.node.emit('ended', this)
  }

  private wants(touch: Touch): boolean {
    const { max } = this
    const slop = screen.unitsOf(slopPixels)
    const x = Math.abs(touch.x - touch.startX)
    const y = Math.abs(touch.y - touch.startY)
    return (max.y > 0 && y > slop && (y >= x || max.x > 0)) || (max.x > 0 && x > slop && (x >= y || max.y > 0))
  }

  private take(touch: Touch): void {
    owners.set(touch, this)
    this.dragged = true
    this.speed = { x: 0, y: 0 }
    this.way = { x: 0, y: 0 }
    touch.take(this.node)
  }

  private halt(): void {
    this._gliding = false
    this.ride?.stop()
    this.ride = null
  }

  /** Back between the ends, at once. */
  private settle(): void {
    if (!this._content || !this._view) return
    const { max } = this
    const { x, y } = this._offset
    this._offset = { x: clamp(x, 0, max.x), y: clamp(y, 0, max.y) }
  }

  private moveTo(x: number, y: number): void {
    const before = this._offset
    if (x === before.x && y === before.y) return
    this._offset = { x, y }
    this.place()
    const { node, max } = this
    node.emit('scroll', this)
    if (y <= 0 && before.y > 0) node.emit('at-top', this)
    if (y >= max.y && before.y < max.y) node.emit('at-bottom', this)
  }

  private place(): void {
    const { view, content, horizontal, vertical } = this
    const { x, y } = this._offset
    if (horizontal) content.x = content.anchorX * content.width * content.scaleX - view.anchorX * view.width - x
    if (vertical)
      content.y = (1 - view.anchorY) * view.height - (1 - content.anchorY) * content.height * content.scaleY + y
    if (this.bar?.parent) this.placeBar(this.bar, this.bar.parent)
  }

  private placeBar(bar: Node, track: Node): void {
    const { max, view } = this
    const upright = this.vertical
    const most = upright ? max.y : max.x
    track.active = most > 0
    if (most <= 0) return
    const room = upright ? track.height : track.width
    const seen = upright ? view.height : view.width
    const length = clamp((room * seen) / (seen + most), minBarLength, room)
    const share = clamp((upright ? this._offset.y : this._offset.x) / most, 0, 1)
    if (upright) {
      bar.height = length
      bar.y = (1 - track.anchorY) * room - share * (room - length) - (1 - bar.anchorY) * length
    } else {
      bar.width = length
      bar.x = share * (room - length) - track.anchorX * room + bar.anchorX * length
    }
  }
}

const bare = make(ScrollView)

/** The first child is the content, or an empty one is made; the others lie beside the window. */
export const scrollView: Build<ScrollView> = (name, props, ...kids) => {
  const [first, ...others] = kids.filter(Boolean) as Exclude<Kid, null | false>[]
  const scroll = bare(name, props)
  const { node } = scroll
  const view = new Node('view')
  view.width = node.width
  view.height = node.height
  view.add(Mask)
  const content = first instanceof Component ? first.node : (first ?? new Node('content'))
  view.addChild(content)
  node.addChild(view)
  for (const kid of others) node.addChild(kid instanceof Component ? kid.node : kid)
  scroll.content = content
  scroll.view = view
  return scroll
}

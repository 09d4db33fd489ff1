import { loop } from './loop'
import type { Node } from './nodes/node'
import { sceneLayer } from './nodes/node'
import type { Point } from './nodes/transform'
import { scenes, view } from './scenes'
import { Blocker } from './ui/blocker'
import { Glass } from './ui/glass'

/** A finger never rests; one that went less far ends where it began, even if the node was moving. */
const tapSlopPixels = 10
/** Smaller targets also answer beside themselves, where nothing else does. */
const thumbPixels = 44
/** The second half of a double tap comes so soon after what the first has brought. */
const doubleTapMs = 300
/** Where a thumb looks for a target that it missed: round its place, and farther and farther away. */
const near = [4, 8, 12, 16]
const around = Array.from({ length: 8 }, (_, i) => [Math.cos((i * Math.PI) / 4), Math.sin((i * Math.PI) / 4)] as const)
const touches = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel']
const heard = [...touches, 'mouse-enter', 'mouse-move', 'mouse-leave', 'wheel'].flatMap(t => [t, `capture:${t}`])

/** One press, or one stroke of the mouse, on its way through the tree. Points are in the world. */
export class Touch {
  type = ''
  x = 0
  y = 0
  startX = 0
  startY = 0
  dx = 0
  dy = 0
  target!: Node
  /** The mouse rests: what it points at has come to it. */
  rests = false
  private _stopped = false
  private _stoppedNow = false
  private current: Node | null = null
  private passing: Node[] = []
  private _usedUp = false
  private taker: Node | null = null
  private _kept = false
  private capturers: Node[] = []
  private bubblers: Node[] = []
  private readonly halted = () => this._stoppedNow

  /** `button`: 0 left or finger, 1 middle, 2 right */
  constructor(readonly button = 0) {}

  get stopped(): boolean {
    return this._stopped
  }
  get stoppedNow(): boolean {
    return this._stoppedNow
  }

  /** No further nodes. */
  stop(): void {
    this._stopped = true
  }

  /** Nor further handlers of this node. */
  stopNow(): void {
    this._stopped = true
    this._stoppedNow = true
  }

  /** On touch-start: what lies below gets the touch too. */
  pass(): void {
    this.passing.push(this.target)
    if (this.current) this.passing.push(this.current)
  }

  /** A long press had its effect: the end of the touch is a touch-cancel, so nobody takes it for a tap. */
  useUp(): void {
    this._usedUp = true
  }

  get usedUp(): boolean {
    return this._usedUp
  }

  /** `node` alone keeps the touch, the others get touch-cancel. */
  take(node: Node): void {
    this.taker = node
    this._kept = true
  }

  /** One node has it for itself, as a list that moves with the finger. */
  get kept(): boolean {
    return this._kept
  }

  /** The input's calls. */
  moveTo(point: Point): void {
    this.dx = point.x - this.x
    this.dy = point.y - this.y
    this.x = point.x
    this.y = point.y
  }

  /** A new event: each node gets each phase once, whatever the number of targets. */
  begin(type: string): void {
    this.type = type
    this.capturers.length = 0
    this.bubblers.length = 0
    this.passing.length = 0
  }

  /** Down to the target and up again, except the nodes that `skip` names. */
  send(target: Node, skip?: (node: Node) => boolean): void {
    this.target = target
    this._stopped = false
    this._stoppedNow = false
    const way: Node[] = []
    for (let node: Node | null = target; node; node = node.parent) if (!skip?.(node)) way.push(node)
    for (let i = way.length - 1; i >= 0 && !this._stopped; i--) {
      this.reach(way[i]!, `capture:${this.type}`, this.capturers)
    }
    for (let i = 0; i < way.length && !this._stopped; i++) this.reach(way[i]!, this.type, this.bubblers)
    this.current = null
  }

  reached(node: Node): boolean {
    return this.bubblers.includes(node)
  }

  passedBy(node: Node): boolean {
    return this.passing.includes(node)
  }

  get taken(): boolean {
    return this.taker !== null
  }

  takenBy(): Node | null {
    const { taker } = this
    this.taker = null
    return taker
  }

  private reach(node: Node, type: string, reached: Node[]): void {
    if (reached.includes(node)) return
    reached.push(node)
    if (!node.alive) return
    this.current = node
    node.deliver(type, [this], this.halted)
  }
}

function listens(node: Node): boolean {
  if (!node.heard) return false
  for (const type of heard) if (node.has(type)) return true
  return false
}

const scratch: Point = { x: 0, y: 0 }

/** Collects the listening nodes under a point, topmost first; true when one is enough. */
function collect(node: Node, x: number, y: number, above: number, found: Node[], all: boolean): boolean {
  const layer = node.ownLayer || above
  scratch.x = x
  scratch.y = y
  node.inward(scratch)
  const px = scratch.x
  const py = scratch.y
  for (const mask of node.masks) if (mask.enabled && !mask.lets!(px, py)) return false
  const { children } = node
  for (let i = children.length - 1; i >= 0; i--) {
    const child = children[i]!
    if (child.shown && collect(child, px, py, layer, found, all)) return true
  }
  if (!(layer & scenes.camera.mask) || !listens(node) || !node.contains(px, py)) return false
  found.push(node)
  return !all
}

function under(x: number, y: number, all: boolean): Node[] {
  const found: Node[] = []
  if (scenes.root.shown) collect(scenes.root, x, y, sceneLayer, found, all)
  if (found.length === 0) found.push(scenes.root)
  return found
}

/** What the mouse points at. */
function pointed(x: number, y: number): Node {
  const top = under(x, y, false)[0]!
  const glass = top.get(Glass)
  const below = glass && under(x, y, true)[1]
  return below && glass.shows(below) ? below : top
}

/** Whom a tap on this node would mean. What fills a screen is its ground. */
function meantBy(hit: Node): Node | null {
  for (let node: Node | null = hit; node; node = node.parent) {
    if (node.get(Blocker)?.enabled) return null
    if (!node.has('touch-end')) continue
    return node.width > view.width / 2 && node.height > view.height / 2 ? null : node
  }
  return null
}

/** The window in which it lies, or else the scene. */
function groundOf(node: Node): Node {
  return node.get(Blocker)?.enabled || !node.parent ? node : groundOf(node.parent)
}

/** How far beside a target a thumb came down, and whether that is near enough: small ones answer farther away. */
function miss(node: Node, { x, y }: Point): { gap: number; isNear: boolean } {
  const { width, height, anchorX, anchorY } = node
  const a = node.toWorld(-anchorX * width, -anchorY * height)
  const b = node.toWorld((1 - anchorX) * width, (1 - anchorY) * height)
  const along = (to: number, one: number, other: number) => {
    const half = (Math.abs(other - one) * view.scale) / 2
    const away = Math.abs(to - (one + other) / 2) * view.scale
    return { gap: Math.max(0, away - half), isNear: away <= Math.max(thumbPixels / 2, half) }
  }
  const [across, up] = [along(x, a.x, b.x), along(y, a.y, b.y)]
  return { gap: Math.hypot(across.gap, up.gap), isNear: across.isNear && up.isNear }
}

/** Where a thumb has landed: on the nearest target when it hit none. */
function landing(x: number, y: number): Point {
  const point = { x, y }
  if (!view.isTouched || meantBy(under(x, y, false)[0]!)) return point
  for (const far of near) {
    let [least, landed] = [Number.POSITIVE_INFINITY, point]
    for (const [right, up] of around) {
      const near = { x: x + (right * far) / view.scale, y: y + (up * far) / view.scale }
      const node = meantBy(under(near.x, near.y, false)[0]!)
      if (!node) continue
      const { gap, isNear } = miss(node, point)
      if (gap < least) [least, landed] = [gap, isNear ? near : point]
    }
    if (least < Number.POSITIVE_INFINITY) return landed
  }
  return point
}

const toWorld = (x: number, y: number) => scenes.camera.toWorld(x, y)

let touch: Touch | null = null
let finger = 0
/** Where a tap is being answered. */
let tapped: Node | null = null
/** Where the player has tapped last, in the world, and on what ground. */
let lastTap: (Point & { ground: Node }) | null = null
let targets: Node[] = []
/** Where it is in the view, while it is in the window. */
let mouseAt: Point | null = null
let hovered: Node[] = []

function cancelOthers(active: Touch, keeper: Node): void {
  const others = targets.filter(node => node !== keeper)
  targets = [keeper]
  const keeps = new Set<Node>()
  for (let node: Node | null = keeper; node; node = node.parent) keeps.add(node)
  const { type } = active
  active.begin('touch-cancel')
  for (const node of others) if (node.shown) active.send(node, n => keeps.has(n))
  active.type = type
}

function settle(active: Touch): void {
  const keeper = active.takenBy()
  if (keeper) cancelOthers(active, keeper)
}

/** To every target that is still shown; where none is left, the scene's root hears of it. */
function sendAll(active: Touch, type: string): void {
  active.begin(type)
  const shown = targets.filter(node => node.shown)
  if (shown.length === 0) shown.push(scenes.root)
  for (const node of shown) {
    active.send(node)
    if (active.taken) break
  }
  settle(active)
}

/** Whoever slides off what he pressed has changed his mind. The other buttons of a mouse open menus and tap nothing. */
function isTap({ x, y, startX, startY, usedUp, button }: Touch): boolean {
  if (usedUp || button !== 0) return false
  if (Math.hypot(x - startX, y - startY) < view.unitsOf(tapSlopPixels)) return true
  return targets.every(node => {
    const end = node.toLocal(x, y)
    return !node.shown || node.contains(end.x, end.y)
  })
}

/** Turns what the pointer does into node events, at once. All points are in the view. */
export const input = {
  /** When the player tapped last, on the loop's clock. */
  tappedAt: Number.NEGATIVE_INFINITY,

  down(x: number, y: number, button = 0, id = 0): void {
    if (touch) return // a second finger
    const active = new Touch(button)
    touch = active
    finger = id
    active.moveTo(toWorld(x, y))
    active.startX = active.x
    active.startY = active.y
    active.dx = 0
    active.dy = 0
    targets = []
    active.begin('touch-start')
    const landed = landing(active.x, active.y)
    for (const node of under(landed.x, landed.y, true)) {
      if (!node.shown) continue
      if (!active.reached(node)) {
        targets.push(node)
        active.send(node)
      }
      if (touch !== active) return // a handler reset the input
      if (!active.passedBy(node)) break
    }
    settle(active)
  },

  move(x: number, y: number, id = 0): void {
    if (!touch || id !== finger) return
    touch.moveTo(toWorld(x, y))
    sendAll(touch, 'touch-move')
  },

  up(x: number, y: number, id = 0): void {
    if (!touch || id !== finger) return
    const active = touch
    active.moveTo(toWorld(x, y))
    touch = null
    if (isTap(active)) {
      input.tappedAt = loop.time
      lastTap = { x: active.x, y: active.y, ground: groundOf(under(active.x, active.y, false)[0]!) }
      tapped = targets.find(node => node.shown) ?? null
      sendAll(active, 'touch-end')
      tapped = null
    } else sendAll(active, 'touch-cancel')
    targets = []
  },

  /** Where the middle of a node is in the view, unless something else lies on it. */
  reach(node: Node): Point | null {
    const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
    let hit: Node | null = input.at(x, y)
    while (hit && hit !== node) hit = hit.parent
    return hit?.shown ? scenes.camera.toView(x, y) : null
  },

  /** Taps a node, as a key does in place of a finger. False where it cannot be reached. */
  press(node: Node): boolean {
    const place = input.reach(node)
    if (!place) return false
    input.down(place.x, place.y)
    input.up(place.x, place.y)
    return true
  },

  /** What the player has tapped, while that is being answered. */
  get tapped(): Node | null {
    return tapped && meantBy(tapped)
  },

  /**
   * Whether a press there at this time is the second half of a double tap, and a window has come or gone since the first:
   * it still means what lay there before.
   */
  isSecondHalf(x: number, y: number, time = performance.now()): boolean {
    if (!lastTap || time > Blocker.changedAt + doubleTapMs) return false
    const at = toWorld(x, y)
    const away = Math.hypot(at.x - lastTap.x, at.y - lastTap.y)
    return away < view.unitsOf(thumbPixels) && groundOf(under(lastTap.x, lastTap.y, false)[0]!) !== lastTap.ground
  },

  /** The system took the finger away. */
  cancel(id = 0): void {
    if (!touch || id !== finger) return
    const active = touch
    touch = null
    sendAll(active, 'touch-cancel')
    targets = []
  },

  /** The mouse moved: the node that it points at and those around that node are hovered. */
  hover(x: number, y: number): void {
    mouseAt = { x, y }
    const { mouse, node } = point(mouseAt)
    mouse.begin('mouse-move')
    if (node.shown) mouse.send(node)
  },

  /** The mouse rests, but what lies under it may have moved away or be covered now. */
  lookAgain(): void {
    if (mouseAt) point(mouseAt, true)
  },

  /** The mouse left the window. */
  leave(): void {
    mouseAt = null
    changeHovered(new Touch(), [])
  },

  /** `amount` in design units, positive when the content goes up; `sideways` when it goes left. */
  wheel(x: number, y: number, amount: number, sideways = 0): void {
    const mouse = new Touch()
    mouse.moveTo(toWorld(x, y))
    mouse.dx = sideways
    mouse.dy = amount
    mouse.begin('wheel')
    mouse.send(under(mouse.x, mouse.y, false)[0]!)
  },

  /** The node that a touch at this point of the world would reach. */
  at(x: number, y: number): Node {
    const landed = landing(x, y)
    return under(landed.x, landed.y, false)[0]!
  },

  reset(): void {
    touch = null
    lastTap = null
    input.tappedAt = Number.NEGATIVE_INFINITY
    targets = []
    mouseAt = null
    hovered = []
    view.isTouched = false
  },
}

/** The node there and those around it are hovered now. */
function point(at: Point, rests = false): { mouse: Touch; node: Node } {
  const mouse = new Touch()
  mouse.rests = rests
  mouse.moveTo(toWorld(at.x, at.y))
  const node = pointed(mouse.x, mouse.y)
  const now: Node[] = []
  for (let each: Node | null = node; each; each = each.parent) now.push(each)
  changeHovered(mouse, now)
  return { mouse, node }
}

function changeHovered(mouse: Touch, now: Node[]): void {
  const before = hovered
  hovered = now
  for (const node of before) {
    if (now.includes(node) || !node.alive) continue
    mouse.type = 'mouse-leave'
    mouse.target = node
    node.deliver('mouse-leave', [mouse])
  }
  for (let i = now.length - 1; i >= 0; i--) {
    const node = now[i]!
    if (before.includes(node) || !node.shown) continue
    mouse.type = 'mouse-enter'
    mouse.target = node
    node.deliver('mouse-enter', [mouse])
  }
}

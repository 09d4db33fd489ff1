import type { Container, Matrix, Renderer } from 'pixi.js'
import type { Node } from '#engine'
import type { View } from '#engine/render/drawing/view'
import type { Player } from './Player'

/** Left, top, right and bottom in the window. */
export type Box = [number, number, number, number]

/** A picture or a text that belongs on the screen. */
export interface Thing {
  /** Of its node. */
  id: number
  path: string
  /** The largest part of the screen that came, or came back, in the same frame as its node. */
  part: string
  /** Of its node. */
  partId: number
  /** Is drawn, too. */
  isSeen: boolean
  box: Box
  text: string
  picture: string
}

export interface Frame {
  /** What came before it, and how many milliseconds ago. */
  after: string
  at: number
  /** In drawing order. */
  things: Thing[]
  /** So many more are still drawn, though the game does not show them any more. */
  kept: number
}

interface FilmWindow {
  engine: typeof import('#engine')
  film: { frames: Frame[]; after: string; since: number; isWhole: boolean }
  __PIXI_RENDERER_INIT__(renderer: Renderer): void
}

/** Runs in the page: notes for each drawn frame what belongs into it, and what of that is there. */
function record(): void {
  /** What the game itself hides belongs nowhere. */
  const leastOpacity = 0.02
  /** Of its opacity: what is held back is drawn with less. */
  const leastShare = 0.05
  /** Of its area: the rest is cut off, as at the edge of a list. */
  const leastPart = 0.3
  const page = window as unknown as FilmWindow
  const film: FilmWindow['film'] = { frames: [], after: 'the page was loaded', since: 0, isWhole: false }
  page.film = film
  const noteTap = ({ clientX, clientY }: PointerEvent) => {
    const { input, scenes, view } = page.engine
    const { x, y } = view.fromPage(clientX, clientY)
    const place = scenes.camera.toWorld(x, y)
    film.after = `a tap on ${input.at(place.x, place.y)?.path}`
    film.since = performance.now()
  }
  addEventListener('pointerdown', noteTap, { capture: true })

  /** Frames: the first one ever, the first one after a window or the game itself hid it, and the last one. */
  interface Stay {
    first: number
    since: number
    last: number
  }
  interface Place {
    matrix: Matrix
    clip: Box
    layer: number
    /** As the game wants it, and as it is drawn. */
    opacity: number
    alpha: number
    stay: Stay
    part: string
    partId: number
  }
  const stays = new WeakMap<Node, Stay>()
  let count = 0
  let things: Thing[] = []
  let kept = 0

  const meet = (one: Box, other: Box): Box => [
    Math.max(one[0], other[0]),
    Math.max(one[1], other[1]),
    Math.min(one[2], other[2]),
    Math.min(one[3], other[3]),
  ]
  const areaOf = ([left, top, right, bottom]: Box) => Math.max(0, right - left) * Math.max(0, bottom - top)
  const boxOf = ({ a, b, c, d, tx, ty }: Matrix, left: number, top: number, width: number, height: number): Box => {
    const corners = [left, left + width].flatMap(x => [top, top + height].map(y => [x, y] as const))
    const xs = corners.map(([x, y]) => a * x + c * y + tx)
    const ys = corners.map(([x, y]) => b * x + d * y + ty)
    return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)]
  }
  const stayOf = (node: Node): Stay => {
    const known = stays.get(node)
    const stay = { first: known?.first ?? count, since: known?.last === count - 1 ? known.since : count, last: count }
    stays.set(node, stay)
    return stay
  }

  const noteNode = ({ node, renderPipeId, shape }: View, place: Place) => {
    const { Label, Mask, Sprite, scenes } = page.engine
    const { id, path, width, height, anchorX, anchorY } = node
    const stay = stayOf(node)
    if (stay.first !== place.stay.first || stay.since !== place.stay.since) {
      place.part = path
      place.partId = id
    }
    place.stay = stay
    const [left, top] = [-anchorX * width, (anchorY - 1) * height]
    const area = boxOf(place.matrix, left, top, width, height)
    const isSeen = !!renderPipeId && !!shape && shape.color >>> 24 > 0 && place.alpha > leastShare * place.opacity
    for (const component of node.components) {
      if (!component.enabled) continue
      const text = component instanceof Label ? component.text.trim() : ''
      const picture = component instanceof Sprite && !component.light ? component.picture : ''
      if (!text && !picture) continue
      let whole = area
      if (component instanceof Label) {
        const { textX, textY } = component
        const letters = component.laidOut()
        whole = boxOf(place.matrix, left + textX, top + textY, letters.width, letters.height)
      }
      const box = meet(whole, place.clip)
      if (areaOf(box) <= leastPart * areaOf(whole)) continue
      const isWanted = node.shown && (place.layer & scenes.camera.mask) !== 0
      if (isWanted) things.push({ id, path, part: place.part, partId: place.partId, isSeen, box, text, picture })
      else if (isSeen) kept++
    }
    const mask = node.get(Mask)
    if (mask?.enabled && !mask.inverted) place.clip = meet(place.clip, area)
  }
  const note = (container: Container, above: Place) => {
    if (!container.visible || !container.renderable) return
    container.updateLocalTransform()
    const place = { ...above, matrix: above.matrix.clone().append(container.localTransform) }
    place.alpha *= container.alpha
    const isView = 'node' in container
    if (isView) {
      const { node } = container as unknown as View
      const opacity = node.get(page.engine.Opacity)
      if (opacity?.enabled) place.opacity *= Math.min(255, Math.max(0, opacity.value)) / 255
      if (place.opacity < leastOpacity) return
      place.layer = node.ownLayer || place.layer
      noteNode(container as unknown as View, place)
    }
    for (const child of container.children) if (!isView || 'node' in child) note(child, place)
  }
  const noteFrame = (root: Container) => {
    const { scenes, view } = page.engine
    count++
    things = []
    kept = 0
    const matrix = root.localTransform.clone().identity()
    const clip: Box = [0, 0, view.pageWidth, view.pageHeight]
    note(root, {
      matrix,
      clip,
      layer: scenes.root.layer,
      opacity: 1,
      alpha: 1,
      stay: { first: 0, since: 0, last: 0 },
      part: '',
      partId: 0,
    })
    film.isWhole = things.every(({ isSeen }) => isSeen)
    film.frames.push({ after: film.after, at: Math.round(performance.now() - film.since), things, kept })
  }

  // The drawing library calls this for its own tools.
  page.__PIXI_RENDERER_INIT__ = renderer => {
    const render = renderer.render.bind(renderer) as (...how: unknown[]) => void
    renderer.render = (...how: unknown[]) => {
      render(...how)
      const [what] = how as [Container | { container: Container }]
      // All else is drawn into another picture.
      if (!('container' in what)) noteFrame(what)
    }
  }
}

/** Looks at every frame that a page draws, from its next loading on. */
export class FrameFilm {
  constructor(private readonly player: Player) {}

  async start(): Promise<void> {
    await this.player.page.addInitScript('globalThis.__name = named => named')
    await this.player.page.addInitScript(record)
  }

  /** Names what the next frames come after. */
  async name(after: string): Promise<void> {
    await this.player.page.evaluate(after => {
      Object.assign((window as unknown as FilmWindow).film, { after, since: performance.now() })
    }, after)
  }

  /** Until nothing is missing in the last frame. */
  async whole(): Promise<void> {
    await this.player.page.waitForFunction(() => (window as unknown as FilmWindow).film.isWhole, null, {
      polling: 200,
      timeout: 120_000,
    })
  }

  /** All frames since the page was loaded. */
  frames(): Promise<Frame[]> {
    return this.player.page.evaluate(() => (window as unknown as FilmWindow).film.frames)
  }
}

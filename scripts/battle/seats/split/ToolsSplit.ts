/*
 * Breaks a picture into random pieces that fly off from its middle or, on request, fall down. Both
 * start and reset lay one whole piece under rootNode, then send ten cuts across it and ten from
 * bottom to top, each dividing the pieces that earlier cuts left. Both movements work on the same
 * list of pieces, and the one that finishes clears it before it runs cb. rootNode and spriteFrame
 * must be set before start.
 */
import type { HandlerData } from '#common/HandlerData'
import { Component, eases, type Node, node, type Picture, type Point, stopTweens, tween } from '#engine'
import { cutPolygon } from './polygons'
import { SplitRender } from './SplitRender'

const cutsEachWay = 10
/** Cuts begin and end so far outside that they never touch a corner. */
const cutOverhang = 10
const maxFlight = 500
const fallDepth = 500
const fallSeconds = 2

/**
 * Measured from the middle: a length of 190 gives -95 up to just under 95.
 */
const within = (length: number) => (Math.random() - 0.5) * length

/** Breaks a picture into pieces, which fly apart. */
export class ToolsSplit extends Component {
  rootNode!: Node
  spriteFrame: Picture | null = null
  cb: HandlerData | null = null
  /** In the order in which they were made. */
  textures: SplitRender[] = []

  override start(): void {
    this.doSplit()
  }

  reset(): void {
    this.clear()
    this.doSplit()
  }

  clear(): void {
    this.rootNode.destroyChildren()
    this.textures = []
  }

  override onDestroy(): void {
    this.textures = []
    this.cb = null
  }

  private doSplit(): void {
    // Without a picture there are no pieces, and so cb is not run either.
    if (!this.spriteFrame) return
    const { w, h } = this.spriteFrame
    const [x, y] = [w / 2, h / 2]
    this.addPiece()
    for (let i = 0; i < cutsEachWay; i++) {
      this.useLineCutPolygon({ x: -x - cutOverhang, y: within(h) }, { x: x + cutOverhang, y: within(h) })
    }
    for (let i = 0; i < cutsEachWay; i++) {
      this.useLineCutPolygon({ x: within(w), y: -y - cutOverhang }, { x: within(w), y: y + cutOverhang })
    }
    this.onClickFly()
  }

  /** Cuts all pieces that there are. */
  private useLineCutPolygon(from: Point, to: Point): void {
    // A copy, because splitTexture adds to the list during the cut; reversing the list itself
    // would change which piece is the last.
    for (const piece of [...this.textures].reverse()) {
      const polygons = cutPolygon(from, to, piece.polygon)
      if (polygons.length) this.splitTexture(piece, polygons)
    }
  }

  splitTexture(piece: SplitRender, [own, ...others]: Point[][]): void {
    piece.polygon = own!
    // With its spriteFrame a new piece gets the outline of the whole picture, so its own outline
    // has to be set afterwards.
    for (const polygon of others) this.addPiece(piece.node).polygon = polygon
  }

  getPolygonCenter(polygon: readonly Point[]): Point {
    const sum = (axis: 'x' | 'y') => polygon.reduce((total, point) => total + point[axis], 0)
    return { x: sum('x') / polygon.length, y: sum('y') / polygon.length }
  }

  /** Away from the middle, and gone. */
  onClickFly(): void {
    const last = this.textures.at(-1)
    for (const piece of this.textures) {
      const { node: shard } = piece
      const { x, y } = this.getPolygonCenter(piece.polygon)
      // A centre exactly in the middle has length 0; dividing by 1 then leaves that piece where it
      // is instead of giving NaN.
      const length = Math.hypot(x, y) || 1
      const [far, high] = [x, y].map(way => (way / length) * Math.random() * maxFlight) as [number, number]
      const start = { x: shard.x, y: shard.y }
      tween(shard)
        .run(0.4, time => {
          const share = eases.sineIn(time)
          shard.x = start.x + far * share
          shard.y = start.y + high * share
          if (time > 0.8) shard.scale = 1 - time
        })
        .call(() => {
          // All flights take the same time, so the last piece ends them for all, and just once.
          if (piece === last) this.end()
        })
        .start()
    }
  }

  /** Down instead of away, the lowest pieces first. */
  onFallDown(): void {
    // Centres lie between -h / 2 and h / 2, so the waits below run from 0.5 to 1.5 seconds.
    const { h = 0 } = this.spriteFrame ?? {}
    let left = this.textures.length
    for (const { node: shard, polygon } of this.textures) {
      // A flight still under way would otherwise clear the pieces in the middle of their fall.
      stopTweens(shard)
      tween(shard)
        .wait((this.getPolygonCenter(polygon).y + h) / h)
        .to(fallSeconds, { y: shard.y - fallDepth }, 'circIn')
        .call(() => {
          // The waits differ, so the pieces are counted down instead of trusting the last one in
          // the list.
          if (--left === 0) this.end()
        })
        .start()
    }
  }

  private end(): void {
    this.clear()
    this.cb?.run()
  }

  private addPiece({ x, y }: Point = { x: 0, y: 0 }): SplitRender {
    const piece = this.rootNode.addChild(node('piece', { x, y })).add(SplitRender, { spriteFrame: this.spriteFrame })
    this.textures.push(piece)
    return piece
  }
}

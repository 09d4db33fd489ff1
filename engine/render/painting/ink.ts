/*
 * Turns a Drawing, whose y axis points up, into Pixi graphics, whose y axis points down, so each y
 * is negated on the way.
 */
import { Container, Graphics } from 'pixi.js'
import type { Drawing, DrawnShape } from '#engine/ui/drawing'

function trace(g: Graphics, shape: DrawnShape): Graphics {
  // The rectangle's y is its lower edge: with y 10 and h 20 it starts at -30.
  if (shape.kind === 'rect') return g.rect(shape.x, -shape.y - shape.h, shape.w, shape.h)
  if (shape.kind === 'circle') return g.circle(shape.x, -shape.y, shape.r)
  shape.points.forEach(({ x, y }, i) => (i ? g.lineTo(x, -y) : g.moveTo(x, -y)))
  return g
}

/** Only the outlines, for masks. */
export function traceAll(g: Graphics, { shapes }: Drawing): void {
  for (const shape of shapes) if (shape.ink) trace(g, shape).fill(0xffffff)
}

/** A hole keeps out everything that was drawn before it. */
export function inkOf({ shapes }: Drawing): Container {
  let all = new Container()
  let ink: Graphics | null = null
  let holes: Graphics | null = null
  for (const shape of shapes) {
    if (!shape.ink) {
      // Holes in a row share one mask. It wraps everything drawn so far, and the new outer
      // container takes what follows, which the mask does not touch.
      if (!holes) {
        holes = new Graphics()
        all.setMask({ mask: holes, inverse: true })
        const outer = new Container()
        outer.addChild(all, holes)
        all = outer
      }
      trace(holes, shape).fill(0xffffff)
      // The next ink must start a new Graphics outside the masked container, or the hole would cut
      // it too.
      ink = null
      continue
    }
    holes = null
    if (!ink) {
      ink = new Graphics()
      all.addChild(ink)
    }
    if (shape.kind === 'line')
      trace(ink, shape).stroke({ ...shape.ink, width: shape.width, join: 'round', cap: 'round' })
    else trace(ink, shape).fill(shape.ink)
  }
  return all
}

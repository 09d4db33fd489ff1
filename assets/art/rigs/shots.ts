// What flies from one hero to another. `animation` plays while it flies, `impact` where it arrived.

import { random } from '#assets/art/core/random'
import { type Node, node, type Point, type Rig, rig, sprite } from '#engine'
import { by, figure, flash, group, type Piece, piece, ring, rune } from './pieces'
import { shards, smoke, sparks } from './swarms'
import { tones } from './tones'

const { white, cream, gold, ember, red, violet, blue, green } = tones

/** The longest flight, and time to spare. */
const maxFlightSeconds = 1

/** A ribbon of light along the way that the thing has taken; it follows its own node, however that is moved. */
function trail(color: number, width: number, length: number): Piece {
  const ones = Array.from({ length }, () => sprite('one', { picture: 'fx/glow', color, light: true, scale: 0 }).node)
  const way = node('trail', {}, ...ones)
  const places: Point[] = []
  const pose = (time: number) => {
    const { x, y } = carrierOf(way)
    if (time === 0) places.length = 0
    places.unshift({ x, y })
    places.length = Math.min(places.length, length + 1)
    ones.forEach((one, i) => {
      const [from, to] = [places[i + 1], places[i]]
      one.scale = 0
      if (!from || !to) return
      one.x = (from.x + to.x) / 2 - x
      one.y = (from.y + to.y) / 2 - y
      one.angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI
      one.scaleY = (width / 256) * (1 - i / length)
      one.scaleX = Math.max(one.scaleY, (Math.hypot(to.x - from.x, to.y - from.y) * 2.4) / 256)
    })
  }
  return { node: way, moves: [{ end: maxFlightSeconds, pose }] }
}

interface Litter {
  picture: string
  color: number
  size: number
  count: number
  solid?: boolean
}

/** Small lights or puffs that fall out of the tail and stay where they fell. */
function litter({ picture, color, size, count, solid }: Litter): Piece {
  const next = random(count)
  const ones = Array.from({ length: count }, () => ({
    one: sprite('one', { picture, color, light: !solid, scale: 0 }).node,
    x: 0,
    y: 0,
    born: -1,
    stray: { x: (next() - 0.5) * 34, y: (next() - 0.5) * 34 },
  }))
  const way = node('litter', {}, ...ones.map(({ one }) => one))
  const bitSeconds = 0.32
  const pose = (time: number) => {
    const { x, y } = carrierOf(way)
    ones.forEach((bit, i) => {
      const born = Math.floor(time / bitSeconds - i / count) * bitSeconds + (i * bitSeconds) / count
      if (born >= 0 && born !== bit.born) Object.assign(bit, { born, x, y })
      const share = bit.born < 0 ? 1 : (time - born) / bitSeconds
      bit.one.x = bit.x - x + bit.stray.x * (0.4 + share)
      bit.one.y = bit.y - y + bit.stray.y * (0.4 + share)
      bit.one.scale = size * (1 - share)
    })
  }
  return { node: way, moves: [{ end: maxFlightSeconds, pose }] }
}

/** The node that is moved: the one to which the whole effect belongs. */
function carrierOf(part: Node): Node {
  let above: Node = part
  while (above.parent && above.name !== 'effect') above = above.parent
  return above.parent ?? above
}

/** A part that is simply there. */
const still = (picture: string, color: number, w: number, h: number, y = 0): Piece =>
  piece({ picture, color, w, h, y }, { fade: by([0, 1], [maxFlightSeconds, 1]) })

const spinning = (picture: string, color: number, size: number, turns: number): Piece =>
  piece({ picture, color, w: size, h: size }, { angle: by([0, 0], [maxFlightSeconds, 360 * turns]) })

interface Shot {
  /** looks upwards; turned to the target by whoever lets it fly */
  head: Piece[]
  tail: Piece[]
  impact: Piece[]
}

function shot({ head, tail, impact }: Shot): Rig {
  const front = group('head', head)
  return figure({ animation: [...tail, front], impact }, { head: front.node })
}

/** Stars of violet light round a bright core. */
rig(/^battle\/magicball\//, () =>
  shot({
    tail: [
      trail(violet, 90, 14),
      trail(white, 24, 9),
      litter({ picture: 'fx/spark', color: 0xe9c8ff, size: 1, count: 12 }),
    ],
    head: [still('fx/glow', violet, 170, 170), spinning('fx/burst', 0xe9c8ff, 110, 2), still('fx/glow', white, 74, 74)],
    impact: [
      flash(violet, 380, { seconds: 0.3 }),
      ring(0xe9c8ff, 340, {}, 'burst'),
      sparks({ color: violet, count: 12, reach: 180, picture: 'fx/spark', weight: 0 }),
    ],
  }),
)

/** A small seal that turns as it flies. */
rig(/^battle\/arcaneball\//, () =>
  shot({
    tail: [
      trail(blue, 84, 14),
      trail(white, 20, 8),
      litter({ picture: 'fx/spark', color: 0xbfe0ff, size: 0.8, count: 10 }),
    ],
    head: [still('fx/glow', blue, 180, 180), spinning('fx/rune', 0xbfe0ff, 104, -1.5), still('fx/glow', white, 60, 60)],
    impact: [flash(blue, 360, { seconds: 0.3 }), rune(0xbfe0ff, 240, { seconds: 0.45 }), ring(blue, 340)],
  }),
)

/** A comet with a burning mane. */
function fireball(hot: number, color: number, soot: number): Rig {
  const smoky = litter({ picture: 'fx/smoke', color: soot, size: 0.8, count: 9, solid: true })
  return shot({
    tail: [
      smoky,
      trail(color, 120, 12),
      trail(hot, 44, 7),
      litter({ picture: 'fx/spark', color: hot, size: 0.8, count: 8 }),
    ],
    head: [
      still('fx/glow', color, 210, 210),
      group(
        'mane',
        [still('fx/flame', color, 88, 190, 0), still('fx/flame', hot, 56, 130, 0)],
        { scaleX: Array.from({ length: 21 }, (_, i) => [i / 20, i % 2 ? 0.84 : 1.1]) },
        { angle: 180, y: -34 },
      ),
      still('fx/glow', hot, 90, 90, 8),
    ],
    impact: [
      smoke(soot, 300, { seconds: 0.7 }, 0.75),
      flash(color, 460, { seconds: 0.34 }),
      flash(hot, 220, { seconds: 0.22 }),
      ring(color, 420, { seconds: 0.36 }),
      sparks({ color: hot, count: 18, reach: 250, weight: 500, seconds: 0.6 }),
    ],
  })
}
rig(/^battle\/fireball\//, () => fireball(cream, ember, 0x2a1410))
rig(/^battle\/blackfireball\//, () => fireball(0xe9a8ff, 0x8a3aff, 0x0c0618))

/** A hand that reaches out to take something. */
rig(/^battle\/hand_streak\//, () =>
  shot({
    tail: [litter({ picture: 'fx/smoke', color: 0x0c2a24, size: 0.7, count: 8, solid: true }), trail(green, 90, 14)],
    head: [still('fx/glow', green, 180, 180), still('fx/sign_glowing-hands', 0xd8ffe8, 104, 104)],
    impact: [flash(green, 320, { seconds: 0.28 }), smoke(0x0c2a24, 230), ring(green, 280, {}, 'ring')],
  }),
)

/** Flies for 0.4 s, then marks its target for as long. */
rig(/^battle\/attackline\//, () => {
  const fly: Piece[] = [trail(ember, 54, 20), trail(cream, 18, 16)]
  const head = piece({ picture: 'fx/glow', color: gold, w: 96, h: 96 }, { fade: by([0, 1], [0.4, 1], [0.5, 0]) })
  const mark = piece(
    { picture: 'fx/ring', color: red, scale: 0 },
    {
      scale: by([0, 0], [0.4, 0.95], [0.52, 0.5, 'sineOut'], [0.58, 0.56], [0.8, 0.56]),
      fade: by([0, 0], [0.4, 0], [0.44, 1], [0.66, 1], [0.8, 0]),
    },
  )
  return figure({
    animation: [...fly, head, mark, flash(ember, 190, { at: 0.4, seconds: 0.25 })],
    impact: [shards({ color: gold, count: 6, reach: 120 })],
  })
})

/** A weapon or a curse on its way to a hero. */
export function thrownSign(glyph: string, color: number): Rig {
  return shot({
    tail: [trail(color, 90, 14), litter({ picture: 'fx/spark', color: cream, size: 0.9, count: 10 })],
    head: [still('fx/glow', color, 190, 190), spinning(`fx/sign_${glyph}`, cream, 92, 1)],
    impact: [flash(color, 300, { seconds: 0.28 }), ring(color, 300)],
  })
}

// The chests of the whole game: closed, ready to be opened, and empty.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/**
 * Lid and body meet at y = 0 and are equally wide there, 46 to each side. The bands and the lock
 * are placed by that seam, so a change to one shape has to be carried through to them.
 */
const lidShape = 'M-46 0V-12C-46-36-32-44 0-44 32-44 46-36 46-12V0Z'
const bodyShape = 'M-46 0H46L42 38H-42Z'

export interface Lacquer {
  light: string
  main: string
  dark: string
  deep: string
  trim: string[]
}

/**
 * `y0` and `y1` only place the gradient; the size of the band comes from its path.
 */
function band(g: Pen, shape: string, trim: string[], y0: number, y1: number): void {
  const path = new Path2D(shape)
  fill(g, path, down(g, y0, y1, trim))
  stroke(g, path, '#3A1F0C', 1.6)
}

function paintBox(g: Pen, { light, main, dark, deep, trim }: Lacquer): void {
  const body = new Path2D(bodyShape)
  // The outline goes under the fill, which covers its inner half. Of 7 units, 3.5 remain around
  // the box.
  stroke(g, body, outline.tile, 7)
  fill(g, body, down(g, 0, 38, [main, dark, deep]))
  g.fillStyle = across(g, -46, 0, 46, 0, [alpha(light, 0.3), alpha(light, 0), alpha(deep, 0.5)])
  g.fill(body)
  // One strap is written for both sides and mirrored by the sign of `side`. The band along the
  // bottom comes after them and covers their ends.
  for (const side of [-1, 1]) band(g, `M${side * 46} 0H${side * 32}L${side * 30} 38H${side * 42}Z`, trim, 0, 40)
  band(g, 'M-43 31H43L42 39H-42Z', trim, 30, 40)
}

function paintLid(g: Pen, { light, main, dark, trim }: Lacquer): void {
  const lid = new Path2D(lidShape)
  stroke(g, lid, outline.tile, 7)
  fill(g, lid, down(g, -44, 0, [mix(main, light, 0.6), main, dark]))
  inside(g, lid, () => {
    // These straps are drawn past the lid on purpose, out to 48 and up to -46. The clip trims them
    // to its curve.
    for (const side of [-1, 1])
      band(g, `M${side * 48} 2V-46H${side * 30}Q${side * 33}-20 ${side * 32} 2Z`, trim, -44, 2)
    g.fillStyle = 'rgba(255,255,255,.28)'
    g.fill(new Path2D('M-28-38Q0-44 28-38L28-33Q0-38-28-33Z'))
  })
  band(g, 'M-47-7H47V2H-47Z', trim, -8, 3)
}

/**
 * With `y` at 2 the plate reaches from -10 to 16 and so bridges the seam. It has to be painted
 * after the lid.
 */
function paintLock(g: Pen, y: number, { trim, deep }: Lacquer): void {
  const lock = plate(-12, y - 12, 24, 26, 5)
  fill(g, lock, down(g, y - 12, y + 14, trim))
  stroke(g, lock, '#3A1F0C', 2)
  fill(g, disc(0, y - 2, 4), deep)
  g.fillStyle = deep
  g.fillRect(-1.8, y, 3.6, 8)
}

const trim = ['#FFF3CF', '#F0BE62', '#9A5E26']
const lacquers = {
  closed: { light: '#F6C8FF', main: '#B95CE0', dark: '#6E2C92', deep: '#351450', trim },
  ready: { light: '#FFC8A8', main: '#E8503E', dark: '#A01E36', deep: '#4E0C20', trim },
  opened: {
    light: '#5A6690',
    main: '#3C4878',
    dark: '#28325C',
    deep: '#141B3A',
    trim: ['#A79C90', '#7C6C62', '#4A4048'],
  },
} satisfies Record<string, Lacquer>

/** A chest, 100 wide and 92 high, with its middle at 0, 0. */
export const chests: Record<keyof typeof lacquers, (g: Pen, lacquer: Lacquer) => void> = {
  closed(g, lacquer) {
    paintBox(g, lacquer)
    paintLid(g, lacquer)
    paintLock(g, 2, lacquer)
  },
  /** The lid lifts, and light comes out. */
  ready(g, lacquer) {
    paintBox(g, lacquer)
    const gap = new Path2D('M-44-16H44V2H-44Z')
    // The first fill is there for its glow; the second lays the gradient over it without a shadow.
    withShadow(g, '#FFD060', 18, 0, () => fill(g, gap, '#FFF6D0'))
    fill(g, gap, down(g, -16, 2, ['#FFC046', '#FFFFFF', '#FFF0B0']))
    band(g, 'M-47-2H47V5H-47Z', lacquer.trim, -2, 5)
    // The shift stays on the pen after this painter returns. Whoever draws more afterwards has to
    // save and restore around the call.
    g.translate(0, -15)
    paintLid(g, lacquer)
    paintLock(g, 2, lacquer)
  },
  /** The lid stands open behind the box. */
  opened(g, lacquer) {
    // The lid comes first because it stands behind: the box and its rim then cover its foot. The
    // smaller shape within it is its dark inside.
    const lid = new Path2D('M-46 0L-42-40Q0-50 42-40L46 0Z')
    stroke(g, lid, outline.tile, 7)
    fill(g, lid, down(g, -46, 0, lacquer.trim))
    fill(g, new Path2D('M-39-2L-36-34Q0-43 36-34L39-2Z'), down(g, -42, 0, [lacquer.dark, lacquer.deep]))
    paintBox(g, lacquer)
    band(g, 'M-47-4H47V4H-47Z', lacquer.trim, -4, 4)
  },
}

/** The chest that can be opened is what the moving chest shows. */
const chestPaths = {
  closed: 'base/baseui/reward',
  ready: 'kit/chest_ready',
  opened: 'base/baseui/rewarded',
} as const
for (const state of ['closed', 'ready', 'opened'] as const) {
  fixed(chestPaths[state], 120, 120, (g, w, h) => {
    // The chest reaches further above its seam than below, so the seam is put 13 under the middle.
    // The raised lid, whose top is at -59, then ends at 73 - 62.5 = 10.5, still inside the
    // picture.
    g.translate(w / 2, h / 2 + 13)
    g.scale(1.06, 1.06)
    g.lineJoin = 'round'
    chests[state](g, lacquers[state])
  })
}

/** Under a chest: its shadow, or the light of one that can be opened. */
fixed('base/baseui/bg_reward', 200, 200, (g, w, h) => {
  g.translate(w / 2, h * 0.7)
  // The squeeze turns the round gradient into a flat ellipse, 72 to each side and 21.6 up and
  // down. It is clear before the filled square ends at 100, so no edge shows.
  g.scale(1, 0.3)
  g.fillStyle = around(g, 0, 0, 20, 72, ['rgba(5,8,24,.65)', 'rgba(5,8,24,0)'])
  g.fillRect(-w / 2, -w / 2, w, w)
})
fixed('base/baseui/bg_reward2', 200, 200, (g, w) => {
  const c = w / 2
  // The rays go first, and the glow over them is densest in the middle and clear at the radius
  // where they end.
  paintRays(g, c, c, { from: 20, to: c, count: 18, color: '#FFE9A8', opacity: 0.75, turn: 0.1 })
  g.fillStyle = around(g, c, c, 0, c, [alpha('#FFE9A8', 0.9), alpha('#FFC046', 0.35), alpha('#FFC046', 0)])
  g.fillRect(0, 0, w, w)
})

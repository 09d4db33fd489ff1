// What every background is built of: a sky, a sun, lands on the horizon, banks of clouds.
import {
  across,
  alpha,
  around,
  disc,
  down,
  type Fill,
  fill,
  type Pen,
  type Stops,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import type { ForceName } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'

/**
 * Each star takes six draws in a fixed order: x, y, two for the radius, one for the colour, one
 * for the opacity. Adding or moving a draw changes the whole sky of a seed.
 */
export function paintStars(g: Pen, w: number, h: number, count: number, seed: number): void {
  const next = random(seed)
  for (let i = 0; i < count; i++) {
    const x = next() * w
    // The exponent crowds stars towards the top: a draw of 0.5 lands at about 0.41 of the height.
    const y = next() ** 1.3 * h
    // A product of two draws favours small values, so large stars are rare; the radius runs from
    // 0.4 to 2.5.
    const r = next() * next() * 2.1 + 0.4
    fill(g, disc(x, y, r), alpha(next() < 0.2 ? '#FFE2A6' : '#CFE0FF', 0.25 + next() * 0.6))
    if (r <= 1.9) continue
    g.fillStyle = around(g, x, y, 0, r * 7, ['rgba(200,220,255,.35)', 'rgba(200,220,255,0)'])
    // The widest halo is 2.5 * 7 = 17.5, so a square reaching 20 to each side holds it whole.
    g.fillRect(x - 20, y - 20, 40, 40)
  }
}

/**
 * Covers the full area, so it has to come before whatever stands in the sky. The colours run from
 * the top down to the lower edge.
 */
export function paintSky(g: Pen, w: number, h: number, colors: [string, string, string, string], seed: number): void {
  g.fillStyle = down(g, 0, h, [
    [0, colors[0]],
    [0.4, colors[1]],
    [0.74, colors[2]],
    [1, colors[3]],
  ])
  g.fillRect(0, 0, w, h)
  const next = random(seed)
  for (let i = 0; i < 7; i++) {
    const [x, y, r] = [next() * w, next() * h * 0.6, 220 + next() * 300]
    g.fillStyle = around(g, x, y, 0, r, [alpha(i % 2 ? '#5A6BD8' : '#9A5AC0', 0.16), alpha('#5A6BD8', 0)])
    g.fillRect(x - r, y - r, 2 * r, 2 * r)
  }
  // Starts a new generator from the same seed, so the number of colour patches above has no effect
  // on the stars. Their count follows the width alone: 2000 gives 400.
  paintStars(g, w, h * 0.8, Math.round(w / 5), seed)
}

/**
 * `from` and `to` are distances from the centre; a ray has its full opacity at `from` and none at
 * `to`.
 */
export interface Rays {
  from: number
  to: number
  count: number
  color: string
  opacity: number
  /** Share of its sector that a ray fills. */
  width?: number
  /**
   * Angle in radians by which the whole wheel of rays is turned.
   */
  turn?: number
}

export function paintRays(
  g: Pen,
  x: number,
  y: number,
  { from, to, count, color, opacity, width = 0.5, turn = 0 }: Rays,
) {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  // Half the breadth of a ray at its inner end. With from 100, count 32 and width 0.5 this is
  // about 4.9, so the ray is 9.8 broad in a sector of 19.6.
  const near = ((Math.PI * from) / count) * width
  const far = ((Math.PI * to) / count) * width
  for (let i = 0; i < count; i++) {
    // The turns add up, and the ray is drawn straight up in the turned space; its gradient
    // therefore follows it round.
    g.rotate((Math.PI * 2) / count)
    const ray = new Path2D(`M${-near} ${-from}L${near} ${-from} ${far} ${-to} ${-far} ${-to}Z`)
    fill(g, ray, down(g, -from, -to, [alpha(color, opacity), alpha(color, 0)]))
  }
  g.restore()
}

type SunColors = [top: string, middle: string, low: string]

/**
 * The light also falls within the disc's outline, so the disc must be painted after it.
 */
export function paintSun(g: Pen, x: number, y: number, r: number, colors: SunColors): void {
  paintSunlight(g, x, y, r, colors)
  paintSunDisc(g, x, y, r, colors)
}

/** The light around a sun. */
export function paintSunlight(g: Pen, x: number, y: number, r: number, [, middle, low]: SunColors): void {
  // The middle stop lies at 1.32 r, just outside the disc. The light ends at 2.4 r, inside the
  // square that is filled, so no straight edge shows.
  g.fillStyle = around(g, x, y, r * 0.6, r * 2.4, [
    [0, alpha(middle, 0.65)],
    [0.4, alpha(low, 0.28)],
    [1, alpha(low, 0)],
  ])
  g.fillRect(x - r * 2.5, y - r * 2.5, r * 5, r * 5)
}

/** A sun without its light. */
export function paintSunDisc(g: Pen, x: number, y: number, r: number, colors: string[]): void {
  fill(g, disc(x, y, r), down(g, y - r, y + r, colors))
  stroke(g, disc(x, y, r), '#FFF3CF', 4)
  // The inner ring keeps a fixed distance of 13, so the radius has to be larger than that.
  stroke(g, disc(x, y, r - 13), alpha('#B5652E', 0.4), 1.5)
}

/**
 * `sun` colours the disc from top to bottom, `corona` the blurred light outside it, and `glow` the
 * thin ring inside its rim.
 */
export interface Star {
  sun: [string, string, string]
  corona: string
  glow: string
}

/** A sun, or an eclipse, that stands in its own light. */
export function paintStar(g: Pen, x: number, y: number, r: number, { sun, corona, glow }: Star): void {
  // This fill is there to cast the coloured shadow; the gradient of the next one covers it.
  withShadow(g, corona, r * 0.26, 0, () => fill(g, disc(x, y, r), sun[1]))
  fill(g, disc(x, y, r), down(g, y - r, y + r, sun))
  stroke(g, disc(x, y, r), '#FFF3CF', Math.max(2, r * 0.016))
  stroke(g, disc(x, y, r * 0.944), alpha(glow, 0.5), 1.5)
}

/** The rings of an astrolabe. */
export function paintRings(g: Pen, x: number, y: number, r: number, opacity: number): void {
  g.save()
  g.translate(x, y)
  // Replaces an alpha set by the caller instead of multiplying with it.
  g.globalAlpha = opacity
  const gold = '#FFD88C'
  for (const [share, width] of [
    [1, 2],
    [0.965, 1],
    [0.8, 1],
    [0.78, 1],
    [0.56, 1.6],
    [0.3, 1],
  ] as const)
    stroke(g, disc(0, 0, r * share), gold, width)
  // 72 steps of 5 degrees make a full circle, so the pen ends where it began; every sixth mark, at
  // each 30 degrees, is long.
  for (let i = 0; i < 72; i++) {
    const long = i % 6 === 0
    stroke(g, new Path2D(`M0 ${-r * 0.965}L0 ${-r * (long ? 0.91 : 0.94)}`), gold, long ? 2 : 1)
    g.rotate(Math.PI / 36)
  }
  // A further 15 degrees puts the twelve spokes halfway between the long marks.
  g.rotate(Math.PI / 12)
  for (let i = 0; i < 12; i++) {
    stroke(g, new Path2D(`M0 ${-r * 0.56}L0 ${-r * 0.78}`), gold)
    fill(g, disc(0, -r * 0.88, i % 3 ? 2 : 4), gold)
    g.rotate(Math.PI / 6)
  }
  g.restore()
}

/**
 * Outlines stand on y = 0 and rise into negative y. They begin near x = 0 and extend to the right,
 * so paintLand's x is about the left foot, not the middle.
 */
const lands = {
  temple:
    'M0 0V-12H8V-92H0V-104L70-140 140-104V-92H132V-12H140V0ZM18-12V-92H30V-12ZM42-12V-92H54V-12ZM66-12V-92H78V-12ZM90-12V-92H102V-12ZM112-12V-92H124V-12Z',
  pyramid: 'M0 0L110-132 220 0ZM170 0L240-84 310 0ZM-26 0V-108L-20-122-14-108V0Z',
  pagoda:
    'M20 0V-34H-4L16-48H26V-78H8L26-92H32V-118H18L34-134H38L48-176 58-134H62L78-118H64V-92H70L88-78H70V-48H80L100-34H76V0Z',
  hall: 'M0 0V-30L-14-26 60-112 66-132 72-112 146-26 132-30V0ZM150 0L210-170 262-60 300-120 360 0Z',
  peaks: 'M0 0L90-150 130-100 190-210 260-90 310-130 400 0Z',
}
export type Land = keyof typeof lands

/** What stands on the horizon of each force. */
export const homes: Record<ForceName, Land> = {
  greek: 'temple',
  norse: 'hall',
  china: 'pagoda',
  egypt: 'pyramid',
  neutral: 'peaks',
}

/** A silhouette that stands at x, y; with an edge it is near. */
export function paintLand(g: Pen, name: Land, x: number, y: number, scale: number, style: Fill, edge?: string): void {
  g.save()
  g.translate(x, y)
  g.scale(scale, scale)
  const path = new Path2D(lands[name])
  // A gradient is read in the scaled space of the land, so one made from -200 to 0 ends at the
  // foot of each land, whatever its place and size.
  g.fillStyle = style
  // The gaps between the temple's columns run the same way round as its outline; the default rule
  // would fill them.
  g.fill(path, 'evenodd')
  // Dividing by the scale keeps the edge 1.2 wide in the picture.
  if (edge) stroke(g, path, edge, 1.2 / scale)
  g.restore()
}

export interface CloudBank {
  /** Height of the tops in the picture. */
  y: number
  /**
   * From the lit tops down to the depth of the bank.
   */
  colors: [string, string, string]
  size?: number
  edge?: string
  seed: number
}

/** Round tops with a gold rim; below them the bank is solid. */
export function paintClouds(
  g: Pen,
  w: number,
  h: number,
  { y, colors, size = 1, edge = '#FFE2A6', seed }: CloudBank,
): void {
  const next = random(seed)
  const rims = new Path2D()
  const tops = new Path2D()
  const curls = new Path2D()
  // Starts and ends outside the picture so that no gap shows at the sides. The step is at most
  // 1.25 r, so neighbouring circles overlap; `size` must be above zero or x would not advance.
  for (let x = -60, i = 0; x < w + 80; i++) {
    const r = (34 + next() * 62) * size
    const top = y + (next() - 0.5) * 26 * size + r * 0.35
    // Moving to the start of each arc keeps a line from being drawn across from the circle before.
    rims.moveTo(x + r, top)
    rims.arc(x, top, r + 1.6, 0, Math.PI * 2)
    tops.moveTo(x + r, top)
    tops.arc(x, top, r, 0, Math.PI * 2)
    if (i % 2 === 0) {
      curls.moveTo(x + r * 0.62 * Math.cos(Math.PI * 1.05), top + r * 0.1 + r * 0.62 * Math.sin(Math.PI * 1.05))
      curls.arc(x, top + r * 0.1, r * 0.62, Math.PI * 1.05, Math.PI * 1.9)
      curls.moveTo(x + r * 0.1 - r * 0.3, top + r * 0.15)
      curls.arc(x + r * 0.1, top + r * 0.15, r * 0.3, Math.PI, Math.PI * 2.1)
    }
    x += r * (0.75 + next() * 0.5)
  }
  // All rims go down before all tops, which leaves 1.6 of rim along the outer contour and hides it
  // where circles overlap.
  fill(g, rims, edge)
  // Fills the valleys between the circles and everything below them.
  tops.rect(-10, y + 18 * size, w + 20, h)
  const shades: Stops = [
    [0, colors[0]],
    [0.3, colors[1]],
    [1, colors[2]],
  ]
  fill(g, tops, down(g, y - 60 * size, y + 200, shades))
  stroke(g, curls, alpha(edge, 0.35), 1.4)
}

export function paintVignette(g: Pen, w: number, h: number, opacity: number): void {
  // At 2000 by 900 the dark begins 520 from the centre and would be full at 1280. The lower
  // corners are about 1104 away, so they get some 77 percent of `opacity`.
  g.fillStyle = around(g, w / 2, h * 0.48, w * 0.26, w * 0.64, ['rgba(3,5,16,0)', `rgba(3,5,16,${opacity})`])
  g.fillRect(0, 0, w, h)
}

/** Night over everything beyond `to`; it begins at `from`. */
export function paintNight(g: Pen, from: number, to: number, color: string, opacity: number): void {
  g.fillStyle = across(g, from, 0, to, 0, [alpha(color, 0), alpha(color, opacity)])
  // Beyond `to` the gradient keeps its last colour. With `to` left of `from` the width is negative
  // and the night falls to the left.
  g.fillRect(from, 0, to > from ? 4000 : -4000, 2000)
}

/** Darkness that comes from one edge. */
export function paintShade(g: Pen, w: number, y0: number, y1: number, opacity: number): void {
  // Clear at y0 and darkest at y1, in either order: y0 = 120 with y1 = 0 darkens the upper edge.
  g.fillStyle = across(g, 0, y0, 0, y1, ['rgba(5,8,24,0)', `rgba(5,8,24,${opacity})`])
  g.fillRect(0, Math.min(y0, y1), w, Math.abs(y1 - y0))
}

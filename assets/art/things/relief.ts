// How things are shown: before the light of their quality, and made of what they are made of.

import { alpha, around, at, disc, down, fill, mix, type Pen, stroke } from '#assets/art/core/brush'
import { type Hue, quality } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import type { Thing } from '#assets/art/world'
import { paintedPicture } from '#engine/assets/pictures'
import { paintColoured } from './colours'
import { emblemOf } from './emblems'
import { thingSize } from './materials'
import { objectOf } from './objects'
import { rayShape, sparkShape } from './scenes'
import { wearerOf } from './worn'

export function qualityHue(n: number): Hue {
  const { main, dark } = quality(n)
  // Shadows of yellow turn to mud where they are blue.
  if (Math.round(n) === 4) return ['#FFE9A8', '#D8802E', '#7E3812', '#30120E']
  return [mix(main, '#FFFFFF', 0.45), mix(main, dark, 0.45), mix(dark, '#0A1030', 0.35), mix(dark, '#05081A', 0.75)]
}

interface ReliefStyle {
  /** Share of the shorter side. */
  size?: number
  ring?: boolean
  /** Where the middle lies, as a share of the height. */
  middle?: number
}

function paintGround(g: Pen, w: number, h: number, hue: Hue, seed: number, { ring, middle = 0.5 }: ReliefStyle): void {
  const [light, main, dark, deep] = hue
  const next = random(seed)
  const [x, y] = [w / 2, h * middle]
  const radius = Math.min(w, h) / 2
  g.fillStyle = down(g, 0, h, [mix(dark, main, 0.3), dark, deep])
  g.fillRect(0, 0, w, h)
  fill(g, rayShape(x, y, radius * 2.2, 16, next()), alpha(light, 0.13))
  g.fillStyle = around(g, x, y, 0, radius * 1.3, [
    [0, alpha(light, 0.9)],
    [0.5, alpha(mix(main, light, 0.45), 0.66)],
    [1, alpha(main, 0)],
  ])
  g.fillRect(0, 0, w, h)
  if (ring) stroke(g, disc(x, y, radius * 0.84), alpha('#FFE7B0', 0.5), 1.2)
  fill(g, sparkShape(w, h, 8, next), alpha('#FFF8E0', 0.6))
}

/** What a sign stands for. */
export function relief(
  g: Pen,
  w: number,
  h: number,
  name: string,
  hue: Hue,
  seed: number,
  style: ReliefStyle = {},
): void {
  const { size = 0.74, middle = 0.5 } = style
  paintGround(g, w, h, hue, seed, { ring: true, ...style })
  paintColoured(g, name, w / 2, h * middle, Math.min(w, h) * size)
}

/** A thing without its ground, in a square of this size with its middle at x, y. */
export function paintObject(g: Pen, thing: Thing, id: number, x: number, y: number, size: number): void {
  const object = objectOf(thing.name)
  if (!object) {
    paintColoured(g, emblemOf(thing, id), x, y, size)
    return
  }
  at(g, x, y, size / thingSize, () => object(g))
}

/** Who or what has a picture of his own shows it. */
export function paintThing(g: Pen, w: number, h: number, thing: Thing, id: number, style: ReliefStyle = {}): void {
  const { size = 0.78, middle = 0.5 } = style
  const picture = thing.shows ? paintedPicture(thing.shows) : null
  if (!picture) {
    const r = (Math.min(w, h) * size) / 2
    paintGround(g, w, h, qualityHue(thing.quality), id, style)
    const shadow = new Path2D()
    shadow.ellipse(w / 2, h * middle + r * 0.9, r * 0.8, r * 0.16, 0, 0, Math.PI * 2)
    fill(g, shadow, 'rgba(4,6,26,.45)')
    paintObject(g, thing, id, w / 2, h * middle, r * 2)
    return
  }
  // People and cards fill the tile from their heads down, everything else stands free in it.
  if (/^(hero|herospirit|card_face)\//.test(picture.path)) {
    at(g, 0, 0, w / picture.w, () => picture.paint(g, picture.w, picture.h))
    return
  }
  paintGround(g, w, h, qualityHue(thing.quality), id, style)
  const room = Math.min(w, h) * 0.84
  const wearer = wearerOf(picture.path)
  if (wearer) at(g, w / 2, h * middle, room / thingSize, () => wearer(g))
  // A frame keeps the width of its rim, so that it is seen here, too.
  const share = wearer && picture.slice ? 0.55 : 1
  const [wide, high] = [picture.w * share, picture.h * share]
  const scale = (room * (picture.path.startsWith('guild/emblem') ? 0.7 : 1)) / Math.max(wide, high)
  at(g, (w - wide * scale) / 2, h * middle - (high * scale) / 2, scale, () => picture.paint(g, wide, high))
}

// A zone of the adventure: its islands over a sea of clouds, under the sun of its land.

import { paintLand, paintRays, paintRings, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import { alpha, around, at, down, fill, mix, type Pen, stroke } from '#assets/art/core/brush'
import { clear, fadeBy, layer, opaque } from '#assets/art/core/layers'
import { forces } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { family } from '#engine/assets/pictures'
import { paintIsland, paintWay, radii } from './islands'
import { type LandLook, landLook } from './lands'
import { stopsOf } from './stops'

/**
 * The size is fixed for the whole module: sky, drifts and islands all measure by it, and the
 * painters take no size from outside.
 */
const w = 2400
const h = 1100
/** A drift of cloud with a lit rim; below it fades into the depth. */
function paintDrift(g: Pen, x: number, y: number, width: number, colors: [string, string], seed: number): void {
  const next = random(seed)
  // All measures of the drift follow from its width: 500 gives a size of 60 and a layer of 680 by
  // 204. The margin of 1.5 sizes at each end leaves room for the largest puff, whose radius stays
  // below 1.3 sizes.
  const size = width * 0.12
  const [high, wide] = [size * 3.4, width + size * 3]
  const [rims, tops, curls] = [new Path2D(), new Path2D(), new Path2D()]
  // Inside this loop at is the way covered so far and hides the imported function of that name. A
  // radius is never below 0.45 sizes, so the loop moves on and ends.
  for (let at = 0; at < width; ) {
    // Higher in the middle.
    const lift = Math.sin((at / width) * Math.PI)
    const r = size * (0.45 + lift * 0.6 + next() * 0.25)
    const [left, top] = [size * 1.5 + at, high * 0.62 - lift * size * 0.7]
    // Without the move, arc would draw a line from the last puff to this one.
    rims.moveTo(left + r, top)
    rims.arc(left, top, r + 1.6, 0, Math.PI * 2)
    tops.moveTo(left + r, top)
    tops.arc(left, top, r, 0, Math.PI * 2)
    curls.moveTo(left + r * 0.6 * Math.cos(Math.PI * 1.05), top + r * 0.6 * Math.sin(Math.PI * 1.05))
    curls.arc(left, top, r * 0.6, Math.PI * 1.05, Math.PI * 1.85)
    at += r * 0.95
  }
  const drift = layer(g, wide, high, part => {
    // All rims are filled before all tops. The tops then hide every rim inside the heap, and only
    // a thin light line of 1.6 remains around the whole drift.
    fill(part, rims, mix(colors[0], '#FFE9BE', 0.62))
    fill(part, tops, down(part, 0, high * 0.8, colors))
    stroke(part, curls, alpha('#FFE9BE', 0.24), 1.4)
    // The fade works on everything in its target, which is why the drift is built on a layer: on g
    // itself it would wipe out the land behind.
    fadeBy(part, wide, high, down(part, high * 0.42, high * 0.86, [opaque, clear]))
  })
  // The point x, y is not a corner: it is the middle across and the line at 62 percent of the
  // height, where the puffs at both ends have their centres.
  g.drawImage(drift, x - wide / 2, y - high * 0.62, wide, high)
}

const horizonY = 262

/** Far land and its sun, and the depth over which everything floats. */
function paintWorld(g: Pen, look: LandLook, zone: number): void {
  const { light, main, dark, deep } = forces[look.force]
  paintSky(g, w, horizonY + 120, look.sky, zone)
  const [sunX, sunY] = [w * 0.43, 190]
  paintSun(g, sunX, sunY, 118, look.sun)
  paintRings(g, sunX, sunY, 180, 0.4)
  paintRays(g, sunX, sunY, { from: 120, to: 1500, count: 44, color: '#FFF0CC', opacity: 0.2 })
  // Beyond its upper edge the picture goes on mirrored: only the night may reach that far.
  const [night] = look.sky
  g.fillStyle = down(g, 0, 90, [night, alpha(night, 0)])
  g.fillRect(0, 0, w, 90)
  const far = down(g, -210, 0, [mix(main, light, 0.3), mix(dark, main, 0.5)])
  const near = down(g, -210, 0, [mix(dark, main, 0.75), mix(dark, deep, 0.2)])
  const peaks: [x: number, scale: number][] = [
    [-60, 1.1],
    [400, 1.1],
    [1180, 0.95],
    [1580, 1.08],
    [1960, 1.05],
  ]
  for (const [x, scale] of peaks) paintLand(g, 'peaks', x, horizonY, scale, far, alpha('#FFE9BE', 0.5))
  for (const [x, scale] of peaks)
    paintLand(g, 'peaks', x + 210, horizonY + 10, scale * 0.55, near, alpha('#FFE9BE', 0.4))
  g.fillStyle = down(g, horizonY, h, [
    [0, mix(light, main, 0.35)],
    [0.07, mix(main, dark, 0.25)],
    [0.34, mix(dark, '#3A2468', 0.3)],
    [0.7, mix(deep, '#1C1F5C', 0.6)],
    [1, '#0B1034'],
  ])
  // This opaque depth is painted after the peaks and covers whatever hangs below the horizon,
  // including the end of the sky, which reaches 120 further down.
  g.fillRect(0, horizonY, w, h - horizonY)
  g.fillStyle = around(g, sunX, horizonY, 0, 900, [alpha('#FFE2A6', 0.5), alpha(main, 0.14), alpha(main, 0)])
  g.fillRect(0, horizonY, w, 700)
}

type Drift = (x: number, y: number, size: number) => void

/** Farther drifts are small and bright, near ones large and blue. */
function drifts(g: Pen, { force }: LandLook, next: () => number): Drift {
  const { light, main, dark } = forces[force]
  return (x, y, size) => {
    // The share runs from 0 at the horizon to 1 at the lower edge and is held there. At y 681 it
    // is 0.5: the width is then multiplied by 0.925, and 45 percent of the blue is mixed in.
    const share = Math.min(1, Math.max(0, (y - horizonY) / (h - horizonY)))
    const tint = (color: string) => mix(color, '#39459E', 0.1 + share * 0.7)
    const colors: [string, string] = [tint(light), tint(mix(main, dark, 0.3 + share * 0.3))]
    // Each drift that is painted takes one number from the caller's own sequence, so leaving one
    // out or adding one changes all that follow.
    paintDrift(g, x, y, size * (0.55 + share * 0.75), colors, next() * 1e4)
  }
}

/** The land without islands. */
export function paintSea(g: Pen, look: LandLook, seed: number): void {
  const next = random(seed * 7)
  const drift = drifts(g, look, next)
  paintWorld(g, look, seed)
  for (let x = -40; x < w; x += 170 + next() * 90) drift(x, horizonY + 14 + next() * 10, 520)
  for (let i = 0; i < 26; i++)
    drift(((i * 0.618) % 1) * w, horizonY + 70 + (i / 26) * (h - horizonY), 340 + next() * 320)
}

function paintZone(g: Pen, map: number, zone: number): void {
  // Four maps in a row share a land: 1 to 4 give land 1, 5 to 8 give land 2.
  const look = landLook(Math.ceil(map / 4))
  const { light } = forces[look.force]
  // The list is copied because sort would reorder the one that stopsOf returns. The y of a place
  // counts upwards from the middle, so the largest is the farthest and is painted first.
  const places = [...stopsOf(zone)].sort((a, b) => b.y - a.y)
  const next = random(zone * 13)
  paintWorld(g, look, zone)
  const drift = drifts(g, look, next)
  for (let x = -40; x < w; x += 170 + next() * 90) drift(x, horizonY + 14 + next() * 10, 520)
  // The steps of 0.618 scatter neighbours widely across the width. The random part stays below one
  // step, so y grows from entry to entry; driftsTo relies on that order when it looks only at the
  // first entry.
  const free = Array.from({ length: 46 }, (_, i) => ({
    x: ((i * 0.618) % 1) * (w + 300) - 150,
    y: horizonY + 60 + ((i + next() * 0.7) / 46) ** 1.15 * (h - horizonY - 20),
    size: 320 + next() * 320,
  }))
  // Paints the waiting drifts that lie farther off than y and takes them from the list, so that
  // islands and clouds are woven together by depth.
  const driftsTo = (y: number) => {
    while (free[0] && free[0].y < y) {
      const { x, y, size } = free.shift()!
      const covers = places.some(place => {
        const [toX, below] = [Math.abs(x - w / 2 - place.x), y - (h / 2 - place.y)]
        // A drift just below an island would hide it and is dropped. With size 400 that means less
        // than 200 plus the island's radius to the side and less than 176 below.
        return toX < size * 0.5 + radii[place.type]! && below > 0 && below < size * 0.34 + 40
      })
      if (!covers) drift(x, y, size)
    }
  }
  for (const place of places) {
    driftsTo(h / 2 - place.y + radii[place.type]! * 0.7)
    at(g, w / 2 + place.x, h / 2 - place.y + 12, 1, () => paintIsland(g, place, look))
    const r = radii[place.type]!
    // Each island gets a drift of its own after it is painted, a little below it, shifted sideways
    // by at most half its radius.
    drift(w / 2 + place.x + (next() - 0.5) * r, h / 2 - place.y + r * 1.16, 330)
  }
  // No drift lies as deep as twice the height, so this empties the list.
  driftsTo(h * 2)
  at(g, w / 2, h / 2, 1, () => {
    for (const from of places)
      for (const to of places) if (from.next.includes(to.id)) paintWay(g, from, to, mix(light, '#FFF0CC', 0.5))
  })
  g.fillStyle = down(g, h * 0.75, h, [alpha('#0A1030', 0), alpha('#0A1030', 0.7)])
  g.fillRect(0, h * 0.75, w, h)
}
const zone = (match: RegExpMatchArray) => ({
  w,
  h,
  paint: (g: Pen) => paintZone(g, Number(match[1]), Number(match[2])),
})
family(/^wsqz\/mapZone\/zone_(\d+)_(\d+)$/, zone)
/** As through haze: soon painted, it shows the land until the zone itself is there. */
family(/^wsqz\/mapZone\/haze_(\d+)_(\d+)$/, match => ({ ...zone(match), soft: 0.1 }))

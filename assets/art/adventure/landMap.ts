// A land from afar: its sea of clouds, and an island for every map, under the sign of what waits there.

import {
  alpha,
  around,
  at,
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
import { glyph } from '#assets/art/core/glyph'
import { forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import { coast, paintIsland } from './islands'
import { landLook } from './lands'
import { paintSea } from './zones'

family(/^wsqz\/landmap_bg_(\d+)$/, match => ({
  w: 2000,
  h: 900,
  paint: g => at(g, 0, 0, 5 / 6, () => paintSea(g, landLook(Number(match[1])), Number(match[1]))),
}))

/** By number of the map, from 1 on. */
const signs = [
  'asian-lantern',
  'fox-head',
  'big-wave',
  'peaks',
  'drakkar',
  'wolf-head',
  'defensive-wall',
  'stone-bridge',
  'mermaid',
  'medusa-head',
  'anvil-impact',
  'canoe',
  'reed',
  'egyptian-temple',
  'desert',
  'heaven-gate',
]
const size = { w: 360, h: 420 }
const middle = size.w / 2
const groundY = 246
const sun = { y: 150, r: 84 }

/** Cut from paper, before its own sun. */
function paintMap(g: Pen, map: number): void {
  const look = landLook(Math.ceil(map / 4))
  const { main, dark, deep } = forces[look.force]
  const { y, r } = sun
  withShadow(g, look.sun[1], 8, 0, () => fill(g, disc(middle, y, r), look.sun[1]))
  fill(g, disc(middle, y, r), down(g, y - r, y + r, look.sun))
  stroke(g, disc(middle, y, r), '#FFF3CF', 3)
  stroke(g, disc(middle, y, r - 8), alpha(main, 0.5), 1.4)
  at(g, middle, groundY, 1.12, () => paintIsland(g, { id: map * 7, type: 1, x: 0, y: 0, next: [] }, look))
  const fills = [mix(main, dark, 0.25), dark, deep]
  glyph(g, signs[(map - 1) % signs.length]!, middle, y + 14, 128, { fill: fills, under: '#FFF0C8', underWidth: 16 })
}

/** Light behind the sun and round the shore. */
function paintLight(g: Pen, map: number, color: string): void {
  const { y, r } = sun
  g.fillStyle = around(g, middle, y, r, 150, [alpha(color, 0.85), alpha(color, 0.3), alpha(color, 0)])
  g.fillRect(0, 0, size.w, size.h)
  const rim = coast(random(map * 119), 148, 53, middle, groundY)
  withShadow(g, color, 18, 0, () => stroke(g, rim, color, 12))
  stroke(g, rim, '#FFFBEA', 7)
}

/** A map on its land; it lies over its light: chosen, or under the pointer. */
family(/^wsqz\/landMap\/map_(bg|border|hover)_(\d+)$/, match => ({
  ...size,
  paint: g => {
    const map = Number(match[2])
    if (match[1] === 'bg') paintMap(g, map)
    else paintLight(g, map, match[1] === 'border' ? '#FFD88C' : '#CFE4FF')
  },
}))

/** The head of a panel about a map. */
family(/^wsqz\/landMap\/view_(\d+)$/, match => ({
  w: 392,
  h: 236,
  paint: (g, w, h) => {
    const map = Number(match[1])
    inside(g, plate(3, 3, w - 6, h + 30, 17), () => {
      at(g, w / 2 - 480, -56, 0.4, () => paintSea(g, landLook(Math.ceil(map / 4)), map))
      at(g, w / 2 - middle * 0.84, -44, 0.84, () => {
        paintLight(g, map, '#FFD88C')
        paintMap(g, map)
      })
    })
  },
}))

/** The way that nobody has walked yet; it lies where the trail of lights will lie. */
fixed('wsqz/landMap/way', 300, 24, (g, w) => {
  for (let x = 14; x < w; x += 27.2) {
    const stone = new Path2D()
    stone.ellipse(x, 12, 9, 4.4, 0, 0, Math.PI * 2)
    fill(g, stone, alpha('#FFE9CC', 0.8))
    stroke(g, stone, alpha(outline.panel, 0.6), 1.4)
  }
})

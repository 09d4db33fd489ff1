// The titles of a player stand as statues in niches; the chosen one stands before the sun.

import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { arch } from '#assets/art/kit/openings'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { paintStage } from './records'

// Registers the backdrop of the titles, a metal statue for a title's number, and a niche in three
// states of light. A statue takes its glyph from deeds and its metal from the title's quality; a
// title missing from deeds gets a laurel crown. Statue and niche are separate pictures that share
// no state, so the light of a niche can change without a new statue.
fixed('profile/honours', 2000, 900, (g, w, h) =>
  paintStage(g, w, h, ['#060C1E', '#0E2A5C', '#245A94', '#7AA4CC'], '#7AA4CC'),
)

/** What a title was earned with. */
const deeds: Record<number, string> = {
  1: 'sunrise',
  2: 'crossed-swords',
  3: 'poker-hand',
  4: 'drakkar',
  90005: 'mountaintop',
  90006: 'brain',
  90007: 'dragon-head',
  90008: 'crown',
}
/** By the title's quality, from the light to the shade. */
const metals: [string, string, string, string][] = [
  ['#FFFFFF', '#C6D3EE', '#7484B0', '#2A3458'],
  ['#FFFFFF', '#C6D3EE', '#7484B0', '#2A3458'],
  ['#F0FBFF', '#7CCBFF', '#2C74C0', '#0E2C5E'],
  ['#FFF4FF', '#E8A4FF', '#9448C8', '#3A1466'],
  ['#FFFBE4', '#FFD676', '#D48A34', '#5A2C10'],
]

/** Cast in metal: the light falls on it from above. */
family(/^title_statue\/(\d+)$/, match => ({
  w: 220,
  h: 200,
  paint: (g, w, h) => {
    const id = Number(match[1])
    // The quality is itself the index, from 0 to 4; one outside the list takes the second row.
    const [light, main, dark, deep] = metals[thing('title', id).quality] ?? metals[1]!
    const name = deeds[id] ?? 'laurel-crown'
    const [x, y, size] = [w / 2, h / 2 - 4, 166]
    withShadow(g, 'rgba(2,4,20,.8)', 12, 8, () =>
      glyph(g, name, x, y + 8, size, { fill: deep, under: deep, underWidth: 26 }),
    )
    // Counts down from 7 to 1, so that each copy covers the lower one before it. The bright face
    // follows at depth 0, and the stack reads as the thickness of the cast.
    for (let depth = 7; depth > 0; depth--)
      glyph(g, name, x, y + depth, size, { fill: dark, under: deep, underWidth: 16 })
    glyph(g, name, x, y, size, { fill: [light, main, dark], under: deep, underWidth: 14 })
  },
}))

type Light = 'dark' | 'lit' | 'chosen'
function paintNiche(g: Pen, w: number, h: number, light: Light): void {
  const floorY = 236
  const wall = plate(4, 4, w - 8, h - 8, 12)
  const chosen = light === 'chosen'
  if (chosen) withShadow(g, '#FFD88C', 16, 0, () => fill(g, wall, '#FFD88C'))
  fill(g, wall, down(g, 0, h, chosen ? ['#5A4A8C', '#3A3274', '#1C1C50'] : ['#2A3C80', '#1A2860', '#0E173E']))
  const hollow = arch(22, 22, w - 44, floorY - 22)
  fill(g, hollow, down(g, 20, floorY, ['#050920', '#0C1438', light === 'dark' ? '#141C44' : '#2C3A80']))
  inside(g, hollow, () => {
    // This leaves the callback alone: outlines, steps and wall are still painted for a dark niche.
    if (light === 'dark') return
    // The beam is 52 wide at the top and 198 at the floor.
    const beam = new Path2D(`M${w / 2 - 26} 10H${w / 2 + 26}L${w - 30} ${floorY}H30Z`)
    fill(g, beam, down(g, 10, floorY, [alpha('#FFE9B4', chosen ? 0.75 : 0.5), alpha('#FFD88C', 0.08)]))
    paintRays(g, w / 2, 130, { from: 30, to: 170, count: 22, color: '#FFE2A6', opacity: chosen ? 0.34 : 0.16 })
    // A circle round the floor line, of which just the 70 above the floor are filled, so the light
    // seems to rise from it.
    g.fillStyle = around(g, w / 2, floorY, 0, 110, [alpha('#FFD88C', 0.6), alpha('#FFD88C', 0)])
    g.fillRect(0, floorY - 70, w, 70)
  })
  stroke(g, hollow, outline.panel, 6)
  stroke(g, hollow, light === 'dark' ? '#4A5A94' : wire(g, 20, floorY), 2.6)
  // Two steps: the upper from 220 to 236, the wider lower one from 236 to 252. They come after the
  // strokes of the hollow and so lie over its lower edge.
  for (const [inset, top, thick] of [
    [34, floorY - 16, 16],
    [18, floorY, 16],
  ] as const) {
    const slab = plate(inset, top, w - 2 * inset, thick, 4)
    const stone = light === 'dark' ? ['#2A3462', '#56648C', '#2A3462'] : ['#7A4A20', '#FFE2A6', '#7A4A20']
    fill(g, slab, across(g, inset, 0, w - inset, 0, stone))
    stroke(g, slab, outline.panel, 2.4)
  }
  stroke(g, wall, outline.panel, 6)
  stroke(g, wall, chosen ? '#FFE7B0' : light === 'lit' ? wire(g, 0, h) : '#3A4A84', chosen ? 4 : 2.4)
  if (light !== 'dark') for (const x of [12, w - 12]) for (const y of [12, h - 12]) bead(g, x, y, 4)
}
// The state is part of the picture's name, so a new one must be added both to Light and to this
// list.
for (const light of ['dark', 'lit', 'chosen'] as const)
  fixed(`profile/niche_${light}`, 258, 384, (g, w, h) => paintNiche(g, w, h, light))

// The ships of the spirits: at anchor, under sail, and home with treasure.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type Force, gold, outline } from '#assets/art/core/palette'
import { paintTreasure } from '#assets/art/things/hoards'

function paintSail(g: Pen, { light, main, deep }: Force): void {
  const sail = new Path2D('M-112-240Q0-222 124-250Q166-160 118-66Q10-46-104-62Q-62-150-112-240Z')
  withShadow(g, alpha(light, 0.9), 20, 0, () => fill(g, sail, light))
  inside(g, sail, () => {
    for (let i = -4; i < 5; i++) {
      const x = i * 34
      fill(
        g,
        new Path2D(`M${x}-270Q${x + 44}-150 ${x}-30H${x + 34}Q${x + 78}-150 ${x + 34}-270Z`),
        i % 2 ? '#F7F2DC' : mix(main, '#E8FFF4', 0.12),
      )
    }
    g.fillStyle = across(g, -112, 0, 150, 0, [alpha(deep, 0.5), alpha(deep, 0), alpha(deep, 0.35)])
    g.fillRect(-140, -280, 320, 260)
    paintRays(g, 18, -150, { from: 40, to: 66, count: 16, color: '#FFD88C', opacity: 1, width: 0.7 })
    fill(g, disc(18, -150, 37), around(g, 10, -162, 0, 50, ['#FFFBEA', '#FFCE6A', '#C9782A']))
    stroke(g, disc(18, -150, 37), '#6A3A14', 2.4)
  })
  stroke(g, sail, outline.panel, 5)
  stroke(g, sail, wire(g, -250, -50), 2.6)
}

/** Rolled up below its yard. */
function paintFurled(g: Pen, { light, main, deep }: Force): void {
  const roll = new Path2D('M-114-243Q0-232 126-254Q136-238 124-228Q4-196-106-218Q-122-230-114-243Z')
  fill(g, roll, down(g, -256, -200, [light, main, mix(main, deep, 0.5)]))
  stroke(g, roll, outline.panel, 5)
  stroke(g, roll, wire(g, -256, -200), 2.4)
  for (const x of [-76, -38, 36, 78]) stroke(g, new Path2D(`M${x}-246Q${x + 7}-226 ${x}-206`), '#FFE7B0', 3)
}

/** It floats on 0, 0 and sails to the right; without a cargo it lies at anchor. */
export function paintShip(
  g: Pen,
  force: Force,
  cargo: 'none' | 'some' | 'treasure' = 'some',
  figurehead = 'dragon-head',
): void {
  const { main, deep } = force
  stroke(g, new Path2D('M0 0V-282'), outline.panel, 13)
  stroke(g, new Path2D('M0 0V-282'), '#B98340', 8)
  fill(g, new Path2D('M3-282Q40-296 74-276Q44-270 3-262Z'), '#E2583F')
  if (cargo === 'none') paintFurled(g, force)
  else paintSail(g, force)
  stroke(g, new Path2D('M-120-242L132-253'), outline.panel, 11)
  stroke(g, new Path2D('M-118-242L130-253'), '#D9A050', 6)
  for (const rope of ['M118-66L190-52', 'M-104-62L-176-44', 'M4-280L-196-70', 'M4-280L204-84'])
    stroke(g, new Path2D(rope), alpha('#FFE7B0', 0.7), 1.6)
  if (cargo === 'treasure') at(g, 78, -24, 0.5, () => paintTreasure(g))

  const hull = new Path2D(
    'M-176-40C-212-66-222-108-196-140C-186-152-166-146-170-132C-190-116-178-82-146-62C-60-26 70-26 150-62C184-80 196-112 188-146L214-150C232-106 226-58 196-20C160 30 92 52 0 52C-90 52-146 16-176-40Z',
  )
  withShadow(g, 'rgba(2,6,20,.7)', 16, 8, () => fill(g, hull, deep))
  fill(g, hull, down(g, -150, 52, ['#E0A050', '#9A5A2A', '#4A2416']))
  inside(g, hull, () => {
    for (let i = 0; i < 5; i++)
      stroke(g, new Path2D(`M-230 ${-64 + i * 20}Q0 ${-4 + i * 20} 230 ${-74 + i * 20}`), alpha('#2A120A', 0.55), 2.4)
  })
  stroke(g, hull, outline.panel, 6)
  stroke(g, hull, wire(g, -150, 52), 3)
  for (let i = 0; i < 7; i++) {
    const [x, y] = [-126 + i * 42, -34 + 18 * Math.cos((i - 3) * 0.5)]
    const color = i % 2 ? main : '#F0E4C4'
    fill(g, disc(x, y, 20), outline.panel)
    fill(g, disc(x, y, 17), around(g, x - 5, y - 6, 0, 24, [mix(color, '#FFFFFF', 0.4), color, mix(color, deep, 0.5)]))
    stroke(g, disc(x, y, 17), gold[1], 2.4)
    fill(g, disc(x, y, 5), around(g, x - 1, y - 2, 0, 6, ['#FFF7DC', '#D9942E', '#6A3A14']))
  }
  glyph(g, figurehead, 216, -176, 84, {
    fill: ['#FFF7DC', '#FFCE6A', '#B9722A'],
    under: '#3A1A0C',
    underWidth: 30,
  })
}

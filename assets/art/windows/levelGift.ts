// A market street: every few levels a stall opens, with a gift on its shelf and an offer on its counter.
import { paintClouds, paintLand, paintRays, paintShade, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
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
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { paintLantern } from '#assets/art/things/lantern'

// Paints the street behind the stalls, the stalls themselves and the marks laid over them. A table
// of colours drives one stall painter, and a loop registers a picture for each entry. The veil for
// an empty stall has the stalls' size and leaves the awning free. Scenery and stalls are built
// from back to front, so moving a call changes what is covered.
fixed('levelGift/street', 2000, 900, (g, w, h) => {
  // The gradient spans the full height although the street later covers all below 396, so only its
  // upper part is seen.
  g.fillStyle = down(g, 0, h, ['#2A4A9C', '#6A8AD0', '#F4C4A0', '#FFE2A8'])
  g.fillRect(0, 0, w, h)
  paintRays(g, 1000, 330, { from: 140, to: 1300, count: 40, color: '#FFF3D0', opacity: 0.3 })
  paintSun(g, 1000, 300, 170, ['#FFFFF4', '#FFF0C0', '#FFB86A'])
  paintClouds(g, w, h, { y: 290, colors: ['#FFF6E4', '#F4C4B4', '#E0A09C'], size: 0.5, seed: 19 })
  // A canvas gradient follows the transform in force when it is used, so this one, from -190 to 0,
  // can serve buildings at different places and scales.
  const stone = down(g, -190, 0, ['#C8705A', '#F0B47C'])
  // List order is painting order: where two buildings overlap, the later one lies in front.
  for (const [name, x, scale] of [
    ['pyramid', 130, 2],
    ['pagoda', 556, 1.9],
    ['temple', 700, 1.9],
    ['hall', 1130, 1.7],
    ['pagoda', 1500, 1.9],
    ['pyramid', 1600, 2],
  ] as const)
    paintLand(g, name, x, 400, scale, stone, alpha('#FFF3CF', 0.8))
  // Starts 4 above the 400 at which the buildings are placed, so no gap opens between them and the
  // street.
  g.fillStyle = down(g, 396, h, ['#D88A5A', '#8A4448', '#3A1C3C'])
  g.fillRect(0, 396, w, h)
  // The street's flagstones.
  for (let y = 820, i = 0; y < h; y += 30, i++) {
    // Odd rows begin half a stone to the left, which staggers the joints. Stones of 117 by 27 on a
    // grid of 120 by 30 leave gaps of 3.
    for (let x = i % 2 ? -60 : 0; x < w; x += 120) {
      g.fillStyle = alpha(i % 2 ? '#FFD8A0' : '#FFB880', 0.12)
      g.fillRect(x, y, 117, 27)
    }
  }
  paintShade(g, w, 160, 0, 0.5)
})

/**
 * The two stripes alternate along the awning and are shaded with cloth. The lists back and wood
 * are gradients from top to bottom, for the wall and the counter. A lit stall also gets rays, a
 * glow and two lanterns.
 */
interface Stall {
  stripes: [string, string]
  cloth: string
  back: string[]
  wood: string[]
  isLit: boolean
}

/**
 * Shared with the veil for a sold stall, which must keep the same size to fit over it.
 */
const stallWidth = 276
const stallHeight = 676

function paintStall(g: Pen, w: number, h: number, { stripes, cloth, back, wood, isLit }: Stall): void {
  const counterY = 404
  withShadow(g, 'rgba(40,10,20,.55)', 14, 8, () => fill(g, plate(16, 60, w - 32, h - 70, 6), '#2A1020'))
  inside(g, plate(16, 60, w - 32, h - 70, 6), () => {
    // The wall's gradient ends at the counter, but the fill runs over the whole stall; the wood
    // painted next covers the rest.
    g.fillStyle = down(g, 60, counterY, back)
    g.fillRect(0, 0, w, h)
    if (isLit) {
      paintRays(g, w / 2, 226, { from: 20, to: 250, count: 24, color: '#FFF3C0', opacity: 0.42 })
      g.fillStyle = around(g, w / 2, 226, 10, 150, [alpha('#FFF0B0', 0.8), alpha('#FFC060', 0)])
      g.fillRect(0, 0, w, h)
    }
    g.fillStyle = down(g, counterY, h, wood)
    g.fillRect(0, counterY, w, h)
    // A dark joint with a light line to its right makes the edge of a board. The strips run past
    // the bottom and are cut by the stall's shape.
    for (let x = 16; x < w; x += 41) {
      g.fillStyle = 'rgba(30,8,16,.35)'
      g.fillRect(x, counterY, 2.5, h)
      g.fillStyle = 'rgba(255,226,180,.14)'
      g.fillRect(x + 2.5, counterY, 2, h)
    }
  })
  // Posts, the counter's board, and the foot.
  for (const x of [14, w - 30]) {
    fill(g, plate(x, 60, 16, h - 68, 3), across(g, x, 0, x + 16, 0, ['#FFE2A0', '#C8823A', '#6A3418']))
    stroke(g, plate(x, 60, 16, h - 68, 3), outline.panel, 3)
  }
  // Painted after the posts and wider than they are, so the boards cross in front. The upper one
  // also hides the seam between wall and counter.
  for (const [y, thick] of [
    [counterY - 10, 24],
    [h - 26, 18],
  ] as const) {
    const board = plate(5, y, w - 10, thick, 5)
    fill(g, board, down(g, y, y + thick, ['#FFE9B0', '#D8924A', '#8A4A22']))
    stroke(g, board, outline.panel, 3.4)
  }
  // The awning with its scallops.
  const count = 7
  const [top, edge, step] = [8, 92, (w - 4) / count]
  // Gives the x of stripe border i, drawn in to 86% at the top. For width 276, border 0 lies at 2
  // below and about 21 above. Only the exact value of top counts as the upper edge; a half index
  // gives a stripe's middle.
  const lean = (i: number, y: number) => w / 2 + (i - count / 2) * step * (y === top ? 0.86 : 1)
  withShadow(g, 'rgba(20,4,20,.6)', 10, 8, () => {
    for (let i = 0; i < count; i++) {
      const strip = new Path2D(`M${lean(i, top)} ${top}H${lean(i + 1, top)}L${lean(i + 1, edge)} ${edge}`)
      // The half circle starts where the line before it ended and swings below the edge to the
      // stripe's left corner; closing the path draws the left side.
      strip.arc(lean(i + 0.5, edge), edge, step / 2, 0, Math.PI)
      strip.closePath()
      fill(
        g,
        strip,
        down(g, top, edge + 18, [
          mix(stripes[i % 2]!, '#FFFFFF', 0.3),
          stripes[i % 2]!,
          mix(stripes[i % 2]!, cloth, 0.5),
        ]),
      )
      stroke(g, strip, outline.panel, 3)
    }
  })
  const roof = plate(lean(0, top) - 4, 2, lean(count, top) - lean(0, top) + 8, 14, 4)
  fill(g, roof, down(g, 2, 16, ['#FFF3CF', '#E0A04C', '#8A5A2C']))
  stroke(g, roof, outline.panel, 3)
  for (const x of [lean(0, top), lean(count, top)]) bead(g, x, 9, 5)
  // Comes last so that the lanterns hang in front of the awning.
  if (isLit) for (const x of [46, w - 46]) paintLantern(g, x, 122, 1, '#F0822E')
}

/**
 * Keys become the last part of the picture's path, so renaming one renames its picture.
 */
const stalls: Record<string, Stall> = {
  bg_db_01: {
    stripes: ['#3A6AC8', '#F4EAD8'],
    cloth: '#1A2A6A',
    back: ['#3A2A58', '#5A3A5E', '#4A2C4C'],
    wood: ['#8A5440', '#5A3034', '#3A1C2C'],
    isLit: false,
  },
  bg_db_02: {
    stripes: ['#E0483E', '#FFF3D8'],
    cloth: '#8A1A34',
    back: ['#8A3A3A', '#E8964A', '#6A2438'],
    wood: ['#A8603C', '#7A3A30', '#4A1E2A'],
    isLit: true,
  },
}
for (const [name, stall] of Object.entries(stalls))
  fixed(`popup/activity/levelGift/${name}`, stallWidth, stallHeight, (g, w, h) => paintStall(g, w, h, stall))

/** Over a stall with nothing left in it. */
fixed('levelGift/sold', stallWidth, stallHeight, (g, w, h) => {
  // Begins at 110, about where the scallops end, so the awning keeps its colours.
  g.fillStyle = 'rgba(26,12,38,.6)'
  g.fillRect(10, 110, w - 20, h - 116)
})
/** Through the old price. */
nineSlice('levelGift/strike', 12, 4, 1, (g, w, h) => fill(g, plate(0, 0, w, h, 0), '#FFFFFF'))

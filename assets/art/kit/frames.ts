// Panels, plates, wells and rows.
import {
  across,
  alpha,
  around,
  bead,
  diamond,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  rule,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { gold, label, outline, quality } from '#assets/art/core/palette'
import { fixed, nineSlice } from './nineSlice'

/** The rim of every window: gold wire in the dark, a hairline inside, beads in the corners. */
export function paintRim(g: Pen, w: number, h: number, inset = 5): void {
  // `inset` is where the gold runs and should equal that of the plate it rims: `kit/panel` passes
  // 3 for a plate that starts at 3.
  const shape = plate(inset, inset, w - 2 * inset, h - 2 * inset, 18)
  // Twice as wide as the wire that follows, 6 against 3, so 1.5 of dark stays on either side of
  // the gold.
  stroke(g, shape, outline.panel, 6)
  stroke(g, shape, wire(g, 0, h), 3)
  const inner = inset + 7
  stroke(g, plate(inner, inner, w - 2 * inner, h - 2 * inner, 16), alpha(gold[1], 0.3))
  for (const x of [inset + 5, w - inset - 5]) for (const y of [inset + 5, h - inset - 5]) bead(g, x, y)
}

// The corners of 18 and the beads centred at 8 lie within the inset of 30, so stretching leaves
// them alone.
nineSlice('kit/panel', 240, 240, 30, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 18)
  fill(
    g,
    shape,
    down(g, 0, h, [
      [0, '#24356F'],
      [0.16, '#17244F'],
      [0.6, '#101A3E'],
      [1, '#0B1230'],
    ]),
  )
  // The glow fills the whole rectangle; without the clip it would tint the corners outside the
  // plate, which must stay clear.
  inside(g, shape, () => {
    g.fillStyle = around(g, w / 2, 0, 0, w * 0.6, ['rgba(120,150,255,.2)', 'rgba(120,150,255,0)'])
    g.fillRect(0, 0, w, h)
  })
  // Comes last so that neither ground nor glow covers the gold, and after the clip so that its
  // outer half is not cut off.
  paintRim(g, w, h, 3)
})

/** Lies behind a panel and is 28 wider on every side. */
nineSlice('kit/shadow', 160, 160, 64, (g, w, h) => {
  // The margin of 30 holds the blur of 28; a larger blur needs a larger margin, or it ends in a
  // hard edge.
  withShadow(g, 'rgba(2,4,14,.9)', 28, 0, () => fill(g, plate(30, 30, w - 60, h - 60, 18), '#02040E'))
})

/** 56 high: the diamonds at its ends do not stretch. Larger ones are scaled. */
nineSlice('kit/title', 160, 56, 40, (g, w, h) => {
  const shape = plate(8, 3, w - 16, h - 6, 14)
  fill(g, shape, down(g, 0, h, ['#3A5098', '#1B2A62', '#121C46']))
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, 0, h), 2.5)
  // Each diamond reaches 7 to both sides, the left one from 1 to 15, well within the inset of 40.
  // The vertical inset is capped at 27, so the 2 rows left to stretch run right through the
  // diamonds: another height would distort them.
  for (const x of [8, w - 8]) {
    // This name hides the brush function `diamond` inside the loop.
    const diamond = new Path2D(`M${x} ${h / 2 - 7}l7 7l-7 7l-7 -7Z`)
    stroke(g, diamond, outline.panel, 3)
    fill(g, diamond, across(g, x - 7, 0, x + 7, 0, [gold[0], gold[1], gold[2]]))
  }
})

nineSlice('kit/well', 64, 64, 14, (g, w, h) => {
  const shape = plate(1, 1, w - 2, h - 2, 8)
  fill(g, shape, 'rgba(5,9,26,.55)')
  stroke(g, shape, alpha('#6E86D0', 0.32))
})

/**
 * Each key is a path under `kit/`. The ground runs from `left` to `right`, and `line` is the
 * border.
 */
const rows = {
  row: { left: alpha('#26387A', 0.75), right: alpha('#10193E', 0.75), line: alpha(label, 0.3) },
  row_ready: { left: alpha('#5C4832', 0.85), right: alpha('#202C60', 0.8), line: alpha(gold[1], 0.75) },
  /** Under dark text. */
  row_gold: { left: '#F6CC74', right: '#80582A', line: gold[0] },
  row_selected: { left: alpha('#B5782A', 0.95), right: alpha('#3A2A34', 0.95), line: alpha(gold[0], 0.95) },
}
for (const [name, { left, right, line }] of Object.entries(rows)) {
  nineSlice(`kit/${name}`, 240, 74, 16, (g, w, h) => {
    const shape = plate(1, 1, w - 2, h - 2, 10)
    fill(g, shape, across(g, 0, 0, w, 0, [left, right]))
    stroke(g, shape, line, 1.4)
  })
}

/** The box of a tip, a menu or an open list. */
nineSlice('kit/tip', 80, 80, 16, (g, w, h) => {
  const shape = plate(1.5, 1.5, w - 3, h - 3, 10)
  fill(g, shape, down(g, 0, h, ['rgba(24,36,82,.98)', 'rgba(9,14,36,.98)']))
  stroke(g, shape, gold[2], 1.6)
})

for (const [name, colors] of Object.entries({ chip: ['#243674', '#0D1534'], chip_ready: ['#D9902F', '#7A3E12'] })) {
  nineSlice(`kit/${name}`, 60, 34, 12, (g, w, h) => {
    const shape = plate(1, 1, w - 2, h - 2, 7)
    fill(g, shape, down(g, 0, h, [alpha(colors[0]!, 0.95), alpha(colors[1]!, 0.95)]))
    stroke(g, shape, alpha(gold[2], 0.7), 1.4)
  })
}

/** Dark words can be read on it wherever the ground is dark, too. */
nineSlice('kit/silver', 60, 36, 10, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 6)
  fill(g, shape, down(g, 0, h, ['#F4F7FF', '#CBD5EC', '#A9B6D6']))
  stroke(g, shape, outline.tile, 2.4)
})

/** What stands at the foot of a full screen stands on it. */
nineSlice('kit/floor', 64, 184, 8, (g, w, h) => {
  g.fillStyle = down(g, 0, h, ['#17235A', '#0B1230', '#070B1A'])
  g.fillRect(0, 0, w, h)
  // Both gold lines, at 0 to 2 and at 5 to 6, lie within the upper 8 that are kept, so they stay
  // thin however high the floor gets.
  g.fillStyle = gold[2]
  g.fillRect(0, 0, w, 2)
  g.fillStyle = alpha(gold[1], 0.22)
  g.fillRect(0, 5, w, 1)
})

/** The upper edge of a full screen. */
fixed('kit/topbar', 800, 92, (g, w, h) => {
  // The ground ends at 84. The thread takes 84 to 86 and the hairline 89 to 90; the rest of the 92
  // stays clear.
  g.fillStyle = down(g, 0, h, ['rgba(7,11,30,.96)', 'rgba(14,22,56,.8)'])
  g.fillRect(0, 0, w, 84)
  const thread = [alpha(gold[1], 0.15), '#FFE7B0', alpha(gold[1], 0.15)]
  g.fillStyle = across(g, 0, 0, w, 0, thread)
  g.fillRect(0, 84, w, 2)
  g.fillStyle = alpha(gold[1], 0.25)
  g.fillRect(0, 89, w, 1)
})
/** Runs out to the right of a headline. */
fixed('kit/title_line', 40, 2, (g, w, h) => {
  // Fades to the same gold without opacity. The word `transparent` would mean black there and
  // could dull the tail.
  g.fillStyle = across(g, 0, 0, w, 0, [alpha(gold[1], 0.9), alpha(gold[1], 0)])
  g.fillRect(0, 0, w, h)
})
/** Behind a headline within a text; it ends in the air. */
nineSlice('kit/heading', 120, 36, 30, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, [alpha('#4563B8', 0.85), alpha('#4563B8', 0)])
  g.fillRect(0, 0, w, h)
  g.fillStyle = across(g, 0, 0, w, 0, [alpha(gold[1], 0.9), alpha(gold[1], 0)])
  g.fillRect(0, h - 2, w, 2)
  // Centred at 15, it lies within the left 30, which keep their width when the heading is
  // stretched.
  diamond(g, 15, h / 2 - 1, 5, gold[1])
})
fixed('kit/diamond', 16, 16, (g, w, h) => diamond(g, w / 2, h / 2, 5, gold[1]))
for (const [name, color] of Object.entries({ scroll: gold[2], scroll_track: 'rgba(5,9,26,.7)' })) {
  nineSlice(`kit/${name}`, 6, 24, 2, (g, w, h) => fill(g, plate(0, 0, w, h, 2), color))
}

/** The strip behind a prompt line. */
fixed('kit/toast', 480, 46, (g, w, h) => {
  const clear = 'rgba(7,11,28,0)'
  g.fillStyle = across(g, 0, 0, w, 0, [clear, 'rgba(7,11,28,.92)', clear])
  g.fillRect(0, 0, w, h)
  // The lines are 1.5 thick, so the lower one starts at h - 1.5 to end exactly on the edge.
  rule(g, 0, 0, w, 0.9, 1.5)
  rule(g, 0, h - 1.5, w, 0.9, 1.5)
})

fixed('kit/rule', 400, 2, (g, w, h) => rule(g, 0, 0, w, 0.5, h))
// One flat colour, so 8 by 8 is enough: at any scale it looks the same.
fixed('kit/scrim', 8, 8, (g, w, h) => {
  g.fillStyle = 'rgba(4,6,18,.66)'
  g.fillRect(0, 0, w, h)
})

/** A headline's ribbon: a plate before two folded ends. */
const ribbons = {
  ribbon: ['#6E92EE', '#2C4AA8', '#14235E'],
  ribbon_red: ['#FF8A72', '#D02E48', '#7A1032'],
} as const
for (const [name, [top, main, low]] of Object.entries(ribbons)) {
  nineSlice(`kit/${name}`, 360, 76, 110, (g, w, h) => {
    for (const side of [-1, 1]) {
      // `side` mirrors one drawing. At 360 wide the right end has x 296: it starts at 278, its
      // tips reach 358 and its notch is at 338. The left one spans 2 to 82, so both fit into the
      // inset of 110.
      const x = w / 2 + side * (w / 2 - 64)
      const end = new Path2D(
        `M${x - side * 18} 12L${x + side * 62} 12L${x + side * 42} ${12 + h * 0.42}L${x + side * 62} ${h - 2}L${x - side * 18} ${h - 2}Z`,
      )
      fill(g, end, down(g, 0, h, [mix(main, '#000010', 0.25), low]))
      stroke(g, end, gold[2], 1.6)
    }
    // Painted after the ends, it covers their inner 18, so they seem to be folded behind it.
    const shape = plate(64, 3, w - 128, h - 14, 12)
    fill(g, shape, down(g, 0, h, [top, main, low]))
    stroke(g, shape, outline.panel, 5)
    stroke(g, shape, wire(g, 0, h), 2.6)
  })
}

/** The frame of every tile. */
export function qualityFrame(g: Pen, w: number, h: number, n: number, r = 12, crest = true): void {
  // `n` is the quality and sets the colours. From 3 on the corners get beads; from 4 on the upper
  // edge gets a crest, unless `crest` is false.
  const { main, dark } = quality(n)
  const shape = plate(4, 4, w - 8, h - 8, r)
  stroke(g, shape, outline.tile, 7)
  // Runs from the upper left corner to the lower right one, with the dark colour midway, so the
  // frame gleams at two opposite corners.
  const shine = across(g, 0, 0, w, h, [
    [0, '#FFFFFF'],
    [0.18, main],
    [0.5, dark],
    [0.78, main],
    [1, mix(main, '#FFFFFF', 0.6)],
  ])
  stroke(g, shape, shine, 4)
  stroke(g, plate(9, 9, w - 18, h - 18, r - 1), alpha(main, 0.5))
  if (n >= 3) {
    for (const x of [8, w - 8])
      for (const y of [8, h - 8]) {
        const shapeOfBead = disc(x, y, 4)
        fill(g, shapeOfBead, around(g, x - 1, y - 1, 0, 4.5, ['#FFFFFF', main, dark]))
        stroke(g, shapeOfBead, outline.tile)
      }
  }
  if (n >= 4 && crest) {
    g.save()
    g.translate(w / 2, 9)
    // Reaches 30 to each side and, after the move by 9, from 0 down to 21. It starts right at the
    // picture's upper edge and needs a width of at least 60.
    const peak = new Path2D('M0-9L9-1 30 0 18 5 8 5 0 12-8 5-18 5-30 0-9-1Z')
    fill(g, peak, down(g, -9, 12, ['#FFF7DC', main, dark]))
    stroke(g, peak, outline.tile, 1.4)
    g.restore()
  }
}

// Painted without the crest: that would span 18 to 78 of the 96, while only the outer 20 keep
// their shape, so it would stretch with the tile.
for (let n = 1; n <= 5; n++) {
  nineSlice(`kit/quality_${n}`, 96, 96, 20, (g, w, h) => qualityFrame(g, w, h, n, 10, false))
}

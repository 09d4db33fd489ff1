// The forge of gods: a hearth of sun fire, the anvil, gods who still glow, and the moulds in which spells are cast.

import { paintClouds, paintNight, paintRays, paintRings, paintShade, paintSky } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  disc,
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
import { random } from '#assets/art/core/random'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { borrowed, medal, pictures, tones } from '#assets/art/marks/looks'
import { emblemOf } from '#assets/art/things/emblems'
import { relief } from '#assets/art/things/relief'
import { family } from '#engine/assets/pictures'

/** The middle of the hearth in the background. */
const hearth = { x: 516, y: 262, r: 158 }

/**
 * Paints a pillar around x, from the upper edge down to 760. The side tells which edge faces the
 * fire: 1 the right one, -1 the left one. All light is measured from that edge inwards, so one
 * function serves both sides of the hearth.
 */
function paintColumn(g: Pen, x: number, width: number, side: 1 | -1): void {
  const [top, foot] = [0, 760]
  const stone = across(g, x - width / 2, 0, x + width / 2, 0, ['#1A1238', '#3A2350', '#1A1238'])
  g.fillStyle = stone
  g.fillRect(x - width / 2, top, width, foot - top)
  // Five grooves at the inner sixths of the width. Each is 4 wide and moved back by 2, so that it
  // is centred on its line.
  for (let i = 1; i < 6; i++) {
    g.fillStyle = alpha('#0A0720', 0.55)
    g.fillRect(x - width / 2 + (i * width) / 6 - 2, top, 4, foot - top)
  }
  // The fire lights the near edge.
  const edge = x + (side * width) / 2
  g.fillStyle = across(g, edge, 0, edge - side * width * 0.6, 0, [alpha('#FF9A4A', 0.7), alpha('#FF9A4A', 0)])
  // A rectangle starts at its left side, which is the lit edge for one column and the end of the
  // light for the other. With x 254, width 92 and side 1 the edge is 300, the light ends at 244.8,
  // and the smaller value is taken.
  g.fillRect(Math.min(edge, edge - side * width * 0.6), top, width * 0.6, foot - top)
  g.fillStyle = alpha('#FFE2A6', 0.85)
  g.fillRect(edge - 1, top, 2, foot - top)
  // The bands come last and stand out by 10 on each side, so they cover the grooves and the
  // firelight.
  for (const y of [150, 640]) {
    const band = plate(x - width / 2 - 10, y, width + 20, 34, 7)
    fill(g, band, down(g, y, y + 34, ['#6A4426', '#2A1830']))
    stroke(g, band, wire(g, y, y + 34), 2)
  }
}

/**
 * Sets a ring of tongues around the hearth. Each is drawn pointing straight up from the rim, and
 * the rotation adds up from one to the next until the circle is full; turn shifts the whole ring,
 * so that two rings do not line up. The count also starts the random sequence, so another count
 * changes the shapes as well as the number.
 */
function paintFlames(g: Pen, count: number, long: number, colors: string[], turn: number): void {
  const next = random(count)
  g.save()
  g.translate(hearth.x, hearth.y)
  g.rotate(turn)
  for (let i = 0; i < count; i++) {
    g.rotate((Math.PI * 2) / count)
    // Lengths vary between 0.6 and 1.2 of the given one: for 62 the tips lie between about 195 and
    // 232 from the middle of the hearth.
    const tip = hearth.r + long * (0.6 + next() * 0.6)
    const lean = (next() - 0.5) * 26
    const tongue = new Path2D(
      `M-20 ${-hearth.r + 12}C-20 ${-hearth.r - 20} ${lean - 14} ${-tip + 24} ${lean} ${-tip}C${lean + 4} ${-tip + 30} 22 ${-hearth.r - 24} 20 ${-hearth.r + 12}Z`,
    )
    // From rim to tip in the turned coordinates, so every tongue fades along its own length,
    // however long it is.
    fill(g, tongue, down(g, -hearth.r, -tip, colors))
  }
  g.restore()
}

fixed('workshop/forge', 2000, 900, (g, w, h) => {
  const { x, y, r } = hearth
  paintSky(g, w, h, ['#070818', '#1C1240', '#5A2444', '#D8693A'], 41)
  g.fillStyle = around(g, x, y, 60, 640, [alpha('#FFB65A', 0.75), alpha('#D8502E', 0.35), alpha('#D8502E', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 900, count: 32, color: '#FFD08A', opacity: 0.28 })
  paintColumn(g, x - 262, 92, 1)
  paintColumn(g, x + 262, 92, -1)
  paintRings(g, x, y, 272, 0.5)
  // The long, dark tongues come first and the short, bright ones over them. The disc has to follow
  // both, because their roots begin 12 inside its rim and would otherwise be seen.
  paintFlames(g, 26, 62, [alpha('#FF7A2A', 0.95), alpha('#C4302A', 0)], 0.1)
  paintFlames(g, 22, 40, ['#FFD070', alpha('#FF8A2E', 0.1)], 0.3)
  fill(g, disc(x, y, r), around(g, x, y + 30, 10, r * 1.1, ['#FFFDF0', '#FFEBA8', '#FFB84A', '#F07A2A']))
  stroke(g, disc(x, y, r), '#FFF3CF', 4)
  stroke(g, disc(x, y, r - 12), alpha('#B5502E', 0.4), 1.5)
  paintClouds(g, w, h, { y: 640, colors: ['#FFB466', '#C2502E', '#4A1A36'], size: 0.8, seed: 7 })
  paintClouds(g, w, h, { y: 760, colors: ['#C8583A', '#5A2038', '#160C28'], size: 1.1, seed: 16 })
  paintNight(g, x + 250, x + 480, '#0A0D2A', 0.9)
  paintShade(g, w, 150, 0, 0.8)
})

/** A god who is being made: below the shoulders he still glows. */
family(/^workshop\/glowing\/(\d+)$/, match => ({
  w: 600,
  h: 800,
  paint: (g, w, h) => {
    // The figure has to be on the canvas first: the glow and the cracks are laid onto its pixels.
    borrowed(`hero_transparent/${match[1]}`)(g, w, h)
    // From here on paint lands only where the figure already has some, so rectangles and cracks
    // stop at its outline and the space around it stays clear.
    g.globalCompositeOperation = 'source-atop'
    // The positions are shares of the way from 46 percent of the height to the foot. At h 800 that
    // is 368 to 800, so 0.35 lies at about 519, and from 0.92, about 765, the glow hides the
    // figure completely.
    g.fillStyle = down(g, h * 0.46, h, [
      [0, alpha('#E8502A', 0)],
      [0.35, alpha('#F0702A', 0.4)],
      [0.7, alpha('#FFA83A', 0.86)],
      [0.92, '#FFE9A0'],
      [1, '#FFFBEA'],
    ])
    g.fillRect(0, h * 0.46, w, h)
    // Starts from the number in the picture's name, so the cracks belong to the god and differ
    // from one to another.
    const next = random(Number(match[1]))
    g.lineJoin = 'round'
    for (let i = 0; i < 7; i++) {
      // Seven cracks start at 94 percent of the height, evenly from 14 to 86 percent of the width:
      // at w 600 from 84 to 516, 72 apart.
      let [x, y] = [w * (0.14 + (i / 6) * 0.72), h * 0.94]
      const crack = new Path2D(`M${x} ${y}`)
      const top = h * (0.62 + next() * 0.12)
      // Each step climbs at least 24, so the loop must end: from 752 to the highest possible top
      // of 496 it takes 11 steps at most. The last step may pass the top, by less than 50.
      while (y > top) {
        x += (next() - 0.5) * 70
        y -= 24 + next() * 26
        crack.lineTo(x, y)
        if (next() < 0.3) crack.addPath(new Path2D(`M${x} ${y}l${(next() - 0.5) * 60}-22`))
      }
      // Nearly white at the foot and almost gone at the top, so the cracks cool upwards together
      // with the body.
      const heat = down(g, top, h * 0.94, [alpha('#FFD070', 0.1), '#FFF7DC'])
      withShadow(g, '#FF6A1A', 10, 0, () => stroke(g, crack, heat, 3.4))
    }
  },
}))

/** Burns on the anvil before the god. */
fixed('workshop/blaze', 560, 210, (g, w, h) => {
  const next = random(12)
  const layers = [
    { count: 13, high: 150, colors: [alpha('#FFB04A', 0.95), alpha('#F0602A', 0.75), alpha('#C4302A', 0)] },
    { count: 17, high: 92, colors: ['#FFF3C0', alpha('#FFC04A', 0.85), alpha('#FF8A2E', 0)] },
  ]
  // The tall orange layer is painted first and the low pale one over it, so the fire is hottest
  // near its foot.
  for (const { count, high, colors } of layers) {
    for (let i = 0; i < count; i++) {
      // Spreads the flames evenly from 44 to w - 44, both ends included. Dividing by count - 1
      // needs at least two flames in a layer.
      const x = 44 + ((w - 88) * i) / (count - 1)
      // Low before his chest, high beside it, and gone at the ends of the anvil.
      const side = Math.abs(x / w - 0.5) * 2
      // Side is 0 in the middle and 1 at the edges. The middle gets 0.34 of the height; the inner
      // curve climbs to about 0.81 near 0.72, where the outer one takes over at 0.92 and falls.
      // The outermost flames, at x 44, have a side of 0.84 and still get about 0.57.
      const rise = side < 0.72 ? 0.34 + 0.9 * side ** 2 : 0.8 * ((1 - side) / 0.28) + 0.12
      const top = h - high * rise * (0.75 + next() * 0.5)
      const half = 22 + next() * 14
      const lean = (next() - 0.5) * 30
      const tongue = new Path2D(
        `M${x - half} ${h}C${x - half * 1.2} ${h - (h - top) * 0.5} ${x + lean - 8} ${top + (h - top) * 0.4} ${x + lean} ${top}C${x + lean + 6} ${top + (h - top) * 0.45} ${x + half * 1.2} ${h - (h - top) * 0.45} ${x + half} ${h}Z`,
      )
      // Runs from the foot to this flame's own tip, so low flames pass through all the colours
      // too.
      fill(g, tongue, down(g, h, top, colors))
    }
  }
})

/** Name and attributes stand on it. */
fixed('workshop/anvil', 624, 290, (g, w, h) => {
  const body = new Path2D(
    'M16 54C54 26 96 14 140 14H606V72C574 76 550 88 538 110 526 132 526 166 542 190 554 208 572 216 592 222V262H52V222C74 216 92 208 102 190 116 166 116 132 106 110 92 84 46 78 16 54Z',
  )
  withShadow(g, 'rgba(2,2,12,.85)', 22, 10, () => fill(g, body, '#02040E'))
  fill(g, body, down(g, 14, 262, ['#4A4384', '#262C6C', '#151D50', '#0A1030']))
  // The three lights follow each other inside the shape: a wide glow from above, the hot face from
  // 14 to 58, and a shade from 190 that darkens the foot.
  inside(g, body, () => {
    g.fillStyle = around(g, w / 2, 0, 20, 330, [alpha('#FF9A4A', 0.5), alpha('#FF7A3A', 0)])
    g.fillRect(0, 0, w, h)
    // Heat from the work runs down from the face.
    g.fillStyle = down(g, 14, 58, ['#FFFBEA', alpha('#FFB84A', 0.8), alpha('#F0602A', 0)])
    g.fillRect(0, 0, w, 60)
    g.fillStyle = down(g, 190, h, [alpha('#04061A', 0), alpha('#04061A', 0.6)])
    g.fillRect(0, 190, w, 100)
  })
  stroke(g, body, outline.panel, 8)
  stroke(g, body, wire(g, 14, 262), 3.6)
  // The base spans 52 to 592, so both rivets sit 14 from its ends.
  for (const x of [66, w - 46]) bead(g, x, 248, 5)
})

/** A mould full of fire, from which a hero's card rises. */
fixed('workshop/stand', 250, 150, (g, w, h) => {
  // Painted before the body and centred at 40, just above its mouth at 44, so the body hides the
  // lower part and the light seems to rise out of it.
  g.fillStyle = around(g, w / 2, 40, 0, 130, [alpha('#FFD070', 0.95), alpha('#FF7A2A', 0.45), alpha('#FF7A2A', 0)])
  g.fillRect(0, 0, w, h)
  // Each point on the left has its mirror at w minus the same number, so the shape stays even at
  // another width; its heights are fixed.
  const body = new Path2D(`M14 44H${w - 14}L${w - 34} 84H${w - 52}V108L${w - 30} 134H30L52 108V84H34Z`)
  withShadow(g, 'rgba(2,2,12,.85)', 12, 6, () => fill(g, body, '#02040E'))
  fill(g, body, down(g, 44, 134, ['#7A4A5E', '#2C2C6A', '#10163E']))
  inside(g, body, () => {
    g.fillStyle = down(g, 44, 74, ['#FFF3C0', alpha('#FF9A3A', 0)])
    g.fillRect(0, 44, w, 30)
  })
  stroke(g, body, outline.panel, 6)
  stroke(g, body, wire(g, 44, 134), 2.8)
})

/** The seal of a spell; its glyph follows from its name. */
family(/^workshop\/seal_(.*)$/, match => ({
  w: 120,
  h: 120,
  paint: (g, w, h) => {
    // The pattern also matches a name with nothing after the underscore, and that one gets the
    // plain anvil. For the others, all fields but the name are constant, so equal names get equal
    // signs.
    const sign = match[1] ? emblemOf({ name: match[1], text: '', quality: 4, force: 'neutral' }, 3) : 'anvil'
    const shape = plate(5, 5, w - 10, h - 10, 14)
    withShadow(g, alpha('#FFA63A', 0.9), 10, 0, () => fill(g, shape, '#5A2408'))
    inside(g, shape, () => relief(g, w, h, sign, ['#FFE9A8', '#F08A3A', '#8A2E22', '#2A0C1A'], 5))
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, wire(g, 0, h), 3.6)
    stroke(g, plate(11, 11, w - 22, h - 22, 12), alpha('#FFE7B0', 0.5))
    for (const x of [9, w - 9]) for (const y of [9, h - 9]) bead(g, x, y)
  },
}))

/** Worked into the panel behind the parts. */
fixed('workshop/watermark', 420, 420, (g, w) => {
  // Canvas state, so it has to be set before the rings and the glyph, and it makes both of them
  // faint.
  g.globalAlpha = 0.11
  paintRings(g, w / 2, w / 2, 204, 0.1)
  glyph(g, 'anvil-impact', w / 2, w / 2, 250, { fill: '#9FB4FF' })
})

// What a spell is made of, in the order of its parts: when, for what price, what happens, and what follows.
const parts = [
  ['sundial', tones.blue],
  ['scales', tones.purple],
  ['hammer-drop', { ...tones.red, main: '#F0703A' }],
  ['anvil-impact', { ...tones.gold, main: '#E8A03A' }],
] as const
parts.forEach(([sign, tone], i) => {
  // The name comes from the place in the list, counted from 1: the hammer is workshop/part_3.
  // Changing the order of the list swaps the pictures under the names.
  pictures({ [`workshop/part_${i + 1}`]: [68, 68, medal(sign, tone)] })
})

/** Molten gold between two parts. */
nineSlice('workshop/stream', 14, 40, 5, (g, w, h) => {
  // The dark strip spans 2 to 12 and the gold 4 to 10, so a dark rim of 2 is left on each side.
  g.fillStyle = '#1B0F0A'
  g.fillRect(2, 0, w - 4, h)
  g.fillStyle = across(g, 3, 0, w - 3, 0, ['#E87A2A', '#FFF3B8', '#E87A2A'])
  g.fillRect(4, 0, w - 8, h)
})

/** White hot: it takes the colour of what it is spent on. */
nineSlice('workshop/ingot', 40, 26, 8, (g, w, h) => {
  const shape = plate(1, 1, w - 2, h - 2, 5)
  fill(g, shape, down(g, 0, h, ['#FFFFFF', '#D8D8D8', '#8A8A8A']))
  stroke(g, shape, '#20202C', 1.6)
})

/** The mould of a part: cast, and still empty. */
nineSlice('workshop/cast', 120, 50, 20, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 9)
  fill(g, shape, across(g, 0, 0, w, 0, ['#3A3060', '#232C66']))
  inside(g, shape, () => {
    g.fillStyle = down(g, h - 18, h, [alpha('#FF9A3A', 0), alpha('#FF9A3A', 0.32)])
    g.fillRect(0, h - 18, w, 18)
  })
  stroke(g, shape, outline.panel, 4)
  stroke(g, shape, wire(g, 0, h), 1.8)
})
// Shares size, slice and plate with the cast above, so the two can replace each other without a
// shift. Its fill is partly clear and lets the panel show through.
nineSlice('workshop/mould', 120, 50, 20, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 9)
  fill(g, shape, down(g, 0, h, ['rgba(3,5,20,.85)', 'rgba(10,16,48,.7)']))
  // Set after the fill and just before the stroke, as the dashes apply to every later line on this
  // canvas.
  g.setLineDash([7, 5])
  stroke(g, shape, alpha('#31F797', 0.55), 1.6)
})

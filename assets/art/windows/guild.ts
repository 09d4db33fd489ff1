// The hall of a guild: open to the sky, with its banner before the sun.
import {
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { gold, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { tones } from '#assets/art/marks/looks'

/** The axis of the hall in the picture; the page's news lie to the right of it. */
const hallX = 708

/**
 * Everything is in pixels with y growing downward. x is the axis and half is half the width at the
 * foot, but the capital reaches further out, to 1.46 * half on either side.
 */
interface Column {
  /** Where the sun stands that lights it. */
  sun?: number
  x: number
  top: number
  bottom: number
  half: number
  /** From the shade to the light. */
  stone: [string, string, string]
}

/**
 * Works from back to front: the shaft, its flutes, then the golden capital over the upper end. The
 * sun is only compared with x to choose the lit side, so its distance changes nothing, and a
 * column exactly at the sun is shaded like one to the right of it.
 */
export function paintColumn(g: Pen, { sun = hallX, x, top, bottom, half, stone }: Column): void {
  const [dark, main, light] = stone
  // The sun stands in the middle of the hall, so the inner edge is lit.
  const lit = x < sun ? [dark, dark, main, light, main] : [main, light, main, dark, dark]
  // The shaft narrows to 86% at the top: half 52 gives a foot 104 wide and a top of about 89.
  const shaft = new Path2D(`M${x - half} ${bottom}L${x - half * 0.86} ${top}H${x + half * 0.86}L${x + half} ${bottom}Z`)
  fill(g, shaft, across(g, x - half, 0, x + half, 0, lit))
  // The flutes are upright rectangles while the shaft tapers, so they need this clip. With half 36
  // the outermost flute is centred 30 from the axis and reaches 33.6, but the shaft's top edge is
  // only 31 out.
  inside(g, shaft, () => {
    for (let i = -3; i <= 3; i++) {
      const flute = x + (i * half) / 3.6
      g.fillStyle = across(g, flute - half * 0.1, 0, flute + half * 0.1, 0, [
        alpha('#050A24', 0.5),
        alpha('#050A24', 0),
      ])
      g.fillRect(flute - half * 0.1, top, half * 0.2, bottom - top)
    }
  })
  stroke(g, shaft, outline.tile, 2.4)
  // Here width is measured from the axis, so the plate is twice as wide. The gold is the same on
  // both sides and, unlike the stone, doesn't turn with the sun.
  const slab = (width: number, y: number, height: number) => {
    const shape = plate(x - width, y, width * 2, height, 4)
    fill(g, shape, across(g, x - width, 0, x + width, 0, [gold[4], gold[2], gold[0], gold[2], gold[4]]))
    stroke(g, shape, outline.panel, 2.4)
  }
  // The lower slab begins at 0.36 * half and the upper one ends at 0.4 * half. Painting the upper
  // one second hides the seam.
  slab(half * 1.02, top + half * 0.36, half * 0.2)
  slab(half * 1.34, top, half * 0.4)
  // The scrolls are centred 1.12 * half out with a radius of 0.34 * half. They are the widest
  // part: a column of half 52 needs about 76 on either side.
  for (const side of [-1, 1]) {
    const [at, y, r] = [x + side * half * 1.12, top + half * 0.36, half * 0.34]
    fill(g, disc(at, y, r), around(g, at - r * 0.3, y - r * 0.4, 0, r * 1.3, [gold[0], gold[2], gold[4]]))
    stroke(g, disc(at, y, r), outline.panel, 2.4)
    stroke(g, disc(at, y, r * 0.45), outline.panel, 1.8)
  }
}

/** What the columns carry, and the banner hangs from. */
export function paintBeam(g: Pen, x: number, w: number, h: number): void {
  // Above h - 70 the gradient keeps its first colour, so a beam 148 high is plain down to 78. In
  // one only 54 high the ramp begins above the picture, and its top edge is already lighter.
  g.fillStyle = down(g, h - 70, h, ['#101C56', '#2C4094', '#6A7ACC'])
  g.fillRect(x, 0, w, h)
  const key = new Path2D()
  // A unit of the key pattern is 30 wide and ends at the height where the next begins. Widths
  // divisible by 30 therefore join without a break, as 270 does with nine units; for other widths
  // the last unit runs past the end.
  for (let at = x; at < x + w; at += 30) {
    key.moveTo(at, h - 12)
    for (const [dx, dy] of [
      [0, -30],
      [22, -30],
      [22, -18],
      [10, -18],
      [10, -12],
      [30, -12],
    ] as const)
      key.lineTo(at + dx, h + dy)
  }
  stroke(g, key, alpha(gold[1], 0.75), 2.4)
  // The lower rail starts at h - 5 and is 7 thick, so it hangs 2 below h. In a picture exactly h
  // high that part is cut off.
  for (const [top, thick] of [
    [h - 5, 7],
    [h - 48, 3],
  ] as const) {
    g.fillStyle = outline.panel
    g.fillRect(x, top - 1.5, w, thick + 3)
    g.fillStyle = down(g, top, top + thick, [gold[0], gold[1], gold[3]])
    g.fillRect(x, top, w, thick)
  }
}

/** News are read in the night beside the hall. */
const paintDark = (g: Pen) => paintNight(g, hallX + 470, hallX + 640, '#070B20', 0.86)

/** Open to the sky; the sun stands at x. */
export function paintHall(g: Pen, w: number, h: number, sun = hallX, [far, near] = [330, 470]): void {
  // The height of the sun, shared by its glow, rays, rings and disc. What follows is painted from
  // far to near, so the order of the calls is the depth of the hall.
  const y = 318
  paintSky(g, w, h, ['#0A1440', '#1E3A94', '#5A6CCC', '#E0A8B8'], 6)
  // The last colour is fully transparent, so filling the whole picture leaves no edge where the
  // glow ends at 760.
  g.fillStyle = around(g, sun, y, 120, 760, [alpha('#FFE2A6', 0.75), alpha('#E9A8A0', 0.3), alpha('#5A6CCC', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, sun, y, { from: 150, to: 1100, count: 36, color: '#FFF0C4', opacity: 0.26 })
  paintRings(g, sun, y, 400, 0.5)
  paintSun(g, sun, y, 250, ['#FFFBEA', '#FFE3A4', '#F0A860'])
  const haze = down(g, -210, 0, ['#5A66BE', '#B08AC8'])
  for (const x of [-588, -148, 252, 632]) paintLand(g, 'peaks', sun + x, 640, 0.9, haze, alpha(gold[0], 0.35))
  paintClouds(g, w, h, { y: 600, colors: ['#E8C8DC', '#8A84D0', '#3A4AA0'], size: 0.8, seed: 3 })
  // The distances count from the sun: 330 puts the far pair at 378 and 1038 when the sun is at
  // 708. A caller who passes distances must give both, because the defaults replace only the whole
  // pair and a missing number would make x NaN.
  for (const side of [-1, 1])
    paintColumn(g, {
      sun,
      x: sun + side * far!,
      top: 146,
      bottom: 690,
      half: 34,
      stone: ['#24347C', '#5064B8', '#C8B0D8'],
    })
  paintClouds(g, w, h, { y: 668, colors: ['#9A8CD4', '#3E4CAA', '#16235E'], size: 0.9, seed: 12 })
  // The beam covers the tops of the far columns, while the near ones come later and stand before
  // it. It is centred on the sun, and its 2880 span a picture 2000 wide as long as the sun is
  // between 560 and 1440.
  paintBeam(g, sun - 1440, 2880, 148)
  // If near equals far, this wider and longer pair hides the far one.
  for (const side of [-1, 1])
    paintColumn(g, {
      sun,
      x: sun + side * near!,
      top: 146,
      bottom: 800,
      half: 52,
      stone: ['#16246A', '#4054AC', '#B8A8E0'],
    })
  paintClouds(g, w, h, { y: 800, colors: ['#4A5CB8', '#1B2A70', '#080D26'], size: 1.1, seed: 23 })
}

// The dark goes on last, so it also covers columns and clouds. Its range is counted from hallX and
// starts at 1178, the axis of the right near column, which fits only while the sun keeps its
// default place.
fixed('guild/hall', 2000, 900, (g, w, h) => {
  paintHall(g, w, h)
  paintDark(g)
})

/** Before the gods, so that they stand in it; high enough for a tablet. */
fixed('guild/clouds', 2000, 630, (g, w, h) => {
  paintClouds(g, w, h, { y: 80, colors: ['#7480D2', '#2E409A', '#0E1745'], size: 0.8, seed: 31 })
  g.globalCompositeOperation = 'source-atop'
  paintDark(g)
})

/**
 * The place in this list gives the picture its number: blue is flag_1 and purple flag_5. A new
 * cloth belongs at the end, or the others change their names.
 */
const cloths = [tones.blue, tones.red, tones.teal, tones.gold, tones.purple]
cloths.forEach(({ light, main, dark, deep }, i) => {
  fixed(`guild/flag_${i + 1}`, 320, 440, (g, w, h) => {
    const [x, left, right] = [w / 2, 30, w - 30]
    // The inset draws in the sides and the point but leaves the top at 26, where the pole covers
    // it. At a height of 440 the point is at 418 for inset 0 and at 400 for inset 15.
    const cloth = (inset: number) =>
      new Path2D(
        `M${left + inset} 26V${h - 96 - inset * 0.6}L${x} ${h - 22 - inset * 1.2}L${right - inset} ${h - 96 - inset * 0.6}V26Z`,
      )
    // This fill is there for its shadow; the folds cover the same shape afterwards without casting
    // another.
    withShadow(g, 'rgba(6,8,32,.75)', 24, 10, () => fill(g, cloth(0), deep))
    const folds = [
      dark,
      main,
      mix(main, dark, 0.35),
      main,
      mix(main, light, 0.28),
      main,
      mix(main, dark, 0.35),
      main,
      dark,
    ]
    fill(g, cloth(0), across(g, left, 0, right, 0, folds))
    inside(g, cloth(0), () => {
      paintRays(g, x, 190, { from: 70, to: 320, count: 28, color: light, opacity: 0.34 })
      g.fillStyle = down(g, 20, 90, [alpha(deep, 0.75), alpha(deep, 0)])
      g.fillRect(0, 20, w, 70)
      g.fillStyle = down(g, h - 190, h - 20, [alpha(deep, 0), alpha(deep, 0.55)])
      g.fillRect(0, h - 190, w, 190)
    })
    // The golden line lies 3 further in and is narrower, so the dark one stays visible as a rim
    // outside it.
    stroke(g, cloth(0), outline.panel, 7)
    stroke(g, cloth(3), wire(g, 20, h), 5)
    stroke(g, cloth(15), alpha(gold[1], 0.75), 1.6)
    // A ring for the sign.
    fill(g, disc(x, 190, 96), around(g, x, 150, 0, 150, [mix(main, dark, 0.4), dark, deep]))
    stroke(g, disc(x, 190, 96), outline.panel, 11)
    stroke(g, disc(x, 190, 96), wire(g, 94, 286), 6)
    stroke(g, disc(x, 190, 84), alpha(gold[1], 0.6), 1.4)
    for (let n = 0; n < 8; n++) bead(g, x + 96 * Math.cos((n * Math.PI) / 4), 190 + 96 * Math.sin((n * Math.PI) / 4), 5)
    // The pole, its ends, and three tassels.
    const pole = plate(10, 16, w - 20, 18, 5)
    fill(g, pole, down(g, 16, 34, [gold[0], gold[1], gold[3], gold[4]]))
    stroke(g, pole, outline.panel, 3)
    for (const end of [12, w - 12]) {
      fill(g, disc(end, 25, 11), around(g, end - 3, 20, 0, 14, [gold[0], gold[2], gold[4]]))
      stroke(g, disc(end, 25, 11), outline.panel, 2.6)
    }
    // The tassels hang 4 below the corners and the point of the cloth. The middle one ends at 439
    // of 440, so a longer one needs a higher picture.
    for (const [at, y] of [
      [left + 2, h - 92],
      [x, h - 18],
      [right - 2, h - 92],
    ] as const) {
      const tassel = new Path2D(`M${at - 5} ${y}L${at - 9} ${y + 17}H${at + 9}L${at + 5} ${y}Z`)
      fill(g, tassel, across(g, at - 9, 0, at + 9, 0, [gold[3], gold[0], gold[3], gold[1], gold[4]]))
      stroke(g, tassel, outline.panel, 2)
      bead(g, at, y - 2, 6)
    }
  })
})

/**
 * As with the flags, the order gives the numbers.
 */
const emblems = ['sun', 'moon', 'lightning-trio', 'lotus', 'raven']
emblems.forEach((name, i) => {
  fixed(`guild/emblem_${i + 1}`, 160, 160, (g, w) =>
    glyph(g, name, w / 2, w / 2, w * 0.92, {
      fill: ['#FFFFFF', '#FFE9B4', '#E0A44C'],
      under: '#2A1408',
      underWidth: 24,
      glow: '#FFC96A',
    }),
  )
})

/** The guild's fire: who signs in feeds it. */
fixed('guild/fire', 150, 190, (g, w, h) => {
  const x = w / 2
  g.fillStyle = around(g, x, 78, 0, 78, [alpha('#FFC96A', 0.75), alpha('#FF8A3A', 0.3), alpha('#FF8A3A', 0)])
  g.fillRect(0, 0, w, h)
  // The fixed seed gives the same sparks at each painting. The draws are used in order for x, y,
  // radius and opacity, so an added draw moves the sparks after it.
  const next = random(5)
  for (let i = 0; i < 14; i++)
    fill(g, disc(x + (next() - 0.5) * 96, 8 + next() * 80, 0.8 + next() * 1.8), alpha('#FFE9B4', 0.5 + next() * 0.5))
  // The flames share a foot near 128 and differ in their tips: size 112 reaches up to 16, size 48
  // only to 80. They are painted from large to small, and the bowl afterwards hides their feet.
  const flame = (size: number, colors: string[]) => {
    const top = 128 - size
    const half = size * 0.36
    const path = new Path2D(
      `M${x} ${top}C${x + half * 0.3} ${top + size * 0.3} ${x + half * 1.15} ${top + size * 0.42} ${x + half} ${top + size * 0.74}C${x + half * 0.9} ${128} ${x - half * 0.9} ${128} ${x - half} ${top + size * 0.74}C${x - half * 1.1} ${top + size * 0.52} ${x - half * 0.5} ${top + size * 0.5} ${x - half * 0.52} ${top + size * 0.28}C${x - half * 0.2} ${top + size * 0.34} ${x - half * 0.1} ${top + size * 0.2} ${x} ${top}Z`,
    )
    fill(g, path, down(g, top, 128, colors))
  }
  withShadow(g, '#FF8A3A', 18, 0, () => flame(112, ['#FFB04A', '#F0642E', '#B8301E']))
  flame(80, ['#FFE08A', '#FFB84A', '#F08A2E'])
  flame(48, ['#FFFFFF', '#FFF3CF', '#FFDF8A'])
  const bowl = new Path2D(
    `M${x - 58} 116H${x + 58}C${x + 52} 150 ${x + 26} 160 ${x + 14} 162V176H${x - 14}V162C${x - 26} 160 ${x - 52} 150 ${x - 58} 116Z`,
  )
  fill(g, bowl, across(g, x - 58, 0, x + 58, 0, [gold[4], gold[2], gold[0], gold[2], gold[4]]))
  stroke(g, bowl, outline.panel, 3)
  // The rim covers the bowl's flat upper edge at 116, and the foot covers the end of the stem at
  // 176.
  for (const [half, y, height] of [
    [64, 108, 13],
    [36, 172, 12],
  ] as const) {
    const rim = plate(x - half, y, half * 2, height, 4)
    fill(g, rim, across(g, x - half, 0, x + half, 0, [gold[3], gold[1], gold[0], gold[1], gold[3]]))
    stroke(g, rim, outline.panel, 3)
  }
})

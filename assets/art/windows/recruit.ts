// The recruit window: a sky for each pool, the gate of the four lands, posters of the pools, buttons with room for a price.

import { paintSoulCrystal } from '#assets/art/adventure/crystals'
import { paintSoulNight } from '#assets/art/adventure/soulValley'
import { type Land, paintClouds, paintLand, paintRays, paintShade, paintSky } from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
  at,
  bead,
  diamond,
  disc,
  down,
  fill,
  glint,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph, interfaceGlyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { type ForceName, forces, goldText, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { paintUnarmed } from '#assets/art/figures/named'
import { buttonColors, paintButton } from '#assets/art/kit/controls'
import { qualityFrame } from '#assets/art/kit/frames'
import { fixed } from '#assets/art/kit/nineSlice'
import { tag, tones } from '#assets/art/marks/looks'
import { paintCoin } from '#assets/art/things/hoards'
import { qualityHue, relief } from '#assets/art/things/relief'
import type { Paint } from '#engine'

/**
 * All that sets one pool apart. The loop near the end turns it into a background, a cloud bank and
 * six smaller pictures, so a new pool needs no painting code unless its art or ground is special.
 */
interface Pool {
  title: string
  hint: string
  slogan: string
  /**
   * Put before 一次 and 十次 on the two draw buttons, so it has to read well with both.
   */
  verb: string
  /**
   * From the darkest at the top to the light at the horizon. The painters pick by position: the
   * first two for shadows and near clouds, the third as the main hue, the last for the lit edge of
   * clouds.
   */
  sky: [string, string, string, string]
  light: string
  /**
   * Gets the size of the poster and is clipped to it; the lower part is darkened afterwards for
   * the text, so what matters should stand in the upper half.
   */
  art: (g: Pen, w: number, h: number) => void
  /** Where it is not the land of the gods. */
  ground?: (g: Pen, w: number, h: number) => void
}

/**
 * The card is 94 by 128, and stepping back by half of that after the turn makes x and y its
 * centre. It therefore tilts around its middle, with turn in radians: 0.24 is about 14 degrees.
 */
function card(g: Pen, x: number, y: number, turn: number, sign: string, quality: number): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  g.translate(-47, -64)
  withShadow(g, 'rgba(2,4,14,.8)', 8, 3, () => fill(g, plate(4, 4, 86, 120, 7), '#0A0D1E'))
  inside(g, plate(4, 4, 86, 120, 7), () => relief(g, 94, 128, sign, qualityHue(quality), quality, { size: 0.84 }))
  qualityFrame(g, 94, 128, quality, 7, false)
  g.restore()
}

/** A gilt glyph, where no figures stand for what can be drawn. */
const gilt =
  (sign: string): Pool['art'] =>
  (g, w, h) =>
    glyph(g, sign, w * 0.5, h * 0.38, 138, {
      fill: ['#FFFFFF', '#FFE9A8', '#E8A23C'],
      under: '#5A2C08',
      underWidth: 26,
    })

/**
 * The key becomes the ending of the picture names, as in tab_normal_3, so renumbering a pool
 * renames its pictures.
 */
const pools: Record<number, Pool> = {
  1: {
    title: '招募神灵',
    hint: '四域诸神',
    slogan: '诸神应召',
    verb: '招募',
    sky: ['#090A26', '#241B60', '#5B3FA6', '#D79AC0'],
    light: '#E4C8FF',
    // The last figure stands in front: it is lower and larger and overlaps the two beside it.
    art: (g, w, h) => {
      paintUnarmed(g, '雅典娜', w * 0.27, h * 0.42, 0.78)
      paintUnarmed(g, '奥丁', w * 0.74, h * 0.42, 0.78)
      paintUnarmed(g, '孙悟空', w * 0.5, h * 0.5, 0.94)
    },
  },
  2: {
    title: '抽取皮肤',
    hint: '诸神的新装',
    slogan: '华服加身',
    verb: '抽取',
    sky: ['#16061E', '#4A1440', '#A83A74', '#F4A8B8'],
    light: '#FFD0E0',
    art: gilt('ample-dress'),
  },
  3: {
    title: '铸造构筑卡',
    hint: '武器·防具·宝物·技能',
    slogan: '神兵出炉',
    verb: '铸造',
    sky: ['#050F1E', '#0B2F48', '#1E6C80', '#9ADCC4'],
    light: '#BFFBE6',
    // The upright card comes last, so it lies over the inner edges of the two tilted ones.
    art: (g, w, h) => {
      card(g, w * 0.25, h * 0.43, -0.24, 'trident', 3)
      card(g, w * 0.75, h * 0.43, 0.24, 'shield', 2)
      card(g, w * 0.5, h * 0.37, 0, 'thor-hammer', 4)
    },
  },
  4: {
    title: '召唤英灵',
    hint: '四域英灵',
    slogan: '英灵归来',
    verb: '召唤',
    sky: ['#060B22', '#123070', '#3A74C8', '#BFE0FF'],
    light: '#DCEBFF',
    art: (g, w, h) => at(g, w / 2, h * 0.42, 0.37, () => paintSoulCrystal(g, 1)),
    ground: paintSoulNight,
  },
  5: {
    title: '金币抽卡',
    hint: '神灵·构筑卡·道具',
    slogan: '点金成缘',
    verb: '抽取',
    sky: ['#120A1C', '#40202E', '#98522A', '#F4C06A'],
    light: '#FFEBB0',
    art: gilt('coins'),
  },
}

/** Wide, and without a sun: the sun, its rays and the gate move, so they are pictures of their own. */
const lands: [Land, number, number][] = [
  ['peaks', 120, 1],
  ['temple', 420, 1.5],
  ['hall', 640, 1],
  ['pagoda', 1180, 1.35],
  ['pyramid', 1370, 1.15],
  ['peaks', 1600, 0.9],
]
function paintGround(g: Pen, w: number, h: number, { sky, light }: Pool): void {
  paintSky(g, w, h, sky, 31)
  g.fillStyle = around(g, w / 2, 400, 100, 900, [alpha(light, 0.5), alpha(sky[2], 0.3), alpha(sky[2], 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, w / 2, 400, { from: 120, to: 1400, count: 36, color: '#FFE9C0', opacity: 0.2 })
  // Measured from the foot of the buildings, as the gradient moves with them: 200 above the foot
  // the stone is close to the dark sky colour, at the foot close to the main one.
  const stone = down(g, -200, 0, [mix(sky[1], sky[2], 0.15), mix(sky[1], sky[2], 0.75)])
  for (const [name, x, scale] of lands) paintLand(g, name, x, 640, scale, stone, alpha('#FFE2A6', 0.5))
  // The clouds set in at 632, just above the feet of the buildings at 640, and so hide where they
  // end.
  paintClouds(g, w, h, { y: 632, colors: [sky[3], mix(sky[3], sky[2], 0.6), sky[2]], size: 0.8, seed: 3 })
  paintShade(g, w, 160, 0, 0.7)
}

/** Two banks before the gods; the nearer one is dark enough for buttons. */
function paintBanks(g: Pen, w: number, h: number, { sky: [deep, dark, main, dawn] }: Pool): void {
  const near = mix(deep, '#070B1A', 0.5)
  paintClouds(g, w, h, { y: 74, colors: [mix(dawn, main, 0.35), main, dark], size: 0.9, seed: 12 })
  // The nearer bank lies lower and is painted second, so it covers the foot of the first. Its
  // colours are those of the pool, taken a step darker.
  paintClouds(g, w, h, { y: 156, colors: [mix(main, dark, 0.2), dark, near], size: 1.15, seed: 25 })
  paintShade(g, w, 168, h, 0.75)
}

function paintPoster(g: Pen, w: number, h: number, pool: Pool, chosen: boolean): void {
  const shape = plate(6, 6, w - 12, h - 12, 14)
  const [deep, dark, main] = pool.sky
  inside(g, shape, () => {
    g.fillStyle = down(g, 0, h, [main, mix(main, dark, 0.6), deep])
    g.fillRect(0, 0, w, h)
    paintRays(g, w / 2, h * 0.4, { from: 8, to: w, count: 20, color: pool.light, opacity: 0.34 })
    g.fillStyle = around(g, w / 2, h * 0.4, 0, w * 0.62, [alpha(pool.light, 0.85), alpha(main, 0.4), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    pool.art(g, w, h)
    // Darkens the art from 46 percent of the height downwards so that title and hint can be read.
    // It must come after the art and before the letters.
    g.fillStyle = down(g, h * 0.46, h * 0.8, [alpha(deep, 0), alpha(deep, 0.94)])
    g.fillRect(0, h * 0.46, w, h)
    // The veil lies inside the clip and under everything that follows, so a poster that isn't
    // chosen dims its art while its letters and frame keep their own, cooler colours.
    if (!chosen) {
      g.fillStyle = 'rgba(8,11,34,.5)'
      g.fillRect(0, 0, w, h)
    }
  })
  letter(g, pool.title, w / 2, h - 60, {
    size: 29,
    weight: 900,
    font: serif,
    align: 'center',
    color: chosen ? goldText : ['#E9F2FD', '#A9B6DC'],
    outline: '#140A1C',
    outlineWidth: 2.5,
  })
  // Without the const assertion the align value would widen to a plain string. The width limit
  // leaves 24 on either side, 208 on a poster of 256.
  const hint = { size: 21, align: 'center', maxWidth: w - 48, color: chosen ? '#F3E3C0' : '#97A4CC' } as const
  letter(g, pool.hint, w / 2, h - 27, hint)
  stroke(g, shape, outline.tile, 6)
  if (chosen) {
    stroke(g, shape, wire(g, 0, h), 3.4)
    stroke(g, plate(13, 13, w - 26, h - 26, 12), alpha('#FFE7B0', 0.55), 1.2)
    for (const x of [11, w - 11]) for (const y of [11, h - 11]) bead(g, x, y)
  } else stroke(g, shape, down(g, 0, h, ['#8FA0D8', '#44549A', '#6E80C0']), 2)
}

/** The verb above, a dark hollow for ticket and count below. */
function paintDraw(g: Pen, w: number, h: number, text: string, kind: 'primary' | 'second'): void {
  const colors = buttonColors[kind]!
  paintButton(g, w, h, colors)
  letter(g, text, w / 2, h * 0.34, {
    size: kind === 'primary' ? 34 : 28,
    weight: 900,
    align: 'center',
    color: kind === 'primary' ? '#4A2206' : '#F3F1E6',
    spacing: 3,
  })
  // The hollow is 148 wide on both buttons, but its height follows the button: from about 67 to
  // 101 on the large one and from 58 to 87 on the small one. Text laid over it has to use the same
  // shares.
  const price = plate(w / 2 - 74, h * 0.58, 148, h * 0.29, 7)
  fill(g, price, alpha(colors.lip, 0.86))
  stroke(g, price, alpha(colors.top, 0.6), 1.2)
}

function paintSlogan(g: Pen, w: number, h: number, text: string): void {
  letter(g, text, w / 2 + 8, h / 2, {
    size: 66,
    weight: 900,
    font: serif,
    align: 'center',
    color: goldText,
    outline: '#1A0A2A',
    outlineWidth: 5,
    spacing: 16,
  })
  for (const side of [-1, 1]) {
    const x = w / 2 + side * 200
    // The strokes taper outwards. At a width of 760 they start at 180 and 580 and end at 10 and
    // 750, just inside the picture.
    const far = x + side * 170
    fill(g, new Path2D(`M${x} ${h / 2 - 2}L${far} ${h / 2}L${x} ${h / 2 + 2}Z`), '#FFD88C')
    diamond(g, x, h / 2, 6, '#FFE7B0')
  }
}

for (const [id, pool] of Object.entries(pools)) {
  // A pool's own ground takes over where there is one, as for pool 4. It declares three parameters
  // and simply ignores the pool passed as the fourth.
  fixed(`popup/bg_recruit_${id}`, 2000, 900, (g, w, h) => (pool.ground ?? paintGround)(g, w, h, pool))
  fixed(`popup/recruit/clouds_${id}`, 2300, 360, (g, w, h) => paintBanks(g, w, h, pool))
  const buttons: Record<string, [number, number, Paint]> = {
    [`tab_selected_${id}`]: [256, 242, (g, w, h) => paintPoster(g, w, h, pool, true)],
    [`tab_normal_${id}`]: [256, 242, (g, w, h) => paintPoster(g, w, h, pool, false)],
    [`draw_s_${id}`]: [270, 100, (g, w, h) => paintDraw(g, w, h, `${pool.verb}一次`, 'second')],
    [`draw_m_${id}`]: [350, 116, (g, w, h) => paintDraw(g, w, h, `${pool.verb}十次`, 'primary')],
    [`title_${id}`]: [760, 96, (g, w, h) => paintSlogan(g, w, h, pool.slogan)],
    [`prompt_${id}`]: [150, 36, tag('十张一起翻', tones.purple)],
  }
  for (const [name, [w, h, paint]] of Object.entries(buttons)) {
    // Both folders get the same painting under the same name, so a change to a poster or button
    // shows in both windows.
    for (const folder of ['popup/recruit', 'adventure/herospirit']) fixed(`${folder}/${name}`, w, h, paint)
  }
}

/** The pile before the sun of the gold pool. */
fixed('recruit/hoard', 900, 560, (g, w, h) => {
  // Coins, stacks and glints draw from one sequence, so an extra call anywhere shifts all that
  // follows it. The rows run from top to bottom, which lets the nearer coins cover those behind.
  const next = random(19)
  const coin = (x: number, y: number, r: number, turn: number) => paintCoin(g, x, y, r, turn)
  g.fillStyle = around(g, w / 2, h * 0.62, 40, w * 0.5, [alpha('#FFC860', 0.7), alpha('#FFC860', 0)])
  g.fillRect(0, 0, w, h)
  const rows = 17
  for (let row = 0; row < rows; row++) {
    const share = row / (rows - 1)
    // The pile widens from a half width of 30 at the top to 400 at the foot, while the coins in a
    // row grow from 3 to 18. Halfway down that is about 243 and 10 coins.
    const half = 30 + share ** 0.8 * 370
    const count = 3 + Math.floor(share * 15)
    for (let i = 0; i < count; i++) {
      // Each coin gets an equal slot and strays at most 0.4 of it to either side. Without
      // straying, the three coins of the top row stand at 430, 450 and 470.
      const x = w / 2 + ((i + 0.5 + (next() - 0.5) * 0.8) / count - 0.5) * 2 * half
      coin(x, h * 0.26 + share * h * 0.66 + (next() - 0.5) * 16, 34 + next() * 10, (next() - 0.5) * 0.9)
    }
  }
  // Stacks rise by 12 a coin from their foot, painted upwards so that each coin lies on the one
  // below. The first has its foot at about 370 and its top coin at 322.
  for (const [x, y, height] of [
    [0.22, 0.66, 5],
    [0.79, 0.62, 7],
    [0.34, 0.56, 4],
  ] as const)
    for (let i = 0; i < height; i++) coin(w * x + (next() - 0.5) * 6, h * y - i * 12, 42, 0)
  glyph(g, 'queen-crown', w / 2, h * 0.2, 150, { fill: goldText, under: '#5A2C08', underWidth: 26 })
  for (let i = 0; i < 16; i++)
    glint(g, w * (0.16 + next() * 0.68), h * (0.2 + next() * 0.7), 6 + next() * 12, '#FFF3CF')
})

/** The ring through which the gods come; each land has its seal on it. */
fixed('recruit/gate', 920, 920, (g, w) => {
  const c = w / 2
  const [outer, inner] = [438, 372]
  const band = disc(c, c, outer)
  // The inner disc lies within the outer one and is counted twice, so the even-odd rule below
  // leaves it open. With the default rule the gate would be filled and hide what comes through it.
  band.addPath(disc(c, c, inner))
  g.fillStyle = around(g, c, c, inner, outer, ['#2A1F66', '#3E2F90', '#1A1446'])
  g.fill(band, 'evenodd')
  g.save()
  g.translate(c, c)
  // 96 turns of a 48th of pi make one full circle. Every eighth mark is long, which gives 12; the
  // dots fall where i is 2 more than a multiple of 4, so they never meet a long mark.
  for (let i = 0; i < 96; i++) {
    const long = i % 8 === 0
    const mark = new Path2D(`M0 ${-outer + 8}L0 ${-outer + (long ? 30 : 18)}`)
    stroke(g, mark, alpha('#FFD88C', long ? 0.9 : 0.5), long ? 2.4 : 1.2)
    if (i % 4 === 2) fill(g, disc(0, -inner - 14, 2.4), alpha('#FFE7B0', 0.8))
    g.rotate(Math.PI / 48)
  }
  g.restore()
  for (const [r, width] of [
    [outer, 4],
    [outer - 6, 1],
    [inner + 6, 1],
    [inner, 4],
  ] as const) {
    stroke(g, disc(c, c, r), outline.panel, width + 3)
    stroke(g, disc(c, c, r), wire(g, c - r, c + r), width)
  }
  // Angles in parts of pi. Since y grows downwards, negative ones lie in the upper half: -0.75 is
  // upper left, at about 174 by 174, and 0.75 is lower left.
  const seals: [ForceName, number][] = [
    ['greek', -0.75],
    ['norse', -0.25],
    ['china', 0.25],
    ['egypt', 0.75],
  ]
  for (const [name, turn] of seals) {
    const force = forces[name]
    // The middle of the band, 405. A seal of radius 46 is wider than the band, 66 across, so it
    // stands over both rims and has to be painted after them.
    const r = (outer + inner) / 2
    at(g, c + r * Math.cos(turn * Math.PI), c + r * Math.sin(turn * Math.PI), 1, () => {
      g.fillStyle = around(g, 0, 0, 20, 86, [alpha(force.main, 0.8), alpha(force.main, 0)])
      g.fillRect(-90, -90, 180, 180)
      const seal = disc(0, 0, 46)
      fill(g, seal, around(g, 0, -20, 0, 74, [force.light, force.main, force.dark]))
      stroke(g, seal, outline.panel, 8)
      stroke(g, seal, wire(g, -46, 46), 4.4)
      stroke(g, disc(0, 0, 38), alpha('#FFF3CF', 0.5), 1.2)
      glyph(g, force.badge, 0, 0, 52, { ...interfaceGlyph, under: force.deep })
    })
  }
})

// What is played in a mode, as a scene: who meets whom, and where.

import {
  homes,
  type Land,
  paintClouds,
  paintLand,
  paintRays,
  paintSky,
  paintStar,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, down, inside, mix, type Pen, plate, stroke, wire } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type Force, forces, outline } from '#assets/art/core/palette'
import { seedOf } from '#assets/art/core/random'
import { type FigureStyle, Pose, paintFigure } from '#assets/art/figures/figure'
import { gods } from '#assets/art/figures/gods'
import { others } from '#assets/art/figures/others'
import { modes } from '#assets/art/marks/lands'
import { family } from '#engine/assets/pictures'

/** The middle of a face, and how large it is; who looks to the left has a yaw below 0. */
type Role = [name: string, x: number, y: number, scale: number, style?: FigureStyle]

interface Scene {
  /** From back to front. */
  cast: Role[]
  /** What they fight with, or for. */
  sign?: string
  /**
   * Left out, the ground falls back to the home land of the mode's force; a value here changes the
   * land but not the colours, which still come from that force.
   */
  land?: Land
  /** A building of the land that is larger than all others. */
  hall?: string
  /** An evening instead of a day. */
  isDark?: boolean
}

const [w, h] = [324, 410]
/**
 * The weapon key is there with the value undefined on purpose: spread over a figure's own style in
 * paintRole it overrides the weapon found there, which a missing key would not do.
 */
const unarmed = { weapon: undefined, pose: Pose.upright }

/**
 * Both places lie 70 from the middle line at x = 162, so the pair is symmetric. The yaw comes
 * after the spread, so a style handed in cannot turn the two away from each other.
 */
const duel = (left: string, right: string, style: FigureStyle = unarmed): Role[] => [
  [left, 92, 166, 0.84, { ...style, yaw: 1 }],
  [right, 232, 166, 0.84, { ...style, yaw: -1 }],
]
const alone = (name: string): Role[] => [[name, w / 2, 160, 1.06]]
/** By the picture number of a mode. */
const scenes: Record<number, Scene> = {
  1: { cast: duel('孙悟空', '托特'), sign: 'fist' },
  2: { cast: alone('雅典娜') },
  3: { cast: duel('波塞冬', '索尔'), sign: 'sword-clash' },
  4: { cast: [['阿瑞斯', w / 2, 200, 0.92]], hall: 'coliseum' },
  5: { cast: duel('洛基', '哈迪斯'), sign: 'duality-mask', isDark: true },
  6: { cast: duel('瓦尔基里', '海姆达尔') },
  7: { cast: duel('弗蕾雅', '提尔') },
  8: {
    cast: [
      ['百头巨龙', w / 2, 112, 1.34],
      ['哪吒', 78, 262, 0.6, { ...unarmed, yaw: 1 }],
      ['二郎神', 246, 262, 0.6, { ...unarmed, yaw: -1 }],
    ],
    isDark: true,
  },
  9: { cast: alone('贝奥武夫') },
  10: { cast: alone('钟馗') },
  11: { cast: duel('宙斯', '奥丁'), sign: 'laurels-trophy', land: 'peaks' },
  12: { cast: alone('托特') },
  13: { cast: alone('太上老君') },
  14: { cast: alone('拉') },
  16: {
    cast: [
      ['末日巨狼之影', w / 2, 122, 1.3],
      ['提尔', 78, 262, 0.6, { ...unarmed, yaw: 1 }],
      ['布伦希尔德', 246, 262, 0.6, { ...unarmed, yaw: -1 }],
    ],
    isDark: true,
  },
  17: { cast: alone('嫦娥'), isDark: true },
}

/**
 * Paints from back to front around one light at (162, 150): sky, rays and glow first, then the
 * star, the land, the hall if there is one, and clouds last to cover where land and hall end. It
 * draws beyond the edges of the picture and relies on the caller's clip.
 */
function paintGround(g: Pen, force: Force, { isDark, land, hall }: Scene, home: Land, seed: number): void {
  const { light, main, dark, deep } = force
  const [x, y] = [w / 2, 150]
  const glow = isDark ? '#FF9A5A' : light
  paintSky(g, w, h, isDark ? [deep, dark, '#8A3350', '#F08A4A'] : [dark, mix(dark, main, 0.6), main, light], seed)
  paintRays(g, x, y, { from: 40, to: 420, count: 24, color: glow, opacity: isDark ? 0.24 : 0.4 })
  g.fillStyle = around(g, x, y, 60, 260, [alpha(glow, isDark ? 0.5 : 0.7), alpha(glow, 0)])
  g.fillRect(0, 0, w, h)
  const sun: [string, string, string] = isDark ? ['#FFC98A', '#E8643A', '#7A1E34'] : ['#FFFBEA', '#FFE2A0', '#F2AE5C']
  paintStar(g, x, y, 112, { sun, corona: glow, glow: isDark ? '#FFB070' : '#B5652E' })
  const stone = down(g, -170, 0, [mix(main, dark, 0.5), dark])
  // The same land stands on both sides in two sizes. The left one starts at x = -46, so a part may
  // fall outside the plate and be cut off.
  paintLand(g, land ?? home, -46, 300, 0.95, stone, alpha('#FFE2A6', 0.7))
  paintLand(g, land ?? home, 226, 300, 0.8, stone, alpha('#FFE2A6', 0.7))
  if (hall) glyph(g, hall, x, 160, 312, { fill: [light, main, dark], under: mix(dark, deep, 0.4), underWidth: 12 })
  paintClouds(g, w, h, { y: 286, colors: [mix(light, main, 0.5), main, dark], size: 0.5, seed })
}

/**
 * The name is looked up among the gods first, then among the others; one that is in neither table
 * throws here. The scene's style is spread last and wins over the figure's own. The seed comes
 * from the name alone, so a figure gets the same one in different modes.
 */
function paintRole(g: Pen, [name, x, y, scale, style]: Role): void {
  const { force, ...own } = gods[name] ?? others[name]!
  paintFigure(g, x, y, scale, force, seedOf(name) % 9973, { ...own, ...style })
}

family(/^mode\/mode_(\d+)$/, ([, number]) => ({
  w,
  h,
  paint: g => {
    const id = Number(number)
    // A number without a scene, such as 15, still gets a picture with one figure, and a mode
    // without a known home takes the neutral colours.
    const scene = scenes[id] ?? { cast: alone('赫尔墨斯') }
    const home = modes[id]?.[1] ?? 'neutral'
    const force = forces[home]
    const shape = plate(4, 4, w - 8, h - 8, 18)
    inside(g, shape, () => {
      paintGround(g, force, scene, homes[home], id)
      for (const role of scene.cast) paintRole(g, role)
      paintClouds(g, w, h, { y: 336, colors: [force.main, force.dark, force.deep], size: 0.55, seed: id + 3 })
      const trophy = { fill: ['#FFFFFF', '#FFE2A6', '#D08A3C'], under: force.deep, underWidth: 34 }
      if (scene.sign) glyph(g, scene.sign, w / 2, 262, 104, trophy)
      // The shade starts at 410 * 0.66 = 270.6 and thickens to 0.95 at the bottom edge. It comes
      // after figures, clouds and sign, so it darkens the lower part of them all.
      g.fillStyle = down(g, h * 0.66, h, [alpha(force.deep, 0), alpha(force.deep, 0.95)])
      g.fillRect(0, h * 0.66, w, h)
    })
    // The borders are drawn outside the clip, which would cut away their outer half. A line of 7
    // reaches 3.5 beyond the plate and so fits into its margin of 4.
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, wire(g, 0, h), 3.4)
    stroke(g, plate(13, 13, w - 26, h - 26, 15), alpha('#FFE7B0', 0.4))
  },
}))

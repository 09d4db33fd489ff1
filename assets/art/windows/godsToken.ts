// The gods' token: who carries it has all of them behind him.
import { paintClouds, paintRays, paintRings, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  bead,
  diamond,
  down,
  fill,
  glint,
  inside,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { Pose } from '#assets/art/figures/figure'
import { paintGod } from '#assets/art/figures/named'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'

/** From the outermost to the one in the middle: their distance to it, height and size. */
const ranks: [left: string, right: string, x: number, y: number, scale: number][] = [
  ['弗蕾雅', '赫拉', 500, 214, 0.72],
  ['荷鲁斯', '玉帝', 398, 192, 0.84],
  ['阿努比斯', '孙悟空', 270, 184, 0.98],
  ['雅典娜', '奥丁', 146, 168, 1.1],
]

/**
 * Shared by all nine gods; each call spreads it and adds its own yaw.
 */
const stance = { pose: Pose.upright, weapon: undefined }

fixed('godsToken/gods', 1180, 750, (g, w, h) => {
  const [x, y] = [w / 2, 190]
  paintScene(g, w, h, '#02040E', () => {
    // The sky stops at 560 of 750; the dark ground and the fade at the end take over below.
    paintSky(g, w, 560, ['#0C1040', '#2C2A8C', '#7A4CB8', '#FFB890'], 7)
    g.fillStyle = around(g, x, y, 60, 620, [alpha('#FFD890', 0.95), alpha('#E880A0', 0.4), alpha('#E880A0', 0)])
    g.fillRect(0, 0, w, 560)
    paintRays(g, x, y, { from: 120, to: 900, count: 48, color: '#FFF0C0', opacity: 0.45 })
    paintRings(g, x, y, 262, 0.7)
    paintSun(g, x, y, 176, ['#FFFFF6', '#FFE8A8', '#F8A450'])
    // The order of ranks is the depth: the outermost and smallest come first, so each pair further
    // in covers the one behind it. With x at 590, the first pair stands at 90 and 1090.
    for (const [left, right, far, top, scale] of ranks) {
      paintGod(g, left, x - far, top, scale, { ...stance, yaw: 0.8 })
      // The opposite sign of yaw turns the right-hand god the other way, so that a pair mirrors
      // itself about the middle.
      paintGod(g, right, x + far, top, scale, { ...stance, yaw: -0.8 })
    }
    // Last and largest of the gods, so he stands before every pair; the clouds then go over the
    // figures.
    paintGod(g, '宙斯', x, 158, 1.24, { ...stance, yaw: 0 })
    paintClouds(g, w, h, { y: 356, colors: ['#C88AC8', '#5A3CA0', '#1E1C5C'], size: 0.62, seed: 4 })
    paintClouds(g, w, h, { y: 426, colors: ['#5A44A8', '#232468', '#0C1036'], size: 0.7, seed: 11 })
    g.fillStyle = down(g, 440, h, [alpha('#0C1036', 0), alpha('#0C1036', 0.95)])
    g.fillRect(0, 440, w, h)
  })
})

/** A tablet of gold with the crown of the gods; how long it lasts stands on its foot. */
fixed('godsToken/token', 300, 380, (g, w, h) => {
  const x = w / 2
  // The glow ends at 150, half the picture's width, so it has faded out when it meets the left and
  // right edges.
  g.fillStyle = around(g, x, h / 2, 40, 150, [alpha('#FFE9A8', 0.95), alpha('#FFC046', 0.35), alpha('#FFC046', 0)])
  g.fillRect(0, 0, w, h)
  // The outline is symmetrical about x = 150, with 186 against 114 and 232 against 68. A point
  // moved on one side needs its partner moved too.
  const body = new Path2D(
    'M150 28L186 56H232V100C218 108 218 124 232 132V262C214 270 208 286 208 300H176L150 330 124 300H92C92 286 86 270 68 262V132C82 124 82 108 68 100V56H114Z',
  )
  g.lineJoin = 'round'
  // Casts the shadow; the gold fill two steps later hides this brown. That fill also covers the
  // inner half of the dark stroke, leaving 5.5 of its 11 units outside.
  withShadow(g, 'rgba(6,4,30,.9)', 16, 8, () => fill(g, body, '#5A2C08'))
  stroke(g, body, outline.panel, 11)
  fill(g, body, across(g, 60, 20, 240, 330, ['#FFF7DC', '#F7CB68', '#B8742A', '#F2C05A', '#8A4E1C']))
  stroke(g, body, wire(g, 28, 330), 4)
  // Spans 88 to 212, so it shares the tablet's middle line, on which the crown and the lettering
  // are centred.
  const heart = plate(88, 76, 124, 178, 14)
  fill(g, heart, down(g, 76, 254, ['#5A2CB0', '#34187C', '#180A4A']))
  // The clip holds the rays, which reach up to 200, within a panel only 124 wide.
  inside(g, heart, () => paintRays(g, x, 142, { from: 10, to: 200, count: 22, color: '#F0C8FF', opacity: 0.5 }))
  stroke(g, heart, outline.panel, 5)
  stroke(g, heart, wire(g, 76, 254), 2.6)
  glyph(g, 'laurel-crown', x, 138, 112, { fill: ['#FFFDF0', '#FFDC86', '#D08A30'], under: '#2A0E50', underWidth: 26 })
  letter(g, '诸神令', x, 220, {
    size: 32,
    weight: 900,
    font: serif,
    align: 'center',
    color: goldText,
    outline: '#1A0A3A',
    outlineWidth: 2.5,
  })
  for (const side of [-1, 1]) for (const y of [72, 246]) bead(g, x + side * 66, y, 5)
  at(g, x, 50, 1, () => diamond(g, 0, 0, 7, '#FFFBEA'))
  const next = random(3)
  for (let i = 0; i < 10; i++) {
    // Alternating sides gives five glints to each. They keep 78 to 122 from the middle, outside
    // the panel's half width of 62, so none is centred on the writing.
    const side = i % 2 ? 1 : -1
    glint(g, x + side * (78 + next() * 44), 30 + next() * 280, 5 + next() * 9, '#FFF3CF')
  }
})

/** How long it lasts: the chosen one shines. */
const choices = {
  choice: { colors: ['#3E46A8', '#20246C', '#10143E'], color: '#B8C4FF', opacity: 0.16 },
  choice_on: { colors: ['#F6B450', '#B8542E', '#5A1E48'], color: '#FFF6D0', opacity: 0.5 },
}
// Takes colors out for the ground and passes the rest, color and opacity, on to paintRays. Any key
// added to a choice would reach paintRays as well.
for (const [name, { colors, ...light }] of Object.entries(choices))
  fixed(`godsToken/${name}`, 336, 136, (g, w, h) =>
    paintScene(g, w, h, down(g, 0, h, colors), () =>
      paintRays(g, w / 2, h, { from: 10, to: 260, count: 40, ...light }),
    ),
  )

// Before each of the first battles: the flood out of the crack in the sky, and what the next lesson is about.
import { paintClouds, paintLand, paintRays, paintRings, paintShade, paintSky } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  mirrored,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { buttonColors, paintButton } from '#assets/art/kit/controls'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { medal, tones } from '#assets/art/marks/looks'
import { arrow, blow, face, number, ownCard, pile, sharedCard } from './guidePieces'

/** Left of the middle: there stands whoever teaches. */
const teacher = [640, 400] as const

/** One row of the flood, which has risen on both sides of whoever stands in its way; nearer rows are larger. */
function paintWaves(g: Pen, w: number, row: number): void {
  // Row 0 has a radius of 46 and row 8 one of 118. `share` runs from 0 to 1 over the same rows and
  // turns the colours from pale to deep.
  const r = 46 + row * 9
  const share = row / 8
  const colors = [mix('#D8FAFF', '#3C7CD4', share), mix('#5AB4E8', '#12307E', share)] as const
  // Even rows start at -r and odd rows at 0, half a step further, so the crests of neighbouring
  // rows do not line up at the left. Running to w + r fills the right edge.
  for (let x = (row % 2) * r - r; x < w + r; x += 2 * r) {
    const aside = (x - teacher[0]) / 1000
    // The water is lowest at the teacher and climbs with the square of the distance, up to its
    // limit some 645 away. There row 0 stands 210 higher, at about 430, while row 8 stays level at
    // 912.
    const y = 640 + row * 34 - (1 - share) * Math.min(1, aside * aside * 2.4) * 210
    // The discs go from large to small, each covering the middle of the one before. This leaves
    // bands that alternate between the gradient and the flat pale colour.
    for (const [ring, size] of [1, 0.76, 0.52, 0.28].entries()) {
      const crest = disc(x, y + r, r * size)
      fill(g, crest, ring % 2 ? colors[0] : down(g, y, y + 2 * r, [...colors]))
      stroke(g, crest, alpha('#FFF3D0', ring ? 0.35 : 0.85), ring ? 1 : 2)
    }
  }
}

fixed('popup/bg_guideinfo', 2000, 900, (g, w, h) => {
  const [x, y] = teacher
  paintSky(g, w, h, ['#040A2A', '#0F2C78', '#2C74C4', '#B8ECF4'], 29)
  // Glow, rays and rings share the teacher's point as their centre, and the dip in the waves
  // follows its x, so moving `teacher` moves them together.
  g.fillStyle = around(g, x, y, 60, 860, ['rgba(255,224,160,.55)', 'rgba(110,190,240,.24)', 'rgba(60,120,220,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 200, to: 1400, count: 40, color: '#FFF0C4', opacity: 0.17 })
  paintRings(g, x, y, 430, 0.4)
  const stone = down(g, -200, 0, ['#1E4A9C', '#5AA0D8'])
  // The peaks stand on 640, where the first row of water begins at its lowest, so the waves
  // painted later cover their feet.
  for (const [place, scale] of [
    [150, 1.1],
    [860, 1],
    [1240, 1.3],
    [1640, 1],
  ] as const)
    paintLand(g, 'peaks', place, 640, scale, stone, alpha('#E4FAFF', 0.4))
  // Far rows come first, so that the larger near ones overlap them.
  for (let row = 0; row < 9; row++) paintWaves(g, w, row)
  paintShade(g, w, 150, 0, 0.7)
})

/**
 * The keys become part of the picture names and also choose the numeral, so they must be whole
 * numbers that `numerals` has an entry for.
 */
const chapters = {
  1: { name: '公共牌', hero: 13 },
  2: { name: '构筑卡', hero: 52 },
  3: { name: '主属性', hero: 57 },
} as const
/**
 * Chapters count from 1; the entry at 0 only shifts the others so that the id can be the index.
 */
const numerals = ['', '壹', '贰', '叁']

/** A chapter in the row of all: who teaches it, and its name. */
for (const [id, { name, hero }] of Object.entries(chapters)) {
  // Each chapter gives two pictures, such as guide_tab_1_normal and guide_tab_1_selected, alike in
  // layout and different in colour.
  for (const isOpen of [false, true]) {
    fixed(`guidescene/battle_guide/guide_tab_${id}_${isOpen ? 'selected' : 'normal'}`, 194, 92, (g, _w, h) => {
      face(g, hero, 46, h / 2, 33, isOpen ? '#FFF3CF' : '#8694B6')
      const style = { size: 28, weight: 900, font: serif, outlineWidth: 2.5, outline: isOpen ? '#4A2206' : '#0A0D1E' }
      // Object.entries hands out ids as strings, hence the Number. The size after the spread
      // replaces the 28 that the name below keeps.
      letter(g, numerals[Number(id)]!, 92, 27, { ...style, size: 18, color: isOpen ? '#FFE7A6' : '#8694B6' })
      letter(g, name, 92, 56, { ...style, color: isOpen ? ['#FFFFFF', '#FFF3CF'] : '#B9C6E6' })
    })
  }
}
/**
 * The rim of `a` has the ring colour of the open tabs, that of `b` the ring colour of the closed
 * ones.
 */
const grounds = {
  a: { colors: ['#E8A23C', '#A8601C', '#6A3212'], line: '#FFF3CF' },
  b: { colors: ['#2A4084', '#17265C', '#0E1740'], line: alpha('#8694B6', 0.7) },
}
for (const [name, { colors, line }] of Object.entries(grounds)) {
  nineSlice(`guidescene/battle_guide/bg_z_db_${name}`, 194, 92, 20, (g, w, h) => {
    const shape = plate(3, 3, w - 6, h - 6, 12)
    withShadow(g, 'rgba(2,4,20,.7)', 8, 3, () => fill(g, shape, '#0A0D1E'))
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.panel, 5)
    stroke(g, shape, line, 2)
  })
}

/**
 * `as const` makes this a pair, which lets it be spread into the two size arguments of `fixed`.
 */
const info = [560, 214] as const

/**
 * Whatever `draw` paints is clipped to the frame, and the rim is stroked last, over its cut edges.
 * This is not the paintScene from the openings kit that guidePieces uses.
 */
function paintScene(g: Pen, w: number, h: number, colors: string[], draw: () => void): void {
  const frame = plate(3, 3, w - 6, h - 6, 12)
  inside(g, frame, () => {
    g.fillStyle = down(g, 0, h, colors)
    g.fillRect(0, 0, w, h)
    // The rays reach 392 at a width of 560, past the corners, which are about 300 from the middle.
    paintRays(g, w / 2, h / 2, { from: 20, to: w * 0.7, count: 28, color: '#FFF3CF', opacity: 0.22 })
    draw()
  })
  stroke(g, frame, outline.panel, 6)
  stroke(g, frame, wire(g, 0, h), 2.6)
}

/** What a lesson is about, at a glance. */
fixed('guide/guideinfo_1', ...info, (g, w, h) =>
  paintScene(g, w, h, ['#14307C', '#3A6AD0'], () => {
    // The two cards overlap by about 33, so the order matters: the glowing 6 has to come second to
    // lie on top.
    sharedCard(g, 100, 107, 0.8, [78, 4, 8], { angle: -0.08 })
    sharedCard(g, 190, 107, 0.8, [78, 1, 6], { angle: 0.06, glow: '#FFCB5B' })
    arrow(g, [268, 107], [362, 107], { width: 18 })
    face(g, 100037, 448, 107, 72, '#FF5A6E')
    blow(g, '-4', 400, 56, 38)
  }),
)
fixed('guide/guideinfo_2', ...info, (g, w, h) =>
  paintScene(g, w, h, ['#3A1A5C', '#A04A5C'], () => {
    pile(g, 70, 102, 0.6, true)
    arrow(g, [132, 107], [184, 107], { width: 14 })
    ownCard(g, 252, 110, 0.78, 305, { angle: -0.05 })
    ownCard(g, 364, 107, 0.78, 205)
    ownCard(g, 480, 106, 0.92, 134, { angle: 0.04, glow: '#FFCB5B' })
  }),
)
fixed('guide/guideinfo_3', ...info, (g, w, h) =>
  paintScene(g, w, h, ['#0C4A58', '#2A9C8C'], () => {
    ownCard(g, 92, 107, 0.86, 205, { glow: '#FFCB5B' })
    arrow(g, [172, 107], [236, 107], { width: 16, tone: 'green' })
    face(g, 57, 322, 107, 72, '#71FFB4')
    // A medal paints from its corner: 418 plus half of 112 puts its middle at 474, right above the
    // number.
    at(g, 418, 40, 1, () => medal('wingfoot', tones.green)(g, 112, 112))
    number(g, '5 → 8', 474, 176, 40, goldText)
  }),
)

/** The great gate into a battle: a gold plate between wings of light. */
fixed('guide/start', 660, 190, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  g.save()
  g.translate(x, y)
  mirrored(g, () => {
    // Feathers are drawn for the right side only, round an origin in the middle of the gate. They
    // shorten from 318 to 254 and start at 210, where the plate, which reaches 250, later hides
    // their roots.
    for (let i = 0; i < 5; i++) {
      const [far, rise] = [318 - i * 16, -58 + i * 25]
      const feather = new Path2D(
        `M210 ${rise * 0.4 - 12}Q${far - 40} ${rise - 16} ${far} ${rise - 8}Q${far - 30} ${rise + 22} 210 ${rise * 0.4 + 20}Z`,
      )
      stroke(g, feather, '#1B0F0A', 6)
      fill(g, feather, across(g, 210, 0, far, 0, ['#B06A1E', '#FFD88C', '#FFFBEA']))
    }
  })
  // The plate is placed from the corner of the picture, so the shift to the middle must end first.
  g.restore()
  at(g, x - 250, y - 56, 1, () => {
    // This plate is there for its glow; the button, a little larger, is painted over it.
    withShadow(g, 'rgba(255,200,90,.8)', 24, 0, () => fill(g, plate(2, 2, 496, 108, 18), '#5A2C08'))
    paintButton(g, 500, 112, buttonColors.primary!)
  })
})

/** Before the feet of the teacher. */
fixed('guide/clouds', 2100, 300, (g, w, h) => {
  // The edge has the same cream as the crests of the flood, and the bank is 100 wider than that
  // background.
  paintClouds(g, w, h, { y: 90, colors: ['#5AA8E4', '#1C4AA4', '#0A1B58'], size: 1.05, seed: 15, edge: '#FFF3D0' })
})

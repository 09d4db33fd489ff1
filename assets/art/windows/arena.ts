// The arena: its walls in the evening, the stones over which cards float, the cup and the lives of a run.

import { paintRays, paintRings, paintSky, paintVignette } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  bead,
  down,
  fill,
  inside,
  mirrored,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { letter, serif } from '#assets/art/core/lettering'
import { outline, quality } from '#assets/art/core/palette'
import { paintLaurel } from '#assets/art/kit/emblems'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

/** The wall is round and the viewer stands in it: where a place on it is seen. Angle from the middle, height 0 to 0.5. */
const horizon = 400
/**
 * Perspective by division: the larger the depth, the closer a point moves to the middle and to the
 * horizon. The foot of the wall (height 0) is seen at y 472 straight ahead, where depth is 1.62,
 * but at about 558 at angle 1.45, where depth is 0.74. Height 0.13 is eye level and lies on the
 * horizon at every angle. Depth must stay above zero, which holds up to an angle of about 2.24.
 */
function seen(angle: number, height: number): [x: number, y: number] {
  const depth = Math.cos(angle) + 0.62
  return [1000 + (900 * Math.sin(angle)) / depth, horizon - (900 * (height - 0.13)) / depth]
}
/**
 * At this angle x comes to about 2207, beyond the right edge of a picture 2000 wide, and the left
 * side mirrors it, so the wall's ends are out of view.
 */
const maxAngle = 1.45
const wallSteps = 60

/**
 * Runs along the upper edge from left to right and back along the lower one. Walking both in the
 * same direction would make the outline cross itself.
 */
function band(low: number, high: number): Path2D {
  const path = new Path2D()
  for (let i = 0; i <= wallSteps; i++) path.lineTo(...seen(-maxAngle + (2 * maxAngle * i) / wallSteps, high))
  for (let i = wallSteps; i >= 0; i--) path.lineTo(...seen(-maxAngle + (2 * maxAngle * i) / wallSteps, low))
  path.closePath()
  return path
}

/**
 * Left open on purpose of its two uses: stroked, it is a line along a ledge, and paintArena
 * continues it into the outline of the sand.
 */
function rim(height: number): Path2D {
  const path = new Path2D()
  for (let i = 0; i <= wallSteps; i++) path.lineTo(...seen(-maxAngle + (2 * maxAngle * i) / wallSteps, height))
  return path
}

/** An opening with a round top. */
function arch(angle: number, half: number, low: number, high: number): Path2D {
  const path = new Path2D()
  // The curve starts 0.9 of the half width below the top, so its crown lands exactly on high: with
  // high 0.265 and half 0.043 it springs at about 0.226. Each point goes through seen, which makes
  // the outer arches lean and stretch with the wall.
  const spring = high - half * 0.9
  path.lineTo(...seen(angle - half, low))
  for (let i = 0; i <= 12; i++) {
    const turn = Math.PI * (1 - i / 12)
    path.lineTo(...seen(angle + half * Math.cos(turn), spring + half * 0.9 * Math.sin(turn)))
  }
  path.lineTo(...seen(angle + half, low))
  path.closePath()
  return path
}

function paintWall(g: Pen): void {
  // All parts of the wall share this light, centred on the sun behind it, so openings and ledges
  // darken together towards the sides.
  const lit = (near: string, far: string) => around(g, 1000, 260, 60, 1100, [near, far, '#0E1440'])
  fill(g, band(0, 0.5), lit('#B07AA8', '#3A3A8E'))
  for (const [low, high, half] of [
    [0.1, 0.265, 0.043],
    [0.3, 0.43, 0.036],
  ] as const) {
    // Twenty-nine openings a row. The outermost, at 1.456, fall outside the picture, so the rows
    // show no end.
    for (let i = -14; i <= 14; i++) {
      const opening = arch(i * 0.104, half, low, high)
      // The foot of this very opening in picture units. The glow is measured up from it, because
      // the wall's curve puts every opening at another height.
      const [, y] = seen(i * 0.104, low)
      fill(g, opening, down(g, y - 110, y, ['#10123A', '#3A1E4E', '#E8924A']))
      stroke(g, opening, alpha('#FFE2A6', 0.4), 1.4)
    }
  }
  // The ledges fill the heights that the rows of openings leave free: 0.275 to 0.292 between the
  // two rows, 0.445 and up above them, and up to 0.085 below them.
  for (const [low, high] of [
    [0.275, 0.292],
    [0.445, 0.5],
    [0.0, 0.085],
  ] as const) {
    fill(g, band(low, high), lit('#D89AA8', '#4A4AA2'))
    stroke(g, rim(high), alpha('#FFE2A6', 0.75), 2)
  }
}

/**
 * Painted from back to front, with the dusk laid over everything but the vignette. A dusk of 0
 * leaves the scene as it is; 0.55 dims it so that something bright can stand before it.
 */
function paintArena(g: Pen, w: number, h: number, dusk: number): void {
  paintSky(g, w, h, ['#0A0B2A', '#2A2470', '#7A4A9A', '#F0A070'], 33)
  paintRays(g, w / 2, 250, { from: 120, to: 1200, count: 40, color: '#FFE2A6', opacity: 0.34 })
  g.fillStyle = around(g, w / 2, 230, 0, 620, ['#FFE9B0', alpha('#FFB060', 0.6), alpha('#C0608A', 0)])
  g.fillRect(0, 0, w, h)
  paintWall(g)
  // The rim ends at the right, so the outline must go on to the lower right corner first and then
  // to the left. Both corners lie 100 outside the picture, which keeps the closing edges out of
  // sight.
  const sand = new Path2D(rim(0))
  sand.lineTo(2100, h)
  sand.lineTo(-100, h)
  sand.closePath()
  fill(g, sand, around(g, w / 2, 560, 40, 1000, ['#F0B878', '#A8607A', '#3A2A6A', '#12123A']))
  at(g, w / 2, 640, 1, () => {
    // Squashing the rings lays them flat on the sand: a reach of 700 becomes 168, so around y 640
    // they begin at about 472, just where the wall meets the sand in the middle.
    g.scale(1, 0.24)
    paintRings(g, 0, 0, 700, 0.6)
  })
  g.fillStyle = alpha('#0C0E38', dusk)
  g.fillRect(0, 0, w, h)
  paintVignette(g, w, h, 0.62)
}
fixed('popup/bg_battle', 2000, 900, (g, w, h) => paintArena(g, w, h, 0))
/** Here the cup brings its own sun. */
fixed('popup/bg_ladderMath', 2000, 900, (g, w, h) => paintArena(g, w, h, 0.55))

/**
 * Each metal runs light, main, dark; paintCup takes them apart in that order.
 */
const wood = ['#FFE2C0', '#B9794A', '#6A3A1C'] as const
const copper = ['#FFF0DC', '#E09A52', '#7A3E16'] as const
const silver = ['#FFFFFF', '#C6D3EE', '#5C6A96'] as const
const gold = ['#FFFBEA', '#FFD060', '#B4661C'] as const
const crystal = ['#FFFFFF', '#9FE8FF', '#2A86B8'] as const
const starlight = ['#FFFFFF', '#C9A4FF', '#5A3AC0'] as const
/** What the cups are made of, by wins. */
const metals = [
  ...[wood, silver, copper, copper, copper],
  ...[silver, silver, silver, gold, gold],
  ...[crystal, starlight, gold],
]

/** The light in which a card floats, in the colour of its quality. */
for (let n = 1; n <= 5; n++) {
  const { main } = quality(n)
  fixed(`arena/beam_${n}`, 460, 520, (g, w, h) => {
    // A beam stands on a foot of twice half and opens to twice wide at the top, where it fades
    // out. Its lower edge is half an ellipse flattened by 0.16, the same factor as the pool of
    // light below, so that both seem to lie on one floor.
    const ray = (half: number, wide: number, opacity: number) => {
      const shape = new Path2D(
        `M${w / 2 - half} ${h - 44}L${w / 2 - wide} 0H${w / 2 + wide}L${w / 2 + half} ${h - 44}a${half} ${half * 0.16} 0 0 1 ${-2 * half} 0Z`,
      )
      fill(g, shape, down(g, 0, h - 44, [alpha(main, 0), alpha(main, opacity * 0.6), alpha('#FFFFFF', opacity)]))
    }
    ray(150, 220, 0.3)
    ray(110, 150, 0.34)
    // Comes after the beams, since they are drawn in unmoved coordinates. Under the flattening the
    // round gradient of 215 becomes a pool about 34 high on either side of its middle, which still
    // fits into the 44 left below.
    g.translate(w / 2, h - 44)
    g.scale(1, 0.16)
    g.fillStyle = around(g, 0, 0, 0, 215, ['#FFFFFF', alpha(main, 0.85), alpha(main, 0)])
    g.fillRect(-230, -260, 460, 520)
  })
}

/** The stone below a card tells what the card does; the chosen one is gilt. */
for (const chosen of [true, false]) {
  fixed(`arena/stone${chosen ? '_on' : ''}`, 420, 164, (g, w, h) => {
    // The upper face is centred on y 34, the top edge of the front, and is painted last so that it
    // covers that edge.
    const top = new Path2D()
    top.ellipse(w / 2, 34, 176, 22, 0, 0, Math.PI * 2)
    const face = plate(14, 34, w - 28, h - 48, 16)
    withShadow(g, chosen ? '#FFC046' : 'rgba(2,4,14,.8)', chosen ? 14 : 12, chosen ? 0 : 6, () =>
      fill(g, face, '#0B1230'),
    )
    fill(g, face, down(g, 34, h, chosen ? ['#5A4A3E', '#2E2A52', '#141A44'] : ['#33488E', '#1A2760', '#0D1538']))
    stroke(g, face, outline.panel, 6)
    stroke(g, face, chosen ? '#FFE7B0' : wire(g, 34, h), chosen ? 3.6 : 2.6)
    stroke(g, plate(21, 41, w - 42, h - 62, 14), alpha('#FFD88C', 0.3))
    fill(
      g,
      top,
      across(g, 30, 0, w - 30, 0, chosen ? ['#C57A22', '#FFF0B8', '#C57A22'] : ['#22336A', '#8FA8F0', '#22336A']),
    )
    stroke(g, top, outline.panel, 5)
    stroke(g, top, chosen ? '#FFF3CF' : '#E0B062', 2.4)
  })
}

/** A place of the deck that waits for its card; its number stands on it. */
fixed('arena/place', 154, 210, (g, w, h) => {
  const shape = plate(5, 5, w - 10, h - 10, 11)
  fill(g, shape, down(g, 0, h, ['rgba(5,9,26,.75)', 'rgba(20,32,84,.75)']))
  paintRings(g, w / 2, h / 2, 58, 0.22)
  stroke(g, shape, alpha('#FFD88C', 0.45), 1.6)
})
/** The light round the place that is filled next. */
fixed('arena/next', 190, 246, (g, w, h) => {
  const shape = plate(23, 23, w - 46, h - 46, 11)
  withShadow(g, '#FFC046', 16, 0, () => stroke(g, shape, '#FFC046', 4))
  stroke(g, shape, '#FFF0C4', 2.6)
})

/** Lives of a run: three defeats end it. */
const heartShape = 'M0 31C-42 4-38-31-16-31C-6-31 0-23 0-16C0-23 6-31 16-31C38-31 42 4 0 31Z'
for (const left of [true, false]) {
  // Number 1 is the whole, glowing heart; number 2 is the grey one with a crack.
  fixed(`popup/arena/bg_tiaozhanchishu_0${left ? 1 : 2}`, 84, 84, (g, w) => {
    const heart = new Path2D(heartShape)
    g.translate(w / 2, w / 2)
    g.lineJoin = 'round'
    // The broad stroke goes under the fill, which hides its inner half and leaves a rim of about
    // 4.5.
    if (left) withShadow(g, '#FF5A6E', 10, 0, () => stroke(g, heart, '#3A0A14', 9))
    else stroke(g, heart, outline.tile, 9)
    fill(g, heart, down(g, -31, 31, left ? ['#FFB0A0', '#F0455A', '#9A1434'] : ['#2A3152', '#141A36']))
    stroke(g, heart, left ? '#FFE7B0' : '#69748F', 2)
    if (!left) stroke(g, new Path2D('M0-18L-8-4L6 6L-4 16L0 31'), '#69748F', 2.6)
    if (left)
      fill(g, new Path2D('M-27-12C-27-22-21-25-15-25C-21-20-23-16-23-8C-25-8-27-9-27-12Z'), alpha('#FFFFFF', 0.75))
  })
}

/** The cup of a run, as large as the ladder's emblem; its wins are engraved. */
function paintCup(g: Pen, wins: number): void {
  // The list has an entry for 0 to 12 wins and more wins keep the last one: 0 is wood, 7 silver,
  // 15 gold. The engraved number is not capped.
  const [light, main, dark] = metals[Math.min(wins, metals.length - 1)]!
  const deep = '#2A1408'
  const bowl = new Path2D('M-104-128H104C104-34 72 30 0 48C-72 30-104-34-104-128Z')
  const stem = new Path2D('M-15 40C-10 62-12 76-30 92H30C12 76 10 62 15 40Z')
  const foot = new Path2D('M-46 90H46L62 122H-62Z')
  // One gradient over the full width of the bowl serves stem and foot too, so the bright streak
  // runs straight down through all three.
  const across5 = across(g, -104, 0, 104, 0, [dark, main, light, main, dark])
  mirrored(g, () => paintLaurel(g))
  for (const [color, width] of [
    [deep, 30],
    [dark, 20],
    [main, 13],
    [light, 4],
  ] as const) {
    // The same curve stroked four times, each time narrower, gives a round handle: edge, dark
    // side, body and highlight. It is drawn before the bowl, which then lies over the joints.
    g.lineCap = 'round'
    mirrored(g, () => stroke(g, new Path2D('M98-104C164-122 160-20 66 8'), color, width))
  }
  // The order matters: each part covers the outline of the one before where they overlap, so the
  // bowl comes last.
  for (const part of [stem, foot, bowl]) {
    withShadow(g, 'rgba(4,6,20,.6)', 14, 6, () => stroke(g, part, deep, 12))
    fill(g, part, across5)
  }
  inside(g, bowl, () => {
    paintRays(g, 0, -40, { from: 10, to: 170, count: 20, color: '#FFFFFF', opacity: 0.35 })
    g.fillStyle = down(g, -20, 50, [alpha(deep, 0), alpha(deep, 0.5)])
    g.fillRect(-110, -20, 220, 80)
  })
  // The dark opening covers the bowl's straight upper edge at y -128, so it has to follow the
  // bowl.
  const lip = new Path2D()
  lip.ellipse(0, -128, 108, 17, 0, 0, Math.PI * 2)
  stroke(g, lip, deep, 12)
  fill(g, lip, down(g, -145, -111, [dark, deep]))
  stroke(g, lip, across(g, -108, 0, 108, 0, [main, '#FFFFFF', light, main]), 6)
  bead(g, 0, 66, 12)
  letter(g, String(wins), 0, -42, {
    size: 104,
    weight: 900,
    font: serif,
    align: 'center',
    color: ['#FFFFFF', '#FFF0C4', '#F0B95C'],
    outline: deep,
    outlineWidth: 7,
  })
}
family(/^arena_cup\/(\d+)$/, match => ({
  w: 440,
  h: 440,
  paint: (g, w, h) => {
    g.translate(w / 2, h / 2 + 8)
    g.lineJoin = 'round'
    paintCup(g, Number(match[1]))
  },
}))

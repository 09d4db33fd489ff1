// The beginner's road: nine altars above the clouds, each a lesson.

import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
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
import { headOf, Pose, paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

fixed('popup/bg_challenge', 2000, 900, (g, w, h) => {
  // Everything is layered from far to near. The first bank of clouds, at 520, has to follow the
  // peaks and buildings, because it hides where they end at 520 and 530; each later bank is lower,
  // larger and darker.
  paintSky(g, w, h, ['#071034', '#1B3C8C', '#4F8FD0', '#FFE0A8'], 41)
  paintRays(g, 900, 470, { from: 130, to: 1300, count: 36, color: '#FFF0C4', opacity: 0.16 })
  paintRings(g, 900, 470, 330, 0.3)
  paintSun(g, 900, 470, 140, ['#FFF9E4', '#FFE4AC', '#F6BE80'])
  const far = down(g, -200, 0, ['#3E6CBC', '#9CC0E4'])
  for (const [x, scale] of [
    [160, 1],
    [480, 0.8],
    [1020, 0.9],
    [1320, 1.2],
  ] as const)
    paintLand(g, 'peaks', x, 520, scale, far)
  const near = down(g, -180, 0, ['#2A4CA4', '#6E9AD8'])
  paintLand(g, 'temple', 300, 530, 0.9, near, alpha('#FFF0C4', 0.7))
  paintLand(g, 'pagoda', 700, 530, 0.8, near, alpha('#FFF0C4', 0.7))
  paintClouds(g, w, h, { y: 520, colors: ['#E4EEFF', '#8CB0EA', '#3A62B8'], size: 0.7, seed: 9, edge: '#FFF3D0' })
  paintClouds(g, w, h, { y: 660, colors: ['#8EB0EE', '#3C62BC', '#16307C'], size: 1, seed: 27 })
  paintClouds(g, w, h, { y: 800, colors: ['#4468C0', '#1C3684', '#0B1746'], size: 1.15, seed: 4 })
  paintShade(g, w, 200, 0, 0.6)
})

/**
 * Nine stages at 190 make a picture 1710 wide. Each stands in the middle of its share, the first
 * at x 95 and the last at 1615.
 */
const stageCount = 9
const stageDistance = 190
/** Where the road runs below the tops of its stages, which lie by turns at -158 and -424. */
const heights = [340, 606]
/**
 * Counted from the lower edge of this picture, the heights 340 and 606 are -420 and -154, four
 * below the tops of the stages. Change the three numbers together.
 */
const roadHeight = 760

function road(): Path2D {
  const path = new Path2D()
  // Even stages take the upper height and odd ones the lower: stage 0 is at 95, 340 and stage 1 at
  // 285, 606.
  const at = (i: number) => [stageDistance * (i + 0.5), heights[i % 2]!] as const
  path.moveTo(...at(0))
  for (let i = 1; i < stageCount; i++) {
    const [[x0, y0], [x, y]] = [at(i - 1), at(i)]
    // Both control points lie level with their own stage, so the road passes through each stage
    // horizontally and adjoining pieces meet without a kink. Since 120 is more than half of 190,
    // the stretch between is steep.
    path.bezierCurveTo(x0 + 120, y0, x - 120, y, x, y)
  }
  return path
}

const stones = {
  road: { edge: '#5A6CA6', face: ['#A9BCE4', '#7488BE'], joint: 'rgba(40,56,110,.55)', side: '#22336E', glow: '' },
  road_lit: {
    edge: '#B06A1E',
    face: ['#FFF6D4', '#FFD27A'],
    joint: 'rgba(176,106,30,.6)',
    side: '#7A3E12',
    glow: '#FFC95A',
  },
}
// Both versions trace the same path at the same size, so the lit road fits exactly over the plain
// one.
for (const [name, { edge, face, joint, side, glow }] of Object.entries(stones)) {
  fixed(`challenge/${name}`, stageDistance * stageCount, roadHeight, (g, _w, h) => {
    const path = road()
    // Draws the same road further down and puts g back. At 26 it is the shadow on the clouds, at
    // 13 the thickness of the stones; both must come before the surface that covers them.
    const lower = (dy: number, draw: () => void) => {
      g.save()
      g.translate(0, dy)
      draw()
      g.restore()
    }
    lower(26, () => stroke(g, path, 'rgba(8,16,60,.35)', 60))
    lower(13, () => stroke(g, path, side, 54))
    if (glow) withShadow(g, glow, 26, 0, () => stroke(g, path, glow, 52))
    // From here each stroke is narrower than the last, 58, 53, 47 and 43, and what stays visible
    // of each is a rim of 2 to 3 on either side.
    stroke(g, path, '#1B0F0A', 58)
    stroke(g, path, glow ? '#FFF3CF' : '#D8C08A', 53)
    stroke(g, path, edge, 47)
    stroke(g, path, down(g, 0, h, face), 43)
    g.setLineDash([3, 31])
    stroke(g, path, joint, 43)
    g.setLineDash([])
    stroke(g, path, joint, 1.5)
  })
}

type State = 'passed' | 'open' | 'locked'
/**
 * Record demands an entry for every State, so a new state without colours does not compile. The
 * names also become part of the picture names below.
 */
const altars: Record<State, { top: string[]; side: string[]; ring: string }> = {
  passed: { top: ['#FFF6DC', '#F0C878'], side: ['#C88A3C', '#6A3A16'], ring: '#B06A1E' },
  open: { top: ['#FFFDF2', '#FFDC8C'], side: ['#E8A23C', '#8A4A16'], ring: '#C9781E' },
  locked: { top: ['#B4C4E8', '#7C90C4'], side: ['#4C60A0', '#1E2C66'], ring: '#4C60A0' },
}
for (const [state, { top, side, ring }] of Object.entries(altars)) {
  fixed(`challenge/altar_${state}`, 240, 130, (g, w) => {
    const c = w / 2
    const oval = (y: number, rx: number, ry: number) => {
      const path = new Path2D()
      path.ellipse(c, y, rx, ry, 0, 0, Math.PI * 2)
      return path
    }
    // The lower, wider step comes first and the upper one is painted over it. The lower reaches
    // down to 66 + 20 + 34 = 120 of the 130 available.
    for (const [y, rx, ry, thick] of [
      [66, 100, 34, 20],
      [50, 80, 26, 14],
    ] as const) {
      const body = new Path2D()
      body.moveTo(c - rx, y)
      // Counterclockwise from the left end to the right passes through the bottom, as y grows
      // downwards. The outline is thus the front half of the step; its top is the oval painted
      // over it afterwards.
      body.ellipse(c, y + thick, rx, ry, 0, Math.PI, 0, true)
      body.lineTo(c + rx, y)
      body.closePath()
      g.lineJoin = 'round'
      stroke(g, body, '#1B0F0A', 6)
      fill(g, body, across(g, c - rx, 0, c + rx, 0, [side[0]!, side[1]!, side[0]!, side[1]!]))
      stroke(g, oval(y, rx, ry), '#1B0F0A', 6)
      fill(g, oval(y, rx, ry), down(g, y - ry, y + ry, top))
      stroke(g, oval(y, rx, ry), '#FFF3CF', 2)
      stroke(g, oval(y, rx - 10, ry - 5), alpha(ring, 0.7), 1.6)
    }
  })
}

/** The ring round whoever teaches this lesson. */
for (const [state, colors] of Object.entries({
  passed: ['#FFF3CF', '#F0B95C', '#8A5A2C', '#E0B062'],
  open: ['#FFFDF0', '#FFD88C', '#C9781E', '#FFE7A6'],
  locked: ['#C6D3EE', '#7C8CBC', '#3E4E88', '#8C9CCC'],
})) {
  fixed(`challenge/ring_${state}`, 176, 176, (g, w) => {
    const c = w / 2
    // This dark ring spans radii 64 to 80. The coloured one, 11 wide, covers 66.5 to 77.5, and the
    // two thin lines lie right on its edges.
    withShadow(g, 'rgba(4,8,34,.8)', 12, 5, () => stroke(g, disc(c, c, 72), '#1B0F0A', 16))
    stroke(g, disc(c, c, 72), across(g, 20, 20, w - 20, w - 20, colors), 11)
    stroke(g, disc(c, c, 66.5), alpha('#1B0F0A', 0.8), 1.6)
    stroke(g, disc(c, c, 78), alpha('#FFFFFF', 0.35), 1.2)
  })
}

/** Behind the lesson that can be taken now. */
fixed('challenge/open', 420, 420, (g, w) => {
  const c = w / 2
  // The glow reaches zero at half the width, so the corners stay empty and no square is seen.
  g.fillStyle = around(g, c, c, 60, c, ['rgba(255,232,160,.95)', 'rgba(255,200,96,.4)', 'rgba(255,190,80,0)'])
  g.fillRect(0, 0, w, w)
  paintRays(g, c, c, { from: 70, to: c, count: 20, color: '#FFFBEA', opacity: 0.8 })
})

/** The number of a lesson on the upper edge of its ring. */
for (const on of [true, false]) {
  fixed(`challenge/number_${on ? 'on' : 'off'}`, 64, 52, (g, w) => {
    const shape = new Path2D(`M6 6H${w - 6}L${w - 10} 30 ${w / 2} 46 10 30Z`)
    g.lineJoin = 'round'
    withShadow(g, 'rgba(4,8,34,.8)', 6, 3, () => stroke(g, shape, '#1B0F0A', 8))
    fill(g, shape, down(g, 0, 48, on ? ['#3A5FD0', '#16246C'] : ['#6E7EA8', '#2E3A66']))
    stroke(g, shape, on ? '#FFD88C' : '#B4C0DC', 2.6)
  })
}
fixed('challenge/lock', 70, 70, (g, w) =>
  glyph(g, 'padlock', w / 2, w / 2, 58, { fill: ['#FFFFFF', '#B9C8EC'], under: '#0C1434', underWidth: 40 }),
)

/** Who fights whom: two skies that meet in a flash. */
const w = 540
/**
 * Shared by the skies and by the flash over them: both pictures need the same size and frame to
 * line up when the fighters stand between them.
 */
const h = 290
fixed('challenge/versus', w, h, (g: Pen) => {
  const frame = plate(4, 4, w - 8, h - 8, 12)
  inside(g, frame, () => {
    for (const [left, colors, light] of [
      [true, ['#16307C', '#3E7CE0', '#A9D0FF'], '#CFE6FF'],
      [false, ['#4A1022', '#B83A3C', '#FFB07A'], '#FFD2A8'],
    ] as const) {
      // Both halves use the same slanted edge, from x 304 at the top to 236 at the bottom, so they
      // meet without a gap.
      const side = new Path2D(
        left ? `M0 0H${w / 2 + 34}L${w / 2 - 34} ${h}H0Z` : `M${w} 0H${w / 2 + 34}L${w / 2 - 34} ${h}H${w}Z`,
      )
      inside(g, side, () => {
        const x = left ? 150 : w - 150
        g.fillStyle = down(g, 0, h, [...colors])
        g.fillRect(0, 0, w, h)
        paintRays(g, x, 140, { from: 60, to: 380, count: 24, color: light, opacity: 0.34 })
        fill(g, disc(x, 140, 106), down(g, 34, 246, left ? ['#FFFBEA', '#FFDF9C', '#F0B060'] : ['#8C1A2E', '#3A0A1C']))
        stroke(g, disc(x, 140, 106), '#FFF3CF', 2.4)
      })
    }
  })
})
/** Over the fighters: the flash, and the frame. */
fixed('challenge/versus_front', w, h, (g: Pen) => {
  const frame = plate(4, 4, w - 8, h - 8, 12)
  inside(g, frame, () => {
    g.fillStyle = down(g, h - 80, h, ['rgba(8,14,48,0)', 'rgba(8,14,48,.92)'])
    g.fillRect(0, h - 80, w, 80)
    // Follows the slanted seam of the two skies, with a jag in the middle. It starts and ends 4
    // outside the picture, so its blunt ends are cut off.
    const flash = new Path2D(`M${w / 2 + 36} -4L${w / 2 + 4} 118 ${w / 2 + 24} 136 ${w / 2 - 36} ${h + 4}`)
    g.lineJoin = 'miter'
    withShadow(g, '#FFC24A', 18, 0, () => stroke(g, flash, '#FFE9B0', 9))
    stroke(g, flash, '#FFFDF2', 4)
  })
  // Stroked after the clipping has ended; inside it, the outer half of the line would be lost.
  stroke(g, frame, '#1B0F0A', 6)
  stroke(g, frame, wire(g, 0, h), 2.6)
})
/** Looks to the middle; cut where the picture ends. */
family(/^challenge\/(own|enemy)\/(\d+)$/, match => ({
  w: 288,
  h: 284,
  paint: (g: Pen, width: number, height: number) => {
    const id = Number(match[2])
    const { hero, seed, style } = portrait(thing('hero', id), id)
    const { top } = headOf(hero.force, seed, style)
    // A tall figure is shrunk so that its top comes to 146 at most; a small one grows no more than
    // 1.3 times. A top of 130 gives about 1.12, a top of 100 gives 1.3.
    const scale = Math.min(1.3, 146 / top)
    // Begins 20 above the picture, so the upper corners, rounded by 12, are out of sight and just
    // the lower ones show.
    inside(g, plate(0, -20, width, height + 18, 12), () => {
      g.translate(width / 2, 0)
      // Both sides are painted with the same yaw; ours is flipped to face the other way. The flip
      // comes after the move to the middle, so the figure stays centred.
      if (match[1] === 'own') g.scale(-1, 1)
      // The origin is lowered by the scaled top, which puts the top of every figure 12 below the
      // edge, whatever its size. Weapon, pose and yaw stand after the spread style because they
      // have to override it.
      paintFigure(g, 0, 12 + top * scale, scale, hero.force, seed, {
        ...style,
        weapon: undefined,
        pose: Pose.upright,
        yaw: -1,
      })
    })
  },
}))

/** Before the lower altars. */
fixed('challenge/clouds', 2000, 240, (g, w, h) => {
  paintClouds(g, w, h, { y: 50, colors: ['#7E9FE6', '#2E50AC', '#11246A'], size: 0.62, seed: 52 })
})

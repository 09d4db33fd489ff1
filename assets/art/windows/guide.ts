// The first lessons: a finger that points at one thing, a god who says why.

import { paintRays } from '#assets/art/backgrounds/scenery'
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
  rounded,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { forces } from '#assets/art/core/palette'
import { headOf, Pose, paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

/** A god's hand; its finger points down. */
fixed('guide/hand', 210, 214, (g, w, h) => {
  const skin = ['#FFEBD2', '#F3BE94', '#C77F5E']
  const ink = '#3A1622'
  g.lineJoin = 'round'
  // The pointing finger runs from y -96 to 0, so this puts its tip at the origin. Turn and scale
  // then work about the tip, which stays at 95, 200 in a picture of 210 by 214.
  g.translate(w / 2 - 10, h - 14)
  g.rotate(0.16)
  g.scale(1.18, 1.18)
  const parts = [
    rounded(-27, -112, 22, 56, 11),
    rounded(43, -92, 18, 40, 9),
    rounded(27, -94, 19, 48, 9.5),
    rounded(10, -96, 20, 54, 10),
    rounded(-12, -96, 23, 96, 11.5),
  ]
  const palm = new Path2D('M-22-118C-10-126 48-126 58-116 64-104 62-88 58-76L-10-72C-20-84-28-104-22-118Z')
  const cuff = plate(-28, -152, 92, 36, 7)
  // The wide ink goes under all parts before any of them is filled. The fills then hide its inner
  // half, and only one outline is left round the whole hand.
  withShadow(g, 'rgba(2,3,12,.9)', 14, 6, () => {
    for (const part of [...parts, palm, cuff]) stroke(g, part, ink, 8)
  })
  fill(g, palm, down(g, -120, -60, skin))
  for (const part of parts) {
    fill(g, part, down(g, -110, 0, skin))
    stroke(g, part, ink, 3)
  }
  // A second piece of palm without ink covers the upper ends of the fingers, whose thin outlines
  // would otherwise cut across the hand.
  fill(
    g,
    new Path2D('M-18-116C-4-122 44-122 54-114 58-104 58-98 57-92L-8-88C-16-96-20-108-18-116Z'),
    down(g, -120, -84, [skin[0]!, skin[1]!]),
  )
  fill(g, rounded(-8, -40, 5, 30, 2.5), 'rgba(255,255,255,.6)')
  fill(g, rounded(-6, -13, 12, 9, 4.5), '#FFF6EA')
  fill(g, cuff, across(g, -28, 0, 64, 0, ['#FFF3CF', '#F0B95C', '#9A5E26']))
  stroke(g, cuff, ink, 3)
  stroke(g, plate(-23, -147, 82, 26, 5), alpha('#FFF7DC', 0.8), 1.4)
  fill(g, disc(18, -134, 7), around(g, 16, -137, 0, 9, ['#FFFFFF', '#31C7FF', '#145A9E']))
  stroke(g, disc(18, -134, 7), ink, 2)
})

/** Round what the finger means. Its inside stays free. */
nineSlice('guide/frame', 120, 80, 38, (g, w, h) => {
  // There are only strokes here and no fill, which keeps the middle transparent. The inset of 18
  // leaves room for the glow of 16.
  const shape = plate(18, 18, w - 36, h - 36, 8)
  withShadow(g, 'rgba(255,192,70,.95)', 16, 0, () => stroke(g, shape, '#FFC046', 5))
  // All three strokes follow one path, so the order must go from wide to narrow: 5 over 8 leaves
  // 1.5 of dark rim on each side.
  stroke(g, shape, '#5A2C08', 8)
  stroke(g, shape, '#FFD88C', 5)
  stroke(g, shape, '#FFFBEA', 2.4)
})

/** What is said. Its tail is a picture of its own. */
nineSlice('guide/speech', 240, 150, 60, (g, w, h) => {
  const shape = plate(14, 12, w - 28, h - 28, 16)
  withShadow(g, 'rgba(2,3,12,.9)', 16, 6, () => fill(g, shape, '#0A0D1E'))
  fill(g, shape, down(g, 0, h, ['#3B57B4', '#1F3480', '#131F56']))
  inside(g, shape, () => {
    g.fillStyle = around(g, w / 2, 0, 0, w * 0.7, ['rgba(170,200,255,.28)', 'rgba(170,200,255,0)'])
    g.fillRect(0, 0, w, h)
  })
  stroke(g, shape, '#1B0F0A', 7)
  stroke(g, shape, wire(g, 10, h - 16), 3.4)
  stroke(g, plate(22, 20, w - 44, h - 44, 13), alpha('#FFD88C', 0.34), 1.2)
})

/** The god who speaks, before his sun: his head rises out of the ring. */
function paintSpeaker(g: Pen, w: number, h: number, r: number, id: number): void {
  const { hero, seed, style } = portrait(thing('hero', id), id)
  const force = forces[hero.force]
  const { top } = headOf(hero.force, seed, style)
  // Sizes are written for a radius of 112. The avatar with 56 gets 0.5, which makes its rim of 9 a
  // rim of 4.5.
  const k = r / 112
  const [x, y] = [w / 2, h / 2]
  const ring = disc(x, y, r)
  const gilt = wire(g, y - r, y + r)
  withShadow(g, force.light, 20 * k, 0, () => fill(g, ring, force.main))
  fill(g, ring, down(g, y - r, y + r, ['#FFFBEA', force.light, force.main]))
  paintRays(g, x, y, { from: 40 * k, to: r, count: 18, color: '#FFFFFF', opacity: 0.5 })
  stroke(g, ring, '#1B0F0A', 9 * k)
  stroke(g, ring, gilt, 5 * k)
  // The clip joins the upper half of the picture with the ring: above the middle the head may
  // leave the circle, below it the body is cut to the round.
  const free = new Path2D()
  free.rect(0, 0, w, y)
  free.addPath(ring)
  // The overrides follow the spread, or the hero's own weapon and pose would win. A top above
  // about 124 lowers the scale, so that tall heads still fit.
  inside(g, free, () =>
    paintFigure(g, x, y - 20 * k, Math.min(1.26, 156 / top) * k, hero.force, seed, {
      ...style,
      weapon: undefined,
      pose: Pose.upright,
    }),
  )
  // The lower arc is drawn again over the figure, which puts the ring in front of the body but
  // behind the head.
  const front = new Path2D()
  front.arc(x, y, r, 0.12, Math.PI - 0.12)
  stroke(g, front, '#1B0F0A', 9 * k)
  stroke(g, front, gilt, 5 * k)
}
const speakers = { guide_small_hero_: [260, 360, 112], 'avatar/': [140, 200, 56] } as const
// The cast holds because the pattern lets through just the two keys of `speakers`; a new prefix
// must be added to both. 'guide/avatar/13' gives 140 by 200, radius 56 and hero 13.
family(/^guide\/(guide_small_hero_|avatar\/)(\d+)$/, match => {
  const [w, h, r] = speakers[match[1] as keyof typeof speakers]
  return { w, h, paint: (g: Pen) => paintSpeaker(g, w, h, r, Number(match[2])) }
})

/** Leads from what is said to what is meant. */
fixed('guide/tail', 56, 40, (g, w) => {
  // The path stays open at the top: a fill closes it by itself, but the strokes draw no line
  // there. The fill repeats the lowest colour of the speech ground.
  const tail = new Path2D(`M5 4C14 10 22 20 ${w / 2} 36C34 20 42 10 ${w - 5} 4`)
  fill(g, tail, '#131F56')
  stroke(g, tail, '#1B0F0A', 7)
  stroke(g, tail, '#C08A48', 3)
})

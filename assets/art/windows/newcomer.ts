// A new player's hall: one stained-glass window for each god who comes with a level.

import { paintRays, paintShade } from '#assets/art/backgrounds/scenery'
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
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { fadeSides } from '#assets/art/core/layers'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { headOf, Pose, paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed, soft } from '#assets/art/kit/nineSlice'
import { arch } from '#assets/art/kit/openings'
import { tones, word } from '#assets/art/marks/looks'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

/**
 * Paints a hall at night and a stained-glass window for each quest in the table, with the
 * keystones, lights and names that go with it. A picture's name carries the quest, which leads to
 * a hero and five colours of glass: four from light to deep, and a jewel colour apart from them.
 * The window painter lays panes, figure, shade and frame over each other, and its layout depends
 * on whether the window is the wide, selected one. Quests in the two name patterns must also be
 * keys of the table.
 */
type Glass = [light: string, main: string, dark: string, deep: string, jewel: string]

/** By the quest that brings the god. */
const windows: Record<string, { hero: number; glass: Glass }> = {
  240: { hero: 10, glass: ['#FFE3A0', '#F2824A', '#B02A56', '#3A1048', '#2450D8'] },
  241: { hero: 19, glass: ['#D8FFE0', '#4CC494', '#14787A', '#082E48', '#F0C05A'] },
  242: { hero: 32, glass: ['#DCE0FF', '#8E86F0', '#4C3AB0', '#1A1250', '#4ACCD8'] },
  243: { hero: 43, glass: ['#FFF3BE', '#F6BC4C', '#3A7FD0', '#14307C', '#E8645A'] },
  244: { hero: 41, glass: ['#FFE6B0', '#E88A3A', '#8A3470', '#2A1046', '#2E9CB0'] },
}

/**
 * Where wall meets floor. The wall's fills, the courses of stone, the marble's clip and the golden
 * line hang on it.
 */
const floorLine = 722

fixed('popup/bg_newbie', 2000, 900, (g, w, h) => {
  g.fillStyle = down(g, 0, floorLine, ['#0C0A28', '#1C1650', '#2C2270'])
  g.fillRect(0, 0, w, floorLine)
  // Courses of stone.
  const next = random(3)
  for (let y = 96, row = 0; y < floorLine; y += 44, row++) {
    for (let x = row % 2 ? -50 : 0; x < w; x += 100) {
      // One draw picks the tone, the next its strength, at most 0.1. The draws come from one
      // sequence, so an added call would change the blocks after it.
      g.fillStyle = alpha(next() < 0.5 ? '#8A7CE0' : '#0A0828', next() * 0.1)
      g.fillRect(x, y, 98, 42)
    }
  }
  // Leaves the darker corners of the wall as they are and lifts the middle, where the glow is
  // strongest.
  g.fillStyle = around(g, w / 2, 380, 200, 1100, [alpha('#7A5AE0', 0.34), alpha('#7A5AE0', 0)])
  g.fillRect(0, 0, w, floorLine)
  g.fillStyle = down(g, floorLine, h, ['#3A2E88', '#1E1858', '#0C0A2C'])
  g.fillRect(0, floorLine, w, h)
  // Marble that runs towards the viewer.
  g.save()
  // Keeps the strokes on the floor, whose upper edge they would otherwise cross.
  g.beginPath()
  g.rect(0, floorLine, w, h)
  g.clip()
  for (let i = -24; i <= 24; i++)
    stroke(g, new Path2D(`M${w / 2 + i * 74} ${floorLine}L${w / 2 + i * 132} ${h}`), alpha('#B4A4FF', 0.16), 1.4)
  // Gaps of 22, 36 and 50 widen downwards, in keeping with the spreading lines.
  for (const y of [22, 58, 108]) stroke(g, new Path2D(`M0 ${floorLine + y}H${w}`), alpha('#B4A4FF', 0.14), 1.4)
  // The clip has to go before the golden line, which begins 2 above the floor.
  g.restore()
  g.fillStyle = across(g, 0, 0, w, 0, [alpha('#FFD88C', 0.2), '#FFE9B0', alpha('#FFD88C', 0.2)])
  g.fillRect(0, floorLine - 2, w, 3)
  paintShade(g, w, 190, 0, 0.7)
})

/** Panes in rings round the sun, held by lead. */
function paintPanes(
  g: Pen,
  x: number,
  y: number,
  reach: number,
  [light, main, dark, deep, jewel]: Glass,
  seed: number,
): void {
  const next = random(seed)
  // Keeps a radius while the one before it falls short of reach, so the last ring goes past the
  // farthest corner. A narrow window of 200 by 600 has a reach of about 364 and ends with 392.
  const rings = [96, 150, 216, 296, 392, 506, 640, 800].filter((_, i, all) => !i || all[i - 1]! < reach)
  // Stops at 1 because a ring needs the radius before it as its inner edge; the disc painted later
  // fills the middle.
  for (let i = rings.length - 1; i > 0; i--) {
    const [inner, outer] = [rings[i - 1]!, rings[i]!]
    const share = i / 6
    const count = i < 3 ? 16 : 24
    // The tone goes from light to main, then on to dark. Ring 1 is about 37% of the way to main
    // and ring 3 an eighth of the way to dark; from ring 6 the cap holds it at dark.
    const tone = share < 0.45 ? mix(light, main, share / 0.45) : mix(main, dark, Math.min(1, (share - 0.45) / 0.4))
    for (let k = 0; k < count; k++) {
      // Odd rings are turned by half a pane, so the lead between panes does not line up from ring
      // to ring.
      const from = ((k + (i % 2) * 0.5) / count) * Math.PI * 2
      const pane = new Path2D()
      pane.arc(x, y, outer, from, from + (Math.PI * 2) / count)
      // Runs backwards along the inner edge; the canvas joins the two arcs with straight sides.
      pane.arc(x, y, inner, from + (Math.PI * 2) / count, from, true)
      pane.closePath()
      const chance = next()
      const plain = chance < 0.2 ? mix(tone, light, 0.45) : mix(tone, chance < 0.6 ? dark : deep, next() * 0.5)
      // The plain colour is worked out even for a jewel pane, so changing which panes are jewels
      // leaves the random sequence as it was.
      fill(g, pane, i % 2 === 0 && k % 3 === 0 ? jewel : plain)
      stroke(g, pane, mix(deep, '#05061A', 0.5), 3.4)
    }
  }
  paintRays(g, x, y, { from: 80, to: reach, count: 24, color: light, opacity: 0.2 })
  g.fillStyle = around(g, x, y, 60, 330, [alpha(light, 0.75), alpha(light, 0)])
  g.fillRect(x - 340, y - 340, 680, 680)
  // Its radius must match the first ring, or a gap opens round the sun.
  fill(g, disc(x, y, 96), around(g, x, y - 20, 0, 110, ['#FFFFF4', light, mix(light, main, 0.6)]))
  stroke(g, disc(x, y, 96), mix(deep, '#05061A', 0.5), 3.4)
}

/**
 * Looks up the quest and works from the back forwards: dark ground, panes, figure, shade for the
 * text, then the frame. The frame is stroked outside the clip so that its full width shows.
 */
function paintWindow(g: Pen, w: number, h: number, quest: string, rise: number): void {
  const { hero, glass } = windows[quest]!
  const { hero: god, seed, style } = portrait(thing('hero', hero), hero)
  const isWide = w > 400
  const { top } = headOf(god.force, seed, style)
  const scale = isWide ? 1.72 : 1.06
  // In a wide window the figure moves down when a tall head needs room: a top of 120 gives 120 *
  // 1.72 + 36, about 242, while a low head stays at 224. Narrow windows keep 250.
  const y = isWide ? Math.max(224, top * scale + 36) : 250
  const shape = arch(9, 9, w - 18, h - 18, rise)
  withShadow(g, 'rgba(4,3,24,.8)', 16, 6, () => fill(g, shape, '#05061A'))
  inside(g, shape, () => {
    g.fillStyle = glass[3]
    g.fillRect(0, 0, w, h)
    paintPanes(g, w / 2, y - 10, Math.hypot(w / 2, h - y), glass, Number(quest))
    // What he wears on his chest would lie under his name.
    const emblem = style.pose === Pose.blessing ? style.emblem : undefined
    // The later keys win over those in style. In a narrow window weapon is set to undefined; in a
    // wide one false is spread, which adds nothing.
    paintFigure(g, w / 2, y, scale, god.force, seed, { ...style, emblem, ...(!isWide && { weapon: undefined }) })
    // Names and gifts stand higher in the wide one.
    const [from, to] = isWide ? [0.43, 0.68] : [0.56, 0.82]
    g.fillStyle = down(g, h * from, h * to, [alpha('#0C0A2C', 0), alpha('#0C0A2C', 0.94)])
    g.fillRect(0, h * from, w, h)
  })
  g.lineJoin = 'round'
  stroke(g, shape, outline.panel, 13)
  stroke(g, shape, wire(g, 0, h), 7)
  stroke(g, shape, alpha('#FFFBEA', 0.6), 1.4)
  stroke(g, arch(19, 19, w - 38, h - 38, rise - 8), alpha('#FFE7B0', 0.5), 1.4)
  for (const x of [9, w - 9]) bead(g, x, h - 9, 6)
}

// "newbie/242_selected" gives 696 by 600, and "newbie/242" 200 by 600. The chosen window also has
// a higher arch.
family(/^newbie\/(24[0-4])(_selected)?$/, ([, quest, isChosen]) => {
  const [w, h, rise] = isChosen ? [696, 600, 150] : [200, 600, 96]
  return { w, h, paint: g => paintWindow(g, w, h, quest!, rise) }
})

/** Bears the level of a window, over its arch. */
for (const [name, colors] of Object.entries({
  keystone: ['#FFFDF0', '#FFD060', '#B8691C'],
  keystone_off: ['#B4BCE8', '#6A70B8', '#33387C'],
})) {
  fixed(`newbie/${name}`, 92, 92, (g, w) => {
    const c = w / 2
    g.translate(c, c)
    g.lineJoin = 'round'
    // An octagon about the origin, which is why the origin is moved to the middle first.
    const stone = new Path2D('M0-42L30-28 42 0 30 28 0 42-30 28-42 0-30-28Z')
    withShadow(g, 'rgba(4,3,24,.8)', 8, 3, () => stroke(g, stone, outline.panel, 6))
    fill(g, stone, down(g, -42, 42, colors))
    stroke(g, stone, '#FFF3CF', 2)
    fill(g, disc(0, 0, 28), down(g, -28, 28, ['#2A3A94', '#101A54']))
    stroke(g, disc(0, 0, 28), colors[1]!, 2.4)
  })
}

/** Falls from a window onto the floor; it takes the colour of the glass. */
soft('newbie/light', 700, 150, (g, w, h) => {
  // A trapezoid, 504 wide at the window and 700 at the foot, so the light spreads as it falls.
  const shape = new Path2D(`M${w * 0.14} 0H${w * 0.86}L${w} ${h}H0Z`)
  fill(g, shape, down(g, 0, h, ['rgba(255,255,255,.6)', 'rgba(255,255,255,.05)']))
  // Softer towards its sides.
  fadeSides(g, w, h, 0.2)
})
/** Behind the window that is open. */
soft('newbie/glow', 900, 780, (g, w, h) => {
  const shape = arch(104, 104, w - 208, h - 214, 140)
  // Two blurs add up to a glow that is dense near the arch and thin farther out. The margin of 104
  // leaves room for the wider one.
  for (const blur of [80, 40]) withShadow(g, 'rgba(255,255,255,.8)', blur, 0, () => fill(g, shape, '#FFFFFF'))
})

/** The name of a level's god. */
family(/^newbie\/(24[0-4])_name(?:_zh)?$/, ([, quest]) => ({
  w: 340,
  h: 80,
  // The call to word gives a painter, which is run at once with this picture's size. A name with
  // "_zh" gets the same picture as one without.
  paint: (g, w, h) => word(thing('hero', windows[quest!]!.hero).name, tones.gold)(g, w, h),
}))

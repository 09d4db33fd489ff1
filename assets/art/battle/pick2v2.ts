// Two who fight together: one before the sun, one before the moon.
import { paintClouds, paintRays, paintRings } from '#assets/art/backgrounds/scenery'
import {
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
import { glyph } from '#assets/art/core/glyph'
import { fadeSides } from '#assets/art/core/layers'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { pictures, qualityTone, tag, tones } from '#assets/art/marks/looks'

const lights = {
  sun: { colors: ['#FFFEF2', '#FFE7A6', '#F2A24E'], glow: '#FFC46A' },
  moon: { colors: ['#FFFFFF', '#D6E2FF', '#8C9CE0'], glow: '#8FB0FF' },
}
for (const [name, { colors, glow }] of Object.entries(lights)) {
  fixed(`pick2v2/${name}`, 620, 620, (g, w) => {
    const c = w / 2
    g.fillStyle = around(g, c, c, 120, c, [alpha(glow, 0.6), alpha(glow, 0.16), alpha(glow, 0)])
    g.fillRect(0, 0, w, w)
    paintRays(g, c, c, { from: 150, to: c, count: 30, color: glow, opacity: 0.4 })
    paintRings(g, c, c, 232, 0.55)
    withShadow(g, glow, 30, 0, () => fill(g, disc(c, c, 158), colors[1]!))
    fill(g, disc(c, c, 158), down(g, c - 158, c + 158, colors))
    if (name === 'moon') {
      inside(g, disc(c, c, 158), () => fill(g, disc(c + 62, c - 26, 150), alpha('#FFFFFF', 0.35)))
    }
    stroke(g, disc(c, c, 158), '#FFF3CF', 3)
    stroke(g, disc(c, c, 148), alpha('#6A4A9A', 0.35), 1.3)
  })
}

/** Before the two. */
fixed('pick2v2/clouds', 860, 260, (g, w, h) => {
  g.save()
  paintClouds(g, w, h, { y: 74, colors: ['#8A90E0', '#3E4EAE', '#18225C'], size: 0.8, seed: 12 })
  paintClouds(g, w, h, { y: 136, colors: ['#4A58B4', '#1C2868', '#0B1230'], size: 0.9, seed: 23 })
  g.restore()
  // It ends softly behind the lists.
  fadeSides(g, w, h, 0.08)
})

/** Under a head in a list: one's own, and one of the team mate. */
for (const [name, colors] of Object.entries({ hover: ['#3A58B8', '#16235A'], normal: ['#54457E', '#1C1438'] })) {
  nineSlice(`popup/ladder/herohead_bg${name}`, 112, 148, 22, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 12)
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, alpha('#FFD88C', 0.42), 1.6)
  })
}

/** Round a head, by rarity: silver, violet, gold. */
for (const [rarity, quality] of [1, 3, 4].entries()) {
  const { light, main, dark } = qualityTone(quality)
  fixed(`base/baseui/head_rare_${rarity}`, 110, 110, (g, w) => {
    const shape = disc(w / 2, w / 2, w / 2 - 4)
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, down(g, 0, w, [light, main, dark, main]), 4)
  })
}

/** Round a head that is chosen but not yet confirmed. */
fixed('battle/selectbest2v2/preselect', 150, 150, (g, w) => {
  const ring = disc(w / 2, w / 2, 53)
  for (const blur of [22, 14, 8]) withShadow(g, '#FFCB5B', blur, 0, () => stroke(g, ring, '#FFC046', 9))
  stroke(g, ring, '#FFF3CF', 5)
})

/** The ground of a player's choice: warm for one's own, red for those of an enemy. */
const grounds = { own: ['#2E4C9E', '#0D1638'], mate: ['#473C78', '#140E30'], foe: ['#4E1C36', '#180818'] }
for (const [name, colors] of Object.entries(grounds)) {
  nineSlice(`pick2v2/${name}`, 240, 160, 30, (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 16)
    withShadow(g, 'rgba(2,4,14,.8)', 8, 3, () => fill(g, shape, '#0A0D1E'))
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, name === 'own' ? wire(g, 0, h) : down(g, 0, h, ['#FFFFFF', '#C8CCF0', '#56648C', '#C8CCF0']), 3)
  })
}

/** The seconds that are left stand in it. */
fixed('pick2v2/ring', 120, 120, (g, w) => {
  const c = w / 2
  withShadow(g, 'rgba(255,200,100,.6)', 14, 0, () => fill(g, disc(c, c, 46), '#0B1230'))
  fill(g, disc(c, c, 46), around(g, c, c - 20, 0, 70, ['#22367E', '#0B1230']))
  stroke(g, disc(c, c, 46), outline.panel, 9)
  stroke(g, disc(c, c, 46), wire(g, c - 46, c + 46), 5)
})

/** Links lie flat and on edge by turns. */
function paintChain(g: Pen, x: number, y: number, toX: number, toY: number): void {
  const length = Math.hypot(toX - x, toY - y)
  g.save()
  g.translate(x, y)
  g.rotate(Math.atan2(toY - y, toX - x))
  for (let at = 0, flat = true; at < length; at += 27, flat = !flat) {
    const link = flat ? rounded(at, -11, 40, 22, 11) : rounded(at + 2, -2, 36, 4, 2)
    stroke(g, link, outline.panel, 12)
    stroke(g, link, down(g, -12, 12, ['#FFF3CF', '#D9A860', '#6E4420']), 6)
  }
  g.restore()
}

/** Chains keep the place of whoever will be banned. */
fixed('pick2v2/seal', 960, 340, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  g.fillStyle = around(g, x, y, 90, y, [alpha('#FF6A5A', 0.75), alpha('#E8434F', 0)])
  g.fillRect(0, 0, w, h)
  for (const toX of [0, w]) for (const toY of [30, h - 30]) paintChain(g, x, y, toX, toY)
  fadeSides(g, w, h, 0.1)
  const seal = disc(x, y, 112)
  withShadow(g, 'rgba(2,4,14,.8)', 20, 6, () => fill(g, seal, outline.panel))
  fill(g, seal, around(g, x, y - 60, 0, 190, [tones.red.main, tones.red.dark, tones.red.deep]))
  stroke(g, seal, outline.panel, 14)
  stroke(g, seal, wire(g, y - 112, y + 112), 8)
  stroke(g, disc(x, y, 96), alpha('#FFD88C', 0.45), 1.6)
  const relief = { font: serif, weight: 900, color: goldText, outline: outline.panel, outlineWidth: 5 }
  letter(g, '禁', x, y + 4, { size: 128, align: 'center', ...relief })
})

/** Leads from a bubble to its speaker. */
fixed('pick2v2/tail', 30, 22, g => {
  const shape = new Path2D('M4 0L26 0 10 19Z')
  fill(g, shape, '#2F1F12')
  g.lineJoin = 'round'
  stroke(g, new Path2D('M4 1L10 19 26 1'), '#C08A48', 1.8)
})

/** The attribute that counts most for a god, on gold. */
for (const [name, sign] of Object.entries({ strenth: 'biceps', intellect: 'brain', speed: 'wingfoot' })) {
  fixed(`battle/hero/${name}_main`, 32, 32, (g, w) => {
    const shape = disc(w / 2, w / 2, 14)
    fill(g, shape, down(g, 2, 30, ['#FFF3CF', '#F4BC50', '#C57A22']))
    stroke(g, shape, '#3A1808', 2.4)
    glyph(g, sign, w / 2, w / 2, 23, { fill: '#4A2206' })
  })
}

/** On a head of one's own list: the team mate wants it; on one of his: the player wants it. */
pictures({
  'battle/selectbest2v2/bg_ts_hytj': [108, 38, tag('队友推荐', tones.green)],
  'battle/selectbest2v2/bg_ts_wdtj': [108, 38, tag('我的推荐', tones.blue)],
})

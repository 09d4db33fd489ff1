// Chat: faces, channels, loud messages, name cards.

import { across, alpha, around, disc, fill, inside, type Pen, plate, stroke, wire } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { family } from '#engine/assets/pictures'
import { numbered, pictures, strip, type Tone, tag, tones } from './looks'

const { gold, blue, red, green, purple, grey, teal } = tones

/**
 * Draws one part of a face around 0, 0, the middle of the sun, in units of a picture 96 wide. The
 * caller has to set up that origin and scale first.
 */
type Features = (g: Pen) => void
const ink = '#4A2206'
const line = (g: Pen, shape: string, width = 5) => {
  g.lineCap = 'round'
  stroke(g, new Path2D(shape), ink, width)
}
/**
 * The place in this list is what a face's number picks, so inserting or reordering entries changes
 * the look of existing faces. The same holds for mouths.
 */
const eyes: Features[] = [
  g => line(g, 'M-20-6a7 8 0 0 1 12 0M8-6a7 8 0 0 1 12 0'),
  g => {
    for (const x of [-14, 14]) fill(g, disc(x, -8, 5.5), ink)
  },
  g => {
    for (const x of [-14, 14]) glyph(g, 'round-star', x, -8, 22, { fill: '#FFFDF0', under: ink, underWidth: 60 })
  },
  g => line(g, 'M-22-14L-8-8L-22-2M22-14L8-8L22-2'),
  g => line(g, 'M-22-8H-8M8-8H22'),
]
const mouths: Features[] = [
  g => fill(g, new Path2D('M-18 8H18A18 18 0 0 1-18 8Z'), '#7A1F2A'),
  g => line(g, 'M-12 14Q0 24 12 14'),
  g => fill(g, new Path2D('M0 10a8 10 0 1 1-.1 0Z'), '#7A1F2A'),
  g => line(g, 'M-12 20Q0 10 12 20'),
  g => line(g, 'M-12 16H12'),
]
/** The sun makes a face; each number another one. */
family(/^emoji\/(\d+)$/, match => ({
  w: 96,
  h: 96,
  paint: (g, w) => {
    const n = Number(match[1])
    // Brings a picture of any size back to 96 units with the origin in the middle, which the paths
    // of eyes and mouths count on. Scaling comes first, so that the shift by 48 is measured in
    // those units.
    g.scale(w / 96, w / 96)
    g.translate(48, 48)
    // The turns add up and are not undone: twelve of 30 degrees make one full circle, so the face
    // stands upright again after the loop. Another number of rays needs another angle, or the face
    // will be tilted.
    for (let i = 0; i < 12; i++) {
      g.rotate(Math.PI / 6)
      const ray = new Path2D('M-8-34L0-46L8-34Z')
      stroke(g, ray, outline.tile, 3)
      fill(g, ray, i % 2 ? '#FFD88C' : '#E0A44C')
    }
    // Painted after the rays with radius 35, so it covers their feet, which sit 34 from the
    // middle.
    const face = disc(0, 0, 35)
    fill(g, face, around(g, -8, -14, 2, 50, ['#FFF7D0', '#FFC846', '#C2701E']))
    stroke(g, face, outline.tile, 3)
    fill(g, disc(-22, 8, 5), 'rgba(226,88,63,.45)')
    fill(g, disc(22, 8, 5), 'rgba(226,88,63,.45)')
    eyes[(n + 1) % eyes.length]!(g)
    // With five eyes and five mouths, the part with n / 5 shifts the mouth after every five
    // numbers. Without it each pair of eyes would always meet the same mouth; with it 0 to 24 give
    // 25 different faces. For n = 7 the eyes are 8 % 5 = 3 and the mouth is (14 + 1) % 5 = 0.
    mouths[(n * 2 + Math.floor(n / 5)) % mouths.length]!(g)
  },
}))

numbered('popup/chat/channel_', 56, 28, {
  0: tag('综合', grey),
  1: tag('世界', blue),
  2: tag('私聊', purple),
  3: tag('房间', teal),
  4: tag('队伍', green),
  5: tag('公会', gold),
  6: tag('系统', red),
})

/** Loud messages run across the screen, each kind in its colour; those of the trumpets are banners. */
const kinds: Tone[] = [blue, blue, purple, green, blue, blue, gold, gold, gold, gold, red, teal, red]
/**
 * Numbers of kinds, counted from 0. These two get no strip under the plain name here, only the
 * lower one whose name ends in PC, which all kinds have.
 */
const trumpets = [2, 3]
kinds.forEach((tone, n) => {
  if (!trumpets.includes(n)) pictures({ [`popup/chat/msgType_${n}`]: [900, 64, strip(tone)] })
  pictures({ [`popup/chat/msgType_${n}PC`]: [900, 48, strip(tone)] })
})
pictures({ 'lobby/marqueeSystem': [900, 44, strip(blue)] })

/** The ground of a player's name card; the highest players have their own. */
family(/^(?:userTips\/(\d+)|popup\/bg_userinfo_card)$/, match => ({
  w: 760,
  h: 430,
  slice: [60, 60, 60, 60],
  paint: (g, w, h) => {
    // The plain card path has no number, so match[1] is undefined and the card is blue. A numbered
    // card is purple when odd and gold when even; the text 0 counts as present and gives gold. The
    // same test picks the crown or the sun below.
    const tone = match[1] ? (Number(match[1]) % 2 ? purple : gold) : blue
    const shape = plate(4, 4, w - 8, h - 8, 18)
    fill(g, shape, across(g, 0, 0, w, h, [tone.dark, '#17244F', tone.deep]))
    inside(g, shape, () => {
      g.fillStyle = around(g, w * 0.2, h * 0.3, 0, w * 0.5, [alpha(tone.main, 0.4), alpha(tone.main, 0)])
      g.fillRect(0, 0, w, h)
      glyph(g, match[1] ? 'crown' : 'sun', w * 0.84, h * 0.42, h * 0.9, { fill: alpha(tone.light, 0.08) })
    })
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, wire(g, 0, h), 3)
    stroke(g, plate(11, 11, w - 22, h - 22, 16), alpha(tone.light, 0.35))
  },
}))

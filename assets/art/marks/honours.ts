// What players earn and wear: titles, rings round the head, card borders, cups, medals.

import { alpha, around, bead, diamond, disc, down, fill, type Pen, plate, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { medal, numbered, pictures, qualityTone, type Tone, tones } from './looks'

/**
 * Registers painters for what players wear: title plates, avatar rings, quality rings, card
 * borders and guild medals. Single pictures go in under a fixed path; family takes a pattern, and
 * the number matched in the path picks the title, ring or border. Painters work from back to
 * front: a wide dark stroke first, then a narrower coloured one on the same shape, so that the
 * rest of the dark one shows as a rim.
 */
const { gold, blue, red, green, purple, grey, teal, bronze } = tones

/** Round the sun over a reward: dark at its edge, so that gold stands out from gold. */
fixed('kit/laurels', 172, 172, (g, w) => {
  glyph(g, 'laurels', w / 2, w / 2, w * 0.96, {
    fill: ['#FFF3CF', '#F2C878', '#A8713A'],
    under: outline.panel,
    underWidth: 14,
  })
})

/** A title's name between laurels. */
family(/^(?:base\/)?title\/(\d+)$/, match => ({
  w: 220,
  h: 60,
  paint: (g, w, h) => {
    const title = thing('title', Number(match[1]))
    const tone = qualityTone(title.quality)
    const shape = plate(16, 8, w - 32, h - 16, 9)
    fill(g, shape, down(g, 8, h - 8, [tone.dark, '#121C46']))
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, tone.main, 2)
    stroke(g, plate(21, 13, w - 42, h - 26, 7), alpha(tone.main, 0.4))
    for (const x of [16, w - 16]) {
      diamond(g, x, h / 2, 9, outline.tile)
      diamond(g, x, h / 2, 6.5, tone.main)
    }
    // The crown comes after the plate's strokes, since it sits across the upper edge at y 9.
    if (title.quality >= 4)
      glyph(g, 'laurel-crown', w / 2, 9, 26, { fill: goldText, under: outline.tile, underWidth: 50 })
    // The prefix is cut from the name; if nothing remains, the word for a title stands in. The
    // limit of w - 64 = 156 keeps long names clear of the diamonds at both ends.
    letter(g, title.name.replace('称号：', '') || '称号', w / 2, h / 2 + 2, {
      size: 22,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', title.quality >= 4 ? '#FFE2A6' : '#E9F2FD'],
      outline: '#070B1C',
      maxWidth: w - 64,
    })
  },
}))

/** A ring round a head: the head's picture fills 72 % of it. */
const rings: Tone[] = [bronze, red, blue, purple, gold, teal]
// The number picks the tone by its remainder: 100001 % 6 is 5, so teal. It is also the seed for
// the count of points. Adding a tone to rings therefore recolours existing avatars.
family(/^avatar\/(1\d{5,})$/, match => ({
  w: 140,
  h: 140,
  paint: (g, w) => paintRing(g, w, Number(match[1]) % rings.length, Number(match[1])),
}))
function paintRing(g: Pen, size: number, kind: number, seed: number): void {
  const tone = rings[kind]!
  const next = random(seed)
  // The counts are even, so that long and short rays still alternate where the circle closes.
  const points = [8, 12, 16][Math.floor(next() * 3)]!
  // At 140 this is 53.2, and a long ray ends at 53.2 + 16 = 69.2, just inside the half width of
  // 70. The 16 does not scale: at size 100 the tip would lie at 54, outside the picture.
  const r = size * 0.38
  g.translate(size / 2, size / 2)
  for (let i = 0; i < points; i++) {
    g.save()
    g.rotate((i * Math.PI * 2) / points)
    // The minus signs before r are part of the path text, so r must stay positive.
    const ray = new Path2D(`M-6-${r}L0-${r + (i % 2 ? 12 : 16)}L6-${r}Z`)
    stroke(g, ray, outline.tile, 3)
    fill(g, ray, i % 2 ? tone.main : tone.light)
    g.restore()
  }
  // Drawn after the rays, so that the ring covers their feet.
  const ring = disc(0, 0, r)
  stroke(g, ring, outline.tile, 12)
  stroke(g, ring, down(g, -r, r, [tone.light, tone.main, tone.dark, tone.main]), 8)
  stroke(g, disc(0, 0, r - 4), alpha('#FFFFFF', 0.55), 1.2)
  for (let i = 0; i < 4; i++) {
    const angle = (i * Math.PI) / 2 + Math.PI / 4
    bead(g, Math.cos(angle) * r, Math.sin(angle) * r, 5)
  }
  diamond(g, 0, r, 8, outline.tile)
  diamond(g, 0, r, 5.5, tone.light)
}
for (let n = 0; n <= 5; n++) {
  const { main, dark, light } = qualityTone(n)
  const ring = (g: Pen, w: number, h: number) => {
    const shape = disc(w / 2, h / 2, w / 2 - 4)
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, down(g, 0, h, [light, main, dark, main]), 4)
  }
  pictures({ [`base/quality/bg_pinzhi_0${n}`]: [110, 110, ring] })
}

/** Borders of a card in battle. Each has a crest of its own. */
const borders: Record<number, [crest: string, tone: Tone]> = {
  800001: ['shield', blue],
  800002: ['anvil', bronze],
  800003: ['laurels', green],
  800004: ['big-wave', teal],
  800005: ['round-star', grey],
  800008: ['sun', gold],
  800009: ['crown', purple],
}
family(/^gameborder\/(\d+)$/, match => ({
  w: 200,
  h: 274,
  slice: [40, 44, 40, 44],
  paint: (g, w, h) => {
    const [crest, { light, main, dark }] = borders[Number(match[1])] ?? ['round-star', grey]
    // The plate begins 10 below the top but ends 7 above the bottom: the crest, centred at 14 with
    // a radius of 13, needs the room.
    const shape = plate(7, 10, w - 14, h - 17, 13)
    stroke(g, shape, outline.tile, 8)
    stroke(g, shape, down(g, 0, h, [light, main, dark, main, light]), 5)
    stroke(g, plate(12, 15, w - 24, h - 27, 12), alpha(light, 0.5))
    for (const x of [12, w - 12]) {
      for (const y of [15, h - 12]) {
        diamond(g, x, y, 8, outline.tile)
        diamond(g, x, y, 6, main)
        diamond(g, x, y, 2.5, '#FFFFFF')
      }
    }
    fill(g, disc(w / 2, 14, 13), outline.tile)
    fill(g, disc(w / 2, 14, 11), around(g, w / 2, 10, 0, 14, [main, dark]))
    glyph(g, crest, w / 2, 14, 16, { fill: '#FFFFFF' })
  },
}))

numbered('guild/icon_', 116, 116, {
  1: medal('crown', gold),
  2: medal('laurels', blue),
  3: medal('spartan-helmet', grey),
})
// The same medals as above in a smaller size; a medal measures itself by the picture it is given.
numbered('guild/icon_leader/icon_', 64, 64, {
  1: medal('crown', gold),
  2: medal('laurels', blue),
  3: medal('spartan-helmet', grey),
})

// What is printed, written, bound or broken off. Everything here fills a box of 100 round 0, 0.

import {
  alpha,
  at,
  disc,
  down,
  fill,
  glint,
  inside,
  mirrored,
  type Pen,
  plate,
  rounded,
  stroke,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { paintLaurel } from '#assets/art/kit/emblems'
import { coat, type MaterialName, materials, type ObjectPaint, solid } from '#assets/art/things/materials'
import { paintTicket, type TicketColor, ticketSign } from '#assets/art/things/tickets'
import { paintedPicture } from '#engine/assets/pictures'

/** Another picture, this wide, with the middle of its upper edge at x, y. */
function borrow(g: Pen, path: string, x: number, y: number, wide: number): void {
  // The path has to name a picture that can be painted: the ! silences the compiler, and a missing
  // one throws on picture.w.
  const picture = paintedPicture(path)!
  // Width alone sets the scale, and the height follows in proportion: a picture 118 wide shown at
  // 59 is halved. Nothing is cut off here, so callers clip what hangs over.
  const scale = wide / picture.w
  at(g, x - wide / 2, y, scale, () => picture.paint(g, picture.w, picture.h))
}

export const ticket =
  (sign: string, color: TicketColor): ObjectPaint =>
  g =>
    paintTicket(g, color, ticketSign(sign, color))

/** It calls a spirit, who looks out of it. */
export const spiritTicket: ObjectPaint = g =>
  paintTicket(g, 'blue', () => {
    const window = plate(-41, -25, 58, 50, 5)
    // The picture spans -40 to 16 and the window -41 to 17. The frame of 2 lies half inside and
    // covers that gap of 1 at each side.
    inside(g, window, () => borrow(g, 'herospirit_head/1', -12, -27, 56))
    stroke(g, window, '#FFE2A6', 2)
    glyph(g, 'angel-wings', 35, 0, 17, { fill: '#FFFFFF', under: '#1B3A86', underWidth: 60 })
  })

/** A splinter in which somebody, or something, is still seen. */
export const shard =
  (path: string, glow: MaterialName, [x, y, wide]: [number, number, number]): ObjectPaint =>
  g => {
    const { ink } = materials[glow]
    const shape = new Path2D('M-12-48L22-40L40-14L30 12L36 26L4 48L-20 34L-38 6L-30-16Z')
    g.lineJoin = 'round'
    // The wide dark edge comes first: the contents cover its inner half, and the lighter edge of
    // 3.4 at the end leaves a dark rim of 1.8 outside it.
    stroke(g, shape, ink, 7)
    inside(g, shape, () => {
      // Shows wherever the borrowed picture is transparent or does not reach.
      fill(g, shape, coat(g, materials[glow]))
      borrow(g, path, x, y, wide)
      fill(g, new Path2D('M-12-48L22-40L-30 20L-38 6L-30-16Z'), 'rgba(255,255,255,.2)')
      fill(g, new Path2D('M36 26L4 48L-4 40L30 12Z'), alpha(ink, 0.45))
      stroke(g, new Path2D('M22-40L-26 24M30 12L-4 42'), 'rgba(255,255,255,.55)', 1.2)
    })
    stroke(g, shape, coat(g, materials[glow]), 3.4)
    for (const [left, top, size] of [
      [-38, -34, 0.15],
      [42, 34, 0.2],
      [-36, 38, 0.17],
    ] as const) {
      at(g, left, top, size, () => solid(g, 'M0-48L34 0L6 46L-30 10Z', glow, [-50, 50], 0))
    }
    glint(g, 21, -36, 9, '#FFFFFF')
  }

export const book =
  (cover: MaterialName, sign: string): ObjectPaint =>
  g => {
    g.rotate(-0.14)
    // Built from back to front: the back cover, the pages at its foot and right side, then the
    // front cover, shifted up and left so that the pages stay in sight.
    solid(g, 'M-30-38H38V42H-30Z', cover, [-40, 44], 0)
    fill(g, new Path2D('M-26 34H34V39H-26Z'), down(g, 34, 39, ['#FFF6DC', '#C8A878']))
    fill(g, new Path2D('M30-34H35V38H30Z'), '#E8D2A4')
    stroke(g, new Path2D('M-26 36.5H33'), '#A88450', 0.8)
    const front = plate(-36, -42, 66, 76, 5)
    solid(g, front, cover, [-46, 40])
    fill(g, new Path2D('M-36-37H-25V29H-36Z'), alpha(materials[cover].ink, 0.4))
    const frame = plate(-20, -36, 44, 64, 6)
    stroke(g, frame, '#5A2A0C', 3.4)
    stroke(g, frame, '#FFD878', 1.8)
    solid(g, disc(2, -4, 16), 'gold', [-22, 14])
    glyph(g, sign, 2, -4, 25, { fill: '#6A2E0C' })
    for (const y of [-40, 24]) solid(g, `M18 ${y}H30V${y + 8}L24 ${y + 10}L18 ${y + 4}Z`, 'gold', [y, y + 10], 0)
  }

/** A card that works for days. Its word stands at the head: tiles write over the foot. */
export const pass =
  (name: MaterialName, paintGift: ObjectPaint, word: string): ObjectPaint =>
  g => {
    g.rotate(0.1)
    const shape = plate(-33, -44, 66, 88, 7)
    solid(g, shape, name, [-48, 48])
    const field = plate(-26, -11, 52, 48, 5)
    fill(g, field, down(g, -11, 37, ['#2A3F96', '#141E56']))
    stroke(g, field, materials[name].ink, 1.6)
    // The gift fills a box of 100, so half scale makes it 50 wide round 0, 13, the middle of the
    // field. The field is 48 high, and the clip takes off the 1 that is too much above and below.
    inside(g, field, () => at(g, 0, 13, 0.5, () => paintGift(g)))
    letter(g, word, 0, -27, {
      size: 25,
      weight: 900,
      font: serif,
      align: 'center',
      color: '#FFFDF0',
      outline: materials[name].ink,
      outlineWidth: 2.6,
      maxWidth: 56,
    })
  }

/** A sheet of a calendar with a day that is made good. */
export const daySheet: ObjectPaint = g => {
  g.rotate(-0.08)
  solid(g, rounded(-36, -36, 72, 78, 5), 'paper', [-40, 44])
  solid(g, 'M-36-36H36V-14H-36Z', 'red', [-40, -8])
  for (const x of [-20, 20]) solid(g, rounded(x - 3.6, -47, 7.2, 18, 3.4), 'silver', [-48, -28], 0)
  const days = new Path2D()
  // Three rows of four, 15 apart: an i of 6 is column 2 in row 1 and lands at 2, 9. All go into
  // one path, so a single fill paints them.
  for (let i = 0; i < 12; i++) days.rect(-28 + (i % 4) * 15, -6 + Math.floor(i / 4) * 15, 11, 11)
  fill(g, days, alpha('#B08A5A', 0.45))
  glyph(g, 'check-mark', 5, 15, 50, { fill: ['#9CF0A0', '#1E9C5A'], under: '#06321C', underWidth: 50 })
}

/** A sheet with a quill: what is written on it becomes a name. */
export const nameSheet =
  (sign: string): ObjectPaint =>
  g => {
    g.rotate(-0.1)
    solid(g, plate(-36, -32, 64, 74, 6), 'paper', [-40, 44])
    stroke(g, new Path2D('M-26 4H14M-26 14H18M-26 24H6'), '#B08A5A', 2.6)
    solid(g, disc(-4, -14, 12), 'red', [-26, 0], 0.8)
    glyph(g, sign, -4, -14, 18, { fill: '#FFE9B0' })
    const feather = new Path2D('M2 34C2 6 14-30 46-48C48-24 36-2 22 12L26 12C20 22 12 24 6 36Z')
    solid(g, feather, 'sapphire', [-50, 40])
    stroke(g, new Path2D('M2 36Q14 0 40-40'), '#FFFFFF', 1.8)
  }

export const stamp: ObjectPaint = g => {
  g.rotate(0.1)
  const sheet = new Path2D()
  const [half, tall, step] = [34, 42, 8]
  sheet.rect(-half, -tall, half * 2, tall * 2)
  solid(g, sheet, 'paper', [-44, 44], 0)
  const holes = new Path2D()
  // Counting by 8 from the upper left corner, this loop sets holes at x from -34 to 30 along the
  // upper and lower edges, the next at y from -42 to 38 along both sides. They are dots of dark
  // ink on the paper, not openings, so nothing behind the stamp shows through.
  for (let x = -half; x <= half; x += step) for (const y of [-tall, tall]) holes.addPath(disc(x, y, 2.4))
  for (let y = -tall; y <= tall; y += step) for (const x of [-half, half]) holes.addPath(disc(x, y, 2.4))
  fill(g, holes, materials.paper.ink)
  fill(g, new Path2D('M-26-34H26V34H-26Z'), down(g, -34, 34, ['#7AB0F0', '#2A50B0', '#FFB070']))
  glyph(g, 'greek-temple', 0, 4, 46, { fill: ['#FFFFFF', '#FFE9B0'], under: '#16245E', underWidth: 30 })
  stroke(g, disc(24, 28, 18), alpha('#8A1428', 0.8), 2)
  stroke(g, disc(24, 28, 13), alpha('#8A1428', 0.8), 1.4)
}

/** More room for cards. */
export const deckBox: ObjectPaint = g => {
  for (const [turn, path] of [
    [-0.34, 'card/14'],
    [0.02, 'card/167'],
    [0.36, 'card/305'],
  ] as const) {
    g.save()
    // The cards turn about 0, 20, a point below their own lower edges, which spreads them like a
    // fan. The nearly upright one spans about -46 to 6, and the box, painted after the loop, hides
    // it from -8 down.
    g.translate(0, 20)
    g.rotate(turn)
    const card = plate(-19, -66, 38, 52, 3)
    stroke(g, card, '#1B0F0A', 4)
    inside(g, card, () => borrow(g, path, 0, -66, 38))
    stroke(g, card, '#FFD878', 2)
    g.restore()
  }
  solid(g, 'M-36-4L36-4L31 42H-31Z', 'leather', [-10, 46])
  solid(g, 'M-38-8H38V2H-38Z', 'gold', [-10, 6], 0.8)
  solid(g, disc(0, 20, 10), 'gold', [8, 32])
}

/** Light is caught in it. */
export const crystal =
  (name: MaterialName): ObjectPaint =>
  g => {
    // Paints one crystal in its place. The turn follows inside at, after the move, so it goes
    // round the crystal's own middle.
    const one = (x: number, y: number, size: number, turn: number) =>
      at(g, x, y, size, () => {
        g.rotate(turn)
        solid(g, 'M0-50L18-30L14 34L0 46L-14 34L-18-30Z', name, [-50, 50])
        fill(g, new Path2D('M0-50L4-26L2 40L0 46L-14 34L-18-30Z'), 'rgba(255,255,255,.34)')
      })
    // The two small ones stand behind, so the large one comes last.
    one(-20, 14, 0.66, -0.5)
    one(22, 16, 0.6, 0.5)
    one(0, 0, 0.94, 0.04)
    glint(g, -6, -26, 10, '#FFFFFF')
  }

/** The card that a player shows of himself. */
export const nameCard =
  (ground: MaterialName, god: string): ObjectPaint =>
  g => {
    g.rotate(-0.08)
    const shape = plate(-47, -31, 94, 62, 7)
    solid(g, shape, 'gold', [-40, 40])
    const field = plate(-42, -26, 84, 52, 6)
    // The span runs on to 60, far below the field's edge at 26, so the dark end of the shading
    // falls outside.
    fill(g, field, coat(g, materials[ground], -40, 60))
    stroke(g, field, materials.gold.ink, 1.6)
    inside(g, disc(-17, 0, 20), () => borrow(g, god, -17, -20, 40))
    stroke(g, disc(-17, 0, 20), '#FFE2A6', 2.6)
    g.lineCap = 'round'
    stroke(g, new Path2D('M12-12H32M12 0H34M12 12H26'), '#FFFDF0', 5)
  }

/** The words of a title in their laurel. */
export const honour = (title: string): ObjectPaint => {
  // Up to two characters stay on one line; longer titles break after the second, so four make 2
  // and 2, and three make 2 and 1. The count is in UTF-16 units. The title is split once here, not
  // at each painting.
  const words = title.length > 2 ? [title.slice(0, 2), title.slice(2)] : [title]
  return g => {
    at(g, 0, 2, 0.33, () => mirrored(g, () => paintLaurel(g, 118, 62)))
    for (const [i, word] of words.entries()) {
      // Centres the lines round y 1, 27 apart: two of them land at -12.5 and 14.5, a single one at
      // 1.
      letter(g, word, 0, (i - (words.length - 1) / 2) * 27 + 1, {
        size: words.length > 1 ? 27 : 31,
        weight: 900,
        font: serif,
        align: 'center',
        color: ['#FFFFFF', '#FFF0C0', '#F4C45C'],
        outline: '#3A1408',
        outlineWidth: 3,
      })
    }
  }
}

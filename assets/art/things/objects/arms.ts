// What the cards of the shared pile are about. Everything here fills a box of 100 round 0, 0.
import { across, alpha, around, at, disc, down, fill, mirrored, type Pen, plate, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type MaterialName, materials, type ObjectPaint, solid } from '#assets/art/things/materials'

/** Upright, with its guard at 0, 22. */
function paintSword(g: Pen, blade: MaterialName): void {
  // The blade ends at 20 and the grip begins at 24, so the guard has to come after both to cover
  // the gap.
  solid(g, 'M-8 20V-44L0-58L8-44V20Z', blade, [-60, 20], 0)
  // A veil of the blade's own ink over its right half makes the ridge.
  fill(g, new Path2D('M0-56L7-44V20H0Z'), alpha(materials[blade].ink, 0.3))
  stroke(g, new Path2D('M0-48V18'), 'rgba(255,255,255,.8)', 1.6)
  solid(g, 'M-4 24H4V42H-4Z', 'leather', [20, 44], 0)
  solid(g, 'M-20 16Q0 24 20 16L22 25Q0 32-22 25Z', 'gold', [14, 32], 0.8)
  solid(g, disc(0, 46, 6), 'gold', [38, 52], 0.8)
}

export const swords: ObjectPaint = g => {
  // The turn is undone inside the callback, so it cannot add up if the callback runs more than
  // once.
  mirrored(g, () => {
    g.save()
    g.rotate(-0.72)
    paintSword(g, 'steel')
    g.restore()
  })
}

/**
 * The turn and the scale stay on the pen afterwards, as with several other paints here, so the
 * caller has to save and restore around it.
 */
export const sword =
  (blade: MaterialName): ObjectPaint =>
  g => {
    g.rotate(0.7)
    g.scale(1.08, 1.08)
    paintSword(g, blade)
  }

/** Drawn, with the arrow on its string. */
export const bow =
  (wood: MaterialName, arrow: MaterialName): ObjectPaint =>
  g => {
    g.rotate(-0.76)
    // The string is bent to -24, 0, where the arrow's shaft starts. It comes before the wood,
    // which then covers its ends.
    stroke(g, new Path2D('M8-50L-24 0L8 50'), materials[wood].ink, 4)
    stroke(g, new Path2D('M8-50L-24 0L8 50'), '#FFFDF0', 1.8)
    solid(
      g,
      'M4-52C12-50 12-44 16-38C32-26 34-12 30 0C34 12 32 26 16 38C12 44 12 50 4 52C2 44 4 36 8 32C20 22 22 10 19 0C22-10 20-22 8-32C4-36 2-44 4-52Z',
      wood,
      [-54, 54],
      2.4,
    )
    solid(g, 'M20-8H31V8H20Z', 'leather', [-10, 10], 0)
    solid(g, 'M-24-2.4H40V2.4H-24Z', 'wood', [-10, 10], 0)
    solid(g, 'M36-10L58 0L36 10L41 0Z', arrow, [6, 52], 0.8)
    solid(g, 'M-34-9H-20L-12 0L-20 9H-34L-27 0Z', arrow, [-12, 12], 0.8)
  }

export const shield =
  (colors: string[], sign: string): ObjectPaint =>
  g => {
    const shape = new Path2D('M0-48C14-40 28-37 40-38C42-4 32 30 0 48C-32 30-42-4-40-38C-28-37-14-40 0-48Z')
    solid(g, shape, 'gold', [-50, 50])
    const field = new Path2D('M0-38C12-32 22-30 31-30C32-4 24 22 0 37C-24 22-32-4-31-30C-22-30-12-32 0-38Z')
    fill(g, field, down(g, -40, 40, colors))
    stroke(g, field, '#3A1808', 2)
    // Repeats the right half of field with the same numbers, so both have to change together.
    fill(g, new Path2D('M0-38C12-32 22-30 31-30C32-4 24 22 0 37Z'), 'rgba(8,16,60,.26)')
    glyph(g, sign, 0, -4, 46, { fill: ['#FFFBE0', '#FFD668', '#D8902E'], under: '#1A1238', underWidth: 30 })
  }

/** Its buckle holds a storm. */
export const stormBelt: ObjectPaint = g => {
  solid(g, 'M-52-16Q0 4 52-16V14Q0 34-52 14Z', 'leather', [-20, 40])
  stroke(g, new Path2D('M-50-9Q0 11 50-9M-50 8Q0 28 50 8'), '#F4C45C', 2)
  // The buckle covers the middle of the strap and its seams, so it has to follow them.
  solid(g, plate(-25, -24, 50, 58, 8), 'gold', [-26, 36])
  fill(g, plate(-17, -16, 34, 42, 6), down(g, -16, 26, ['#3E78E0', '#14225E']))
  solid(g, 'M4-14L-11 8H-1L-6 24L12 0H2L10-14Z', 'bolt', [-16, 26], 0)
}

/** The sun goes out over what the gods built. */
export const twilight: ObjectPaint = g => {
  const flames = new Path2D()
  // The 36 points stand 10 degrees apart: odd ones are notches at 30, and the even ones change
  // between long tips of 48 and short ones of 40. The notches stay outside the dark disc of 27, so
  // a ring of fire remains.
  for (let i = 0; i < 36; i++) {
    const r = i % 2 ? 30 : i % 4 ? 40 : 48
    flames.lineTo(Math.cos((i / 18) * Math.PI) * r, Math.sin((i / 18) * Math.PI) * r - 8)
  }
  flames.closePath()
  fill(g, flames, around(g, 0, -8, 20, 46, ['#FFFBD0', '#FFB42E', '#E8362C']))
  fill(g, disc(0, -8, 27), around(g, 6, -2, 4, 28, ['#2A0C22', '#12040E']))
  stroke(g, disc(0, -8, 27), '#FFF6C0', 1.8)
  // Each column stands on y 48, and a larger top makes it shorter: with 2 its highest point lies
  // 44 above the foot, with 24 just 22.
  for (const [x, top, turn] of [
    [-32, 2, -0.06],
    [30, 10, 0.16],
    [2, 24, 0.04],
  ] as const) {
    g.save()
    g.translate(x, 48)
    // Turned after the move, so the column leans from its foot.
    g.rotate(turn)
    solid(g, `M-8 0V${top - 40}L-2 ${top - 46}L3 ${top - 40}L8 ${top - 44}V0Z`, 'stone', [top - 50, 10], 0.8)
    solid(g, 'M-12-3H12V4H-12Z', 'stone', [-8, 8], 0)
    g.restore()
  }
}

/** A heart with the cross of the healers. */
export const healing: ObjectPaint = g => {
  const heart = new Path2D('M0 46C-32 22-46 4-44-16C-42-42-12-48 0-24C12-48 42-42 44-16C46 4 32 22 0 46Z')
  solid(g, heart, 'emerald', [-46, 48])
  solid(g, 'M-7-22H7V-7H22V7H7V22H-7V7H-22V-7H-7Z', 'white', [-24, 24], 0.8)
  stroke(g, new Path2D('M-34-14C-33-26-24-32-16-31'), 'rgba(255,255,255,.85)', 4)
}

/** Two cards more. */
export const drawnCards: ObjectPaint = g => {
  // The left card comes first, so the right one lies over it.
  for (const [x, turn] of [
    [-16, -0.24],
    [14, 0.14],
  ] as const) {
    g.save()
    g.translate(x, 2)
    g.rotate(turn)
    solid(g, plate(-24, -36, 48, 72, 5), 'gold', [-40, 40], 0.8)
    fill(g, plate(-19, -31, 38, 62, 4), down(g, -30, 30, ['#4A6AD0', '#16245E']))
    glyph(g, 'sun', 0, 0, 30, { fill: '#FFD88C', under: alpha('#0A1238', 0.8), underWidth: 30 })
    g.restore()
  }
  // Painted last and outside the loop, so the plus lies on top and is not turned with a card.
  solid(g, 'M26 10H38V22H50V34H38V46H26V34H14V22H26Z', 'emerald', [10, 46], 0.8)
}

/** Bronze that shows what is true. */
export const heavensMirror: ObjectPaint = g => {
  solid(g, 'M-8 30H8L12 42H26V50H-26V42H-12Z', 'wood', [28, 52])
  solid(g, disc(0, -6, 42), 'gold', [-50, 38])
  // Eight studs, 45 degrees apart, at 36.5: the middle of the rim between the glass at 31 and the
  // edge at 42.
  for (let i = 0; i < 8; i++) {
    const angle = (i / 4) * Math.PI
    fill(g, disc(Math.cos(angle) * 36.5, Math.sin(angle) * 36.5 - 6, 3), i % 2 ? '#2CC486' : '#E23A44')
  }
  const glass = disc(0, -6, 31)
  fill(g, glass, across(g, -24, -32, 24, 22, ['#FFFFFF', '#9CDCFF', '#3C78D0', '#A8E8FF']))
  stroke(g, glass, '#4A1E08', 2.4)
  fill(g, new Path2D('M-24-16L-4-34L6-34L-25 0ZM-14 18L24-16L26-8L-4 24Z'), 'rgba(255,255,255,.6)')
}

/** War itself holds it. */
export const rage: ObjectPaint = g => {
  const fire = new Path2D(
    'M0 50C-40 46-50 20-40-6C-36 4-32 6-28 6C-34-18-20-30-22-50C-8-42-4-32-4-24C2-34 4-42 2-54C22-42 24-26 22-14C28-18 30-24 30-30C50-4 46 44 0 50Z',
  )
  g.lineJoin = 'round'
  stroke(g, fire, '#4A0812', 5)
  fill(g, fire, down(g, -54, 50, ['#E8362C', '#FF8A26', '#FFD85A']))
  // Turns the sword by a half circle and a little more, so that its blade points down. These
  // changes stay on the pen, which is why the fire comes first.
  g.rotate(Math.PI + 0.3)
  g.scale(0.94, 0.94)
  paintSword(g, 'iron')
}

export const thunderstorm: ObjectPaint = g => {
  for (const [x, y, size] of [
    [-24, 2, 0.72],
    [27, 0, 0.8],
    [2, 0, 1.2],
  ] as const) {
    at(g, x, y, size, () => solid(g, 'M2-6L-13 18H-3L-9 42L14 10H3L11-6Z', 'bolt', [-6, 42], 0))
  }
  // Comes after the bolts to hide their upper ends. The middle bolt, at a scale of 1.2, reaches
  // down to 50.4.
  const cloud = 'M-34 8C-54 8-54-18-35-20C-34-44-6-50 5-33C18-47 44-36 39-18C56-15 53 8 36 8Z'
  solid(g, cloud, 'cloud', [-50, 24], 1.6)
  stroke(g, new Path2D('M-30-8C-22-14-12-12-8-6M8-18C16-24 26-20 28-12'), 'rgba(40,40,110,.55)', 2.6)
}

// Money, chests, presents and jewels. Everything here fills a box of 100 round 0, 0.
import { across, alpha, around, at, disc, down, fill, glint, type Pen, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { goldCoin } from '#assets/art/kit/coins'
import { chests, type Lacquer } from '#assets/art/things/chests'
import { diamondGem, paintGemChest } from '#assets/art/things/hoards'
import { coat, type MaterialName, materials, type ObjectPaint, solid } from '#assets/art/things/materials'

/**
 * rx and ry are half the width and half the height, measured from the middle.
 */
const oval = (x: number, y: number, rx: number, ry: number): Path2D => {
  const path = new Path2D()
  path.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2)
  return path
}

/** Coins on coins, up from y. */
function pile(g: Pen, x: number, y: number, count: number): void {
  const [r, flat, thick] = [18, 7, 6.4]
  // The top face lies one thickness of 6.4 higher for each coin: nine coins from y 20 end at
  // -37.6. y is the middle of the lowest edge, and the arc bulges 7 below it.
  const top = y - count * thick
  const side = new Path2D(`M${x - r} ${top}V${y}A${r} ${flat} 0 0 0 ${x + r} ${y}V${top}Z`)
  stroke(g, side, '#4A1E08', 4)
  fill(g, side, across(g, x - r, 0, x + r, 0, ['#D8862A', '#FFE08A', '#F2B23C', '#8A4A18']))
  const edges = new Path2D()
  // Starts at 1 because the face draws the uppermost edge, so nine coins get eight seams. Running
  // anticlockwise from π to 0 gives the front half of the ellipse, and moveTo keeps the seams from
  // being joined by lines.
  for (let i = 1; i < count; i++) {
    edges.moveTo(x - r, top + i * thick)
    edges.ellipse(x, top + i * thick, r, flat, 0, Math.PI, 0, true)
  }
  stroke(g, edges, '#7A3E12', 1.5)
  // The side shape has a straight top, which this oval covers, so it must be painted after it.
  const face = oval(x, top, r, flat)
  fill(g, face, across(g, x - r, 0, x + r, 0, ['#FFF6C8', '#FFD25A', '#F0AE3C']))
  stroke(g, face, '#7A3E12', 1.4)
  stroke(g, oval(x, top, r * 0.62, flat * 0.6), '#C07A22', 1.4)
}

export const coins: ObjectPaint = g => {
  // Back to front: the tall pile stands highest at y 20, and the lower ones at 30 and 32 are
  // painted over it, then the single coin.
  pile(g, 2, 20, 9)
  pile(g, -26, 30, 5)
  pile(g, 29, 32, 6)
  goldCoin(g, -2, 25, 21)
  glint(g, -10, 14, 9)
}

export const diamonds: ObjectPaint = g => {
  diamondGem(g, -25, 14, 24, -0.4)
  diamondGem(g, 26, 16, 22, 0.44)
  // The largest stone comes last, so it lies over the two at the sides.
  diamondGem(g, 0, -6, 36)
  glint(g, -14, -26, 11, '#DCF2FF')
}

/** A coin with a sign of its own. */
export const coin =
  (sign: string, name: MaterialName, seal: MaterialName): ObjectPaint =>
  g => {
    // The same disc, moved 6 right and 7 down, shows from behind the front one as the thickness of
    // the coin.
    solid(g, disc(4, 5, 40), name, [-40, 60], 0)
    solid(g, disc(-2, -2, 40), name, [-44, 40])
    const face = disc(-2, -2, 30)
    fill(g, face, coat(g, materials[seal], -30, 34))
    stroke(g, face, materials[name].ink, 1.6)
    glyph(g, sign, -2, -2, 44, { fill: coat(g, materials[name], 60, 460), under: materials[seal].ink, underWidth: 34 })
  }

/** Worn bronze with a square hole, on a red cord. */
export const oldCoins: ObjectPaint = g => {
  const one = (x: number, y: number, r: number, turn: number) => {
    // The coin is drawn with radius 30 and scaled to r, so a radius of 25 gives a scale of about
    // 0.83 and its lines get thinner with it.
    at(g, x, y, r / 30, () => {
      g.rotate(turn)
      const shape = disc(0, 0, 30)
      // The square runs anticlockwise, against the usual direction of a circle, so that it cuts a
      // hole instead of being filled.
      shape.addPath(new Path2D('M-8-8V8H8V-8Z'))
      solid(g, shape, 'bronze', [-30, 30])
      stroke(g, disc(0, 0, 23), '#6A3416', 1.6)
      stroke(g, new Path2D('M0-20V-13M0 13V20M-20 0H-13M13 0H20'), '#6A3416', 4)
    })
  }
  // The cord is painted before the coins, which hide part of it. The second coin then overlaps the
  // first, as their middles are about 41 apart and their radii add up to 54.
  stroke(g, new Path2D('M-6-44Q10-30 2-10Q-6 10 10 26L16 46'), '#5A0C1A', 7)
  stroke(g, new Path2D('M-6-44Q10-30 2-10Q-6 10 10 26L16 46'), '#E2484A', 3.6)
  one(18, -14, 25, 0.3)
  one(-14, 12, 29, -0.2)
}

/** Boat-shaped gold. */
export const ingots: ObjectPaint = g => {
  const one = (x: number, y: number, size: number) =>
    at(g, x, y, size, () => {
      solid(g, 'M-42-12Q-34 26-16 26H16Q34 26 42-12Q22 2 0 2Q-22 2-42-12Z', 'gold', [-14, 34])
      solid(g, oval(0, -5, 22, 13), 'gold', [-20, 16])
    })
  one(-18, 20, 0.66)
  one(22, 22, 0.66)
  // The large ingot is painted last and rests on the two small ones.
  one(2, -10, 0.92)
  glint(g, -18, -18, 9)
}

const goldTrim = ['#FFF3CF', '#F0BE62', '#9A5E26']
/**
 * The keys are also the names that chest accepts, so a new lacquer needs its name in the Record
 * type as well.
 */
const lacquers: Record<'bronze' | 'silver' | 'gold', Lacquer> = {
  bronze: {
    light: '#F0B080',
    main: '#96582E',
    dark: '#64361E',
    deep: '#30180C',
    trim: ['#FFE0B8', '#D08A50', '#7A421E'],
  },
  silver: {
    light: '#E8F2FF',
    main: '#5A7CBE',
    dark: '#2E4A80',
    deep: '#14244A',
    trim: ['#FFFFFF', '#CBD8EC', '#7484A8'],
  },
  gold: {
    light: '#FFF8D0',
    main: '#FFC23E',
    dark: '#C4761E',
    deep: '#6A300C',
    trim: ['#FFFBE6', '#FFDC82', '#B4641C'],
  },
}

export const chest =
  (name: keyof typeof lacquers): ObjectPaint =>
  g => {
    g.lineJoin = 'round'
    // The move stays in force for the glint too, and is not undone here.
    g.translate(0, 3)
    chests.closed(g, lacquers[name])
    if (name === 'gold') glint(g, -28, -30, 10)
  }

/** Nobody but the gods can close it. */
export const godsChest: ObjectPaint = g => {
  // The light ends 54 from 0, -8, which is as far as the rectangle reaches to the left and right.
  // It is painted before the chest to stay behind it.
  g.fillStyle = around(g, 0, -8, 0, 54, ['#FFF6C8', alpha('#FFC046', 0.5), alpha('#FFC046', 0)])
  g.fillRect(-54, -60, 108, 108)
  paintGemChest(g)
  glint(g, -12, -30, 9, '#DCF2FF')
}

/** Evil comes out of it as smoke. */
export const evilBox: ObjectPaint = g => {
  g.translate(0, 14)
  // This scale also holds for the box below, so the smoke's own stretch multiplies with it: 1.26 ×
  // 0.78 is about 0.98 in height, and the tip at -66 ends near -51 in the outer box.
  g.scale(0.78, 0.78)
  const smoke = new Path2D(
    'M-30 0C-54-20-30-34-40-54C-20-50-14-38-18-26C-16-46 4-48-4-66C20-58 18-40 10-28C22-40 34-36 36-56C56-34 34-20 34 0Z',
  )
  // Save and restore confine the stretch to the smoke; without them the box would be widened as
  // well.
  g.save()
  g.scale(1.34, 1.26)
  stroke(g, smoke, '#1C0A3A', 5)
  fill(g, smoke, down(g, -66, 0, ['#7A3AD0', '#D86AF0', '#FFE0FF']))
  g.restore()
  const trim = ['#E8F0B0', '#8AA040', '#3A4A1C']
  const wood: Lacquer = { light: '#8AE0A0', main: '#2E6A5A', dark: '#16403E', deep: '#081E24', trim }
  chests.ready(g, { ...wood, trim: goldTrim })
  for (const side of [-1, 1]) fill(g, oval(side * 16, 6, 6, 3), '#FF5AD0')
}

export const present =
  (paper: MaterialName, ribbon: MaterialName, sign?: string): ObjectPaint =>
  g => {
    solid(g, 'M-36-8H36V42H-36Z', paper, [-20, 60])
    solid(g, 'M-9-8H9V42H-9Z', ribbon, [-20, 50], 0.8)
    // The lid is 6 wider than the box on both sides and reaches 2 below its upper edge at -8, so
    // it has to follow box and ribbon and needs a strip of ribbon of its own.
    solid(g, 'M-42-24H42V-6H-42Z', paper, [-50, 20])
    solid(g, 'M-10-24H10V-6H-10Z', ribbon, [-40, 20], 0.8)
    for (const side of [-1, 1]) {
      solid(g, `M0-24C${side * 10}-48 ${side * 36}-50 ${side * 32}-34C${side * 30}-24 ${side * 14}-24 0-24Z`, ribbon)
      // A patch in the ribbon's ink inside each loop makes the bow look hollow.
      fill(g, new Path2D(`M${side * 8}-28C${side * 14}-38 ${side * 26}-40 ${side * 25}-33Z`), materials[ribbon].ink)
    }
    solid(g, disc(0, -26, 7), ribbon)
    // What follows belongs to the seal alone; anything every present needs must stand above this
    // line.
    if (!sign) return
    solid(g, disc(0, 17, 15), 'gold')
    glyph(g, sign, 0, 17, 22, { fill: '#5A2408' })
  }

/** A cut stone in which a sign glows. */
export const stone =
  (name: MaterialName, sign: string): ObjectPaint =>
  g => {
    const { ink } = materials[name]
    // The facets below reuse these corners, and their inner corners are those of the seven-sided
    // outline further down. Moving a corner means moving it in each path that names it.
    const shape = new Path2D('M-20-42L16-44L42-14L38 22L10 44L-26 38L-43 6Z')
    solid(g, shape, name, [-50, 50])
    fill(g, new Path2D('M-20-42L16-44L8-26L-14-25Z'), 'rgba(255,255,255,.55)')
    fill(g, new Path2D('M-20-42L-14-25L-28 4L-43 6Z'), 'rgba(255,255,255,.28)')
    fill(g, new Path2D('M42-14L38 22L24 14L26-8ZM38 22L10 44L6 28L24 14Z'), alpha(ink, 0.34))
    stroke(g, new Path2D('M-14-25L8-26L26-8L24 14L6 28L-18 24L-28 4Z'), 'rgba(255,255,255,.5)', 1.4)
    // The glow has radius 26 round -1, 1 and the rectangle leaves 1 unit around it, so its edge is
    // not seen.
    g.fillStyle = around(g, -1, 1, 0, 26, ['rgba(255,255,255,.7)', 'rgba(255,255,255,0)'])
    g.fillRect(-28, -26, 54, 54)
    glyph(g, sign, -1, 1, 36, { fill: '#FFFFFF', under: alpha(ink, 0.8), underWidth: 34 })
  }

export const medal: ObjectPaint = g => {
  for (const side of [-1, 1]) {
    // Each strip leans across the middle and ends 8 beyond it at the foot. Blue is painted second
    // and lies over red.
    solid(g, `M${side * 6}-46H${side * 30}L${side * 12} 4H${side * -8}Z`, side > 0 ? 'blue' : 'red', [-50, 20], 0.8)
  }
  const rays = new Path2D()
  // 32 points, π/16 apart, make 16 rays: even ones reach 32, odd ones 25. Adding 16 to y puts the
  // star round the face, whose radius of 18 stays within the notches.
  for (let i = 0; i < 32; i++) {
    const r = i % 2 ? 25 : 32
    rays.lineTo(Math.cos((i / 16) * Math.PI) * r, 16 + Math.sin((i / 16) * Math.PI) * r)
  }
  rays.closePath()
  solid(g, rays, 'gold', [-16, 48])
  const face = disc(0, 16, 18)
  fill(g, face, coat(g, materials.ruby, -4, 36))
  stroke(g, face, '#7A3A12', 1.6)
  glyph(g, 'crossed-swords', 0, 16, 26, { fill: '#FFF3C0', under: '#5A0C18', underWidth: 40 })
}

/** A god's power runs through it. */
export const gemHeart: ObjectPaint = g => {
  // The sign of x mirrors the wing. Both wings start 16 from the middle, where the heart painted
  // after them hides their roots.
  for (const side of [-1, 1]) {
    solid(
      g,
      `M${side * 16}-4C${side * 24}-34 ${side * 38}-40 ${side * 49}-38C${side * 48}-30 ${side * 46}-26 ${side * 42}-22Q${side * 47}-20 ${side * 45}-14Q${side * 42}-8 ${side * 36}-7Q${side * 40}-4 ${side * 36} 2Q${side * 28} 10 ${side * 16} 8Z`,
      'gold',
    )
  }
  const heart = new Path2D('M0 40C-22 22-30 8-28-8C-26-24-8-28 0-14C8-28 26-24 28-8C30 8 22 22 0 40Z')
  solid(g, heart, 'ruby', [-30, 44])
  fill(g, new Path2D('M-20-14L-8-20L0-12L-8 0L-22 0Z'), 'rgba(255,255,255,.5)')
  fill(g, new Path2D('M0-12L8 0L0 38L-8 0Z'), 'rgba(255,255,255,.22)')
}

// Hands, arms and what they hold.
import {
  across,
  alpha,
  down,
  type Fill,
  fill,
  half,
  mirrored,
  mix,
  type Pen,
  rounded,
  stroke,
} from '#assets/art/core/brush'
import type { Metal, Person, Skin } from './Person'
import { type Weapon, weaponHalves, weaponWholes } from './shapes'

const path = (shape: string) => new Path2D(shape)

/**
 * The four tones sit at 0, 0.35, 0.7 and 1 of the way from y0 to y1, so a caller passes the height
 * of its own shape to get the full run of metal on it. The values count in the coordinates in
 * force while painting; inside alongArm they therefore run across the arm.
 */
export function gilt(g: Pen, { tones }: Metal, y0: number, y1: number): CanvasGradient {
  return down(g, y0, y1, [
    [0, tones[0]],
    [0.35, tones[1]],
    [0.7, tones[2]],
    [1, tones[3]],
  ])
}

/** The grip is at 0,0 and points up. */
export function paintWeapon(g: Pen, name: Weapon, { force, metal }: Person): void {
  // A bow has no shaft, so it must return before one is drawn. The string goes first and the bow
  // lies over it where they meet.
  if (name === 'bow') {
    stroke(g, path('M-18-152V152'), force.light, 1.6)
    const bow = path(weaponWholes.bow)
    fill(g, bow, gilt(g, metal, -156, 156))
    stroke(g, bow, alpha(metal.line, 0.9), 1.6)
    return
  }
  // The shaft reaches from 120 above the grip to 210 below it and is painted before the head,
  // which then hides its upper end where the two overlap.
  fill(g, path('M-3.5-120H3.5V210H-3.5Z'), across(g, -4, 0, 4, 0, [metal.tones[0], metal.tones[2], metal.tones[3]]))
  const steel = down(g, -200, -90, ['#FFFFFF', force.light, mix(force.main, '#20284A', 0.5)])
  // This check picks the table, and the two casts below rely on it: a whole shape is painted once,
  // a half shape is painted on both sides of the middle line.
  const isWhole = name in weaponWholes
  if (isWhole) {
    const shape = path(weaponWholes[name as keyof typeof weaponWholes])
    fill(g, shape, steel)
    stroke(g, shape, alpha(force.deep, 0.85), 1.8)
  } else {
    const head: Fill = name === 'hammer' || name === 'fan' ? gilt(g, metal, -200, -100) : steel
    mirrored(g, () => half(g, weaponHalves[name as keyof typeof weaponHalves], head, alpha(force.deep, 0.8), 1.6))
  }
  if (name === 'rod') {
    // The rod is 11 wide and runs from -196 to 210, so it hides the 7 wide shaft completely. It
    // has its own gold cap and returns before the binding and the white glint.
    const rod = path('M-5.5-196H5.5V210H-5.5Z')
    fill(g, rod, across(g, -6, 0, 6, 0, ['#F08A5A', '#B8322F', '#5A1222']))
    stroke(g, rod, alpha('#2A0A12', 0.8), 1.4)
    mirrored(g, () => {
      half(g, 'M-1-206H8V-168H-1Z', gilt(g, metal, -206, -168), alpha(metal.line, 0.9), 1.4)
      half(g, 'M-1-186H8V-182H-1Z', metal.line)
    })
    return
  }
  if (name === 'hammer') {
    mirrored(g, () => {
      half(g, 'M-1-160H38V-148H-1Z', alpha(metal.line, 0.55))
      half(g, 'M-1-178H30L38-170V-166H-1Z', alpha('#FFFFFF', 0.4))
    })
  }
  if (name === 'fan') {
    mirrored(g, () => stroke(g, path('M0-112V-194M2-113L22-190M4-114L43-176'), alpha(metal.line, 0.7), 1.5))
  }
  // The binding covers the place where head and shaft meet. Bow and rod have returned by now, so
  // the sword is the one exception left to name.
  if (name !== 'sword') mirrored(g, () => half(g, 'M-1-112H8V-102H-1Z', metal.thread, metal.line))
  if (!isWhole && !['hammer', 'fan', 'staff', 'sun'].includes(name)) {
    stroke(g, path('M0-176V-120'), 'rgba(255,255,255,.75)', 1.3)
  }
}

export function paintOpenHand(g: Pen, skin: Skin, x: number, y: number, size = 1, turn = 0): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  // Outline and creases are scaled along with the hand, so at size 2 the line of 1.7 comes out 3.4
  // thick.
  g.scale(size, size)
  const hand = path(
    'M-7 18C-8 9-17 5-19-6-20-11-15-13-13-9-11-3-7 1-3 1-6-4-6-8-3-9 0-9 1-4 4 0 8 0 12-3 14-9 16-13 20-11 19-6 17 5 9 9 8 18Z',
  )
  fill(g, hand, down(g, -12, 18, [skin[0], skin[0], skin[1]]))
  stroke(g, hand, alpha(skin[2], 0.9), 1.7)
  stroke(g, path('M-10 4C-4 8 6 8 11 3M-15-6C-13-1-10 2-7 4'), alpha(skin[2], 0.5), 1.1)
  g.restore()
}

export function paintFist(g: Pen, skin: Skin, x: number, y: number, turn = 0): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  // The fingers are 7 high but just 6.4 apart, so each overlaps the one before by 0.6 and no gap
  // opens between them. They start at -13, -6.6, -0.2 and 6.2; the last is the shorter little
  // finger.
  for (let i = 0; i < 4; i++) {
    const little = i === 3
    const finger = rounded(little ? -8 : -10, -13 + i * 6.4, little ? 17 : 20, 7, 3.4)
    fill(g, finger, across(g, -10, 0, 12, 0, [skin[0], skin[0], skin[1]]))
    stroke(g, finger, alpha(skin[2], 0.9), 1.3)
  }
  const thumb = rounded(-4, -17, 8.6, 17, 4)
  // A path takes the turn in force when it is painted, so the thumb tilts although it was built
  // before this line. The fingers are done already and stay straight.
  g.rotate(0.5)
  fill(g, thumb, across(g, -4, 0, 5, 0, [skin[0], skin[1]]))
  stroke(g, thumb, alpha(skin[2], 0.9), 1.3)
  g.restore()
}

export interface Span {
  from: [x: number, y: number]
  to: [x: number, y: number]
  /** Half the thickness at both ends. */
  thick: [number, number]
}

/** Turns the arm so that it runs to the right, from 0 to its length. */
function alongArm(g: Pen, { from, to }: Span, draw: (length: number) => void): void {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
  g.save()
  g.translate(...from)
  // For an arm from 0,0 to 30,40 the angle is about 0.93 and the length handed to draw is 50.
  g.rotate(Math.atan2(dy, dx))
  draw(Math.hypot(dx, dy))
  g.restore()
}

export function paintSleeve(g: Pen, { cloth, force, metal }: Person, span: Span): void {
  // Here a is half the thickness at the start and b at the hand. With 20 and 12 the curve is first
  // pulled out to 21.6 and then narrows to 12.
  const [a, b] = span.thick
  alongArm(g, span, l => {
    const sleeve = path(
      `M0 ${-a}C${l * 0.4} ${-a * 1.08} ${l * 0.7} ${-b} ${l} ${-b}L${l} ${b}C${l * 0.7} ${b} ${l * 0.4} ${a * 1.08} 0 ${a}Z`,
    )
    fill(g, sleeve, down(g, -a, a, [mix(cloth, force.light, 0.5), cloth, mix(cloth, '#02040C', 0.55)]))
    stroke(g, sleeve, alpha(metal.thread, 0.75), 1.5)
  })
}

/** Metal round the lower arm, towards the hand. */
export function paintBracer(g: Pen, { metal }: Person, span: Span): void {
  // The bracer is measured from the hand end alone. With b at 10 it is 13 to each side where it
  // begins, at 42% of the length, and 11.2 at the hand, so it stands out beyond a sleeve of the
  // same span and has to be painted after it.
  const b = span.thick[1]
  alongArm(g, span, l => {
    const bracer = path(
      `M${l * 0.42} ${-b * 1.3}C${l * 0.6} ${-b * 1.45} ${l * 0.8} ${-b * 1.2} ${l} ${-b * 1.12}L${l} ${b * 1.12}C${l * 0.8} ${b * 1.2} ${l * 0.6} ${b * 1.45} ${l * 0.42} ${b * 1.3}Z`,
    )
    fill(g, bracer, gilt(g, metal, -b * 1.4, b * 1.4))
    stroke(g, bracer, alpha(metal.line, 0.9), 1.5)
    stroke(g, path(`M${l * 0.52} ${-b * 1.3}V${b * 1.3}M${l * 0.9} ${-b}V${b}`), alpha(metal.line, 0.6), 1.5)
  })
}

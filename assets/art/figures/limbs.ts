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
  type Stops,
  stroke,
} from '../core/brush'
import type { Force } from '../core/palette'
import type { Person, Skin } from './Person'
import { type Weapon, weaponHalves, weaponWholes } from './shapes'

const path = (shape: string) => new Path2D(shape)

const gilding: Stops = [
  [0, '#FFF3CF'],
  [0.35, '#F2C878'],
  [0.7, '#A8713A'],
  [1, '#6A4426'],
]

export function gilt(g: Pen, y0: number, y1: number): CanvasGradient {
  return down(g, y0, y1, gilding)
}

/** The grip is at 0,0 and points up. */
export function paintWeapon(g: Pen, name: Weapon, force: Force): void {
  fill(g, path('M-3.5-120H3.5V210H-3.5Z'), across(g, -4, 0, 4, 0, ['#FFE3A6', '#9A6630', '#5A381E']))
  const steel = down(g, -200, -90, ['#FFFFFF', force.light, mix(force.main, '#20284A', 0.5)])
  const isWhole = name in weaponWholes
  if (isWhole) {
    const shape = path(weaponWholes[name as keyof typeof weaponWholes])
    fill(g, shape, steel)
    stroke(g, shape, alpha(force.deep, 0.85), 1.8)
  } else {
    const head: Fill = name === 'hammer' || name === 'fan' ? gilt(g, -200, -100) : steel
    mirrored(g, () => half(g, weaponHalves[name as keyof typeof weaponHalves], head, alpha(force.deep, 0.8), 1.6))
  }
  if (name === 'rod') {
    const rod = path('M-5.5-196H5.5V210H-5.5Z')
    fill(g, rod, across(g, -6, 0, 6, 0, ['#F08A5A', '#B8322F', '#5A1222']))
    stroke(g, rod, alpha('#2A0A12', 0.8), 1.4)
    mirrored(g, () => {
      half(g, 'M-1-206H8V-168H-1Z', gilt(g, -206, -168), alpha('#3A220F', 0.9), 1.4)
      half(g, 'M-1-186H8V-182H-1Z', '#5A381B')
    })
    return
  }
  if (name === 'hammer') {
    mirrored(g, () => {
      half(g, 'M-1-160H38V-148H-1Z', alpha('#5A381B', 0.55))
      half(g, 'M-1-178H30L38-170V-166H-1Z', alpha('#FFFFFF', 0.4))
    })
  }
  if (name === 'fan') {
    mirrored(g, () => stroke(g, path('M0-112V-194M2-113L22-190M4-114L43-176'), alpha('#5A381B', 0.7), 1.5))
  }
  if (name !== 'sword') mirrored(g, () => half(g, 'M-1-112H8V-102H-1Z', '#E9BE74', '#5A381B'))
  if (!isWhole && !['hammer', 'fan', 'staff', 'sun'].includes(name)) {
    stroke(g, path('M0-176V-120'), 'rgba(255,255,255,.75)', 1.3)
  }
}

export function paintOpenHand(g: Pen, skin: Skin, x: number, y: number, size = 1, turn = 0): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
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
  for (let i = 0; i < 4; i++) {
    const little = i === 3
    const finger = rounded(little ? -8 : -10, -13 + i * 6.4, little ? 17 : 20, 7, 3.4)
    fill(g, finger, across(g, -10, 0, 12, 0, [skin[0], skin[0], skin[1]]))
    stroke(g, finger, alpha(skin[2], 0.9), 1.3)
  }
  const thumb = rounded(-4, -17, 8.6, 17, 4)
  g.rotate(0.5)
  fill(g, thumb, across(g, -4, 0, 5, 0, [skin[0], skin[1]]))
  stroke(g, thumb, alpha(skin[2], 0.9), 1.3)
  g.restore()
}

interface Span {
  from: [x: number, y: number]
  to: [x: number, y: number]
  /** Half the thickness at both ends. */
  thick: [number, number]
}

/** A sleeve with a gold bracer towards the hand. */
export function paintArm(g: Pen, { cloth, force }: Person, { from, to, thick: [a, b] }: Span): void {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
  const l = Math.hypot(dx, dy)
  g.save()
  g.translate(...from)
  g.rotate(Math.atan2(dy, dx))
  const sleeve = path(
    `M0 ${-a}C${l * 0.4} ${-a * 1.08} ${l * 0.7} ${-b} ${l} ${-b}L${l} ${b}C${l * 0.7} ${b} ${l * 0.4} ${a * 1.08} 0 ${a}Z`,
  )
  fill(g, sleeve, down(g, -a, a, [mix(cloth, force.light, 0.5), cloth, mix(cloth, '#02040C', 0.55)]))
  stroke(g, sleeve, alpha('#FFE2A6', 0.55), 1.5)
  const bracer = path(
    `M${l * 0.42} ${-b * 1.3}C${l * 0.6} ${-b * 1.45} ${l * 0.8} ${-b * 1.2} ${l} ${-b * 1.12}L${l} ${b * 1.12}C${l * 0.8} ${b * 1.2} ${l * 0.6} ${b * 1.45} ${l * 0.42} ${b * 1.3}Z`,
  )
  fill(g, bracer, down(g, -b * 1.4, b * 1.4, ['#FFF3CF', '#E9BE74', '#A8713A', '#6A4426']))
  stroke(g, bracer, alpha('#3A220F', 0.9), 1.5)
  stroke(g, path(`M${l * 0.52} ${-b * 1.3}V${b * 1.3}M${l * 0.9} ${-b}V${b}`), alpha('#5A381B', 0.6), 1.5)
  g.restore()
}

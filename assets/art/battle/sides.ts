// The two sides of a battle: the own one under its sun, the others under an eclipse.
import type { Land, Star } from '#assets/art/backgrounds/scenery'

export interface Side extends Star {
  sky: [string, string, string, string]
  ray: string
  stone: [string, string]
  near: [string, string, string]
  far: [string, string, string]
  lands: [Land, number, number][]
}
export const sides: Record<'left' | 'right', Side> = {
  left: {
    sky: ['#050A24', '#0F2A80', '#2A62D8', '#8FC0FF'],
    sun: ['#FFFEF2', '#FFE7A6', '#F2A24E'],
    corona: '#FFE7A6',
    glow: '#7FB4FF',
    ray: '#D8E8FF',
    stone: ['#2A4CA4', '#5C8CE0'],
    far: ['#A8CCFF', '#3E6CD0', '#16307C'],
    near: ['#4E7CDA', '#17307E', '#060B24'],
    lands: [
      ['peaks', 60, 1.2],
      ['temple', 214, 1.3],
      ['hall', 690, 0.9],
    ],
  },
  right: {
    sky: ['#18040E', '#6A1024', '#C03430', '#FFA068'],
    sun: ['#8E1A30', '#4E0C20', '#26060F'],
    corona: '#FF8A4E',
    glow: '#FF8A4E',
    ray: '#FFC08A',
    stone: ['#7A1C2C', '#D8563C'],
    far: ['#FFC09A', '#D0483A', '#6A1426'],
    near: ['#D8503E', '#741A2A', '#1C0510'],
    lands: [
      ['peaks', 740, 1.2],
      ['pagoda', 860, 1.45],
      ['pyramid', 270, 0.9],
    ],
  },
}

export type Crack = readonly (readonly [x: number, y: number])[]

/** Half of a picture, from its outer edge to the crack; the crack's x counts from `middle`. */
export function tornEdge(crack: Crack, middle: number, edge: number): Path2D {
  const path = new Path2D()
  path.moveTo(edge, crack[0]![1])
  for (const [x, y] of crack) path.lineTo(middle + x, y)
  path.lineTo(edge, crack.at(-1)![1])
  path.closePath()
  return path
}

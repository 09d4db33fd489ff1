// Headgear, wings and mantles that are put together from halves.
import { alpha, down, type Fill, fill, half, mirrored, mix, type Pen, stroke } from '#assets/art/core/brush'
import { gilt } from './limbs'
import type { Person } from './Person'

export type Tone =
  'metal' | 'light' | 'main' | 'dark' | 'cloth' | 'white' | 'night' | 'fire' | 'gem' | 'hair' | `#${string}`

/** Right halves of shapes, from the back to the front. */
export type Ornament = readonly (readonly [tone: Tone, shape: string])[]

function toneStyle(g: Pen, { force, metal, cloth, hair }: Person, tone: Tone, top: number, bottom: number): Fill {
  const { light, main, dark, deep } = force
  switch (tone) {
    case 'metal':
      return gilt(g, metal, top, bottom)
    case 'fire':
      return down(g, top, bottom, ['#FFF6C0', mix(light, main, 0.35), main, dark])
    case 'gem':
      return down(g, top, bottom, ['#FFFFFF', light, main])
    case 'white':
      return down(g, top, bottom, ['#FFFFFF', mix(light, '#FFFFFF', 0.4), mix(light, main, 0.5)])
    case 'light':
      return down(g, top, bottom, [mix(light, '#FFFFFF', 0.4), light, mix(light, main, 0.7)])
    case 'main':
      return down(g, top, bottom, [mix(main, light, 0.45), main, dark])
    case 'dark':
      return down(g, top, bottom, [mix(dark, main, 0.4), dark, deep])
    case 'night':
      return down(g, top, bottom, [mix(deep, main, 0.3), deep])
    case 'hair':
      return down(g, top, bottom, [mix(hair, '#FFFFFF', 0.25), hair, mix(hair, '#0A0618', 0.4)])
    case 'cloth':
      return down(g, top, bottom, [mix(cloth, light, 0.45), cloth, mix(cloth, '#02040C', 0.45)])
    default:
      return down(g, top, bottom, [mix(tone, '#FFFFFF', 0.3), tone, mix(tone, '#0A0618', 0.4)])
  }
}

/** Its colours run from the top to the bottom of this span. */
export function paintOrnament(
  g: Pen,
  person: Person,
  ornament: Ornament,
  [top, bottom]: [top: number, bottom: number],
  sides: (draw: () => void) => void = draw => mirrored(g, draw),
): void {
  const { metal, force } = person
  for (const [tone, shape] of ornament) {
    const style = toneStyle(g, person, tone, top, bottom)
    const line = tone === 'metal' ? alpha(metal.line, 0.85) : alpha(mix(force.deep, '#06040E', 0.4), 0.75)
    // Only what begins at the middle line has an edge there that must not show.
    if (shape.startsWith('M-1')) sides(() => half(g, shape, style, line, 1.5))
    else {
      const path = new Path2D(shape)
      sides(() => {
        fill(g, path, style)
        stroke(g, path, line, 1.5)
      })
    }
  }
}

export const round = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`
/** Runs the other way round and so cuts a hole into what lies under it. */
export const hole = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0Z`
export const place = (x: number, y: number, r: number, angle: number) =>
  [x + Math.sin(angle) * r, y - Math.cos(angle) * r] as const
/** The place at this angle from the top, as it stands in a path. */
export const turned = (x: number, y: number, r: number, angle: number) =>
  place(x, y, r, angle)
    .map(n => n.toFixed(1))
    .join(' ')

/** Five petals. */
export const blossom = (x: number, y: number, r: number) =>
  [0, 1, 2, 3, 4].map(i => round(...place(x, y, r * 0.62, i * 1.2566), r * 0.52)).join('')

export const spark = (x: number, y: number, r: number) => {
  const corners = Array.from({ length: 8 }, (_, i) => turned(x, y, i % 2 ? r * 0.26 : r, (i * Math.PI) / 4))
  return `M${corners.join('L')}Z`
}

export const circlet = 'M-1-48C16-48 34-42 45-27L44-17C32-32 16-38-1-38Z'

/** Leaves and white blossoms. */
export const wreath: Ornament = [
  ['main', 'M10-52C24-74 40-78 52-72 46-56 30-46 10-52ZM30-36C46-48 62-48 72-38 60-26 44-26 30-36Z'],
  ['white', `M-1-72C8-74 14-66 10-58 14-50 6-42-1-44Z${blossom(24, -54, 13)}${blossom(43, -34, 11)}`],
  ['metal', `M-1-62C4-62 5-54-1-53Z${round(24, -54, 4)}${round(43, -34, 3.5)}`],
]

// The few shapes that every small sign is made of. Each answers a painter for a picture of any size.

import {
  across,
  alpha,
  around,
  at,
  diamond,
  disc,
  down,
  fill,
  type Pen,
  plate,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type Lettering, letter, serif } from '#assets/art/core/lettering'
import { type Force, type ForceName, forces, outline, quality } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintedPicture } from '#engine/assets/pictures'

export type Look = (g: Pen, w: number, h: number) => void
export type Tone = Pick<Force, 'light' | 'main' | 'dark' | 'deep'>

export const tones = {
  gold: { light: '#FFE9A8', main: '#E8AE4C', dark: '#9A5E26', deep: '#2A1408' },
  blue: { light: '#CFE4FF', main: '#5C8EE8', dark: '#1E3680', deep: '#0B1438' },
  red: { light: '#FFC8B8', main: '#E8434F', dark: '#831A34', deep: '#2E0818' },
  green: { light: '#C6FFE0', main: '#2FC586', dark: '#0C5E4C', deep: '#04201A' },
  purple: { light: '#ECD6FF', main: '#9A5BE6', dark: '#4C2096', deep: '#1A0A40' },
  teal: { light: '#C2FFFA', main: '#37BDBB', dark: '#0E5A68', deep: '#052430' },
  bronze: { light: '#FFD8B0', main: '#C9793A', dark: '#6E3A16', deep: '#2A1408' },
  grey: { light: '#D5DDF0', main: '#8694B6', dark: '#333B52', deep: '#121828' },
} satisfies Record<string, Tone>

export function forceTone(name: ForceName): Tone {
  return forces[name]
}

export function qualityTone(n: number): Tone {
  const { main, dark } = quality(n)
  return { light: '#FFFFFF', main, dark, deep: '#0A0D1E' }
}

/** Another picture from its top, as wide as the tile. */
export function borrowed(path: string): Look {
  return (g, w) => {
    const picture = paintedPicture(path)!
    at(g, 0, 0, w / picture.w, () => picture.paint(g, picture.w, picture.h))
  }
}

/** A glyph by itself. */
export function sign(name: string, { light, main, deep }: Tone, share = 0.9): Look {
  return (g, w, h) =>
    glyph(g, name, w / 2, h / 2, Math.min(w, h) * share, {
      fill: ['#FFFFFF', light, main],
      under: deep,
      underWidth: 34,
    })
}

/** A glyph, or a word, on a round of metal. */
export function medal(content: string, tone: Tone, words = false): Look {
  return (g, w, h) => {
    const [x, y] = [w / 2, h / 2]
    const half = Math.min(w, h) / 2
    // The outline lies half outside.
    const r = Math.min(half - 2.5, half / 1.08)
    const shape = disc(x, y, r)
    fill(g, shape, around(g, x, y - r * 0.6, 0, r * 1.7, [tone.main, tone.dark, tone.deep]))
    stroke(g, shape, outline.tile, r * 0.14)
    stroke(g, shape, wire(g, y - r, y + r), Math.max(1.4, r * 0.08))
    if (words) word(content, { light: '#FFFFFF', main: tone.light, dark: tone.dark, deep: tone.deep }, 0.62)(g, w, h)
    else glyph(g, content, x, y, r * 1.3, { fill: ['#FFFFFF', tone.light], under: tone.deep, underWidth: 26 })
  }
}

/** A glyph in a small square of colour. */
export function chip(name: string, { light, main, dark, deep }: Tone): Look {
  return (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, w * 0.14)
    fill(g, shape, down(g, 0, h, [main, dark]))
    stroke(g, shape, outline.tile, w * 0.09)
    stroke(g, shape, light, Math.max(1.2, w * 0.035))
    glyph(g, name, w / 2, h / 2, w * 0.74, { fill: ['#FFFFFF', light], under: deep, underWidth: 36 })
  }
}

/** Words by themselves, in relief. */
export function word(text: string, { light, main, deep }: Tone, share = 0.74, style: Lettering = {}): Look {
  return (g, w, h) => {
    const size = h * share
    letter(g, text, w / 2, h * 0.52, {
      size,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', light, main],
      outline: deep,
      outlineWidth: Math.max(1.6, size * 0.07),
      maxWidth: w - size * 0.2,
      ...style,
    })
  }
}

/** Words on a small plate: the state of a tile. */
export function tag(text: string, { light, main, dark, deep }: Tone): Look {
  return (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, h * 0.18)
    fill(g, shape, down(g, 0, h, [main, dark]))
    stroke(g, shape, outline.tile, 3)
    stroke(g, shape, light, 1.4)
    letter(g, text, w / 2, h * 0.52, {
      size: h * 0.56,
      weight: 700,
      align: 'center',
      color: '#FFFFFF',
      outline: deep,
      outlineWidth: 1.6,
      maxWidth: w - 12,
    })
  }
}

/** A stamp across a tile that is spent, taken or barred. */
export function stamp(text: string, { light, main, deep }: Tone): Look {
  return (g, w, h) => {
    g.translate(w / 2, h / 2)
    g.rotate(-0.12)
    const [width, height] = [w * 0.92, h * 0.74]
    const shape = plate(-width / 2, -height / 2, width, height, height * 0.18)
    fill(g, shape, alpha(deep, 0.86))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, main, 2.2)
    stroke(g, plate(-width / 2 + 5, -height / 2 + 5, width - 10, height - 10, height * 0.16), alpha(light, 0.5))
    letter(g, text, 0, height * 0.03, {
      size: height * 0.56,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', light],
      maxWidth: width - 18,
    })
  }
}

/** The strip of a banner: it fades to both sides between two golden lines. */
export function strip({ main, dark, deep }: Tone): Look {
  return (g, w, h) => {
    const clear = alpha(dark, 0)
    g.fillStyle = across(g, 0, 0, w, 0, [clear, alpha(deep, 0.92), alpha(dark, 0.95), alpha(deep, 0.92), clear])
    g.fillRect(0, h * 0.08, w, h * 0.84)
    g.fillStyle = across(g, 0, 0, w, 0, [alpha(main, 0), main, '#FFF3CF', main, alpha(main, 0)])
    for (const y of [h * 0.08, h * 0.92 - 2]) g.fillRect(w * 0.06, y, w * 0.88, 2)
    for (const y of [h * 0.08 + 1, h * 0.92 - 1]) diamond(g, w / 2, y, 4, '#FFF3CF')
  }
}

/** One painter over the other. */
export function both(...looks: Look[]): Look {
  return (g, w, h) => {
    for (const look of looks) {
      g.save()
      look(g, w, h)
      g.restore()
    }
  }
}

/** One colour over a whole tile. */
export function flood(color: string): Look {
  return (g, w, h) => {
    g.fillStyle = color
    g.fillRect(0, 0, w, h)
  }
}

/** Darkness over a whole tile, in the tile's shape. */
export function shade(opacity: number): Look {
  return (g, w, h) => fill(g, plate(2, 2, w - 4, h - 4, w * 0.06), alpha('#080C20', opacity))
}

/** An angle that points to the right, or with -1 to the left. */
export function chevron(side: 1 | -1): Look {
  return (g, w, h) => {
    g.translate(w / 2, h / 2)
    g.scale((side * w) / 40, w / 40)
    g.lineJoin = 'round'
    const shape = new Path2D('M-9-18L0-18L13 0L0 18L-9 18L4 0Z')
    stroke(g, shape, outline.tile, 6)
    fill(g, shape, down(g, -18, 18, ['#FFF7DC', '#FFD88C', '#E0A44C']))
  }
}

/** The plus of a place that can be filled. */
export const plus: Look = (g, w, h) => {
  const [x, y, r] = [w / 2, h / 2, Math.min(w, h) * 0.34]
  const arm = r * 0.28
  const shape = new Path2D(
    `M${x - arm} ${y - r}h${2 * arm}v${r - arm}h${r - arm}v${2 * arm}h${arm - r}v${r - arm}h${-2 * arm}v${arm - r}h${arm - r}v${-2 * arm}h${r - arm}Z`,
  )
  stroke(g, shape, outline.tile, 5)
  fill(g, shape, down(g, y - r, y + r, ['#FFF7DC', '#FFD88C', '#E0A44C']))
}

export function dot(color: string): Look {
  return (g, w, h) => {
    const shape = disc(w / 2, h / 2, w * 0.34)
    fill(g, shape, color)
    stroke(g, shape, outline.tile, 1.5)
  }
}

/** A lit rim for a whole tile. */
export function rim({ light, main }: Tone): Look {
  return (g, w, h) => {
    const shape = plate(9, 9, w - 18, h - 18, 10)
    g.save()
    g.shadowColor = main
    g.shadowBlur = 14
    stroke(g, shape, main, 5)
    g.restore()
    stroke(g, shape, light, 2.4)
  }
}

export type Pictures = Record<string, [w: number, h: number, look: Look]>

export function pictures(table: Pictures): void {
  for (const [path, [w, h, look]] of Object.entries(table)) fixed(path, w, h, look)
}

/** Pictures that differ by the number at their end. */
export function numbered(path: string, w: number, h: number, looks: Record<number, Look>): void {
  for (const [n, look] of Object.entries(looks)) fixed(`${path}${n}`, w, h, look)
}

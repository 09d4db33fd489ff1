import { across, alpha, around, disc, down, mix, type Pen, stroke } from '../core/brush'
import { glyph } from '../core/glyph'
import { type Force, quality } from '../core/palette'
import { random } from '../core/random'

/** Light, main, dark and deep colour of a picture. */
export type Hue = [light: string, main: string, dark: string, deep: string]

export function forceHue({ light, main, dark, deep }: Force): Hue {
  return [light, main, dark, deep]
}

export function qualityHue(n: number): Hue {
  const { main, dark } = quality(n)
  return [mix(main, '#FFFFFF', 0.45), mix(main, dark, 0.45), mix(dark, '#0A1030', 0.35), mix(dark, '#05081A', 0.75)]
}

interface ReliefStyle {
  /** Share of the shorter side. */
  size?: number
  ring?: boolean
  /** Where the middle lies, as a share of the height. */
  middle?: number
}

/** A gilt glyph before rays; every picture that shows a thing rather than a god is one. */
export function relief(
  g: Pen,
  w: number,
  h: number,
  name: string,
  hue: Hue,
  seed: number,
  style: ReliefStyle = {},
): void {
  const { size = 0.74, ring = true, middle = 0.5 } = style
  const [light, main, dark, deep] = hue
  const next = random(seed)
  const x = w / 2
  const y = h * middle
  const radius = Math.min(w, h) / 2
  g.fillStyle = down(g, 0, h, [mix(dark, main, 0.35), dark, deep])
  g.fillRect(0, 0, w, h)

  const rays = [12, 18, 24][Math.floor(next() * 3)]!
  const turn = next()
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  for (let i = 0; i < rays; i++) {
    g.rotate((Math.PI * 2) / rays)
    g.fillStyle = across(g, 0, 0, 0, -radius * 2, [alpha(light, 0.3), alpha(light, 0)])
    g.beginPath()
    g.moveTo(0, 0)
    g.lineTo(-radius * 0.16, -radius * 2)
    g.lineTo(radius * 0.16, -radius * 2)
    g.fill()
  }
  g.restore()

  g.fillStyle = around(g, x, y, 0, radius * 1.25, [alpha(light, 0.75), alpha(main, 0.45), alpha(main, 0)])
  g.fillRect(0, 0, w, h)
  if (ring) stroke(g, disc(x, y, radius * 0.84), alpha('#FFE7B0', 0.5), 1.2)
  for (let i = 0; i < 10; i++) {
    g.fillStyle = alpha('#FFF8E0', 0.3 + next() * 0.5)
    g.beginPath()
    g.arc(next() * w, next() * h, 0.6 + next() * 1.3, 0, Math.PI * 2)
    g.fill()
  }

  const span = radius * 2 * size
  const rotate = (next() - 0.5) * 0.16
  const shadow = alpha(deep, 0.7)
  glyph(g, name, x + span * 0.02, y + span * 0.05, span, { rotate, fill: shadow, under: shadow, underWidth: 26 })
  glyph(g, name, x, y, span, {
    rotate,
    fill: ['#FFFFFF', mix(light, '#FFE2A6', 0.4), mix(main, '#E0A850', 0.35)],
    under: mix(dark, deep, 0.45),
    underWidth: 18,
  })
}

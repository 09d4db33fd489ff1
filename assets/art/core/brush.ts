import { goldWire } from './palette'

export type Pen = CanvasRenderingContext2D
/** Even stops, or stops with their places. */
export type Stops = string[] | [number, string][]
export type Fill = string | CanvasGradient

function rgb(hex: string): [number, number, number] {
  const value = Number.parseInt(hex.slice(1), 16)
  return [value >> 16, (value >> 8) & 255, value & 255]
}

export function alpha(hex: string, opacity: number): string {
  return `rgba(${rgb(hex).join(',')},${opacity})`
}

export function mix(a: string, b: string, share: number): string {
  const to = rgb(b)
  const mixed = rgb(a).map((value, i) => Math.round(value + (to[i]! - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

function withStops(gradient: CanvasGradient, stops: Stops): CanvasGradient {
  stops.forEach((stop, i) => {
    if (typeof stop === 'string') gradient.addColorStop(i / Math.max(1, stops.length - 1), stop)
    else gradient.addColorStop(stop[0], stop[1])
  })
  return gradient
}

export function across(g: Pen, x0: number, y0: number, x1: number, y1: number, stops: Stops): CanvasGradient {
  return withStops(g.createLinearGradient(x0, y0, x1, y1), stops)
}

export function down(g: Pen, y0: number, y1: number, stops: Stops): CanvasGradient {
  return across(g, 0, y0, 0, y1, stops)
}

export function around(g: Pen, x: number, y: number, r0: number, r1: number, stops: Stops): CanvasGradient {
  return withStops(g.createRadialGradient(x, y, r0, x, y, r1), stops)
}

export function wire(g: Pen, y0: number, y1: number): CanvasGradient {
  return down(g, y0, y1, goldWire)
}

/**
 * The one shape of the game: a rectangle whose corners are cut inwards by quarter circles. It leans where its lower edge
 * begins elsewhere than the upper one.
 */
export function plate(x: number, y: number, w: number, h: number, r: number, low = x): Path2D {
  const path = new Path2D()
  path.moveTo(x + r, y)
  path.lineTo(x + w - r, y)
  path.arc(x + w, y, r, Math.PI, Math.PI / 2, true)
  path.lineTo(low + w, y + h - r)
  path.arc(low + w, y + h, r, -Math.PI / 2, Math.PI, true)
  path.lineTo(low + r, y + h)
  path.arc(low, y + h, r, 0, -Math.PI / 2, true)
  path.lineTo(x, y + r)
  path.arc(x, y, r, Math.PI / 2, 0, true)
  path.closePath()
  return path
}

export function rounded(x: number, y: number, w: number, h: number, r: number): Path2D {
  const path = new Path2D()
  path.roundRect(x, y, w, h, r)
  return path
}

export function disc(x: number, y: number, r: number): Path2D {
  const path = new Path2D()
  path.arc(x, y, r, 0, Math.PI * 2)
  return path
}

export function fill(g: Pen, path: Path2D, style: Fill): void {
  g.fillStyle = style
  g.fill(path)
}

export function stroke(g: Pen, path: Path2D, style: Fill, width = 1): void {
  g.strokeStyle = style
  g.lineWidth = width
  g.stroke(path)
}

/** Pixels of one unit. */
export function pixelScale(g: Pen): number {
  const { a, b } = g.getTransform()
  return Math.hypot(a, b)
}

export function withShadow(g: Pen, color: string, blur: number, dy: number, draw: () => void): void {
  // Shadows are measured in pixels, not in the units of the drawing.
  const scale = pixelScale(g)
  g.save()
  g.shadowColor = color
  g.shadowBlur = blur * scale
  g.shadowOffsetY = dy * scale
  draw()
  g.restore()
}

export function inside(g: Pen, path: Path2D, draw: () => void): void {
  g.save()
  g.clip(path)
  draw()
  g.restore()
}

export function at(g: Pen, x: number, y: number, scale: number, draw: () => void): void {
  g.save()
  g.translate(x, y)
  g.scale(scale, scale)
  draw()
  g.restore()
}

export function diamond(g: Pen, x: number, y: number, r: number, style: Fill): void {
  g.save()
  g.translate(x, y)
  g.rotate(Math.PI / 4)
  g.fillStyle = style
  g.fillRect(-r, -r, 2 * r, 2 * r)
  g.restore()
}

export function bead(g: Pen, x: number, y: number, r = 4.5): void {
  const path = disc(x, y, r)
  fill(g, path, around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.2, ['#FFF7DC', '#F0B95C', '#7A4A20']))
  stroke(g, path, '#2A1810')
}

/** A star of four points in its own light. */
export function glint(g: Pen, x: number, y: number, r: number, light = '#FFD88C'): void {
  g.fillStyle = around(g, x, y, 0, r * 1.6, [alpha(light, 0.6), alpha(light, 0)])
  g.fillRect(x - r * 2, y - r * 2, r * 4, r * 4)
  const near = r * 0.16
  const star = new Path2D()
  for (let i = 0; i < 8; i++) {
    const far = i % 2 ? near : r
    star.lineTo(x + Math.cos((i * Math.PI) / 4) * far, y + Math.sin((i * Math.PI) / 4) * far)
  }
  fill(g, star, '#FFFBEA')
}

/** A hairline that fades at both ends. */
export function rule(g: Pen, x: number, y: number, w: number, opacity = 0.5, h = 1): void {
  const clear = alpha('#FFD88C', 0)
  g.fillStyle = across(g, x, 0, x + w, 0, [clear, alpha('#FFD88C', opacity), clear])
  g.fillRect(x, y, w, h)
}

/** Draws the right half, and its mirror image; `side` is 1 on the right and -1 on the left. */
export function mirrored(g: Pen, draw: (side: 1 | -1) => void): void {
  draw(1)
  g.save()
  g.scale(-1, 1)
  draw(-1)
  g.restore()
}

/** One half of a shape: the fill runs over the middle line, the outline ends there. */
export function half(g: Pen, shape: string, style: Fill | null, line?: Fill | null, width = 1): void {
  const path = new Path2D(shape)
  if (style) fill(g, path, style)
  if (!line) return
  g.save()
  g.beginPath()
  g.rect(0, -400, 500, 900)
  g.clip()
  stroke(g, path, line, width)
  g.restore()
}

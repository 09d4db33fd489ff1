import { down, type Fill, type Pen, pixelScale, type Stops } from './brush'
import { missed } from './loadState'

export interface Shape {
  path: Path2D
  /** Every subpath for itself: the same shape without holes. */
  whole: Path2D
  parts: Path2D[]
}

const shapes = new Map<string, Shape>()
const outlines: Record<string, string[]> = {}

export function addGlyphs(more: Record<string, string[]>): void {
  Object.assign(outlines, more)
}

/** Relative moves depend on the subpath before, so each start is written out. */
function subpaths(d: string): string[] {
  const parts: string[] = []
  let x = 0
  let y = 0
  for (const part of d.split(/(?=[mM])/)) {
    const move = part.match(/^([mM])\s*(-?[\d.]*\.?\d+(?:e-?\d+)?)[\s,]*(-?\d*\.?\d+)/)
    if (!move) continue
    const relative = move[1] === 'm'
    x = Number(move[2]) + (relative ? x : 0)
    y = Number(move[3]) + (relative ? y : 0)
    const rest = part.slice(move[0].length)
    const line = /^[\s,]*[-\d.]/.test(rest) ? (relative ? 'l' : 'L') : ''
    parts.push(`M${x} ${y}${line}${rest}`)
  }
  return parts
}

/** In a box of 512. */
export function shapeOf(name: string): Shape {
  let shape = shapes.get(name)
  if (!shape) {
    if (!(name in outlines)) {
      missed(`The glyph ${name}`)
      console.error(`No glyph is called ${name}`)
    }
    shape = { path: new Path2D(), whole: new Path2D(), parts: [] }
    for (const d of outlines[name] ?? outlines['star-swirl']!) {
      shape.path.addPath(new Path2D(d))
      shape.parts.push(...subpaths(d).map(part => new Path2D(part)))
    }
    for (const part of shape.parts) shape.whole.addPath(part)
    shapes.set(name, shape)
  }
  return shape
}

export interface GlyphStyle {
  fill?: Fill | Stops
  /** The second tone: fills the holes and runs round the shape. */
  under?: string
  /** How far it runs round, in units of 512 to a glyph. */
  underWidth?: number
  rotate?: number
  mirrored?: boolean
  glow?: string
}

/** A glyph with its middle at x, y. */
export function glyph(g: Pen, name: string, x: number, y: number, size: number, style: GlyphStyle = {}): void {
  const { path, whole } = shapeOf(name)
  const { fill = '#FFD88C', under, underWidth = 10 } = style
  g.save()
  g.translate(x, y)
  if (style.rotate) g.rotate(style.rotate)
  if (style.mirrored) g.scale(-1, 1)
  const scale = size / 512
  g.scale(scale, scale)
  g.translate(-256, -256)
  g.lineJoin = 'round'
  if (style.glow) {
    g.save()
    g.shadowColor = style.glow
    g.shadowBlur = (size * 0.12 * pixelScale(g)) / scale
    g.fillStyle = style.glow
    g.fill(path)
    g.restore()
  }
  if (under) {
    g.fillStyle = under
    g.fill(whole)
    if (underWidth > 0) {
      g.strokeStyle = under
      g.lineWidth = underWidth
      g.stroke(path)
    }
  }
  g.fillStyle = Array.isArray(fill) ? down(g, 40, 480, fill) : fill
  g.fill(path)
  g.restore()
}

export const interfaceGlyph: GlyphStyle = { fill: ['#FFFBEA', '#FFD88C', '#CE9042'], under: '#0C1434', underWidth: 34 }

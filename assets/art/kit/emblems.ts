// Laurel, feathers and wings: what the best are honoured with.
import { alpha, at, down, fill, mirrored, type Pen, stroke } from '#assets/art/core/brush'
import { gold, outline } from '#assets/art/core/palette'

/** A leaf of gold from 0, 0 upwards; the light comes from its left. */
export function paintLeaf(g: Pen, length: number): void {
  const wide = length * 0.24
  const half = (side: 1 | -1) =>
    new Path2D(`M0 0C${side * wide} ${-length * 0.2} ${side * wide * 1.15} ${-length * 0.66} 0 ${-length}Z`)
  const whole = half(1)
  whole.addPath(half(-1))
  g.lineJoin = 'round'
  stroke(g, whole, '#3A1808', 5)
  fill(g, half(-1), down(g, -length, 0, ['#FFFBEA', '#FFDF94', '#D8963E']))
  fill(g, half(1), down(g, -length, 0, ['#F6C868', '#C0823A', '#7A4A20']))
}

/** Up the right side of 0, 0, from the lowest leaf to the highest. */
export function paintLaurel(g: Pen, r = 134, length = 64): void {
  for (let i = 8; i >= 0; i--) {
    const angle = ((172 - i * 16) * Math.PI) / 180
    const size = 0.82 + 0.24 * Math.sin((i / 8) * Math.PI)
    for (const lean of [0.62, -0.5]) {
      g.save()
      g.translate(Math.sin(angle) * r, -Math.cos(angle) * r)
      g.rotate(angle - Math.PI / 2 + lean)
      paintLeaf(g, length * size)
      g.restore()
    }
  }
}

/** One feather that points up from 0, 0, and is then turned. */
export function paintFeather(
  g: Pen,
  angle: number,
  length: number,
  width: number,
  colors: string[],
  deep: string,
): void {
  g.save()
  g.rotate(angle)
  const shape = new Path2D(
    `M0 0C${width * 0.9} ${-length * 0.3} ${width} ${-length * 0.78} ${width * 0.2} ${-length}` +
      `C${-width * 0.5} ${-length * 0.86} ${-width * 0.7} ${-length * 0.3} 0 0Z`,
  )
  fill(g, shape, down(g, -length, 0, colors))
  stroke(g, shape, deep, 3)
  const quill = new Path2D(`M0 ${-length * 0.1}Q${width * 0.3} ${-length * 0.6} ${width * 0.18} ${-length * 0.92}`)
  stroke(g, quill, alpha('#FFFFFF', 0.5), 1.4)
  g.restore()
}

/** Two branches that meet below; `size` is that of their leaves. */
export function paintWreath(g: Pen, x: number, y: number, r: number, size = 1): void {
  at(g, x, y, 1, () =>
    mirrored(g, () => {
      const stem = new Path2D()
      stem.arc(0, 0, r, -1.28, 1.5)
      stroke(g, stem, outline.panel, 8)
      stroke(g, stem, gold[2], 4.5)
      for (let i = 0; i < 15; i++) {
        const angle = 1.42 - i * 0.19
        for (const lean of [-0.62, 0.62])
          at(g, Math.cos(angle) * r, Math.sin(angle) * r, (0.92 - i * 0.014) * size, () => {
            g.rotate(angle + lean)
            paintLeaf(g, 78)
          })
      }
    }),
  )
}

/*
 * Paints one hanging lantern in its own small units, scaled by size: a halo of its colour at the
 * back, then the cord, and over them the body with its ribs and two caps.
 */
import { alpha, around, at, down, fill, mix, type Pen, stroke } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'

/** A lantern of paper hangs from x, y. */
export function paintLantern(g: Pen, x: number, y: number, size: number, color: string): void {
  at(g, x, y, size, () => {
    g.fillStyle = around(g, 0, 46, 4, 74, [alpha(mix(color, '#FFF6D0', 0.7), 0.9), alpha(color, 0.35), alpha(color, 0)])
    g.fillRect(-76, -30, 152, 152)
    // Ends at 28, while the body begins at 25 and covers the end.
    stroke(g, new Path2D('M0 0V28'), '#3A1808', 3)
    const body = new Path2D('M0 25A19 21 0 0 1 0 67A19 21 0 0 1 0 25Z')
    stroke(g, body, outline.panel, 5)
    fill(g, body, down(g, 26, 66, ['#FFFBE0', mix(color, '#FFE070', 0.55), color]))
    stroke(g, new Path2D('M0 26Q-14 46 0 66Q14 46 0 26'), alpha('#8A2A10', 0.6), 1.6)
    for (const cap of [25, 64]) fill(g, new Path2D(`M-10 ${cap}h20v5h-20Z`), '#8A3A14')
  })
}

// Gods by their names, for pictures in which they stand.
import type { Pen } from '#assets/art/core/brush'
import { seedOf } from '#assets/art/core/random'
import { type FigureStyle, paintFigure } from './figure'
import { gods } from './gods'

/** The middle of his head is at x, y. */
export function paintGod(g: Pen, name: string, x: number, y: number, scale: number, more: FigureStyle = {}): void {
  const { force, ...style } = gods[name]!
  paintFigure(g, x, y, scale, force, seedOf(name) % 9973, { ...style, ...more })
}

export function paintUnarmed(g: Pen, name: string, x: number, y: number, scale: number): void {
  paintGod(g, name, x, y, scale, { weapon: undefined })
}

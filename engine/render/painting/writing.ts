import type { TextBlock, TextPiece } from '#engine/text/lines'
import { rareFamily } from './fonts'
import type { InlinePicture } from './inlinePictures'

const css = (color: number) => `#${color.toString(16).padStart(6, '0')}`

/** Room around a text for its outlines and for letters that lean out of their line. */
export function marginOf({ pieces }: TextBlock): number {
  let margin = 2
  for (const piece of pieces) if ('text' in piece) margin = Math.max(margin, piece.outline + 1, piece.size * 0.15)
  return Math.ceil(margin)
}

function fillOf(g: CanvasRenderingContext2D, { color, y, size }: TextPiece): string | CanvasGradient {
  if (typeof color === 'number') return css(color)
  const gradient = g.createLinearGradient(0, y - size * 0.88, 0, y + size * 0.12)
  color.forEach((stop, i) => gradient.addColorStop(i / Math.max(1, color.length - 1), css(stop)))
  return gradient
}

function useFont(g: CanvasRenderingContext2D, { weight, size, family }: TextPiece): void {
  g.font = `${weight} ${size}px "${family}", "${rareFamily(family)}"`
  // As measured: letters stand side by side by their widths alone.
  g.fontKerning = 'none'
}

/** Paints a laid-out text; all outlines lie below all letters. Answers whether every picture was there. */
export function write(
  g: CanvasRenderingContext2D,
  { pieces }: TextBlock,
  draw: (picture: InlinePicture) => boolean,
): boolean {
  let complete = true
  g.lineJoin = 'round'
  for (const piece of pieces) {
    if (!('text' in piece) || piece.outline <= 0) continue
    useFont(g, piece)
    g.strokeStyle = css(piece.outlineColor)
    g.lineWidth = piece.outline * 2
    g.strokeText(piece.text, piece.x, piece.y)
  }
  for (const piece of pieces) {
    if (!('text' in piece)) {
      complete = draw(piece) && complete
      continue
    }
    useFont(g, piece)
    g.fillStyle = fillOf(g, piece)
    g.fillText(piece.text, piece.x, piece.y)
    if (piece.under) g.fillRect(piece.x, piece.y + piece.size * 0.12, piece.w, Math.max(1, piece.size / 16))
  }
  return complete
}

// Pictures within a picture: painted beside it, or ending in the air.
import { across, type Pen, pixelScale } from './brush'

export const [opaque, clear] = ['#000000', 'rgba(0,0,0,0)']

/** As sharp as the picture on which it will lie, `scale` times as large. */
export function layer(g: Pen, w: number, h: number, draw: (part: Pen) => void, scale = 1): OffscreenCanvas {
  const pixels = pixelScale(g) * scale
  const canvas = new OffscreenCanvas(Math.ceil(w * pixels), Math.ceil(h * pixels))
  const part = canvas.getContext('2d') as unknown as Pen
  part.scale(pixels, pixels)
  draw(part)
  return canvas
}

/** Keeps what is painted already only where the gradient is. */
export function fadeBy(g: Pen, w: number, h: number, style: CanvasGradient): void {
  g.globalCompositeOperation = 'destination-in'
  g.fillStyle = style
  g.fillRect(0, 0, w, h)
  g.globalCompositeOperation = 'source-over'
}

/** What is painted already ends softly at both sides. */
export function fadeSides(g: Pen, w: number, h: number, share: number): void {
  const stops: [number, string][] = [
    [0, clear],
    [share, opaque],
    [1 - share, opaque],
    [1, clear],
  ]
  fadeBy(g, w, h, across(g, 0, 0, w, 0, stops))
}

/** A part of a picture that ends where the gradient does. */
export function faded(g: Pen, w: number, h: number, style: CanvasGradient, draw: (part: Pen) => void): void {
  const part = layer(g, w, h, pen => {
    draw(pen)
    fadeBy(pen, w, h, style)
  })
  g.drawImage(part, 0, 0, w, h)
}

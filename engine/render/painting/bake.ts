import { paintedPicture } from '#engine/assets/pictures'

export type Mood = '' | 'grey' | 'lit'

export interface Job {
  key: string
  path: string
  mood: Mood
  /** in pixels */
  w: number
  h: number
}

export type Pixels = Uint8ClampedArray<ArrayBuffer>
type Draw = (g: OffscreenCanvasRenderingContext2D) => void

/** Transparent pixels around every picture, so that neighbours do not bleed in and turned edges stay smooth. */
export const gutterPixels = 1

/** Painted by the worker itself: the graphics card has the screen to draw. */
export const software = { willReadFrequently: true }

/** Rasterizes a picture in the size that the screen needs. Runs in the page and in workers. */
export function bake({ path, mood, w, h }: Job): OffscreenCanvas {
  const picture = paintedPicture(path)!
  const canvas = framed(w, h, mood, g => {
    g.scale(w / picture.w, h / picture.h)
    picture.paint(g as unknown as CanvasRenderingContext2D, picture.w, picture.h)
  })
  if (picture.soft) extendEdges(canvas)
  return canvas
}

/** What is painted once for all sizes is stretched: its edges would fade, and show where another picture goes on. */
function extendEdges(canvas: OffscreenCanvas): void {
  const g = canvas.getContext('2d', software)!
  const { width: w, height: h } = canvas
  for (const [from, to] of [
    [gutterPixels, 0],
    [w - 2 * gutterPixels, w - gutterPixels],
  ] as const) {
    g.drawImage(canvas, from, 0, gutterPixels, h, to, 0, gutterPixels, h)
  }
  for (const [from, to] of [
    [gutterPixels, 0],
    [h - 2 * gutterPixels, h - gutterPixels],
  ] as const) {
    g.drawImage(canvas, 0, from, w, gutterPixels, 0, to, w, gutterPixels)
  }
}

export function framed(w: number, h: number, mood: Mood, draw: Draw): OffscreenCanvas {
  const canvas = new OffscreenCanvas(w + 2 * gutterPixels, h + 2 * gutterPixels)
  const g = canvas.getContext('2d', software)!
  g.save()
  g.beginPath()
  g.rect(gutterPixels, gutterPixels, w, h)
  g.clip()
  g.translate(gutterPixels, gutterPixels)
  draw(g)
  g.restore()
  if (mood === 'lit') {
    g.globalCompositeOperation = 'source-atop'
    g.fillStyle = '#ffffff1a'
    g.fillRect(0, 0, canvas.width, canvas.height)
  }
  return mood === 'grey' ? greyed(canvas) : canvas
}

/** As textures want it, so that the page only hands it on: colours are multiplied by their alpha. */
export function rawPixels(canvas: OffscreenCanvas): Pixels {
  const { data } = canvas.getContext('2d', software)!.getImageData(0, 0, canvas.width, canvas.height)
  for (let i = 0; i < data.length; i += 4) {
    const alpha = data[i + 3]!
    if (alpha === 255 || alpha === 0) continue
    data[i] = (data[i]! * alpha) / 255
    data[i + 1] = (data[i + 1]! * alpha) / 255
    data[i + 2] = (data[i + 2]! * alpha) / 255
  }
  return data
}

/** As by moonlight: one blue for all, and a little darker. */
function greyed(coloured: OffscreenCanvas): OffscreenCanvas {
  const canvas = new OffscreenCanvas(coloured.width, coloured.height)
  const g = canvas.getContext('2d', software)!
  g.drawImage(coloured, 0, 0)
  for (const [mode, color] of [
    ['color', '#7886b0'],
    ['multiply', '#ccd4ee'],
  ] as const) {
    g.globalCompositeOperation = mode
    g.fillStyle = color
    g.fillRect(0, 0, canvas.width, canvas.height)
  }
  // The fill covers the transparent parts too.
  g.globalCompositeOperation = 'destination-in'
  g.drawImage(coloured, 0, 0)
  return canvas
}

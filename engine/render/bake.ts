import { paintedPicture } from '../pictures'

export interface Job {
  key: string
  path: string
  grey: boolean
  /** in pixels */
  w: number
  h: number
}

/** Paints a picture in the size that the screen needs. Runs in the page and in workers. */
export function bake({ path, grey, w, h }: Job): OffscreenCanvas {
  const canvas = new OffscreenCanvas(w, h)
  const g = canvas.getContext('2d')!
  const picture = paintedPicture(path)!
  g.save()
  g.scale(w / picture.w, h / picture.h)
  picture.paint(g as unknown as CanvasRenderingContext2D, picture.w, picture.h)
  g.restore()
  return grey ? greyed(canvas) : canvas
}

export function greyed(coloured: OffscreenCanvas | ImageBitmap): OffscreenCanvas {
  const canvas = new OffscreenCanvas(coloured.width, coloured.height)
  const g = canvas.getContext('2d')!
  g.drawImage(coloured, 0, 0)
  g.globalCompositeOperation = 'saturation'
  g.fillStyle = '#808080'
  g.fillRect(0, 0, canvas.width, canvas.height)
  // The fill covers the transparent parts too.
  g.globalCompositeOperation = 'destination-in'
  g.drawImage(coloured, 0, 0)
  return canvas
}

import { paintedPicture } from '#engine/assets/pictures'
import type { Piece, TextPiece } from '#engine/text/lines'
import { bake, gutterPixels } from './bake'
import type { PaintWorkers } from './paintWorkers'

export type InlinePicture = Exclude<Piece, TextPiece>

/** Pictures between the words of a text. Workers paint them, and the text is written again when they have come. */
export class InlinePictures {
  /** Null for what cannot be painted, and undefined while it is on its way. */
  private readonly painted = new Map<string, ImageBitmap | OffscreenCanvas | null | undefined>()

  constructor(
    private readonly workers: PaintWorkers | null,
    private readonly came: () => void,
  ) {}

  /** False while the picture is on its way. */
  draw(g: CanvasRenderingContext2D, { picture, x, y, w, h }: InlinePicture, scale: number): boolean {
    if (!paintedPicture(picture)) return true
    const pixels = { w: Math.max(1, Math.ceil(w * scale)), h: Math.max(1, Math.ceil(h * scale)) }
    const key = `inline ${picture} ${pixels.w}x${pixels.h}`
    if (!this.painted.has(key)) this.paint({ key, path: picture, mood: '', ...pixels })
    const painted = this.painted.get(key)
    if (painted) g.drawImage(painted, gutterPixels, gutterPixels, pixels.w, pixels.h, x, y, w, h)
    return painted !== undefined
  }

  private paint(job: Parameters<typeof bake>[0]): void {
    const { workers } = this
    if (!workers || workers.gone) {
      this.painted.set(job.key, bake(job))
      return
    }
    this.painted.set(job.key, undefined)
    workers.paintDrawing(job, (picture, lost) => {
      if (lost) this.painted.delete(job.key)
      else this.painted.set(job.key, picture)
      this.came()
    })
  }
}

import { Families } from './families'

export interface Picture {
  path: string
  w: number
  h: number
  slice?: [left: number, top: number, right: number, bottom: number]
}

export type Paint = (g: CanvasRenderingContext2D, w: number, h: number) => void

/** Whoever paints words tells so here: their letters may still be on their way, and then the picture is painted again. */
export const lastPainted = { hasWords: false }

export interface PaintedPicture extends Picture {
  paint: Paint
  /** without edges: painted once for all sizes, in this share of its own */
  soft?: number
  /** a shipped file, which is drawn instead of calling `paint` */
  url?: string
}

export interface PictureFile {
  url: string
  w: number
  h: number
}

type Made = Omit<PaintedPicture, 'path'>

const families = new Families<Made>()
const made = new Map<string, PaintedPicture>()
let shipped: Record<string, PictureFile> = {}

/** One painter for every path that matches. */
export function family(paths: RegExp, make: (m: RegExpMatchArray) => Made): void {
  families.add(paths, make)
}

/** Real files by picture path: each wins over the family of its path. */
export function shipPictures(files: Record<string, PictureFile>): void {
  shipped = {}
  for (const [path, file] of Object.entries(files)) shipped[picturePath(path)] = file
  made.clear()
}

/** The two spellings of a picture path name the same picture. */
export function picturePath(path: string): string {
  return path.replace(/^resruntime\//, '').replace(/\/spriteFrame$/, '')
}

export function paintedPicture(path: string): PaintedPicture | null {
  const key = picturePath(path)
  const known = made.get(key)
  if (known) return known
  const file = shipped[key]
  const painted = families.make(key)
  if (!file && !painted) return null
  // A file keeps the insets of the family whose place it takes.
  const picture = { paint() {}, ...painted, ...file, path: key } as PaintedPicture
  made.set(key, picture)
  return picture
}

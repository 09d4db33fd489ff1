export interface Picture {
  path: string
  w: number
  h: number
  slice?: [left: number, top: number, right: number, bottom: number]
}

export type Paint = (g: CanvasRenderingContext2D, w: number, h: number) => void
export interface PaintedPicture extends Picture {
  paint: Paint
}

interface Family {
  paths: RegExp
  make: (m: RegExpMatchArray) => Omit<PaintedPicture, 'path'>
}

const families: Family[] = []
const made = new Map<string, PaintedPicture>()

/** One painter for every path that matches; the family registered first wins. */
export function family(paths: RegExp, make: Family['make']): void {
  families.push({ paths, make })
}

/** The two spellings of a picture path name the same picture. */
export function picturePath(path: string): string {
  return path.replace(/^resruntime\//, '').replace(/\/spriteFrame$/, '')
}

export function paintedPicture(path: string): PaintedPicture | null {
  const key = picturePath(path)
  const known = made.get(key)
  if (known) return known
  for (const { paths, make } of families) {
    const match = key.match(paths)
    if (!match) continue
    const picture = { path: key, ...make(match) }
    made.set(key, picture)
    return picture
  }
  return null
}

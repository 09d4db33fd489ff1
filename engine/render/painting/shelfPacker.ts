interface Span {
  x: number
  w: number
}

interface Shelf {
  y: number
  h: number
  /** from left to right, never touching */
  free: Span[]
}

export interface Place {
  x: number
  y: number
  w: number
  shelf: Shelf
}

/** A shelf may be this much higher than what is put on it, unless there is no other room. */
const maxHeightRatio = 1.25

/** Packs rectangles into a page of the texture atlas: rows of things of about the same height. */
export class ShelfPacker {
  private readonly shelves: Shelf[] = []
  private top = 0

  constructor(private readonly size: number) {}

  take(w: number, h: number): Place | null {
    return this.put(w, h, h * maxHeightRatio) ?? this.open(w, h) ?? this.put(w, h, this.size)
  }

  give({ shelf, x, w }: Place): void {
    const { free } = shelf
    const after = free.findIndex(span => span.x > x)
    const at = after < 0 ? free.length : after
    free.splice(at, 0, { x, w })
    if (free[at + 1]?.x === x + w) free[at]!.w += free.splice(at + 1, 1)[0]!.w
    if (at > 0 && free[at - 1]!.x + free[at - 1]!.w === x) free[at - 1]!.w += free.splice(at, 1)[0]!.w
    while (this.shelves.at(-1)?.free[0]?.w === this.size) this.top = this.shelves.pop()!.y
  }

  private put(w: number, h: number, highest: number): Place | null {
    let best: Shelf | null = null
    for (const shelf of this.shelves) {
      if (shelf.h < h || shelf.h > highest || (best && best.h <= shelf.h)) continue
      if (shelf.free.some(span => span.w >= w)) best = shelf
    }
    const span = best?.free.find(free => free.w >= w)
    if (!best || !span) return null
    const place = { x: span.x, y: best.y, w, shelf: best }
    span.x += w
    span.w -= w
    if (span.w === 0) best.free.splice(best.free.indexOf(span), 1)
    return place
  }

  private open(w: number, h: number): Place | null {
    if (w > this.size || this.top + h > this.size) return null
    this.shelves.push({ y: this.top, h, free: [{ x: 0, w: this.size }] })
    this.top += h
    return this.put(w, h, h)
  }
}

import { report } from '#engine/events'

/** A list that may change during iteration: visited in every step, in order of entry, without allocation. */
export class Roster<T extends { slot: number }> {
  private items: (T | null)[] = []
  private holes = false
  private visiting = 0

  get size(): number {
    let n = 0
    for (const item of this.items) if (item) n++
    return n
  }

  add(item: T): void {
    if (item.slot < 0) item.slot = this.items.push(item) - 1
  }

  remove(item: T): void {
    if (item.slot < 0) return
    this.items[item.slot] = null
    item.slot = -1
    this.holes = true
  }

  /** What enters during the visit waits for the next one. */
  visit(each: (item: T) => void): void {
    const { items } = this
    const count = items.length
    this.visiting++
    for (let i = 0; i < count; i++) {
      const item = items[i]
      if (!item) continue
      try {
        each(item)
      } catch (error) {
        report(error)
      }
    }
    if (--this.visiting === 0 && this.holes) this.close()
  }

  clear(): void {
    for (const item of this.items) if (item) this.remove(item)
    if (this.visiting === 0) this.close()
  }

  private close(): void {
    let to = 0
    for (const item of this.items) {
      if (!item) continue
      item.slot = to
      this.items[to++] = item
    }
    this.items.length = to
    this.holes = false
  }
}

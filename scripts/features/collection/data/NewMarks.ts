import { LocalDataMgr } from '#common/LocalDataMgr'

/** Ids of what came in and was not looked at yet, remembered on the device. */
export class NewMarks {
  private readonly marks = new Set<number>()
  private readonly seen = new Set<number>()
  private loaded = false

  constructor(
    private readonly key: string,
    private readonly saved: () => void,
    private readonly perPlayer = true,
  ) {}

  get ids(): number[] {
    return [...this.marks]
  }

  get size(): number {
    return this.marks.size
  }

  has(id: number): boolean {
    return this.marks.has(id)
  }

  add(id: number): void {
    this.marks.add(id)
  }

  /** Answers whether there was a mark. */
  delete(id: number): boolean {
    return this.marks.delete(id)
  }

  load(): void {
    for (const id of LocalDataMgr.readArrayValue(this.key, this.perPlayer)) this.marks.add(id)
    this.loaded = true
  }

  /** Before the marks are loaded, writing would lose those of earlier days. */
  save(): void {
    if (this.loaded) LocalDataMgr.writeArrayValue(this.key, this.ids, this.perPlayer)
    this.saved()
  }

  /** The view that shows the mark keeps it until it closes. */
  see(id: number): void {
    this.seen.add(id)
  }

  dropSeen(): void {
    if (this.seen.size === 0) return
    for (const id of this.seen) this.marks.delete(id)
    this.save()
  }

  dropAll(): void {
    this.marks.clear()
    this.save()
  }

  /** The player leaves; what is stored stays. */
  clear(): void {
    this.marks.clear()
    this.seen.clear()
    this.loaded = false
  }
}

import { NewMarks } from './NewMarks'

/** What the player owns of one kind, some of it for a limited time only, and what of it is new. */
export abstract class OwnedCollection<T extends { expire_time: number }> {
  protected readonly owned = new Map<number, T>()
  private readonly marks: NewMarks

  constructor(key: string, marksSaved: () => void) {
    this.marks = new NewMarks(key, marksSaved)
  }

  protected abstract idOf(record: T): number

  /** Answers whether something is new. The data of the login are not. */
  protected store(records: readonly T[], fromSync: boolean): boolean {
    let fresh = false
    for (const record of records) {
      const id = this.idOf(record)
      if (!fromSync && !this.owned.has(id)) {
        this.marks.add(id)
        fresh = true
      }
      this.owned.set(id, record)
    }
    return fresh
  }

  protected remove(ids: readonly number[]): void {
    for (const id of ids) {
      this.owned.delete(id)
      this.marks.delete(id)
    }
    this.marks.save()
  }

  protected has(id: number, permanentOnly: boolean): boolean {
    const record = this.owned.get(id)
    return !!record && !(permanentOnly && record.expire_time)
  }

  /** How many of them the player keeps for good. */
  protected countPermanent(ids: readonly number[] | undefined): number {
    return ids?.filter(id => this.has(id, true)).length ?? 0
  }

  initNewGet(): void {
    this.marks.load(id => this.owned.has(id))
  }

  saveNewGet(): void {
    this.marks.save()
  }

  consumeNewGet(id: number): void {
    this.marks.see(id)
  }

  updateNewGet(): void {
    this.marks.dropSeen()
  }

  isNewget(id: number): boolean {
    return this.marks.has(id)
  }

  get newGet(): number[] {
    return this.marks.ids
  }

  get hasNewget(): boolean {
    return this.marks.size > 0
  }

  clear(): void {
    this.owned.clear()
    this.marks.clear()
  }
}

import { LocalDataMgr } from '#common/device/LocalDataMgr'

/** Ids of what came in and was not looked at yet, remembered on the device. */
export class NewMarks {
  private readonly _newGet = new Set<number>()
  /** Looked at; their marks go when the view that shows them closes. */
  private readonly _newConsumed = new Set<number>()
  private loaded = false

  constructor(
    private readonly key: string,
    private readonly saved: () => void,
    private readonly perPlayer = true,
  ) {}

  get ids(): number[] {
    return [...this._newGet]
  }

  get size(): number {
    return this._newGet.size
  }

  has(id: number): boolean {
    return this._newGet.has(id)
  }

  add(id: number): void {
    this._newGet.add(id)
  }

  /** Answers whether there was a mark. Should it come again, it was not seen yet. */
  delete(id: number): boolean {
    this.recall()
    this._newConsumed.delete(id)
    return this._newGet.delete(id)
  }

  /** What was lost or ran out since then has no list in which its mark could go. */
  load(isOwned: (id: number) => boolean = () => true): void {
    for (const id of LocalDataMgr.readArrayValue(this.key, this.perPlayer)) this._newGet.add(id)
    for (const id of this.ids) if (!isOwned(id)) this._newGet.delete(id)
    this.loaded = true
  }

  /** Something may come before the login is through: it joins the marks of earlier days. */
  private recall(): void {
    if (!this.loaded) this.load()
  }

  save(): void {
    this.recall()
    LocalDataMgr.writeArrayValue(this.key, this.ids, this.perPlayer)
    this.saved()
  }

  see(id: number): void {
    this._newConsumed.add(id)
  }

  dropSeen(): void {
    if (this._newConsumed.size === 0) return
    this.recall()
    for (const id of this._newConsumed) this._newGet.delete(id)
    this.save()
  }

  dropAll(): void {
    this.recall()
    this._newGet.clear()
    this.save()
  }

  /** The player leaves; what is stored stays. */
  clear(): void {
    this._newGet.clear()
    this._newConsumed.clear()
    this.loaded = false
  }
}

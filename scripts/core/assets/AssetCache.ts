import { assets } from '#engine'

/** A cache with reference counts: views can share and free the assets that they loaded at run time, by their paths. */
export class AssetCache {
  private readonly entries = new Map<string, { asset: unknown; count: number }>()

  has(path: string): boolean {
    return this.entries.has(path)
  }

  /** The cached asset with one more reference. */
  take(path: string): unknown {
    const entry = this.entries.get(path)
    if (!entry) return undefined
    entry.count++
    return entry.asset
  }

  /** One more reference; an asset that is cached already stays, the given one is ignored. */
  add(path: string, asset?: unknown): void {
    const entry = this.entries.get(path)
    if (entry) entry.count++
    else if (asset) {
      this.entries.set(path, { asset, count: 1 })
      assets.hold(path)
    }
  }

  release(path: string): void {
    const entry = this.entries.get(path)
    if (!entry || --entry.count > 0) return
    this.entries.delete(path)
    assets.drop(path)
  }

  clear(): void {
    for (const path of this.entries.keys()) assets.drop(path)
    this.entries.clear()
    assets.sweep()
  }

  count(path: string): number {
    return this.entries.get(path)?.count ?? 0
  }
}

import { assets, Component } from '#engine'
import { type LoadRequest, ResLoader } from './ResLoader'

/** Holds assets, each by its path and once, as long as its node lives. */
export class ResKeeper extends Component {
  private readonly resCache = new Set<string>()

  load(...request: LoadRequest): void {
    ResLoader.instance.load(...request)
  }

  cacheAsset(path: string): void {
    if (this.resCache.has(path)) return
    assets.hold(path)
    this.resCache.add(path)
  }

  releaseAssets(): void {
    for (const path of this.resCache) assets.drop(path)
    this.resCache.clear()
  }

  override onDestroy(): void {
    this.releaseAssets()
  }
}

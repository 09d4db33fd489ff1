import { assets } from '#engine'
import { type Tile, TilePool } from './TilePool'

export class BuildCardPool extends TilePool {
  constructor() {
    super(
      () => assets.prefab('prefabs/common/buildcardview')?.() ?? null,
      // Importing the view's class would close an import circle.
      node => node.getNamed('BuildCardComp') as Tile | null,
    )
  }
}

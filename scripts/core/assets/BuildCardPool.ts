import { assets, type Type } from '#engine'
import { type Tile, TilePool } from './TilePool'

export class BuildCardPool extends TilePool {
  /** Its tiles need GameCore, which has this pool: so their class names itself once it is loaded. */
  static tile: Type<Tile> | null = null

  constructor() {
    super(
      () => assets.prefab('prefabs/common/buildcardview')?.() ?? null,
      node => BuildCardPool.tile && node.get(BuildCardPool.tile),
    )
  }
}

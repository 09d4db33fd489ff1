/*
 * Shows a skin's picture on a ground chosen by its quality, as soon as skinId is set.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** One skin of a collection. */
export class SkinBookInfoItem extends Component {
  bg!: RuntimeImg
  img!: RuntimeImg
  qualityIcon!: Sprite
  private _skinId = 0

  get skinId(): number {
    return this._skinId
  }
  set skinId(id: number) {
    this._skinId = id
    const skin = HeroDataMgr.getHeroSkinData(id)
    // The id is kept even if no data is found for it; the pictures then stay as they were.
    if (!skin) return
    this.qualityIcon.picture = HeroDataMgr.getSkinQualityRes(skin.Quality)
    this.bg.load(`hero_skinbook/skinbg_${skin.Quality}`)
    this.img.load(`hero_skinbook/skin_${id}`, true)
  }
}

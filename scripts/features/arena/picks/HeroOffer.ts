import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Sprite } from '#engine'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'

/** A god in his beam, who may be picked for the run. */
export class HeroOffer extends Component {
  hero!: HeroItemComp
  beam!: Sprite

  set heroId(id: number) {
    this.hero.enableTips = !GameCore.isNative
    this.hero.heroId = id
    this.beam.picture = `arena/beam_${HeroDataMgr.getHeroCard(id)?.Quality ?? 1}`
  }

  set selected(selected: boolean) {
    this.hero.selected = selected
  }
}

import type { RoleData } from '#battle/state/roles/RoleData'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Introduces the computer's hero on adventures, where a match introduces the player. */
export class BattlingPveInfoComp extends Component {
  hero!: RuntimeImg

  init({ hero_id }: RoleData): void {
    if (HeroDataMgr.getHeroCard(hero_id)) this.hero.loadTipsSkinById(UserDataMgr.heroData.getHeroSkinId(hero_id))
  }
}

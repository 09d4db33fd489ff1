/*
 * Fills the story and the picture of a home as soon as a kind is assigned; an unknown kind leaves
 * the story empty.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { Component, type Label } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

export class HeroSpiritStoryComp extends Component {
  lbStory!: Label
  home!: RuntimeImg

  set heroConfigId(id: number) {
    this.lbStory.text = HeroSpiritDataMgr.getHeroSpiritData(id)?.Story ?? ''
    this.home.load(`herospirit_home/${id}`)
  }
}

import { Component, type Label, register } from '#engine'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'

export class HeroSpiritStoryComp extends Component {
  lbStory!: Label

  set heroConfigId(id: number) {
    this.lbStory.text = HeroSpiritDataMgr.getHeroSpiritData(id)?.Story ?? ''
  }
}
register('HeroSpiritStoryComp', HeroSpiritStoryComp)

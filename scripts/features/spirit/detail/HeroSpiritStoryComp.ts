import { Component, type Label, type Node } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'

/** Above and below the story. */
export const margin = 64

export class HeroSpiritStoryComp extends Component {
  lbStory!: Label
  /** Goes down as far as the story. */
  panel!: Node

  set heroConfigId(id: number) {
    this.lbStory.text = HeroSpiritDataMgr.getHeroSpiritData(id)?.Story ?? ''
    this.panel.height = this.lbStory.node.height + 2 * margin
  }
}

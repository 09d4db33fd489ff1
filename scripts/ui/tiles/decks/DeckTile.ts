import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** One ladder deck by its god, or the place for one. */
export class DeckTile extends Component {
  img!: RuntimeImg
  frame!: Sprite
  heroName!: Label
  lockNode!: Node
  addNode!: Node
  rankLabel!: Label

  set heroId(id: number) {
    const hero = HeroDataMgr.getHeroCard(id)
    this.img.loadByHeroId(id)
    this.frame.picture = `kit/hero_${hero?.Quality ?? 1}`
    this.heroName.text = hero?.Name ?? ''
    this.addNode.active = false
  }

  /** The rank that opens it; the place is open without one. */
  set lockedUntil(rankName: string) {
    this.lockNode.active = rankName !== ''
    this.addNode.active = rankName === ''
    this.rankLabel.text = rankName
  }
}

import { Component } from '#engine'
import type { HeroSpiritStoryComp } from './HeroSpiritStoryComp'

/** The page of a spirit that tells who he was. */
export class HeroSpiritStoryViewCtrl extends Component {
  view!: HeroSpiritStoryComp

  init(heroConfigId: number): void {
    this.node.active = true
    this.view.heroConfigId = heroConfigId
  }

  hide(): void {
    this.node.active = false
  }

  updateView(): void {}
}

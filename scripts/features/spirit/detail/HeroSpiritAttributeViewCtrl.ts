import { Component } from '#engine'
import type { HeroSpiritAttributeComp } from './HeroSpiritAttributeComp'

/** The page of a spirit that tells how strong he is. It follows by itself what becomes of him. */
export class HeroSpiritAttributeViewCtrl extends Component {
  view!: HeroSpiritAttributeComp

  init(heroConfigId: number, heroSpiritId: number): void {
    this.node.active = true
    Object.assign(this.view, { heroConfigId, heroSpiritId })
    this.view.initView()
  }

  hide(): void {
    this.node.active = false
  }

  updateView(): void {}
}

import { HeroDataMgr } from '#common/HeroDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, register } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The head of a god in the ring of his collection. */
export class HeroBookInfoItem extends Component {
  headImg!: RuntimeImg
  nameText!: Label
  selectedNode!: Node
  /** Place in the list of gods. */
  index = 0
  private _heroId = 0

  get heroId(): number {
    return this._heroId
  }
  set heroId(id: number) {
    this._heroId = id
    this.updateview()
  }

  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  updateview(): void {
    this.headImg.loadHeroHead(this._heroId)
    this.headImg.gray = !UserDataMgr.heroData.hasHero(this._heroId)
    this.nameText.text = HeroDataMgr.getHeroCard(this._heroId)?.Name ?? ''
  }
}
register('HeroBookInfoItem', HeroBookInfoItem)

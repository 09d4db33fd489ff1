import { HeroDataMgr } from '#common/HeroDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Label, type Node, register } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RingCell } from '../ring/SlideRing'

/** The head of a god in the ring of his collection. */
export class HeroBookInfoItem extends RingCell {
  headImg!: RuntimeImg
  nameText!: Label
  selectedNode!: Node
  private heroId = 0

  override get id(): number {
    return this.heroId
  }
  override set id(id: number) {
    this.heroId = id
    this.updateView()
  }

  override set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  override updateView(): void {
    this.headImg.loadHeroHead(this.heroId)
    this.headImg.gray = !UserDataMgr.heroData.hasHero(this.heroId)
    this.nameText.text = HeroDataMgr.getHeroCard(this.heroId)?.Name ?? ''
  }
}
register('HeroBookInfoItem', HeroBookInfoItem)

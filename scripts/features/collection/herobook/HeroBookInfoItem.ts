/*
 * Draws one head of the ring: setting the id repaints picture, grey and name, while a selection
 * only switches the highlight.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { RingCell } from '#features/collection/ring/SlideRing'

/** The head of a god in the ring of his collection. */
export class HeroBookInfoItem extends RingCell {
  nameText!: Label
  selectedNode!: Node
  private _heroId = 0

  set heroId(id: number) {
    // Stored before the repaint, which takes the id from this field.
    this._heroId = id
    this.updateview()
  }

  override set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  override updateview(): void {
    this.headImg.loadHeroHead(this._heroId)
    this.headImg.gray = !UserDataMgr.heroData.hasHero(this._heroId)
    this.nameText.text = HeroDataMgr.getHeroCard(this._heroId)?.Name ?? ''
  }
}

import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Label, type Node, type RichText, type Sprite, stopTweens, tween } from '#engine'

const slideSeconds = 0.2

/** What a land does for those who are at home there. A tap folds it up to its headline, another one unfolds it. */
export class BonusPanel extends Component {
  pveAdditionSpFroce!: Sprite
  pveAdditionLbFroce!: Label
  pveAdditionRich!: RichText
  /** What is folded away. */
  text!: Node
  /** Its height with nothing but the headline, and with everything. */
  folded = 0
  unfolded = 0
  private isOpen = true
  private _isPlayAnimation = false

  override onLoad(): void {
    this.node.on('touch-end', this.onClickPveFroceNode, this)
  }

  show(landId: number): void {
    const { Name = '', SceneSpellsDesc = '', SceneSpells = [] } = WSQZDataMgr.getLandData(landId) ?? {}
    this.pveAdditionSpFroce.picture = `base/baseui/land_spell_${landId}`
    this.pveAdditionLbFroce.text = Name + words_ch.add_editHero
    this.pveAdditionRich.text = SceneSpellsDesc
    this.node.active = SceneSpells.length > 0
  }

  /** At once: who opens a land sees it first. */
  fold(): void {
    stopTweens(this.node)
    this._isPlayAnimation = this.isOpen = this.text.active = false
    this.node.height = this.folded
  }

  onClickPveFroceNode(): void {
    if (this._isPlayAnimation) return
    AudioMgr.inst.playClick()
    this._isPlayAnimation = true
    this.isOpen = !this.isOpen
    this.text.active = false
    const height = this.isOpen ? this.unfolded : this.folded
    tween(this.node)
      .to(slideSeconds, { height }, 'sineInOut')
      .call(() => {
        this.text.active = this.isOpen
        this._isPlayAnimation = false
      })
      .start()
  }
}

/*
 * Holds one choice offered to the player, paints its button, and can put a looping light round it.
 * setData takes over the fields and repaints at once; the light is switched apart from that by
 * showFocusSpine and hideFocusSpine.
 */
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import { LoopingMark } from '#battle/table/LoopingMark'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { Component, type Label, type Sprite } from '#engine'

/** The width of an option round which the light needs no stretching. */
const lightWidth = 108

/** One of the options among which the player chooses. */
export class MultiSelectComp extends Component {
  nameLabel!: Label
  bg!: Sprite
  spell: Spell | null = null
  data: number | null = null
  label = ''
  isRecast = false
  private readonly light = new LoopingMark(() => this.node, 'battle/card_prompt/card_prompt')

  setData({ spell = null, data, label, isRecast = false }: MultiSelectData): void {
    Object.assign(this, { spell, data: data ?? null, label, isRecast })
    this.updateView()
  }

  private updateView(): void {
    const { spell } = this
    this.nameLabel.text = this.label
    // The button grows with its text but not below 112: a text 100 wide gives 144, one 50 wide
    // stays at 112.
    this.node.width = Math.max(this.nameLabel.node.width + 44, 112)
    const mainStat = BattleMgr.selfRole?.mainStat ?? -1
    if (this.isRecast && spell && !SpellDataMgr.spellIsMainStat(spell.id, mainStat)) {
      this.bg.picture = 'battle/operate/btn_recast'
    }
  }

  showFocusSpine(): void {
    this.light.show('skill2')
    // Looked up after show, and skipped while there is no node. A button 162 wide stretches the
    // light to 1.5.
    if (this.light.node) this.light.node.scaleX = this.node.width / lightWidth
  }

  hideFocusSpine(): void {
    this.light.hide()
  }

  override onDestroy(): void {
    this.spell = null
  }
}

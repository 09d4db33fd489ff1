/*
 * Shows one skill as a small icon with a card tip. setData picks the picture once, while the tip
 * looks up role and skill when it is asked for, and stays away if either is gone.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { type Node, Sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** A skill of the player's hero that works without being used. */
export class BuffSpellComp extends BaseComponent {
  private roleId = 0
  private spellId = 0

  setData(roleId: number, spellId: number): void {
    this.roleId = roleId
    this.spellId = spellId
    // A zero id, an unknown skill or one without ShowIconId ends the same way: no icon and no tip.
    const icon = roleId && spellId ? SpellDataMgr.getSpellData(spellId)?.ShowIconId : 0
    this.node.need(Sprite).picture = icon ? `battle/hero/buff_${icon}` : ''
    this.toolTip = icon ? CardTips : null
  }

  override showTips(touch?: Touch): Node | null {
    const spell = BattleMgr.getRoleById(this.roleId)?.getSpell(this.spellId)
    return spell ? TipsMgr.showTip(CardTips, 'CardTips', spell, touch) : null
  }
}

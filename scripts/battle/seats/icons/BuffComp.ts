/*
 * Draws one buff: its picture and, for kinds that count something, a number in the corner.
 * BuffArea calls init for a new buff and again for each update, so everything that depends on the
 * data is set anew there. The tip is made from the data of the last init.
 */
import { BuffNumType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import type { Node, Sprite, Touch } from '#engine'
import type { logicmsg } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BuffTips } from './BuffTips'

const digitWidth = 8

/** One buff; grey while it waits to take effect. */
export class BuffComp extends BaseComponent {
  icon!: Sprite
  num!: Node
  private data: logicmsg.CNotifyRoleBuffEffect | null = null

  get buff(): logicmsg.CNotifyRoleBuffEffect | null {
    return this.data
  }

  init(buff: logicmsg.CNotifyRoleBuffEffect): void {
    this.data = buff
    this.icon.picture = `battle/hero/buff_${SpellDataMgr.getBuffIconId(buff.buff_id)}`
    this.icon.grey = buff.wait_turn > 0
    const counts = SpellDataMgr.getBuff(buff.buff_id)?.NumType
    this.num.active = !!counts
    if (counts) {
      const label = this.num.need(NumLabel)
      label.init(digitWidth, 0)
      // Stacks or duration, by the kind of buff. The shift below is 0 for 7, and for 12 it is 8 *
      // (1 - 2) / 2 = -4.
      label.num = counts === BuffNumType.Stack ? buff.stack : buff.duration
      // More digits reach over the icon, not over what stands beside it.
      this.num.x = (digitWidth * (1 - String(label.num).length)) / 2
    }
    this.toolTip = BuffTips
  }

  override showTips(touch?: Touch): Node | null {
    return this.data && TipsMgr.showTip(BuffTips, 'BuffTips', this.data, touch)
  }
}

/*
 * Shows that a role holds cards and puts the numbers into a tip. Setting roleId decides whether
 * there is a tip and which icon is used; the numbers are read from the role whenever desc is asked
 * for, so they are current without any listener.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, Sprite, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CommonTips } from '#ui/tips/CommonTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** How many cards a role holds. The tip tells of which kinds. */
export class CardCountArea extends BaseComponent {
  icon!: Sprite
  private role = 0

  set roleId(id: number) {
    this.role = id
    this.toolTip = id > 0 ? CommonTips : null
    // Only a partner in 2v2 gets the other icon, neither the player himself nor an enemy.
    const isTeammate = id > 0 && !BattleMgr.isSelf(id) && TableDataMgr.is2v2 && !BattleMgr.isEnemy(id)
    if (isTeammate) this.icon.picture = 'battle/hero/btn_shoupai'
  }

  get desc(): string {
    const role = BattleMgr.getRoleById(this.role)
    if (!role) return ''
    const { pubCardCount, buildCardCount, buildPileCount, handLimit } = role
    // The pile is not part of the hand: 3 shared and 2 built cards make 5, whatever buildPileCount
    // says.
    const held = pubCardCount + buildCardCount
    return StringUtils.Format(words_ch.cardcount_info, pubCardCount, buildCardCount, buildPileCount, held, handLimit)
  }

  override showTips(touch?: Touch): Node | null {
    return TipsMgr.showTip(CommonTips, 'CommonTips', this.desc, touch)
  }

  showBossInfoWin(): void {
    const role = BattleMgr.getRoleById(this.role)
    if (role) WinMgr.showWin(WinMgr.BOSSINFOWin, WinMgr.None, role)
  }
}

/*
 * Shows the conditions for giving up as rows and enables the button while all of them are met.
 * Opening draws the rows at once, and the tick of each second draws them again, so the time
 * condition can turn true while the player waits. The click closes the window and sends the
 * request for his own role.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { SurrenderConditionItem } from './SurrenderConditionItem'

const maxCamps = 2

/** Lets the player give up, once the battle has gone on for a while and nobody depends on him. */
export class SurrendWin extends BaseWindow {
  override openingSound = ''
  btnSurrender!: CommonBtn
  conditionNode!: Node

  override show(): void {
    super.show()
    this.redrawOn(GameCore.SECOND_TICK)
    this.redraw()
  }

  protected override redraw(): void {
    const mode = TableDataMgr.gameModeData
    if (!mode) return
    // Whoever has fallen meanwhile has nothing left to give up.
    if (BattleMgr.selfRole?.isDead) {
      this.handleClose()
      return
    }
    // Rows are rebuilt on each redraw; without this every tick would add another set.
    this.conditionNode.destroyChildren()
    const conditions: boolean[] = []
    // A mode without a limit gets no time row. The list then stays empty, every() is true for it,
    // and the team row is numbered 1.
    const { SurrenderWaitTime: wait } = mode
    if (wait) {
      // Strictly more is needed: with a limit of 90, 90 is too early and 91 is enough. The text
      // rounds 1.5 to 2 minutes.
      const played = GameCore.serverTimeStamp - BattleMgr.startTime
      conditions.push(played > wait)
      this.addCondition(StringUtils.Format(words_ch.surrenderTimeDesc, Math.round(wait / 60)), played > wait)
    }
    const isFree = this.isWithoutTeam
    this.addCondition(`${conditions.length + 1}.${words_ch.surrenderConditionDesc}`, isFree)
    this.btnSurrender.interactable = isFree && conditions.every(Boolean)
  }

  /** At most one camp is left besides the player, who has nobody on his side. */
  private get isWithoutTeam(): boolean {
    const camps = BattleMgr.getRoleCamps()
    return camps.length < maxCamps && BattleMgr.getTeamerCount(camps) === 0
  }

  private addCondition(text: string, isMet: boolean): void {
    const row = this.createItem()
    // A row that cannot be made is left out; the button is unaffected, since it does not depend on
    // the rows.
    if (!row) return
    row.desc = text
    row.isSatisfy = isMet
    this.conditionNode.addChild(row.node)
  }

  createItem(): SurrenderConditionItem | null {
    return createPrefabNode('prefabs/win/battle/surrendConditionItem')?.need(SurrenderConditionItem) ?? null
  }

  clickSurrender(): void {
    this.onClose()
    WebSocketMgr.instance.ReqSurrender(BattleMgr.selfRoleId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/surrenderWin': Parameters<SurrendWin['show']>
  }
}

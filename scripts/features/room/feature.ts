import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { onceSceneStands } from '#ui/queues/whenFree'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { tableNotices } from './tableNotices'
import type { TableWin } from './window/TableWin'

/** The player may have left it, or begun its battle, while a scene was on its way. */
function showRoom(): void {
  if (!TableDataMgr.instance.tableInfo || GameCore.isInGame) return
  if (!WinMgr.getWin<TableWin>(WinMgr.TABLE)?.isCurrent) WinMgr.showWin(WinMgr.TABLE, WinMgr.Hide)
}

export default {
  notices: tableNotices,
  listen() {
    GameCore.on(GameCore.TABLE_JOINED, () => onceSceneStands(showRoom))
    GameCore.on(GameCore.TABLE_LEFT, staysOpen => {
      TipsMgr.hideTip()
      const closed = WinMgr.closeAllToTarget(WinMgr.TABLE, !staysOpen)
      if (staysOpen && !closed) WinMgr.clear()
    })
    GameCore.on(GameCore.INVITED, invitation => {
      // The chat keeps the invitation with its link.
      if (!WinMgr.isUrgent && !WinMgr.isAsking) WinMgr.showBeInvite(invitation)
    })
  },
} satisfies Feature

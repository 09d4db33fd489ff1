/*
 * Adds the announcement button to the lobby's column, with its warning event and the press that
 * opens the window.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { WinMgr } from '#ui/windows/WinMgr'

export default {
  lobby: {
    onClickAnnounce: {
      place: 'column',
      order: 5,
      text: '公告',
      functionId: FunctionId.ANNOUNCE,
      warning: WarningEvent.announce,
      press: () => void WinMgr.showWin(WinMgr.AnnounceWin, WinMgr.Hide),
    },
  },
} satisfies Feature

/*
 * Shows the player's own battles of a mode on a full screen: show hands the list the player's
 * detail, and every listChanged brings the totals in line with the mode it names.
 */
import { GameCore } from '#core/GameCore'
import { ownDetail } from '#features/profile/window/ownDetail'
import { gamedef } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { RecordTotals } from './RecordTotals'
import type { UserBattleInfoView } from './UserBattleInfoView'

/** The player's own battles of a mode. */
export class GameRecordWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  list!: UserBattleInfoView
  totals!: RecordTotals
  /**
   * One object, refilled in place, because redraw calls updateView without handing the detail over
   * again.
   */
  private readonly detail = new gamedef.UserDetailInfoForClient()

  override show(mode = 0): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_GAMERECORD)
    // Bound before setDetail, so that a change raised while the list fills is heard.
    this.list.node.on('listChanged', this.updateRecordView, this)
    Object.assign(this.detail, ownDetail())
    this.list.setDetail(this.detail, mode)
  }

  private updateRecordView(mode: number): void {
    this.totals.show(mode, GameCore.myUserData.gameResult)
  }

  protected override redraw(): void {
    Object.assign(this.detail, ownDetail())
    this.list.updateView()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/gameRecordWin': Parameters<GameRecordWin['show']>
  }
}

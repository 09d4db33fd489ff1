import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { ownDetail } from '../window/ownDetail'
import type { RecordList } from './RecordList'

/** The player's own battles of a mode. */
export class GameRecordWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  list!: RecordList

  override show(mode = 0): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.redrawOn(GameCore.NOTIFY_GAMERECORD)
    this.list.init(mode)
    this.redraw()
  }

  protected override redraw(): void {
    this.list.data = ownDetail()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/gameRecordWin': Parameters<GameRecordWin['show']>
  }
}

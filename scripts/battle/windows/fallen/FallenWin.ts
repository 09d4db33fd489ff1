import { leaveBattle } from '#battle/state/leaveBattle'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label } from '#engine'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The player has fallen while the battle goes on: he reads why, and chooses to watch or to leave. */
export class FallenWin extends BaseWindow {
  override openingSound = 'ui_lose'
  override isAside = true
  cause!: Label
  note!: Label

  override show(cause: string): void {
    super.show()
    this.cause.text = cause
    if (TableDataMgr.gameModeData?.IsAllowCreateTable) this.note.text = words_ch.fallen_room
  }

  leave(): void {
    this.onClose()
    leaveBattle()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/fallenWin': Parameters<FallenWin['show']>
  }
}

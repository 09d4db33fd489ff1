import { leaveBattle } from '#battle/notices/leaveBattle'
import { AudioMgr } from '#core/AudioMgr'
import type { Label } from '#engine'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The player has fallen while the battle goes on: he reads why, and chooses to watch or to leave. */
export class FallenWin extends BaseWindow {
  cause!: Label

  override show(cause: string): void {
    super.show()
    this.cause.text = cause
    AudioMgr.inst.playUIEffect('ui_lose')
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

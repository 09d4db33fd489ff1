import { leaveBattle } from '#battle/notices/leaveBattle'
import type { Label } from '#engine'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The player has fallen while the battle goes on: he reads why, and chooses to watch or to leave. */
export class FallenWin extends BaseWindow {
  override openingSound = 'ui_lose'
  cause!: Label

  override show(cause: string): void {
    super.show()
    this.cause.text = cause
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

/*
 * Shows one picture that tells what the treasury is for, loaded anew on each show, after the base
 * window's own show has run.
 */
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** What the treasury is good for. */
export class TreasuryIntroWin extends BaseWindow {
  override hideBanner = true
  picture!: RuntimeImg

  override show(): void {
    super.show()
    this.picture.load('popup/treasury_intro', true)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/treasuryIntroWin': Parameters<TreasuryIntroWin['show']>
  }
}

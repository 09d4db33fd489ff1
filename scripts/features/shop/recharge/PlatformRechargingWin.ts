import { BaseWindow } from '#ui/windows/BaseWindow'

/** Stays while the store of the platform takes the payment in a window of its own. */
export class PlatformRechargingWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''

  override show(): void {
    super.show()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recharge/platformRechargingWin': Parameters<PlatformRechargingWin['show']>
  }
}

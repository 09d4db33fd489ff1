import { BaseWindow } from '#ui/windows/BaseWindow'

/** What binding an account means; its text is in its layout. */
export class BindDescWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/bindDescWin': []
  }
}

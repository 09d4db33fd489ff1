/*
 * Shows a full-screen choice between two collections. Each handler opens its own window through
 * WinMgr with the Hide option, and the layout binds the handlers to the clicks on the two plates.
 */
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

/** Leads to the collections of gods and to those of skins. */
export class BookWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'

  override show(): void {
    super.show()
  }

  openHeroBooks(): void {
    WinMgr.showWin(WinMgr.HEROBOOKWIN, WinMgr.Hide)
  }

  openSkinBooks(): void {
    WinMgr.showWin(WinMgr.SKINBOOKWIN, WinMgr.Hide)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/collectionbook/bookWin': Parameters<BookWin['show']>
  }
}

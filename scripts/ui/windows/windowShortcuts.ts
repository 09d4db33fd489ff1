/*
 * Opens particular windows through `OpenWindows`, with arguments typed by each window's key. The
 * plain shortcuts just show their window on top of what is there. Those for selecting go through
 * `openAlone`, which clears everything else first, and some of them try `backTo` before that, so
 * that a choice already open is kept instead of being built again.
 */
import type { BaseWindow } from './BaseWindow'
import { OpenWindows } from './OpenWindows'
import { type ArgsOf, type WindowKey, WindowKeys } from './WindowKeys'

/** Windows that take arguments while they are open. */
type Updatable<Method extends string> = BaseWindow & Record<Method, (...args: unknown[]) => void>

export function showBattleinfoNatvie(...args: ArgsOf<typeof WindowKeys.BattlingInfoWin>): void {
  OpenWindows.showWin(WindowKeys.BattlingInfoWin, OpenWindows.None, ...args)
}

export function showBeInvite(...args: ArgsOf<typeof WindowKeys.TALBEBEINVITE>): void {
  OpenWindows.showWin(WindowKeys.TALBEBEINVITE, OpenWindows.None, ...args)
}

export function showTableSearch(...args: ArgsOf<typeof WindowKeys.TALBESEARCH>): void {
  OpenWindows.showWin(WindowKeys.TALBESEARCH, OpenWindows.None, ...args)
}

export function showChatWin(): void {
  OpenWindows.showWin(WindowKeys.CHAT, OpenWindows.None)
}

export function showFriendWinPC(...args: ArgsOf<typeof WindowKeys.FRIEND_WIN_PC>): void {
  OpenWindows.showWin(WindowKeys.FRIEND_WIN_PC, OpenWindows.None, ...args)
}

export function showTrumpetWinPC(): void {
  OpenWindows.showWin(WindowKeys.TRUMPETWIN, OpenWindows.None)
}

/**
 * Clearing has to come first, or it would take the new window away too.
 */
function openAlone<Key extends WindowKey>(key: Key, ...args: ArgsOf<Key>): void {
  OpenWindows.clear()
  OpenWindows.showWin(key, OpenWindows.None, ...args)
}

export function openSelectHero(...args: ArgsOf<typeof WindowKeys.SELECTHEROWIN>): void {
  openAlone(WindowKeys.SELECTHEROWIN, ...args)
}

/** An open choice goes on where it was; what lies over it goes. */
function backTo(key: WindowKey): boolean {
  // The order matters: only when the first check fails are windows closed on the way to the
  // target. False means that the caller has to open it.
  return OpenWindows.isPopWin(key) || OpenWindows.closeAllToTarget(key, false)
}

export function openSelecBest1V1(...args: ArgsOf<typeof WindowKeys.SELECTHEROWIN1V1>): void {
  // The arguments count only for a new window; one that is gone back to keeps what it had.
  if (!backTo(WindowKeys.SELECTHEROWIN1V1)) openAlone(WindowKeys.SELECTHEROWIN1V1, ...args)
}

export function openSelectHero2V2(...args: ArgsOf<typeof WindowKeys.SELECTHEROWIN2V2>): void {
  // Has to come before `backTo`, which could otherwise close this window or, through `openAlone`,
  // clear it away.
  if (OpenWindows.isPopWin(WindowKeys.SELECTHEROWINBest2V2)) return
  if (backTo(WindowKeys.SELECTHEROWIN2V2)) {
    // Unlike its neighbours, this window takes the new arguments when it is gone back to.
    // `Updatable` merely asserts that the method exists, so renaming it there has to be followed
    // here by hand.
    OpenWindows.getWin<Updatable<'updateSelectData'>>(WindowKeys.SELECTHEROWIN2V2)?.updateSelectData(...args)
  } else openAlone(WindowKeys.SELECTHEROWIN2V2, ...args)
}

export function openSelectHeroBest2V2(...args: ArgsOf<typeof WindowKeys.SELECTHEROWINBest2V2>): void {
  if (!backTo(WindowKeys.SELECTHEROWINBest2V2)) openAlone(WindowKeys.SELECTHEROWINBest2V2, ...args)
}

export function openSelectCard(...args: ArgsOf<typeof WindowKeys.Battle_selectCardWin>): void {
  openAlone(WindowKeys.Battle_selectCardWin, ...args)
}

export function showDuelCard(...args: ArgsOf<typeof WindowKeys.duelCardWin>): void {
  OpenWindows.showWin(WindowKeys.duelCardWin, OpenWindows.None, ...args)
}

export function updateDuelCardWin(a: unknown, b: unknown): void {
  // Opens nothing: if there is no such window, the values are dropped.
  OpenWindows.getWin<Updatable<'updateInfo'>>(WindowKeys.duelCardWin)?.updateInfo(a, b)
}

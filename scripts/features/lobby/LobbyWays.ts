import { ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { SceneBase } from '#ui/scene/SceneBase'
import { WinMgr } from '#ui/windows/WinMgr'
import type { EntryPopups } from './EntryPopups'

const { None, Hide } = WinMgr
/** From this level on matches and the ladder open on two against two. */
const default2v2Level = 10
const modeFor = (mode: number) => (GameCore.myUserData.level >= default2v2Level ? mode : 0)

/** The ways that are part of the lobby's picture. All others are buttons of features. */
export abstract class LobbyWays extends SceneBase {
  protected abstract readonly popups: EntryPopups

  /** Entry pop-ups that still wait are given up: the player has something else in mind. */
  press(go: () => void, keepsPopups = false): void {
    if (!keepsPopups) this.popups.clear()
    go()
  }

  showLadder(): void {
    const mode = modeFor(ModeDataMgr.LADDER_MODE_2V2)
    this.press(() => WinMgr.showWin(WinMgr.LADDERWIN, Hide, mode, 0, ModeFilterType.LADDER))
  }

  showNormal(): void {
    const mode = modeFor(ModeDataMgr.NORMAL_MODE_2V2)
    this.press(() => WinMgr.showWin(WinMgr.LADDERWIN, Hide, mode, 0, ModeFilterType.COMMMON))
  }

  showJJC(): void {
    this.press(() => WinMgr.showWin(WinMgr.MODESELECTWIN, Hide, ModeFilterType.ACTIVITY))
  }

  showPve(): void {
    this.press(() => GameCore.gotoAdventure())
  }

  showShop(): void {
    this.press(() => WinMgr.showWin(WinMgr.SHOP, None))
  }

  showRecruit(): void {
    this.press(() => WinMgr.showWin(WinMgr.RECRUIT, Hide))
  }

  showUser(): void {
    this.press(() => WinMgr.showWin(WinMgr.USER, None))
  }

  showVipCtrl(): void {
    this.press(() => WinMgr.showWin(WinMgr.RECHARGE, Hide, 2))
  }

  showMail(): void {
    this.press(() => WinMgr.showWin(WinMgr.MAIL, Hide))
  }

  showSetting(): void {
    this.press(() => WinMgr.showWin(WinMgr.SETTING, Hide))
  }

  showChat(): void {
    this.press(() => WinMgr.showWin(WinMgr.CHAT, None))
  }
}

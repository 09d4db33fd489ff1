import { ModeFilterType } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import type { LobbyButton } from '#core/LobbyButton'
import type { OpenFlag } from '#ui/windows/OpenWindows'
import type { ArgsOf, WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'

const { None, Hide } = WinMgr
/** From this level on matches and the ladder open on two against two. */
const levelFor2v2 = 10

const opens =
  <Key extends WindowKey>(key: Key, flag: OpenFlag = None, ...args: ArgsOf<Key>) =>
  () => {
    WinMgr.showWin(key, flag, ...args)
  }
const modeFor = (mode: number) => (GameCore.myUserData.level >= levelFor2v2 ? mode : 0)

/** The ways that are part of the lobby's picture. All others are buttons of features. */
const ownWays = {
  showLadder: () => opens(WinMgr.LADDERWIN, Hide, modeFor(ModeDataMgr.LADDER_MODE_2V2), 0, ModeFilterType.LADDER)(),
  showNormal: () => opens(WinMgr.LADDERWIN, Hide, modeFor(ModeDataMgr.NORMAL_MODE_2V2), 0, ModeFilterType.COMMMON)(),
  showJJC: opens(WinMgr.MODESELECTWIN, Hide, ModeFilterType.ACTIVITY),
  showPve: () => GameCore.gotoAdventure(),
  showShop: opens(WinMgr.SHOP),
  showRecruit: opens(WinMgr.RECRUIT, Hide),
  showUser: opens(WinMgr.USER),
  showVipCtrl: opens(WinMgr.RECHARGE, Hide, 2),
  showMail: opens(WinMgr.MAIL, Hide),
  showSetting: opens(WinMgr.SETTING, Hide),
  showChat: opens(WinMgr.CHAT),
}
export type LobbyWay = keyof typeof ownWays

/** Those of one place, in their order, each under its name. */
export function buttonsOf(place: LobbyButton['place']): [string, LobbyButton][] {
  const all = features.flatMap(({ lobby }) => Object.entries(lobby ?? {}))
  return all.filter(([, button]) => button.place === place).sort(([, a], [, b]) => a.order - b.order)
}

/** Goes where the button of that name leads, whether it is the lobby's own or a feature's. */
export function follow(name: string): void {
  if (name in ownWays) ownWays[name as LobbyWay]()
  else for (const { lobby } of features) lobby?.[name]?.press()
}

import { ModeFilterType } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import settings from '#settings'
import type { ArgsOf, WindowKey } from '#ui/windows/WindowKeys'
import { type OpenFlag, WinMgr } from '#ui/windows/WinMgr'

const { None, Hide } = WinMgr
/** From this level on matches and the ladder open on two against two. */
const levelFor2v2 = 10

interface LobbyButton {
  press: () => void
  /** Entry pop-ups that still wait are given up: the player has something else in mind. */
  keepsPopups?: boolean
}

const opens = <Key extends WindowKey>(key: Key, flag: OpenFlag = None, ...args: ArgsOf<Key>): LobbyButton => ({
  press: () => {
    WinMgr.showWin(key, flag, ...args)
  },
})
const modeFor = (mode: number) => (GameCore.myUserData.level >= levelFor2v2 ? mode : 0)

/** What each button of the lobby leads to. Those that also change the lobby itself are completed by the scene. */
export const lobbyButtons = {
  showBaoDian: { ...opens(WinMgr.GUIDEBOOK, Hide), keepsPopups: true },
  showBuild: opens(WinMgr.BUILDWIN),
  showBook: opens(WinMgr.HEROBOOKWIN, Hide),
  showGuild: {
    press: () => {
      WinMgr.showWin(UserDataMgr.guildData.guildInfo ? WinMgr.MyGuildWin : WinMgr.GuildWin)
    },
  },
  showLadder: {
    press: () => {
      WinMgr.showWin(WinMgr.LADDERWIN, Hide, modeFor(ModeDataMgr.LADDER_MODE_2V2), 0, ModeFilterType.LADDER)
    },
  },
  showNormal: {
    press: () => {
      WinMgr.showWin(WinMgr.LADDERWIN, Hide, modeFor(ModeDataMgr.NORMAL_MODE_2V2), 0, ModeFilterType.COMMMON)
    },
  },
  showJJC: opens(WinMgr.MODESELECTWIN, Hide, ModeFilterType.ACTIVITY),
  showBag: opens(WinMgr.BAG),
  showBattlePass: opens(WinMgr.BATTLEPASS),
  showUser: opens(WinMgr.USER),
  showRank: opens(WinMgr.RANK),
  showPve: { press: () => GameCore.gotoAdventure() },
  showShop: opens(WinMgr.SHOP),
  showSignin: opens(WinMgr.SIGNIN),
  showRecruit: opens(WinMgr.RECRUIT, Hide),
  showDailyQuest: opens(WinMgr.QUEST),
  showMail: opens(WinMgr.MAIL, Hide),
  showSetting: opens(WinMgr.SETTING, Hide),
  showSocial: {
    press: () => {
      if (GameCore.isNative) WinMgr.showWin(WinMgr.SOCIAL)
      else WinMgr.showFriendWinPC()
    },
  },
  showChat: opens(WinMgr.CHAT),
  showActivity: opens(WinMgr.ACTIVITYCENTER, Hide),
  showFirstActivity: opens(WinMgr.ACTIVITYFIRSTCHARGE, Hide),
  showSevenActivity: opens(WinMgr.ACTIVITYSEVENSHOP, Hide),
  showTiggerActivity: opens(WinMgr.ACTIVITYTIGGER, Hide),
  showVipCtrl: opens(WinMgr.RECHARGE, Hide, 2),
  showKaifu: opens(WinMgr.actKaifuWin, Hide),
  onClickMenu: opens(WinMgr.ILLUSTRATEDBOOK),
  onClickAnnounce: opens(WinMgr.AnnounceWin, Hide),
  onClickNewBie: opens(WinMgr.newBieWin, Hide),
  clickWorkShop: { press: () => GameCore.gotoWorkShop() },
  clickZSL: { ...opens(WinMgr.ZSLWin), keepsPopups: true },
  clickCaiquan: { ...opens(WinMgr.LADDERWIN, Hide, ModeDataMgr.MODE_CAIQUAN), keepsPopups: true },
  clickCompetition: {
    press: () => {
      const row = ModeDataMgr.competitionData
      if (row) WinMgr.showWin(WinMgr.LADDERWIN, Hide, row.ModeId, row.Id)
    },
    keepsPopups: true,
  },
  clickCardPrefabShop: opens(WinMgr.shopCardPrefab, Hide),
  clickWegame: opens(WinMgr.wegame, Hide),
  clickglz: {
    press: () => {
      window.open(settings.wikiPage, '_blank', 'noopener')
    },
    keepsPopups: true,
  },
  clickChangeCode: opens(WinMgr.SETTING, Hide, 3),
  clickMrfl: opens(WinMgr.RewardTomorrowWin),
} satisfies Record<string, LobbyButton>

export type LobbyButtonName = keyof typeof lobbyButtons

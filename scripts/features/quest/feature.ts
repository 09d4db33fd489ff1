import { WarningEvent } from '#common/enums'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { type cmsg, gamedef } from '#schema/messages'
import { UserActivityData } from './data/UserActivityData'
import { UserBattlePassData } from './data/UserBattlePassData'
import { UserQuestData } from './data/UserQuestData'
import { UserSigninData } from './data/UserSigninData'
import { questNotices } from './notices'

const { UserDataType } = gamedef

declare module '#core/UserDataMgr' {
  interface UserParts {
    questData: UserQuestData
    signinData: UserSigninData
    bpData: UserBattlePassData
    activityData: UserActivityData
  }
}

function takeCards({ month_card, week_card }: cmsg.CNotifyUserData): void {
  if (month_card) UserDataMgr.activityData.updateMonthInfo(month_card)
  if (week_card) UserDataMgr.activityData.updateWeekInfo(week_card)
}

const questWaits = (kind: WarningEvent) => UserDataMgr.questData.getCompleteQuestCount(kind) > 0

export default {
  parts: {
    questData: new UserQuestData(),
    signinData: new UserSigninData(),
    bpData: new UserBattlePassData(),
    activityData: new UserActivityData(),
  },
  sync: {
    [UserDataType.UDTQuest]: ({ quests }) => {
      for (const quest of quests) {
        UserDataMgr.questData.quests.push(quest)
        UserDataMgr.questData.questMap.set(quest.quest_id, quest)
        UserDataMgr.questData.initQuestData(quest)
      }
    },
    [UserDataType.UDTRewardedQuest]: ({ rewarded_quests }) => {
      for (const quest of rewarded_quests) {
        UserDataMgr.questData.questRewarded.push(quest)
        UserDataMgr.questData.questRewardedMap.set(quest.quest_id, quest)
      }
    },
    [UserDataType.UDTSignIn]: ({ sign_data }) => {
      UserDataMgr.signinData.consecutive_sign_in_days = sign_data?.consecutive_sign_in_days ?? 0
      UserDataMgr.signinData.signData = sign_data?.sign_data ?? null
    },
    [UserDataType.UDTBattlePass]: ({ battle_pass }) => {
      UserDataMgr.bpData.data = battle_pass
    },
    [UserDataType.UDTWeekCard]: takeCards,
    [UserDataType.UDTMonthCard]: takeCards,
  },
  notices: questNotices,
  warnings: {
    [WarningEvent.quest_win_lobby]: () =>
      UserDataMgr.heroData.exclusiveCompleteQuestIds.size > 0 ||
      questWaits(WarningEvent.quest_win_lobby) ||
      UserDataMgr.activityData.isLevelGiftRed,
    [WarningEvent.pbpass]: () =>
      questWaits(WarningEvent.pbPassSeason) || questWaits(WarningEvent.pbPassWeek) || UserDataMgr.bpData.canReward,
    [WarningEvent.pbPassSeason]: () => questWaits(WarningEvent.pbPassSeason),
    [WarningEvent.pbPassWeek]: () => questWaits(WarningEvent.pbPassWeek),
    [WarningEvent.signin]: () => UserDataMgr.signinData.canSigninToday || UserDataMgr.signinData.hasCountreward,
    [WarningEvent.actWeekCard]: () =>
      UserDataMgr.activityData.isWeekActive && !UserDataMgr.activityData.isTodayWeekReward,
    [WarningEvent.actMonthCard]: () =>
      UserDataMgr.activityData.isMonthActive && !UserDataMgr.activityData.isTodayMonthReward,
    [WarningEvent.sevenDay]: () =>
      UserDataMgr.activityData.isSevenLoginRed || UserDataMgr.activityData.isSevenDailyDayRed,
    [WarningEvent.shopDailySign]: () =>
      UserDataMgr.questData.questIsComplete(GameCore.globalData?.SpecialShopQuestId ?? 0),
    [WarningEvent.newBielevel]: () =>
      UserDataMgr.questData.hasNewBieTravelReward || UserDataMgr.questData.newBieCompleteIds.length > 0,
    [WarningEvent.kaifu]: () => UserDataMgr.questData.hasKaifuCompleteIds(),
  },
  ready() {
    UserDataMgr.questData.sordQuests()
    UserDataMgr.activityData.init()
  },
} satisfies Feature

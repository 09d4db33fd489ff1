/*
 * Plugs the activities into the game: the shared data object, the handlers for what the server
 * sends, the conditions of the red dots and the lobby buttons. Card messages go through sync or
 * notices into the data object, whose update methods emit a warning; the functions under warnings
 * then decide from the stored state. Conditions are functions, so they are worked out anew
 * whenever they are asked.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserActivityData } from './data/UserActivityData'

const { UserDataType } = gamedef

/**
 * Only tells the compiler about the field. The object itself comes from parts below, under the
 * same name.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    activityData: UserActivityData
  }
}

/**
 * An active card waits until it is claimed, and again from the next midnight on, as the claim is
 * compared by date.
 */
const weekCardWaits = () => UserDataMgr.activityData.isWeekActive && !UserDataMgr.activityData.isTodayWeekReward
const monthCardWaits = () => UserDataMgr.activityData.isMonthActive && !UserDataMgr.activityData.isTodayMonthReward

/**
 * Serves both sync types. A message may bring either card or both, and a card it lacks leaves the
 * stored one as it was.
 */
function takeCards({ month_card, week_card }: cmsg.CNotifyUserData): void {
  if (month_card) UserDataMgr.activityData.updateMonthInfo(month_card)
  if (week_card) UserDataMgr.activityData.updateWeekInfo(week_card)
}

/** When the offer that the player has just earned is over; some have no end. */
function offerEnd(): number {
  const { activityData } = UserDataMgr
  // Without an offer the lookup uses -1, which no shop item has, and the end becomes 0.
  const offer = activityData.tiggerGiftShop?.shop_items[activityData.hasTiggerGift()]
  // An end_time of 0 turns into infinity, so an endless offer is not mistaken for one that is
  // already over.
  return offer ? offer.end_time || Number.POSITIVE_INFINITY : 0
}

function platformGiftWaits(): boolean {
  // Only a positive id is taken as a quest.
  const quest = QuestDataMgr.getWeGameQuest()
  return quest > 0 && UserDataMgr.questData.questIsComplete(quest)
}

export default {
  parts: { activityData: new UserActivityData() },
  sync: {
    [UserDataType.UDTWeekCard]: takeCards,
    [UserDataType.UDTMonthCard]: takeCards,
  },
  notices: {
    // Passes the field on as it comes, without the check for an absent card that takeCards makes.
    [ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE]: ({ week_card }) => UserDataMgr.activityData.updateWeekInfo(week_card),
    [ProtoBufId.CMSG_CNOTIFYMONTHCARDUPDATE]: ({ month_card }) => UserDataMgr.activityData.updateMonthInfo(month_card),
  },
  warnings: {
    [WarningEvent.actWeekCard]: weekCardWaits,
    [WarningEvent.actMonthCard]: monthCardWaits,
    // Joins both cards for the single lobby button that opens their window.
    [WarningEvent.dailyCards]: () => weekCardWaits() || monthCardWaits(),
    // Covers the sign-in quests, the quests of the days reached so far and the chests.
    [WarningEvent.sevenDay]: () =>
      UserDataMgr.activityData.isSevenLoginRed || UserDataMgr.activityData.isSevenDailyDayRed,
    [WarningEvent.rewardTomorrow]: () => UserDataMgr.questData.questIsComplete(QuestDataMgr.Quest_reward_tomorrow),
    [WarningEvent.kaifu]: () => UserDataMgr.questData.hasKaifuCompleteIds(),
  },
  // Grouping reads the quest tables, so it is left until here and not done when the data object is
  // created above.
  ready: () => UserDataMgr.activityData.init(),
  lobby: {
    showActivity: {
      place: 'events',
      order: 1,
      text: '活动',
      functionId: FunctionId.EVENTS,
      warning: WarningEvent.dailyCards,
      press: () => void WinMgr.showWin(WinMgr.ACTIVITYCENTER, WinMgr.Hide),
    },
    showFirstActivity: {
      place: 'events',
      order: 2,
      text: '首充',
      functionId: FunctionId.FIRST_CHARGE_BONUS,
      warning: WarningEvent.firstCharge,
      // Stays on while a quest of the first payment is unrewarded, so also on the days when a gift
      // still waits for its midnight.
      isOn: () => UserDataMgr.activityData.isShowFirstRecharge,
      press: () => void WinMgr.showWin(WinMgr.ACTIVITYFIRSTCHARGE, WinMgr.Hide),
    },
    showSevenActivity: {
      place: 'events',
      order: 3,
      text: '七日任务',
      functionId: FunctionId.SEVEN_DAY_CHALLENGE,
      warning: WarningEvent.sevenDay,
      press: () => void WinMgr.showWin(WinMgr.ACTIVITYSEVENSHOP, WinMgr.Hide),
    },
    clickZSL: {
      place: 'events',
      order: 5,
      text: '诸神令',
      functionId: FunctionId.ZSL,
      note: () => (UserDataMgr.itemData.hasGodsToken ? words_ch.zsl_active_label : ''),
      keepsPopups: true,
      press: () => void WinMgr.showWin(WinMgr.ZSLWin),
    },
    showKaifu: {
      place: 'events',
      order: 6,
      text: '开服活动',
      functionId: FunctionId.KAIFU,
      warning: WarningEvent.kaifu,
      press: () => void WinMgr.showWin(WinMgr.actKaifuWin, WinMgr.Hide),
    },
    showTiggerActivity: {
      place: 'events',
      order: 7,
      text: '限时礼包',
      functionId: FunctionId.PUSH_NOTIFICATION_BUNDLE,
      // hasTiggerGift gives -1 without an offer, which keeps the button off. The end time below is
      // taken from the same offer.
      isOn: () => UserDataMgr.activityData.hasTiggerGift() > 0,
      endTime: offerEnd,
      press: () => void WinMgr.showWin(WinMgr.ACTIVITYTIGGER, WinMgr.Hide),
    },
    clickMrfl: {
      place: 'events',
      order: 8,
      text: '次日奖励',
      picture: 'lobby/ui/24',
      warning: WarningEvent.rewardTomorrow,
      // The button shows as soon as the player has the quest, complete or not; the red dot waits
      // until it is complete.
      isOn: () => !!UserDataMgr.questData.getQuestById(QuestDataMgr.Quest_reward_tomorrow),
      press: () => void WinMgr.showWin(WinMgr.RewardTomorrowWin),
    },
    clickWegame: {
      place: 'events',
      order: 9,
      text: '平台礼包',
      picture: 'lobby/ui/18',
      isOn: platformGiftWaits,
      press: () => void WinMgr.showWin(WinMgr.wegame, WinMgr.Hide),
    },
  },
} satisfies Feature

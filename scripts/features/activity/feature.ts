import { WarningEvent } from '#common/enums'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { UserActivityData } from './data/UserActivityData'

const { UserDataType } = gamedef

declare module '#core/UserDataMgr' {
  interface UserParts {
    activityData: UserActivityData
  }
}

function takeCards({ month_card, week_card }: cmsg.CNotifyUserData): void {
  if (month_card) UserDataMgr.activityData.updateMonthInfo(month_card)
  if (week_card) UserDataMgr.activityData.updateWeekInfo(week_card)
}

export default {
  parts: { activityData: new UserActivityData() },
  sync: {
    [UserDataType.UDTWeekCard]: takeCards,
    [UserDataType.UDTMonthCard]: takeCards,
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE]: ({ week_card }) => UserDataMgr.activityData.updateWeekInfo(week_card),
    [ProtoBufId.CMSG_CNOTIFYMONTHCARDUPDATE]: ({ month_card }) => UserDataMgr.activityData.updateMonthInfo(month_card),
  },
  warnings: {
    [WarningEvent.actWeekCard]: () =>
      UserDataMgr.activityData.isWeekActive && !UserDataMgr.activityData.isTodayWeekReward,
    [WarningEvent.actMonthCard]: () =>
      UserDataMgr.activityData.isMonthActive && !UserDataMgr.activityData.isTodayMonthReward,
    [WarningEvent.sevenDay]: () =>
      UserDataMgr.activityData.isSevenLoginRed || UserDataMgr.activityData.isSevenDailyDayRed,
    [WarningEvent.kaifu]: () => UserDataMgr.questData.hasKaifuCompleteIds(),
  },
  ready: () => UserDataMgr.activityData.init(),
} satisfies Feature

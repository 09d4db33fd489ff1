import { DateUtils } from '#common/DateUtils'
import { daySeconds } from '#common/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { type ClaimState, claimStateOf } from '#features/quest/pieces/claimState'

/** What the player reads before he has paid, by the days that a gift waits for. */
const promises = ['充值后立即送达', '次日送达', '第三日送达']
const waits = ['今日送达', '明日送达', '后日送达']

const delayOf = (questId: number) => QuestDataMgr.getQuestData(questId)?.RewardDelayDay ?? 0

/** Gifts of the first payment are complete at once, and are delivered after so many midnights. */
export function deliveryOf(questId: number): { state: ClaimState; text: string } {
  const state = claimStateOf(questId)
  const delay = delayOf(questId)
  if (state !== 'claimable') return { state, text: promises[delay] ?? '' }
  const since = UserDataMgr.questData.getQuestById(questId)?.complete_status_set_time ?? 0
  const now = GameCore.serverTimeStamp
  if (!since || now > DateUtils.getDateZero(since) + daySeconds * delay) return { state, text: '' }
  return { state: 'waiting', text: waits[delay - DateUtils.getNaturalDayGap(since, now)] ?? '' }
}

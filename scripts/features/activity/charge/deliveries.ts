/*
 * Works out the claim state of a first-payment gift and the text for its card. Only a claimable
 * quest is held back by its delay; other states pass through with the promise for that delay.
 */
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { type ClaimState, claimStateOf } from '#features/quest/pieces/claimState'

const delayOf = (questId: number) => QuestDataMgr.getQuestData(questId)?.RewardDelayDay ?? 0

/** Gifts of the first payment are complete at once, and are delivered after so many midnights. */
export function deliveryOf(questId: number): { state: ClaimState; text: string } {
  const state = claimStateOf(questId)
  const delay = delayOf(questId)
  if (state !== 'claimable') return { state, text: words_ch.first_charge_promises[delay] ?? '' }
  const since = UserDataMgr.questData.getQuestById(questId)?.complete_status_set_time ?? 0
  const now = GameCore.serverTimeStamp
  // Delay 2 with a status set at 15:00 on Monday: the wait ends once 00:00 on Wednesday is past. A
  // quest without a set time is not held back.
  if (!since || now > DateUtils.getDateZero(since) + daySeconds * delay) return { state, text: '' }
  // The index is the number of midnights still to come: delay 2, one day later, gives 1.
  return { state: 'waiting', text: words_ch.first_charge_waits[delay - DateUtils.getNaturalDayGap(since, now)] ?? '' }
}

// Tasks in a state of one's choice, for pages of the windows that show them.
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { ClaimState } from '#features/quest/pieces/claimState'
import { cmsg, gamedef } from '#schema/messages'

export type { ClaimState } from '#features/quest/pieces/claimState'

const { QUEST_STATUS_COMPLETE, QUEST_STATUS_INCOMPLETE } = gamedef.QuestStatus

/** How much of what it counts a quest asks for. */
export const neededFor = (questId: number): number => QuestDataMgr.getQuestFirstCondition(questId)!.Count

/** Gives the player such a quest. */
export function sampleQuest(
  quest_id: number,
  state: ClaimState,
  count = state === 'waiting' ? 0 : neededFor(quest_id),
) {
  const { questData } = UserDataMgr
  if (state === 'claimed') {
    questData.removeQuest(new cmsg.CNotifyRemoveQuest({ quests: [quest_id] }))
    questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id, rewarded_count: 1 }))
    return
  }
  const status = state === 'claimable' ? QUEST_STATUS_COMPLETE : QUEST_STATUS_INCOMPLETE
  const progress = (QuestDataMgr.getQuestCondition(quest_id) ?? []).map(({ ConditionId: id }) => ({ id, count }))
  questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas: { quest_id, status, progress } }))
}

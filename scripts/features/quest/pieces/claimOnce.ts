import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { patience } from '#ui/controls/sendOnce'

/** When the reward of an open quest was asked for. */
const asked = new WeakMap<gamedef.QuestData, number>()

/** Takes the reward of a complete quest. What is asked for again before the answer came would only be refused. */
export function claimOnce(questId: number): void {
  const quest = UserDataMgr.questData.getQuestById(questId)
  if (quest?.status !== gamedef.QuestStatus.QUEST_STATUS_COMPLETE) return
  const now = GameCore.serverTimeStamp
  if (now - (asked.get(quest) ?? Number.NEGATIVE_INFINITY) < patience) return
  asked.set(quest, now)
  WebSocketMgr.instance.ReqQuestReward(questId)
}

import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Takes the reward of a quest if it is complete. */
export function claimQuest(questId: number): void {
  if (UserDataMgr.questData.questIsComplete(questId)) WebSocketMgr.instance.ReqQuestReward(questId)
}

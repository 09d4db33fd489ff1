import { UserDataMgr } from '#core/player/UserDataMgr'

/** After a won battle: what the beaten say, then how the tale goes on. */
export function queueBattleStories(stageId: number): void {
  const { wsqzData } = UserDataMgr
  for (const story of [wsqzData.getBattleFinishStory(stageId), wsqzData.getNarrationStory(stageId)]) {
    if (story) wsqzData.showStory(story, true, null, true)
  }
}

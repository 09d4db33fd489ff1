import { StoryType } from '#common/enums'
import { UserDataMgr } from '#core/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** After a won battle: what the beaten say, then how the tale goes on. */
export function queueBattleStories(stageId: number): void {
  const { wsqzData } = UserDataMgr.instance
  for (const story of [wsqzData.getBattleFinishStory(stageId), wsqzData.getNarrationStory(stageId)]) {
    if (!story) continue
    // A clip plays alone on the screen; a drama lets see where it takes place.
    const flag = story.StoryType === StoryType.narration ? WinMgr.Hide : WinMgr.None
    WinMgr.showWinInQueue(WinMgr.StoryWin, flag, story, true)
  }
}

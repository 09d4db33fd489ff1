import { StoryType } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import type { WsqzStoryRow } from '#common/tables/rows'
import { WinMgr } from '#ui/windows/WinMgr'

/** A clip plays alone on the screen; a drama lets see where it takes place. A queued one waits until nothing else is told. */
export function showStory(
  story: WsqzStoryRow,
  isEnd = false,
  closed: HandlerData | null = null,
  isQueued = false,
  tellsClose = false,
): void {
  const flag = story.StoryType === StoryType.narration ? WinMgr.Hide : WinMgr.None
  if (isQueued) WinMgr.showWinInQueue(WinMgr.StoryWin, flag, story, isEnd, closed, tellsClose)
  else WinMgr.showWin(WinMgr.StoryWin, flag, story, isEnd, closed, tellsClose)
}

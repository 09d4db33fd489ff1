import { StoryType } from '#common/enums'
import type { WsqzStoryRow } from '#common/tables'
import type { HandlerData } from '#ui/controls/HandlerData'
import { type OpenFlag, WinMgr } from '#ui/windows/WinMgr'

/** A clip plays alone on the screen; a drama lets see where it takes place. */
const flagOf = ({ StoryType: type }: WsqzStoryRow): OpenFlag =>
  type === StoryType.narration ? WinMgr.Hide : WinMgr.None

export function showStory(story: WsqzStoryRow, closed: HandlerData | null = null, tellsClose = false): void {
  WinMgr.showWin(WinMgr.StoryWin, flagOf(story), story, false, closed, tellsClose)
}

/** Waits until nothing else is told. */
export function queueStory(story: WsqzStoryRow, isEnd = false, closed: HandlerData | null = null): void {
  WinMgr.showWinInQueue(WinMgr.StoryWin, flagOf(story), story, isEnd, closed)
}

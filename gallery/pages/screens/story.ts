// A story on the way: who speaks is lit, who spoke before listens.

import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { type Node, node, sprite } from '#engine'
import { StoryWin } from '#features/adventure/story/StoryWin'
import storyWin from '#features/adventure/story/storyWin.layout'
import { page } from '../../page'

const battle = 4

/** After this many taps: one writes a line to its end, the next one goes on. */
function told(taps: number): Node {
  const window = storyWin()
  const story = window.need(StoryWin)
  story.show(WSQZDataMgr.getStoryDatas(battle)![0]!)
  for (let i = 0; i < taps; i++) story.clickNext()
  const black = sprite('black', { picture: 'base/baseui/black_bg', w: 2000, h: 900 })
  return node('page', { w: 1600, h: 900 }, black, window)
}

export default [page('story', () => told(3)), page('story_first', () => told(1))]

/*
 * Shows the story window on black at two moments of one battle's first story, reached by tapping
 * ahead.
 */
import storyWin from '#assets/adventure/prefabs/storyWin'
import { node, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { StoryWin } from '#features/adventure/story/StoryWin'
import { page } from '../page'

const BATTLE = 4

/** A line that is written to its end. */
function told(index: number) {
  const window = storyWin()
  const story = window.need(StoryWin)
  story.show(WSQZDataMgr.getStoryDatas(BATTLE)![0]!)
  // Index 0 takes one tap and index 1 takes three: each further line costs two more.
  for (let taps = 0; taps < index * 2 + 1; taps++) story.clickNext()
  return node(
    'page',
    { w: 1600, h: 900 },
    sprite('black', { picture: 'base/baseui/black_bg', w: 1600, h: 900 }),
    window,
  )
}

export default [page('adventure/story', () => told(0)), page('adventure/answer', () => told(1))]

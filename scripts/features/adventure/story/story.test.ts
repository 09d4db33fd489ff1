/*
 * Plays a story from the tables line by line and checks what remains known of it afterwards. The
 * tests tap or wait, read the written words and the name plate, and ask the user data which
 * stories are still to be told.
 */
import { expect, test, vi } from 'vitest'
import { queueBattleStories } from '#battle/notices/battleStories'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { HandlerData } from '#common/HandlerData'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { startLobby } from '#test/battles/scenes'
import { hear } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

/** The lamp keeper of the first land: two lines before the battle, one behind it. */
const lamp = 127
/**
 * Tests compare with toBe, so the table must hand out the same row every time.
 */
const story = () => WSQZDataMgr.getStoryDatas(4)![0]!

async function begin() {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  const read = (path: string) => world.texts(`storyWin/storyNode/${path}`).join()
  return { world, line: () => read('words'), speaker: () => read('plate') }
}

test('a line is written by itself, a tap completes it, the next one goes on and the last one closes', async () => {
  const { world, line, speaker } = await begin()
  const pointed = hear(GameCore.NOTIFY_STORY_STAGEID)
  WinMgr.showWin(WinMgr.StoryWin, WinMgr.None, story())
  // One character is written per frame, so after four steps the line has begun but is not
  // complete.
  world.steps(4)
  expect(line()).toMatch(/^灯还/)
  expect(line()).not.toMatch(/的吗？$/)
  world.tap('storyWin/storyNode')
  expect([line(), speaker()]).toEqual(['灯还亮着。你们是来吹灭它的吗？', '烛影残魂'])
  world.tap('storyWin/storyNode')
  // This tap completes the second line; the next one finds no further line and closes.
  world.tap('storyWin/storyNode')
  expect(line()).toBe('不。我们是来添油的。')
  world.tap('storyWin/storyNode')
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.StoryWin)).toBe(false)
  // Closing takes back the stop the story pointed at by telling 0.
  expect(pointed.at(-1)).toEqual([0])
  // The beaten still have something to say.
  expect(UserDataMgr.wsqzData.getBattleFinishStory(lamp)).toBe(story())
})

test('after the victory the rest is told once, and goes on by itself if asked to', async () => {
  const { world, line } = await begin()
  queueBattleStories(lamp)
  world.advance(0.2)
  world.tap('storyWin/auto')
  world.advance(2)
  expect(line()).toBe('原来……还有人记得点灯。')
  // Time for two waits of 2 seconds: one after the written line, and one more because no line
  // follows and nobody tapped.
  world.advance(4)
  expect(WinMgr.isPopWin(WinMgr.StoryWin)).toBe(false)
  expect(UserDataMgr.wsqzData.getBattleFinishStory(lamp)).toBeNull()
})

test('whoever is called away from a story finds no battle behind it, and knows the others still', async () => {
  const { world } = await begin()
  const { wsqzData } = UserDataMgr
  const [ended, goOn] = [hear(GameCore.NOTIFY_STORY_Close), vi.fn()]
  wsqzData.addReadedStory(1)
  wsqzData.showStory(story(), true, new HandlerData(goOn), false, true)
  // The user data go first, as the window still notes its story when it is destroyed; the story
  // noted before must not be lost by that.
  UserDataMgr.instance.clear()
  WinMgr.clear()
  world.steps(1)
  expect([ended.length, goOn.mock.calls.length]).toEqual([0, 0])
  expect(LocalDataMgr.readArrayValue(LocalDataMgr.WSQZ_Story)).toEqual([1, story().Id])
})

/*
 * Checks that choosing another announcement scrolls the text back to its top.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ScrollView } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { WinMgr } from '#ui/windows/WinMgr'

test('each announcement is read from its beginning', async () => {
  const { world } = await startLobby()
  const [row] = GameCore.getAnnounceArr()
  // Sixty lines make the text longer than its view, so there is something to scroll.
  const long = (id: number) => ({ ...row!, id, content: '公告\n'.repeat(60) })
  const list = vi.spyOn(GameCore, 'getAnnounceArr').mockReturnValue([long(101), long(102)])
  WinMgr.showWin(WinMgr.AnnounceWin)
  world.advance(0.5)
  const notice = world.need('announceWin/notice').need(ScrollView)
  // Here 0 is the lower end.
  notice.scrollTo({ y: 0 })
  world.advance(0.1)
  expect(notice.offset.y).toBeGreaterThan(500)
  // The second one, because opening the window has already selected the first.
  world.tap(world.need('announceWin/list').need(ListViewCtrl).items[1]!)
  world.advance(0.1)
  expect(notice.offset.y).toBe(0)
  list.mockRestore()
})

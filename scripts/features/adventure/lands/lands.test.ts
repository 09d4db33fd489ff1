/*
 * Plays through the window of the lands in a simulated lobby: taps on nodes, advances the clock
 * and reads the texts in sight. One test covers the ranking behind its handle, the other the
 * folding of the blessings.
 */
import { expect, test } from 'vitest'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'

test('who got furthest in a land waits at the edge of the screen until the handle is tapped', async () => {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
  // The answer is told before any tap and names land 1, the one the window is expected to have
  // chosen by itself.
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, {
    ranking_list_type: gameconf.RankingListType.RLTOGExpelLandProgress,
    param1: 1,
    rank_datas: [{ rank: 1, nickname: '云中君', score: 2 }],
    is_finish: true,
  })
  world.advance(0.5)
  world.tap(world.need('landItemContainer').children[0]!)
  world.advance(0.5)
  // The shut ranking is inactive, so the name must be missing although the list has arrived.
  expect(world.texts('landWin')).not.toContain('云中君')
  world.tap('leftNode/switchNode')
  world.advance(0.5)
  expect(world.texts('rankNode')).toEqual(expect.arrayContaining(['云中君', '青丘旧道']))
  // The tap on the card must not ask again for the land already chosen.
  expect(server.sent.filter(({ name }) => name === 'CReqRankList')).toHaveLength(1)
})

test('the blessings of a land are told after a tap on their headline, and put away by the next one', async () => {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
  world.advance(0.5)
  world.tap(world.need('landItemContainer').children[0]!)
  const isTold = () => world.texts('pveAdditionFlag').some(text => text.includes('山河护佑'))
  // The first value is taken before any tap, so the panel has to start folded.
  const told = [isTold()]
  for (let i = 0; i < 2; i++) {
    world.tap('landInfo/pveAdditionFlag')
    world.advance(0.5)
    told.push(isTold())
  }
  expect(told).toEqual([false, true, false])
})

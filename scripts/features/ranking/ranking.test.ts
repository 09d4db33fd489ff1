/*
 * Plays the ranking windows against a pretended server. start opens the lobby and the ranking
 * window, tell answers with a page of a list, and sent counts what the client has asked for. Most
 * cases follow one pattern: open or tap, let the server answer, advance the world so that the
 * screen catches up, then read the texts or the requests. GameRankMgr and the windows are shared
 * by all cases, so each start clears them first.
 */
import { expect, test, vi } from 'vitest'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Awaited, Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { DeckRow } from '#ui/tiles/decks/DeckRow'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameRankMgr } from './GameRankMgr'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1 } = gameconf.RankingListType
const { LT1V1, LT2V2 } = gameconf.LadderType
const self = 7

/**
 * Reads the log of the latest socket. The filter by type name is what makes the cast to T hold.
 */
const sent = <T extends Message>(type: MessageType<T>) =>
  GameSocket.last.sent.filter(({ name }) => name === type.typeName).map(({ message }) => message as T)

/**
 * Without a list the window picks its own first tab, which the cases here answer as the 1v1
 * ladder.
 */
async function start(list?: number) {
  const { world, server } = await startLobby({ user: { user_id: self, nickname: '我' } })
  clock('2026-12-24 12:00')
  GameRankMgr.instance.clear()
  // Clearing the windows first makes a second call a real reopening, while the lists in
  // GameRankMgr stay.
  const open = () => {
    WinMgr.clear()
    WinMgr.showWin(WinMgr.RANK, WinMgr.None, list)
    world.advance(0.5)
  }
  // Answers as the server would with one page of the 1v1 ladder, good for 60 seconds. Whatever
  // stands in more replaces the defaults, even rank_datas, and then the names no longer matter.
  const tell = (names: string[], more: Init<cmsg.CRespRankList> = {}) => {
    const next_update_time = GameCore.serverTimeStamp + 60
    // The third name, for example, gets user_id 102, rank 3 and a score of 3000.
    const rank_datas = names.map((nickname, i) => ({ nickname, user_id: 100 + i, rank: i + 1, score: 9000 - i * 3000 }))
    const list = { ranking_list_type: RLTLadder, ladder_type: LT1V1, is_finish: true, next_update_time, rank_datas }
    server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { ...list, ...more })
    world.advance(0.5)
  }
  open()
  return { world, server, open, tell }
}

test('a list is asked for once, and drawn only while it is chosen', async () => {
  const { world, open, tell } = await start()
  // A page with is_finish false is only kept. The rows appear with the last page, and then hold
  // the names of both.
  tell(['甲', '乙'], { is_finish: false })
  expect(world.find('list/rankItemView')).toBeNull()
  tell(['丙'])
  // 9000 points are shown as 90 stars, a hundred points each.
  expect(world.texts('list')).toEqual(expect.arrayContaining(['甲', '乙', '丙', 'x90']))
  world.tap('rankWin/tabs')
  expect(sent(cmsg.CReqRankList)).toHaveLength(2)
  // This answer belongs to a list that is not chosen, so the old rows must stay on the screen.
  tell(['丁'], { ranking_list_type: RLTOGExpelLandProgress, ladder_type: 0, param1: 1 })
  expect(world.texts('list')).toContain('甲')
  open()
  expect(world.texts('list')).toContain('甲')
  // Still the two requests from before: the ladder is kept and its 60 seconds have not run out.
  expect(sent(cmsg.CReqRankList)).toHaveLength(2)
})

test('the screen waits for another list, unless that is refused', async () => {
  const { world, server, tell } = await start()
  tell(['甲'])
  const waits = () => world.find('rankWin')!.need(Awaited).isLate
  world.tap('rankWin/tabs')
  expect(waits()).toBe(true)
  // A refusal has to end the waiting too, or the window would wait for a list that does not come.
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { error_code: 3 })
  world.advance(0.1)
  expect(waits()).toBe(false)
})

test('a new list waits until nobody reads farther down in the old one', async () => {
  const { world, tell } = await start()
  tell(Array.from({ length: 15 }, (_, i) => `玩家${i}`))
  const { scrollView } = world.need('rankWin/list').need(ListViewCtrl)
  const asked = () => sent(cmsg.CReqRankList).length
  // Here y 0 is the far end of the list and y 1 its top.
  scrollView.scrollTo({ y: 0 })
  // Five minutes later the list is out of date, since it was good for one. The first tick still
  // asks for nothing because the reader is at the end; the second, at the top, does.
  clock('2026-12-24 12:05')
  GameCore.emit(GameCore.SECOND_TICK)
  expect(asked()).toBe(1)
  scrollView.scrollTo({ y: 1 })
  GameCore.emit(GameCore.SECOND_TICK)
  expect(asked()).toBe(2)
})

test('a list without anybody says so', async () => {
  const { world, tell } = await start()
  tell([])
  expect(world.texts('rankWin/noFlag')).toEqual(['暂无排行'])
})

test('a row unfolds, and asks for the other places of its player once', async () => {
  const { world, server, tell } = await start()
  tell(['甲', '乙'])
  // The window may already have asked for the player's own place, so only requests after this
  // point count.
  const before = sent(cmsg.CReqUserRank).length
  const row = world.need('list').find('rankItemView')!
  const closed = row.height
  // Three taps open, close and open the row again. It ends open, and still each ladder has been
  // asked for just once.
  for (let i = 0; i < 3; i++) {
    world.tap(row.find('more')!)
    world.advance(0.4)
  }
  expect(row.height).toBeGreaterThan(closed + 50)
  const asked = sent(cmsg.CReqUserRank).slice(before)
  expect(asked.map(each => [each.user_id, each.ladder_type])).toEqual([
    [100, LT1V1],
    [100, LT2V2],
  ])
  const data = { rank: 2, score: 1800 }
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { user_id: 100, ranking_type: RLTLadder, ladder_type: LT2V2, data })
  const places = row.find('panel')!.children.map(each => each.find('medal')!)
  // The 1v1 place has no answer yet and shows no medal. The 2v2 place has rank 2 and gets the
  // second one.
  expect(places.map(medal => medal.shown && medal.need(Sprite).picture)).toEqual([false, 'base/rank/rank_2'])
})

test('the player finds himself, and whom he has to overtake', async () => {
  const { world, server, tell } = await start()
  tell(['甲', '乙'])
  expect(world.texts('rankWin')).toContain('未上榜')
  const data = { user_id: self, nickname: '我', rank: 57, score: 5800 }
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { user_id: self, ranking_type: RLTLadder, ladder_type: LT1V1, data })
  world.advance(0.1)
  // The last one listed is second with 6000 points. The player has 5800, so 200 points, or 2
  // stars, are missing.
  expect(world.texts('rankWin')).toContain('距第2名\n还差2星')
  // Only the local data changes, not the ranking entry. The new name must show all the same.
  GameCore.myUserData.baseInfo!.nickname = '新名'
  GameCore.emitUserInfo()
  expect(world.texts('rankWin')).toContain('新名')
})

test('the adventure has a list for each land and each map', async () => {
  const { world, tell } = await start(RLTOGExpelLandProgress)
  const last = () => sent(cmsg.CReqRankList).at(-1)
  expect(sent(cmsg.CReqRankList)).toMatchObject([{ ranking_list_type: RLTOGExpelLandProgress, param1: 1 }])
  // The score of a progress list is the map that was reached, here map 2, and is shown as land and
  // map.
  tell(['甲'], { ranking_list_type: RLTOGExpelLandProgress, ladder_type: 0, param1: 1, rank_datas: [{ score: 2 }] })
  expect(world.texts('list')).toContain('驱逐进度：华夏-青丘旧道')
  expect(world.texts('rankWin')).toContain('驱逐进度：暂无')
  // The player's own progress comes from his local maps and not from the list, so finishing map 2
  // is enough to change it.
  UserDataMgr.wsqzData.mapInfo.set(2, new gamedef.OGExpelMapInfo({ finish_info: {} }))
  GameCore.emit(GameRankMgr.CHANGED)
  world.advance(0.1)
  expect(world.texts('rankWin')).toContain('驱逐进度：青丘旧道')
  world.tap('rankWin/sub_3')
  world.advance(0.5)
  expect(last()).toMatchObject({ ranking_list_type: RLTOGExpelMapSpeed, param1: 1 })
  tell(['甲'], { ranking_list_type: RLTOGExpelMapSpeed, ladder_type: 0, param1: 1, rank_datas: [{ score: 3725 }] })
  // 3725 seconds are 3600 + 120 + 5, that is 1 hour, 2 minutes and 5 seconds.
  expect(world.texts('list')).toContain('驱逐用时：0天1时2分5秒')
  world.tap('list/more')
  expect(WinMgr.lastPopupName).toBe(WinMgr.RankPveWin)
  WinMgr.closeWin(WinMgr.lastPopupWindow!.node)
  world.advance(0.5)
  world.tap('rankWin/sub_2')
  world.advance(0.5)
  // Coming back must not add the lands again: four names, not eight.
  expect(world.texts('rankWin/lands'), 'the second time').toEqual(['华夏', '北欧', '希腊', '埃及'])
  expect(world.texts('list')).toContain('驱逐进度：华夏-青丘旧道')
})

test('the own best run is known, another’s is asked for; free places of a deck stay open', async () => {
  const { world, server } = await start()
  const map_id = 2
  // Only deck 1 has cards, five of them, and the other deck is left out.
  const hero = (id: number) => ({ id, hp: 9, decks: { 1: { card_ids: [1005, 1133, 1051, 1024, 1027] } } })
  const finish_info = new gamedef.OGExpelFinishedMapInfo({ best_info: { update_time: 1, heroes: [hero(13)] } })
  vi.spyOn(UserDataMgr.wsqzData, 'getMapInfo').mockReturnValue(new gamedef.OGExpelMapInfo({ finish_info }))
  const open = (id: number) => {
    WinMgr.clear()
    WinMgr.showWin(WinMgr.RankPveWin, WinMgr.None, id, map_id)
    world.advance(0.5)
  }
  const heroes = () => world.need('rankPveDetailWin/party').need(ListViewCtrl).items
  open(self)
  // His own run is read from the local map data, so no request may go out.
  expect([heroes().length, sent(cmsg.CReqUserOGExpelMapBestFinishInfo)]).toEqual([1, []])
  const rows = heroes()[0]!.children.flatMap(each => each.get(DeckRow) ?? [])
  const free = rows.map(({ node }) => node.children.filter(({ name }) => name === 'slot').length)
  // A deck has eight places. Five cards leave 3 open in the first row, and the empty deck leaves
  // all 8.
  expect(free).toEqual([3, 8])
  open(100)
  expect(sent(cmsg.CReqUserOGExpelMapBestFinishInfo)).toMatchObject([{ user_id: 100, map_id }])
  const answer = (map: number) => {
    const info = { update_time: 1, heroes: [hero(13), hero(4)] }
    server.tell(ProtoBufId.CMSG_CRESPUSEROGEXPELMAPBESTFINISHINFO, { user_id: 100, map_id: map, info })
    return heroes().length
  }
  // An answer for map 1 must not fill the window of map 2. Only the second answer brings its two
  // heroes.
  expect([answer(1), answer(map_id)]).toEqual([0, 2])
  // The next time it is there at once, but not for somebody else.
  open(100)
  expect(heroes()).toHaveLength(2)
  open(101)
  expect(heroes()).toHaveLength(0)
})

test('stones are a tab of their own for whoever asks for them', async () => {
  const { world, tell } = await start(RLTRPS1v1)
  const record = (win_count: number, total_count: number) => ({ rps1v1_record: { win_count, total_count } })
  tell([], { ranking_list_type: RLTRPS1v1, ladder_type: 0, rank_datas: [record(2, 3), record(0, 0)] })
  // 2 of 3 is 66.67 and is rounded down. A player without games gets 0% and no division by zero.
  expect(world.texts('list').filter(text => text.includes('%'))).toEqual(['66%', '0%'])
})

test('rewards stand group by group', async () => {
  const { world } = await start()
  // Seven places in five groups: places 4 to 6 share group 4.
  const groups = [1, 2, 3, 4, 4, 4, 5].map((ClientRewardIndex, i) => ({
    ...{ Id: 1, Rank: i + 1, ClientRewardIndex },
    RankDesc: `第${ClientRewardIndex}组`,
  }))
  ModeDataMgr.rankRewards.set(ModeDataMgr.getCurrentLadderSeason(LT1V1)!.RankingRewardId!, groups)
  world.tap('rankWin/rewards')
  world.advance(0.5)
  // The first three groups show a medal in place of words, so only two descriptions are found
  // among the five rows.
  expect(world.texts('rankRewardWin/rewards').filter(text => text.endsWith('组'))).toEqual(['第4组', '第5组'])
  expect(
    world.need('rankRewardWin/rewards/content').children.filter(row => row.name === 'rankRewardItem'),
  ).toHaveLength(5)
})

test.each([WinMgr.RANK, WinMgr.RANKReward, WinMgr.competitionRankWin, WinMgr.LandWin] as const)(
  'a list that was lost with the line is asked for anew: %s',
  async key => {
    const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
    GameRankMgr.instance.clear()
    WinMgr.clear()
    WinMgr.showWin(key)
    world.advance(0.5)
    // Forgets what opening the window has sent, so that the one request counted below comes from
    // the reconnection.
    server.sent.length = 0
    // Whoever comes back logs in again.
    GameRankMgr.instance.clear()
    GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
    expect(sent(cmsg.CReqRankList)).toHaveLength(1)
  },
)

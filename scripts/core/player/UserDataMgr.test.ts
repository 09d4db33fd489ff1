/*
 * Runs the player store through logins and server messages against small tables, and checks what
 * it then answers about scenes, items, penalties, game records, features, announcements and rank
 * rewards. Each test gets a new device, its socket and a set clock, while the stores themselves
 * are shared objects. logIn stands at the start of many tests, and a second logIn in the same test
 * acts as a reconnection or, with another user_id, as a change of player.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'
import { ownBattle } from './OwnBattle'
import { UserDataMgr } from './UserDataMgr'

const { ItemType } = gameconf
let socket: GameSocket

afterAll(shipTables)

beforeAll(() => {
  // Each row serves a case below: two currencies, a plain item, a hero card leading to hero 60,
  // and a border whose effect is 13.
  putTable('item', {
    ItemConf: [
      { Id: 100099, ItemType: ItemType.ITCurrency },
      { Id: 100077, ItemType: ItemType.ITCurrency },
      { Id: 5, ItemType: ItemType.ITOther },
      { Id: 6, ItemType: ItemType.ITCardHero, EffectId: 60 },
      { Id: 800013, ItemType: ItemType.ITGameBorder, EffectId: 13 },
    ],
  })
  putTable('user', {
    LevelFunctionOpen: [{ BtnId: 1, LevelOpen: 10 }, { BtnId: 2, LevelOpen: 11 }, { BtnId: 3 }],
    VipLevelConf: [{ Level: 1 }, { Level: 2 }, { Level: 3 }],
  })
  // The tables have to be in place before these calls read them.
  ItemDataMgr.init()
  UserConfMgr.init()
})

beforeEach(async () => {
  socket = await newDevice()
  clock('2026-01-05 12:00')
})

// The last two cases sit on either side of the border: two steps before lobbyStartGuideId is still
// the tutorial, one step before is the lobby.
test.each([
  ['a new player', { complete_info_time: 0 }, ['guidescene']],
  ['a player in the tutorial', { guide_step: GuideConf.lobbyStartGuideId - 2 }, ['guidescene']],
  ['everybody else', { guide_step: GuideConf.lobbyStartGuideId - 1 }, ['lobbyscene']],
])('%s begins in the right scene', (_, user, scene) => {
  logIn({ user })
  // Flattening the calls into one list also proves that loadScene was called just once.
  expect(vi.mocked(GameCore.loadScene).mock.calls.flat()).toEqual(scene)
})

test('a reconnection stays in its scene', () => {
  vi.spyOn(WebSocketMgr.instance, 'IsReconnect', 'get').mockReturnValue(true)
  logIn()
  expect(GameCore.loadScene).not.toHaveBeenCalled()
})

test('somebody else on the same device sees nothing of the player before; a reconnection keeps it', () => {
  logIn({ items: [{ item_id: 800013, count: 1, in_use: true }] })
  const { heroData, ladderData, bpData, arenaData } = UserDataMgr
  heroData.setHeroJourneyData(new gamedef.HeroJourneyData({ hero_id: 3 }))
  ladderData.settingLadderData({ 1: true })
  bpData.updateWeekExp(50)
  arenaData.updateArenaBasedata(new gamedef.ArenaBaseData({ arena_type: 1 }))
  GameCore.myUserData.levelUpgradeInfo = { oldLevel: 9, newLevel: 10 }
  ownBattle.begin()
  // A function rather than a list, because the same values are read again after each login.
  const left = () => [
    ownBattle.goesOn,
    GameCore.myUserData.getCurrentUsingId(ItemType.ITGameBorder),
    GameCore.myUserData.levelUpgradeInfo?.newLevel,
    heroData.getHeroJourneyData()?.hero_id,
    ladderData.isUseProtect(1),
    bpData.currentWeekExp,
  ]
  // The border reads 13, the EffectId of item 800013, not the item's own id.
  const own = [true, 13, 10, 3, true, 50]
  expect(left()).toEqual(own)
  logIn()
  // This login brought no items, so the border can only have been kept from before.
  expect(left()).toEqual(own)
  logIn({ user: { user_id: 8 }, data_types: [gamedef.UserDataType.UDTBaseInfo] })
  // With nothing of its own the new player gets the default border 800005 from UserData, and the
  // other values fall back to empty.
  expect(left()).toEqual([false, 800005, undefined, undefined, undefined, 0])
  expect(arenaData.getArenaDataByType(1)).toBeUndefined()
})

test('counts of items come from the purse, the bag or nowhere', () => {
  logIn({
    user: { currency: { [gameconf.CurrencyType.CURTGold]: 70 } },
    items: [{ item_id: 5, count: 2 }],
    heros: [{ hero_id: 60 }],
  })
  // Currency 100099 is read from the purse, 100077 has no amount there, item 5 lies in the bag and
  // 99 is in no table. The method is passed on without its object, so it must not depend on being
  // called through it.
  expect([100099, 100077, 5, 99].map(UserDataMgr.getItemCount)).toEqual([70, 0, 2, 0])
  // Card 6 is owned because its hero 60 is; two pieces of item 5 in the bag do not make it owned
  // in this sense.
  expect([6, 5, 99].map(UserDataMgr.isOwnItem)).toEqual([true, false, false])
  // A hero with an expire_time is only lent and does not count as owned.
  logIn({ heros: [{ hero_id: 60, expire_time: 9e9 }] })
  expect(UserDataMgr.isOwnItem(6)).toBe(false)
})

test('each cancelled match costs more than the one before', async () => {
  // Gives the rows 1 to 4 with the times 10, 60, 300 and 600.
  const MatchCancelPunish = [10, 60, 300, 600].map((Time, i) => ({ CancelTimes: i + 1, Time }))
  GameCore.globalData = { ...GameCore.globalData, MatchCancelPunish }
  const store = UserDataMgr.instance
  const costs = [0, 1, 2, 3, 4, 9].map(cancelled => {
    store.updatePunishData(cancelled, GameCore.serverTimeStamp + 30)
    return store.getNextPunishTime()
  })
  // The answer is the price of the next cancellation: none so far leads to row 1 and 10, three
  // lead to row 4 and 600. Beyond the table the last row goes on counting.
  expect(costs).toEqual([10, 60, 300, 600, 600, 600])
  expect(store.punishRemain).toBe(30)
})

test('the last 100 games are kept, and the heroes played most', () => {
  const store = UserDataMgr.instance
  const play = (hero_id: number) => ({ hero_id })
  logIn()
  socket.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD, { game_records: [play(1), play(2), play(3), play(2), play(3)] })
  // Heroes 2 and 3 were both played twice; the one met first in the records comes first.
  expect(store.getOftenUseHero(2)).toEqual([
    { heroId: 2, useCount: 2 },
    { heroId: 3, useCount: 2 },
  ])
  store.updateGameRecord(Array.from({ length: 96 }, (_, i) => new gamedef.UserGameRecord(play(i + 10))))
  // 5 and 96 make 101 games, so the oldest, played with hero 1, drops out and hero 2 leads the
  // list.
  expect(store.myGameRecord).toHaveLength(100)
  expect(store.myGameRecord![0]!.hero_id).toBe(2)
  logIn()
  socket.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD, { error_code: 12 })
  // After a failed answer there is no list at all, which differs from an empty one.
  expect(store.myGameRecord).toBeNull()
})

test('features open with the level, others when the lobby has shown them', () => {
  const store = UserDataMgr.instance
  logIn()
  const open = () => [1, 2, 3, 4].map(id => store.checkIsFunctionOpen(id))
  // Feature 1 opens at level 10 and 2 at 11, so the player here is at level 10. Feature 3 names no
  // level and is open, while 4 has no row and stays closed.
  expect(open()).toEqual([true, false, true, false])
  store.openFuncByType(2)
  expect(open()).toEqual([true, true, true, false])
})

test('read announcements stay read', () => {
  const store = UserDataMgr.instance
  vi.spyOn(GameCore, 'getAnnounceArr').mockReturnValue([{ id: 31 }, { id: 32 }] as never)
  store.addAnnounce(31)
  // 31 has been read, 32 has not, and 33 is not among the current announcements, so it gets no dot
  // either.
  expect([31, 32, 33].map(id => store.getAnnounceRed(id))).toEqual([false, true, false])
  expect(store.userDataNeedwarning(WarningEvent.announce)).toBe(true)
  store.addAnnounce(32)
  expect(store.userDataNeedwarning(WarningEvent.announce)).toBe(false)
})

test('rank rewards wait until the last reached one is claimed', () => {
  // The clock set before each test lies inside this season, which has rewards at ranks 3, 6 and 9.
  putTable('mode', {
    LadderScoreConf: [],
    LadderSeasonConf: [
      { SeasonId: 5, LadderType: 1, StartTime: '2026-01-01 00:00:00', EndTime: '2026-02-01 00:00:00' },
    ],
    LadderSeasonRewardConf: [3, 6, 9].map(Rank => ({ SeasonId: 5, LadderType: 1, Rank })),
  })
  ModeDataMgr.init()
  const waits = (rank: number, claimed: number[]) => {
    const rank_rewards = Object.fromEntries(claimed.map(one => [one, 1]))
    logIn({ ladder_datas: [{ ladder_type: 1, season_id: 5, rank, rank_rewards }] })
    return UserDataMgr.instance.userDataNeedwarning(WarningEvent.ladderTotal, 1)
  }
  // Rank 2 has reached no reward. At rank 6 the reward of 6 is open until claimed, and at rank 9
  // the one of 9 is still open although 3 and 6 are claimed.
  expect([waits(2, []), waits(6, [3]), waits(6, [3, 6]), waits(9, [3, 6])]).toEqual([false, true, false, true])
})

test('numbers from 420000000 on, and 0, are played by the computer', () => {
  // The two middle numbers are the largest that still means a person and an ordinary small one;
  // the border itself already belongs to the computer.
  expect([0, 7, 419_999_999, 420_000_000].map(UserDataMgr.isRobot)).toEqual([true, false, false, true])
})

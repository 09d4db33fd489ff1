/*
 * Tests the match window from outside: a lobby is started against a test server, the window is
 * opened for a mode, and then taps, notices and clock changes drive it. The results are read from
 * the texts and nodes on the screen, from the messages sent to the server, or from the player's
 * data. The player is user 7, so a team led by 7 is his own and in a team led by 8 he is the
 * member. Tests that need the window to read changed data clear all windows and open it again.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { LinkToType, ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Opacity, Sprite } from '#engine'
import { LadderProtectComp } from '#features/match/ladder/LadderProtectComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { drawEachNews, startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { linkTo } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'

const { LT1V1, LT2V2 } = gameconf.LadderType
/**
 * Eight cards make a full deck here; a test that needs a deck that is not full empties the list.
 */
const cards = [1, 2, 3, 4, 5, 6, 7, 8]
/**
 * Hero ids count from 1: decks(4) holds heroes 1 to 4, so a deck for hero 9 is a fifth one.
 */
const decks = (count: number) => Array.from({ length: count }, (_, i) => ({ hero_id: i + 1, cards }))
/**
 * By default a 1v1 record of season 3 at rank 1 with eight decks. The argument is spread last, so
 * a test names only what it is about.
 */
const record = (ladder: Init<gamedef.LadderData>) =>
  new gamedef.LadderData({ season_id: 3, ladder_type: LT1V1, rank: 1, used_decks: decks(8), ...ladder })

/** In the lobby, with a full common deck; the window is opened as the lobby's buttons do. */
async function open(modeId: number, data: Init<cmsg.CNotifyUserData> = {}, competitionId = 0) {
  // Set before the lobby starts, so that season 3 is the running one and the tests that count
  // seconds have a known start.
  clock('2026-01-05 12:00:00')
  // Merged here because user stands after ...data in the call below: a test that passes only a
  // level keeps the guide step and the finished beginner mode.
  const user = { level: 30, guide_step: 9999, is_beginner_mode_finished: true, ...data.user }
  const { world, server } = await startLobby({
    deck_data: { decks: [{ id: 1, hero_id: 0, is_common: true, cards }] },
    ...data,
    user,
  })
  drawEachNews({ world, server })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, modeId, competitionId)
  world.advance(0.5)
  /** The modes of all matches that the player wanted. */
  const started = () =>
    server.sent.flatMap(({ message }) => (message instanceof cmsg.CReqStartMatch ? message.mode_id : []))
  return { world, server, started }
}

// The window is opened for mode 2 in every row, yet the request follows the rank: 6 still plays
// mode 2, 8 plays mode 15 and 15 plays mode 23.
test.each([
  { rank: 0, mode: 2 },
  { rank: 6, mode: 2 },
  { rank: 8, mode: 15 },
  { rank: 15, mode: 23 },
])('the 1v1 ladder is played in the mode of rank $rank', async ({ rank, mode }) => {
  const { world, started } = await open(2, { ladder_datas: [record({ rank })] })
  world.tap('startRow/start')
  expect(started()).toEqual([mode])
})

test('back from a match of a higher rank the player finds all ladders', async () => {
  // Mode 15 is what the 1v1 ladder plays at rank 8. Opened with it, the window must still find the
  // tab of that ladder among the three.
  const { world } = await open(15, { ladder_datas: [record({ rank: 8 })] })
  expect(world.need('ladderWin/modes').children).toHaveLength(3)
  expect(world.texts('ladderWin/titleText')).toEqual(['单人天梯'])
})

test('a beginner plays his first matches against a teacher', async () => {
  // The window is opened for mode 3, but the request has to name the guide mode instead.
  const { world, started } = await open(3, { user: { is_beginner_mode_finished: false } })
  world.tap('startRow/start')
  expect(started()).toEqual([ModeDataMgr.GUIDE_MODE])
})

test('who refused a match waits, and sees how long', async () => {
  const { world, started } = await open(3)
  // 125 seconds are 2 minutes and 5 seconds, shown as 02:05.
  UserDataMgr.instance.updatePunishData(1, GameCore.serverTimeStamp + 125)
  world.steps(1)
  expect(world.texts('punished')).toContain('02:05')
  // The button can be tapped during the punishment, but no request may leave.
  world.tap('startRow/start')
  expect(started()).toEqual([])
  // An end equal to the present leaves 0 seconds, and that already counts as over.
  UserDataMgr.instance.updatePunishData(1, GameCore.serverTimeStamp)
  world.advance(0.5)
  world.tap('startRow/start')
  expect(started()).toEqual([3])
})

// Both ends are shut: at 20:00:00 the mode is still closed, one second later it is open, and at
// 22:00:00 it is closed again.
test.each([
  { time: '20:00:00', isOpen: false },
  { time: '20:00:01', isOpen: true },
  { time: '21:59:59', isOpen: true },
  { time: '22:00:00', isOpen: false },
])('a mode with daily hours at $time', async ({ time, isOpen }) => {
  const { world } = await open(3)
  // Written into the table row itself, before the window is opened for mode 16.
  Object.assign(ModeDataMgr.getModeByid(16)!, { DurationStart: '20:00:00', DurationEnd: '22:00:00' })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 16)
  // It is still noon, outside the daily hours, so each row begins with a closed mode.
  expect(world.find('startRow')).toBeNull()
  clock(`2026-01-05 ${time}`)
  // The window stays open; the tick is what makes it look at the new time.
  GameCore.emit(GameCore.SECOND_TICK)
  expect([!!world.find('startRow'), !!world.find('closed')]).toEqual([isOpen, !isOpen])
})

test('below its level a mode says when it opens', async () => {
  // Level 7 is below the 11 that mode 8 asks for, so the closed notice takes the place of the
  // start row.
  const { world } = await open(8, { user: { level: 7 } })
  expect(world.texts('closed')).toContain('11级开放')
  expect(world.find('startRow')).toBeNull()
})

// The two modes have their start buttons in different views, hence a path for each.
test.each([
  [8, 'startRow/start'],
  [4, 'arenaMatchView/start/start'],
])('a level gained in another window opens mode %i, its tab and its picture', async (mode, start) => {
  const { world } = await open(mode, { user: { level: 1 } })
  const locks = () => world.texts('ladderWin').filter(text => text.endsWith('级解锁'))
  expect([locks().length > 0, world.find(start)]).toEqual([true, null])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.Hide)
  // The level is changed without an event, so the window has to look at it again when the one
  // above it closes.
  GameCore.myUserData.baseInfo!.level = 60
  WinMgr.closeWin()
  expect([locks(), world.find(start) !== null]).toEqual([[], true])
})

test('too few decks keep the player from the ladder until one is added', async () => {
  // Rank 7 asks for 5 decks and the record has 4; the notice below adds the fifth.
  const { world, server, started } = await open(2, { ladder_datas: [record({ rank: 7, used_decks: decks(4) })] })
  expect(world.texts('condition').join()).toContain('5个卡组')
  // A tap on a button that is switched off throws in these tests, which is how a disabled start is
  // checked.
  expect(() => world.tap('startRow/start')).toThrow('off')
  server.tell(ProtoBufId.CMSG_CNOTIFYLADDERUPDATEDECK, {
    season_id: 3,
    ladder_type: LT1V1,
    deck: [{ hero_id: 9, cards }],
  })
  world.tap('startRow/start')
  expect(started()).toEqual([15])
})

test('a ladder that the player has not begun is open, and shows nothing of the one before', async () => {
  // One deck is too few for the 1v1 ladder at rank 7. The second tab leads to a ladder without a
  // record, and neither the decks nor the lack of them may follow the player there.
  const { world, started } = await open(2, { ladder_datas: [record({ rank: 7, used_decks: decks(1) })] })
  world.tap(world.need('ladderWin/modes').children[1]!)
  world.advance(0.5)
  expect(world.texts('ladderDecks/tiles')).toEqual([])
  world.tap('startRow/start')
  expect(started()).toEqual([6])
})

test('the rank in one ladder does not stay beside a mode of another', async () => {
  const { world } = await open(3, { ladder_datas: [record({ rank: 7 })] })
  expect(world.find('normalUser/rankName')).not.toBeNull()
  // The record belongs to the 1v1 ladder, whose rank mode 3 shows; the second tab belongs to
  // another ladder, so the rank has to go.
  world.tap(world.need('ladderWin/modes').children[1]!)
  world.advance(0.5)
  expect(world.find('normalUser/rankName')).toBeNull()
})

// Teams

const member = (user_id: number, is_prepare = false) => ({ user: { user_id, nickname: `${user_id}` }, is_prepare })

/**
 * Opens mode 7 and joins a team of users 7 and 8, neither of them ready. With leader 7 the player
 * decides about the start; with leader 8 he can only say whether he is ready.
 */
async function openTeam(leader_user_id: number) {
  const opened = await open(7)
  opened.server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, {
    team_id: 5,
    mode_id: 7,
    leader_user_id,
    user_info: [member(7), member(8)],
  })
  opened.world.advance(0.5)
  return opened
}

test('the leader starts when the other one is ready', async () => {
  const { world, server, started } = await openTeam(7)
  // User 8 is not ready yet, so the button is off and the line above it says what it waits for.
  expect(() => world.tap('startRow/start')).toThrow('off')
  expect(world.texts('startRow/condition')).toEqual(['等待队友准备'])
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, { data: [{ user_id: 8, is_prepare: true }] })
  world.advance(0.2)
  expect(world.texts('startRow')).not.toContain('等待队友准备')
  world.tap('startRow/start')
  expect(started()).toEqual([7])
})

test('after a punishment the leader sees again what the start waits for', async () => {
  const { world } = await openTeam(7)
  // Null means that the line is not there at all, which is different from a line without text.
  const waitsFor = () => world.find('startRow/condition') && world.texts('startRow/condition')
  UserDataMgr.instance.updatePunishData(1, GameCore.serverTimeStamp + 10)
  world.advance(0.2)
  expect(waitsFor()).toBeNull()
  // The ten seconds are over now. Nothing about the team has changed, so the tick alone has to
  // bring the line back.
  clock('2026-01-05 12:00:11')
  GameCore.emit(GameCore.SECOND_TICK)
  expect(waitsFor()).toEqual(['等待队友准备'])
})

test('a ladder team whose leader lacks decks does not start, ready or not', async () => {
  const ladder = record({ ladder_type: LT2V2, used_decks: [] })
  const { world, server } = await open(6, { ladder_datas: [ladder] })
  const team = { team_id: 5, mode_id: 6, leader_user_id: 7, user_info: [member(7), member(8)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, team)
  // With the other member ready, only the empty deck list of the leader can keep the start off.
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, { data: [{ user_id: 8, is_prepare: true }] })
  expect(() => world.tap('startRow/start')).toThrow('off')
})

test('a team whose leader has no full common deck does not start, ready or not', async () => {
  const { world, server } = await openTeam(7)
  // Emptied without an event; the notice that user 8 is ready makes the window decide again, and
  // it must not look at the readiness alone.
  UserDataMgr.deckData.commonDeck!.cards = []
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, { data: [{ user_id: 8, is_prepare: true }] })
  world.advance(0.2)
  expect(() => world.tap('startRow/start')).toThrow('off')
})

test('a member says that he is ready, and takes it back', async () => {
  const { world, server } = await openTeam(8)
  const said: unknown[] = []
  // The label names what the next tap asks for: first to be ready, then to take it back.
  for (const label of ['准备', '取消准备']) {
    expect(world.texts('startRow/start')).toEqual([label])
    world.tap('startRow/start')
    const { is_prepare } = server.sent.at(-1)!.message as cmsg.CReqTeamPrepare
    said.push(is_prepare)
    server.tell(ProtoBufId.CMSG_CRESPTEAMPREPARE)
    // Tells back just what was asked for, and the label of the next round depends on it.
    server.tell(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, { data: [{ user_id: 7, is_prepare }] })
    world.advance(0.5)
  }
  expect(said).toEqual([true, false])
})

test('in a team another tab only asks whether to leave it', async () => {
  const { world, server } = await openTeam(7)
  world.tap('modes/modeTab')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  expect(server.sent.at(-1)!.name).toBe('CReqTeamLeave')
  // The title is still that of mode 7: the tap on the other tab has asked its question without
  // changing the mode.
  expect(world.texts('titleText')).toEqual(['双人对决'])
})

test('a team member who joins while the leader looks elsewhere is there when he comes back', async () => {
  const { server } = await open(7)
  const team = { team_id: 5, mode_id: 7, leader_user_id: 7, user_info: [member(7)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, team)
  // With no window open, the notices that follow have to reach the team data without its help.
  WinMgr.clear()
  // The same member is announced twice and must still be listed once.
  for (let i = 0; i < 2; i++) server.tell(ProtoBufId.CMSG_CNOTIFYTEAMOTHERJOIN, { info: member(8) })
  expect(UserDataMgr.teamData.userInfos.map(({ user }) => user!.user_id)).toEqual([7, 8])
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, { data: [{ user_id: 8, is_prepare: true }] })
  expect(UserDataMgr.teamData.teamIsSatisfy).toBe(true)
})

test.each([
  [3, 'startRow/start'],
  [ModeDataMgr.MODE_CAIQUAN, 'caiquanMatchView/start/start'],
])('whom a link has led from his team to mode %i leaves the team before he starts', async (mode, start) => {
  const { world, server, started } = await openTeam(7)
  // The link opens another mode while the team still exists, so the player now looks at a mode
  // that is not his team's.
  linkTo([LinkToType.ladder, mode])
  // Closed so that it does not stand over the button that is tapped next.
  WinMgr.closeTargetWin(WinMgr.HelpWin)
  world.advance(0.5)
  world.tap(start)
  world.advance(0.5)
  // The first tap only brings up the question. After ok two requests go out, and the order counts:
  // leaving the team comes before the start.
  expect(started()).toEqual([])
  world.tap('confirmWin/ok')
  expect(server.sent.slice(-2).map(({ name }) => name)).toEqual(['CReqTeamLeave', 'CReqStartMatch'])
})

test('a member whom a link has led elsewhere still sees that his leader starts', async () => {
  const { world, server } = await openTeam(8)
  // Takes the player away from the match window; the notice of the search has to bring its own
  // window up all the same.
  linkTo([LinkToType.recruit])
  server.tell(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, { mode_id: 7 })
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.MatchReadyWin)
})

test.each([
  { leader: 7, said: [], sent: 'CReqLeaveMatch' },
  { leader: 8, said: ['仅队长可以取消匹配'], sent: undefined },
])('the leader $leader can end a search whose own window has gone', async ({ leader, said, sent }) => {
  const { world, server } = await openTeam(leader)
  const search = () => {
    // Starts a search and closes its window while the search goes on, so that it can only be ended
    // from the start row.
    server.tell(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, { mode_id: 7 })
    WinMgr.closeTargetWin(WinMgr.MatchReadyWin)
    world.advance(0.5)
  }
  search()
  const hints = vi.spyOn(GameCore, 'addActionInfo')
  // Emptied so that sent[0] is the answer to the tap on cancel; for a member it stays undefined,
  // because he gets a hint and sends nothing.
  server.sent.length = 0
  world.tap('startRow/matching/cancel')
  expect([hints.mock.calls.flat(), server.sent[0]?.name]).toEqual([said, sent])
  // The notice of the server ends the search on the screen for leader and member alike.
  server.tell(ProtoBufId.CMSG_CNOTIFYLEAVEMATCH, {})
  expect(world.find('startRow/matching')).toBeNull()
})

test.each([
  ['arena', 4],
  ['game of stones', 1],
])('in the %s, too, a search can be ended without its own window', async (_, mode) => {
  const { world, server } = await open(mode)
  server.tell(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, { mode_id: mode })
  WinMgr.closeTargetWin(WinMgr.MatchReadyWin)
  WinMgr.closeTargetWin(WinMgr.HelpWin)
  world.advance(0.5)
  // These modes do not show the search in the start row, so the path names only the part that the
  // views share.
  world.tap('matching/cancel')
  expect(server.sent.at(-1)!.name).toBe('CReqLeaveMatch')
  server.tell(ProtoBufId.CMSG_CNOTIFYLEAVEMATCH, {})
  expect([world.find('matching'), world.find('start/start') !== null]).toEqual([null, true])
})

test('the god with whom the player wants to fight is shown, and remembered until a match is found', async () => {
  const { world, server } = await open(3)
  // Set without an event, which is why the window is opened again before the picture is read.
  UserDataMgr.matchData.wantedHero = 13
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 3)
  world.advance(0.5)
  expect(world.need('normalUser/god').need(Sprite).picture).toBe('hero_transparent/13')
  server.tell(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, { mode_id: 3 })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, { game_mode: 3 })
  // The table info ends the search but keeps the wish, as endSearch() does and clear() would not.
  expect(UserDataMgr.matchData).toMatchObject({ isSearching: false, wantedHero: 13 })
})

// The rank

const stars = (world: Awaited<ReturnType<typeof open>>['world']) =>
  world.need('ladderUser/stars').children.filter(star => star.shown).length

test('what the last game changed is shown when the window opens, from the old rank on', async () => {
  const { world, server } = await open(3, { ladder_datas: [record({ rank: 9, star: 23 })] })
  // Arrives while the window shows mode 3. The change from rank 9 to 10 is played only when the
  // window is opened for the 1v1 ladder.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATELADDERDATA, {
    ladder_data: record({ rank: 10, star: 25, total_score: 1300, winning_streak: 2 }),
  })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 2)
  expect(world.texts('ladderUser/rank')).toContain('高级1')
  expect(world.texts('ladderUser/streak')).toEqual(['连胜'])
  // Only stars that carry an Opacity are read, and of these there is one: the star that is just
  // lighting up.
  const lit = () => world.need('ladderUser/stars').children.flatMap(star => star.get(Opacity)?.value ?? [])
  expect(lit(), 'the stars of a new rank light up').toEqual([0])
  world.advance(0.1)
  // An event that redraws the window in the middle of the animation; the star must go on fading in
  // and not jump to its full 255.
  GameCore.emit(GameCore.UPDATE_ITEM)
  world.advance(0.1)
  expect(lit()[0], 'whatever else is redrawn meanwhile').toBeLessThan(255)
  world.advance(1)
  expect(stars(world)).toBe(3 + 1)
  // Once shown, the notice has become the stored record of the season.
  expect(UserDataMgr.ladderData.getLadderDataCurrentSeason(LT1V1)!.rank).toBe(10)
})

test('a season that begins while the window is open shows its dates and the rank in it', async () => {
  const { world, server } = await open(2, { ladder_datas: [record({ rank: 10, star: 25 })] })
  // The date passes first, while no record of season 4 exists. The record comes after the first
  // tick, and the second tick has to show its rank beside the new dates.
  clock('2027-01-01 00:00:01')
  GameCore.emit(GameCore.SECOND_TICK)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATELADDERDATA, { ladder_data: record({ season_id: 4, rank: 7, star: 15 }) })
  GameCore.emit(GameCore.SECOND_TICK)
  expect(world.texts('ladderUser').join()).toMatch(/中级1.*2027\/01\/01/)
})

// Both taps open the same task window, but each on its own view.
test.each([
  ['rankRewards', 'ladderRankRewardView'],
  ['heroes/slots/quest', 'ladderTaskRewardView'],
])('a tap on %s of the season leads to the %s', async (tapped, shown) => {
  const quests = [{ hero_id: 4, rewards: [{ Id: 100_099, Count: 800 }] }]
  const { world } = await open(2, {
    ladder_datas: [record({ rank: 1 })],
    ladder_hero_daily_quest_data: [{ ladder_type: LT1V1, quests }],
  })
  world.tap(`season/tasks/${tapped}`)
  world.advance(0.5)
  expect(world.find(`ladderTaskWin/${shown}`)).not.toBeNull()
})

test('a new day brings other gods while the window is open', async () => {
  const quest = (hero_id: number) => ({ hero_id, rewards: [{ Id: 100_099, Count: 800 }] })
  const { world, server } = await open(2, {
    ladder_datas: [record({ rank: 1 })],
    ladder_hero_daily_quest_data: [{ ladder_type: LT1V1, quests: [quest(4)] }],
  })
  const shown = () => world.texts('ladderWin/season').join()
  expect(shown()).toContain('雅典娜')
  // is_update_all replaces the quests of the ladder, so hero 62 takes the place of hero 4 without
  // the window being opened again.
  const news = { ladder_type: LT1V1, is_update_all: true, quests: [quest(62)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYLADDERHERODAILYQUESTUPDATE, news)
  expect(shown()).toContain('宙斯')
})

// The count starts after 67 stars: 70 gives x3 and 85 gives x18, also across the two ranks. The
// row of single stars is then not shown.
test.each([
  { rank: 20, star: 70, shown: 'x3' },
  { rank: 21, star: 85, shown: 'x18' },
])('at the top stars are counted: $shown', async ({ rank, star, shown }) => {
  const { world } = await open(2, { ladder_datas: [record({ rank, star })] })
  expect(world.texts('topStar')).toEqual([shown])
  expect(world.find('ladderUser/stars')).toBeNull()
})

// At rank 1 the score decides, and 1200 is the last value that is protected without a card. At
// rank 20 the stars decide: 67 keep the rank by themselves, 68 need a card.
test.each([
  { what: 'a newcomer', ladder: { total_score: 1200 }, on: false, line: '新手段位保护中，失败不掉星', canUse: false },
  { what: 'later, with the cards on', ladder: { total_score: 1201 }, on: true, line: '剩余2个', canUse: true },
  { what: 'later, without a card', ladder: { total_score: 1201 }, cards: 0, on: true, line: '', canUse: false },
  { what: 'later, with the cards off', ladder: { total_score: 1201 }, on: false, line: '', canUse: true },
  {
    what: 'on the threshold of the top',
    ladder: { rank: 20, star: 67 },
    on: true,
    line: '失败不掉段位',
    canUse: false,
  },
  { what: 'above it', ladder: { rank: 20, star: 68 }, on: true, line: '剩余2个', canUse: true },
])('protection for $what', async ({ ladder, cards = 2, on, line, canUse }) => {
  const { world, server } = await open(2, {
    ladder_datas: [record(ladder)],
    items: [{ item_id: 10052, count: cards }],
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATELADDERSCOREPROTECTSETTING, { open_ladder_score_protect: { [LT1V1]: on } })
  expect(world.find('condition') ? world.texts('condition').join() : '').toContain(line)
  // Every text contains the empty string, so the check above proves nothing for rows without a
  // line; this one makes sure that no condition is shown there.
  expect(!!world.find('condition')).toBe(line !== '')
  const { interactable, chectBox } = world.need('protection').need(LadderProtectComp)
  expect(interactable).toBe(canUse)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATELADDERSCOREPROTECTSETTING, { open_ladder_score_protect: { [LT1V1]: false } })
  expect(chectBox.selected).toBe(false)
})

test('a refused protection is not shown as on', async () => {
  const { world, server } = await open(2, {
    ladder_datas: [record({ total_score: 1300 })],
    items: [{ item_id: 10052, count: 2 }],
  })
  const { chectBox } = world.need('protection').need(LadderProtectComp)
  // An empty setting, so the protection begins switched off.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATELADDERSCOREPROTECTSETTING, {})
  world.tap('protection/box')
  // The box shows the wish at once, before the server has answered; the answer with an error code
  // has to take it back.
  expect(chectBox.selected).toBe(true)
  server.tell(ProtoBufId.CMSG_CRESPOPENLADDERSCOREPROTECT, { error_code: 1001 })
  expect(chectBox.selected).toBe(false)
})

test('what saved a star is told once', async () => {
  const said = vi.spyOn(GameCore, 'addActionInfo')
  const { world } = await open(3, { ladder_datas: [record({})] })
  // Two marks at once, yet one message is expected, and none when the window opens for the second
  // time.
  UserDataMgr.instance.lastGameResultProtectMark = (1 << 7) | (1 << 8)
  for (let i = 0; i < 2; i++) {
    WinMgr.clear()
    WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 2)
    world.advance(0.2)
  }
  expect(said.mock.calls.flat()).toEqual(['段位保护卡生效中，本次失败不掉星'])
})

// Coming back for one more game

test('one more game starts by itself, but never later in another mode', async () => {
  const { started } = await open(3, { ladder_datas: [record({}), record({ ladder_type: LT2V2 })] })
  GameCore.autoMatch = true
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 3)
  expect(started()).toEqual([3])
  GameCore.autoMatch = true
  // An old rank of the 2v2 ladder stands in the way of the start in mode 3. The second opening
  // shows that autoMatch has been used up and does not start a match later.
  GameCore.oldLadder = { rank: 3, star: 4, ladder_type: LT2V2 }
  for (let i = 0; i < 2; i++) {
    WinMgr.clear()
    WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 3)
  }
  // The list holds all requests since the lobby began, so a single 3 means that nothing was added
  // to the first start.
  expect(started()).toEqual([3])
})

test('after a new rank one more game waits for no tap', async () => {
  const { world, started } = await open(3, { ladder_datas: [record({})] })
  GameCore.autoMatch = true
  GameCore.oldLadder = { rank: 2, star: 4, ladder_type: LT1V1 }
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 2)
  world.advance(2)
  // After two seconds the window of the new rank is still on top and holds the start back; two
  // seconds later the match has started without a tap.
  expect([WinMgr.lastPopupName, started()]).toEqual([WinMgr.LADDERUPGRADE, []])
  world.advance(2)
  expect(started()).toEqual([2])
})

test('one more game that a lost login has kept from beginning does not begin for whoever comes next', async () => {
  await open(3)
  GameCore.autoMatch = true
  // The wish for one more game has to end with the login; the second open() stands for the next
  // player.
  GameCore.onLogout()
  const { started } = await open(3)
  expect(started()).toEqual([])
})

test('only the own rank of the tournament belongs to it', async () => {
  const { world, server } = await open(12, { competition_data: [{ id: 1 }] }, 1)
  const rank = { ranking_type: gameconf.RankingListType.RLTCompetition, data: { rank: 9 } }
  // The answer names user 99, so it must not become the player's own rank.
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { ...rank, user_id: 99 })
  expect(UserDataMgr.competitionData.myRankData).toBeNull()
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { ...rank, user_id: 7 })
  expect(UserDataMgr.competitionData.myRankData?.rank).toBe(9)
  // An answer without a user id is taken as the player's own.
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { data: { rank: 8 } })
  expect(UserDataMgr.competitionData.myRankData?.rank, 'an answer that names nobody').toBe(8)
  expect(world.texts('ladderWin/titleText')).toEqual(['全民智斗赛'])
  // After a reconnect the rank has to be asked for again.
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  expect(server.sent.at(-1)!.name, 'it is lost with the connection').toBe('CReqUserRank')
})

test('a tournament whose first answer was lost with the line is entered after all', async () => {
  const { world, server } = await open(12, {}, 1)
  // Reading also empties the list, so each call gives only the messages since the one before.
  const names = () => server.sent.splice(0).map(({ name }) => name)
  expect(names()).toContain('CReqCompetitionSignUp')
  // The first sign-up got no answer before the line was lost, so the reconnect has to send it once
  // more.
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  expect(names()).toContain('CReqCompetitionSignUp')
  UserDataMgr.competitionData.init(new gamedef.CompetitionData({ id: 1 }))
  server.tell(ProtoBufId.CMSG_CRESPCOMPETITIONSIGNUP, {})
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { ranking_type: gameconf.RankingListType.RLTCompetition, user_id: 7 })
  expect(world.texts('ladderWin/titleText')).toEqual(['全民智斗赛'])
})

test('a hint for beginners stays away once it was followed', async () => {
  // A record without decks is short of what its rank needs, which brings the hint at the deck
  // button.
  const { world } = await open(2, { ladder_datas: [record({ used_decks: [] })] })
  expect(world.find('ladderDecks/focus')).not.toBeNull()
  world.tap('ladderDecks/edit')
  expect(world.find('ladderDecks/focus')).toBeNull()
  // The stored 1 is the value that BeginnerHints looks for before it teaches a lesson.
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.guide_ladder_deck, true)).toBe(1)
})

test('a group whose first mode is closed shows its tabs and waits for a choice', async () => {
  const { world } = await open(0)
  const first = ModeDataMgr.getModeByid(ModeDataMgr.NORMAL_MODE_1V1)!
  const { CloseTime } = first
  // Long past at the time that open() sets, so the first mode counts as closed.
  first.CloseTime = '2020-01-01 00:00:00'
  // The table row outlives this test; it gets its old value back even if an expectation fails.
  onTestFinished(() => void Object.assign(first, { CloseTime }))
  WinMgr.clear()
  // Mode 0 names no mode, so the filter decides which tabs there are.
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 0, 0, ModeFilterType.COMMMON)
  expect(world.need('ladderWin/modes').children).toHaveLength(1)
  // The closed mode is not replaced by another one unasked: the start row appears only after the
  // tap on the tab that is left.
  expect(world.find('startRow')).toBeNull()
  world.tap('modes/modeTab')
  expect(world.find('startRow')).not.toBeNull()
})

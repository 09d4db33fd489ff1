import { expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

const mode = 12
const id = 1
const self = 7
const { RLTCompetition } = gameconf.RankingListType
const cards = [1000, 1004, 1013, 1050, 1006, 1019, 1024, 1131]

let world: World
let server: GameSocket

async function begin(more: Init<cmsg.CNotifyUserData> = {}): Promise<void> {
  clock('2026-01-05 12:00:00')
  const begun = await startLobby({
    user: { level: 30, guide_step: 9999 },
    competition_data: [{ id, battle_ticket: 3, win_count: 2 }],
    ...more,
  })
  ;({ world, server } = begun)
  WinMgr.clear()
}
const sent = <T>(type: new () => T) => server.sent.map(({ message }) => message).filter(each => each instanceof type)

/** The match window with the player's own place in the tournament; its rules are read. */
async function enter(rank: number): Promise<void> {
  LocalDataMgr.setStrogeValueByKey(`${LocalDataMgr.firstShowHelp}${mode}_${self}`, '1')
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, mode, id)
  const data = rank ? { rank, user_id: self } : undefined
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { user_id: self, ranking_type: RLTCompetition, data })
  world.advance(0.4)
}

test('until its end the panel counts the tickets', async () => {
  const used_decks = Array.from({ length: 8 }, (_, i) => ({ hero_id: i + 1, cards }))
  await begin({ competition_data: [{ id, battle_ticket: 3, used_decks }] })
  await enter(0)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATECOMPETITIONBATTLETICKET, { data: [{ id, battle_ticket_count: 1 }] })
  world.steps(2)
  expect(world.texts('competitionMatchView').join()).toContain('次数：1（')
  expect(world.texts('competitionMatchView').join()).toContain('每月一轮')
  expect(world.find('competitionMatchView/result')).toBeNull()
})

test('whoever has not reached its level cannot start', async () => {
  await begin({ user: { level: 9, guide_step: 9999 } })
  await enter(0)
  world.advance(1.5)
  expect(world.texts('ladderWin/closed')).toContain('10级开放')
  expect(world.find('ladderWin/startRow')).toBeNull()
})

test.each([
  [128, words_ch.competitionPassed],
  [129, words_ch.competitionUnPassed],
  [0, words_ch.competitionUnPassed],
])('with rank %i the tournament ends', async (rank, text) => {
  await begin()
  vi.spyOn(ModeDataMgr, 'competitionPlayFinish').mockReturnValue(true)
  await enter(rank)
  expect(world.texts('competitionMatchView/result').join()).toContain(text)
  expect(world.find('ladderWin/startRow') === null).toBe(true)
})

test('the ranking is asked for once while it is fresh', async () => {
  await begin()
  const open = () => {
    WinMgr.showWin(WinMgr.competitionRankWin)
    world.advance(0.4)
  }
  open()
  expect(world.texts('competitionRankWin')).toEqual(expect.arrayContaining(['未上榜', '2']))
  const page = { ranking_list_type: RLTCompetition, param1: id, next_update_time: GameCore.serverTimeStamp + 60 }
  const entries = [8, self].map((user_id, i) => ({ user_id, rank: i + 1, nickname: `玩家${user_id}`, score: 30 - i }))
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { ...page, rank_datas: entries.slice(0, 1) })
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { ...page, rank_datas: entries.slice(1), is_finish: true })
  world.advance(0.1)
  expect(world.texts('competitionRankWin/ranking')).toEqual(expect.arrayContaining(['玩家8', '玩家7', '29']))
  expect(world.find('competitionRankWin/none')).toBeNull()
  world.tap('competitionRankWin/close')
  world.advance(0.4)
  open()
  expect(world.texts('competitionRankWin/ranking')).toContain('玩家8')
  expect(sent(cmsg.CReqRankList)).toHaveLength(1)
  GameCore.serverTimeStamp += 61
  WinMgr.clear()
  open()
  expect(sent(cmsg.CReqRankList)).toHaveLength(2)
})

test('a month that ends takes its place and its list from an open ranking', async () => {
  await begin()
  await enter(3)
  WinMgr.showWin(WinMgr.competitionRankWin)
  const page = { ranking_list_type: RLTCompetition, param1: id, is_finish: true }
  const list = (user_id: number, score: number) => ({
    rank_datas: [{ user_id, rank: 1, score, nickname: `玩家${user_id}` }],
  })
  const next_update_time = GameCore.serverTimeStamp + 60
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { ...page, ...list(self, 2), next_update_time })
  world.advance(0.4)
  expect(world.find('competitionRankWin/none')).toBeNull()
  server.sent.length = 0
  GameCore.serverTimeStamp += 61
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATECOMPETITIONDATA, { data: [{ id, battle_ticket: 5, win_count: 0 }] })
  GameCore.emit(GameCore.SECOND_TICK)
  expect([sent(cmsg.CReqRankList), sent(cmsg.CReqUserRank)].map(each => each.length)).toEqual([1, 1])
  server.tell(ProtoBufId.CMSG_CRESPUSERRANK, { user_id: self, ranking_type: RLTCompetition })
  server.tell(ProtoBufId.CMSG_CRESPRANKLIST, { ...page, ...list(8, 1) })
  world.advance(0.4)
  expect(world.texts('competitionRankWin')).toEqual(expect.arrayContaining(['玩家8', '未上榜', '0']))
  expect(world.texts('competitionRankWin/ranking')).not.toContain('玩家7')
  const times = world.texts('competitionRankWin').filter(text => /\d:\d\d$/.test(text))
  expect(times, 'only of whoever is ranked').toHaveLength(1)
})

test('every god can have a deck, those with most decks first', async () => {
  const [many, none, lent] = [62, 61, 13]
  await begin({
    heros: [many, none].map(hero_id => ({ hero_id })),
    deck_data: { decks: [1, 2, 3].map(id => ({ id, hero_id: many, cards })) },
  })
  WinMgr.showWin(WinMgr.editCompetitionDeckWin, WinMgr.Hide, id)
  world.advance(0.4)
  const heroes = world.need('heroes/content').children.map(node => node.need(LadderHeroItemComp).heroId)
  expect(heroes).toEqual([many, none])
  expect(heroes).not.toContain(lent)
  world.tap('editCompetitionDeckWin/save')
  const deck = { hero_id: many, cards }
  expect(sent(cmsg.CReqCompetitionEditDeck)).toMatchObject([{ comp_id: id, src_hero_id: 0, deck }])
  server.tell(ProtoBufId.CMSG_CRESPCOMPETITIONEDITDECK, { comp_id: id, deck })
  expect(UserDataMgr.competitionData.usedHeroIds).toEqual([many])
})

test('who does not want to be told again today is not', async () => {
  await begin()
  WinMgr.showWin(WinMgr.competitionPromptWin, WinMgr.None, true)
  world.advance(0.4)
  world.tap('competitionPromptWin/notToday')
  expect(UserDataMgr.competitionData.promptShowedToday).toBe(true)
  world.tap('competitionPromptWin/notToday')
  expect(UserDataMgr.competitionData.promptShowedToday).toBe(false)
  world.tap('competitionPromptWin/go')
  expect(WinMgr.lastPopupName).toBe(WinMgr.LADDERWIN)
})

test('after a lost line the tournament is not announced once more', async () => {
  vi.spyOn(GameCore, 'isSteam', 'get').mockReturnValue(true)
  await begin({ items: [{ item_id: ItemDataMgr.GODSTOKENFREE, count: 1 }] })
  const { competitionData } = UserDataMgr
  competitionData.promptShowed = false
  expect(competitionData.promptNeedShow).toBe(true)
  WinMgr.showWin(WinMgr.competitionPromptWin)
  competitionData.clear()
  expect(competitionData.promptNeedShow).toBe(false)
})

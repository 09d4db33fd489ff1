/*
 * Tests decks and tournament data through a login with made-up server data. Every test starts on a
 * new device with a deck size of 8 and a clock inside the one tournament of the table. The helper
 * deck builds records in which only the number of cards matters, not which cards they are.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { ChannelType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef, type Init } from '#schema/messages'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

let socket: GameSocket

afterAll(shipTables)

// The table has to be in place before init, which reads the modes.
beforeAll(() => {
  putTable('mode', {
    LadderScoreConf: [],
    CompetitionConf: [
      { Id: 1, StartTime: '2026-01-01 00:00:00', EndTime: '2026-02-01 00:00:00', LevelReq: 10, HeroCountReq: 2 },
    ],
  })
  ModeDataMgr.init()
})

beforeEach(async () => {
  socket = await newDevice({ MaxCardCountInDeck: 8 })
  clock('2026-01-05 12:00')
})

const { deckData, competitionData } = UserDataMgr
const deck = (id: number, hero_id: number, cards: number, create_time = 0): Init<gamedef.Deck> => ({
  id,
  hero_id,
  cards: Array(cards).fill(1),
  create_time,
})

// Deck 4 is the newest with 300, but its 7 cards fall short of 8, so deck 2 with 200 wins over
// deck 3 with 100. Alone, deck 4 gives way to the common deck 1.
test.each([
  ['the latest full one', [deck(2, 5, 8, 200), deck(3, 5, 8, 100), deck(4, 5, 7, 300)], 2],
  ['the common one without a full one', [deck(4, 5, 7, 300)], 1],
])('the deck of a hero is %s', (_, decks, id) => {
  logIn({ deck_data: { decks: [deck(1, 0, 8), ...decks] } })
  expect(deckData.getPresentDeck(5)?.id).toBe(id)
})

test('a deck belongs to one hero, also after it changed hands', () => {
  logIn({ deck_data: { decks: [deck(1, 0, 8), deck(2, 5, 8)], max_deck_count: 3 } })
  const ids = (hero: number, common?: boolean) => deckData.getHeroDeck(hero, common).map(one => one.id)
  expect([ids(5), ids(6), ids(5, false), ids(6, false)]).toEqual([[2, 1], [1], [2], []])
  // The same id twice must still leave one deck, now under hero 6 and gone from hero 5.
  deckData.addDecks([new gamedef.Deck(deck(2, 6, 8)), new gamedef.Deck(deck(2, 6, 8))])
  expect([ids(5, false), ids(6, false)]).toEqual([[], [2]])
  // Changes the stored record itself, without addDecks. Removal goes by id, so the deck must
  // vanish for both heroes whatever its hero_id says.
  deckData.getDeck(2)!.hero_id = 5
  deckData.removeDeck(2)
  expect([ids(5), ids(6), [deckData.currentDeckCount]]).toEqual([[1], [1], [1]])
  expect(deckData.hasEmptyDeck).toBe(true)
})

test('a tournament deck takes the place of the one it replaces', () => {
  logIn({ competition_data: [{ id: 1, battle_ticket: 4, used_decks: [{ hero_id: 1 }, { hero_id: 2 }] }] })
  const play = (hero_id: number, replaced?: number) =>
    competitionData.updateDeck(new gamedef.CompetitionDeck({ hero_id, cards: [9] }), replaced)
  // Hero 3 takes the first place from hero 1, hero 2 keeps the second with new cards, and hero 4
  // replaces nobody and goes to the end: 3, 2, 4.
  play(3, 1)
  play(2)
  play(4)
  expect(competitionData.usedHeroIds).toEqual([3, 2, 4])
  expect(competitionData.getDeckByHeroId(2)?.cards).toEqual([9])
  // Drops what was sent so far, so that only the rank requests are compared. The one after clear
  // must send nothing, hence a single message.
  socket.sent.length = 0
  competitionData.getMyRank()
  competitionData.clear()
  competitionData.getMyRank()
  expect(socket.sent).toMatchObject([{ name: 'CReqUserRank', message: { user_id: 7, ranking_type: 5, param1: 1 } }])
})

test('the tournament is announced once a day to those who may play it', () => {
  const platform = GameCore.platform
  // Logs in anew for each case, as level and heroes come with the login. The table asks for level
  // 10 and 2 heroes, so 9 or 1 is just too little.
  const due = (level: number, heroes: number) => {
    logIn({ user: { level }, heros: Array.from({ length: heroes }, (_, i) => ({ hero_id: i + 1 })) })
    return competitionData.promptNeedShow
  }
  // Level and heroes suffice here; the platform alone makes it false.
  expect(due(10, 2)).toBe(false)
  GameCore.platform = ChannelType.steam
  expect([due(10, 2), due(9, 2), due(10, 1)]).toEqual([true, false, false])
  competitionData.savePromptShowedDay(true)
  expect(due(10, 2)).toBe(false)
  // Moves the clock on by exactly one day, after which the saved day no longer holds the prompt
  // back.
  vi.useFakeTimers({ now: Date.now() + daySeconds * 1000 })
  expect(due(10, 2)).toBe(true)
  vi.useRealTimers()
  // The platform is shared by all tests and has to be put back, like the real timers.
  GameCore.platform = platform
})

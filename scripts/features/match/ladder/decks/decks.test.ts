/*
 * Tests the ladder's deck list and deck editor through a running lobby and a test server. `begin`
 * prepares one player with three heroes and four decks, and `choose` opens the editor on top of
 * that. The tests then look at the visible rows or at the last message sent.
 */
import { expect, test } from 'vitest'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { LadderBuildItem } from './LadderBuildItem'
import { LadderSelectDeckItemComp } from './LadderSelectDeckItemComp'

const { LT1V1, LT2V2, TTRTFactionBattle } = gameconf.LadderType
/**
 * Eight cards make a full deck: `full(1000)` gives 1000 to 1007.
 */
const full = (first: number) => Array.from({ length: 8 }, (_, i) => first + i)
/**
 * Hero id 0 makes a common deck.
 */
const deck = (id: number, hero_id: number, cards: number[]) => ({ id, hero_id, cards, is_common: !hero_id })

async function begin(ladder: Init<gamedef.LadderData>) {
  clock('2026-01-05 12:00:00')
  // The given ladder is spread last, so a case can replace season and rank.
  const ladder_data = new gamedef.LadderData({ season_id: 3, rank: 1, ...ladder })
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999 },
    ladder_datas: [ladder_data],
    heros: [1, 2, 5].map(hero_id => ({ hero_id })),
    deck_data: { decks: [deck(1, 0, full(1000)), deck(2, 5, full(1010)), deck(3, 5, full(1020)), deck(4, 5, [1000])] },
  })
  WinMgr.clear()
  return { world, server }
}

const used = (...heroes: number[]) => heroes.map(hero_id => ({ hero_id, cards: full(1000) }))

// The second case has four open places with one filled, which leaves three. In the third the six
// decks fill the list, although the rank is the lowest: kept decks are neither hidden nor followed
// by locked places.
test.each([
  { ladder_type: LT1V1, rank: 3, heroes: [1, 2, 3, 4], open: 0, locked: ['中级1', '大师1'] },
  { ladder_type: LT2V2, rank: 1, heroes: [1], open: 3, locked: ['初级1', '中级1', '高级1', '大师1'] },
  { ladder_type: LT1V1, rank: 1, heroes: [1, 2, 3, 4, 5, 6], open: 0, locked: [] },
])('$heroes.length decks at rank $rank leave $open open places', async ({ heroes, open, locked, ...ladder }) => {
  const { world } = await begin({ ...ladder, used_decks: used(...heroes) })
  WinMgr.showWin(WinMgr.DeckWin, WinMgr.None, ladder.ladder_type === LT1V1 ? 2 : 6)
  world.advance(0.5)
  const rows = world.need('ladderDecksWin/decks/content').children.map(row => row.need(LadderBuildItem))
  const count = (part: 'deckNode' | 'addNode') => rows.filter(row => row[part].active).length
  // The rank's name is read from between the full-width brackets of the lock label.
  const names = rows.flatMap(({ lockNode, lockLabel }) => (lockNode.active ? /（(.+)）/.exec(lockLabel.text)![1] : []))
  expect([count('deckNode'), count('addNode'), names]).toEqual([heroes.length, open, locked])
})

async function choose(target: Init<gamedef.LadderDeck> | null) {
  // Heroes 1 and 5 are already in the set, so without a target only hero 2 is left.
  const begun = await begin({ ladder_type: LT1V1, used_decks: used(1, 5) })
  // A null target passes through unchanged and means a new deck.
  WinMgr.showWin(WinMgr.EditLadderDeckWin, WinMgr.Hide, LT1V1, 3, target && new gamedef.LadderDeck(target))
  begun.world.advance(0.5)
  const shownDecks = () => begun.world.need('heroDecks/content').children.map(row => row.need(LadderSelectDeckItemComp))
  return { ...begun, shownDecks }
}

test('another deck for a hero begins with the one that he plays now', async () => {
  const { world, server, shownDecks } = await choose({ hero_id: 5, cards: full(1020) })
  // The decks of hero 5 come before the common one. Deck 3 is selected because its cards are those
  // of the target, although it is not the first.
  expect(shownDecks().map(({ deckId, selectedNode }) => [deckId, selectedNode.active])).toEqual([
    [2, false],
    [3, true],
    [1, false],
  ])
  world.tap('editLadderDeckWin/save')
  expect(server.sent.at(-1)!.message).toMatchObject({ src_hero_id: 5, deck: { hero_id: 5, cards: full(1020) } })
})

test('the hero whose deck is replaced shows, even when he was only lent', async () => {
  // The player does not own hero 9, so no head matches him and `open` has to show him by itself.
  // Only the common deck is left for him, and it has the target's cards.
  const { world, server } = await choose({ hero_id: 9, cards: full(1000) })
  world.tap('editLadderDeckWin/save')
  expect(server.sent.at(-1)!.message).toMatchObject({ src_hero_id: 9, deck: { hero_id: 9, cards: full(1000) } })
})

test('a further hero must not be in the set yet', async () => {
  const { world, server } = await choose(null)
  const heroes = world.need('editLadderDeckWin/heroes/content').children.map(head => head.need(LadderHeroItemComp))
  // The one with most own decks comes first.
  expect(heroes.map(({ heroId, statuSp }) => [heroId, statuSp.node.active])).toEqual([
    [5, true],
    [1, true],
    [2, false],
  ])
  world.tap('editLadderDeckWin/save')
  // Saving without a single choice works because the editor has already picked hero 2, the first
  // one not taken, and his only full deck, the common one.
  const { message } = server.sent.at(-1)!
  expect(message).toBeInstanceOf(cmsg.CReqLadderAddNewDeck)
  expect(message).toMatchObject({ deck: { hero_id: 2, cards: full(1000) } })
})

test('on a ladder whose season names no gods all of the player can be chosen', async () => {
  const { world } = await begin({ ladder_type: TTRTFactionBattle, used_decks: used(1) })
  WinMgr.showWin(WinMgr.EditLadderDeckWin, WinMgr.Hide, TTRTFactionBattle, 3, null)
  world.advance(0.5)
  const heads = world.need('editLadderDeckWin/heroes/content').children.map(head => head.need(LadderHeroItemComp))
  expect(heads.map(({ heroId }) => heroId)).toEqual([5, 2, 1])
})

test('the list follows the set, also while it is covered', async () => {
  const { world, server } = await begin({ ladder_type: LT1V1, used_decks: used(1) })
  WinMgr.showWin(WinMgr.DeckWin, WinMgr.None, 2)
  WinMgr.showWin(WinMgr.EditLadderDeckWin, WinMgr.Hide, LT1V1, 3, null)
  // The notice arrives while the editor hides the list, so the rebuild has to wait until the list
  // is seen again. The one deck told is added to the one already there.
  server.tell(ProtoBufId.CMSG_CNOTIFYLADDERUPDATEDECK, { season_id: 3, ladder_type: LT1V1, deck: used(2) })
  WinMgr.closeWin()
  world.advance(0.2)
  const rows = world.need('ladderDecksWin/decks/content').children
  expect(rows.filter(row => row.need(LadderBuildItem).deckNode.active)).toHaveLength(2)
})

test('a panel that is on its way out does not come back when the set changes', async () => {
  const { world, server } = await begin({ ladder_type: LT1V1, used_decks: used(1) })
  WinMgr.showWin(WinMgr.DeckWin, WinMgr.None, 2)
  world.advance(0.5)
  world.tap('ladderDecksWin/close')
  // The change comes in while the panel is sliding out. A rebuild calls `slideIn` again, which
  // must not bring the closing panel back.
  server.tell(ProtoBufId.CMSG_CNOTIFYLADDERUPDATEDECK, { season_id: 3, ladder_type: LT1V1, deck: used(2) })
  world.advance(0.5)
  expect(world.find('ladderDecksWin')).toBeNull()
})

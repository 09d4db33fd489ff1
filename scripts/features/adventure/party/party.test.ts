/*
 * Plays the adventure windows against a simulated lobby and server. begin() starts a run on map 1
 * with the state a test asks for; the test then opens a window, lets the server tell its news,
 * moves the world on and reads the window, the open popups or the last request sent. The step of
 * the world between news and check matters, since windows may redraw later than the message
 * arrives.
 */
import { expect, test } from 'vitest'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { WsqzBuildcardWin } from '#features/adventure/deck/WsqzBuildcardWin'
import { MapInfoItem } from '#features/adventure/mapInfo/MapInfoItem'
import type { MapInfoWin } from '#features/adventure/mapInfo/MapInfoWin'
import type { UseItemForHeroWin } from '#features/adventure/supplies/UseItemForHeroWin'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { EditHeroWin } from './EditHeroWin'

const map = 1
const herbs = 6000011
const { UNLOCKED } = gamedef.OGExpelMapZoneInfo.Status
/**
 * The deck types are keys into a hero's decks; the saving test also uses fixed as the index of the
 * tab to open.
 */
const { CARD_DECK_TYPE_NORMAL: fixed, CARD_DECK_TYPE_WAR: war } = gamedef.OGExpelCardDeckType

/**
 * Wounded by default, with 9 of 20 hp. The herb test passes 0 for a member with no hp left.
 */
const member = (hero_id: number, hp = 9): Init<gamedef.OGExpelMapHero> => ({ base_data: { hero_id, hp, max_hp: 20 } })

/**
 * Returns with the map running and no window open, so that each test shows its own.
 */
async function begin(info: Init<gamedef.OGExpelActiveMapInfo>) {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  const { wsqzData } = UserDataMgr
  // Marks every story of the table as read before the map starts, so that none counts as new
  // during a test.
  for (const { Id } of JsonUtil.get('wsqz')!.WSQZ_Story) wsqzData.addReadedStory(Id)
  // The spread comes last, so zones in info would replace the unlocked zone 11 as a whole instead
  // of adding to it.
  const map_info = { zones: [{ zone_id: 11, status: UNLOCKED }], ...info }
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART, { map_id: map, map_info })
  wsqzData.currentMapId = map
  // Drops whatever the start has opened; later checks of popups then concern only what the test
  // itself brings about.
  WinMgr.clear()
  world.advance(1)
  return { world, server }
}

test('whoever joins is seen, also if the answer comes before the news; a full party sets out', async () => {
  const { world, server } = await begin({ heroes: [member(13)] })
  const win = WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, map) as EditHeroWin
  // Tells the answer first and the new member second, the order in which a redraw on the answer
  // alone would still see the old party.
  const join = (hero: number) => {
    server.tell(ProtoBufId.CMSG_CRESPOGEXPELSETHERO)
    server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO, { map_id: map, hero: [member(hero)] })
    world.advance(1)
  }
  join(3)
  // The 0 is a place that is still empty: two of three have joined.
  expect([win.wsqzHero1, win.wsqzHero2, win.wsqzHero3].map(({ heroId }) => heroId)).toEqual([13, 3, 0])
  // The third member fills the last place, which closes this window and opens the map of zones.
  join(16)
  expect(WinMgr.isPopWin(WinMgr.EDITHEROWIN)).toBe(false)
  expect(WinMgr.isPopWin(WinMgr.MapZoneWin)).toBe(true)
})

// Hero 3 is saved, then hero 2 is tapped before the server has answered. The redraw for hero 3
// must not move the choice, so the next save has to ask for hero 2.
test('who is chosen while another one joins stays chosen', async () => {
  const { world, server } = await begin({ heroes: [member(13)] })
  UserDataMgr.heroData.addHeros([3, 16, 2].map(hero_id => new gamedef.HeroCard({ hero_id })))
  // A request to join names a deck beside the hero, so one common deck of eight cards is at hand.
  UserDataMgr.deckData.addDecks([new gamedef.Deck({ id: 1, cards: [1, 2, 3, 4, 5, 6, 7, 8], is_common: true })])
  WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, map)
  world.advance(1)
  world.tap('editHeroWin/hero_3')
  world.tap('editHeroWin/saveBtn')
  world.tap('editHeroWin/hero_2')
  server.tell(ProtoBufId.CMSG_CRESPOGEXPELSETHERO)
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO, { map_id: map, hero: [member(3)] })
  world.advance(1)
  world.tap('editHeroWin/saveBtn')
  // Looks only at the latest request; the earlier one for hero 3 is in the same list.
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqOGExpelSetHero', message: { hero_id: 2 } })
})

test('news leave the gods where they were scrolled to', async () => {
  const { world } = await begin({ heroes: [member(13)] })
  const { heroData, itemData } = UserDataMgr
  heroData.addHeros(HeroDataMgr.heroCards.map(({ Id }) => new gamedef.HeroCard({ hero_id: Id })))
  const { ctrl } = WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, map) as EditHeroWin
  world.advance(1)
  ctrl.scrollView.offset = { x: 0, y: 300 }
  // Any change of an item will do here: it makes the open window redraw without touching its
  // heroes.
  itemData.updateItem([new gamedef.Item({ item_id: 10012, count: 7 })])
  world.advance(1)
  // The offset could survive while the list draws nothing there, hence the second check that some
  // entry is shown.
  expect([ctrl.scrollView.offset.y, ctrl.items.some(({ shown }) => shown)]).toEqual([300, true])
})

// No hero is added here, so the list is filled by the token alone. Its end empties the list and
// swaps the save button for the one that leads to new heroes.
test('gods whom the token lent can be chosen no more when it ends', async () => {
  const { world, server } = await begin({ heroes: [member(13)] })
  const item_id = ItemDataMgr.GODSTOKENFREE
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id, count: 1 }] })
  const win = WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, map) as EditHeroWin
  world.advance(1)
  // A function, because the same three values are read from the live window before and after the
  // token ends.
  const seen = () => [win.ctrl.items.length > 0, win.saveBtn.node.active, win.getHeroBtn.node.active]
  expect(seen()).toEqual([true, true, false])
  server.tell(ProtoBufId.CMSG_CNOTIFYDELETEITEM, { item_id: [item_id] })
  world.advance(1)
  expect(seen()).toEqual([false, false, true])
})

test('a party that is full already goes straight to its map', async () => {
  // The arrow keeps map's index out of member's second parameter; passed directly, hero 13 would
  // get 0 hp and hero 3 would get 1.
  const { world } = await begin({ heroes: [13, 3, 16].map(id => member(id)) })
  WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, map)
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.EDITHEROWIN)).toBe(false)
  expect(WinMgr.isPopWin(WinMgr.MapZoneWin)).toBe(true)
})

test('only a full deck that differs from the one the server keeps can be saved', async () => {
  const deck = [1, 2, 3, 4, 5, 6, 7, 8]
  // The server's copy of the deck lies under the same type as the tab selected below, so edits are
  // compared with these eight cards.
  const { world, server } = await begin({ heroes: [{ ...member(13), decks: { [fixed]: { card_ids: deck } } }] })
  const { saveBtn, tabGroup, ...win } = WinMgr.showWin(WinMgr.WsqzBuildCardWin, WinMgr.Hide, map) as WsqzBuildcardWin
  tabGroup.selectTabByIndex(fixed)
  // Takes card 1 out. Seven cards are left, so the deck differs but is not full.
  GameCore.emit(GameCore.BUILD_UPDATE_CARD, 1, false)
  expect(saveBtn.interactable).toBe(false)
  // Card 9 takes the free place: 2 to 9 are eight cards again and differ from 1 to 8.
  GameCore.emit(GameCore.BUILD_UPDATE_CARD, 9, true, [1, { x: 0, y: 0 }])
  expect(saveBtn.interactable).toBe(true)
  // Plays the server's news of the deck that it now keeps for hero 13.
  const keep = (card_ids: number[]) => {
    const data = [{ hero_id: 13, decks: { [fixed]: { card_ids } } }]
    server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK, { map_id: map, data })
    world.advance(1)
  }
  server.tell(ProtoBufId.CMSG_CRESPOGEXPELSETHERODECK)
  // The kept deck now equals the edited one, so nothing is left to save.
  keep([2, 3, 4, 5, 6, 7, 8, 9])
  expect(saveBtn.interactable).toBe(false)
  // The window takes over a deck that the server has shortened, instead of holding on to its own
  // eight cards.
  keep([2, 3])
  expect(win.cardCount.text).toBe('2/8')
})

test('a deck can be filled up as soon as the party has found a card for it', async () => {
  const { world, server } = await begin({ heroes: [member(13)] })
  const { addAllBtn } = WinMgr.showWin(WinMgr.WsqzBuildCardWin, WinMgr.Hide, map) as WsqzBuildcardWin
  // Read now, because the button itself changes once the news are in.
  const before = addAllBtn.interactable
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM, { map_id: map, items: [{ id: 6_001_001, count: 1 }] })
  world.steps(1)
  expect([before, addAllBtn.interactable]).toEqual([false, true])
})

test('a found card is offered to those who have room for it, also after the news', async () => {
  const [wrath, storm] = [6_001_001, 6_001_002]
  // Items and cards have separate ids; the effect id of a card's item is the id that decks hold.
  const cardOf = (item: number) => ItemDataMgr.getItemEffectId(item)
  const { world, server } = await begin({ heroes: [member(13)], items: [{ id: wrath }, { id: storm }] })
  WinMgr.showWin(WinMgr.WsqzCardPromptWin, WinMgr.Hide, map, cardOf(storm))
  world.advance(1)
  // The member has no deck yet, so the button offers to add the card.
  expect(world.texts('wsqzCardPromptWin/confirmBtn')).toEqual(['加入卡组'])
  // With storm already in the war deck, the same button must turn into the one for editing.
  const data = [{ hero_id: 13, decks: { [war]: { card_ids: [cardOf(wrath), cardOf(storm)] } } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK, { map_id: map, data })
  world.advance(1)
  expect(world.texts('wsqzCardPromptWin/confirmBtn')).toEqual(['编辑卡组'])
})

test('the last herb closes the choice of who gets it', async () => {
  const { world, server } = await begin({ heroes: [member(13), member(3, 0)], items: [{ id: herbs, count: 1 }] })
  UserDataMgr.itemData.handleUseItem(herbs, 1)
  // Using the herb opens the choice of a hero, which is therefore the last popup.
  const { useBtn, heroContainer } = WinMgr.lastPopupWindow as UseItemForHeroWin
  expect(useBtn.interactable).toBe(false)
  // Touches the second member, the one with 0 hp; before that nobody is chosen and the button is
  // off.
  heroContainer.children[1]!.emit('touch-end')
  expect(useBtn.interactable).toBe(true)
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM, { map_id: map, delete_item_ids: [herbs] })
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.USEITEMFORHEROWIN)).toBe(false)
})

test('the list of zones counts what is done while it is open', async () => {
  // Three stages give a total of 2, so not each stage counts as a battle. Finishing 112 raises the
  // first number from 0 to 1.
  const { world, server } = await begin({ stages: [111, 112, 113].map(stage_id => ({ stage_id })) })
  const { zoneListCtrl } = WinMgr.showWin(WinMgr.MapInfoWin, WinMgr.Hide, map) as MapInfoWin
  const battles = () => zoneListCtrl.items[0]!.need(MapInfoItem).battleLabel.text
  expect(battles()).toBe('0/2')
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESTAGE, { map_id: map, stage: { stage_id: 112, finish_time: 5 } })
  world.advance(1)
  expect(battles()).toBe('1/2')
})

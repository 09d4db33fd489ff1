/*
 * Plays the deck windows against a pretend server: each test starts a lobby, taps or emits what a
 * player would cause, and compares the texts on screen with the messages sent. `begin` prepares
 * player and server, and `edit` goes on to open the editor on a deck. Server answers are told by
 * hand, so a test decides when and in what order they arrive. Animations and windows need
 * `world.advance` before their result can be checked.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Effect, input, type Node, Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuildWin } from './BuildWin'
import { DeckSlots } from './DeckSlots'
import { tileScale } from './HeroGrid'

/**
 * One short of a full deck, so a single added card completes it.
 */
const seven = [1007, 1017, 1048, 1025, 1033, 1023, 1030]
/**
 * 1005 stands last on purpose: adding it to `seven` gives exactly this order, and the expected
 * messages compare order too.
 */
const full = [...seven, 1005]
const axeOfPangu = 1135
/**
 * Beyond the full deck: 1009 is the spare card to add, 91023 the animated variant of 1023, and the
 * axe belongs to another god.
 */
const owned = [...full, 1009, 91023, axeOfPangu]
const deck = (id: number, hero_id: number, cards: number[], name = '') => ({ id, hero_id, cards, name })

/**
 * `data` is spread last and replaces whole keys: a test that passes its own `deck_data` loses the
 * common deck and whatever it gave as `decks`. Deck 1 is the common one, with hero 0 and eight
 * cards.
 */
async function begin(decks: Init<gamedef.Deck>[], data: Init<cmsg.CNotifyUserData> = {}) {
  clock('2026-01-05 12:00:00')
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999, currency: [0, 500] },
    build_cards: owned.map(card_id => ({ card_id, count: 1 })),
    heros: [2, 13].map(hero_id => ({ hero_id })),
    deck_data: { decks: [{ ...deck(1, 0, full), is_common: true }, ...decks], max_deck_count: 6 },
    ...data,
  })
  // Windows opened by the lobby would otherwise lie over the one under test.
  WinMgr.clear()
  // A function, so that it reads the newest message at the time of the call; it fails if nothing
  // was sent yet.
  const last = () => server.sent.at(-1)!.message
  return { world, server, last }
}

/**
 * Opens the editor on deck 2 of god 2 with the given cards.
 */
async function edit(cards: number[]) {
  const begun = await begin([deck(2, 2, cards)])
  WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, UserDataMgr.deckData.getDeck(2)!)
  begun.world.advance(0.5)
  // Emits the same event for adding and removing, then waits long enough for the change to be
  // finished on screen.
  const change = (card: number, isAdded: boolean) => {
    GameCore.emit(GameCore.BUILD_UPDATE_CARD, card, isAdded)
    begun.world.advance(0.6)
  }
  return { ...begun, change }
}

/**
 * Compares the exact card id, so the animated 91023 is not mistaken for the plain 1023.
 */
const tileOf = (world: World, card: number) =>
  world.need('cards/content').children.find(tile => tile.get(BuildCardComp)?.cardId === card)!

test('cards changed while a save is on its way are still to be saved', async () => {
  const { world, server, last, change } = await edit(seven)
  change(1005, true)
  world.tap('editBuildWin/save')
  expect(last()).toMatchObject({ deck_id: 2, cards: full })
  // Taken out before the first answer arrives. That answer confirms eight cards while the draft
  // holds seven, so the next save must still be possible and send seven.
  change(1005, false)
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { deck_id: 2 })
  world.tap('editBuildWin/save')
  expect(last()).toMatchObject({ cards: seven })
  // A refusal leaves the draft unsaved, which the third tap proves by not throwing.
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { error_code: 10200 })
  world.advance(0.5)
  world.tap('editBuildWin/save')
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { deck_id: 2 })
  // Tapping a disabled button throws 'is off'; other tests rely on this as well.
  expect(() => world.tap('editBuildWin/save')).toThrow('is off')
})

test('nobody is asked to save what is being saved', async () => {
  const { world, change } = await edit(seven)
  change(1005, true)
  world.tap('editBuildWin/save')
  // Closed while the answer is still due: the editor goes, and no confirmation takes its place.
  world.tap('editBuildWin/close')
  world.advance(0.5)
  expect([world.find('confirmWin'), world.find('editBuildWin')]).toEqual([null, null])
})

test('a save whose answer was lost with the connection is not taken for the next one', async () => {
  const { world, change } = await edit(seven)
  change(1005, true)
  world.tap('editBuildWin/save')
  // Opens a new socket, so the answer to the first save can no longer come.
  WebSocketMgr.instance.Connect()
  GameSocket.last.accept()
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  change(1005, false)
  change(1009, true)
  world.tap('editBuildWin/save')
  // The only answer belongs to the second save. Were it matched with the first, the deck would
  // hold 1005 in place of 1009.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { deck_id: 2 })
  expect(UserDataMgr.deckData.getDeck(2)!.cards).toEqual([...seven, 1009])
})

test('a card that is taken out and put back leaves nothing to save', async () => {
  const { world, change } = await edit(full)
  change(1007, false)
  // Shows that the card really left, so the disabled button below is not just the untouched state.
  expect(world.texts('altar')).toContain('7/8')
  change(1007, true)
  expect(() => world.tap('editBuildWin/save')).toThrow('is off')
})

test('free places that are filled while a card still burns hold whole cards', async () => {
  const { world } = await edit(full)
  // Emitted directly instead of through `change`, whose wait of 0.6 seconds would let the burning
  // end.
  GameCore.emit(GameCore.BUILD_UPDATE_CARD, 1007, false)
  world.advance(0.2)
  world.tap('editBuildWin/fill')
  world.advance(1)
  // Every place must hold a card again, and none may keep a burn amount; a face without an effect
  // counts as 0. All eight are checked, since any of them may have been reused.
  const { places } = world.need('editBuildWin/altar').need(DeckSlots)
  const burnt = places.map(place => place.find('buildcardview')!.need(BuildCardComp).face.get(Effect)?.amount ?? 0)
  expect(burnt).toEqual(full.map(() => 0))
})

test('a card is added from its information, and taken out by its other variant', async () => {
  const { world } = await edit(seven)
  // The grid leaves out plain 1023 because its animated variant is owned, so this tile stands for
  // both.
  world.tap(tileOf(world, 91023))
  world.advance(1)
  expect(world.texts('cardInfo/action')).toEqual(['移出卡组'])
  // The collection shows the animated card, the deck holds the plain one.
  world.tap('cardInfo/action')
  world.advance(1)
  // From seven to six: removal by 91023 found the 1023 in the deck.
  expect(world.texts('altar')).toContain('6/8')
})

test('a full deck takes no further card, and says so', async () => {
  const { world } = await edit(full)
  // 1009 is owned and not in the deck, so only the lack of room can refuse it.
  world.tap(tileOf(world, 1009))
  world.advance(1)
  expect(() => world.tap('cardInfo/action')).toThrow('is off')
  expect(world.texts('cardInfo/refusal')).toEqual(['卡组已满，先移出一张牌'])
})

test('a card of another god is taken out of an old deck and goes into no other, and both are told', async () => {
  const { world } = await edit([...seven, axeOfPangu])
  // Eight cards are stored, but opening the editor already drops the axe and leaves seven.
  expect(world.texts()).toContain('【开天斧】是其他神灵的专属卡，已移出卡组，保存后生效')
  expect(world.texts('altar')).toContain('7/8')
  // The axe is still listed in the grid; only its action is off, with the reason next to it.
  world.tap(tileOf(world, axeOfPangu))
  world.advance(1)
  expect(() => world.tap('cardInfo/action')).toThrow('is off')
  expect(world.texts('cardInfo/refusal')).toEqual(['盘古专属，不能放进这个卡组'])
})

test('a ladder deck is only saved with all of its cards, and left without a question', async () => {
  const { world, last } = await begin([])
  const season = { ladder_type: 1, season_id: 3 }
  // No stored deck is passed; season and cards come as arguments of their own instead.
  WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, null, season, { hero_id: 2, cards: full })
  world.advance(0.5)
  // Seven cards are left, too few for the ladder, although a normal deck of seven can be saved.
  GameCore.emit(GameCore.BUILD_UPDATE_CARD, 1007, false)
  world.advance(0.6)
  expect(() => world.tap('editBuildWin/save')).toThrow('is off')
  GameCore.emit(GameCore.BUILD_UPDATE_CARD, 1009, true)
  world.advance(0.6)
  world.tap('editBuildWin/save')
  // The removed first card is gone and the new one stands at the end, giving eight again.
  expect(last()).toMatchObject({ ...season, src_hero_id: 2, deck: { hero_id: 2, cards: [...full.slice(1), 1009] } })
  // No answer is told here: the window closes after sending, without waiting for the server.
  world.advance(0.5)
  expect(world.find('editBuildWin')).toBeNull()
})

test('few gods are shown larger than many, and all of them as long as they are not too small', () => {
  const [few, some, many] = [6, 10, 49].map(count => tileScale(count, 828, 700)) as [number, number, number]
  expect(few).toBeGreaterThan(some)
  expect(some).toBeGreaterThan(many)
  // Ten gods in four columns take three rows, 798 high at full size, so the scale has to stay
  // below about 0.877 to fit into 700.
  expect(Math.ceil(10 / 4) * 266 * some).toBeLessThan(700)
})

test('the tile of a god tells how full his decks are', async () => {
  const { world } = await begin([deck(2, 2, full), deck(3, 2, seven)])
  WinMgr.showWin(WinMgr.BUILDWIN)
  world.advance(0.5)
  // A tile owns piles for the greatest number of decks; the inactive ones are left out of the
  // comparison.
  const piles = world.need('hero_2/piles').children.filter(({ active }) => active)
  // The number in the picture is the count of cards, in the order of the decks.
  expect(piles.map(pile => pile.need(Sprite).picture)).toEqual(['deck/pile_8', 'deck/pile_7'])
})

test('newcomers are led to put their new card into a deck', async () => {
  const gift = 1128
  // Replaces the usual collection: the player owns the common deck and the gift, and nothing else.
  const { world, last } = await begin([], { build_cards: [...full, gift].map(card_id => ({ card_id, count: 1 })) })
  WinMgr.showWin(WinMgr.BUILDWIN)
  world.advance(1)
  /** The lesson lies above everything that is not lifted out of it. */
  const press = (node: Node) => {
    // Presses through real screen coordinates rather than `world.tap`, so anything lying above the
    // node would catch the touch.
    const { x, y } = node.toWorld(0, 0)
    input.down(x, y)
    world.steps(3)
    input.up(x, y)
    world.advance(1.5)
  }
  press(world.need('guide/edit'))
  // The last place holds 1005, which makes room for the gift.
  press(world.need('place7/buildcardview'))
  press(world.need('guide/action'))
  // The gift has to be the first tile, or the lesson would lead to another card.
  press(world.need('cards/content').children[0]!)
  press(world.need('guide/action'))
  press(world.need('guide/save'))
  expect(last()).toMatchObject({ deck_id: 1, cards: [...seven, gift] })
  expect(world.find('guide')).toBeNull()
})

test('a new deck is made in the next free place and opens in the editor', async () => {
  const { world, server, last } = await begin([deck(2, 2, full)])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  const tabs = world
    .need('buildWin')
    .need(BuildWin)
    .tabs.filter(({ node }) => node.shown)
  // The last visible tab is the free place behind the existing deck.
  world.tap(tabs.at(-1)!.node)
  // Together with the second tap this proves that only one request goes out while the first is
  // unanswered.
  const before = server.sent.length
  world.tap('buildWin/edit')
  expect(() => world.tap('buildWin/edit')).toThrow('is off')
  expect(server.sent).toHaveLength(before + 1)
  // The god has one deck already, so the new one is named with 2.
  expect(last()).toMatchObject({ name: '卡组2', hero_id: 2, cards: [] })
  // The editor opens once the server has told of the deck, not at the tap.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEDECK, { decks: [deck(3, 2, [], '卡组2')] })
  world.advance(0.5)
  expect(world.texts('editBuildWin/altar')).toEqual(['卡组2', '0/8'])
})

test('a deck that comes while another one is edited is there afterwards', async () => {
  const { world, server } = await begin([deck(2, 2, full, '雷霆')])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  world.tap('buildWin/edit')
  world.advance(0.5)
  // Both arrive while the editor covers the window: a new deck, and a new name for the one being
  // edited.
  for (const told of [deck(3, 2, [], '卡组2'), deck(2, 2, full, '长夜')]) {
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEDECK, { decks: [told] })
  }
  world.tap('editBuildWin/close')
  world.advance(0.5)
  const { tabs } = world.need('buildWin').need(BuildWin)
  // `undefined` is the tab of the free place, which has no deck.
  expect(tabs.filter(({ node }) => node.shown).map(tab => tab.deck?.id)).toEqual([2, 3, undefined])
  expect(world.texts('altar')).toEqual(expect.arrayContaining(['长夜', '8/8']))
})

test('a deck whose answer was lost with the connection is there afterwards, and the chosen one stays chosen', async () => {
  const { world } = await begin([deck(2, 2, full, '雷霆'), deck(3, 2, seven, '长夜')])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  const { tabs } = world.need('buildWin').need(BuildWin)
  // Deck 3 with seven cards is chosen, so '7/8' below tells it apart from deck 2 with eight.
  world.tap(tabs[1]!.node)
  // Put straight into the data, without a message of its own; only the reconnect event makes the
  // window look again.
  UserDataMgr.deckData.addDeck(new gamedef.Deck(deck(4, 2, [], '卡组3')))
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  world.steps(2)
  expect(tabs.filter(({ node }) => node.shown).map(tab => tab.deck?.id)).toEqual([2, 3, 4, undefined])
  expect(world.texts('altar')).toEqual(expect.arrayContaining(['长夜', '7/8']))
})

test('the common deck is there when the chosen god goes', async () => {
  const { world, server } = await begin([deck(2, 2, seven)])
  WinMgr.showWin(WinMgr.BUILDWIN)
  world.advance(0.5)
  world.tap('buildWin/hero_2')
  // Seven cards for the god and eight in the common deck make the switch visible in the count.
  expect(world.texts('buildWin/cardCount')).toEqual(['7/8'])
  server.tell(ProtoBufId.CMSG_CNOTIFYDELETEHEROCARD, { hero_id: [2] })
  world.advance(0.5)
  expect(world.texts('buildWin/cardCount')).toEqual(['8/8'])
})

test('without a free place one is offered for diamonds', async () => {
  // The single place is taken by the common deck, so god 2 has neither a deck nor room for one.
  const { world, last } = await begin([], { deck_data: { decks: [deck(1, 0, full)], max_deck_count: 1 } })
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  world.tap('buildWin/edit')
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('钻石x100')
  world.tap('confirmWin/ok')
  // The 500 diamonds given by `begin` cover the price of 100, so the purchase is sent.
  expect(last()).toMatchObject({ shop_id: 106, count: 1, price: 100, buy_param: 5 })
})

test('a recommended deck that the server refuses is taken back', async () => {
  const { world, server } = await begin([deck(2, 2, []), deck(3, 2, [])])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  // What the editor saves is answered first.
  WebSocketMgr.instance.UpdateDeck(deck(3, 2, full))
  world.tap('buildWin/recommend')
  world.advance(0.5)
  world.tap('buildRecommonItem/use')
  world.advance(0.5)
  const cards = () => UserDataMgr.deckData.getDeck(2)!.cards
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { error_code: 10200 })
  // The first refusal belongs to deck 3; deck 2 keeps the recommended cards for now.
  expect(cards()).toContain(1009)
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { error_code: 10200 })
  // The second is its own, and the deck returns to being empty.
  expect(cards()).toEqual([])
})

test('a card that a recommended deck lacks can be made where it is looked at', async () => {
  const { world, server } = await begin([deck(2, 2, full)])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  world.tap('buildWin/recommend')
  world.advance(0.5)
  const cards = world.need('buildRecommonItem/cards').children
  world.tap(cards.find(card => !card.need(BuildCardComp).isOwn)!)
  world.advance(1)
  // Finds the tapped card again, as both searches take the first one that is not owned.
  const { cardId: card_id } = cards.map(card => card.need(BuildCardComp)).find(view => !view.isOwn)!
  expect(world.texts('cardInfo')).toContain('未拥有')
  server.tell(ProtoBufId.CMSG_CRESPCOMPOSEBUILDCARD, { card_id })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBUILDCARD, { build_cards: [{ card_id, count: 1 }] })
  // Closes the window showing the gained card, to get back to the card information.
  WinMgr.closeTargetWin(WinMgr.GET_ITEM)
  world.advance(0.5)
  expect(world.texts('cardInfo')).not.toContain('未拥有')
})

test('a new recommended deck that lacks cards is completed in the editor', async () => {
  const { world, server, last } = await begin([])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  for (const button of ['buildWin/recommend', 'buildRecommonItem/use']) {
    world.tap(button)
    world.advance(0.5)
  }
  // The request holds fewer than eight cards, which is what the last line checks along with the
  // open editor.
  const { cards } = last() as cmsg.CReqCreateDeck
  // The deck itself arrives before the answer to its creation, so it is known when the editor
  // opens.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEDECK, { decks: [deck(5, 2, cards)] })
  server.tell(ProtoBufId.CMSG_CRESPCREATEDECK, {})
  world.advance(0.5)
  expect([cards.length < 8, WinMgr.lastPopupName]).toEqual([true, WinMgr.EditBuildWin])
})

test('the editor does not take the answer to a recommended deck for its own', async () => {
  const { world, server } = await begin([deck(2, 2, [])])
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.None, 2)
  world.advance(0.5)
  for (const button of ['buildWin/recommend', 'buildRecommonItem/use', 'buildWin/edit']) {
    world.tap(button)
    world.advance(0.5)
  }
  // Answers the recommendation, sent before the editor opened; the editor must not announce a
  // save.
  server.tell(ProtoBufId.CMSG_CRESPUPDATEDECK, { deck_id: 2 })
  expect(world.texts().join()).not.toContain('卡组保存')
})

test('a name is taken without blanks, and the next one has to wait', async () => {
  const { world, server, last } = await begin([deck(2, 2, full, '雷霆')])
  const rename = (text: string) => {
    WinMgr.showWin(WinMgr.DeckModifyNameWin, WinMgr.None, '雷霆', 2)
    world.advance(0.5)
    world.type('deckModifyNameWin/name', text)
  }
  // Blanks alone are no name, so the button stays off.
  rename('   ')
  expect(() => world.tap('deckModifyNameWin/confirm')).toThrow('is off')
  // The field holds six characters, the leading blank included, which leaves five for the name
  // sent.
  world.type('deckModifyNameWin/name', ' 万钧之力一二三')
  world.tap('deckModifyNameWin/confirm')
  expect(last()).toMatchObject({ deck_id: 2, name: '万钧之力一' })
  // Sets the next change 30 seconds ahead; the second attempt below comes too early and sends
  // nothing.
  server.tell(ProtoBufId.CMSG_CRESPCHANGEDECKNAME, { next_change_time: GameCore.serverTimeStamp + 30 })
  world.advance(0.5)
  expect(world.find('deckModifyNameWin')).toBeNull()
  const before = server.sent.length
  rename('再来')
  world.tap('deckModifyNameWin/confirm')
  expect(server.sent).toHaveLength(before)
})

/*
 * Checks the player's bag and what is shown when things come in, from the server's notice to the
 * event, the stored item, the mark or the request that results. Tables with a handful of items are
 * put in place once. Before a test, a new device is set up, the clock is fixed and the player logs
 * in with nothing, and the recorder for GET_ITEM starts afterwards. Tests about marks log in again
 * to show what the device kept.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import type { ShowItemData } from '#core/player/ShowItemData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'
import { WinMgr } from '#ui/windows/WinMgr'

const { BuildCardQualityType, HeroSkinQualityType, ItemTagType, ItemType, OGExpelItemType } = gameconf
const { ItemChangeReason } = gamedef

const hero = 11
const rareSkin = 21
const epicSkin = 22
const rareCard = 31
const legendCard = 32
const plain = 41
const hidden = 42
const border = 43
const potion = 44
/**
 * No row has this id, so it stands for an item that the tables do not know.
 */
const unknown = 99

afterAll(shipTables)

beforeAll(() => {
  // EffectId leads from an item to its row elsewhere: rareSkin 21 is skin 2, epicSkin 22 is skin
  // 3, and cards 31 and 32 are build cards 4 and 5.
  putTable('item', {
    ItemConf: [
      { Id: hero, ItemType: ItemType.ITCardHero, EffectId: 1 },
      { Id: rareSkin, ItemType: ItemType.ITSkinHero, EffectId: 2 },
      { Id: epicSkin, ItemType: ItemType.ITSkinHero, EffectId: 3 },
      { Id: rareCard, ItemType: ItemType.ITCardBuild, EffectId: 4 },
      { Id: legendCard, ItemType: ItemType.ITCardBuild, EffectId: 5 },
      { Id: plain, ItemType: ItemType.ITOther, Name: '石' },
      { Id: hidden, ItemType: ItemType.ITOther, Tags: [ItemTagType.ItemTagTypeClientHidden] },
      { Id: border, ItemType: ItemType.ITGameBorder, EffectId: 6 },
      {
        Id: potion,
        ItemType: ItemType.ITOther,
        OGEItemType: OGExpelItemType.OGEITConsumable,
        Tags: [ItemTagType.ItemTagTypeOGExpelSelectHero],
      },
    ],
  })
  putTable('hero_skin', {
    HeroSkinConf: [
      { Id: 2, HeroId: 1, Quality: HeroSkinQualityType.HSQTRare },
      { Id: 3, HeroId: 1, Quality: HeroSkinQualityType.HSQTEpic },
    ],
  })
  putTable('cards', {
    BuildCardConf: [
      { Id: 4, Quality: BuildCardQualityType.BCQTRare },
      { Id: 5, Quality: BuildCardQualityType.BCQTLegend },
    ],
  })
  ItemDataMgr.init()
  HeroDataMgr.init()
  CardDataMgr.init()
})

let socket: GameSocket
let shown: unknown[][]

beforeEach(async () => {
  socket = await newDevice()
  clock('2026-01-05 12:00')
  logIn()
  // Listening begins after the login, so shown[0] is the first display the test itself causes.
  shown = hear(GameCore.GET_ITEM)
})

const receive = (notice: Init<cmsg.CNotifyGetItems>) => UserDataMgr.itemData.getItems(new cmsg.CNotifyGetItems(notice))
const packs = (...ids: number[]) => ids.map(Id => ({ Id, Count: 1 }))
const ids = (items: readonly { Id: number }[]) => items.map(item => item.Id)

test('received things are sorted for the windows that show them, in the order in which they came', () => {
  // The hero comes twice and the unknown item in between, to show that duplicates survive and
  // order is kept.
  receive({
    get_items: packs(plain, hero, rareSkin, epicSkin, unknown, hero, legendCard, rareCard),
    replace_items: [{ source_item: { Id: rareSkin, Count: 1 } }, { source_item: { Id: plain, Count: 1 } }],
    quest_id: 8,
  })
  // An entry holds the arguments of one emit: the sorted data and whether it is queued.
  const [data, queued] = shown[0] as [ShowItemData, boolean]
  expect([data.newHero, data.allHero].map(ids)).toEqual([packs(hero, hero), packs(hero, hero)].map(ids))
  // The rare skin is listed among all skins but is not one of the qualities that get revealed.
  expect([data.newSkin, data.allSkin].map(ids)).toEqual([[epicSkin], [rareSkin, epicSkin]])
  expect([data.newBuild, data.allBuild].map(ids)).toEqual([[legendCard], [legendCard, rareCard]])
  // An item without a row has no type and therefore lands among the plain ones.
  expect(ids(data.get_items)).toEqual([plain, unknown])
  // Replacements are sorted by the item they replace. A kind without any is undefined, not an
  // empty list.
  expect(data.skinReplaceItems).toHaveLength(1)
  expect(data.replace_items).toHaveLength(1)
  expect(data.heroReplaceItems).toBeUndefined()
  // Two plain items out of eight received make notOnlyCommonItem true.
  expect([data.notOnlyCommonItem, data.questId, queued]).toEqual([true, 8, false])
})

// A purchase with parameter 3 shows nothing, while the battle pass parameter is let through.
test.each([
  ['ICR_BUY', 0, GameCore.GET_ITEM],
  ['ICR_BUY', 3, undefined],
  ['ICR_BUY', GameCore.battlePass, GameCore.GET_ITEM],
  ['ICR_GUIDE_REWARD', 0, undefined],
  ['ICR_OPEN_HERO_GET', 0, undefined],
  ['ICR_HERO_RECRUIT', 0, GameCore.GET_DRAWCARD],
  ['ICR_HERO_SPIRIT_RECRUIT', 0, GameCore.GET_DRAWCARDSPIRIT],
  ['ICR_RECRUIT_BY_GOLD', 0, GameCore.GET_DRAW_GOLD],
  ['ICR_BEGINNER_CHALLENGE_REWARD', 0, undefined],
] as const)('%s with parameter %i is shown by %s and fills the bag', (reason, buy_param, display) => {
  const events = [GameCore.GET_ITEM, GameCore.GET_DRAWCARD, GameCore.GET_DRAWCARDSPIRIT, GameCore.GET_DRAW_GOLD]
  // All four events are recorded, so a notice shown in a second place would fail the test as well.
  const heard = events.map(event => ({ event, calls: hear(event) }))
  const bought = hear(GameCore.NOTIFY_BUYITEM)
  const items = [{ item_id: plain, count: 4 }]
  receive({ change_reason: ItemChangeReason[reason], buy_param, get_items: packs(plain), items })
  expect(heard.filter(({ calls }) => calls.length > 0).map(({ event }) => event)).toEqual(display ? [display] : [])
  // The 4 comes from items; get_items lists the same thing with a count of 1 and serves the
  // display alone.
  expect(UserDataMgr.itemData.getItemCount(plain)).toBe(4)
  expect(bought).toHaveLength(reason === 'ICR_BUY' ? 1 : 0)
  expect(!!UserDataMgr.challengeData.itemDataRewardInfo).toBe(reason === 'ICR_BEGINNER_CHALLENGE_REWARD')
})

test('new items are marked until they are looked at, also after a restart; hidden ones never', () => {
  const { itemData } = UserDataMgr
  const updates = hear(GameCore.UPDATE_ITEM)
  const dots = hearWarning(WarningEvent.item)
  const add = (...item_ids: number[]) =>
    itemData.updateItem(item_ids.map(item_id => new gamedef.Item({ item_id, count: 1 })))
  add(hidden)
  add(plain, border)
  add(plain)
  // The flag tells whether something was not in the bag before, so the hidden item gives true as
  // well, although it gets no mark.
  expect(updates).toEqual([[true], [true], [false]])
  // Two calls brought something new; the third merely updated an item that was already there.
  expect(dots).toHaveLength(2)
  logIn({ items: [{ item_id: plain }, { item_id: border }] })
  expect(itemData.newGet).toEqual([plain, border])
  // The border sets a mark in both lists, and the one for avatars is a single 1 however many came.
  expect(itemData.newGetAvatar).toBe(1)
  itemData.deleteItem(new cmsg.CNotifyDeleteItem({ item_id: [plain] }))
  itemData.clearAvatarItem()
  logIn({ items: [{ item_id: border }] })
  // Deleting the plain item took its mark along. Clearing the avatar mark left the border's mark
  // in the item list.
  expect([itemData.newGet, itemData.newAvatarGet]).toEqual([[border], []])
  // Somebody else, or it ran out meanwhile.
  logIn()
  expect(itemData.newGetCount).toBe(0)
})

test('a border in use shows at once', () => {
  const used = hear(GameCore.UPDATE_ITEM_USE)
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: border, count: 1, in_use: true })])
  // The answer is the EffectId 6, not the item id 43.
  expect(GameCore.myUserData.getCurrentUsingId(ItemType.ITGameBorder)).toBe(6)
  expect(used).toMatchObject([[{ item_id: border }]])
})

test('an item is used by request, on a hero by a window, and not without enough of it', () => {
  const { itemData } = UserDataMgr
  // Replaced so that no window opens; the test just looks at the arguments.
  const showWin = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const prompt = vi.spyOn(GameCore, 'addActionInfo')
  itemData.updateItem([plain, potion].map(item_id => new gamedef.Item({ item_id, count: 2 })))
  // Drops what the login sent, so that the empty list below speaks for the two refused uses.
  socket.sent.length = 0
  itemData.handleUseItem(plain, 3)
  // Two are held and three asked for, which stops the use before anything is sent.
  expect(prompt).toHaveBeenCalledWith('石数量不足')
  itemData.handleUseItem(potion)
  expect(showWin).toHaveBeenCalledWith(WinMgr.USEITEMFORHEROWIN, WinMgr.None, potion, 1)
  // Neither the shortage nor the choice of a hero may reach the server.
  expect(socket.sent).toEqual([])
  itemData.handleUseItem(plain, 2)
  expect(socket.sent).toMatchObject([{ name: 'CReqUseItem', message: { item_id: plain, count: 2 } }])
})

test('the token for free heroes helps until it expires', () => {
  const token = (expire_time: number) => {
    logIn({ items: [{ item_id: ItemDataMgr.GODSTOKENFREE, count: 1, expire_time }] })
    return UserDataMgr.itemData.hasGodsToken
  }
  // 0 means no end. A token that expires at the current second no longer helps, so the limit
  // itself is excluded.
  expect([0, GameCore.serverTimeStamp + 1, GameCore.serverTimeStamp].map(token)).toEqual([true, true, false])
})

/*
 * Checks the item lookups against five item rows and a gold pool that are put in place once,
 * before the tests. The rows are chosen for their gaps: some lack an effect, tags or an expiry,
 * and the pool names an id that no row has. The tests only read the maps built by that single
 * init, so their order does not matter.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { gameconf } from '#schema/messages'
import { putTable, shipTables } from '#test/tables'
import { ItemDataMgr } from './ItemDataMgr'

afterAll(shipTables)

const { ITOther, ITCardHero, ITCardBuild, ITAvatarHead, ITTitle, ITCurrency } = gameconf.ItemType

beforeAll(() => {
  putTable('item', {
    ItemConf: [
      { Id: 1, Name: '宙斯体验卡', ItemType: ITCardHero, EffectId: 4, ExpireType: 1, IconId: 11 },
      { Id: 2, Name: '宙斯', ItemType: ITCardHero, EffectId: 4, Tags: [1, 3] },
      { Id: 3, Name: '恩泽', ItemType: ITCardBuild, EffectId: 4 },
      { Id: 4, Name: '碎片', ItemType: ITOther, Tags: [2, 7] },
      { Id: 5, Name: '金币', ItemType: ITCurrency },
    ],
    Dubbing: [{ typeValue: ITCardHero, desc: '神灵' }],
    ChooseGiftItemEffectConf: [{ Id: 9, ItemList: [{ Id: 1, Count: 1 }] }],
  })
  // Three empty entries bring the pool to index 3, the one that is read. Id 99 is no item and has
  // to drop out.
  putTable('cards', { DrawConfig: [{}, {}, {}, { IdList: [3, 5, 99, 2, 1, 4] }] })
  // Both tables must be there first, because init also works out goldDrawCards from the pool.
  ItemDataMgr.init()
})

test('items that grant the same thing are listed in file order; the permanent one is found behind a trial', () => {
  expect(ItemDataMgr.getitemIdsByTypeandEffect(ITCardHero, 4)).toEqual([1, 2])
  expect(ItemDataMgr.getItemForverByTypeAndEffect(ITCardHero, 4)?.Id).toBe(2)
  // Item 4 has no EffectId and is therefore filed under effect 0.
  expect(ItemDataMgr.getitemIdsByTypeandEffect(ITOther, 0)).toEqual([4])
  expect(ItemDataMgr.getItemForverByTypeAndEffect(ITCardHero, 5)).toBeNull()
})

test('an unknown item answers each question in its own way', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  expect(ItemDataMgr.hasTag(99, 1)).toBe(true)
  // The two hidden checks ask first whether the item exists; the choose and preview checks do not,
  // and answer true.
  expect(ItemDataMgr.itemIsHidden(99)).toBe(false)
  expect(ItemDataMgr.itemIsFuncHidden(99)).toBe(false)
  expect(ItemDataMgr.itemIsChooseHero(99)).toBe(true)
  expect(ItemDataMgr.itemIsPreview(99)).toBe(true)
  expect(ItemDataMgr.getItemEffectId(99)).toBe(0)
  expect(ItemDataMgr.getItemIconRes(99)).toBe('')
  expect(log).toHaveBeenCalledWith('配置错误:99')
  log.mockRestore()
})

test('tags and kinds', () => {
  // Item 4 is of no previewed type and passes by its tags alone; item 5 has neither.
  expect([1, 2, 3, 4, 5].map(id => ItemDataMgr.itemIsPreview(id))).toEqual([true, true, true, true, false])
  expect([2, 4].map(id => ItemDataMgr.itemIsHidden(id))).toEqual([true, false])
  expect([2, 4].map(id => ItemDataMgr.itemIsFuncHidden(id))).toEqual([false, true])
  expect(ItemDataMgr.getResPathByItemType(7, ITAvatarHead)).toBe('avatar/7')
  expect(ItemDataMgr.getResPathByItemType(7, ITTitle)).toBe('title/7')
  // Types without a picture folder take the id as an item id: item 1 has icon 11.
  expect(ItemDataMgr.getResPathByItemType(1, ITOther)).toBe('item/11')
  expect(ItemDataMgr.getItemReqDesc([1, 4].map(Id => ({ Id, Count: 2 })))).toBe('宙斯体验卡*2碎片*2')
})

test('the gold pool is sorted into heroes, cards and the rest', () => {
  // The order is that of the pool, not of the ids.
  expect(ItemDataMgr.goldDrawCards).toEqual([5, 4])
  // Items 2 and 1 are both heroes with effect 4, which is listed once.
  expect(ItemDataMgr.goldPoolEffects(ITCardHero)).toEqual([4])
})

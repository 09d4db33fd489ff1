/*
 * Checks the card index against a tiny item table and card table: twins of one template, the order
 * of lookups, the draw pools and card names in texts. All tests share one set-up and only read
 * from it, so they do not depend on their order.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { gameconf } from '#schema/messages'
import { putTable, shipTables } from '#test/tables'
import { CardDataMgr } from './CardDataMgr'
import { ItemDataMgr } from './ItemDataMgr'

afterAll(shipTables)

const { CTWeapon, CTMagic } = gameconf.CardType

beforeAll(() => {
  const item = (Id: number, EffectId: number) => ({ Id, Name: '', ItemType: gameconf.ItemType.ITCardBuild, EffectId })
  // Items 2 and 3 lead to the same card 1001, and the effect of item 4 is no build card.
  putTable('item', { ItemConf: [item(1, 1000), item(2, 1001), item(3, 1001), item(4, 5)] })
  // Id 1000 is a public card of template 7 and a build card of template 20, which makes the order
  // of lookup visible.
  putTable('cards', {
    Card: [{ Id: 1000, Name: '摧毁', TemplateId: 7, Suit: 4, Number: 7 }],
    BuildCardConf: [
      { Id: 1000, Name: '雷枪', TemplateId: 20, Quality: 3 },
      { Id: 91000, Name: '雷枪', TemplateId: 20, Quality: 3, IsDynamic: true },
      { Id: 1001, Name: '恩泽', TemplateId: 21, Quality: 4, ExclusiveHeroId: 4 },
    ],
    CardTemplate: [
      { Id: 7, Name: '摧毁', Type: CTMagic, Category: 1 },
      { Id: 20, Name: '雷枪', Type: CTWeapon, Category: 2 },
      { Id: 21, Name: '恩泽', Type: CTMagic, Category: 2 },
    ],
    DeckRecommend: [{ DeckId: 1, HeroId: 4, Name: '快攻', CardIds: [1000] }],
    DrawConfig: [{}, { IdList: [1, 2, 4] }, {}, { IdList: [3, 2, 1] }],
  })
  CardDataMgr.init()
  ItemDataMgr.init()
  CardDataMgr.setDrawCardData()
})

test('static and animated cards of one template', () => {
  // The methods name their class instead of using this, so map can call them unbound. Card 1001
  // has no animated twin and 5 is no card, hence the zeros.
  expect([1000, 91000, 1001, 5].map(CardDataMgr.getDynamicBuildCardId)).toEqual([91000, 91000, 0, 0])
  expect(CardDataMgr.GetBuildCardByTmplId(20)?.Id).toBe(1000)
  expect(CardDataMgr.GetBuildCardByTmplId(20, true)?.Id).toBe(91000)
})

test('a public card is asked before a build card of the same id', () => {
  expect([1000, 91000, 5].map(CardDataMgr.getCardTmplIdBy)).toEqual([7, 20, 0])
  expect([91000, 1001, 5].map(CardDataMgr.buildCardIsWeapon)).toEqual([true, false, false])
})

test('draw pools: legends first, every card of the gold pool once', () => {
  // Quality 4 puts 1001 before 1000, and item 4 drops out.
  expect(CardDataMgr.GetDrawCardAll().map(row => row.Id)).toEqual([1001, 1000])
  expect(CardDataMgr.goldDrawCards).toEqual([1001, 1000])
})

test('names of cards inside marked-up texts', () => {
  expect(CardDataMgr.getCardRichText({ tmplId: 7, suit: 4, num: 7 })).toMatch(/^ <img src='suit_4' .*'b7' .*> 摧毁$/)
  expect(CardDataMgr.getCardRichText({ tmplId: 7, suit: 1, num: 13 })).toContain("'r13'")
  expect(CardDataMgr.getCardRichText({ tmplId: 7 })).toBe('摧毁')
  // A build template shows the picture of its type where a public card shows suit and number.
  expect(CardDataMgr.getCardRichText({ tmplId: 20 })).toBe(" <img src='cardtype_5'/> 雷枪")
  expect(CardDataMgr.getCardRichText({ tmplId: 99 })).toBe('')
})

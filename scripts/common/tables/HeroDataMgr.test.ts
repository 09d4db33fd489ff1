/*
 * Sets up four heroes, three skins, a few voice lines and two filled draw pools, then checks what
 * HeroDataMgr makes of them. The tables are laid once for all tests, and setDrawCardData runs last
 * because it goes through the item index to the heroes. The last two tests connect session
 * functions of their own, which are put back at the end.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { DubType } from '#common/GameEnum'
import { connectSession, session } from '#common/session'
import { gameconf } from '#schema/messages'
import { putTable, shipTables } from '#test/tables'
import { HeroDataMgr } from './HeroDataMgr'
import { ItemDataMgr } from './ItemDataMgr'

afterAll(shipTables)

/**
 * A copy taken before a test connects its own functions, so the first ones can be restored.
 */
const before = { ...session }
afterAll(() => connectSession(before))

beforeAll(() => {
  putTable('heroes', {
    HeroCardConf: [
      { Id: 1, Name: '甲', Hp: 4, Atk: 1, Rarity: 1, Force: 2, OriginSkin: 101, AvatarHeadId: 31 },
      { Id: 2, Name: '乙', Hp: 4, Atk: 1, Quality: 4, Rarity: 2, Force: 1, MainStat: 0, GodsTokenFree: true },
      { Id: 3, Name: '丙', Hp: 4, Atk: 1, Quality: 2, Rarity: 1, Force: 2, HideInBook: true },
      { Id: 4, Name: '丁', Hp: 4, Atk: 1, Quality: 4, Rarity: 1, Force: 1, DefaultStats: [{ Stat: 2, Value: 3 }] },
    ],
    HeroCollectionConf: [{ Id: 1, Name: '雷', HeroIds: [1, 2], QuestIds: [7], page: 1 }],
  })
  putTable('hero_skin', {
    HeroSkinConf: [
      { Id: 101, Name: '原画', HeroId: 1, Quality: 1 },
      { Id: 102, Name: '夜', HeroId: 1, Quality: 3 },
      { Id: 5, Name: '晨', HeroId: 1, Quality: 1, IsDynamic: true, hasDubbing: 1 },
    ],
    Dubbing: [{ Id: 1, Name: '101_start', line: '来了' }, { Id: 2, Name: '5_spell_200007' }, { Id: 3 }],
    HeroSkinCollectionConf: [],
  })
  // The effect id is the hero: items 11 and 14 both mean hero 1, while 13 means a hero 99 that has
  // no row.
  const item = (Id: number, EffectId: number) => ({ Id, Name: '', ItemType: gameconf.ItemType.ITCardHero, EffectId })
  putTable('item', { ItemConf: [item(11, 1), item(12, 2), item(13, 99), item(14, 1)] })
  putTable('cards', { DrawConfig: [{ IdList: [11, 12, 13, 14] }, {}, {}, { IdList: [12, 11, 14, 13] }] })
  HeroDataMgr.init()
  ItemDataMgr.init()
  HeroDataMgr.setDrawCardData()
})

test('heroes stand by quality, best first, else in file order; hidden ones do not count', () => {
  // The qualities of heroes 1 to 4 are none, 4, 2 and 4; the tie between 2 and 4 keeps file order,
  // and none counts as 0.
  expect(HeroDataMgr.heroCards.map(row => row.Id)).toEqual([2, 4, 3, 1])
  // Heroes 1, 3 and 4 have rarity 1, but 3 is hidden, which leaves 2.
  expect([1, 2, 3].map(HeroDataMgr.getHeroCountByRare)).toEqual([2, 1, 0])
  expect(HeroDataMgr.getHeroIdByHeadId(31)).toBe(1)
  expect([1, 2].map(HeroDataMgr.heroCanTokenFree)).toEqual([false, true])
})

test('strength is 0, and no main attribute is none', () => {
  expect([1, 2].map(id => HeroDataMgr.isMainAttri(0, HeroDataMgr.getHeroCard(id)!))).toEqual([false, true])
  expect([4, 1, 99].map(HeroDataMgr.getHeroSpellDefault)).toEqual([3, 0, 0])
})

test('skins that can be won', () => {
  // Skin 5 has the same quality as the plain 101 but is dynamic, so it counts; 99 has no row.
  expect([101, 102, 5, 99].map(HeroDataMgr.isExitSkin)).toEqual([false, true, true, false])
  expect([1, 2].map(HeroDataMgr.isHasSkin)).toEqual([true, false])
})

test('voice lines come from the skin itself or from the first skin of its hero', () => {
  // Skin 102 has no dubbing, so the line is looked up as 101_start, after hero 1's OriginSkin.
  expect(HeroDataMgr.getStartDubBySkinId(102)?.line).toBe('来了')
  expect(HeroDataMgr.getDubBySkinIdAndType(5, DubType.spell, 200007)?.Id).toBe(2)
  // Skin 5 has dubbing of its own but no start line, and it does not fall back to 101.
  expect(HeroDataMgr.getStartDubBySkinId(5)).toBeUndefined()
})

test('draw pools', () => {
  // Items 11 and 14 both lead to hero 1, and the repeat is kept here, unlike in goldDrawCards.
  expect(HeroDataMgr.GetDrawCardByType(2)?.map(row => row.Id)).toEqual([1, 1])
  expect(HeroDataMgr.GetDrawCardAll().map(row => row.Id)).toEqual([2, 1, 1])
  expect(HeroDataMgr.goldDrawCards).toEqual([2, 1])
})

test('the book counts what the player owns', () => {
  connectSession({ hasHero: id => id === 2 })
  // Group 1 holds heroes 1 and 2, of which the session owns 2; group 9 does not exist.
  expect([1, 9].map(HeroDataMgr.getCollectionheroOwnCount)).toEqual([1, 0])
  expect(HeroDataMgr.getCollectionByHero(2)).toEqual([1])
  expect(HeroDataMgr.getQuestHeroIds(7)).toEqual([[1, 2]])
  expect(HeroDataMgr.heroBookPageData.get(1)).toEqual([1])
})

test('an unknown hero offers a restart and is shown face down; no hero offers nothing', () => {
  const restartConfirm = vi.fn()
  connectSession({ restartConfirm })
  // Id 0 stands for no hero, so no restart may be offered.
  expect(HeroDataMgr.createHeroItem(0)).toMatchObject({ Id: 0, Name: '暗置', Tags: null, MainStat: 0 })
  expect(HeroDataMgr.createHeroItem(1)).toMatchObject({ Id: 1, Name: '甲', Strength: 0, BuildCards: [] })
  expect(restartConfirm).not.toHaveBeenCalled()
  expect(HeroDataMgr.createHeroItem(99).Name).toBe('暗置')
  expect(restartConfirm).toHaveBeenCalledOnce()
})

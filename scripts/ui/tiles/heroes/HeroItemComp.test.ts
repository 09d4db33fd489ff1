/*
 * Exercises the hero tile: what it reads from tables and player data, how its marks replace each
 * other, and what is left of a hero after the tile went through the pool. Each test starts the
 * widgets with the player data it needs, then sets the tile's properties in the order that its
 * setters expect.
 */
import { expect, test } from 'vitest'
import { HeroAliveState, WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { HeroItemComp } from './HeroItemComp'

/**
 * Takes the tile from the pool, so after a return it can be the same instance again, which the
 * test of reuse relies on.
 */
function tile(): HeroItemComp {
  const made = HeroItemComp.createNode()!
  return scenes.root.addChild(made).need(HeroItemComp)
}

const thor = 13
/**
 * The last path part of each visible mark, in the order mask, used, preselected, state, badge. A
 * hidden one gives an empty text, so 'battle/select2v2/mask' reads as 'mask' only while it is
 * shown.
 */
const marks = (of: HeroItemComp) =>
  [of.mask, of.usedIcon, of.preNode, of.heroAliveState, of.newIcon].map(({ node, picture }) =>
    node.active ? picture.split('/').at(-1) : '',
  )

test('a hero shows his looks, numbers and main attribute', async () => {
  const world = await startWidgets()
  const shown = tile()
  shown.heroId = thor
  world.advance(0.1)
  const { Hp, Atk } = HeroDataMgr.getHeroCard(thor)!
  expect([shown.hero_name.text, shown.hpLabel.num, shown.attLabel.num]).toEqual(['索尔', Hp, Atk])
  expect([shown.strengthLabel.num, shown.intellectLabel.num, shown.speedLabel.num]).toEqual([6, 2, 4])
  expect(shown.strengthbg.picture).toBe('battle/hero/strenth_main')
  expect(shown.img.resName).toBe(`hero/${HeroDataMgr.getHeroCard(thor)?.OriginSkin}`)
})

test('the own hero may show what he was trained to, and the skin that he wears', async () => {
  await startWidgets({ heros: [{ hero_id: thor, skin_id: 10001001, strength: 9, intellect: 8, speed: 7 }] })
  const shown = tile()
  // Both switches come before heroId, because that setter reads them.
  shown.usePveAttri = true
  shown.enableOrginSkin = false
  shown.heroId = thor
  expect([shown.strengthLabel.num, shown.intellectLabel.num, shown.speedLabel.num]).toEqual([9, 8, 7])
  expect(shown.skinId).toBe(10001001)
})

test('a tile that is used again shows nothing of its earlier hero, and the same hero gets his picture back', async () => {
  await startWidgets()
  const shown = tile()
  let taps = 0
  shown.heroId = thor
  shown.isOwn = false
  shown.selected = true
  shown.usedInLadder = true
  shown.expiredTime = 99
  shown.setMask(true)
  shown.setWarningType(WarningType.New, true)
  // One listener without an owner and one owned by the tile: neither may survive the return.
  shown.node.on('touch-end', () => taps++)
  shown.node.on('touch-end', () => taps++, shown)
  shown.node.active = false // out of its list's view
  shown.node.scale = 0.5
  HeroItemComp.returnNode(shown.node)
  // Returned twice on purpose: the pool may hold the tile only once, so the second take below must
  // yield another one.
  HeroItemComp.returnNode(shown.node)
  const again = tile()
  expect(again).toBe(shown)
  expect(tile()).not.toBe(shown)
  again.node.emit('touch-end')
  expect([taps, again.node.active, again.node.scale]).toEqual([0, true, 1])
  expect(marks(again)).toEqual(['', '', '', '', ''])
  expect([again.info.active, again.selected, again.isNew, again.expiredTime]).toEqual([false, false, false, 0])
  // The mark was created for the earlier hero and stays in the tile, only hidden.
  expect(again.node.find('notOwned')?.active).toBe(false)
  // The skin setter skips an id it already has, so this loads a picture only if the return brought
  // the skin back to 0.
  again.heroId = thor
  expect(again.img.node.active).toBe(true)
  expect(again.img.resName).not.toBe('')
})

test('an unknown hero leaves the tile empty', async () => {
  const world = await startWidgets()
  const shown = tile()
  shown.heroId = thor
  shown.heroId = 424242
  world.advance(0.1)
  expect(world.texts()).toEqual([])
  expect(shown.img.node.active).toBe(false)
})

// Object.assign runs the setters in the order written, so 'confirmed' starts from a preselected
// tile: its sign gives way to 'select' while the mask stays.
test.each<[string, (tile: HeroItemComp) => void, string[]]>([
  ['preselected', t => Object.assign(t, { preSelected: true }), ['mask', '', 'preselect', '', '']],
  ['confirmed', t => Object.assign(t, { preSelected: true, selectedComfirm: true }), ['mask', 'select', '', '', '']],
  ['banned', t => Object.assign(t, { selectedBan: true }), ['mask', '', '', 'bg_jy', '']],
  ['free again', t => Object.assign(t, { selectedBan: true }).setAliveState(HeroAliveState.None), ['', '', '', '', '']],
  ['in the team', t => Object.assign(t, { usedInLadder: true }), ['role_mask_8', 'used_inladder', '', '', '']],
  ['not any more', t => Object.assign(t, { usedInLadder: true }, { usedInLadder: false }), ['', '', '', '', '']],
])('marks: %s', async (_, change, expected) => {
  await startWidgets()
  const shown = tile()
  shown.heroId = thor
  change(shown)
  expect(marks(shown)).toEqual(expected)
})

test.each([
  ['is valid', 9, true],
  ['has run out', -9, false],
])("the gods' token lends heroes: it %s", async (_, left, isFree) => {
  // With 9 seconds left the token ends at 1,000,009 and is valid; with -9 it ended at 999,991.
  const now = 1_000_000
  await startWidgets({ items: [{ item_id: 10061, count: 1, expire_time: now + left }] })
  GameCore.serverTimeStamp = now
  const shown = tile()
  shown.showZsl = true
  shown.heroId = [...HeroDataMgr.heroesTokenFree][0]!
  // Set last, as it weighs showZsl and the hero. The 'notOwned' node exists only once it was
  // needed, hence the fallback to false below.
  shown.isOwn = false
  expect([shown.zslNode.active, shown.node.find('notOwned')?.active ?? false]).toEqual([isFree, !isFree])
})

test('a new hero is seen when his tile scrolls into view', async () => {
  await startWidgets()
  // The cast lets a row with just these two fields pass the type.
  UserDataMgr.heroData.addHeros([{ hero_id: thor, expire_time: 0 } as never])
  const shown = tile()
  shown.heroId = thor
  shown.isNew = true
  shown.isInViewRect(true)
  UserDataMgr.heroData.updateNewGet()
  expect(UserDataMgr.heroData.isNewget(thor)).toBe(false)
})

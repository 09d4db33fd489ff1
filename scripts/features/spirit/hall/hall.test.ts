/*
 * Opens the hall in a simulated lobby with three owned spirits of two kinds. It checks the number
 * of columns on three devices, then the order of the cards, then that tab and box narrow the list
 * together.
 */
import { expect, test } from 'vitest'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { WinMgr } from '#ui/windows/WinMgr'

/** Row by row. */
const tiles = (world: World) =>
  world.need('heroSpiritMainWin/list/content').children.toSorted((a, b) => b.y - a.y || a.x - b.x)
/**
 * Writes each card as kind:id, so 3:72 is spirit 72 of kind 3, and 1:0 is kind 1 without a spirit.
 */
const shown = (world: World) =>
  tiles(world).map(tile => {
    const { heroId, spiritId } = tile.need(HeroSpiritItem)
    return `${heroId}:${spiritId}`
  })

test.each([
  { device: {}, columns: 6 },
  { device: { touch: true }, columns: 5 },
  { device: { touch: true, width: 2000 }, columns: 6 },
])('the hall has $columns columns, and tab and box narrow it down together', async ({ device, columns }) => {
  const hero_spirits = [
    { id: 71, hero_spirit_id: 3, level: 4 },
    { id: 72, hero_spirit_id: 3, level: 9 },
    { id: 73, hero_spirit_id: 7, level: 1, status: 2 },
  ]
  const { world } = await startLobby({ hero_spirits }, device)
  WinMgr.showWin(WinMgr.HeroSpiritListWin, WinMgr.Hide)
  world.advance(0.4)
  const first = tiles(world)
  expect(first.filter(({ y }) => y === first[0]!.y)).toHaveLength(columns)
  // Missing kinds stand among the owned ones, and within kind 3 level 9 comes before level 4.
  expect(shown(world).slice(0, 5)).toEqual(['1:0', '2:0', '3:72', '3:71', '4:0'])
  // Whoever taps quickly sees the last tab only.
  for (const rarity of [4, 1, 3]) world.tap(`heroSpiritMainWin/tab_${rarity}`)
  expect(shown(world)).toEqual(['3:72', '3:71', '4:0'])
  world.tap('heroSpiritMainWin/box_3')
  expect(shown(world)).toEqual(['4:0'])
  // Tapping another box replaces the first one; were both in force, nothing could be left.
  world.tap('heroSpiritMainWin/box_2')
  expect(shown(world)).toEqual(['3:72', '3:71'])
})

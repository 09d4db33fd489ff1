// Levels of the pass for diamonds, with everything that lies on the way.

import type { ItemPair } from '#common/tables'
import { UserConfMgr } from '#common/UserConfMgr'
import { label, type Node, node, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { countSelect } from '#ui/look/controls'
import { listView, section, titledDialog } from '#ui/look/frames'
import { color, commonButton, countdownDigits } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/PriceViewComp'
import priceview from '#ui/tiles/priceview.layout'
import { page } from '../../page'
import { rewardTiles } from '../../questParts'
import passes from './pass'

const season = 3
/**
 * The exp here is subtracted from a level's TotalExp below, so it has to be counted on that same
 * running scale, not from the start of level 19.
 */
const from = { level: 19, exp: 1860 }
const count = 11
/** Experience that one purchase brings at most. */
const unit = 1000

/**
 * Callers read the row at once, so a level without a row in the table for this season throws. The
 * levels used here run from 20 to 30.
 */
const levelOf = (level: number) => UserConfMgr.getBpLevelData(season, level)!

/** What the levels give together, each thing once. */
function rewards(): ItemPair[] {
  const counts = new Map<number, number>()
  // Starts after the level already held and includes the last one: from 19 with a count of 11 it
  // walks levels 20 to 30.
  for (let level = from.level + 1; level <= from.level + count; level++)
    for (const { Id, Count } of levelOf(level).Reward ?? []) counts.set(Id, (counts.get(Id) ?? 0) + Count)
  // A Map keeps the order of first insertion, so the tiles follow the order in which the levels
  // first give each thing.
  return [...counts].map(([Id, Count]) => ({ Id, Count }))
}

function rewardList(): Node {
  const list = listView(
    'rewards',
    { w: 940, h: 96, y: -8 },
    { raw: 1, itemWidth: 92, itemHeight: 92, spacingx: 12, alginHorizonCenter: true },
  )
  for (const tile of rewardTiles(rewards(), 0.78)) list.addItem(tile)
  list.resizeContent()
  return list.node
}

/**
 * The size sets the digits and also scales the wreath around them: 54 gives 1.08 and 64 gives
 * 1.28, which makes the level after the purchase stand out.
 */
function levelMark(name: string, level: number, caption: string, x: number, size: number): Node {
  const digits = countdownDigits('level', { y: 4 }, size)
  digits.num = level
  return node(
    name,
    { x, y: 212 },
    sprite('laurels', { picture: 'pass/laurels', scale: size / 50 }),
    digits,
    label('caption', { text: caption, size: 20, bold: true, color: color.text, outline: 2, y: -80 }),
  )
}

function passLevels(): Node {
  const { Price = 0, CurrencyType = 0 } = ShopDataMgr.getShopDataById(60)!
  const picker = countSelect('countSelector', { y: -120 })
  // Leaves 31 levels to pick, so that the choice ends at level 50.
  picker.max = 50 - from.level
  picker.num = count
  const price = priceview()
  const view = price.need(PriceViewComp)
  view.currencyType = CurrencyType
  // Purchases are whole, so the missing experience is rounded up. Were the TotalExp of level 30
  // 12500, then 10640 would be missing, and 11 purchases would be charged. The sum uses count, the
  // same number the picker starts with.
  view.price = Price * Math.ceil((levelOf(from.level + count).TotalExp! - from.exp) / unit)
  return titledDialog(
    'passLevels',
    { title: '购买等级', w: 1020, h: 700 },
    sprite('steps', { picture: 'pass/steps', y: 202 }),
    levelMark('now', from.level, '当前等级', -324, 54),
    levelMark('then', from.level + count, '购买后', 324, 64),
    section('way', '沿途奖励', { w: 940, x: -470, y: 66 }),
    rewardList(),
    picker,
    Object.assign(price, { y: -186, scale: 1.25 }),
    commonButton('buy', { text: '购买', w: 340, h: 76, size: 32, y: -262 }),
  ).root
}

export default [page('pass_levels', () => node('screen', { w: 1600, h: 900 }, passes[0]!.build(), passLevels()))]

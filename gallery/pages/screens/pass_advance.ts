// The advanced pass in two kinds, with the great reward of the season between them.

import { ItemDataMgr } from '#common/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables'
import { UserConfMgr } from '#common/UserConfMgr'
import { label, layout, type Node, node, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { closeButton, color, commonButton, letters, scrim, windowRoot } from '#ui/look/look'
import { page } from '../../page'
import { onGround } from '../../parts'
import { rewardTiles } from '../../questParts'

/**
 * Both the season's great reward and the levels searched for it are read with this number.
 */
const season = 3
const row = { w: 356, h: 70 }
/**
 * The tile is given a count of 1 because the real count is written at the right end of the row.
 * From the middle of the 356 wide row the tile sits at -140, the name starts at -90 and the count
 * ends at 168.
 */
function reward(pair: { Id: number; Count: number }): Node {
  const { Name } = ItemDataMgr.getItemDataById(pair.Id)!
  return node(
    Name,
    row,
    node('tile', { x: 38 - row.w / 2 }, ...rewardTiles([{ Id: pair.Id, Count: 1 }], 0.54)),
    label('name', { text: Name, size: 23, bold: true, outline: 1.5, anchorX: 0, x: 88 - row.w / 2 }),
    label('count', { text: `×${pair.Count}`, size: 23, bold: true, color: color.gold, anchorX: 1, x: row.w / 2 - 10 }),
  )
}

/**
 * The name does double duty: it names the node, and 'buySuperItem' alone brings the rich ticket
 * and the primary button. Prices are stored in hundredths, so 6800 reads ¥68 and 6850 reads ¥68.5;
 * a missing price reads ¥0.
 */
function ticket(name: string, { Name, Desc, Price = 0, ShowItemPack = [] }: ShopItemConfRow, x: number): Node {
  const rich = name === 'buySuperItem'
  return sprite(
    name,
    { picture: rich ? 'pass/ticket_rich' : 'pass/ticket', x, y: -18 },
    label('name', { text: Name, ...letters, size: 42, y: 170 }),
    label('desc', { text: Desc, size: 19, color: color.text, outline: 1.5, y: 128 }),
    layout('rewardContent', { dir: 'column', gapY: 0, anchorY: 1, y: 104 }, ...ShowItemPack.map(reward)),
    commonButton('buyBtn', {
      text: `¥${Price / 100}`,
      kind: rich ? 'primary' : 'second',
      w: 316,
      h: 84,
      size: 38,
      y: -264,
    }),
  ).node
}

/** Who buys the pass still has to reach it. */
function levelOf(itemId: number): number {
  let level = 1
  // Climbs from level 1 and stops at the first whose AdvanceReward holds the item: if levels 1 and
  // 2 lack it and 3 has it, the result is 3. Levels without such a reward are passed over. The
  // item must occur somewhere on the season's track, for that is the one thing that ends the
  // search.
  while (!UserConfMgr.getBpLevelData(season, level)!.AdvanceReward?.some(({ Id }) => Id === itemId)) level++
  return level
}

function passAdvance(): Node {
  // The season has to name a real item, since the fallback of 0 goes straight into the item
  // lookup. The item's Name also completes the path of the god's picture, so the two must agree.
  const { bigestReward = 0 } = UserConfMgr.getBpSeasonData(season)!
  const { Name } = ItemDataMgr.getItemDataById(bigestReward)!
  // The scrim comes first and the tickets after the god. They stand 500 to either side of the
  // middle, and the god, 636 wide once scaled, fills the space between.
  return windowRoot(
    'passAdvance',
    { w: 1600, h: 900 },
    scrim(),
    sprite('dawn', { picture: 'pass/dawn' }),
    sprite('god', { picture: `god/${Name}`, w: 600, h: 800, scale: 1.06, y: 2 }),
    sprite('clouds', { picture: 'pass/dawn_clouds', y: -322 }),
    label('caption', {
      text: `赛季典藏 · ${levelOf(bigestReward)}级领取`,
      size: 24,
      bold: true,
      color: color.gold,
      outline: 2.5,
      y: -236,
    }),
    label('name', { text: Name, ...letters, size: 56, outline: 4, y: -290 }),
    ticket('buyItem', ShopDataMgr.getShopDataById(62)!, -500),
    ticket('buySuperItem', ShopDataMgr.getShopDataById(63)!, 500),
    closeButton({ x: 748, y: 398 }),
  )
}

export default [page('pass_advance', () => onGround('popup/bg_battlepass', passAdvance()))]

/*
 * Builds the window with the two offers of the pass, one card at each side of the great reward.
 * Both cards come from `ticket`, which changes only picture and button for the richer one and
 * gives each its maker of reward rows. They hold no goods yet: BattlepassBuyAdvanceWin assigns the
 * shop rows when it redraws, and a card without a row is hidden.
 */
import type { ItemPair } from '#common/tables/rows'
import { label, layout, type Node, node, sprite } from '#engine'
import { BattleBigRewardComp } from '#features/battlepass/window/BattleBigRewardComp'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { closeButton, color, commonButton, letters, scrim, windowRoot } from '#ui/look/look'
import { BattlepassBuyAdvanceWin } from './BattlepassBuyAdvanceWin'
import { BuyAdvanceItem } from './BuyAdvanceItem'

/**
 * Positions count from the middle of a row 356 wide, whose left end is at -178: the tile is
 * centred at -140, the name starts at -90, and the count ends at 168.
 */
function reward({ Id, Count }: ItemPair, name: string): Node {
  const row = { w: 356, h: 70 }
  const tile = rewardTiles('tile', { size: 0.54, x: 38 - row.w / 2 })
  // The tile is given a count of 1, as the true number has its own label at the end of the row.
  tile.show([{ Id, Count: 1 }])
  return node(
    'reward',
    row,
    tile,
    label('name', { text: name, size: 23, bold: true, outline: 1.5, anchorX: 0, x: 88 - row.w / 2 }),
    label('count', { text: `×${Count}`, size: 23, bold: true, color: color.gold, anchorX: 1, x: row.w / 2 - 10 }),
  )
}

function ticket(name: string, isRich: boolean, x: number): BuyAdvanceItem {
  const itemName = label('name', { ...letters, size: 42, y: 176 })
  const desc = label('desc', { size: 19, color: color.text, outline: 1.5, y: 137 })
  // Anchored at its top, so the rows begin at 104 and further ones are added downwards, towards
  // the button.
  const rewardContent = layout('rewards', { dir: 'column', anchorY: 1, y: 104 })
  const kind = isRich ? 'primary' : 'second'
  const buyBtn = commonButton('buy', { kind, w: 316, h: 84, size: 38, y: -264 })
  const picture = isRich ? 'pass/ticket_rich' : 'pass/ticket'
  const root = sprite(name, { picture, x, y: -18 }, itemName, desc, rewardContent, buyBtn).node
  const made = root.add(BuyAdvanceItem, { itemName, desc, rewardContent, buyBtn })
  // Done before the card is returned, and so before any row can reach `updateView`, which needs
  // it.
  made.makeReward = reward
  buyBtn.node.on('click', made.clickBuy, made)
  return made
}

export default () => {
  const superRare = node('light', { y: 40 })
  const god = sprite('god', { w: 600, h: 800, scale: 1.06, y: 2 })
  const caption = label('caption', { size: 24, bold: true, color: color.gold, outline: 2.5, y: -236 })
  const itemName = label('name', { ...letters, size: 56, outline: 4, y: -290 })
  const clouds = sprite('clouds', { picture: 'pass/dawn_clouds', y: -402 })
  const showcase = node('showcase', {}, superRare, god, clouds, caption, itemName)
  // Picture, name, caption and light are empty here; the window's `redraw` has this component fill
  // them through `setData`.
  const rewardBg = showcase.add(BattleBigRewardComp, { runtimeBg: god, itemName, caption, superRare })
  const buyItem = ticket('buyItem', false, -500)
  const buySuperItem = ticket('buySuperItem', true, 500)
  const close = closeButton({ x: 748, y: 398 })
  const dawn = sprite('dawn', { picture: 'pass/dawn' })
  // The pass has texts where this window has its close button.
  const night = sprite('night', { picture: 'kit/scrim', w: 3200, h: 1800 })
  const size = { w: 1600, h: 900 }
  // From back to front: the dark layers and the dawn, then the showcase and the cards, and the
  // close button last, so that nothing covers it.
  const root = windowRoot('bpBuyAdvanceWin', size, scrim(), night, dawn, rewardBg, buyItem, buySuperItem, close)
  const window = root.add(BattlepassBuyAdvanceWin, { rewardBg, buyItem, buySuperItem })
  close.node.on('click', window.onClose, window)
  return root
}

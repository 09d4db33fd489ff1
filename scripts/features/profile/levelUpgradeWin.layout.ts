/*
 * Builds the window for a gained level: one strip names what opens and holds two rows of gifts,
 * and the shared celebration sets it beside the signs for level and VIP. The nodes are handed to
 * LevelUpgradeWin as fields, and a touch that ends on back closes it.
 */
import { label, layout, opacity, sprite } from '#engine'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { rewardStrip } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { celebration } from './celebration.pieces'
import { LevelUpgradeWin } from './LevelUpgradeWin'

/** Gifts of one kind, between the place where they wait and the way there. */
function giftRow(name: string) {
  const place = label('place', { size: 32, bold: true, color: color.gold, outline: 4 })
  const items = rewardStrip('items', { scale: 1 })
  const claim = commonButton('claim', { text: '去领取', w: 190, h: 84, size: 34 }).node
  return { place, items, claim, row: layout(name, { gapX: 20 }, place, items, claim).node }
}

export default () => {
  const level = opacity('level', { y: 30 }).node
  const vip = sprite('vip', { w: 210, h: 84, y: 46, active: false }).node
  // One level can open several things at once, so the line shrinks to stay within 1500.
  const opens = label('opens', { size: 24, bold: true, color: color.ice, outline: 3, y: -27, w: 1500, fit: 'shrink' })
  // The same order as the gifts of levelNews, whose first kind leads to the quests and whose
  // second leads to the newcomers' window.
  const gifts = [giftRow('levelGifts'), giftRow('newcomerGifts')]
  const rows = layout('gifts', { gapX: 70, scale: 0.66, y: -89 }, ...gifts.map(({ row }) => row))
  // What shines through from behind would mix with the words.
  const news = across(sprite('news', { picture: 'kit/toast', w: 2200, anchorY: 1, y: -193 }, opens, rows)).node
  const { root, back, headline, spine, hint } = celebration('levelUpgradeWin', news, level, vip)
  const window = root.add(LevelUpgradeWin, {
    level: level.add(NumLabel),
    vip: vip.add(RuntimeImg),
    spine,
    headline,
    news,
    opens,
    gifts,
    hint: hint.node,
  })
  back.on('touch-end', window.onClose, window)
  return root
}

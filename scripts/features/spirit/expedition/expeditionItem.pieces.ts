/*
 * Builds one expedition row and ties it to its SpiritExpeditionItem. The parts are made first,
 * then laid under one root sprite, then handed to the component as its fields, and the three click
 * handlers come last because they need the finished item. Name, content and status get no text
 * here, and ship and front get no picture.
 */
import { Button, label, layout, richText, sprite } from '#engine'
import { color, commonButton, gilded, roundButton } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SpiritExpeditionItem } from './SpiritExpeditionItem'

const left = -484
const button = { w: 216, h: 66, x: 386, y: -64 }

/** The expedition of one place; they lie below each other. */
export function expeditionItem(pos: number): SpiritExpeditionItem {
  const nameLabel = label('name', { ...gilded, size: 34, outline: 3, anchorX: 0, x: left, y: 62 })
  const words = { size: 18, color: color.ice, align: 'left', w: 350 } as const
  const contentLabel = label('content', { ...words, anchorX: 0, anchorY: 1, x: left, y: 33 })
  const statuText = richText('status', { size: 21, anchorX: 0, x: left, y: -46 })
  const way = sprite('way', { picture: 'kit/bar', w: 250, h: 16, anchorX: 0, x: left, y: -76 }).node
  // The gold bar lies inside the way: it starts at 2 and is 246 wide, which leaves 2 of the 250
  // free at the right end as well.
  const wayDone = sprite('done', { picture: 'kit/bar_gold', fill: 'x', w: 246, h: 12, anchorX: 0, x: 2 })
  way.addChild(wayDone.node)
  const rewardContainer = layout('rewards', { gapX: 14, anchorX: 1, x: 494, y: 46, scale: 0.68 })
  // The overrides follow the spread, or button would win. Both buttons end at the same right edge:
  // 414 + 80 and 386 + 108 are both 494.
  const speedUpBtn = commonButton('speedUp', { text: '加速', kind: 'special', ...button, w: 160, x: 414 })
  const confirmBtn = commonButton('confirm', button)
  confirmBtn.offColor = color.gold
  confirmBtn.node.need(Button).pictures = ['', '', '']
  const refresh = roundButton('refresh', 'cycle', { w: rounded(56), x: 240, y: -64 }).node
  const iconFinish = sprite('finished', { picture: 'kit/done', x: 386, y: -64 }).node
  const ship = sprite('ship', { w: 330, h: 242, x: 36, y: -4 })
  const front = sprite('front')
  // pos counts from 1, so the rows lie at 218, -32 and -282.
  const root = sprite(
    `expedition_${pos}`,
    { y: 468 - pos * 250 },
    ship,
    front,
    nameLabel,
    contentLabel,
    statuText,
    way,
    rewardContainer,
    speedUpBtn,
    confirmBtn,
    refresh,
    iconFinish,
  ).node
  const item = root.add(SpiritExpeditionItem, {
    bgImg: root.add(RuntimeImg),
    ship,
    front,
    nameLabel,
    contentLabel,
    rewardContainer,
    iconFinish,
    statuText,
    way,
    wayDone,
    speedUpBtn,
    confirmBtn,
    refreshNode: refresh,
  })
  confirmBtn.node.on('click', item.clickConfirm, item)
  speedUpBtn.node.on('click', item.clickSpeedup, item)
  refresh.on('click', item.clickRefresh, item)
  return item
}

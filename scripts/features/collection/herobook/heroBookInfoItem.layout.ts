/*
 * Builds the prefab of one head in the ring and hands its parts to HeroBookInfoItem. The highlight
 * starts inactive and is 96 wide against the 84 of the head, so it shows as a rim of 6 on each
 * side.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroBookInfoItem } from './HeroBookInfoItem'

export default () => {
  // The longest names have one line, also in the larger letters of phones.
  const w = GameCore.isNative ? 120 : 96
  const selectedNode = sprite('selected', { picture: 'kit/chip_ready', w: 96, h: 96, y: 10, active: false }).node
  const head = sprite('head', { w: 84, h: 84, y: 10 }).node
  const text = { size: 16, bold: true, outline: 2, w, align: 'center', fit: 'shrink', y: -46 } as const
  const nameText = label('name', text)
  const root = node('heroBookInfoItem', { w: w + 4, h: 120 }, selectedNode, head, nameText)
  root.add(Button, { zoom: 0.96 })
  root.add(HeroBookInfoItem, { headImg: head.add(RuntimeImg), nameText, selectedNode })
  return root
}

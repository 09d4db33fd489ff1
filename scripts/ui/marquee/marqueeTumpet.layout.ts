/*
 * Builds the line for a player's call from sign, name and text window. The width of 400 is only a
 * start: init of MarqueeTrumpetInfoItem sets the window's place and width by the name.
 */
import { label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { MarqueeTrumpetInfoItem } from './MarqueeTrumpetInfoItem'
import { marqueeSign, marqueeText } from './marqueeText.pieces'

export default () => {
  const { mask, content } = marqueeText(400)
  const nickName = label('name', { size: 20, bold: true, color: color.gold, outline: 2, anchorX: 0, x: -236 })
  const root = sprite(
    'marqueeTumpet',
    { picture: 'kit/chip', w: 600, h: 46 },
    marqueeSign('laba', -266),
    nickName,
    mask,
  ).node
  root.add(MarqueeTrumpetInfoItem, { mask, content, nickName })
  return root
}

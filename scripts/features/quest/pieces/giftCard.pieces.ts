/*
 * Builds a gift card from a picture, a title, a row of reward tiles and a hint, then adds a
 * component of the class given as `kind`, which receives these parts as its fields. A click on the
 * root goes to that component's clickGetReward.
 */
import { Button, label, type NodeProps, node, sprite } from '#engine'
import { letters } from '#ui/look/look'
import { GiftCard } from './GiftCard'
import { rewardTiles } from './questRow.pieces'

export function giftCard<Card extends GiftCard = GiftCard>(
  name: string,
  { w = 430, h = 236, ...props }: NodeProps = {},
  kind = GiftCard as new () => Card,
): Card {
  // Offsets count from the middle of the card: at height 236 the title is at 82, the hint at -86.
  const title = label('title', { ...letters, size: 26, y: h / 2 - 36 })
  const effNode = sprite('glow', { picture: 'gifts/glow', w: w + 58, h: h + 58 }).node
  const bg = sprite('bg', { picture: 'gifts/day', w, h })
  const layoutItem = rewardTiles('rewards', { gapX: 16, size: 0.96, y: -2 })
  const labStatus = label('hint', { size: 19, bold: true, outline: 2, y: 32 - h / 2 })
  const mask = sprite('mask', { picture: 'gifts/taken', w, h }).node
  const canGet = sprite('canGet', { picture: 'kit/dot', x: w / 2 - 8, y: h / 2 - 8 }).node
  const root = node(name, { w, h, ...props }, effNode, bg, layoutItem, mask, title, labStatus, canGet)
  root.add(Button)
  const card = root.add<GiftCard>(kind, { title, effNode, bg, layoutItem, labStatus, mask, canGet }) as Card
  root.on('click', card.clickGetReward, card)
  return card
}

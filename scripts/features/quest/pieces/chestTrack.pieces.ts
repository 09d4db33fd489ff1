import { Button, label, type NodeProps, node, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { ActSevenScoreItem } from './ActSevenScoreItem'
import { ChestTrack } from './ChestTrack'
import { QuestChest } from './QuestChest'
import { Way } from './Way'

interface TrackLook extends NodeProps {
  /** With the final one, which is not made here. */
  chests: number
  /** How long the way to the first chest is, and how long it is between two. */
  first: number
  bar: number
  tile: number
}

export function questChest<Chest extends QuestChest = QuestChest>(
  name: string,
  { w = 100, ...props }: NodeProps = {},
  kind = QuestChest as new () => Chest,
): Chest {
  const eff = sprite('effect', { picture: 'base/baseui/bg_reward2', w: w * 1.95, h: w * 1.95 }).node
  const itemComp = item().need(ItemComp)
  itemComp.node.scale = w / itemComp.node.width
  itemComp.seenAt = itemComp.node.scale
  const dot = sprite('dot', { picture: 'kit/dot', x: w * 0.46, y: w * 0.46 }).node
  const lbScore = label('score', { size: 24, bold: true, outline: 2.5, y: -w * 0.7 })
  const root = node(name, { w, h: w, ...props }, eff, itemComp, dot, lbScore)
  root.add(Button)
  const chest = root.add<QuestChest>(kind, { eff, itemComp, dot, lbScore }) as Chest
  root.on('click', chest.claim, chest)
  return chest
}

function way(w: number, x: number): Way {
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 6, anchorX: 0, x: 4 })
  return sprite('progress', { picture: 'kit/bar', w, h: 14, anchorX: 0, x }, fill).node.add(Way, { fill })
}

/** A chest with the way to the next one. */
export function trackChest(name: string, bar: number, props: NodeProps): ActSevenScoreItem {
  const item = questChest(name, props, ActSevenScoreItem)
  item.progress = way(bar, item.node.width / 2)
  item.node.addChild(item.progress.node, 0)
  return item
}

/** It begins at its place and goes to the right. */
export function chestTrack(name: string, { chests, first, bar, tile, ...props }: TrackLook): ChestTrack {
  const start = way(first, 0)
  const items = Array.from({ length: chests - 1 }, (_, i) =>
    trackChest(`chest${i + 1}`, bar, { w: tile, x: first + i * (bar + tile) + tile / 2 }),
  )
  return node(name, props, start, ...items).add(ChestTrack, { bar: start, chests: items })
}

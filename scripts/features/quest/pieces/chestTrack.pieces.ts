import { Button, label, type NodeProps, node, sprite } from '#engine'
import { patience } from '#ui/controls/sendOnce'
import { ChestTrack } from './ChestTrack'
import { QuestChest } from './QuestChest'
import { rewardTiles } from './questRow.pieces'

interface TrackLook extends NodeProps {
  /** With the final one, which is not made here. */
  chests: number
  /** How long the way to the first chest is, and how long it is between two. */
  first: number
  bar: number
  tile: number
}

export function questChest(name: string, { w = 100, ...props }: NodeProps = {}): QuestChest {
  const effect = sprite('effect', { picture: 'base/baseui/bg_reward2', w: w * 1.95, h: w * 1.95 }).node
  const rewards = rewardTiles('rewards', { size: w / 118 })
  const dot = sprite('dot', { picture: 'kit/dot', x: w * 0.46, y: w * 0.46 }).node
  const score = label('score', { size: 24, bold: true, outline: 2.5, y: -w * 0.7 })
  const root = node(name, { w, h: w, ...props }, effect, rewards, dot, score)
  root.add(Button, { pause: patience })
  const chest = root.add(QuestChest, { effect, rewards, dot, score })
  root.on('click', chest.claim, chest)
  return chest
}

/** It begins at its place and goes to the right. */
export function chestTrack(name: string, { chests, first, bar, tile, ...props }: TrackLook): ChestTrack {
  const steps = Array.from({ length: chests }, (_, i) => {
    const length = i ? bar : first
    const end = first + i * (bar + tile)
    const fill = sprite('fill', { picture: 'kit/bar_gold', h: 6, anchorX: 0, x: 4 })
    const way = sprite('progress', { picture: 'kit/bar', w: length, h: 14, anchorX: 0, x: end - length }, fill)
    const chest = i < chests - 1 ? questChest(`chest${i + 1}`, { w: tile, x: end + tile / 2 }) : null
    return { length, fill, way, chest }
  })
  const ways = steps.map(({ way }) => way)
  return node(name, props, ...ways, ...steps.map(({ chest }) => chest)).add(ChestTrack, { steps })
}

/*
 * Builds a horizontal row of quest rewards; the fill lies inside the track and both are anchored
 * at their left edge, so a wider fill grows to the right from one fixed start.
 */
import { node, sprite } from '#engine'
import { QuestRewards } from '#features/quest/rewards/QuestRewards'

/** What a collection brings, from left to right. */
export function collectionChests(x: number, y: number): QuestRewards {
  const ground = sprite('ground', { picture: 'kit/tip', h: 124, y: -9 }).node
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 10, anchorX: 0 }).node
  const track = sprite('track', { picture: 'kit/bar', h: 16, anchorX: 0 }, fill).node
  return node('chests', { x, y }, ground, track).add(QuestRewards, { isVertical: false, track, fill, ground })
}

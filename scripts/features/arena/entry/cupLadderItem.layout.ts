/*
 * Builds one row of the cup ladder, with the cup on the left, name and condition beside it and
 * rewards on the right, and hands these parts to CupLadderItem to fill.
 */
import { label, sprite } from '#engine'
import { rewardStrip } from '#ui/look/frames'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CupLadderItem } from './CupLadderItem'

/**
 * The cup is 72 wide around -124, so the texts start at its right edge: -124 + 36 = -88.
 */
const left = -88

export default () => {
  const cup = sprite('cup', { w: 72, h: 72, x: -124 }).node
  const cupName = label('name', { ...gilded, size: 20, outline: 2, anchorX: 0, x: left, y: 15 })
  const conditionLabel = label('condition', { size: 16, color: color.label, anchorX: 0, x: left, y: -17 })
  const rewards = rewardStrip('rewards', { anchorX: 1, x: 152, scale: 0.35 })
  const bg = sprite('cupLadderItem', { w: 322, h: 92 }, cup, cupName, conditionLabel, rewards)
  bg.node.add(CupLadderItem, { bg, cupImg: cup.add(RuntimeImg), cupName, conditionLabel, rewards })
  return bg.node
}

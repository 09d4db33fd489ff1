/*
 * Builds one row of the arena rewards, with cup, name, condition and a button-like chip, and hands
 * these parts to ArenaRewardItemComp. Every call makes a new tree, so a caller may move or rewire
 * its own row.
 */
import { Button, label, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ArenaRewardItemComp } from './ArenaRewardItemComp'

export default () => {
  const cup = sprite('cup', { w: 92, h: 92, x: -330 }).node
  const cupName = label('name', { ...gilded, size: 26, outline: 2, anchorX: 0, x: -266, y: 18 })
  const conditionLabel = label('condition', { size: 19, color: color.ice, anchorX: 0, x: -266, y: -20 })
  const btnLabel = label('text', { size: 21, bold: true })
  const btnNode = sprite('button', { picture: 'kit/chip', w: 150, h: 46, x: 290 }, btnLabel).node
  const root = sprite('arenaRewardItem', { w: 770, h: 108 }, cup, cupName, conditionLabel, btnNode).node
  // The click belongs to the whole row; the chip is a plain sprite with a label.
  root.add(Button, { zoom: 0.98 })
  root.add(ArenaRewardItemComp, { cupImg: cup.add(RuntimeImg), cupName, conditionLabel, btnLabel, btnNode })
  return root
}

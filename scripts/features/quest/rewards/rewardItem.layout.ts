/*
 * Makes the chest widget of a quest: each call builds a new node, adds the RewardItemComp that
 * draws its state, and sends clicks to `getReward`. It shows no quest until the caller sets
 * `questId`.
 */
import { Button, label, sprite } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { RewardItemComp } from './RewardItemComp'

export default () => {
  const rewardIcon = sprite('chest', { picture: 'base/baseui/reward', w: 64, h: 64, y: 8 })
  const opened = sprite('opened', { picture: 'kit/check_mark', w: 34, h: 34, x: 26, y: 30, active: false }).node
  const scoreLabel = label('count', { size: 17, bold: true, outline: 2, w: 94, align: 'center', fit: 'shrink', y: -36 })
  // Must be a sprite: no `ground` is passed, so the component changes the picture on its own node.
  const root = sprite(
    'rewardItem',
    { picture: 'base/baseui/bg_reward', w: 101, h: 101 },
    rewardIcon,
    opened,
    scoreLabel,
  ).node
  root.add(Button, { pause: doubleTapSeconds })
  const box = root.add(RewardItemComp, { rewardIcon, bg_rewarded: opened, scoreLabel })
  root.on('click', box.getReward, box)
  return root
}

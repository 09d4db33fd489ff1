import { Button, label, node, sprite } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { SigninRewardItemComp } from './SigninRewardItemComp'

/** What a chest is drawn for. */
const chestSize = 64
/** The way to the chests is drawn shorter than it is; they are not smaller for that. */
const scale = 7 / 6

export default () => {
  const phase = sprite('phase')
  const ground = sprite('ground', { w: 166, h: 166, x: 88, y: 12 })
  const rewardIcon = sprite('chest', { w: chestSize, h: chestSize, scale: 96 / chestSize, x: 88, y: 8 })
  const bg_rewarded = sprite('opened', { picture: 'kit/done', w: 40, h: 40, x: 88, y: 10 }).node
  const scoreLabel = label('label', { size: 17, bold: true, outline: 2, x: 88, y: -50 })
  const root = node('signinRewardItem', { w: 200, h: 116, scale }, phase, ground, rewardIcon, bg_rewarded, scoreLabel)
  root.add(Button, { pause: doubleTapSeconds })
  const box = root.add(SigninRewardItemComp, { ground, rewardIcon, bg_rewarded, scoreLabel, phase })
  root.on('click', box.getReward, box)
  return root
}

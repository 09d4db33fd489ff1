/*
 * Builds the reward window: a dark shade over the whole screen and a panel held at the left, with
 * tabs, list and close button. Two clips move it, enter from the left while it fades in, and exit
 * the same way back.
 */
import { Align, Blocker, Clips, clip, label, node, opacity, sprite, track } from '#engine'
import { hold, listView, tabStrip } from '#ui/look/frames'
import { closeButton, color, panel, titlePlate } from '#ui/look/look'
import { RankRewardWin } from './RankRewardWin'
import { rewardWidth } from './rankRewardItem.layout'

const size = { w: 768, h: 788 }
const place = { x: -392, y: -44 }

export default () => {
  const tabGroup = tabStrip('ladders', { w: 222, h: 58, across: true, x: -123, y: 350 })
  // Horns and feathers reach over the first row.
  const ctrl = listView('rewards', { w: rewardWidth, h: 632, y: -29 }, { spacingy: 8, headroom: 20 })
  const close = closeButton({ x: 374, y: 384 })
  const box = panel(
    'panel',
    size,
    titlePlate('排行奖励', { w: 380, y: 390 }).plate,
    tabGroup,
    ctrl,
    label('note', { text: '赛季结束后，奖励通过邮件发放', size: 18, color: color.label, y: -366 }),
    close,
  ).node
  // A node of its own for the movement. The clips write its x from -768 to 0, while the resting
  // position stays untouched in the place node around it.
  const sliding = node('sliding', {}, box)
  const held = hold('left', node('place', place, sliding))
  // Only what lies below the panel gets dark.
  const shade = sprite('shade', { picture: 'rank/shade', w: 2000, h: 900 })
  shade.node.add(Blocker)
  const body = opacity('body', {}, shade, held)
  const root = node('rankRewardWin', {}, body)
  for (const part of [root, body.node, shade.node]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  // The fade takes 0.16 seconds and the slide 0.24, so the panel is fully visible before it comes
  // to rest.
  const enter = clip(track(sliding, 'x', [0, -size.w], [0.24, 0, 'sineOut']), track(body, 'value', [0, 0], [0.16, 255]))
  const exit = clip(track(sliding, 'x', [0, 0], [0.16, -size.w]), track(body, 'value', [0, 255], [0.16, 0]))
  root.add(Clips, { clips: { enter, exit }, first: 'enter', auto: true })
  const window = root.add(RankRewardWin, { tabGroup, ctrl })
  // Can only be tied here, since the window exists once it is added to the root.
  close.node.on('click', window.onClose, window)
  return root
}

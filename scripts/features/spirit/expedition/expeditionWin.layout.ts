/*
 * Composes the full-screen window of the expeditions: the land at the back, a standing figure and
 * clouds held to the left, three expedition rows held to the right. The rows come from
 * expeditionItem and are passed to ExpeditionWin one by one as well as in their container.
 */
import { node, sprite } from '#engine'
import { cover, framed, fullScreen, hang, hold } from '#ui/look/frames'
import { atFoot, sink, standing } from '#ui/look/higher'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { ExpeditionWin } from './ExpeditionWin'
import { expeditionItem } from './expeditionItem.pieces'

export default () => {
  const land = sprite('land', { picture: 'profile/land_egypt', w: 2460, h: 1107, x: -148, y: -37 }).node
  land.add(Cover)
  const ground = node('ground', {}, land)
  const bgImg = sprite('master', { w: 660, h: 880, y: -54 }).node.add(RuntimeImg)
  const [expeditionComp1, expeditionComp2, expeditionComp3] = [expeditionItem(1), expeditionItem(2), expeditionItem(3)]
  // The shares are 1/6, 3/6 and 5/6, the middles of three equal parts.
  const quests = [expeditionComp1, expeditionComp2, expeditionComp3].map((quest, i) => sink(quest, (2 * i + 1) / 6))
  const questContainer = node('quests', { x: 256 }, ...quests)
  const frame = fullScreen(
    'expeditionWin',
    '英灵远征',
    hold('left', standing('stand', -540, [bgImg])),
    hold('left', atFoot(sprite('clouds', { picture: 'profile/clouds_egypt', x: 0, y: -356, scaleX: 1.5 }))),
    hold('right', questContainer),
  )
  // Index 0 puts the land before everything the frame already holds, so that it is drawn behind.
  frame.root.addChild(ground, 0)
  cover(frame, ground)
  return framed(hang(frame), ExpeditionWin, {
    bgImg,
    questContainer,
    expeditionComp1,
    expeditionComp2,
    expeditionComp3,
  })
}

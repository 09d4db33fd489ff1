/*
 * Builds the window in which two heroes speak, with pictures and names left empty for
 * GuideDialogWin to fill. The line itself is fixed here.
 */
import { label, node, sprite } from '#engine'
import { across } from '#ui/look/higher'
import { gilded, scrim, titlePlate, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuideDialogWin } from './GuideDialogWin'

/**
 * Shared by pictures and name plates, so each name stays under its hero. The pictures are 720 wide
 * and overlap by 84 in the middle, from -42 to 42.
 */
const places = [-318, 318]

export default () => {
  const [avatar1Img, avatar2Img] = places.map((x, i) =>
    sprite(`avatar${i + 1}Img`, { w: 720, h: 960, x, y: -76 }).node.add(RuntimeImg),
  )
  const [first, second] = places.map(x => titlePlate('', { w: 240, x, y: -222 }))
  const contentLabel = label('contentLabel', { text: '哪吒，我们来了', ...gilded, size: 76, outline: 4, y: -336 })
  const back = scrim()
  const root = windowRoot(
    'guideDialogWin',
    {},
    back,
    sprite('arrival', { picture: 'guide/arrival' }),
    node('friends', {}, avatar1Img!, avatar2Img!),
    across(sprite('band', { picture: 'guide/band', y: -410 })),
    first!.plate,
    second!.plate,
    contentLabel,
  )
  const window = root.add(GuideDialogWin, {
    avatar1Img: avatar1Img!,
    avatar2Img: avatar2Img!,
    name1Label: first!.words,
    name2Label: second!.words,
    contentLabel,
  })
  // The scrim is the only way to close from here; there is no button.
  back.node.on('touch-end', window.onClose, window)
  return root
}

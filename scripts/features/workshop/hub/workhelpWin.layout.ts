/*
 * Builds the help dialog: one picture in a titled frame, handed to WorkHelpWin as its RuntimeImg.
 */
import { sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WorkHelpWin } from './WorkHelpWin'

export default () => {
  const picture = sprite('picture', { y: -10 }).node.add(RuntimeImg)
  return framed(titledDialog('workhelpWin', { title: '系统说明', w: 1020, h: 640 }, picture), WorkHelpWin, { picture })
}

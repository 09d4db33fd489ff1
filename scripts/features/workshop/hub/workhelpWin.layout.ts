import { sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WorkHelpWin } from './WorkHelpWin'

export default () => {
  const picture = sprite('picture', { y: -14 }).node.add(RuntimeImg)
  return framed(titledDialog('workhelpWin', { title: '系统说明', w: 1240, h: 760 }, picture), WorkHelpWin, { picture })
}

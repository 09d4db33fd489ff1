/*
 * Takes its title, winners' row and continue button from `campParts` and gives CampZszbWin the
 * title picture and the row.
 */
import { CampZszbWin } from '#battle/windows/result/CampZszbWin'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { windowRoot } from '../../common/_look'
import { campParts } from './campWin'

export default () => {
  const { ground, title, userContent, go, body } = campParts()
  const root = windowRoot('campZszbWin', {}, ground, ...body)
  const window = root.add(CampZszbWin, { titleIcon: title.add(RuntimeImg), userContent })
  go.node.on('click', window.onClose, window)
  return root
}

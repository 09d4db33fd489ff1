import { CampZszbWin } from '#battle/windows/result/CampZszbWin'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { scrim, windowRoot } from '../../common/_look'
import { campParts } from './campWin'

export default () => {
  const { title, userContent, go } = campParts()
  const root = windowRoot('campZszbWin', {}, scrim(), title, userContent, go)
  const window = root.add(CampZszbWin, { titleIcon: title.add(RuntimeImg), userContent })
  go.node.on('click', window.onClose, window)
  return root
}

/*
 * Builds the campZszbWin window from the shared camp parts as they come, without a camp sign, and
 * closes it on the continue button.
 */
import { windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CampZszbWin } from './CampZszbWin'
import { campParts } from './campWin.layout'

export default () => {
  const { ground, title, userContent, go, body } = campParts()
  const root = windowRoot('campZszbWin', {}, ground, ...body)
  const window = root.add(CampZszbWin, { titleIcon: title.add(RuntimeImg), userContent })
  go.node.on('click', window.onClose, window)
  return root
}

/*
 * Builds a view tab as a toggle with a selection mark, a title and a red point. The title starts
 * in the colour of the unchecked state, and the toggle event keeps it in step afterwards.
 */
import { GameCore } from '#core/GameCore'
import { label, sprite, toggle } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { SelectChatTabItem } from './SelectChatTabItem'

const size = { w: 140, h: 48 }

export default () => {
  const mark = sprite('selected', { ...size, picture: 'kit/tab_selected' }).node
  const title = label('title', { font: GameCore.getGameFont(), size: 22, color: 0xc2dcff })
  const root = toggle('selectChatTabItem', { ...size, picture: 'kit/tab_off', zoom: 1, mark }, mark, title).node
  root.on('toggle', ({ checked }) => {
    title.color = checked ? 0xffffff : 0xc2dcff
  })
  // Puts the point 5 inside the upper right corner, at 65 and 19.
  const redPoint = root.add(WarningComponent, { offsetx: size.w / 2 - 5, offsety: size.h / 2 - 5 })
  root.add(SelectChatTabItem, { label: title, redPoint })
  return root
}

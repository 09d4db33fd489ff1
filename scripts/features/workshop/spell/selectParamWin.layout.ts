/*
 * Builds the dialog that offers values in a list, and hands its title label and the list to
 * SelectParamWin, which fills both.
 */
import { framed, listView, titledDialog } from '#ui/look/frames'
import { SelectParamWin } from './SelectParamWin'

export default () => {
  const container = listView(
    'values',
    { w: 674, h: 340, y: -10 },
    { itemWidth: 150, itemHeight: 60, spacingx: 14, spacingy: 14 },
  )
  const frame = titledDialog('selectParamWin', { title: '', w: 760, h: 480 }, container)
  return framed(frame, SelectParamWin, { titleLabel: frame.title, container })
}

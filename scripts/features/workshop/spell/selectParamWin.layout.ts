import { framed, listView, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { SelectParamWin } from './SelectParamWin'

export default () => {
  const container = listView(
    'values',
    { w: 674, h: 300, y: 44 },
    { itemWidth: 150, itemHeight: 60, spacingx: 14, spacingy: 14 },
  )
  const confirmBtn = commonButton('confirm', { text: '确定', w: 260, h: 68, y: -172 })
  const frame = titledDialog('selectParamWin', { title: '', w: 760, h: 480 }, container, confirmBtn)
  const root = framed(frame, SelectParamWin, { titleLabel: frame.title, container, confirmBtn })
  const window = root.need(SelectParamWin)
  confirmBtn.node.on('click', window.clickComfirm, window)
  return root
}

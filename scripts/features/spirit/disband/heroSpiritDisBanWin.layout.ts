/*
 * Lays out the dialog that asks before a spirit is disbanded: his quality and the warning on top,
 * the items he leaves in the middle, and the two buttons below. Only the parts that change are
 * handed to HeroSpiritDisBanWin.
 */
import { label, layout, richText, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { HeroSpiritDisBanWin } from './HeroSpiritDisBanWin'

export default () => {
  const quilty = sprite('quality', { y: 130 })
  const lbQiansan = richText('warning', { size: 23, align: 'center', y: 74 })
  const gains = label('gains', { text: '遣散将获得道具', font: 'serif', size: 20, color: color.gold, y: 20 })
  // Starts empty; the window fills it anew on each redraw.
  const itemContainer = layout('items', { gapX: 18, scale: 0.86, y: -56 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 200, h: 66, x: -130, y: -168 })
  const disband = commonButton('disband', { text: '遣散', kind: 'danger', w: 200, h: 66, x: 130, y: -168 })
  const frame = titledDialog(
    'heroSpiritDisBanWin',
    { title: '遣散', w: 720, h: 460 },
    quilty,
    lbQiansan,
    gains,
    itemContainer,
    cancel,
    disband,
  )
  const root = framed(frame, HeroSpiritDisBanWin, { quilty, itemContainer, lbQiansan })
  const window = root.need(HeroSpiritDisBanWin)
  // The button is a component, so the click is heard on its node, with the window as receiver.
  cancel.node.on('click', window.clickCancel, window)
  disband.node.on('click', window.clickDisBand, window)
  return root
}

import { words_ch } from '#common/texts/words_ch'
import { framed, titledDialog } from '#ui/look/frames'
import { emblem, inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { GuildModifyNameWin } from './GuildModifyNameWin'

export default () => {
  const { field, edit } = inputField('editBox', { w: 480, h: 64, y: 50 })
  const price = Object.assign(priceview(), { y: -34 })
  const confirmBtn = commonButton('confirmBtn', { text: words_ch.confirm, w: 240, h: 70, y: -128 })
  const frame = titledDialog(
    'guildModifyNameWin',
    { title: '', w: 640, h: 460 },
    emblem('quill-ink', 116),
    field,
    price,
    confirmBtn,
  )
  const root = framed(frame, GuildModifyNameWin, {
    titleLabel: frame.title,
    frame: field.child('frame')!,
    editBox: edit,
    priceview: price.need(PriceViewComp),
    confirmBtn,
  })
  const window = root.need(GuildModifyNameWin)
  edit.node.on('changed', window.updateComfirmBtn, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}

/*
 * Builds the dialog for a guild's name or notice from the common name form, with a price row
 * added. The title starts empty because the window sets it on show, when it learns which text is
 * edited.
 */
import { framed } from '#ui/look/frames'
import { nameForm } from '#ui/look/nameForm'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { GuildModifyNameWin } from './GuildModifyNameWin'

export default () => {
  const price = Object.assign(priceview(), { y: -30 })
  const { frame, field, editBox, confirmBtn } = nameForm('guildModifyNameWin', '', {}, price)
  const root = framed(frame, GuildModifyNameWin, {
    titleLabel: frame.title,
    frame: field.child('frame')!,
    editBox,
    priceview: price.need(PriceViewComp),
    confirmBtn,
  })
  const window = root.need(GuildModifyNameWin)
  // Each edit rechecks the confirm button, since the window itself does not listen to the field.
  editBox.node.on('changed', window.updateComfirmBtn, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}

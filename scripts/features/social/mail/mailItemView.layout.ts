/*
 * Builds a mail row with an envelope at its left and gives the parts to MailItemComp.
 */
import { sprite } from '#engine'
import { MailItemComp } from './MailItemComp'
import { mailRow } from './mailRow.pieces'

export default () => {
  const envelope = sprite('envelope', { w: 74, h: 60, x: -152 })
  const { root, parts } = mailRow('mailItemView', envelope)
  root.add(MailItemComp, { ...parts, envelope })
  return root
}

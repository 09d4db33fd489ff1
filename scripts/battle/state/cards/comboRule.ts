import type { logicmsg } from '#schema/messages'

/** Numbers rise within a combo. Cards without a number always follow, and follow always. */
export function followsNumber(combo: Pick<logicmsg.RoleComboData, 'card_num'>, cardNumber: number): boolean {
  return !combo.card_num || !cardNumber || cardNumber > combo.card_num
}

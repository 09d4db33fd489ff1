import type { logicmsg } from '#schema/messages'

export type ComboNumber = Pick<logicmsg.RoleComboData, 'card_num' | 'no_limit'>

/** Numbers rise within a combo. Cards without a number always follow, and follow always. */
export function followsNumber({ card_num, no_limit }: ComboNumber, cardNumber: number): boolean {
  return no_limit || !card_num || !cardNumber || cardNumber > card_num
}

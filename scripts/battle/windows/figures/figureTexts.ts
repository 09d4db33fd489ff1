/*
 * Puts together the short texts about seats and identities that the views of this folder share.
 */
import type { RoleData } from '#battle/state/roles/RoleData'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'

/**
 * Gives an empty text when there is no role, so a failed lookup can be passed in directly.
 */
export function seatText(role: RoleData | null | undefined): string {
  return role ? role.fixedViewSeat + words_ch.seatDesc : ''
}

/** How an identity wins. */
export function winCondition(figure: number): string {
  // An identity without a text of its own still gets the common sentence, with nothing filled in.
  return StringUtils.Format(words_ch.zszb_win_desc, word(`figure_win_${figure}`) ?? '')
}

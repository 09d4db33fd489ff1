/*
 * Turns card ids and per-category counts into one joined string each, which is empty when nothing
 * is left to tell.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'
import { getGamecardById } from './cardQueries'

/**
 * An id without a known card drops out, so ids 4 and 9 with only 4 known give a single bracketed
 * text.
 */
export function getCardDesc(cards: readonly { id: number }[]): string {
  return cards
    .flatMap(({ id }) => getGamecardById(id) ?? [])
    .map(card => `【 ${CardDataMgr.getCardRichText(card)} 】`)
    .join('')
}

/** Tells how many cards of each kind moved. */
export function getCardCountDesc(
  { category_card_count }: Pick<logicmsg.MoveCard, 'category_card_count'>,
  include = true,
): string {
  if (!include) return ''
  return Object.entries(category_card_count)
    .filter(([, count]) => count > 0)
    .map(([category, count]) =>
      StringUtils.Format(words_ch.recordCardCount, count, word(`cardcategory_${category}`) ?? ''),
    )
    .join('')
}

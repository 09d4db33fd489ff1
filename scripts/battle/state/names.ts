/*
 * Joins the names of roles and the texts of cards and counts into single strings, each id being
 * looked up on its own, so that an unknown one does not fail the whole text.
 */
import { CardDataMgr } from '#common/CardDataMgr'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import type { logicmsg } from '#schema/messages'
import { BattleState } from './BattleState'
import { getGamecardById } from './cardQueries'

/**
 * An unknown role gives an empty name but keeps its comma, so the positions still match the ids.
 */
export function getRolesName(roleIds: readonly number[]): string {
  return roleIds.map(id => BattleState.getRoleById(id)?.heroNameDesc ?? '').join(',')
}

export function getRolesName2(targets: readonly Pick<logicmsg.TargetData, 'target_id'>[]): string {
  return getRolesName(targets.map(({ target_id }) => target_id))
}

export function getCardDesc(cards: readonly { id: number }[]): string {
  // Unlike an unknown role, an unknown card leaves no trace, since `flatMap` flattens the empty
  // list away.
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

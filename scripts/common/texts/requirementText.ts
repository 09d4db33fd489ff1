import type { StatReq } from '#common/tables/rows'
import { word, words_ch } from './words_ch'

/** What a card or a skill asks of its player, in words. */
export function getStatReqDesc(needs: readonly StatReq[] | null | undefined, withPrefix = true): string {
  const parts = (needs ?? []).map(({ StatType, Value }) => `${word(`attribute_${StatType}`) ?? ''}${Value}`)
  return (withPrefix ? words_ch.Spell : '') + parts.join('，')
}

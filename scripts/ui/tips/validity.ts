import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'

/** How long an item can still be used; nothing for what stays. */
export function validity(expiry = 0): string {
  const left = expiry - GameCore.serverTimeStamp
  if (!expiry) return ''
  return left > 0
    ? StringUtils.Format(words_ch.item_expireTime, DateUtils.timeRemainDesc(left), '')
    : words_ch.item_expired
}

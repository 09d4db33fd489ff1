import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { gamedef } from '#schema/messages'

/** How long the mail will still be there; empty for one that stays. */
export function lifetimeOf({ expire_time }: gamedef.Mail, withSeconds = true): string {
  const left = expire_time - GameCore.serverTimeStamp
  return left > 0 ? StringUtils.Format(words_ch.mail_remaintime, DateUtils.timeRemainDesc(left, withSeconds)) : ''
}

export function hasGift({ items, is_get_item }: gamedef.Mail): boolean {
  return items.length > 0 && !is_get_item
}

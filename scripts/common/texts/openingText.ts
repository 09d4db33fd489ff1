import { UserConfMgr } from '#common/tables/UserConfMgr'
import { StringUtils } from './StringUtils'
import { words_ch } from './words_ch'

/** From which level on a place is open. The tables close one by a level that nobody reaches. */
export function openingText(level: number, text: string = words_ch.openfunc_prompt): string {
  return level >= UserConfMgr.MAXLEVEL ? words_ch.lockUnOpen : StringUtils.Format(text, level)
}

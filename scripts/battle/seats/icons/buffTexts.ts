/*
 * Writes the pieces of rich text that BuffTips joins: what a buff does, how long it lasts and whom
 * it comes from. Duration and source are empty when there is nothing to tell, so no heading stands
 * alone.
 */
import { getBuffDescFunc } from '#battle/spells/special/buffs'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { logicmsg } from '#schema/messages'

type Buff = logicmsg.CNotifyRoleBuffEffect

const breaks = '<br/><br/>'
/**
 * MARK_DURATION is the position of a bit in mark, hence the shift.
 */
const hasDuration = 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION

const heading = (text: string) => `<color=#38ffef>${text}：</color>`

/** What the buff does, or from when on it will. */
export function buffEffect(buff: Buff): string {
  const { buff_id, wait_turn } = buff
  if (wait_turn <= 0) {
    // A description computed for this buff goes before the fixed one of the table.
    return (getBuffDescFunc(buff_id)?.(buff) ?? SpellDataMgr.getBuff(buff_id)?.Desc ?? '') + breaks
  }
  const waiting = word(`buffWait_desc_${buff_id}`)
  // With one turn to wait the text is a fixed word; with 3 the number is put before BuffTips3.
  const when = wait_turn < 2 ? words_ch.BuffTips : wait_turn + words_ch.BuffTips3
  return waiting ? StringUtils.Format(waiting, when) + breaks : ''
}

/** How many turns are left; empty for what lasts. */
export function buffDuration({ mark, duration }: Buff): string {
  return mark & hasDuration ? heading(words_ch.BuffTips1) + duration : ''
}

export function sourceLine(roleName: string | undefined): string {
  return roleName === undefined ? '' : heading(words_ch.BuffTips2) + roleName
}

import { getBuffDescFunc } from '#battle/spells/special/buffs'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { getStatReqDesc } from '#common/texts/requirementText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { logicmsg } from '#schema/messages'

// Why the player cannot do something: what is grey says it when it is tapped. An empty text: he can.

type Buff = logicmsg.CNotifyRoleBuffEffect

const hasDuration = 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION

function whatItForbids(buff: Buff): string {
  const row = SpellDataMgr.getBuff(buff.buff_id)
  const does = getBuffDescFunc(buff.buff_id)?.(buff) ?? row?.Desc ?? ''
  const left = buff.mark & hasDuration ? StringUtils.Format(words_ch.refusal_turns, buff.duration) : ''
  return StringUtils.Format(words_ch.refusal_buff, row?.Name ?? '', does) + left
}

/** The first of these buffs that the role carries, with what it does and for how long. */
export function forbiddenBy(role: RoleData | null, ...buffIds: readonly number[]): string {
  const found = role?.getAllBuffer().find(({ buff_id }) => buffIds.includes(buff_id))
  return found ? whatItForbids(found) : ''
}

export function forbiddenByEffect(role: RoleData | null, effectType: number): string {
  const found = role
    ?.getAllBuffer()
    .find(({ effects }) => effects.some(({ effect_type }) => effect_type === effectType))
  return found ? whatItForbids(found) : ''
}

export const lacksAttributes = (needs: readonly StatReq[]): string =>
  StringUtils.Format(words_ch.refusal_attributes, getStatReqDesc(needs, false))

export const lacksPublicCards = (least: number): string => StringUtils.Format(words_ch.refusal_public_cards, least)

/** Of the skill, or the card as which it is played. */
export const because = (reason: string, { spellName }: { spellName: string }): string =>
  StringUtils.Format(reason, spellName)

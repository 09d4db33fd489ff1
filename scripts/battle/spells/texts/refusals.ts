import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { getBuffDescFunc } from '#battle/spells/special/buffs'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { getStatReqDesc } from '#common/texts/requirementText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf, logicmsg } from '#schema/messages'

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

/** His hero or his card cannot be used, whatever the spell does. */
export function refusedToOwner({ isHeroSpell, cardId }: Spell): string {
  const self = BattleMgr.selfRole
  if (isHeroSpell && (!self || self.isFaceDown)) return words_ch.refusal_hidden
  const locked = isHeroSpell && forbiddenBy(self, SpellIds.BUFF_LHZS)
  if (locked || !cardId) return locked || ''
  const card = BattleMgr.getGamecardById(cardId)
  if (!card) return words_ch.refusal_not_now
  if (card.banRemain) return StringUtils.Format(words_ch.refusal_banned, card.name, card.banRemain)
  return card.type !== gameconf.CardType.CTDuel || self?.isInCombo ? '' : words_ch.refusal_only_combo
}

/** It rests, or he has used it as often as he may. */
export function refusedByUses({ id, spellName }: Spell): string {
  const data = BattleMgr.selfRole?.getSpellUseData(id)
  if (!data) return ''
  const { waitTurn, max_use_times, used_times, max_used_times_in_game, used_times_in_game } = data
  if (waitTurn) return StringUtils.Format(words_ch.refusal_rests, spellName, waitTurn)
  if (data.has_use_times_limit && max_use_times <= used_times) {
    return StringUtils.Format(words_ch.refusal_used_in_turn, spellName, Number(max_use_times))
  }
  const isSpent = data.has_use_times_limit_in_game && max_used_times_in_game <= used_times_in_game
  return isSpent ? StringUtils.Format(words_ch.refusal_used_up, spellName, Number(max_used_times_in_game)) : ''
}

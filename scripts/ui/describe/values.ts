/*
 * Small helpers that turn game data into badges, names, percentages, widths and shifted times.
 * They keep no state, and several accept missing input.
 */
import { WarningType } from '#common/GameEnum'
import type { SpellRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { gameconf, type gamedef } from '#schema/messages'

export function getWarningType(isWarning: boolean, isNew: boolean): WarningType {
  // A warning wins over new when both hold.
  if (isWarning) return WarningType.Warning
  return isNew ? WarningType.New : WarningType.None
}

export function getRateStr(part: number, total: number): string {
  // Rounds to tenths of a percent: 1 of 3 gives 333, then "33.3%". A total of 0 gives "0" without
  // a sign.
  return total > 0 ? `${(Math.round((part * 1000) / total) / 10).toFixed(1)}%` : '0'
}

/** Display width: everything beyond the first 128 codes is wide. */
export function countStringByte(text: string): number {
  let width = 0
  for (let i = 0; i < text.length; i++) width += text.charCodeAt(i) < 128 ? 1 : 2
  return width
}

export function getMaxWidth(values: number[] | null | undefined): number {
  // The leading 0 is the result for an empty or missing list, and the floor for negative values.
  return Math.max(0, ...(values ?? []))
}

export function getDeckName(deck: Pick<gamedef.Deck, 'is_common' | 'name' | 'id'> | null | undefined): string {
  if (!deck) return ''
  if (deck.is_common) return words_ch.common_build_name
  return deck.name || words_ch.buildcard_name + deck.id
}

export function getSpellTypeName(spell: SpellRow): string {
  const { SpellTagActive, SpellTagLimit } = gameconf.SpellTagType
  const { IsActive, TagData: tags } = spell
  if (IsActive || tags.has(SpellTagActive)) return words_ch.spellType_active
  return tags.has(SpellTagLimit) ? words_ch.spellType_limit : words_ch.spellType_passive
}

/** Seconds of the device's zone as if they were UTC. */
export function addTimeOffset(seconds: number): number {
  // The offset is in minutes and negative east of UTC: at UTC+8 it is -480, which takes off 28800
  // seconds.
  return seconds + new Date(seconds * 1000).getTimezoneOffset() * 60
}

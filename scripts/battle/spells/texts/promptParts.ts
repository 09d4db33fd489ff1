import { BattleMgr } from '#battle/state/BattleMgr'
import type { SpellPromptRow } from '#common/tables/rows'

/** A text of two parts has one for the hero whose spell it is, after the one for all others. */
export function ownPart(text: string | undefined, prompt: Pick<SpellPromptRow, 'ExclusiveHeroId'>): string {
  const parts = text?.split(';') ?? []
  if (!prompt.ExclusiveHeroId || parts.length !== 2) return text ?? ''
  return parts[BattleMgr.selfRole?.hero_id === prompt.ExclusiveHeroId ? 1 : 0]!
}

/** The part that belongs to what the spell did, if the text has so many. */
export function effectPart(text: string, effectIndex: number): string {
  const parts = text.split(';')
  return parts.length > effectIndex + 1 ? parts[effectIndex]! : text
}

import type { Spell } from '#battle/spells/Spell'
import { PhaseType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { BattleMgr } from './BattleMgr'
import type { Card } from './cards/Card'
import type { RoleData } from './roles/RoleData'
import { whyNotPlayed, whyNotUsed } from './usable'

// A tap on something grey is answered with what stands in its way. Who watches plays nothing, and is told nothing;
// whoever is still being taught is told by his lesson.

function tell(reason: string): void {
  if (TableDataMgr.isSpectator || !UserDataMgr.guideData.isFinishAll) return
  const why = reason || words_ch.refusal_not_now
  // In his own play phase the table may still show what he has just done, or somebody may have to answer it.
  const isWaiting = !BattleMgr.isActive && BattleMgr.selfRole?.phase === PhaseType.PhaseTypePlay
  GameCore.addActionInfo(isWaiting && why === words_ch.refusal_not_now ? words_ch.refusal_not_yet : why)
}

/** What the running operation has against it, or why it cannot be played by itself. */
export function tellWhyNotCard(card: Card): void {
  const operating = BattleMgr.lastOperateSpell
  const filter = operating?.cardFilter
  if (filter?.targetCntMin) tell(filter.refusal(card))
  else if (operating) tell(StringUtils.Format(words_ch.refusal_busy, operating.spellName))
  else tell(whyNotPlayed(card))
}

/** A skill, or worn equipment. */
export const tellWhyNotSpell = (spell: Spell | null): void => tell(whyNotUsed(spell))

export function tellWhyNotRole(role: RoleData): void {
  const filter = BattleMgr.lastOperateSpell?.roleFilter
  if (filter) tell(filter.refusal(role))
}

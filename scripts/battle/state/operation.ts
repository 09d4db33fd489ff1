import type { Spell } from '#battle/spells/Spell'
import { BattleOperateType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { BattleState } from './BattleState'
import type { Card } from './cards/Card'
import { getGamecardById } from './cards/cardQueries'
import { isAmongComputers } from './roles/seating'

// Who watches never plays: nothing of this starts for him.

/** Taps change nothing about what the player decided until that is answered. */
export const isDecided = (): boolean => BattleState.instance?.answers.isPending ?? false

/**
 * Whether the question is over with its time. Where only computers wait, the battle stands still for who looks away; if he
 * lets the time run out once more, he means it.
 */
export function isTimeFinal(): boolean {
  const { clock, question, waitedFor } = BattleState
  if (clock.isStopped) return false
  return TableDataMgr.instance.isInTable || !isAmongComputers() || waitedFor === question
}

/** The player may play what he likes. */
export function startActive(): void {
  if (TableDataMgr.isSpectator) return
  BattleState.activeSpellCount = 0
  BattleState.isActive = true
  BattleState.emit('askOperate')
}

export function endOperate(): void {
  if (TableDataMgr.isSpectator) return
  BattleState.operateType = BattleOperateType.none
  BattleState.isActive = false
  BattleState.lastTriggerSpell = null
  clearSpellOperate()
  notifyEndOperate()
}

export function notifyEndOperate(): void {
  BattleState.emit('endOperate')
}

export function startTriggerSpell(spell: Spell): void {
  if (TableDataMgr.isSpectator) return
  BattleState.lastTriggerSpell = spell
  BattleState.emit('triggerSpell')
}

/** From now on this spell decides what can be selected. A card that started it stays selected. */
export function startSpellOperate(spell: Spell, card: Card | null = null, force = false): void {
  if (TableDataMgr.isSpectator || (spell === BattleState.lastOperateSpell && !force)) return
  clearSpellOperate()
  operate(spell, card)
}

/** The card is played through a skill; what is selected stays so. */
export function startAutoActiveSpellOperate(spell: Spell, card: Card): void {
  if (spell !== BattleState.lastOperateSpell) operate(spell, card)
}

function operate(spell: Spell, card: Card | null): void {
  if (!BattleState.instance) return
  BattleState.instance.lastOperateSpell = spell
  BattleState.emit('askOperate', card)
}

export function clearSpellOperate(): void {
  const { instance, selectedCardIds, selectedRoleIds } = BattleState
  if (instance?.lastOperateSpell) {
    unselect(instance.lastOperateSpell.cardId)
    instance.lastOperateSpell = null
  }
  while (selectedCardIds.length) unselect(selectedCardIds.pop()!)
  while (selectedRoleIds.length) BattleState.getRoleById(selectedRoleIds.pop()!)?.setSelected(false, false)
}

function unselect(cardId: number): void {
  const card = getGamecardById(cardId)
  if (card) card.selected = false
}

/** A spell that needs no role always has enough of them. */
export function spellHasTargets({ roleFilter }: Spell): boolean {
  if (!roleFilter?.targetCntMin) return true
  return BattleState.roles.filter(role => roleFilter.isAllow(role)).length >= roleFilter.targetCntMin
}

/** Only what would do the player good is pointed out to him. */
export function spellIsWorthUsing({ roleFilter }: Spell): boolean {
  if (!roleFilter?.targetCntMin) return true
  const meant = BattleState.roles.filter(role => roleFilter.isAllow(role) && roleFilter.isMeantFor(role))
  return meant.length >= roleFilter.targetCntMin
}

import { BattleOperateType } from '#common/enums'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Spell } from '../spells/Spell'
import { BattleMgr } from './BattleMgr'
import type { Card } from './Card'

// Who watches never plays: nothing of this starts for him.

/** The player may play what he likes. */
export function startActive(): void {
  if (TableDataMgr.isSpectator) return
  BattleMgr.activeSpellCount = 0
  BattleMgr.isActive = true
  BattleMgr.emit('askOperate')
}

export function endOperate(): void {
  if (TableDataMgr.isSpectator) return
  BattleMgr.operateType = BattleOperateType.none
  BattleMgr.isActive = false
  BattleMgr.lastTriggerSpell = null
  clearSpellOperate()
  notifyEndOperate()
}

export function notifyEndOperate(): void {
  BattleMgr.emit('endOperate')
}

export function startTriggerSpell(spell: Spell): void {
  if (TableDataMgr.isSpectator) return
  BattleMgr.lastTriggerSpell = spell
  BattleMgr.emit('triggerSpell')
}

/** From now on this spell decides what can be selected. A card that started it stays selected. */
export function startSpellOperate(spell: Spell, card: Card | null = null, force = false): void {
  if (TableDataMgr.isSpectator || (spell === BattleMgr.lastOperateSpell && !force)) return
  clearSpellOperate()
  operate(spell, card)
}

/** The card is played through a skill; what is selected stays so. */
export function startAutoActiveSpellOperate(spell: Spell, card: Card): void {
  if (spell !== BattleMgr.lastOperateSpell) operate(spell, card)
}

function operate(spell: Spell, card: Card | null): void {
  if (!BattleMgr.instance) return
  BattleMgr.instance.lastOperateSpell = spell
  BattleMgr.emit('askOperate', card)
}

export function clearSpellOperate(): void {
  const { instance, selectedCardIds, selectedRoleIds } = BattleMgr
  if (instance?.lastOperateSpell) {
    unselect(instance.lastOperateSpell.cardId)
    instance.lastOperateSpell = null
  }
  while (selectedCardIds.length) unselect(selectedCardIds.pop()!)
  while (selectedRoleIds.length) BattleMgr.getRoleById(selectedRoleIds.pop()!)?.setSelected(false, false)
}

function unselect(cardId: number): void {
  const card = BattleMgr.getGamecardById(cardId)
  if (card) card.selected = false
}

/** A spell that needs no role always has enough of them. */
export function spellHasTargets({ roleFilter }: Spell): boolean {
  if (!roleFilter?.targetCntMin) return true
  return BattleMgr.roles.filter(role => roleFilter.isAllow(role)).length >= roleFilter.targetCntMin
}

/*
 * Keeps one button per shown skill of a role in step with that role's changes, and turns clicks on
 * them into battle operations. follow fills the area once and then listens: changed skills are
 * compared with the present buttons, added or removed, and laid out again. The array of nodes is
 * shared by all of this and runs from the top button down once laid out. During the player's turn
 * to act, updateActiveSpell marks what is usable, and a click then selects, deselects or explains
 * a refusal.
 */
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { tellWhyNotSpell } from '#battle/state/tellWhy'
import { isUsable } from '#battle/state/usable'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Node } from '#engine'
import { ClickComponet } from '#ui/controls/buttons/ClickComponet'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { SpellComp } from './SpellComp'

const margin = 16
const overlap = 6
/** So much more lies between them for a thumb. */
const thumbGap = 12
/** Higher up, on tables of many, somebody sits. */
const maxY = 260

/** The skills of the player's hero, one button above the other. */
export class SpellArea extends Component {
  spells: Node[] = []
  /**
   * May point at a button destroyed since, so its alive flag is checked before use.
   */
  private _lastSelectedSpell: SpellComp | null = null

  override start(): void {
    if (GameCore.isNative) this.node.add(ClickComponet, { within: true, LongPress: () => this.showHero() })
  }

  private showHero(): void {
    const self = BattleMgr.selfRole
    if (self) WinMgr.showBattleinfoNatvie(self.id, self.hero_id)
  }

  /**
   * Builds a new array on each read, so callers can remove buttons while looping over it or sort
   * it without disturbing the nodes kept here.
   */
  private get buttons(): SpellComp[] {
    return this.spells.filter(({ alive }) => alive).map(button => button.need(SpellComp))
  }

  /** Shows the skills of the role from now on. */
  follow(role: RoleData): void {
    role.on('changed', (trait: Trait) => this.onChanged(role, trait), this)
    BattleMgr.on('UPDATE_BUFF_SPELL_EFFECT', () => this.lock(role), this)
    this.initSpell(role.spells)
    this.lock(role)
    this.isFacedown = role.isFaceDown
  }

  private onChanged(role: RoleData, trait: Trait): void {
    if (trait === 'spells') {
      this.initSpell(role.spells)
      // Has to follow initSpell, since the lock reaches only buttons that exist already.
      this.lock(role)
    } else if (trait === 'preFaceUp') this.updatePreFaceup()
    else if (trait === 'faceDown') this.isFacedown = role.isFaceDown
  }

  private lock(role: RoleData): void {
    const isLocked = role.hasBuff(SpellIds.BUFF_LHZS)
    for (const button of this.buttons) button.isLocked = isLocked
  }

  /** Those of a spirit have a place of their own. */
  initSpell(spells: readonly Spell[]): void {
    const shown = spells.filter(({ id, confData }) => !SpellDataMgr.isSpiritSpell(id) && !confData?.IsHide)
    for (const button of this.buttons) {
      const { spell } = button
      // Buttons are matched by spell object, not by id, so a new object with the same id gets a
      // new button. Old ones go first because removeSpell searches by id and could otherwise hit
      // the newcomer. The FACEUP button is left to isFacedown.
      if (spell && spell.id !== SpellIds.FACEUP && !shown.includes(spell)) this.removeSpell(spell.id)
    }
    for (const spell of shown) if (!this.buttons.some(button => button.spell === spell)) this.addSpell(spell)
    this.layoutSpells()
  }

  removeSpell(spellId: number): void {
    const button = this.buttons.find(each => each.spellId === spellId)?.node
    if (!button) return
    this.spells.splice(this.spells.indexOf(button), 1)
    button.destroy()
  }

  addSpell(spell: Spell): void {
    const button = this.newButton()
    if (!button) return
    button.spell = spell
    button.activated = false
    button.updatePreFaceup()
    this.spells.push(button.node)
  }

  /**
   * The button is on screen but not yet in the array; until the caller puts it there, no loop over
   * the buttons reaches it.
   */
  private newButton(): SpellComp | null {
    const button = createPrefabNode('prefabs/game/spell')?.need(SpellComp) ?? null
    if (!button) return null
    this.node.addChild(button.node)
    button.node.on('touch-end', () => this.onItemClick(button))
    return button
  }

  /** Active skills stand on top. */
  layoutSpells(): void {
    this.spells = this.buttons.sort((a, b) => (a.spell?.sortIndex ?? 0) - (b.spell?.sortIndex ?? 0)).map(b => b.node)
    const [top] = this.spells
    const lowest = (top?.height ?? 0) - overlap - margin
    // Buttons move closer together when they would pass maxY. With a height of 60, lowest is 38
    // and the normal step 54, or 66 on phones; five buttons allow (260 - 38) / 4 = 55.5, so phones
    // get 55.5 and others keep 54. A single button divides by zero, and the infinite result loses
    // to the normal step.
    const step = Math.min(
      lowest + margin + (GameCore.isNative ? thumbGap : 0),
      (maxY - lowest) / (this.spells.length - 1),
    )
    // Counts from the bottom: the last in sort order gets lowest, the first ends up highest.
    for (const [i, button] of this.spells.toReversed().entries()) Object.assign(button, { x: 0, y: lowest + step * i })
    this.node.height = top ? top.y + margin : 0
  }

  /** A hidden hero can show himself. */
  set isFacedown(isFacedown: boolean) {
    const { FACEUP } = SpellIds
    const shown = this.buttons.find(button => button.spellId === FACEUP)
    if (isFacedown && !shown) {
      const rule = BattleMgr.selfRole?.getSpell(FACEUP)
      const button = rule && this.newButton()
      if (button) {
        button.setRuleSpell(rule)
        button.activated = false
        // Sorting is stable, so at the front it stays above buttons with an equal sort index.
        this.spells.unshift(button.node)
        this.layoutSpells()
      }
    } else if (!isFacedown && shown) {
      this.removeSpell(FACEUP)
      this.layoutSpells()
    }
    this.updatePreFaceup()
  }

  updatePreFaceup(): void {
    for (const button of this.buttons) button.updatePreFaceup()
  }

  // The player's operation

  updateActiveSpell(): void {
    for (const button of this.buttons) {
      button.selected = false
      button.activated = isUsable(button.spell)
      // Adds to a shared count that is not reset here, so a second call counts the same buttons
      // again.
      if (button.activated) BattleMgr.activeSpellCount++
    }
  }

  get activatedSpell(): SpellComp | null {
    return this.buttons.find(button => button.activated) ?? null
  }

  /** Points at the first skill that is worth it; answers whether there is one. */
  activePromptSpell(): boolean {
    const worthy = this.buttons.find(button => button.activated && button.spell?.canPrompt)
    worthy?.showFocusSpine()
    return !!worthy
  }

  clearSpellPrompt(): void {
    for (const button of this.buttons) button.hideFocusSpine()
  }

  private onItemClick(button: SpellComp): void {
    AudioMgr.inst.playClick()
    const { spell } = button
    if (!spell || BattleMgr.isDecided()) return
    const self = BattleMgr.selfRole
    // Comes before the activated check, so such a skill passes its present state on to faceUpWith
    // even when it could be used now.
    if (spell.canPreFaceUp && self) {
      BattleMgr.answers?.faceUpWith(spell.id, self.isPreFaceUp(spell.id))
    } else if (button.activated) this.selectSpell(button)
    else tellWhyNotSpell(spell)
  }

  private selectSpell(button: SpellComp): void {
    const last = this._lastSelectedSpell
    if (last?.alive && last !== button) last.selected = false
    // A second click flips the button's present state rather than a remembered one, so after
    // updateActiveSpell has deselected it, the next click selects it again.
    button.selected = last === button ? !button.selected : true
    this._lastSelectedSpell = button
    if (button.selected && button.spell) {
      const step = BattleMgr.currentTimingIndexId
      if (step && button.currentGuideId === step) BattleMgr.clearTimingGuide(true)
      BattleMgr.startSpellOperate(button.spell)
    } else {
      // Deselecting drops the begun operation before the general choice of actions starts anew.
      BattleMgr.clearSpellOperate()
      BattleMgr.startActive()
    }
  }
}

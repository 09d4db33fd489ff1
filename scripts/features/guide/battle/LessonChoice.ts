/*
 * Keeps the player's current choice in a lesson: a card, and a skill or a piece of equipment to
 * use it through. The scene offers what the step names, which lights it up and registers it with
 * the guide; a tap then selects it and marks the target. The choice ends in confirm, from the
 * button, or in play, once a target has been picked. Both hand the moves to the scene's
 * LessonTable and finish with forget, so nothing is carried into the next step except the last
 * card's number.
 */
import type { EquipCardComp } from '#battle/hand/equip/EquipCardComp'
import type { SpellComp } from '#battle/hand/spells/SpellComp'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { ConvertingSpell } from '#battle/spells/special/ConvertingSpell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import type { GuideScene } from './GuideScene'
import type { LessonTable } from './LessonTable'

/** Selecting them asks for a target first. */
const cardsForTargets = [7, 69, 233]
/** From here on the player may use his skills. */
const firstSkillStep = 2003
/** What a card does as soon as it is played, by its template. */
const uses: Record<number, (table: LessonTable) => void> = {
  // The numbers are changes of life, negative for a loss. confirm runs these after the card has
  // moved.
  13: table => table.change(table.self, 4),
  8: table => {
    table.change(table.self, -6)
    table.change(table.enemy, -3)
  },
  // The seat given as the origin makes a magic ball fly from the player first; the life goes down
  // when it has landed.
  39: table => table.change(table.enemy, -3, undefined, table.seatOf(table.self)),
}

/** What the player may choose in a lesson, what he has chosen, and what comes of it when he confirms. */
export class LessonChoice {
  /**
   * Table number of the chosen card, 0 for none.
   */
  private card = 0
  /**
   * Survives forget, because lastSpellId is still asked for after the card was played.
   */
  private lastCard = 0
  private skill: SpellComp | null = null
  private equip: EquipCardComp | null = null

  constructor(private readonly scene: GuideScene) {}

  private get table(): LessonTable {
    return this.scene.table
  }

  /** What the card that was chosen last is played as, whether or not it has been played since. */
  get lastSpellId(): number {
    return this.table.cardOf(this.lastCard)?.currentSpellId ?? 0
  }

  // What the lesson asks for

  offerCard(id: number, indexedId: number): void {
    const wanted = this.table.viewOf(id)
    this.light(wanted)
    if (!wanted) return
    UserDataMgr.guideData.checkAndAddGuide(wanted, indexedId)
    // The same card may be offered twice; without this its listener could be added again and one
    // tap would select it twice.
    wanted.off('guideClicked', this.selectOffered, this)
    wanted.on('guideClicked', this.selectOffered, this)
  }

  /** All other cards of the hand are dark. */
  private light(wanted: Node | null): void {
    for (const { card, node } of this.scene.handCardContainer.cardComps) {
      // A card that is already selected keeps its state, since it may be waiting for the skill
      // offered next.
      if (card && !card.selected) card.activated = node === wanted
    }
  }

  offerSpell(id: number, indexedId: number): void {
    this.light(null)
    const { spells, treasury } = this.scene
    const skill = spells.find(({ spellId }) => spellId === id)
    if (skill) {
      this.skill = skill
      skill.activated = true
      // Long presses stay off until forget turns them on again.
      this.scene.explainSkills(false)
      UserDataMgr.guideData.checkAndAddGuide(skill.node, indexedId)
      return
    }
    if (treasury.card?.spellId !== id) return
    this.equip = treasury
    treasury.card.activated = true
    UserDataMgr.guideData.checkAndAddGuide(treasury.node, indexedId)
  }

  // What the player taps

  private selectOffered(): void {
    const { step, handCardContainer, btnNode } = this.scene
    // Taken from the current step, not from the node that was tapped.
    const id = step?.cardId ?? 0
    AudioMgr.inst.playClick()
    const card = this.table.cardOf(id)
    if (!card) return
    this.card = id
    this.lastCard = id
    card.selected = true
    handCardContainer.layoutmarkDirty = true
    // Cards that want a target show no button, and go on through play instead of confirm.
    btnNode.active = !cardsForTargets.includes(id)
    this.aimWith(card.spell)
  }

  tapSkill(view: SpellComp): void {
    // Before step 2003, or for a skill that was not offered, a tap does nothing.
    if (this.scene.stepId < firstSkillStep || view !== this.skill) return
    AudioMgr.inst.playClick()
    view.selected = true
    this.aimWith(view.spell)
  }

  tapEquip(slot: EquipCardComp): void {
    if (slot.card && slot === this.equip) this.aimWith(slot.card.spell)
  }

  /** Shows whom it will be used on. The target of a skill stays while cards are chosen for it. */
  private aimWith(spell: Spell | null): void {
    if (!spell) return
    const { self, enemy } = this.table
    const isAttack = spell.id === SpellIds.JINGONG
    const { roleFilter } = spell
    const isForOne = roleFilter?.targetCntMin === 1 && roleFilter.targetCntMax === 1
    if (!isAttack && spell.id !== SpellIds.QISHIERBIAN && !isForOne) return
    // The player is the target only when the spell takes exactly one and its filter allows him; an
    // attack always goes to the enemy.
    const isForEnemy = isAttack || !isForOne || !roleFilter.isAllow(self)
    const seat = isForEnemy ? this.scene.enemyHero : this.scene.selfHero
    const role = isForEnemy ? enemy : self
    // Takes away the mark of an earlier choice, so that one target is shown at a time.
    this.clearTargets()
    role.activate = true
    role.setSelected(true, false)
    seat.updateActiveAndSelect(isAttack)
  }

  clearTargets(): void {
    for (const role of BattleMgr.roles) role.clearOperateStat()
    for (const seat of [this.scene.selfHero, this.scene.enemyHero]) seat.clearActiveSpine()
  }

  // What comes of it

  confirm(): void {
    AudioMgr.inst.playClick()
    this.scene.btnNode.active = false
    this.clearTargets()
    const { skill, equip, table } = this
    const card = table.cardOf(this.card)
    // A skill goes before equipment. With either, the card is played as part of that spell and its
    // own effect in uses is not run.
    const through = skill?.spell ?? equip?.card?.spell
    if (skill?.spell) this.announce(skill.spell)
    if (through) {
      // The conversion must be set before the card is played, as it decides what the card counts
      // as.
      if (card && through instanceof ConvertingSpell) card.setConvertData(through.becomes(card))
      this.drawAim(through)
      // Without a chosen card this passes 0, which nobody holds, so play moves nothing.
      table.play([this.card])
    } else if (card) {
      if (card.isEquip) this.putOn(card)
      else {
        this.voice(this.card)
        this.drawAim(card.spell)
      }
      table.use(this.card)
      uses[card.tmplId]?.(table)
    }
    this.forget()
  }

  /** The card whose target has just been chosen. */
  play(): void {
    // forget sets the card to 0, so a second call has no effect.
    if (!this.card) return
    this.voice(this.card)
    this.table.play([this.card])
    this.forget()
  }

  private putOn({ tmplId }: Card): void {
    const { self } = this.table
    const hero = this.table.seatOf(self)
    AudioMgr.inst.playUIEffect('ui_equip')
    this.table.effects.playUseCard(tmplId, hero, [self.id], hero.toWorld(0, 0))
  }

  private announce(spell: Spell): void {
    this.table.effects.playSpell(this.scene.selfHero.node, spell)
    AudioMgr.inst.playDub(`${this.table.self.hero_id}_spell_${spell.id}`)
  }

  private voice(id: number): void {
    const { self } = this.table
    AudioMgr.inst.playDub(`card_${this.table.cardOf(id)?.spellId}_${self.heroData?.Gender ?? 0}`)
  }

  private drawAim(spell: Spell | null): void {
    // No line for spells without a required target, nor for those that the player may use on
    // himself.
    if (!spell?.roleFilter?.targetCntMin || spell.roleFilter.isAllow(this.table.self)) return
    this.table.aim(this.scene.selfHero.node, this.scene.enemyHero.node)
  }

  forget(): void {
    if (this.skill) {
      Object.assign(this.skill, { selected: false, activated: false })
      this.scene.explainSkills(true)
    }
    if (this.equip?.card) this.equip.card.activated = false
    this.skill = null
    this.equip = null
    this.card = 0
  }
}

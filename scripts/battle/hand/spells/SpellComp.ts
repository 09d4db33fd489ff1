/*
 * Shows one skill as a button with a name, a picture, pips for its uses and lights for its state.
 * Assigning `spell` picks the pictures and the path of the state light, and registers what keeps
 * pips and greying current. After that `activated` and `selected` drive the look: they change
 * pictures at once but only mark the light as stale, and `update` then sets it once per frame.
 * `setRuleSpell` turns the same two properties to a separate sprite, for a hidden hero. The focus
 * and ready lights are switched directly and take no part in this.
 */
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { LastingEffect } from '#battle/table/LastingEffect'
import { LoopingMark } from '#battle/table/LoopingMark'
import { GameCore } from '#core/GameCore'
import { type Label, type Node, type Sprite, sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import type { SpellCountComp } from './SpellCountComp'

/** The button of one of the hero's skills. */
export class SpellComp extends BaseComponent {
  spellName!: Label
  bgSp!: Sprite
  sign!: Sprite
  preFaceUpNode!: Node
  preFaceUpSelectNode!: Node
  spellCount!: SpellCountComp
  enableTips = true
  /** The look of a skill that nobody has asked for yet. */
  defaultEnableStatu = false
  /** The lesson that points at this button. */
  currentGuideId = 0
  private _spell: Spell | null = null
  private isLimit = false
  private _selected = false
  private _activated = true
  private stateDirty = false
  /** Stands for the rule by which a hidden hero shows himself. */
  private _isRuleSpell = false
  private _ruleSpellSp: Sprite | null = null
  /**
   * Empty until a limited or an active skill is assigned. While it is empty, `updateStateSpine`
   * shows nothing, so a button that has only held a passive skill has no state light.
   */
  private statePath = ''
  private readonly stateLight = this.light()
  private readonly focus = this.light('battle/card_prompt/card_prompt')
  private readonly readyLight = this.light('battle/skill_ready/skill_ready')
  private lock: LastingEffect | null = null

  /** Round the picture, for whose size of 80 it is made. */
  private light(path = ''): LoopingMark {
    // The node is handed over as a function because the lights are made while the fields are
    // initialised, when `bgSp` has not been assigned yet. A picture 62 wide gives a scale of 62 /
    // 80 = 0.775.
    return new LoopingMark(
      () => this.bgSp.node,
      path,
      undefined,
      (mark, round) => (mark.scale = round.width / 80),
    )
  }

  get spell(): Spell | null {
    return this._spell
  }
  set spell(spell: Spell | null) {
    this._spell = spell
    // Without a skill only the tooltip and the registrations go. Name and pictures stay as they
    // were, so whoever clears the button has to hide it as well.
    if (!spell) {
      this.toolTip = null
      GameCore.removeAll(this)
      return
    }
    this.spellName.text = spell.spellName
    this.bgSp.picture = 'battle/operate/spell_passive'
    this.sign.picture = `skill/${spell.id}_alone`
    this.isLimit = spell.isLimit
    const state = this.defaultEnableStatu ? 'enable' : 'disable'
    this.spellCount.node.active = false
    // The limit is tested first, so a limited skill that is also active gets the limited pictures
    // and light.
    if (spell.isLimit) {
      this.statePath = 'battle/jnzt/jnzt_xd'
      this.bgSp.picture = `battle/operate/spell_limit_${state}`
      BattleMgr.onSpellData(spell.id, spell.roleId, () => this.onSpellData(), this)
      // Called once by hand, so that the pips are right before the first change is reported.
      this.onSpellData()
    } else if (spell.isActive) {
      this.statePath = 'battle/jnzt/jnzt_zd'
      this.bgSp.picture = `battle/operate/spell_active_${state}`
    }
    if (this.enableTips) this.toolTip = CardTips
    if (spell.canUpdateSpellIcon) {
      // A foe with the same skill tells as well.
      const showEffect = () => (this.bgSp.grey = !spell.isEffecting())
      BattleMgr.onSpellIcon(spell.id, showEffect, this)
      showEffect()
    }
  }

  get spellId(): number {
    return this._spell?.id ?? 0
  }

  private onSpellData(): void {
    const spell = this._spell
    // A missing skill, role or use record all end in no data, which hides the pips. With a maximum
    // of 3 and 1 use spent, two pips stay bright and the third is dim.
    const data = spell && BattleMgr.getRoleById(spell.roleId)?.getSpellUseData(spell.id)
    this.spellCount.node.active = !!data
    if (!data) return
    this.spellCount.max = data.max_used_times_in_game
    this.spellCount.usedCount = data.used_times_in_game
  }

  /** While a buff locks them, active skills lie behind bars. */
  set isLocked(isLocked: boolean) {
    // `??=` keeps the effect that is already there, so locking twice doesn't stack two. A lock on
    // a skill that isn't active takes the other branch and removes whatever effect is left.
    if (isLocked && this._spell?.isActive) this.lock ??= new LastingEffect(this.node, SpellIds.buff_effect_lhzs_res)
    else {
      this.lock?.leave()
      this.lock = null
    }
  }

  // Whether it can be used

  get activated(): boolean {
    return this._activated
  }
  set activated(activated: boolean) {
    if (activated === this._activated) return
    this._activated = activated
    if (this._isRuleSpell) this.updateRuleSpStatu()
    else {
      const state = activated ? 'enable' : 'disable'
      // A passive skill keeps its picture whether it is activated or not.
      if (this._spell?.isActive)
        this.bgSp.picture = `battle/operate/spell_${this.isLimit ? 'limit' : 'active'}_${state}`
      // A skill that can't be used can't stay chosen. This goes through the setter, so the skill
      // hears of it in `handleSelected`.
      if (!activated) this.selected = false
    }
    this.stateDirty = true
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    if (selected === this._selected) return
    this._selected = selected
    if (this._isRuleSpell) this.updateRuleSpStatu()
    this._spell?.handleSelected(selected)
    this.stateDirty = true
  }

  override update(): void {
    // Deactivating a chosen skill changes both properties, but the light is set only once, from
    // their final values.
    if (!this.stateDirty) return
    this.stateDirty = false
    this.updateStateSpine()
  }

  private updateStateSpine(): void {
    if (!this.statePath) return
    if (this._activated) this.stateLight.show(this._selected ? 'selected' : 'enable', this.statePath)
    else this.stateLight.hide()
  }

  // A hidden hero

  setRuleSpell(spell: Spell): void {
    this._isRuleSpell = true
    this.spell = spell
    // The sprite is made once and reused if another rule is set. On a button 184 wide it sits at
    // 92 - 51 = 41.
    this._ruleSpellSp ??= sprite('rule', { x: this.node.width / 2 - 51 })
    this.node.addChild(this._ruleSpellSp.node)
    this.updateRuleSpStatu()
  }

  private updateRuleSpStatu(): void {
    if (!this._ruleSpellSp) return
    // Picture 01 means usable and 02 chosen; an empty picture is set while the rule can't be used.
    this._ruleSpellSp.picture = this._activated ? `battle/operate/bg_mingzhi_0${this._selected ? 2 : 1}` : ''
  }

  /** The player can say beforehand that he will use the skill, which shows his hero. */
  updatePreFaceup(): void {
    const canMark = this._spell?.canPreFaceUp ?? false
    const isMarked = canMark && !!BattleMgr.selfRole?.isPreFaceUp(this.spellId)
    this.preFaceUpNode.active = canMark
    this.preFaceUpSelectNode.active = isMarked
    this.retellTips()
    if (isMarked) {
      this.readyLight.show()
      // The node is looked up after `show` and may be missing, hence the check.
      if (this.readyLight.node) this.readyLight.node.y = -4
    } else this.readyLight.hide()
  }

  // Hints

  showFocusSpine(): void {
    this.focus.show('skill')
  }

  hideFocusSpine(): void {
    this.focus.hide()
  }

  activeTimingGuide(guideId: number): void {
    this.currentGuideId = guideId
    this.showFocusSpine()
  }

  disableTimingGuide(): void {
    this.currentGuideId = 0
    this.hideFocusSpine()
  }

  override showTips(touch?: Touch): Node | null {
    return this._spell && TipsMgr.showTip(CardTips, 'CardTips', this._spell, touch)
  }

  override onDestroy(): void {
    super.onDestroy()
    // Clears the field directly, without the setter's work on the tooltip.
    this._spell = null
  }
}

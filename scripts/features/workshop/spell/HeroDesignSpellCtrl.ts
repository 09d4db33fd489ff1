/*
 * Edits one skill of a hero's draft, which WorkShopDataMgr holds. Parts and values come in as
 * GameCore events from the picking windows, deletions as events from the four slots, and typing
 * straight from the boxes. The changes are made in the draft itself; refresh() then redraws the
 * slots and ends in afterChange(), which works out flaws, seal and finish button and keeps the
 * draft.
 */
import { needsEvent } from '#common/designedSkills/designedSpell'
import { noCondition } from '#common/designedSkills/skillSentence'
import { EcaType, type HeroSpellType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type EditBox, escapeText, type Label, type Node, type RichText, type Sprite } from '#engine'
import { isRuleComplete, type LocalSpellDesign } from '#features/workshop/data/LocalHeroDesign'
import { lackOf, nameFlaw, ruleFlaw } from '#features/workshop/data/lackOf'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import type { client } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import { WinMgr } from '#ui/windows/WinMgr'
import type { EcaItemComp } from './EcaItemComp'
import { putPart, removePart } from './ruleChanges'

/** Writes a skill as a sentence: when it happens, what it costs, and what it does. */
export class HeroDesignSpellCtrl extends Component {
  spellTitle!: Label
  seal!: Sprite
  nameBox!: EditBox
  /** Why the skill cannot be called so. */
  nameFlaw!: Label
  introBox!: EditBox
  spellTypeBox!: ComboBox
  /** Why the sentence could not do what it says, in place of the hint at its action. */
  ruleFlaw!: Label
  actionHint!: Node
  /** What keeps the design from being finished. */
  lackLabel!: Label
  removeNode!: Node
  descLabel!: RichText
  addSpellNode!: Node
  finishBtn!: CommonBtn
  /** Its heading, and its place on the wire. */
  eventLabel!: Node
  eventItem!: EcaItemComp
  conditionItem!: EcaItemComp
  action1Item!: EcaItemComp
  /** What the action leads to. */
  action2Item!: EcaItemComp
  action2Label!: Node
  private _heroId = 0
  private _index = 0
  private _spell: LocalSpellDesign | null = null
  private _lastSaveTime = 0
  /** Seconds between submissions. */
  private readonly _distance = 5

  override onLoad(): void {
    GameCore.on(GameCore.ADD_ECA, this.onPartPicked, this)
    GameCore.on(GameCore.UPDATE_ECA_PARAM, this.onValuePicked, this)
    const rules = WorkShopConfMgr.heroDesignData
    this.nameBox.max = rules?.HeroSpellNameMaxLength ?? 0
    this.introBox.max = rules?.HeroSpellIntroMaxLength ?? 0
    const types = (rules?.HeroSpellTypes ?? []).map(value => ({
      value,
      label: word(`herodesign_spelltype_${value}`) ?? '',
    }))
    // Filled before the listener is bound, so that setting up the box does not count as a choice
    // by the player.
    this.spellTypeBox.init('', types, -1)
    this.spellTypeBox.node.on('selectedChanged', this.onTypeChanged, this)
    for (const { node } of [this.eventItem, this.conditionItem, this.action1Item, this.action2Item]) {
      node.on('deleteItem', this.onDelete, this)
    }
  }

  override onDestroy(): void {
    // The handlers return at once without a spell, so an event that comes late changes nothing.
    this._spell = null
  }

  /**
   * To be set before spellIndex, whose setter looks the skill up under this hero.
   */
  set heroId(id: number) {
    this._heroId = id
  }

  get spellIndex(): number {
    return this._index
  }
  set spellIndex(index: number) {
    this._index = index
    const shop = WorkShopDataMgr.instance
    const { spells } = shop.getDesignHeroData(this._heroId)
    // Asked before getDesignHeroSpell, so that it tells whether the skill was there before that
    // call.
    const isNew = !spells[index]
    const spell = shop.getDesignHeroSpell(this._heroId, index)
    // Few skills cost anything.
    if (isNew) putPart(spell.ecaData, noCondition, EcaType.Condition)
    // Replaced before the boxes are filled: a change they report meanwhile then lands on this
    // skill and not on the former one.
    this._spell = spell
    this.spellTitle.text = word(`herodesign_spelllabel_${index}`) ?? ''
    this.nameBox.text = spell.name
    this.introBox.text = spell.intro
    this.spellTypeBox.selectedValue = spell.client_spell_type
    this.descLabel.text = ''
    // A hero has one or two skills. With one, a second can be added but the one not removed; with
    // two it is the other way round.
    this.addSpellNode.active = spells.length < 2
    this.removeNode.active = spells.length > 1
    // Comes before refresh(), as it may take the event out of the rule that refresh() shows.
    this.applyType()
    this.refresh()
  }

  private onTypeChanged(type: HeroSpellType): void {
    if (!this._spell) return
    this._spell.client_spell_type = type
    this.applyType()
    this.refresh()
  }

  /** What the player does himself needs no event. */
  private applyType(): void {
    if (!this._spell) return
    const hasEvent = needsEvent(this._spell.client_spell_type)
    this.eventLabel.active = this.eventItem.node.active = hasEvent
    // The event leaves the data and not just the screen, so switching to such a type and back
    // means choosing it anew.
    if (!hasEvent) removePart(this._spell.ecaData, EcaType.Event)
  }

  private refresh(): void {
    const rule = this._spell?.ecaData
    if (!rule) return
    this.eventItem.data = rule.event
    this.conditionItem.data = rule.condition
    this.action1Item.data = rule.action
    this.action2Item.data = rule.child_action
    // The second slot exists only while the action leads to another one.
    this.action2Label.active = this.action2Item.node.active = !!rule.child_action
    this.afterChange()
  }

  /**
   * Runs after each change except one to the intro. It leaves the slots alone, so typing a name
   * need not redraw the sentence.
   */
  private afterChange(): void {
    if (!this._spell) return
    const shop = WorkShopDataMgr.instance
    this.seal.picture = `workshop/seal_${this._spell.name}`
    this.nameFlaw.text = nameFlaw(this._spell.name)
    this.ruleFlaw.text = ruleFlaw(this._spell)
    this.ruleFlaw.node.active = this.ruleFlaw.text !== ''
    // Flaw and hint share one place, so exactly one of them is shown.
    this.actionHint.active = !this.ruleFlaw.node.active
    // What was previewed is no longer so.
    this.descLabel.text = ''
    // Asked of the whole design: a flaw in the other skill keeps this button off as well.
    this.finishBtn.interactable = shop.getHeroDesignCanSubmit(this._heroId)
    this.lackLabel.text = this.finishBtn.interactable ? '' : this.firstLack()
    shop.keepDraft(this._heroId)
  }

  /**
   * Names the first skill that lacks something. With lacks of '' and 'x', first is 1, and the text
   * is the second skill's name with 'x' below it. If no skill lacks anything, the values are what
   * is left to blame.
   */
  private firstLack(): string {
    const lacks = WorkShopDataMgr.instance.getDesignHeroData(this._heroId).spells.map(lackOf)
    const first = lacks.findIndex(lack => lack !== '')
    if (first < 0) return StringUtils.Format(words_ch.workshop_lacks, words_ch.workshop_values)
    return `${words_ch.workshop_skills[first]}：\n${lacks[first]}`
  }

  private onPartPicked(optionId: number, type: EcaType, parentOptionId: number): void {
    // Redraws only if putPart reports that it took the part.
    if (this._spell && putPart(this._spell.ecaData, optionId, type, parentOptionId)) this.refresh()
  }

  private onDelete({ data }: EcaItemComp): void {
    if (!this._spell || !data) return
    removePart(this._spell.ecaData, data.ecaType, data.optionId)
    this.refresh()
  }

  /**
   * SelectParamWin has already written the value into the part, so showing it is all that remains.
   */
  private onValuePicked(_part: client.WorkShopECAItemData): void {
    this.refresh()
  }

  onNameInput(): void {
    if (!this._spell) return
    this._spell.name = this.nameBox.text
    this.afterChange()
  }

  onIntroInput(): void {
    // Neither flaws nor the finish button are worked out anew here, and a preview on show stays,
    // which afterChange() would clear.
    if (!this._spell) return
    this._spell.intro = this.introBox.text
    WorkShopDataMgr.instance.keepDraft(this._heroId)
  }

  clickPreview(): void {
    const spell = this._spell
    if (!spell) return
    if (!spell.name) GameCore.addActionInfo(words_ch.herodesign_preview_prompt1)
    else if (!isRuleComplete(spell)) GameCore.addActionInfo(words_ch.herodesign_preview_prompt2)
    else {
      const sentence = WorkShopDataMgr.instance.getSpellEcaDesc(spell)
      // The name is typed by the player and goes into a rich text, where its signs would otherwise
      // be read as markup.
      this.descLabel.text = StringUtils.Format(words_ch.herodesign_preview_spell, escapeText(spell.name), sentence)
    }
  }

  /** What is handed in cannot be changed any more. */
  askToFinish(): void {
    WinMgr.ask(words_ch.workshop_submit, () => this.clickFinish())
  }

  clickFinish(): void {
    // Submitted at 100 and tried again at 103, 3 seconds have passed: the player is told to wait 2
    // more. From 105 on it goes through.
    const passed = GameCore.serverTimeStamp - this._lastSaveTime
    if (passed < this._distance) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.herodesign_save_prompt, this._distance - passed))
      return
    }
    this._lastSaveTime = GameCore.serverTimeStamp
    // Takes the intro from its box once more, so that the text as it stands now is in the draft
    // before it is saved.
    this.onIntroInput()
    WorkShopDataMgr.instance.saveDesignHeroData(this._heroId, true)
    // Sent right after the save call, without waiting for the server's answer.
    this.node.emit('submitted')
  }
}

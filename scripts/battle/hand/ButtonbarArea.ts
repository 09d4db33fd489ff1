import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import { strengthensCombo, whyHighCardsRest } from '#battle/state/usable'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Label, type Node, type RichText, type Timer, view } from '#engine'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { cancelLater, dropCancel } from './autoCancel'
import { MultiSelectComp } from './choices/MultiSelectComp'
import type { TimeBar } from './TimeBar'

/** In milliseconds */
const autoEndDelayMs = 2000
/** The server declines for who has nothing to answer with before he could read that he is asked. */
const vainDelaySeconds = 0.6

const cardNumber = (number: number) => word(`cardnum_${number || 1}`) ?? String(number)

/** Tells what the player is asked for, and takes his answer. */
export class ButtonbarArea extends Component {
  timebar!: TimeBar
  confirm!: CommonBtn
  cancel!: CommonBtn
  prompt!: RichText
  /** What the chosen card or skill does. */
  briefLabel!: Label
  promptPlate!: Node
  /** So much lower is the plate with a single line: the card in the middle of the table shows its name above it. */
  spare = 0
  multiSelect!: Node
  endTurnNode!: Node
  cancelBox!: CheckBox
  /** The computer answers for the player, or the battle waits for him. */
  isEntrusted = false
  private _multiSpells: MultiSelectComp[] = []
  private plate = { y: 0, height: 0 }
  private late: Timer | null = null

  override onLoad(): void {
    const { y, height } = this.promptPlate
    this.plate = { y, height }
    view.on('resize', this.fitPlate, this)
    this.timebar.node.on('show', (autoSkip: boolean) => this.ontimebarShow(autoSkip), this)
    this.timebar.node.on('hurry', () => this.callBack(), this)
    this.timebar.node.on('over', () => this.playChosen(), this)
    this.timebar.node.on('hide', () => this.ontimebarHide(), this)
    BattleMgr.on(
      'multiSelect',
      (options, canCancel = false, prompt = '') => this.onMultiSelect(options, canCancel, prompt),
      this,
    )
    this.confirm.node.on('click', () => this.onConfirm(), this)
    this.cancel.node.on('click', () => this.onCancel(), this)
    this.endTurnNode.on('click', () => this.onEndTurn(), this)
    this.cancelBox.node.on('click', () => this.clickCancelBox(), this)
    this.endTurnNode.active = false
    this.cancelBox.node.active = false
  }

  override onDestroy(): void {
    dropCancel()
    this._multiSpells = []
  }

  updateButton(): void {
    this.multiSelect.active = false
    this.showButtons(true)
    this.cancelBox.node.active = false
    this.endTurnNode.active = false
    if (TableDataMgr.isSpectator) return
    const { lastOperateSpell, lastTriggerSpell } = BattleMgr
    if (lastOperateSpell) this.showOperation(lastOperateSpell)
    else if (lastTriggerSpell) {
      this.setPrompt(lastTriggerSpell.promptTrigger, lastTriggerSpell.brief)
      this.confirm.interactable = true
      this.cancel.interactable = lastTriggerSpell.canCancel
    } else if (BattleMgr.isActive) this.showFreePlay()
    else this.setPrompt('')
  }

  private showButtons(shown: boolean): void {
    this.confirm.node.active = shown
    this.cancel.node.active = shown
  }

  private showOperation(spell: Spell): void {
    const text = spell.isAskOperate ? spell.promptAsking : spell.promptOperating
    // In his own turn the player tries out what he holds; a skill that is offered may have a price to choose first.
    const isTried = BattleMgr.isActive || spell === BattleMgr.lastTriggerSpell
    this.setPrompt(text, isTried ? spell.brief : spell.cause)
    // A skill may remember a question that had to be answered.
    const canCancel = BattleMgr.isActive || spell.canCancel
    const options = spell.operateDataWhenComplete
    if (options) this.onMultiSelect(options, canCancel, text, spell.brief)
    else {
      this.confirm.interactable = spell.selectComplete
      this.cancel.interactable = canCancel
    }
    this.cancelBox.node.active = spell.isCancelCard && 'srcCardIsAoe' in spell && !!spell.srcCardIsAoe
    this.cancelBox.selected = BattleMgr.onlyCancelSelf
  }

  private showFreePlay(): void {
    if (BattleMgr.activeSpellCount === 0) {
      this.startAutoEnd()
      return
    }
    this.endTurnNode.active = true
    const self = BattleMgr.selfRole
    const combo = self?.isInCombo ? self.comboData : null
    if (!combo) this.setPrompt(words_ch.phase_playcard)
    else {
      const text = combo.no_limit
        ? words_ch.phase_combo_nolimit
        : StringUtils.Format(words_ch.phase_playCombo, cardNumber(combo.card_num))
      const cards = BattleMgr.getMyCards([gameconf.CardZoneType.CZTHand])
      const isAnyLit = cards.some(card => strengthensCombo(card, combo))
      this.setPrompt(text, isAnyLit ? words_ch.combo_lit : whyHighCardsRest(cards, combo))
    }
    this.confirm.interactable = false
    this.cancel.interactable = false
  }

  private startAutoEnd(): void {
    this.showButtons(false)
    this.setPrompt(words_ch.auto_endcombo)
    cancelLater(autoEndDelayMs)
  }

  private setPrompt(text: string, brief = ''): void {
    const styled = text && this.getHtmlPrompt(text)
    if (this.prompt.text !== styled) this.prompt.text = styled
    this.briefLabel.text = brief
    this.briefLabel.node.active = brief !== ''
    this.promptPlate.active = text !== ''
    this.fitPlate()
  }

  /** On phones a long explanation takes two lines. */
  private fitPlate(): void {
    const { text, lineHeight, node } = this.briefLabel
    const more = text ? node.height - lineHeight : -this.spare
    const { y, height } = this.plate
    Object.assign(this.promptPlate, { y: y + more / 2, height: height + more })
  }

  getHtmlPrompt(text: string): string {
    return `<color=#ece7d7><outline color=#151a2e width=2>${text}</outline></color>`
  }

  // Options

  private onMultiSelect(options: readonly MultiSelectData[], canCancel: boolean, text: string, brief = ''): void {
    if (TableDataMgr.isSpectator) return
    this.node.active = true
    for (const option of this._multiSpells) option.node.destroy()
    this._multiSpells = []
    this.multiSelect.active = true
    this.showButtons(false)
    this.endTurnNode.active = false
    this.setPrompt(text || words_ch.multSelect_prompt, brief)
    for (const option of options) this.addOption(option)
    if (canCancel) this.addOption({ label: words_ch.cancel })
    this.suggestOption()
  }

  private addOption(data: MultiSelectData): void {
    const option = createPrefabNode('prefabs/game/multiSelectItem')?.need(MultiSelectComp)
    if (!option) return
    option.setData(data)
    this.multiSelect.addChild(option.node)
    this._multiSpells.push(option)
    option.node.on('touch-end', () => this.onSpellClick(option))
  }

  /** A card that changes a stat raises the hero's own best one, or lowers those of others. */
  suggestOption(): void {
    const stat = BattleMgr.lastOperateSpell?.promptData?.mainStat ?? -1
    const self = BattleMgr.selfRole
    const isMeant = BattleMgr.enableCardPrompt && stat >= 0 && !!self && BattleMgr.selectedRoleIds[0] === self.id
    const best = isMeant ? this._multiSpells[self.mainStat === stat ? 0 : 2] : undefined
    for (const option of this._multiSpells) {
      if (option === best) option.showFocusSpine()
      else option.hideFocusSpine()
    }
  }

  private onSpellClick({ spell, data }: MultiSelectComp): void {
    if (BattleMgr.isDecided()) return
    this.click()
    if (spell) {
      if (spell.autoUse || spell.selectComplete) {
        spell.use(data ?? undefined)
        this.ontimebarHide()
      } else BattleMgr.startTriggerSpell(spell)
    } else if (BattleMgr.isActive || data === null) this.giveUp()
    else BattleMgr.answers?.operate([data])
  }

  /** In free play the player chooses anew; else he declines. */
  private giveUp(): void {
    if (BattleMgr.isActive) {
      BattleMgr.clearSpellOperate()
      BattleMgr.startActive()
    } else BattleMgr.answers?.cancel()
  }

  // Buttons

  private click(): void {
    AudioMgr.inst.playClick()
    TipsMgr.hideTip()
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
  }

  onConfirm(): void {
    this.click()
    const { lastOperateSpell, lastTriggerSpell } = BattleMgr
    if (lastOperateSpell) lastOperateSpell.use()
    else if (lastTriggerSpell?.selectComplete) lastTriggerSpell.use()
    else if (lastTriggerSpell) {
      BattleMgr.takenOffer = BattleMgr.question
      BattleMgr.startSpellOperate(lastTriggerSpell)
    }
    if (BattleMgr.isDecided()) this.cancel.interactable = false
  }

  onCancel(): void {
    if (BattleMgr.isDecided()) return
    this.click()
    this.giveUp()
  }

  /** The player chooses anew. */
  onEndCombo(): void {
    this.click()
    BattleMgr.clearSpellOperate()
    BattleMgr.notifyEndOperate()
    this.updateButton()
  }

  onEndTurn(): void {
    this.click()
    this.ontimebarHide()
    BattleMgr.answers?.cancel()
  }

  private clickCancelBox(): void {
    this.cancelBox.selected = !this.cancelBox.selected
    BattleMgr.onlyCancelSelf = this.cancelBox.selected
  }

  // The time runs

  private ontimebarShow(autoSkip: boolean): void {
    if (autoSkip) this.showLate()
    else {
      this.node.active = true
      this.callBack()
    }
    // Windows bring buttons of their own, and who watches answers nothing.
    const { isActive, lastOperateSpell, lastTriggerSpell } = BattleMgr
    if (!autoSkip && (isActive || lastOperateSpell || lastTriggerSpell)) return
    this.showButtons(false)
    this.endTurnNode.active = false
    this.multiSelect.active = false
    this.setPrompt('')
  }

  /** Whatever the player is reading would hide the question, and how little time is left for it. */
  private callBack(): void {
    if (!TableDataMgr.isSpectator && !this.isEntrusted) WinMgr.closeAsides()
  }

  /** The player has nothing to answer with: mostly that is over at once. */
  showLate(): void {
    this.hide()
    this.late = this.after(vainDelaySeconds, () => (this.node.active = true))
  }

  hide(): void {
    this.late?.stop()
    this.node.active = false
  }

  /** The cards that lie chosen answer, confirmed or not. In his own turn the player may only have tried something out. */
  private playChosen(): void {
    const { isActive, lastOperateSpell: spell, selectedCardIds } = BattleMgr
    // A ban is chosen beforehand for who is quick: it may not be meant.
    if (isActive || !spell?.selectComplete || spell.isCancelCard || !selectedCardIds.length) return
    if (!BattleMgr.isDecided() && BattleMgr.isTimeFinal()) spell.use()
  }

  private ontimebarHide(): void {
    this.hide()
    BattleMgr.endOperate()
  }
}

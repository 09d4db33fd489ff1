import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { ConvertibleCard, Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { tellWhyNotCard } from '#battle/state/tellWhy'
import { isPlayable, isUsable } from '#battle/state/usable'
import type { CardComp } from '#battle/table/card/CardComp'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import type { ButtonbarArea } from './ButtonbarArea'
import { PulledCard } from './cards/PulledCard'
import { HandHints } from './choices/HandHints'
import { SeatChoice } from './choices/SeatChoice'
import type { SelfEquipArea } from './equip/SelfEquipArea'
import { TrusteeSign } from './TrusteeSign'

/** The player's hero spirit, whose skills the hand switches on and off. */
export interface SpiritCard {
  readonly node: Node
  /** Bright unless a seat is to be chosen. */
  activate: boolean | null
  updateActiveSpell(): void
}

/**
 * Everything the player plays from. The model says what an operation needs; here it becomes cards, equipment, skills and
 * seats that can be tapped, and taps become the selection.
 */
export class OperateArea extends HandHints {
  equipSelf!: SelfEquipArea
  buttonbarArea!: ButtonbarArea
  spiritComp: SpiritCard | null = null
  readonly pulled = new PulledCard(this)
  private readonly seats = new SeatChoice()
  private readonly trustee = new TrusteeSign()
  private isEntrusted = false

  override start(): void {
    GameCore.on(GameCore.NOTIFY_GAMEAPP_FOCUS_CHANGED, () => this.stopDrag(), this)
    GameCore.on(GameCore.UPDATE_SETTING_Operate, () => this.onOperatePromptChanged(), this)
    BattleMgr.on('askOperate', card => this.onAskOperate(card ?? null), this)
    BattleMgr.on('endOperate', () => this.onEndOperate(), this)
    BattleMgr.on('triggerSpell', () => this.onTriggerSpell(), this)
    BattleMgr.on('role_selectChanged', roleId => this.onRoleSelectChanged(roleId), this)
    this.equipSelf.node.on('equipSelectedChanged', this.onEquipSelectedChanged, this)
    this.buttonbarArea.node.active = false
    BattleMgr.enableCardPrompt = this.wantsHints
  }

  override initEvent(role: RoleData): void {
    super.initEvent(role)
    role.on('changed', (trait: Trait) => this.onRoleChanged(trait), this)
    BattleMgr.on('NOTIFY_CARD_CONVERT', (spell, selected) => this.onUpdateConvertInfo(spell, selected), this)
  }

  /** After a lost line the cards are there before their hero. */
  private onRoleChanged(trait: Trait): void {
    if (trait === 'dead') this.showTrustee()
    else if (trait === 'mainStat') this.udpateMainStatuView()
  }

  private get wantsHints(): boolean {
    return UserDataMgr.settingData.enableOperatePrompt && !TableDataMgr.isTimingGuideMode && TableDataMgr.is1v1All
  }

  override update(): void {
    super.update()
    this.seats.updateRoleOperateStatu()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.spiritComp = null
  }

  // What may be done now

  private onAskOperate(card: Card | null): void {
    if (BattleMgr.lastOperateSpell) this.initSelectFilter(card)
    else if (BattleMgr.isActive) {
      this.startSelect(card)
      this.updateRoleByfilter()
      if (BattleMgr.enableCardPrompt) this.startPrompt()
      const combo = BattleMgr.selfRole?.comboData
      if (combo?.is_open) this.findComboCard(combo)
    }
    this.updateButtonbar()
    if (this.isAskedInVain) this.buttonbarArea.showLate()
  }

  private get isAskedInVain(): boolean {
    const wanted = BattleMgr.lastOperateSpell?.cardFilter?.targetCntMin ?? 0
    if (BattleMgr.isActive || !wanted) return false
    const worn = this.equipSelf.equipedCardIds.map(id => BattleMgr.getGamecardById(id))
    const held = this.cardComps.map(({ card }) => card)
    return [...held, ...worn].filter(card => card?.activated).length < wanted
  }

  private initSelectFilter(card: Card | null): void {
    this.updateCardByFilter(card)
    this.updateRoleByfilter()
    this.layoutmarkDirty = true
  }

  /** Free play: each card, piece of equipment and skill says for itself whether it can be used. */
  startSelect(card: Card | null): void {
    for (const view of this.cardComps) {
      const own = view.card
      if (!own) continue
      own.activated = isPlayable(own)
      if (own !== card) own.selected = false
      if (own.activated) BattleMgr.activeSpellCount++
    }
    this.updateEquipCard(null)
    this.updateSpells()
    this.layoutmarkDirty = true
  }

  /** Those of the bar and of the spirit. */
  private updateSpells(): void {
    this.spellArea.updateActiveSpell()
    this.spiritComp?.updateActiveSpell()
  }

  updateEquipCard(filter: CardFilter | null): void {
    const operating = BattleMgr.lastOperateSpell
    for (const id of this.equipSelf.equipedCardIds) {
      const card = BattleMgr.getGamecardById(id)
      const spell = card?.spell
      if (!card || !spell) continue
      if (operating) {
        card.activated = operating.cardId === id ? spell.activated : !!filter?.targetCntMin && filter.isAllow(card)
      } else {
        card.activated = BattleMgr.isActive && isUsable(spell)
        if (card.activated) BattleMgr.activeSpellCount++
      }
    }
  }

  /** The operation asks for cards of the hand. */
  private get spellNeedCard(): boolean {
    return (BattleMgr.lastOperateSpell?.cardFilter?.targetCntMin ?? 0) > 0
  }

  /** `source` is the card that started the operation; with `keep` what was selected stays so. */
  updateCardByFilter(source: Card | null, keep = false): void {
    const spell = BattleMgr.lastOperateSpell
    const filter = spell?.cardFilter ?? null
    if (spell && filter && this.spellNeedCard) this.filterCards(spell, filter, source, keep)
    else if (!spell || source?.zone?.type !== gameconf.CardZoneType.CZTHand) {
      for (const view of this.cardComps) {
        const { card } = view
        if (!card) continue
        card.activated = !spell
        card.selected = false
        if (!spell) view.updatePromptNode(false)
      }
    }
    this.updateEquipCard(filter)
  }

  private filterCards(spell: Spell, filter: CardFilter, source: Card | null, keep: boolean): void {
    const picksItself = spell.enableAutoSelectCard && !TableDataMgr.isTimingGuideMode
    let picked = 0
    for (const view of [...this.cardComps]) {
      const { card } = view
      if (!card || !view.alive) continue
      const allowed = filter.isAllow(card)
      card.activated = allowed
      if (card !== source) {
        if (!keep) card.selected = false
        if (allowed && picksItself && picked < filter.targetCntMin) {
          card.selected = false
          this.handleSelectCard(card, view)
          picked++
        }
      }
      if (spell.enableTargetCardEffect(card)) view.updatePromptNode(allowed)
    }
  }

  /** The spirit is no seat. */
  private updateRoleByfilter(): void {
    const areAsked = this.seats.offer()
    if (this.spiritComp) this.spiritComp.activate = !areAsked
  }

  // What the player taps

  override onCardTapped(view: CardComp): void {
    const { card } = view
    if (!card || BattleMgr.isDecided()) return
    if (!card.activated) {
      view.play('refuse')
      tellWhyNotCard(card)
      return
    }
    if (this.spellNeedCard) this.handleSelectCard(card, view)
    else if (BattleMgr.isActive) {
      const self = BattleMgr.selfRole
      const through = self?.isInCombo ? 0 : (card.spell?.autoActiveSpell ?? 0)
      const spell = through ? self?.getSpell(through) : null
      if (spell && spell !== BattleMgr.lastOperateSpell) BattleMgr.startAutoActiveSpellOperate(spell, card)
      this.handleSelectCard(card, view)
    }
  }

  private onEquipSelectedChanged(card: Card): void {
    if (!BattleMgr.isDecided()) this.handleSelectCard(card, null)
  }

  handleSelectCard(card: Card, view: CardComp | null): void {
    card.selected = !card.selected
    if (!BattleMgr.isActive) this.selectForAsk(card)
    else if (this.spellNeedCard) this.selectForSpell(card)
    else {
      this.followLesson(card, view)
      if (card.selected && card.spell) BattleMgr.startSpellOperate(card.spell, card)
      else this.dropOperation()
    }
    this.updateButtonbar()
    this.layoutmarkDirty = true
  }

  private selectForSpell(card: Card): void {
    const spell = BattleMgr.lastOperateSpell!
    this.updateSelection(card)
    if (!card.selected && (card.id === spell.cardId || BattleMgr.selectedCardIds.length === 0)) {
      this.dropOperation()
      return
    }
    if (spell.filtrCardWhenSelectCard) this.updateCardByFilter(card, true)
    if (spell.filterRoleWhenSelectCard) this.updateRoleByfilter()
  }

  private selectForAsk(card: Card): void {
    const spell = BattleMgr.lastOperateSpell
    if (!spell) return
    this.updateSelection(card)
    if (spell.filterRoleWhenSelectCard) this.updateRoleByfilter()
  }

  /** One too many makes room by giving up the oldest. */
  private updateSelection(card: Card): void {
    const { selectedCardIds } = BattleMgr
    if (!card.selected) {
      const place = selectedCardIds.indexOf(card.id)
      if (place >= 0) selectedCardIds.splice(place, 1)
      return
    }
    selectedCardIds.push(card.id)
    const most = BattleMgr.lastOperateSpell?.cardFilter?.targetCntMax ?? 0
    if (!this.spellNeedCard || selectedCardIds.length <= most) return
    const oldest = BattleMgr.getGamecardById(selectedCardIds.shift()!)
    if (oldest) oldest.selected = false
  }

  private dropOperation(): void {
    BattleMgr.clearSpellOperate()
    this.updateRoleByfilter()
    BattleMgr.activeSpellCount = 0
    this.startSelect(null)
  }

  /** A lesson that points at this card goes on, or a step back. */
  private followLesson(card: Card, view: CardComp | null): void {
    const step = BattleMgr.currentTimingIndexId
    if (!step || !view) return
    if (view.currentGuideId === step) BattleMgr.clearTimingGuide(card.selected, !card.selected)
    else BattleMgr.clearTimingGuide()
  }

  private onRoleSelectChanged(roleId: number): void {
    this.seats.onChanged(roleId)
    this.updateButtonbar()
  }

  // The end, and what the server offers

  private onTriggerSpell(): void {
    const { lastTriggerSpell: spell, question, takenOffer } = BattleMgr
    // A battle that waited for its player asks him again: what he has said already he need not repeat.
    const isTaken = question > 0 && takenOffer === question
    if (spell && (spell.enableAutoConfirm || isTaken)) {
      BattleMgr.startSpellOperate(spell)
      return
    }
    this.updateButtonbar()
    this.updateSpells()
  }

  private onEndOperate(): void {
    this.updateCardByFilter(null)
    this.updateRoleByfilter()
    this.updateSpells()
    this.buttonbarArea.hide()
    this.clearPrompt()
    this.layoutmarkDirty = true
  }

  private updateButtonbar(): void {
    this.buttonbarArea.node.active = true
    this.buttonbarArea.updateButton()
  }

  private onOperatePromptChanged(): void {
    BattleMgr.enableCardPrompt = this.wantsHints
    if (!BattleMgr.enableCardPrompt) this.clearPrompt(true)
    else if (BattleMgr.isActive) this.nextFrame(() => this.startPrompt())
    this.udpateMainStatuView()
    this.buttonbarArea.suggestOption()
  }

  /** While such a skill is selected, cards show as what it plays them. */
  private onUpdateConvertInfo(spell: Spell, selected: boolean): void {
    for (const view of this.cardComps) {
      if (selected) spell.convertCardWhenSelected(view as ConvertibleCard)
      else {
        view.updateConvertData()
        view.card?.setConvertData(0)
      }
    }
  }

  set isTrusteeShip(isOn: boolean) {
    this.isEntrusted = isOn
    this.showTrustee()
  }

  /** Neither the fallen nor whoever watches has anything to take back. */
  private showTrustee(): void {
    this.trustee.shown = this.isEntrusted && !TableDataMgr.isSpectator && !BattleMgr.selfRole?.isDead
  }
}

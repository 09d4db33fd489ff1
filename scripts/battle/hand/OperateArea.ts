/*
 * Turns the current operation into cards, equipment, skills and seats that can be tapped, and
 * turns taps back into a selection. Events enter through the handlers registered in start and
 * initEvent; these set the activated and selected flags of the cards and then refresh seats,
 * skills and buttons. A tap on a card runs through onCardTapped to handleSelectCard, which starts,
 * extends or drops an operation. Most of the running state lies in BattleMgr, so the order of
 * calls matters: flags and selection first, then whatever reads them. The row is not laid out by
 * the handlers; they raise layoutmarkDirty and update does it once.
 */
import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { ConvertibleCard, Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { ComboNumber } from '#battle/state/cards/comboRule'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { tellWhyNotCard } from '#battle/state/tellWhy'
import { strengthensCombo } from '#battle/state/usable'
import { type Arrival, arrivedIds } from '#battle/table/arrivals'
import type { CardComp } from '#battle/table/card/CardComp'
import { BuffUIHandleType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node, view as screen } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { TipsMgr } from '#ui/tips/TipsMgr'
import type { ButtonbarArea } from './ButtonbarArea'
import { HandCards } from './cards/HandCards'
import { HandDrag } from './cards/HandDrag'
import { PulledCard } from './cards/PulledCard'
import { activateHand, activateWorn } from './choices/activation'
import { choose } from './choices/chosen'
import { attackCards, attackWeight, bestCard } from './choices/hints'
import { SeatChoice } from './choices/SeatChoice'
import type { SelfEquipArea } from './equip/SelfEquipArea'
import type { SpellArea } from './spells/SpellArea'
import { TrusteeSign } from './TrusteeSign'

const { CCATTPublic, CCATTBuild } = gameconf.CardCategoryType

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
export class OperateArea extends Component {
  /**
   * This area and the button bar must be assigned before start runs, which reads the nodes of
   * both.
   */
  equipSelf!: SelfEquipArea
  spellArea!: SpellArea
  buttonbarArea!: ButtonbarArea
  spiritComp: SpiritCard | null = null
  private readonly cards = new HandCards(this)
  /**
   * The very array that HandCards keeps, not a copy: a drag that reorders it or onDestroy that
   * empties it changes both. It has to be declared after cards, whose value it reads.
   */
  readonly cardComps = this.cards.views
  /** The cards are due to be sent to their places. */
  layoutmarkDirty = true
  /**
   * The drag gets this component as its row: it reorders cardComps, moves children of node and
   * raises layoutmarkDirty.
   */
  private readonly drag = new HandDrag(this)
  /** The card that is spread out. */
  private _lastRollCard: CardComp | null = null
  readonly pulled = new PulledCard(this)
  private readonly seats = new SeatChoice()
  private readonly trustee = new TrusteeSign()

  override onLoad(): void {
    screen.on('resize', () => (this.layoutmarkDirty = true), this)
  }

  override start(): void {
    // A pull in progress ends here, and its card is put into the row where it lies at that moment.
    GameCore.on(GameCore.NOTIFY_GAMEAPP_FOCUS_CHANGED, () => this.stopDrag(), this)
    GameCore.on(GameCore.UPDATE_SETTING_Operate, () => this.onOperatePromptChanged(), this)
    BattleMgr.on('askOperate', card => this.onAskOperate(card ?? null), this)
    BattleMgr.on('endOperate', () => this.onEndOperate(), this)
    BattleMgr.on('triggerSpell', () => this.onTriggerSpell(), this)
    BattleMgr.on('role_selectChanged', roleId => this.onRoleSelectChanged(roleId), this)
    this.equipSelf.node.on('equipSelectedChanged', this.onEquipSelectedChanged, this)
    this.buttonbarArea.node.active = false
    // The wish for hints is copied into BattleMgr, where the code below reads it. It is worked out
    // again only when the setting changes.
    BattleMgr.enableCardPrompt = this.wantsHints
  }

  /**
   * The events of moved cards carry the zone in their name: for hand zone 12 they are 'from12' and
   * 'to12'. So the role must have its handZoneId before this is called.
   */
  initEvent(role: RoleData): void {
    const { handZoneId } = role
    BattleMgr.on(`from${handZoneId}`, move => this.removeCards(move), this)
    BattleMgr.on(`to${handZoneId}`, (...arrival) => this.addCards(...arrival), this)
    BattleMgr.onAttriChanged(role.id, () => this.updteCardAttribute(), this)
    BattleMgr.onUpdateBuffSP(role.id, BuffUIHandleType.MY_HANDCARD, () => this.updateBanView(), this)
    role.on('changed', (trait: Trait) => this.onRoleChanged(trait), this)
    BattleMgr.on('NOTIFY_CARD_CONVERT', (spell, selected) => this.onUpdateConvertInfo(spell, selected), this)
  }

  /** After a lost line the cards are there before their hero. */
  private onRoleChanged(trait: Trait): void {
    // Death matters to the sign because showTrustee hides it for a dead hero.
    if (trait === 'dead') this.showTrustee()
    else if (trait === 'mainStat') this.udpateMainStatuView()
  }

  override update(): void {
    if (this.layoutmarkDirty) {
      // Lowered before the layout, so that a request raised while the cards are being placed is
      // kept for the next update.
      this.layoutmarkDirty = false
      this.layoutCards()
    }
    this.seats.updateRoleOperateStatu()
  }

  override onDestroy(): void {
    // Forgets instead of stopping: stop would put the card back into the row and ask for another
    // layout.
    this.drag.forget()
    this.cardComps.length = 0
    this._lastRollCard = null
    this.spiritComp = null
  }

  // The cards

  getCardById(cardId: number): CardComp | undefined {
    return this.cards.find(cardId)
  }

  get lastPubIndex(): number {
    return this.cards.lastPublic
  }

  private addCards(...arrival: Arrival): void {
    // The pulled card has to be back in its place first, since new cards are inserted by their
    // index in the row.
    this.stopDrag()
    const ids = arrivedIds(...arrival)
    for (const view of this.cards.add(ids)) {
      // Only the new card needs its ban looked up; the rest of the row keeps what it has.
      this.updateBanView(view)
      this.addCardEvent(view)
    }
    // A spectator may get no ids, only counts by category. With 3 public and 1 build card, three
    // backs are added and then one more at the right end.
    if (!ids.length && TableDataMgr.isSpectator) {
      const counts = arrival[0] ? arrival[0].category_card_count : arrival[2]
      this.cards.addBacks(counts?.[CCATTPublic] ?? 0, false)
      this.cards.addBacks(counts?.[CCATTBuild] ?? 0, true)
    }
    this.layoutmarkDirty = true
    this.udpateMainStatuView()
  }

  private removeCards({ cards }: logicmsg.MoveCard): void {
    this.stopDrag()
    // Cards that removeCardByIds has already taken out are no longer found by their id and are
    // passed over. For a spectator without cards a back goes for each id instead.
    this.cards.remove(
      cards.map(({ id }) => id),
      TableDataMgr.isSpectatorNoCard,
    )
    this.layoutmarkDirty = true
  }

  /** Cards that the player discarded leave before the server has moved them. */
  removeCardByIds(ids: readonly number[]): void {
    // HandCards.remove writes its records from index 0 on and reuses those it finds. Without a
    // fresh list, two discards after a move of five cards would leave three old records behind
    // them.
    BattleMgr.cardsMoveFromPos = []
    const { dragingCard } = this.drag
    // Only a pull of one of the leaving cards is broken off; another card may be pulled on
    // meanwhile.
    if (dragingCard && ids.includes(dragingCard.cardId)) this.stopDrag()
    this.cards.remove(ids)
    this.layoutmarkDirty = true
  }

  private layoutCards(): void {
    // A card that is merely pressed still counts as part of the row. It is left out only once the
    // pull has really begun.
    this.cards.spread(this.drag.isDraging ? this.drag.dragingCard : null)
  }

  sortPubCard(): void {
    // Build cards are sorted along with the public ones, and the children of the node are put in
    // the same order.
    this.cards.sort()
    this.layoutmarkDirty = true
  }

  private updteCardAttribute(): void {
    for (const view of this.cardComps) view.updateAttriUI()
  }

  private updateBanView(only?: CardComp): void {
    for (const view of only ? [only] : this.cardComps) {
      // A back has no card and is looked up under id 0.
      view.banRemain = BattleMgr.getCardJinZhiBuffRemain(view.card?.id ?? 0)
    }
  }

  // Fingers and mouse

  stopDrag(): void {
    // Harmless when nothing is pressed: the drag then just drops its listeners and leaves the row
    // as it is.
    this.drag.stop()
  }

  /**
   * Only cards that came with an id get these listeners; backs added for a spectator do not pass
   * through here.
   */
  private addCardEvent(view: CardComp): void {
    const { node } = view
    node.on('touch-start', () => this.hideCardClick(), this)
    node.on('touch-end', () => this.onCardClick(view), this)
    node.on('touch-start', touch => this.drag.press(view, touch), this)
    // A native app gets no hover listeners; there onCardClick spreads the card out after a tap.
    if (GameCore.isNative) return
    node.on('mouse-enter', () => this.roll(view), this)
    node.on(
      'mouse-leave',
      () => {
        // Pressing a card has already cleared its roll, so the mouse may slip off it at the start
        // of a pull without ending that pull. Once the card has been entered again, leaving it
        // does end the pull.
        if (!view.rollovered) return
        this.stopDrag()
        this.clearRollCard()
      },
      this,
    )
  }

  private hideCardClick(): void {
    TipsMgr.hideTip()
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    this.clearRollCard()
  }

  private onCardClick(view: CardComp): void {
    AudioMgr.inst.playClick()
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    // The end of a pull is no tap. A press that moved less than the drag's threshold never sets
    // isDraging and so goes on as a click.
    if (this.drag.isDraging && this.drag.dragingCard === view) return
    this.onCardTapped(view)
    if (GameCore.isNative) this.roll(view)
  }

  /** The card shows all of itself. */
  private roll(view: CardComp): void {
    if (view.rollovered) return
    view.rollovered = true
    this._lastRollCard = view
    this.layoutmarkDirty = true
  }

  clearRollCard(): void {
    const view = this._lastRollCard
    // A card may have left the hand while it was spread out; its destroyed view is not touched.
    if (!view?.alive || !view.rollovered) return
    view.rollovered = false
    this._lastRollCard = null
    this.layoutmarkDirty = true
  }

  // What may be done now

  private onAskOperate(card: Card | null): void {
    // A running operation filters the cards by its own needs. Without one, the player's own turn
    // opens free play. In neither case are the cards left untouched, but the buttons are refreshed
    // all the same.
    if (BattleMgr.lastOperateSpell) this.initSelectFilter(card)
    else if (BattleMgr.isActive) {
      this.startSelect(card)
      this.updateRoleByfilter()
      if (BattleMgr.enableCardPrompt) this.startPrompt()
      const combo = BattleMgr.selfRole?.comboData
      if (combo?.is_open) this.findComboCard(combo)
    }
    this.updateButtonbar()
    // Has to come after the filter has run, because it counts the cards that were activated there.
    if (this.isAskedInVain) this.buttonbarArea.showLate()
  }

  private get isAskedInVain(): boolean {
    // True outside the player's own turn when hand and equipment together cannot meet the minimum:
    // with 2 cards wanted and a single one activated, 1 < 2 holds. An ask that wants no card is
    // never in vain.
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
    // Backs drop out here, since an empty array adds nothing in flatMap.
    activateHand(
      this.cardComps.flatMap(view => view.card ?? []),
      card,
    )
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
    activateWorn(this.equipSelf.equipedCardIds, filter)
  }

  /** The operation asks for cards of the hand. */
  private get spellNeedCard(): boolean {
    // A filter whose minimum is 0 counts as needing no card, just like a missing one.
    return (BattleMgr.lastOperateSpell?.cardFilter?.targetCntMin ?? 0) > 0
  }

  /** `source` is the card that started the operation; with `keep` what was selected stays so. */
  updateCardByFilter(source: Card | null, keep = false): void {
    const spell = BattleMgr.lastOperateSpell
    const filter = spell?.cardFilter ?? null
    // With no operation at all, each card becomes free and loses its selection and hint. With one
    // that needs no cards, the hand is switched off, except when a hand card started it: then the
    // flags stay as they are.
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
    // In a timing lesson the player has to make the choice himself.
    const picksItself = spell.enableAutoSelectCard && !TableDataMgr.isTimingGuideMode
    let picked = 0
    // Runs over a copy and checks that each view is alive, because selecting a card below sets off
    // further handlers while the loop is under way.
    for (const view of [...this.cardComps]) {
      const { card } = view
      if (!card || !view.alive) continue
      const allowed = filter.isAllow(card)
      card.activated = allowed
      // The card that started the operation keeps its selection and does not count towards the
      // automatic picks.
      if (card !== source) {
        if (!keep) card.selected = false
        if (allowed && picksItself && picked < filter.targetCntMin) {
          // handleSelectCard toggles, so the flag must be down first. With keep, a card already
          // selected would otherwise be switched off.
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
    // The seats are offered first, and their answer decides the spirit: it is dimmed while a seat
    // is asked for.
    const areAsked = this.seats.offer()
    if (this.spiritComp) this.spiritComp.activate = !areAsked
  }

  // What the player taps

  onCardTapped(view: CardComp): void {
    const { card } = view
    // Once the decision is made, taps change nothing, nor do they explain a refusal.
    if (!card || BattleMgr.isDecided()) return
    if (!card.activated) {
      view.play('refuse')
      tellWhyNotCard(card)
      return
    }
    if (this.spellNeedCard) this.handleSelectCard(card, view)
    else if (BattleMgr.isActive) {
      const self = BattleMgr.selfRole
      // A card's spell can name a skill of the hero to be started ahead of it; 0 means none, and
      // within a combo it is ignored. handleSelectCard then looks at the operation anew, so the
      // same tap may already count as a card for that skill.
      const through = self?.isInCombo ? 0 : (card.spell?.autoActiveSpell ?? 0)
      const spell = through ? self?.getSpell(through) : null
      if (spell && spell !== BattleMgr.lastOperateSpell) BattleMgr.startAutoActiveSpellOperate(spell, card)
      this.handleSelectCard(card, view)
    }
  }

  private onEquipSelectedChanged(card: Card): void {
    // Equipment has no view in the hand, so null is passed and lessons take no notice of it.
    if (!BattleMgr.isDecided()) this.handleSelectCard(card, null)
  }

  handleSelectCard(card: Card, view: CardComp | null): void {
    // The flag turns first; each branch below reads the new state to tell selecting from taking
    // back.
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
    // Never null here, because spellNeedCard was true and that takes an operation with a filter.
    const spell = BattleMgr.lastOperateSpell!
    this.updateSelection(card)
    // Taking back the starting card drops the operation even while others are selected; taking
    // back another one drops it only when none is left. The list must be updated before its length
    // is read.
    if (!card.selected && (card.id === spell.cardId || BattleMgr.selectedCardIds.length === 0)) {
      this.dropOperation()
      return
    }
    // The selection is kept this time, since it is the very thing the filter now has to reckon
    // with.
    if (spell.filtrCardWhenSelectCard) this.updateCardByFilter(card, true)
    if (spell.filterRoleWhenSelectCard) this.updateRoleByfilter()
  }

  private selectForAsk(card: Card): void {
    // Unlike in the player's own turn, taking back the last card does not drop the operation: the
    // question still stands.
    const spell = BattleMgr.lastOperateSpell
    if (!spell) return
    this.updateSelection(card)
    if (spell.filterRoleWhenSelectCard) this.updateRoleByfilter()
  }

  private updateSelection({ id, selected }: Card): void {
    const most = BattleMgr.lastOperateSpell?.cardFilter?.targetCntMax ?? 0
    // The maximum binds only when cards are needed; otherwise there is no limit. If choose returns
    // the id of a card that had to give way, its own flag is lowered below, or it would go on
    // standing out of the row.
    const oldest = choose(BattleMgr.selectedCardIds, id, selected, this.spellNeedCard ? most : Number.POSITIVE_INFINITY)
    const left = oldest && BattleMgr.getGamecardById(oldest)
    if (left) left.selected = false
  }

  private dropOperation(): void {
    // The operation is cleared before seats and cards are refreshed, and startSelect then brings
    // the hand back to free play.
    BattleMgr.clearSpellOperate()
    this.updateRoleByfilter()
    BattleMgr.activeSpellCount = 0
    this.startSelect(null)
  }

  /** A lesson that points at this card goes on, or a step back. */
  private followLesson(card: Card, view: CardComp | null): void {
    const step = BattleMgr.currentTimingIndexId
    // A step of 0 means that no lesson runs.
    if (!step || !view) return
    if (view.currentGuideId === step) BattleMgr.clearTimingGuide(card.selected, !card.selected)
    else BattleMgr.clearTimingGuide()
  }

  private onRoleSelectChanged(roleId: number): void {
    this.seats.onChanged(roleId)
    this.updateButtonbar()
  }

  /** In his own turn the player chooses anew. What he is asked he has still to answer. */
  takeBack(): boolean {
    const { isActive, lastOperateSpell, selectedCardIds, selectedRoleIds } = BattleMgr
    // In the player's own turn a started operation is enough. Otherwise something must be
    // selected: one card and no seat give 1 > 0. The result tells the caller whether there was
    // anything to take back.
    const isChosen = isActive ? !!lastOperateSpell : selectedCardIds.length + selectedRoleIds.length > 0
    // What was decided a moment ago stays, but that is no reason to lead him out.
    if (!isChosen || BattleMgr.isDecided()) return isChosen
    if (isActive) this.buttonbarArea.onCancel()
    else {
      // Copies, because each call takes an id out of the list being walked. For a selected card
      // the toggle means taking it back.
      for (const id of [...selectedCardIds]) this.handleSelectCard(BattleMgr.getGamecardById(id)!, null)
      for (const id of [...selectedRoleIds]) BattleMgr.getRoleById(id)?.setSelected(false)
    }
    return true
  }

  // The end, and what the server offers

  private onTriggerSpell(): void {
    const { lastTriggerSpell: spell, question, takenOffer } = BattleMgr
    // A battle that waited for its player asks him again: what he has said already he need not repeat.
    const isTaken = question > 0 && takenOffer === question
    // Question 0 never counts as taken, even when takenOffer is 0 too.
    if (spell && (spell.enableAutoConfirm || isTaken)) {
      BattleMgr.startSpellOperate(spell)
      return
    }
    this.updateButtonbar()
    this.updateSpells()
  }

  private onEndOperate(): void {
    // With null for the source, no card of the hand is spared from being reset.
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

  // Hints

  private get wantsHints(): boolean {
    return UserDataMgr.settingData.enableOperatePrompt && !TableDataMgr.isTimingGuideMode && TableDataMgr.is1v1All
  }

  private onOperatePromptChanged(): void {
    BattleMgr.enableCardPrompt = this.wantsHints
    // Combo marks do not depend on this setting and stay.
    if (!BattleMgr.enableCardPrompt) this.clearPrompt(true)
    else if (BattleMgr.isActive) this.nextFrame(() => this.startPrompt())
    this.udpateMainStatuView()
    this.buttonbarArea.suggestOption()
  }

  /** A skill that is worth it comes before the cards. */
  startPrompt(): void {
    if (!this.spellArea.activePromptSpell()) this.findPromptCard()
  }

  private findPromptCard(): void {
    const self = BattleMgr.selfRole
    if (!self) return
    // Old hints go first, so that those of two searches never stand side by side.
    this.clearPrompt(true)
    const best = bestCard(self, this.cardComps)
    // A single best card wins. Only without one, and if an attack has any weight, are all the
    // attack cards marked.
    if (best) best.updatePromptNode(true)
    else if (attackWeight(self) > 0) this.handleAttckPrompt()
  }

  private handleAttckPrompt(): void {
    for (const view of attackCards(this.cardComps)) view.updatePromptNode(true)
  }

  /** Cards that may follow this one in the combo. */
  findComboCard(combo: ComboNumber): void {
    // Sets the mark both ways, so those of an earlier combo number vanish in the same pass.
    for (const view of this.cardComps) view.updateComboSpine(!!view.card && strengthensCombo(view.card, combo))
  }

  udpateMainStatuView(): void {
    // -1 stands for no stat, while 0 is a real one, hence the test for >= 0 below.
    const stat = BattleMgr.enableCardPrompt ? (BattleMgr.selfRole?.mainStat ?? -1) : -1
    for (const view of this.cardComps) {
      view.updateMainStauSpine(stat >= 0 && SpellDataMgr.spellIsMainStat(view.card?.spellId ?? 0, stat))
    }
  }

  clearPrompt(keepCombo = false): void {
    for (const view of this.cardComps) {
      view.updatePromptNode(false)
      if (!keepCombo) view.updateComboSpine(false)
    }
    this.spellArea.clearSpellPrompt()
  }

  // What else changes its looks

  /** While such a skill is selected, cards show as what it plays them. */
  private onUpdateConvertInfo(spell: Spell, selected: boolean): void {
    // Taking back runs over the whole row, whichever cards the skill had converted.
    for (const view of this.cardComps) {
      if (selected) spell.convertCardWhenSelected(view as ConvertibleCard)
      else {
        view.updateConvertData()
        view.card?.setConvertData(0)
      }
    }
  }

  set isTrusteeShip(isOn: boolean) {
    // The button bar holds the state and showTrustee reads it from there, so it is set first.
    this.buttonbarArea.isEntrusted = isOn
    this.showTrustee()
  }

  /** Neither the fallen nor whoever watches has anything to take back. */
  private showTrustee(): void {
    this.trustee.shown = this.buttonbarArea.isEntrusted && !TableDataMgr.isSpectator && !BattleMgr.selfRole?.isDead
  }
}

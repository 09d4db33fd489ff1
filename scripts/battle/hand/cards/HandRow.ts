/*
 * Keeps the hand's card views in one row and joins the game's events, the layout and the pointer.
 * What BattleMgr reports reaches the row through the listeners of initEvent. Changes to the row
 * only set layoutmarkDirty, and the next update spreads the cards once, however many changes came
 * before it. HandDrag works on the same cardComps and the same flag. A pressed card stands out of
 * order among the node's children, so addCards and removeCards end a drag before they touch the
 * row.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { type Arrival, arrivedIds } from '#battle/table/arrivals'
import { CardComp } from '#battle/table/card/CardComp'
import { spreadCards } from '#battle/table/row'
import { BuffUIHandleType } from '#common/GameEnum'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Point, view as screen } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { createCard } from '#ui/prefabs/widgetFactories'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { HandDrag } from './HandDrag'
import type { PulledCard } from './PulledCard'

const { CCATTPublic, CCATTBuild } = gameconf.CardCategoryType
/** How far a selected card stands out of the row. */
const selectedLift = 30

/** The player's cards in one row: they come, go, fold over each other, and can be moved about with the mouse. */
export abstract class HandRow extends Component {
  /** From left to right; the node's children stand in the same order. */
  readonly cardComps: CardComp[] = []
  layoutmarkDirty = true
  /**
   * HandDrag only stores the row at this point. The subclass has not set pulled yet; it is read
   * later, when a card is moved or released.
   */
  private readonly drag = new HandDrag(this)
  /** The card that is spread out. */
  private _lastRollCard: CardComp | null = null

  abstract readonly pulled: PulledCard
  abstract onCardTapped(view: CardComp): void

  override onLoad(): void {
    screen.on('resize', () => (this.layoutmarkDirty = true), this)
  }

  initEvent(role: RoleData): void {
    const { handZoneId } = role
    BattleMgr.on(`from${handZoneId}`, move => this.removeCards(move), this)
    BattleMgr.on(`to${handZoneId}`, (...arrival) => this.addCards(...arrival), this)
    BattleMgr.onAttriChanged(role.id, () => this.updteCardAttribute(), this)
    BattleMgr.onUpdateBuffSP(role.id, BuffUIHandleType.MY_HANDCARD, () => this.updateBanView(), this)
  }

  override update(): void {
    if (!this.layoutmarkDirty) return
    // Cleared before the layout, so that a change marked while the cards are being spread is laid
    // out in the next frame and not lost.
    this.layoutmarkDirty = false
    this.layoutCards()
  }

  override onDestroy(): void {
    // A stop would put the card back and mark the row again; forget only takes the listeners off
    // and clears the state of the drag. The array is emptied in place, because HandDrag reads the
    // same one.
    this.drag.forget()
    this.cardComps.length = 0
    this._lastRollCard = null
  }

  getCardById(cardId: number): CardComp | undefined {
    return this.cardComps.find(view => view.card?.id === cardId)
  }

  stopDrag(): void {
    this.drag.stop()
  }

  // Cards come

  /** The place before the first build card. */
  private get lastPubIndex(): number {
    // With the first build card at index 3 this gives 2; the callers raise it to 3 before they
    // insert, so the new card lands right before the build card, and the next one at 4. Without
    // build cards findIndex gives -1, and the result is 0. A back has no card to ask for its
    // category, hence isBuild.
    const firstBuild = this.cardComps.findIndex(view => view.isBuild || view.card?.category === CCATTBuild)
    return Math.max(firstBuild - 1, 0)
  }

  protected addCards(...arrival: Arrival): void {
    // Puts a pressed card back where the list has it, so that one index fits both cardComps and
    // the node's children in insert.
    this.stopDrag()
    const ids = arrivedIds(...arrival)
    if (ids.length > 0) this.addOwnCards(ids)
    else if (TableDataMgr.isSpectator) {
      // The counts by category come from the message if there is one, and otherwise from the third
      // argument. A missing count adds no backs.
      const counts = arrival[0] ? arrival[0].category_card_count : arrival[2]
      this.addBacks(counts?.[CCATTPublic] ?? 0, false)
      this.addBacks(counts?.[CCATTBuild] ?? 0, true)
    }
    this.layoutmarkDirty = true
  }

  private addOwnCards(ids: readonly number[]): void {
    let place = this.lastPubIndex
    for (const [k, id] of ids.entries()) {
      const card = BattleMgr.getGamecardById(id)
      const view = card && this.newView()
      if (!view) continue
      view.init(card)
      // The view is not in cardComps yet, so it is passed by itself.
      this.updateBanView(view)
      if (card.category === CCATTBuild) this.insert(view, this.cardComps.length, k)
      else {
        if (place > 0) place++
        // Here k picks the record of the flight by the card's position among the arrived ids.
        this.insert(view, place, k)
      }
      this.addCardEvent(view)
    }
  }

  /** Who may not see the cards sees how many there are. */
  private addBacks(count: number, isBuild: boolean): void {
    let place = this.lastPubIndex
    for (let k = 0; k < count; k++) {
      const view = this.newView()
      if (!view) continue
      view.init(null, false, false, isBuild)
      if (isBuild) this.insert(view, this.cardComps.length, k)
      else {
        if (place > 0) place++
        this.insert(view, place, k)
      }
    }
  }

  private newView(): CardComp | null {
    const view = createCard()?.need(CardComp) ?? null
    if (view) view.enableSelectedBorder = true
    return view
  }

  /** The card slides to its place from where it arrived. */
  private insert(view: CardComp, place: number, move: number): void {
    this.cardComps.splice(place, 0, view)
    this.node.addChild(view.node, place)
    const record = BattleMgr.cardsMoveFromPos[move]
    // Without a known origin the view stays where it is until the layout places it.
    if (!record?.fromPos) return
    const from = BattleMgr.posConvert2TargetNode(this.node, record.fromPos)
    // From here on the record holds the position in the row's own coordinates, no longer the one
    // it came with.
    record.fromPos = from
    Object.assign(view, { startX: from.x, startY: from.y })
    Object.assign(view.node, from)
  }

  // Cards go

  protected removeCards({ cards }: logicmsg.MoveCard): void {
    this.stopDrag()
    let count = 0
    for (const { id } of cards) {
      const view = TableDataMgr.isSpectatorNoCard ? this.backOf(id) : this.getCardById(id)
      if (!view) continue
      // Records are filled from 0 in the order in which views are found; an existing one is
      // reused. Ids without a view take up no record.
      const record = (BattleMgr.cardsMoveFromPos[count++] ??= CardMoveData.create())
      record.fromPos = this.takeOut(view)
    }
    this.layoutmarkDirty = true
  }

  /** Cards that the player discarded leave before the server has moved them. */
  removeCardByIds(ids: readonly number[]): void {
    // Starts the list anew. When the server's move follows, getCardById finds none of these cards
    // any more, so removeCards leaves the records as they are.
    BattleMgr.cardsMoveFromPos = []
    for (const id of ids) {
      const view = this.getCardById(id)
      if (!view) continue
      // Only the drag of a leaving card ends; another card can stay under the pointer.
      if (this.drag.dragingCard === view) this.stopDrag()
      const record = CardMoveData.create()
      record.fromPos = this.takeOut(view)
      BattleMgr.cardsMoveFromPos.push(record)
    }
    this.layoutmarkDirty = true
  }

  private backOf(cardId: number): CardComp | undefined {
    const isBuild = BattleMgr.getGamecardById(cardId)?.category === CCATTBuild
    // All backs of a kind look alike, so any will do: build cards stand at the right end and the
    // others at the left. In an empty row this is undefined, and the caller skips it.
    return this.cardComps.at(isBuild ? -1 : 0)
  }

  /** Answers where it was, for its flight. */
  private takeOut(view: CardComp): Point {
    // The place has to be read before the node is destroyed. The view must be in cardComps: for a
    // stranger indexOf gives -1, and splice would take out the last card.
    const from = BattleMgr.posConvert2CardMove(this.node, { x: view.node.x, y: view.node.y })
    this.cardComps.splice(this.cardComps.indexOf(view), 1)
    view.node.destroy()
    return from
  }

  // The row

  private layoutCards(): void {
    const views = this.cardComps.filter(view => view.alive)
    // A card that is merely pressed is laid out like the others; it counts as pulled only once the
    // drag has begun.
    const pulled = this.drag.isDraging ? this.drag.dragingCard : null
    spreadCards(views, this.node.width, ({ card }) => (card?.selected ? selectedLift : 0), pulled)
  }

  /** By template, build cards last, high numbers first. */
  sortPubCard(): void {
    // A public card of template 12 gets 12, a build card of template 12 gets 10012. This keeps
    // build cards last as long as the template numbers of public cards stay below 10,000. Views
    // without a card get 0 and come first.
    const key = ({ card }: CardComp) => (card ? card.tmplId + (card.category === CCATTBuild ? 10_000 : 0) : 0)
    this.cardComps.sort((a, b) => key(a) - key(b) || (b.card?.num ?? 0) - (a.card?.num ?? 0))
    // The children have to follow the list, since insert uses one index for both.
    for (const [place, view] of this.cardComps.entries()) view.node.index = place
    this.layoutmarkDirty = true
  }

  private updteCardAttribute(): void {
    for (const view of this.cardComps) view.updateAttriUI()
  }

  private updateBanView(only?: CardComp): void {
    for (const view of only ? [only] : this.cardComps) {
      view.banRemain = BattleMgr.getCardJinZhiBuffRemain(view.card?.id ?? 0)
    }
  }

  // Fingers and mouse

  private addCardEvent(view: CardComp): void {
    const { node } = view
    node.on('touch-start', () => this.hideCardClick(), this)
    node.on('touch-end', () => this.onCardClick(view), this)
    node.on('touch-start', touch => this.drag.press(view, touch), this)
    if (GameCore.isNative) return
    node.on('mouse-enter', () => this.roll(view), this)
    node.on(
      'mouse-leave',
      () => {
        // Once clearRollCard has folded the card, leaving it with the mouse neither ends a drag
        // nor marks the row.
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
    // Letting go of a dragged card is no tap. This relies on the drag still holding its state,
    // which its release clears.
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
    // A card that was taken out can still be remembered here; its destroyed view is left alone,
    // and the next roll replaces it.
    if (!view?.alive || !view.rollovered) return
    view.rollovered = false
    this._lastRollCard = null
    this.layoutmarkDirty = true
  }
}

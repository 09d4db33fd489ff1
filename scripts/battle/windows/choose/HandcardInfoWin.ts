/*
 * Shows the partner's hand and lets the player ask for cards in it. The cards come from the
 * server's answer, which replaces all views; notices about cards that leave take out single views,
 * and cards that arrive lead to a new request. Wishes go to the server, and the buttons are named
 * anew when the battle reports a change. Whatever alters the row only sets a mark, and update lays
 * the cards out once for that frame.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { CardComp } from '#battle/table/card/CardComp'
import { spreadCards } from '#battle/table/row'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { logicmsg } from '#schema/messages'
import { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createCard } from '#ui/prefabs/widgetFactories'
import { BaseWindow } from '#ui/windows/BaseWindow'

const cardPadding = 70
const scale = 0.8

/** The partner's hand: the player says what he would like to have of it. */
export class HandcardInfoWin extends BaseWindow {
  override isAside = true
  cardContainer!: Node
  private cardComps: CardComp[] = []
  private layoutmarkDirty = true
  private _roleId = 0

  override show(roleId: number): void {
    super.show()
    this._roleId = roleId
    this.onToHand()
    // The events of a hand are named after its zone, so only moves of this role's hand are heard.
    const zone = BattleMgr.getRoleById(roleId)?.handZoneId ?? 0
    BattleMgr.on(`from${zone}`, move => this.onFromHand(move), this)
    BattleMgr.on(`to${zone}`, () => this.onToHand(), this)
    BattleMgr.on('updateNeedcard', () => this.onUpdate(), this)
  }

  /** The notice does not name the new cards, so the whole hand is asked for. */
  private onToHand(): void {
    const socket = WebSocketMgr.instance
    socket.ReqLookHandCard(this._roleId, BattleMgr.selfRoleId)
    socket.hearAnswer(ProtoBufId.LOGICMSG_CRESPLOOKHANDCARD, this.onLook, this)
  }

  private onLook({ error_code, card: cards }: logicmsg.CRespLookHandCard): void {
    // The old views go before the error is looked at, so a failed answer leaves an empty window
    // rather than an outdated hand.
    for (const { node } of this.cardComps) node.destroy()
    this.cardComps = []
    if (error_code) return
    const isBuild = (card: logicmsg.GameCard) =>
      CardDataMgr.GetBuildCardByTmplId(card.template_id, card.is_dynamic) ? 1 : 0
    // Build cards go to the end; the sort is stable, so within both groups the order of the answer
    // stays.
    for (const card of cards.toSorted((a, b) => isBuild(a) - isBuild(b))) this.add(card)
    this.layoutmarkDirty = true
  }

  private add({ id, template_id, suit, num }: logicmsg.GameCard): void {
    const view = createCard()?.need(CardComp)
    if (!view) return
    // The card is made from the answer for this view alone, with the suit and number the server
    // gave.
    view.init(Object.assign(Card.create(id, template_id, true), { suit, num }), false)
    this.cardContainer.addChild(view.node)
    // Start, target and present scale are alike, so the card stands at its size from the
    // beginning.
    view.startScale = scale
    view.tarScale = scale
    view.setScale(scale)
    this.cardComps.push(view)
    if (CardDataMgr.GetCardTmplData(template_id)?.ClientCanRequest) this.addNeed(view)
    if (!GameCore.isNative) this.followMouse(view)
  }

  private addNeed(view: CardComp): void {
    const button = createPrefabNode('prefabs/common/CommonButton')
    if (!button) return
    button.y = -50
    view.node.addChild(button)
    button.on('touch-end', () => this.onCardClick(view.cardId))
    this.nameNeed(view)
  }

  private isNeeded(cardId: number): boolean {
    return BattleMgr.selfRole?.requestCardIds.includes(cardId) ?? false
  }

  private nameNeed(view: CardComp): void {
    // Cards that cannot be asked for have no button and are passed over.
    const button = view.node.child('commonBtn')?.get(CommonBtn)
    if (button) button.labelstring = this.isNeeded(view.cardId) ? words_ch.cancel : words_ch.HandcardInfoWin
  }

  private onCardClick(cardId: number): void {
    // The last argument tells whether the card is wished for already, so the same button asks and
    // takes back. Its name changes only with updateNeedcard.
    WebSocketMgr.instance.ReqSetNeedCard(BattleMgr.selfRoleId, this._roleId, cardId, this.isNeeded(cardId))
  }

  private onUpdate(): void {
    for (const view of this.cardComps) this.nameNeed(view)
  }

  private onFromHand({ cards, total_card_count }: logicmsg.MoveCard): void {
    // The notice does not name cards that a foe takes.
    if (cards.length < total_card_count) this.onToHand()
    // Cards that are named go at once, even when the hand has been asked for again: of two taken
    // with one named, one disappears now and the answer settles the other.
    const gone = new Set(cards.map(({ id }) => id))
    for (const { node, cardId } of this.cardComps) if (gone.has(cardId)) node.destroy()
    // Relies on destroy, just called, having ended the node's life.
    this.cardComps = this.cardComps.filter(({ node }) => node.alive)
    this.layoutmarkDirty = true
  }

  private followMouse(view: CardComp): void {
    // Makes the handler for one direction. A card under the mouse takes its full width, so the
    // cards after it have to move.
    const roll = (isOver: boolean) => () => {
      view.rollovered = isOver
      this.layoutmarkDirty = true
    }
    view.node.on('mouse-enter', roll(true))
    view.node.on('mouse-leave', roll(false))
  }

  override update(): void {
    if (!this.layoutmarkDirty) return
    this.layoutmarkDirty = false
    this.layoutCards()
  }

  private layoutCards(): void {
    // Keeps 70 free at both ends: a container of 1000 leaves 860 for the cards.
    spreadCards(this.cardComps, this.cardContainer.width - 2 * cardPadding)
  }

  override onDestroy(): void {
    super.onDestroy()
    this.cardComps = []
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/handcardInfoWin': Parameters<HandcardInfoWin['show']>
  }
}

/*
 * Takes the cards of a duel through their stages, driven by server messages and battle events.
 * Arriving cards join a row in the middle; a result turns them over, and a second later each group
 * of the result moves into a DuelGroup beside the table. The pairs stay there until a new card or
 * the next duel question burns them. A card belongs either to the row or to a group, and the row's
 * spacing is worked out in update.
 */
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import type { Arrival } from '#battle/table/arrivals'
import type { CardComp } from '#battle/table/card/CardComp'
import { addToRow, layOutCards } from '#battle/table/row'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { burnOut } from '#ui/scene/burnOut'
import { DuelGroup } from './DuelGroup'

const maxGap = 6
const { DUEL } = logicmsg.CAskOperate.CommonAskType

/** The cards of a duel: face down, then revealed, then beside the table in pairs until the next duel. */
export class DuelCardArea extends Component {
  duel!: Node
  duelInfo!: Node
  /**
   * Cards still lying in the row, in order of arrival; a card that moves into a group leaves this
   * list.
   */
  private cards: CardComp[] = []
  private groups: DuelGroup[] = []
  /**
   * Set when a card joins the row, so that several cards arriving before the next update are
   * spaced out once, together.
   */
  private layoutmarkDirty = false
  /** Asked before the pairs lie in their place. */
  private offer: logicmsg.CAskChooseUseCard | null = null

  override onLoad(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYOPERATERESULT, this.onNotifyOperateResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYDUELRESULT, this.onShowResult, this)
    socket.on(ProtoBufId.LOGICMSG_CASKOPERATE, this.onAskDuel, this)
    // An offer can come during the second before the groups exist, so it is kept here and passed
    // on when they are made.
    BattleMgr.on('CAskChooseUseCard', ask => (this.offer = ask), this)
  }

  /**
   * Without this call no card that is moved to the zone shows up here; the zone's number becomes
   * part of the event's name.
   */
  initZoneEvent(zoneId: number): void {
    BattleMgr.on(`to${zoneId}`, this.addCards, this)
  }

  override onDestroy(): void {
    this.cards = []
    this.groups = []
  }

  override update(): void {
    if (!this.layoutmarkDirty) return
    this.layoutmarkDirty = false
    layOutCards(this.cards, this.duel.width, maxGap)
  }

  // Laid down

  private addCards(...[data]: Arrival): void {
    if (!data) return
    // Hidden cards come without a list, just with a count: no cards and a total of 2 give the ids
    // [0, 0], hence two cards without a face.
    const ids = data.cards.length > 0 ? data.cards.map(({ id }) => id) : Array<number>(data.total_card_count).fill(0)
    for (const [i, id] of ids.entries()) this.createCard(id, i, data.src_role_id)
  }

  /** Somebody has chosen his card; nobody sees yet which. */
  onNotifyOperateResult({ opt_type, datas }: logicmsg.CNotifyOperateResult): void {
    const [isDone, roleId, , cardId] = datas
    if (opt_type !== logicmsg.CNotifyOperateResult.OptType.DUEL_CARD || datas.length !== 4) return
    const seat = seatNode(roleId!)
    if (isDone !== 1 || cardId !== 0 || !seat?.parent) return
    // createCard looks up its start by index, so a single move is put at index 0 to let the card
    // set out from the seat of its player.
    const move = CardMoveData.create()
    move.fromPos = BattleMgr.posConvert2CardMove(seat.parent, { x: seat.x, y: seat.y })
    BattleMgr.cardsMoveFromPos = [move]
    this.createCard(0, 0, roleId!)
  }

  private createCard(id: number, index: number, roleId: number): void {
    // A new card ends the previous duel. With the second card of the same duel the list of groups
    // is already empty, and nothing more burns.
    this.cardBurnOut()
    const view = addToRow(this.duel, BattleMgr.getGamecardById(id) ?? null)
    if (!view) return
    view.srcRoleId = roleId
    this.cards.push(view)
    // When no start is known for this index, nothing is assigned and the card stays where the row
    // put it.
    Object.assign(view.node, BattleMgr.cardsMoveFromPos[index]?.fromPos)
    this.layoutmarkDirty = true
    AudioMgr.inst.playUIEffect('ui_play')
  }

  // Revealed

  onShowResult({ data }: logicmsg.CNotifyDuelResult): void {
    // An offer from an earlier duel must not light up these cards; one that comes from now on is
    // kept.
    this.offer = null
    const pairs = new Map<number, CardComp[]>()
    for (const { roleId, card, result, groupId } of data) {
      const view = this.cards.find(({ srcRoleId }) => srcRoleId === roleId)
      if (!view) continue
      view.activated = false
      view.init(BattleMgr.getGamecardById(card?.id ?? 0) ?? null)
      view.turnUp()
      view.duelResult = result
      const pair = pairs.get(Number(groupId)) ?? []
      pairs.set(Number(groupId), pair)
      // The winner goes to the front whatever the order of the message: loser first gives [loser],
      // then [winner, loser].
      if (result === gameconf.DuelResultType.DRTWin) pair.unshift(view)
      else pair.push(view)
    }
    // The turned cards stay in the row for a second before they move aside.
    this.after(1, () => this.moveCardToDuelInfo(pairs))
  }

  private moveCardToDuelInfo(pairs: ReadonlyMap<number, CardComp[]>): void {
    // Sorted as numbers, since the default sort compares text and would put group 10 before group
    // 2.
    for (const index of [...pairs.keys()].sort((a, b) => a - b)) {
      const [front, other = null] = pairs.get(index)!
      const group = front && createPrefabNode('prefabs/game/duelGroup')?.need(DuelGroup)
      if (!group) continue
      this.duelInfo.addChild(group.node)
      this.groups.push(group)
      // Cards in a group must leave the row's list, or the next layout would pull them back into
      // the row.
      this.cards = this.cards.filter(card => card !== front && card !== other)
      group.setCards(front, other)
      if (this.offer) group.onAskChooseUseCard(this.offer)
    }
  }

  // Gone

  onAskDuel({ ask_type }: logicmsg.CAskOperate): void {
    if (ask_type === DUEL) this.cardBurnOut()
  }

  private cardBurnOut(): void {
    // Emptying the list at once keeps a second call from burning or destroying the same groups
    // again while the first fire still runs.
    const groups = this.groups.splice(0)
    for (const group of groups) group.clearNames()
    const cards = groups.flatMap(({ firstCard, lastCard }) => [firstCard, lastCard]).filter(card => card !== null)
    // The groups hold the burning cards as children, so their nodes may go when the fire is over
    // and no sooner.
    burnOut(cards, 1.5, () => {
      for (const { node } of groups) node.destroy()
    })
  }
}

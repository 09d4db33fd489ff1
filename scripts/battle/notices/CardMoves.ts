/*
 * Turns notices of moved cards into changes of the model, of the counters on the table and into
 * flights. A move takes a fixed path: the model, the handler of the zone left, the flight records,
 * the listeners of both zones and the handler of the zone reached. The records in
 * BattleMgr.cardsMoveFromPos are shared: listeners may change them, and the batches keep the same
 * objects until the notice with end_mark sends them off. onCardZoneInfo takes another way and sets
 * the content of a zone without flights.
 */
import { playCardMove } from '#battle/playback/cardFlights'
import { tale } from '#battle/playback/tale'
import { seatNode } from '#battle/seats/seatOf'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import { messageHold } from '#battle/state/messageHold'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import type { Node, Point } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'
import { addCards, removeCards, updateGameCards } from './gameCards'
import { MoveCardRecordParser } from './MoveCardRecordParser'

const { CardCategoryType, CardZoneType, ClientAnimationType } = gameconf

type Zone = logicmsg.CardZone
/**
 * The notice once its data is known to be there, so the handlers need no check of their own.
 */
type Move = logicmsg.CNotifyMoveCard & { data: logicmsg.MoveCard }
/**
 * A zone type without an entry simply has no step. The entries are unbound methods, so they must
 * be started with call and this.
 */
type ZoneHandlers = Partial<Record<gameconf.CardZoneType, (this: CardMoves, zone: Zone, move: Move) => void>>

const flightGap = 20
const useDelaySeconds = 0.2

/** Takes the notices of moved cards: first the model changes, then both zones on the table, then the cards fly. */
export class CardMoves {
  /** What flies at the end of the batch, by the seat to which it goes. */
  private readonly flights = new Map<number, CardMoveData[]>()
  /** Cards that leave the same place stand side by side. */
  private start = { x: 0, count: 0 }
  private readonly record = new MoveCardRecordParser()

  private readonly leave: ZoneHandlers = {
    [CardZoneType.CZTPile]: this.onFromPile,
    [CardZoneType.CZTBuild]: this.onFromBuildPile,
    [CardZoneType.CZTHand]: this.onFromHand,
    [CardZoneType.CZTEquip]: this.onFromEquip,
  }

  private readonly arrive: ZoneHandlers = {
    [CardZoneType.CZTPile]: this.onToPile,
    [CardZoneType.CZTBuild]: this.onToBuildPile,
    [CardZoneType.CZTHand]: this.onToHand,
    [CardZoneType.CZTStack]: this.onToStack,
    [CardZoneType.CZTEquip]: this.onToEquip,
    [CardZoneType.CZTJudge]: this.onToJudge,
  }

  constructor(private readonly table: BattleTable) {}

  /** The start of a batch and each of its moves; the last one lets the cards fly. */
  onNotifyMovecard(notice: logicmsg.CNotifyMoveCard): void {
    const { data } = notice
    if (!data) return
    const move = notice as Move
    const from = BattleMgr.getZoneData(data.from_zone_id)
    const to = BattleMgr.getZoneData(data.to_zone_id)
    removeCards(data)
    addCards(data)
    // With an unknown target zone only the model changes; nothing is told to the table or the
    // listeners.
    if (!to) return
    if (from) this.leave[from.type]?.call(this, from, move)
    // The views of both zones put in where their own cards stand.
    BattleMgr.cardsMoveFromPos = this.createMovedataByMoveCard(move, from)
    // The records must be in place by now, since the listeners of this zone write the true
    // starting points into them.
    BattleMgr.emit(`from${data.from_zone_id}`, data)
    this.aim(to)
    if (to.owner && notice.from_spell === SpellIds.ENZE) this.table.stackCardArea.updateEnzeMoveCardInfo(notice)
    // This comes after aim, so the listeners find toPos set for cards that fly to a seat, and
    // fromPos as the zone left has corrected it.
    BattleMgr.emit(`to${data.to_zone_id}`, data, notice)
    this.arrive[to.type]?.call(this, to, move)
    // Flying comes after the listeners and the handler, because it shifts the positions for good
    // and empties the batches.
    if (notice.end_mark) this.fly(notice.from_spell)
    const line = this.record.parseMoveCard(notice)
    if (line) this.table.battleInfo.addRecordMoveCard(line)
  }

  /**
   * Gives each card a start 20 further right than the card before it from the same x. The count
   * goes on through the moves of a batch: two cards and then one from x 0 start at 0, 20 and 40.
   * Each record gets a fromPos object of its own, which fly can shift without moving the others.
   */
  private createMovedataByMoveCard({ data, from_spell }: Move, from: Zone | undefined): CardMoveData[] {
    const { node, place } = this.sourceOf(data, from_spell, from)
    const { x, y } = BattleMgr.posConvert2CardMove(node, place)
    if (this.start.x !== x) this.start = { x, count: 0 }
    return recordsOf(data).map(move => Object.assign(move, { fromPos: { x: x + flightGap * this.start.count++, y } }))
  }

  /** A seat, a card in the centre, else the middle of the table. */
  private sourceOf(data: logicmsg.MoveCard, spellId: number, from?: Zone): { node: Node; place: Point } {
    const middle = { x: 0, y: 0 }
    // Only zones of other players start at a seat. The player's own zones and the build piles fall
    // back to the middle, which a listener may replace.
    const isSeat = from?.owner && !BattleMgr.isSelf(from.owner) && from.type !== CardZoneType.CZTBuild
    const seat = isSeat ? seatNode(from.owner) : null
    if (seat) return { node: seat, place: middle }
    const card = data.cards[0]
    // With no known source zone, a single card may start from its likeness in the centre if the
    // row of the spell says so. If it isn't shown there, the middle of the table serves.
    if (!from && data.cards.length === 1 && card && SpellDataMgr.getSpellData(spellId)?.MoveCardFromStack) {
      const shown = this.table.stackCardArea.getCardByTmplId(card.template_id)
      if (shown) return { node: shown, place: middle }
    }
    return { node: this.table.node, place: middle }
  }

  /** Only what goes to a seat flies by itself; the player's own zones bring their cards in. */
  private aim(to: Zone): void {
    if (!to.owner) return
    // All zones of one owner share a batch, so cards for his hand and his equipment form one row.
    const batch = this.flights.get(to.owner) ?? []
    this.flights.set(to.owner, batch)
    const seat = seatNode(to.owner)
    // The player's own build pile is the exception among his zones: its cards do fly to his seat.
    const flies = seat && (!BattleMgr.isSelf(to.owner) || to.type === CardZoneType.CZTBuild)
    const end = flies ? BattleMgr.posConvert2CardMove(seat, { x: 0, y: 0 }) : null
    for (const move of BattleMgr.cardsMoveFromPos) {
      // The batch grows with each push, so its length is the place of the card in the row: 0, 20,
      // 40 to the right of the seat.
      if (end) move.toPos = { x: end.x + flightGap * batch.length, y: end.y }
      // Cards without a toPos go in too, so playCardMove gets them and they count for the width of
      // the row.
      batch.push(move)
    }
  }

  /**
   * Moves each row left by half its width, so that it is centred on its place: four cards span 60
   * and shift by 30. The records are changed in place, so a batch may pass through here only once;
   * clearing the map afterwards ensures that.
   */
  private fly(spellId: number): void {
    for (const batch of this.flights.values()) {
      const half = (flightGap * (batch.length - 1)) / 2
      for (const { fromPos, toPos } of batch) {
        if (fromPos) fromPos.x -= half
        if (toPos) toPos.x -= half
      }
      playCardMove(this.table.cardMove, batch, spellId)
    }
    this.flights.clear()
    // Otherwise the next batch from x 0 would go on counting and start to the right of this one.
    this.start = { x: 0, count: 0 }
  }

  // What a zone does when cards leave it, and when they arrive

  private onFromPile(_: Zone, { data }: Move): void {
    this.table.gameInfo.updatePileCount(-data.total_card_count)
  }

  private onToPile(_: Zone, { data }: Move): void {
    this.table.gameInfo.updatePileCount(data.total_card_count)
  }

  private onFromBuildPile({ owner }: Zone, { data }: Move): void {
    BattleMgr.getRoleById(owner)?.updateBuildPileCount(-data.total_card_count)
  }

  private onToBuildPile({ owner }: Zone, { data }: Move): void {
    BattleMgr.getRoleById(owner)?.updateBuildPileCount(data.total_card_count)
  }

  private onFromHand(zone: Zone, { data }: Move): void {
    updateHand(zone, data.category_card_count, data.cards, true)
  }

  private onToHand(zone: Zone, { data, from_spell }: Move): void {
    updateHand(zone, data.category_card_count, data.cards)
    if (from_spell === SpellIds.ENZE) WinMgr.clearGameOperateWin()
  }

  private onToStack(_: Zone, move: Move): void {
    this.table.battleInfo.endPhaseInfo()
    this.handleMoveCardAnimate(ClientAnimationType.CATUseCardMoveToStack, move)
  }

  private onToEquip(_: Zone, move: Move): void {
    this.handleMoveCardAnimate(ClientAnimationType.CATUseCardMoveToEquip, move)
  }

  private onToJudge(_: Zone, move: Move): void {
    this.handleMoveCardAnimate(ClientAnimationType.CATUseCardMoveToJudge, move)
  }

  private onFromEquip({ owner }: Zone, { data, from_spell, spell_caster }: Move): void {
    // Each card that is taken off tells its spell, whether or not an animation follows below.
    for (const { id } of data.cards) BattleMgr.getGamecardById(id)?.spell?.handleAnimateCardRemoved(owner)
    // Without a last use both defaults apply, and the check below returns.
    const { cards: [used] = [], targets = [] } = BattleMgr.lastUseCard ?? {}
    const caster = BattleMgr.getRoleById(spell_caster)
    if (!used || !caster || targets.length === 0) return
    // Plays only if the move comes from the spell of the card used last; equipment lost for
    // another cause gets no animation.
    if (BattleMgr.getGamecardById(used.id)?.spellId !== from_spell) return
    const { CATMoveCardFromEquip } = ClientAnimationType
    const ids = targets.map(({ target_id }) => target_id)
    this.table.playSpellAnimate(CATMoveCardFromEquip, spell_caster, ids, caster.getSpell(from_spell), used.id)
  }

  /** The card that was just used has arrived: now it acts. */
  private handleMoveCardAnimate(type: gameconf.ClientAnimationType, { data }: Move): void {
    const use = BattleMgr.lastUseCard
    const used = use?.cards[0]
    // The first card of the move must be the one used last, and the use must have targets. Other
    // cards reach the zone without acting.
    if (!use?.targets.length || !used || used.id !== data.cards[0]?.id) return
    const targets = use.targets.map(({ target_id }) => target_id)
    const act = () => this.table.playSpellAnimate(type, use.src_role_id, targets, null, used.id)
    // At tempo 0 there is no delay, so the card acts within this notice and no hold is needed.
    if (tale.tempo === 0) {
      act()
      return
    }
    // Later messages wait while the card is on its way. The release follows act, so the next
    // message is not handled before the card has acted.
    const release = messageHold.take()
    this.table.after(useDelaySeconds * tale.tempo, () => {
      act()
      release()
    })
  }

  /** The whole content of a zone: at the start, and when a battle is told again. */
  onCardZoneInfo({ zone_id, cards, count, category_card_count }: logicmsg.CNotifyCardZoneInfo): void {
    // The cards must be known before the loop, which takes each one by its id without a check.
    updateGameCards(cards)
    const zone = BattleMgr.getZoneData(zone_id)
    const ids = cards.map(({ id }) => id)
    for (const id of ids) {
      const card = BattleMgr.getGamecardById(id)!
      // The card gets its zone before its spell is set up, so initSpell finds it in its new place.
      // An unknown zone is stored as null.
      card.zone = zone ?? null
      card.initSpell()
    }
    BattleMgr.cards.set(zone_id, ids)
    switch (zone?.type) {
      case CardZoneType.CZTPile:
        // Both piles take the count as it stands, so telling it again changes nothing.
        this.table.gameInfo.pileCount = count
        break
      case CardZoneType.CZTBuild: {
        const owner = BattleMgr.getRoleById(zone.owner)
        if (owner) owner.buildPileCount = count
        break
      }
      case CardZoneType.CZTHand:
        // Unlike the piles, a hand is added up: 3 public cards told for a role that holds 2 give
        // 5.
        updateHand(zone, category_card_count, cards)
        // The first argument is null where a move passes its data, which lets a listener tell a
        // whole content from a move. Only the hand adds its counts by category.
        BattleMgr.emit(`to${zone_id}`, null, ids, category_card_count)
        break
      case CardZoneType.CZTEquip: {
        BattleMgr.emit(`to${zone_id}`, null, ids)
        const seat = seatNode(zone.owner)
        if (seat) for (const id of ids) this.table.animate.showWorn(BattleMgr.getGamecardById(id)!.tmplId, seat)
        break
      }
      case CardZoneType.CZTJudge:
      case CardZoneType.CZTStack:
      case CardZoneType.CZTDiscard:
        BattleMgr.emit(`to${zone_id}`, null, ids)
        break
    }
  }
}

/** One record for each card, also for those that this client may not see. */
function recordsOf({ cards, category_card_count: counts }: logicmsg.MoveCard): CardMoveData[] {
  // Known cards bring their ids. Otherwise the counts decide: 2 public cards and 1 build card give
  // three records without ids, the last of them with isBuild set.
  if (cards.length > 0) return cards.map(({ id }) => Object.assign(CardMoveData.create(), { cardId: id }))
  const hidden = (category: gameconf.CardCategoryType, isBuild: boolean) =>
    Array.from({ length: counts[category] ?? 0 }, () => Object.assign(CardMoveData.create(), { isBuild }))
  return [...hidden(CardCategoryType.CCATTPublic, false), ...hidden(CardCategoryType.CCATTBuild, true)]
}

/**
 * Changes the counts by category in every case, but the cards themselves only if the notice names
 * them, so hidden cards alter just the numbers. With removed the sign turns: 2 public cards taken
 * away give -2. A zone whose owner has no role is left alone.
 */
function updateHand(
  { owner }: Zone,
  counts: Readonly<Record<number, number>>,
  cards: readonly logicmsg.GameCard[],
  removed = false,
): void {
  const role = BattleMgr.getRoleById(owner)
  if (!role) return
  const way = removed ? -1 : 1
  role.updatePubCount(way * (counts[CardCategoryType.CCATTPublic] ?? 0))
  role.updateBuildCount(way * (counts[CardCategoryType.CCATTBuild] ?? 0))
  if (cards.length > 0) role.updateHandCard(cards, removed)
}

/*
 * Keeps a role's card zones, its card counts and the hand cards seen so far. The zone list comes
 * with the record and only maps a zone type to an id; the cards themselves are looked up in
 * `BattleMgr` by that id. Counts are written through setters that announce 'cards', while changes
 * to the seen hand go out as 'cardChanged'. The request list changes without any event.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { gameconf, type logicmsg } from '#schema/messages'
import { RoleHero } from './RoleHero'
import type { RoleRecord } from './RoleSeat'

const { CardZoneType } = gameconf

/** The role's zones and what is known of the cards in them. */
export abstract class RoleCards extends RoleHero {
  private zones: readonly logicmsg.CardZone[]
  private pubCount = 0
  private buildCount = 0
  private pileCount = 0
  /** Cards of the hand that this client has seen. */
  readonly handCardIds: number[] = []
  /** Cards that the role would like to get from its teammate. */
  requestCardIds: number[] = []

  /**
   * A record may come without zones; every lookup then behaves as for a missing zone.
   */
  constructor(record: RoleRecord) {
    super(record)
    this.zones = record.zones ?? []
  }

  getZoneByType(type: number): logicmsg.CardZone | undefined {
    return this.zones.find(zone => zone.type === type)
  }

  /**
   * 0 stands for a zone that the role does not have.
   */
  getZoneIdByType(type: number): number {
    return this.getZoneByType(type)?.id ?? 0
  }

  get handZoneId(): number {
    return this.getZoneIdByType(CardZoneType.CZTHand)
  }

  get judgeZoneId(): number {
    return this.getZoneIdByType(CardZoneType.CZTJudge)
  }

  protected cardsIn(zoneType: number): Card[] {
    const ids = BattleMgr.getCardIdsByZone(this.getZoneIdByType(zoneType)) ?? []
    // Ids without a known card are dropped, so the result can be shorter than the zone.
    return ids.flatMap(id => BattleMgr.getGamecardById(id) ?? [])
  }

  getEquipCardByType(cardType: number): Card | undefined {
    return this.cardsIn(CardZoneType.CZTEquip).find(card => card.type === cardType)
  }

  getHandcardCountBySpellId(spellId: number): number {
    const ids = BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []
    return ids.filter(id => BattleMgr.getGamecardById(id)?.spellId === spellId).length
  }

  get pubCardCount(): number {
    return this.pubCount
  }
  set pubCardCount(count: number) {
    this.pubCount = count
    this.changed('cards')
  }

  updatePubCount(change: number): void {
    // The sum goes through the setter, so 'cards' is announced here as well.
    this.pubCardCount += change
  }

  get buildCardCount(): number {
    return this.buildCount
  }
  set buildCardCount(count: number) {
    this.buildCount = count
    this.changed('cards')
  }

  updateBuildCount(change: number): void {
    this.buildCardCount += change
  }

  /** What he can still draw. */
  get buildPileCount(): number {
    return this.pileCount
  }
  set buildPileCount(count: number) {
    this.pileCount = count
    this.changed('cards')
  }

  updateBuildPileCount(change: number): void {
    this.buildPileCount += change
  }

  /** 'cardChanged' tells which ids came or went. */
  updateHandCard(cards: readonly { id: number }[], removed = false): void {
    const changed: number[] = []
    for (const { id } of cards) {
      const index = this.handCardIds.indexOf(id)
      // `<` binds tighter than `===`: this skips removing an id that is not there and adding one
      // that is. With 5 and 6 in the hand, removing 6 and 9 takes out 6, skips 9 and reports only
      // [6].
      if (removed === index < 0) continue
      if (removed) this.handCardIds.splice(index, 1)
      else this.handCardIds.push(id)
      changed.push(id)
    }
    if (changed.length) this.emit('cardChanged', changed, removed)
  }

  addRequestIds(ids: readonly number[]): void {
    // The set keeps the first occurrence, so ids already requested hold their place and repeated
    // ones are not added. A new array replaces the old one.
    this.requestCardIds = [...new Set([...this.requestCardIds, ...ids])]
  }

  removeRequestIds(ids: readonly number[]): void {
    this.requestCardIds = this.requestCardIds.filter(id => !ids.includes(id))
  }

  /**
   * The hand list is readonly and therefore emptied in place, so whoever holds a reference sees it
   * empty too. The counts keep their values, and nothing is announced.
   */
  protected clearCards(): void {
    this.zones = []
    this.handCardIds.length = 0
    this.requestCardIds = []
  }
}

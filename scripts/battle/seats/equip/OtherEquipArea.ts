/*
 * Keeps a list of what one role has in his equip zone. Setting `roleId` registers the area on the
 * role and subscribes it to the `from` and `to` events of that zone, which then add and remove
 * entries in `equips`. Both handlers also give the pending moves in `BattleMgr.cardsMoveFromPos`
 * this seat as their end or their start.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { WornCards } from '#battle/state/battleViews'
import { type Arrival, arrivedIds } from '#battle/table/arrivals'
import { Component, type Node } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { EquipCardOtherComp } from './EquipCardOtherComp'

/** Entries lie over each other by this much. */
const entryOverlap = 2

/** What somebody else wears, as a list on his seat. */
export class OtherEquipArea extends Component implements WornCards {
  private role = 0
  private equips: EquipCardOtherComp[] = []
  /** On desktops, where there is room beside the pointer. */
  setTips = true

  get roleId(): number {
    return this.role
  }
  set roleId(id: number) {
    this.role = id
    const role = BattleMgr.getRoleById(id)
    // The id is kept even without a role, but nothing is subscribed then, so the role must exist
    // before this is set.
    if (!role) return
    role.equipArea = this
    this.initZoneEvent(role.getZoneIdByType(gameconf.CardZoneType.CZTEquip))
  }

  initZoneEvent(zoneId: number): void {
    if (!zoneId) return
    BattleMgr.on(`from${zoneId}`, this.removeCards, this)
    BattleMgr.on(`to${zoneId}`, this.addCards, this)
  }

  getEquipNodeBySpellId(spellId: number): Node | null {
    return this.equips.find(({ card }) => card?.spellId === spellId)?.node ?? null
  }

  addCards(...arrival: Arrival): void {
    for (const id of arrivedIds(...arrival)) {
      const card = BattleMgr.getGamecardById(id)
      const entry = card && createPrefabNode('prefabs/game/equipCardOther')?.need(EquipCardOtherComp)
      if (!entry) continue
      entry.enableTips = this.setTips
      entry.card = card
      this.node.addChild(entry.node)
      this.equips.push(entry)
    }
    // Must come before `layout`, which places entries by their index; the order of arrival does
    // not decide the place.
    this.equips.sort((a, b) => a.cardType - b.cardType)
    for (const move of BattleMgr.cardsMoveFromPos) move.toPos = this.place
    this.layout()
  }

  removeCards(data: logicmsg.MoveCard): void {
    for (const { id } of data.cards) {
      const index = this.equips.findIndex(({ cardId }) => cardId === id)
      // An unknown id gives -1, which `splice` would take for the last entry.
      if (index >= 0) this.equips.splice(index, 1)[0]!.node.destroy()
    }
    for (const move of BattleMgr.cardsMoveFromPos) move.fromPos = this.place
  }

  private layout(): void {
    for (const [i, { node }] of this.equips.entries()) {
      node.x = 0
      // With a height of 20 and an anchor of 0.5 the entries lie at -10, -28 and -46.
      node.y = -(node.height - entryOverlap) * i - node.height * node.anchorY
    }
  }

  /** Where its cards land and set off. */
  private get place() {
    const seat = this.node.parent!
    return BattleMgr.posConvert2CardMove(seat, { x: seat.x, y: seat.y })
  }

  override onDestroy(): void {
    this.equips = []
  }
}

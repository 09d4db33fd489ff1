/*
 * Shows a discard zone as its last card and a count. Each move from or to the zone makes it read
 * the ids anew, so it keeps no tally that could drift.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { Component, type Label } from '#engine'
import type { CardComp } from './card/CardComp'

/** Where cards end up; the last one lies on top. */
export class DiscardPile extends Component {
  top!: CardComp
  count!: Label

  initZoneEvent(zoneId: number): void {
    for (const way of ['from', 'to'] as const) BattleMgr.on(`${way}${zoneId}`, () => this.show(zoneId), this)
  }

  private show(zoneId: number): void {
    const ids = BattleMgr.getCardIdsByZone(zoneId) ?? []
    const last = BattleMgr.getGamecardById(ids.at(-1) ?? 0)
    this.count.text = String(ids.length)
    // Without a card to show, as in an empty zone, the top is hidden rather than left with the old
    // face.
    this.top.node.active = !!last
    if (last) this.top.init(last, false)
  }
}

/*
 * Fills one event card from its table row and from what the player's data says about that event at
 * that stage. setData stores both ids and draws; updateView can be called again at any time and
 * works everything out anew. It ends by deciding whether the card may be touched, which
 * EventExploerWin reads when the card is clicked.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'

const { OPENED, FINISHED } = gamedef.OGExpelMapEventInfo.Status

/** One of the things that may happen at a stop. */
export class EventExploerItem extends Component {
  ground!: Sprite
  rewardImg!: RuntimeImg
  frame!: Sprite
  rewardCountLabel!: Label
  titleLabel!: Label
  descLabel!: Label
  cost!: Node
  priceview!: PriceViewComp
  /** It has begun and waits for its end. */
  statuLabel!: Node
  statuNode!: Node
  disableNode!: Node
  eventId = 0
  /** The party has what it costs. */
  itemReqIsSatify = true
  private stageId = 0
  private _canTouch = false

  get canTouch(): boolean {
    return this._canTouch
  }
  set canTouch(can: boolean) {
    this._canTouch = can
    // The shade always mirrors the flag, so set canTouch and not the field behind it.
    this.disableNode.active = !can
  }

  setData(eventId: number, stageId: number): void {
    // Both ids must be in place before updateView, which looks the status up by the pair.
    Object.assign(this, { eventId, stageId })
    this.updateView()
  }

  updateView(): void {
    const { wsqzData } = UserDataMgr
    const row = WSQZDataMgr.getEventData(this.eventId)
    // Without a table row the card stays as it was, and a fresh one cannot be touched.
    if (!row) return
    const status = wsqzData.getStageEvent(this.eventId, this.stageId)?.status
    this.statuNode.active = status === FINISHED
    this.statuLabel.active = status === OPENED
    const [item] = row.ShowItem ?? []
    this.rewardCountLabel.text = item ? String(item.Count) : ''
    this.rewardImg.load(item ? ItemDataMgr.getItemIconRes(item.Id) : `wsqz/eventReward/${row.ShowIconId}`)
    // An event that shows no item, or an item without a quality, gets the frame of quality 1.
    this.frame.picture = `kit/quality_${ItemDataMgr.getItemDataById(item?.Id ?? 0)?.QualityType ?? 1}`
    this.ground.picture = `adventure/event/card_${row.EventType}`
    this.titleLabel.text = row.Title ?? ''
    this.descLabel.text = row.Desc ?? ''
    const [price] = row.ItemReq ?? []
    // The price is shown only until the event has a status; after that the mark for running or
    // finished takes over.
    this.cost.active = price !== undefined && !status
    if (price) Object.assign(this.priceview, { itemId: price.Id, price: price.Count })
    // All costs must be covered, though only the first is displayed. With needs of 2 and 3 and
    // holdings of 5 and 1 the answer is false; with no needs at all it is true.
    this.itemReqIsSatify = (row.ItemReq ?? []).every(({ Id, Count }) => UserDataMgr.getItemCount(Id) >= Count)
    // Whatever has begun was paid for.
    const isAffordable = this.itemReqIsSatify || !!status
    // A finish time on the stage closes all its cards, paid for or not.
    this.canTouch = isAffordable && !wsqzData.getMapStage(this.stageId)?.finish_time
  }
}

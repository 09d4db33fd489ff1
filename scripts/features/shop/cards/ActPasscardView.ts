/*
 * Keeps the two card panels up to date and passes their clicks on. Server notices, the first
 * charge warning and the second tick all end in a repaint of one or both panels, which read the
 * card data themselves. The panels must be set before any of these arrive.
 */
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { TabPageView } from '#ui/windows/TabPageView'
import type { DailyCardPanel } from './DailyCardPanel'

/** Week and month card. Hosts that do not call `init` tell it the seconds themselves. */
export class ActPasscardView extends TabPageView {
  week!: DailyCardPanel
  month!: DailyCardPanel

  override onLoad(): void {
    // The stores hear these first.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE, this.updateWeekStatus, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYMONTHCARDUPDATE, this.updateMonthStatus, this)
    GameCore.onWarning(WarningEvent.firstCharge, this.showFirstCharge, this)
  }

  override init(owner: Node): void {
    super.init(owner)
    this.updateMonthStatus()
    this.updateWeekStatus()
    // A second init must not add a second tick listener.
    if (!GameCore.hasListner(GameCore.SECOND_TICK, this.onTick, this)) {
      GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    }
  }

  updateWeekStatus(): void {
    // While the page is inactive the notice paints nothing; init paints both cards anew.
    if (this.isActive()) this.updateWeekBtnStatus()
  }

  updateMonthStatus(): void {
    if (this.isActive()) this.updateMonthBtnStatus()
  }

  updateWeekBtnStatus(): void {
    this.week.updateView()
  }

  updateMonthBtnStatus(): void {
    this.month.updateView()
  }

  onClickGetWeekReward(): void {
    this.week.press()
  }

  onClickGetMonthReward(): void {
    this.month.press()
  }

  /** The first payment takes its hint away. */
  private showFirstCharge(): void {
    this.updateWeekBtnStatus()
    this.updateMonthBtnStatus()
  }

  onTick(): void {
    // One running card is enough to tick both: the panel of the other then just paints its price
    // again.
    if (!this.week.card.isRunning && !this.month.card.isRunning) return
    this.week.onTick()
    this.month.onTick()
  }
}

/*
 * Shows a card for each quest of the first payment, and one button that either claims the gifts
 * that are due or leads to the payment. Opening the window hands the quest ids to the cards. From
 * then on every redraw, set off by quest events or the second tick, refreshes the cards and
 * derives the button and the texts from their states.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, tween } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { anotherComes } from '#features/quest/pieces/anotherComes'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { fadeIn } from '#ui/motion/tweens'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { gotoCharge } from '#ui/ways/startBuy'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { ActFirstChargeItem } from './ActFirstChargeItem'

/** The gifts of three days that a player's first payment brings. */
export class ActFirstChargeWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  btnCharge!: CommonBtn
  firstChargeItem!: readonly ActFirstChargeItem[]
  effNode!: Node
  /** The god who comes with the first payment. */
  god = ''
  promise!: Label
  /** Unfold one after the other. */
  wings!: readonly Node[]
  /** Takes the button's place while there is nothing to claim. */
  actLabel!: Label

  override show(): void {
    super.show()
    this.redrawOn(...questEvents)
    // Gifts arrive at midnight, with no word from the server.
    GameCore.on(GameCore.SECOND_TICK, this.redraw, this)
    EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.effNode)
    for (const wing of this.wings) {
      const { scaleX } = wing
      // The full width was read just before, so the wing can start at 30 percent and grow back to
      // it. A mirrored wing keeps its side: -1 starts at -0.3.
      wing.scaleX = scaleX * 0.3
      tween(wing).to(0.3, { scaleX }, 'backOut').start()
    }
    // The lowest id goes to the first card: 8, 6, 7 are dealt out as 6, 7, 8. toSorted works on a
    // copy and leaves the list it was given in its own order.
    const quests = UserDataMgr.activityData.fisrtChargeQuestId.toSorted((a, b) => a - b)
    this.firstChargeItem.forEach((card, i) => {
      // With two quests and three cards, index 2 is not below 2, so the last card is switched off
      // and skips init.
      card.node.active = i < quests.length
      if (card.node.active) card.init(quests[i]!)
      void fadeIn(card.node, 0.1 + i * 0.06, 0.2, 0.94)
    })
    this.redraw()
  }

  /** There may be fewer days than cards. */
  private get shown(): ActFirstChargeItem[] {
    return this.firstChargeItem.filter(({ questId }) => questId > 0)
  }

  private get dueIds(): number[] {
    return this.shown.filter(({ isCanGet }) => isCanGet).map(({ questId }) => questId)
  }

  protected override redraw(): void {
    // Must come first: the due ids and the check for the end read the states that the cards hold,
    // not the quest data.
    for (const card of this.shown) card.updateQuestStatus()
    const isNew = !!anotherComes(this.shown[0]?.questId ?? 0)
    this.promise.text = StringUtils.Format(words_ch.first_charge_god, isNew ? words_ch.new_god : this.god)
    const hasPaid = UserDataMgr.activityData.isActiveFirstCharge
    const isDue = this.dueIds.length > 0
    // This condition is the exact opposite of the label's below, so one of the two is on at a
    // time. Paid with nothing due gives the label.
    this.btnCharge.node.active = isDue || !hasPaid
    this.btnCharge.labelstring = hasPaid ? words_ch.btl_get : words_ch.gotoCharge
    this.actLabel.node.active = hasPaid && !isDue
    // Also true when no card is shown, since every holds for an empty list.
    const isOver = this.shown.every(({ isRewarded }) => isRewarded)
    this.actLabel.text = isOver ? words_ch.first_charge_over : words_ch.first_charge_next
  }

  /**
   * Claiming goes before paying, and all due gifts go out in one request. Once the player has paid
   * and nothing is due, a press does nothing.
   */
  gotoReCharge(): void {
    const { dueIds } = this
    if (dueIds.length > 0) WebSocketMgr.instance.ReqQuestsReward(dueIds)
    else if (!UserDataMgr.activityData.isActiveFirstCharge) {
      this.handleClose()
      gotoCharge()
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/actFirstChargeWin': []
  }
}

/*
 * Offers an exchange that costs an item, and stays open from one use to the next. A click on use
 * only sends the item's id; the counts change when NOTIFY_USE_TMZS brings new numbers to
 * updateView. Changes to the player's items go through redraw, which renews the item and the
 * button but not the counts.
 */
import type { TimeBar } from '#battle/hand/TimeBar'
import { BattleMgr } from '#battle/state/BattleMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, RichText } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { Currencyitemcomp } from '#ui/tiles/money/Currencyitemcomp'
import { AnswerWindow } from './AnswerWindow'

/** Before a battle begins the player may exchange his public cards, as often as he is allowed and can pay for. */
export class TmzsWin extends AnswerWindow {
  override openingSound = ''
  timeBar!: TimeBar
  lb_remainCount!: Label
  text_prompt!: RichText
  itemComp!: Currencyitemcomp
  useBtn!: CommonBtn

  override show(seconds: number, total: number, used: number, free: number, [isUnlimited]: [boolean?] = []): void {
    super.show()
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    GameCore.on(GameCore.NOTIFY_USE_TMZS, this.updateView, this)
    this.waitFor(seconds, this.timeBar)
    this.redraw()
    // This comes last because it may cancel and close the window at once, when no use is left.
    this.updateView(total, used, free, isUnlimited)
  }

  updateView(total: number, used: number, free: number, isUnlimited = false): void {
    // With a total of 3, one use leaves 2 to show, and the third ends the window. Without a limit
    // the numbers aren't compared.
    if (used >= total && !isUnlimited) {
      this.clickClose()
      return
    }
    this.lb_remainCount.text = isUnlimited
      ? words_ch.tmzs_remaincount_nolimit
      : StringUtils.Format(words_ch.tmzs_remaincount, total - used)
    this.text_prompt.text = free ? StringUtils.Format(words_ch.tmzs_prompt_free, free) : words_ch.tmzs_prompt
    this.updateBtnState()
  }

  private get itemId(): number {
    // 0 stands for no item: the picture then stays as it was, the button is off and clickUse sends
    // nothing.
    return BattleMgr.getSwitchCardItem()?.Id ?? 0
  }

  protected override redraw(): void {
    if (this.itemId) this.itemComp.itemId = this.itemId
    this.updateBtnState()
  }

  private updateBtnState(): void {
    this.useBtn.interactable = this.itemId > 0 && UserDataMgr.getItemCount(this.itemId) > 0
  }

  clickUse(): void {
    if (this.itemId) BattleMgr.answers?.operate([this.itemId])
  }

  clickClose(): void {
    // The cancel goes out before the window closes, also when updateView closes it because the
    // uses are spent.
    BattleMgr.answers?.cancel()
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/tmzsWin': [seconds: number, total: number, used: number, free: number, isUnlimited: boolean]
  }
}

/*
 * Sells a token in two durations and shows how long a held one still runs. show() fills the
 * choices from the shop's rows and selects the first; choose() keeps the matching row in chosen,
 * and clickBuy() starts the recharge with it. updateZSLView() draws the token's state and the
 * button, and runs after a choice, an item change and on the second tick.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node, Touch } from '#engine'
import { moneyText } from '#features/shop/money'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TokenChoice } from './TokenChoice'

/** How long the token still works, "2天 03:00:00". */
function timeLeft(expiry: number): string {
  // An expiry of 0 counts as endless, and a token without an expire_time arrives here as 0 too.
  if (!expiry) return StringUtils.Format(words_ch.zsl_countdown_label, words_ch.forever, '')
  // Held at 0 or above, so a token that has just run out shows no negative time.
  const left = Math.max(0, expiry - GameCore.serverTimeStamp)
  // With days of 86400 seconds, 183600 seconds left give 2 whole days, and the remaining 10800 go
  // to the clock as three hours. Under one day the day part is left out.
  const days = Math.trunc(left / daySeconds)
  const clock = DateUtils.timeRemainDesc2(left - days * daySeconds)
  return StringUtils.Format(words_ch.zsl_countdown_label, days ? days + words_ch.day : '', clock)
}

/** The token with which all gods follow the player, for a week or a month. */
export class ZslWin extends BaseWindow {
  override hideBanner = true
  seven!: TokenChoice
  thirty!: TokenChoice
  zslDay!: Label
  zslCountDownLabel!: Label
  /** What the token does, while the player has none. */
  desc!: Label
  btnBuy!: CommonBtn
  tips!: Node
  /** Shows and hides the rules. */
  tipsBtn!: Node
  private chosen: ShopItemConfRow | null = null

  override show(): void {
    super.show()
    // Rows and choices are paired by position: the first row goes to seven, the second to thirty.
    // A choice without a row is hidden.
    const rows = ShopDataMgr.getShopItemsByTag(ClientShopTagType.zsl)
    this.choices.forEach((choice, i) => {
      const row = rows[i]
      choice.node.active = !!row
      choice.value = row?.Id ?? 0
      choice.label = row?.Desc ?? ''
      choice.price.text = moneyText(row?.Price)
      choice.node.on('click', () => this.onClickItem(choice))
    })
    this.desc.text = ItemDataMgr.getItemDataById(ItemDataMgr.GODSTOKENFREE)?.Desc ?? ''
    this.node.on('capture:touch-start', this.hideRules, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    GameCore.on(GameCore.SECOND_TICK, this.updateZSLView, this)
    // Has to follow the loop, since choose() reads the value and the label that were set there. It
    // also draws the window for the first time.
    this.choose(this.seven)
  }

  private get choices(): TokenChoice[] {
    return [this.seven, this.thirty]
  }

  onClickItem(choice: TokenChoice): void {
    this.choose(choice)
  }

  private choose(choice: TokenChoice): void {
    for (const each of this.choices) each.selected = each === choice
    // Null when the shop has no such row; the buy button is then off and clickBuy() does nothing.
    this.chosen = ShopDataMgr.getShopDataById(choice.value) ?? null
    this.zslDay.text = choice.label
    this.updateZSLView()
  }

  protected override redraw(): void {
    this.updateZSLView()
  }

  /** Nobody can have a second token before the first has ended. */
  private updateZSLView(): void {
    const { itemData } = UserDataMgr
    const { hasGodsToken } = itemData
    const token = itemData.getItemById(ItemDataMgr.GODSTOKENFREE)
    this.zslCountDownLabel.node.active = hasGodsToken
    this.desc.node.active = !hasGodsToken
    this.zslCountDownLabel.text = hasGodsToken ? timeLeft(token?.expire_time ?? 0) : ''
    this.btnBuy.interactable = !hasGodsToken && !!this.chosen
    this.btnBuy.labelstring = hasGodsToken ? words_ch.zsl_active_label : moneyText(this.chosen?.Price)
  }

  clickBuy(): void {
    if (this.chosen) GameCore.startRecharge(this.chosen)
  }

  showZSLTips(): void {
    this.tips.active = !this.tips.active
  }

  /** Any touch ends the rules; their button does so by itself. */
  private hideRules({ target }: Touch): void {
    // The button is left out because its click toggles the rules: hidden here as the touch starts,
    // they would be opened again by the click.
    if (target !== this.tipsBtn) this.tips.active = false
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/zslWin': []
  }
}

import { DateUtils } from '#common/DateUtils'
import { ClientShopTagType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node, Sprite, Touch } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { moneyText } from '#features/shop/money'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'

const DAY = 86_400

export interface TokenChoice {
  root: Node
  days: Label
  price: Label
  plate: Sprite
  /** Lie round the chosen one. */
  marks: readonly Node[]
}

/** How long the token still works, "2天 03:00:00". */
function timeLeft(expiry: number): string {
  if (!expiry) return StringUtils.Format(words_ch.zsl_countdown_label, words_ch.forever, '')
  const left = Math.max(0, expiry - GameCore.serverTimeStamp)
  const days = Math.trunc(left / DAY)
  const clock = DateUtils.timeRemainDesc2(left - days * DAY)
  return StringUtils.Format(words_ch.zsl_countdown_label, days ? days + words_ch.day : '', clock)
}

/** The token with which all gods follow the player, for a week or a month. */
export class ZslWin extends BaseWindow {
  override hideBanner = true
  /** The short one first. */
  choices!: readonly TokenChoice[]
  zslDay!: Label
  zslCountDownLabel!: Label
  /** What the token does, while the player has none. */
  desc!: Label
  btnBuy!: CommonBtn
  tips!: Node
  /** Shows and hides the rules. */
  tipsBtn!: Node
  private rows: readonly ShopItemConfRow[] = []
  private chosen = 0

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.rows = ShopDataMgr.getShopItemsByTag(ClientShopTagType.zsl)
    this.choices.forEach(({ root, days, price }, i) => {
      const row = this.rows[i]
      root.active = !!row
      days.text = row?.Desc ?? ''
      price.text = moneyText(row?.Price)
      root.on('click', () => this.onClickItem(i))
    })
    this.desc.text = ItemDataMgr.getItemDataById(ItemDataMgr.GODSTOKENFREE)?.Desc ?? ''
    this.node.on('capture:touch-start', this.hideRules, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    GameCore.on(GameCore.SECOND_TICK, this.updateZSLView, this)
    this.redraw()
  }

  private onClickItem(index: number): void {
    AudioMgr.inst.playClick()
    this.chosen = index
    this.redraw()
  }

  protected override redraw(): void {
    this.choices.forEach(({ plate, marks }, i) => {
      plate.picture = i === this.chosen ? 'godsToken/choice_on' : 'godsToken/choice'
      for (const mark of marks) mark.active = i === this.chosen
    })
    this.zslDay.text = this.rows[this.chosen]?.Desc ?? ''
    this.updateZSLView()
  }

  /** Nobody can have a second token before the first has ended. */
  private updateZSLView(): void {
    const { itemData } = UserDataMgr
    const { hasGodsToken } = itemData
    const row = this.rows[this.chosen]
    const token = itemData.getItemById(ItemDataMgr.GODSTOKENFREE)
    this.zslCountDownLabel.node.active = hasGodsToken
    this.desc.node.active = !hasGodsToken
    this.zslCountDownLabel.text = hasGodsToken ? timeLeft(token?.expire_time ?? 0) : ''
    this.btnBuy.interactable = !hasGodsToken && !!row
    this.btnBuy.labelstring = hasGodsToken ? words_ch.zsl_active_label : moneyText(row?.Price)
  }

  clickBuy(): void {
    GameCore.startRecharge(this.rows[this.chosen])
  }

  showZSLTips(): void {
    this.tips.active = !this.tips.active
  }

  /** Any touch ends the rules; their button does so by itself. */
  private hideRules({ target }: Touch): void {
    if (target !== this.tipsBtn) this.tips.active = false
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/zslWin': []
  }
}

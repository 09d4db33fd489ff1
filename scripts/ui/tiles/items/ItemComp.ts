/*
 * Shows one item as a square tile with icon, frame, name, count, remaining time and marks, and
 * opens its tip or information. Giving it an item stores the record and runs `updateView`, which
 * looks the item up in the tables and redraws all of that. The switches are read during this
 * redraw, so they have to be set before the item. The marks for rewarded, bought, locked and new
 * come after it, because the redraw writes the corner mark anew and may switch the shade. Shade
 * and corner are shared by several setters, and the last one written shows.
 */
import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, node, Sprite, type Touch } from '#engine'
import { gameconf, gamedef } from '#schema/messages'
import { setMark } from '#ui/controls/marks/marks'
import { LayoutItemComp } from '#ui/lists/LayoutItemComp'
import { readable, seenScale } from '#ui/look/phones'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { itemLook } from './itemLook'

const { DetailType } = gamedef.GameOver
/**
 * Typed over the whole enum, so a new reason does not compile until it has an entry here.
 */
const bonuses: Record<gamedef.GameOver.DetailType, string> = {
  [DetailType.DT_BASE]: '',
  [DetailType.DT_VIP]: 'base/item/vip_icon',
  [DetailType.DT_ITEM_BONUS]: 'base/item/vip_jiacheng',
}
/** Wider marks of the upper right corner are shown smaller. */
const statusWidth = 62
const minCountSize = 19
/** On the screen. */
const minSeenSize = 13

/** The square tile of an item. Set its switches first, then give it the item. */
export class ItemComp extends LayoutItemComp<ItemRecord> {
  frame!: Sprite
  itemImg!: RuntimeImg
  countLabel!: Label
  countdownLabel!: Label
  itemName!: Label
  statuIcon!: Sprite
  selectedIcon!: Sprite
  itemMask!: Node

  enableBg = true
  /** Shows how long the item is still valid. */
  enableLimit = true
  enableTips = false
  enableName = false
  /** Where there is none, the player can buy some. */
  enableBuy = false
  /** A reward to come; its information offers no use. */
  isPreview = false
  /** Why a game gave this reward; shown with the next item. */
  addDetailType = DetailType.DT_BASE
  /**
   * The very object the owner handed in, not a copy.
   */
  private record: ItemRecord | null = null
  /**
   * Counted on top of the record by `addCount`; a new item sets it back to 0.
   */
  private added = 0
  private nativeTips = true
  private rewarded = false
  private bought = false
  private tag: Node | null = null
  private addSign: Node | null = null

  get item(): ItemRecord | null {
    return this.record
  }
  set item(item: ItemRecord | null) {
    this.record = item
    this.added = 0
    this.updateView()
    // Read here and not later: changing `enableTips` afterwards has no effect until the next item.
    this.toolTip = item && this.enableTips ? ItemNativeTips : null
  }

  /**
   * `enableTips` goes first because the item's setter chooses the tooltip by it. Left out, it
   * becomes true, whatever the field held before.
   */
  override setData(item: ItemRecord | null, enableTips = true): void {
    this.enableTips = enableTips
    super.setData(item)
  }

  override refreshUI(): void {
    // Without data the tile keeps what it shows.
    if (this.mData) this.item = this.mData
  }

  get itemId(): number {
    return this.record?.item_id ?? 0
  }

  get itemCount(): number {
    return this.record?.count ?? 0
  }
  set itemCount(count: number) {
    if (!this.record) return
    // Writes into the owner's record, so the owner sees the new count too.
    this.record.count = count
    this.updateCountview()
  }

  /** Counts more of the item on the tile; its record stays. */
  addCount(more: number): void {
    if (!this.record) return
    this.added += more
    this.countLabel.text = String(this.itemCount + this.added)
  }

  updateView(): void {
    const row = ItemDataMgr.getItemDataById(this.itemId)
    const look = row && itemLook(row)
    // An item the tables lack loads no icon and gets neither frame nor name, so nothing of the one
    // before stays.
    this.itemImg.load(row ? ItemDataMgr.getItemIconRes(row.Id) : '')
    this.frame.picture = look && this.enableBg ? look.frame : ''
    this.itemName.node.active = this.enableName
    this.itemName.text = row?.Name ?? ''
    if (look) this.itemName.color = look.color
    this.updateCountdown()
    this.showAddTag()
    // Assigned to itself for the setter's sake: that is where the tap listener is attached, also
    // for a tile whose owner never touched the switch.
    this.enableNativeClickTips = this.nativeTips
    this.updateCountview()
  }

  private get expiry(): number {
    // 0 stands for an item without a date of expiry.
    return Number(this.record?.expire_time ?? 0)
  }

  /** Several gods' tokens to come are one that lasts longer. */
  private get isTime(): boolean {
    // A token with a date is already running, so it is shown like other items.
    return !this.expiry && ItemDataMgr.getItemDataById(this.itemId)?.ItemType === gameconf.ItemType.ITGodsToken
  }

  updateCountdown(): void {
    const { expiry } = this
    const { ValidTime } = ItemDataMgr.getItemDataById(this.itemId) ?? {}
    // What is still to come says how long it will last.
    const lasts = ValidTime && this.isTime ? ValidTime * this.itemCount : ValidTime
    // A date counts down by the server's clock and stops at 0. Without one the validity from the
    // table is shown, for tokens times their number: seven of one day each give seven days. Items
    // with neither leave `left` undefined and the label empty.
    const left = expiry ? Math.max(0, expiry - GameCore.serverTimeStamp) : lasts
    this.countdownLabel.text = this.enableLimit && left !== undefined ? DateUtils.timeRemainDesc(left, false) : ''
  }

  /** On phones every row is small. */
  override start(): void {
    if (GameCore.isNative) this.seenAt = seenScale(this.node)
  }

  /** How small the row is in which the item lies: its count stays readable. */
  set seenAt(scale: number) {
    const { node } = this.countLabel
    const size = Math.max(minCountSize, readable(scale, minSeenSize))
    // Moves up by half of what the text grows: from 19 to 27 that is 4. It is measured from the
    // present size, so a second call with the same scale moves nothing.
    node.y += (size - this.countLabel.size) / 2
    this.countLabel.size = size
    if (GameCore.isNative)
      for (const words of [this.countLabel, this.countdownLabel, this.itemName]) words.seenAt = scale
  }

  /**
   * Zero shows only where the player can buy more, and then in red with the shade and the sign for
   * adding. Otherwise an empty stack has no figure, and neither has a token to come.
   */
  updateCountview(): void {
    const count = this.itemCount
    const canBuy = count <= 0 && this.enableBuy
    this.countLabel.text = (count > 0 || canBuy) && !this.isTime ? String(count) : ''
    this.countLabel.color = canBuy ? GameStyles.text_red : GameStyles.color_white_pure
    // Tiles without buying leave the shade alone, since it may belong to a reward or a purchase.
    if (this.enableBuy) this.itemMask.active = canBuy
    // Created once at the first need, and from then on only switched.
    if (canBuy && !this.addSign) {
      this.addSign = this.node.addChild(node('add'))
      this.addSign.add(Sprite, { picture: 'base/baseui/bg_tianjia' })
    }
    if (this.addSign) this.addSign.active = canBuy
  }

  // Marks

  set selected(selected: boolean) {
    setMark(this.selectedIcon, selected ? 'base/item/selected' : '')
  }

  get isRewarded(): boolean {
    return this.rewarded
  }
  set isRewarded(rewarded: boolean) {
    this.rewarded = rewarded
    this.itemMask.active = rewarded
    this.setStatus(rewarded ? 'base/item/icon_rewarded' : '', 28, 28)
  }

  set isBuyed(bought: boolean) {
    this.bought = bought
    this.itemMask.active = bought
    this.setStatus(bought ? 'popup/shop/bg_bought' : '', 28, 28)
  }

  set isLock(locked: boolean) {
    // Rewarded and bought tiles are not shaded as locked, so write those two first.
    this.itemMask.active = locked && !this.rewarded && !this.bought
  }

  /** More than usual, and why. */
  showAddTag(): void {
    this.setStatus(bonuses[this.addDetailType], 27, 27)
  }

  /**
   * Takes the corner over from the mark for a bonus, or clears it when the item is not new.
   */
  updateIsNew(): void {
    this.setStatus(UserDataMgr.itemData.itemIsNew(this.itemId) ? 'base/item/icon_new' : '', 48, 49)
  }

  /** The upper right corner has room for one mark; the last one wins. */
  private setStatus(picture: string, x: number, y: number): void {
    // The picture comes first, because the scale below is worked out from its width.
    setMark(this.statuIcon, picture)
    const mark = this.statuIcon.node
    mark.x = picture ? x : 48
    mark.y = picture ? y : 49
    // A mark 124 wide is shown at 62 / 124 = 0.5, one of 40 at full size. A width of 0 counts as
    // 1, which avoids a division by zero.
    mark.scale = Math.min(1, statusWidth / (mark.width || 1))
  }

  set isProbalityReward(on: boolean) {
    this.setTag(on, 'base/baseui/bg_gl')
  }

  set isOwn(on: boolean) {
    this.setTag(on, 'base/item/icon_own', -16)
  }

  set isFirstPass(on: boolean) {
    this.setTag(on, 'base/baseui/bg_stjl')
  }

  set isPerfectExpediton(on: boolean) {
    this.setTag(on, 'adventure/herospirit/bg_wanmeiyuanzheng')
  }

  /**
   * All tags share one node, created when first switched on. Switching off a tag that never was
   * creates nothing.
   */
  private setTag(on: boolean, picture: string, x = -28): void {
    if (on) {
      this.tag ??= this.createTagIcon(picture)
      this.tag.x = x
    }
    if (this.tag) this.tag.active = on
  }

  createTagIcon(picture: string): Node {
    const tag = node('tag', { x: -28, y: 40 })
    tag.add(Sprite, { picture })
    return this.node.addChild(tag)
  }

  // Information

  /** On phones a tap tells more of the item. */
  get enableNativeClickTips(): boolean {
    return this.nativeTips
  }
  set enableNativeClickTips(enabled: boolean) {
    // Away from phones the wish is dropped, and the getter then says false.
    this.nativeTips = enabled && GameCore.isNative
    if (this.nativeTips) this.node.on('touch-end', this.clickItemInfo, this)
    else this.node.off('touch-end', this.clickItemInfo, this)
  }

  clickItemInfo(): void {
    // Nothing to tell of an item that the tables lack, or of an empty tile.
    if (!ItemDataMgr.getItemDataById(this.itemId)) return
    // The place is measured in the parent, so the parent has to go along with it.
    const { x, y, parent, width } = this.node
    WinMgr.showWin(WinMgr.ItemInfoWin, WinMgr.None, this.record, { x, y }, parent, width)
  }

  override showTips(touch?: Touch): Node | null {
    return this.record && TipsMgr.showTip(ItemNativeTips, 'ItemNativeTips', this.record, touch)
  }
}

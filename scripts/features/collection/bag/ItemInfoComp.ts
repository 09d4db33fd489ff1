/*
 * Shows the chosen item's details and fits the panel's height to them. Setting `item` drives it
 * all: `refreshUi` fills the labels and buttons, then `showContents` rebuilds the tiles of a
 * chest. Both end in `shrink`, which moves the lower parts up to the description and keeps the
 * distance in `lost`, so that it can be undone for the next item. `updateCountdown` can also be
 * called alone to renew the time left.
 */
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import type { ItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { Component, Label, type Node, type RichText, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { itemLook } from '#ui/tiles/items/itemLook'
import { chestContents } from './chestContents'

/** The panel's room for what a chest holds. */
const contentsWidth = 400
const gap = 44

/** The chosen item of the bag, with what can be done with it. */
export class ItemInfoComp extends Component {
  itemIcon!: RuntimeImg
  frame!: Sprite
  itemName!: Label
  desc!: Label
  countLabel!: RichText
  countDownLabel!: Label
  btnSold!: Node
  btnUse!: Node
  sourceNode!: Node
  sourceLabel!: Label
  /** What a chest may hold. */
  contentsNode!: Node
  contents!: Node
  /** What stands on the panel's lower edge, from top to bottom. */
  lower!: Node[]
  /** A reward to come cannot be used. */
  isPreview = false
  private _item: ItemRecord | null = null
  /** How much lower the panel is than with everything in it. */
  private lost = 0

  get item(): ItemRecord | null {
    return this._item
  }
  set item(item: ItemRecord | null) {
    this._item = item
    this.refreshUi()
    this.showContents()
  }

  private get row(): ItemConfRow | undefined {
    return ItemDataMgr.getItemDataById(this._item?.item_id ?? 0)
  }

  refreshUi(): void {
    const { _item: item, row } = this
    // No item, or one without a row, hides the whole panel; the old texts stay in it unseen.
    this.node.active = !!item && !!row
    if (!item || !row) return
    this.itemIcon.load(ItemDataMgr.getItemIconRes(row.Id))
    this.frame.picture = itemLook(row).frame
    this.itemName.text = row.Name
    this.desc.text = row.Desc ?? ''
    this.countLabel.text = StringUtils.Format(words_ch.item_count, item.count)
    this.btnSold.active = !!row.SellReturnItems?.length
    this.btnUse.active = !!row.UseType && !this.isPreview
    this.sourceNode.active = !!row.SourceDesc
    this.sourceLabel.text = StringUtils.Format(words_ch.item_source, row.SourceDesc ?? '')
    this.updateCountdown()
    this.shrink()
  }

  /** No room stays empty between the description and what follows. */
  private shrink(): void {
    // The first active part decides the distance; hidden ones take no room.
    const next = this.lower.find(({ active }) => active)
    if (!next) return
    const { node: words } = this.desc
    // `next.y` already contains the earlier shift, so `lost` is added back to get the whole
    // distance. With the description at -100 and 60 high, and the next part at -300, it is -100 -
    // 60 - 44 + 300 = 96.
    const lost = this.lost + words.y - words.height - gap - next.y
    // Only the difference to the last shift is applied, so a second call without changes moves
    // nothing. If a longer description brings 96 down to 56, the step is -40 and the panel grows
    // again. Below 0 it stops at the full layout.
    const step = Math.max(0, lost) - this.lost
    this.lost += step
    this.node.height -= step
    for (const part of this.lower) part.y += step
  }

  private showContents(): void {
    this.contents.destroyChildren()
    const tiles = this.row ? chestContents(this.row) : []
    this.contentsNode.active = tiles.length > 0
    for (const tile of tiles) this.contents.addChild(tile)
    // Only wide contents are scaled down: 500 becomes 400 at 0.8, while 300 stays at 1. The inner
    // `max` keeps an empty node of width 0 from dividing by zero.
    const scale = Math.min(1, contentsWidth / Math.max(1, this.contents.width))
    this.contents.scale = scale
    // The label sits inside two scaled nodes, so it gets the product of both scales.
    for (const tile of tiles) tile.child('range')!.need(Label).seenAt = scale * tile.scale
    // Fitted again, as `contentsNode` may have been switched on or off since `refreshUi` measured.
    this.shrink()
  }

  updateCountdown(): void {
    const expiry = Number(this._item?.expire_time ?? 0)
    // A missing `expire_time` counts as 0, which means no limit and no countdown.
    this.countDownLabel.node.active = expiry > 0
    this.countDownLabel.text = expiry ? this.timeLeft(expiry - GameCore.serverTimeStamp) : ''
  }

  private timeLeft(seconds: number): string {
    if (seconds <= 0) return words_ch.item_expired
    // Whole days are split off and the rest is described apart: a day and an hour give 1 and one
    // hour. Under a day the first part stays empty.
    const days = Math.floor(seconds / daySeconds)
    const rest = DateUtils.timeRemainDesc2(seconds % daySeconds)
    return StringUtils.Format(words_ch.item_expireTime, days ? days + words_ch.DateUtils2 : '', rest)
  }
}

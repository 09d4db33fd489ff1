/*
 * Shows one item record and keeps the tip current while it is open. show stores the record and
 * fills the head and the lines; after that, a change in what the player owns runs updateOwned, and
 * the second tick runs updateCountdown. Both read the stored record, so they follow the item shown
 * last. Lines without text are switched off, and resize then fits the tip to the rest.
 */
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import type { ItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Layout, type RichText } from '#engine'
import { gameconf } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { itemLook } from '#ui/tiles/items/itemLook'
import { validity } from './validity'

const { ITCardBuild, ITCardHero, ITCurrency, ITOGExpelMapItem } = gameconf.ItemType

/** What an item is, where it comes from and how many of it the player has. */
export class ItemNativeTips extends Component {
  item!: ItemComp
  itemName!: Label
  typeLabel!: Label
  itemCount!: Label
  descLabel!: RichText
  sourceLabel!: Label
  countdownLabel!: Label
  /** Behind the head, in the colour of the quality. */
  sprite!: RuntimeImg
  rows!: Layout
  private record: ItemRecord | null = null

  show(record: ItemRecord): void {
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    GameCore.listenOwned(this.updateOwned, this)
    this.record = record
    this.item.enableBg = false
    this.item.enableLimit = false
    this.item.enableNativeClickTips = false
    this.item.item = record
    // An id without a table row gives empty texts and an empty ground, so nothing of the item
    // before remains.
    const row = ItemDataMgr.getItemDataById(record.item_id)
    const look = row && itemLook(row)
    this.itemName.text = row?.Name ?? ''
    if (look) this.itemName.color = look.color
    this.sprite.load(look?.ground ?? '')
    this.typeLabel.text = row ? this.typeName(row) : ''
    this.updateOwned()
    this.setLine(this.descLabel, row?.Desc)
    this.setLine(this.sourceLabel, row?.SourceDesc)
    // Comes last because it also resizes the tip, which needs the description and source lines in
    // their final state.
    this.updateCountdown()
  }

  private updateOwned(): void {
    const row = ItemDataMgr.getItemDataById(this.record?.item_id ?? 0)
    this.itemCount.text = row ? this.ownedText(row) : ''
  }

  onSecond(): void {
    // The tick also arrives while the tip is detached; then there is nothing to redraw.
    if (this.node.shown) this.updateCountdown()
  }

  updateCountdown(): void {
    // A missing expire_time becomes 0, for which validity returns no text, so the line disappears.
    this.setLine(this.countdownLabel, validity(Number(this.record?.expire_time ?? 0)))
    this.resize()
  }

  /** Lines without text leave no gap. */
  private setLine(line: Label, text = ''): void {
    line.text = text
    line.node.active = text !== ''
  }

  private resize(): void {
    // The layout has to run first, or the height would still be that of the previous lines. With y
    // = -136, rows of 100 give 100 + 136 + 16 = 252.
    this.rows.apply()
    this.node.height = this.rows.node.height - this.rows.node.y + 16
  }

  private typeName({ ItemType }: ItemConfRow): string {
    return ItemType === ITOGExpelMapItem ? words_ch.item_outGod : (ItemDataMgr.getShowItemType(ItemType) ?? '')
  }

  private ownedText(row: ItemConfRow): string {
    const isMoney = row.Id === GameCore.goldID || row.Id === GameCore.diamonID
    // Among currencies only gold and diamonds show a count; other types follow isHidenOwnNum. A
    // count of 0 is still shown.
    if (row.ItemType === ITCurrency ? !isMoney : this.isHidenOwnNum(row)) return ''
    return words_ch.item_tips_own + UserDataMgr.getItemCount(row.Id)
  }

  isHidenOwnNum(row: ItemConfRow | undefined): boolean {
    if (!row || row.ItemType === ITCardBuild || row.ItemType === ITCardHero) return true
    // Compares the displayed type names, so every item type that shares this word hides its count.
    return ItemDataMgr.getShowItemType(row.ItemType) === words_ch.item_exp_type
  }
}

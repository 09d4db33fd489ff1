/*
 * Shows a row of the treasury preview: a time in minutes and a tile for each item to be expected
 * by then. Setting previewId does all the work, from the table to the finished tiles.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Layout } from '#engine'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

const maxShortLength = 7

/** What a guard gathers in so many minutes. */
export class TreasuryPreviewItemComp extends Component {
  itemContainer!: Layout
  timeLabel!: Label

  /**
   * Adds tiles without removing earlier ones, so set it once for each row, as the treasury window
   * does. An unknown id leaves the row untouched.
   */
  set previewId(id: number) {
    const preview = HeroSpiritDataMgr.getTreasuryPreviewData(id)
    if (!preview) return
    // Seconds become whole minutes, rounded down: 3659 / 60 gives 60.
    this.timeLabel.text = StringUtils.Format(words_ch.treasury_previewitem_label, Math.floor(preview.TimeStamp / 60))
    for (const { TreasuryPreviewItemId, TreasuryPreviewItemCount } of preview.Data) {
      const tile = createItem()?.need(ItemComp)
      if (!tile) continue
      Object.assign(tile, { enableTips: true, isPreview: true })
      // Count 1 only fills the item's data. The amount to show may be a range, so it is written to
      // the label as text after this.
      tile.item = ItemDataMgr.createItemData({ Id: TreasuryPreviewItemId, Count: 1 })
      tile.seenAt = this.itemContainer.node.scaleX
      this.tellCount(tile.countLabel, String(TreasuryPreviewItemCount))
      this.itemContainer.node.addChild(tile.node)
    }
  }

  /** Thousands would be too small to read in one line. */
  private tellCount(label: Label, count: string): void {
    // Seven characters stay on one line, as in 100-200. The nine of 1000-2000 break after the
    // dash, and the label moves up by half its letter size to make room.
    const isLong = count.length > maxShortLength
    label.text = isLong ? count.replace('-', '-\n') : count
    if (isLong) label.node.y += label.size / 2
  }
}

/*
 * Fills a row with one preview tile for each reward of a quest, perfect rewards before ordinary
 * ones. A list that is undefined counts as empty.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { HeroSpiritQuestConfRow, ItemPair } from '#common/tables/rows'
import { AudioMgr } from '#core/AudioMgr'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** What an expedition brings home. What only a perfect one adds comes first and says so. */
export function showQuestRewards(row: Node, { PerfectRewards = [], FinishRewards = [] }: HeroSpiritQuestConfRow): void {
  // Clearing first lets the same row be filled again without doubling its tiles.
  row.destroyChildren()
  const add = (pack: ItemPair, isPerfect: boolean) => {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return
    Object.assign(tile, { enableTips: true, isPreview: true })
    tile.item = ItemDataMgr.createItemData(pack)
    tile.isPerfectExpediton = isPerfect
    // The layouts shrink their reward rows, to 0.68 or 0.76 for instance, and the tile is told
    // that scale.
    tile.seenAt = row.scaleX
    row.addChild(tile.node)
    // The tile is in the row by now, so leaving here only skips the chest preview that gifts open
    // in place of their tips.
    if (ItemDataMgr.getItemDataById(pack.Id)?.ItemType !== gameconf.ItemType.ITGift) return
    tile.enableNativeClickTips = false
    tile.node.on('touch-end', () => {
      AudioMgr.inst.playClick()
      WinMgr.showWin(WinMgr.ChestPreviewWin, WinMgr.None, pack.Id)
    })
  }
  for (const pack of PerfectRewards) add(pack, true)
  for (const pack of FinishRewards) add(pack, false)
}

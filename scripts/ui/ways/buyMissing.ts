import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WinMgr } from '#ui/windows/WinMgr'

/** Offers what the player lacks of an item, perhaps with where else it comes from; what no shop has is only named. */
export function buyMissing(itemId: number, missing = 1, tellsSource = false): void {
  const item = ItemDataMgr.getItemDataById(itemId)
  if (!item?.TargetShopItemId) {
    GameCore.addActionInfo(StringUtils.Format(words_ch.useItem_notenough, item?.Name ?? ''))
    return
  }
  const source = tellsSource && item.SourceDesc ? [words_ch.source_desc + item.SourceDesc] : []
  WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item.TargetShopItemId, itemId, missing, ...source)
}

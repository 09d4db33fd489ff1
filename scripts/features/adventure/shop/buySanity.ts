/*
 * Opens the quick purchase for the item that stands for sanity, with a prompt that names it.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** Offers more sanity to a party that has none left. */
export function buySanity(): void {
  const { SanItemId } = WSQZDataMgr.gameData
  const { TargetShopItemId, Name = '' } = ItemDataMgr.getItemDataById(SanItemId) ?? {}
  // An unknown item or one without a shop entry cannot be offered, so nothing opens.
  if (!TargetShopItemId) return
  const prompt = StringUtils.Format(words_ch.wsqz_san_notenough, Name)
  const window = WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, TargetShopItemId, SanItemId, 1, prompt)
  // The purchase belongs to the current map; the window may be missing.
  if (window) Object.assign(window, { mapId: UserDataMgr.wsqzData.currentMapId })
}

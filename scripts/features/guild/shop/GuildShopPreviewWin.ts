/*
 * Shows the goods of the guild's shop as a plain list, in the order guildGoods gives them. The ids
 * are not filtered by today's offers, which is what sets this list apart from the one in
 * GuildShopView.
 */
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { GuildShopItemPreview } from './GuildShopItemPreview'
import { guildGoods } from './guildGoods'

/** All goods of the guild's shop, offered today or not. */
export class GuildShopPreviewWin extends BaseWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl

  override show(): void {
    super.show()
    const rows = new DataRows<number, GuildShopItemPreview>({
      list: () => this.ctrl,
      prefab: 'prefabs/win/guild/shopPreviewItem',
      type: GuildShopItemPreview,
      // The ids are the data themselves, so each is its own key.
      keyOf: id => id,
    })
    rows.show(guildGoods())
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildShopPreviewWin': []
  }
}

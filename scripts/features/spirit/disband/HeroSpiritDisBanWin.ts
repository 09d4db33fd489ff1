/*
 * Shows what a spirit leaves behind and sends the request to disband him once the player agrees.
 * The window keeps only his id and looks him up again on each redraw, so a change of his level or
 * experience shows at once. The list of items comes from legacyOf, which needs no window and can
 * be used by itself.
 */
import { GameStyles } from '#common/GameStyles'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Layout, RichText, Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Asks before a spirit leaves for good, and shows what he leaves behind. */
export class HeroSpiritDisBanWin extends BaseWindow {
  override hideBanner = true
  quilty!: Sprite
  itemContainer!: Layout
  lbQiansan!: RichText
  private spiritId = 0

  override show(spiritId: number): void {
    super.show()
    // Stored before the redraw below, which looks the spirit up by this id.
    this.spiritId = spiritId
    this.redrawOn(GameCore.NOTIFY_UPDATESPIRIT, GameCore.NOTIFY_DELETESPIRIT)
    this.redraw()
  }

  protected override redraw(): void {
    const spirit = UserDataMgr.spiritData.getSpiritById(this.spiritId)
    const conf = HeroSpiritDataMgr.getHeroSpiritData(spirit?.hero_spirit_id ?? 0)
    if (!spirit || !conf) {
      // Reached when the spirit is gone, for instance after his deletion is announced. The window
      // may already be closing by then, as clickDisBand closes it right after sending, and the
      // check prevents a second onClose.
      if (!this.isClosing) this.onClose()
      return
    }
    this.quilty.picture = `base/quality/rare_${conf.Rare}`
    const color = GameStyles.colourText('color_spirit_', conf.Rare)
    this.lbQiansan.text = StringUtils.Format(words_ch.herospirit_disBand, color, conf.Name + spirit.level)
    // Redraws repeat, so the old tiles go first; otherwise each update would add the same items
    // again.
    this.itemContainer.node.destroyChildren()
    for (const { Id, Count } of legacyOf(spirit, conf.Rare)) {
      const tile = createItem()?.need(ItemComp)
      if (!tile) continue
      tile.enableTips = true
      tile.item = ItemDataMgr.createItemData({ Id, Count })
      this.itemContainer.node.addChild(tile.node)
    }
  }

  clickCancel(): void {
    this.onClose()
  }

  clickDisBand(): void {
    WebSocketMgr.instance.ReqHeroSpiritDisband(this.spiritId)
    this.onClose()
  }
}

/** Something of his rarity, and a share of what he learned as books. */
export function legacyOf({ exp }: Pick<gamedef.HeroSpirit, 'exp'>, rarity: number): ItemPair[] {
  const items = HeroSpiritDataMgr.getRareData(rarity)?.DisbandReturnItems ?? []
  // Without any book the id is 0; when no worth is found, count becomes 0 below and nothing is
  // divided by it.
  const [book = 0] = ItemDataMgr.getItemIdsByType(gameconf.ItemType.ITHeroSpiritExp) ?? []
  const worth = ItemDataMgr.getItemDataById(book)?.EffectValues?.[0]
  const share = (exp * HeroSpiritDataMgr.globalData.DisbandReturnExpItemPCT) / 100
  // Only whole books are given. With 1000 experience, a share of 80 percent and books worth 300,
  // 800 / 300 gives 2 books, and the remaining 200 are lost.
  const count = worth ? Math.floor(share / worth) : 0
  // Books are added in a new list, so the one from getRareData is not changed.
  return count > 0 ? [...items, { Id: book, Count: count }] : items
}

/**
 * Binds the arguments for this window's path to the parameters of show, so the compiler finds
 * callers that no longer fit.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritDisBanWin': Parameters<HeroSpiritDisBanWin['show']>
  }
}

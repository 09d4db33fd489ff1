/*
 * Lists the items that can be used on one spirit, lets the player choose one and asks the server
 * to use it. show() comes first: it stores the spirit and the mode, builds the tiles if they do
 * not fit that mode, then brings texts, counts and buttons up to date. A touch on a tile changes
 * the chosen item id, and the buttons, the source of the light and both click handlers go by that
 * id.
 */
import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Layout, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { ItemComp } from '#ui/tiles/ItemComp'
import { buyMissing } from '#ui/view/buyMissing'
import { createItem } from '#ui/view/widgetFactories'
import { WinMgr } from '#ui/windows/WinMgr'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'

const { ITHeroSpiritExp, ITHeroSpiritReshape } = gameconf.ItemType
const { HERO_SPIRIT_STATUS_QUEST, HERO_SPIRIT_STATUS_GUARD_TREASURY, HERO_SPIRIT_STATUS_OG_EXPEL } =
  gamedef.HeroSpiritStatus

const whereabouts: Record<number, string> = {
  [HERO_SPIRIT_STATUS_QUEST]: words_ch.herospirit_yuanzeng,
  [HERO_SPIRIT_STATUS_GUARD_TREASURY]: words_ch.herospirit_baoku,
  [HERO_SPIRIT_STATUS_OG_EXPEL]: words_ch.herospirit_og_expel,
}

/** What makes a spirit grow and, once he knows everything, what makes him somebody else. */
export class SpiritConsumables extends Component {
  tips!: Label
  items!: Layout
  itemName!: Label
  itemDesc!: Label
  btnUserBtn!: CommonBtn
  btnUserAllBtn!: CommonBtn
  private spirit: gamedef.HeroSpirit | null = null
  private isReshape = false
  private tiles: ItemComp[] = []
  /**
   * 0 stands for no choice; both click handlers then do nothing.
   */
  private chosen = 0

  show(spirit: gamedef.HeroSpirit, isReshape: boolean): void {
    // Compared before isReshape is overwritten below. Within one mode the tiles and the choice
    // survive a change of spirit; a list that came out empty is built again.
    const isOther = !this.tiles.length || isReshape !== this.isReshape
    this.spirit = spirit
    this.isReshape = isReshape
    if (isOther) this.build()
    this.btnUserBtn.node.active = !isReshape
    this.btnUserAllBtn.node.x = isReshape ? 540 : 652
    this.btnUserAllBtn.label = isReshape ? words_ch.HeroSpiritAttributeComp1 : words_ch.HeroSpiritAttributeComp2
    this.tips.text = isReshape ? this.price : words_ch.HeroSpiritAttributeComp3
    this.updateCounts()
  }

  private build(): void {
    const type = this.isReshape ? ITHeroSpiritReshape : ITHeroSpiritExp
    // Items for experience are offered only if they name a TargetShopItemId; for reshaping, each
    // id of the type stays.
    const ids = (ItemDataMgr.getItemIdsByType(type) ?? []).filter(
      id => this.isReshape || ItemDataMgr.getItemDataById(id)?.TargetShopItemId,
    )
    this.items.node.destroyChildren()
    // A tile that could not be made becomes an empty list, which flatMap drops.
    this.tiles = ids.flatMap(id => this.tile(id) ?? [])
    this.select(ids[0] ?? 0)
  }

  private tile(item_id: number): ItemComp | null {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return null
    Object.assign(tile, { enableTips: true, enableBuy: true })
    tile.item = { item_id, count: UserDataMgr.getItemCount(item_id) }
    tile.enableNativeClickTips = false
    tile.node.name = `item_${item_id}`
    tile.node.on('touch-end', () => this.selectConsumeItem(tile))
    this.items.node.addChild(tile.node)
    return tile
  }

  /**
   * Goes by the rarity of the stored spirit, so show() has to store him before it asks for this.
   */
  private get price(): string {
    const packs = this.rarity?.ReshapeConsumeItems ?? []
    const nameOf = (id: number) => ItemDataMgr.getItemDataById(id)?.Name ?? ''
    const parts = packs.map(({ Id, Count }) => StringUtils.Format(words_ch.herospirit_need_rechange, Count, nameOf(Id)))
    return words_ch.herospirit_need + parts.join(words_ch.herospirit_need1)
  }

  private get rarity() {
    const kind = HeroSpiritDataMgr.getHeroSpiritData(this.spirit?.hero_spirit_id ?? 0)
    return HeroSpiritDataMgr.getRareData(kind?.Rare ?? 0)
  }

  /** From which the light flies to the level. */
  get source(): Node | null {
    return this.tiles.find(({ itemId }) => itemId === this.chosen)?.node ?? null
  }

  private select(itemId: number): void {
    this.chosen = itemId
    for (const tile of this.tiles) tile.selected = tile.itemId === itemId
    const item = ItemDataMgr.getItemDataById(itemId)
    this.itemName.text = item?.Name ?? ''
    this.itemDesc.text = item?.Desc ?? ''
    this.updateButtons()
  }

  selectConsumeItem(tile: ItemComp): void {
    AudioMgr.inst.playClick()
    // Asked before select() makes this tile the chosen one; afterwards it would be true at each
    // touch.
    const isAgain = tile.itemId === this.chosen
    this.select(tile.itemId)
    if (UserDataMgr.getItemCount(tile.itemId) < 1) buyMissing(tile.itemId, 1, true)
    else if (GameCore.isNative && (isAgain || this.isReshape)) tile.clickItemInfo()
  }

  private updateCounts(): void {
    for (const tile of this.tiles) tile.itemCount = UserDataMgr.getItemCount(tile.itemId)
    this.updateButtons()
  }

  private updateButtons(): void {
    // One piece is enough to enable the buttons, also if a reshape costs more: reshape() then
    // offers to buy the rest.
    const has = UserDataMgr.getItemCount(this.chosen) > 0
    for (const button of [this.btnUserBtn, this.btnUserAllBtn]) button.interactable = has
  }

  onClickUserItem(): void {
    if (this.spirit && this.chosen) WebSocketMgr.instance.ReqHeroSpiritAddExp(this.spirit.id, this.chosen, 1)
  }

  onClickUserAllItem(): void {
    const { spirit, chosen } = this
    if (!spirit || !chosen) return
    // For experience the whole stock goes in one request, and the spirit's status is not looked
    // at.
    if (this.isReshape) this.reshape(spirit)
    else WebSocketMgr.instance.ReqHeroSpiritAddExp(spirit.id, chosen, UserDataMgr.getItemCount(chosen))
  }

  /**
   * Asks in this order: is he away, is enough there, does the player agree. Only the last step
   * sends a request.
   */
  private reshape({ id, status }: gamedef.HeroSpirit): void {
    // Any status but 0 stops the reshape; one without an entry in whereabouts gives an empty
    // message.
    if (status) {
      GameCore.addActionInfo(whereabouts[status] ?? '')
      return
    }
    const needed = this.rarity?.ReshapeConsumeItems?.find(each => each.Id === this.chosen)?.Count ?? 0
    // At a price of 6 with 4 in stock, 2 are missing, and just these are offered for sale.
    const missing = needed - UserDataMgr.getItemCount(this.chosen)
    if (missing > 0) {
      buyMissing(this.chosen, missing)
      return
    }
    WinMgr.showConfirm(
      words_ch.herospirit_reshape,
      { btnName: words_ch.confirm, callback: () => WebSocketMgr.instance.ReqHeroSpiritReshape(id) },
      { btnName: words_ch.cancel },
    )
  }
}

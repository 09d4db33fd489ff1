/*
 * Shows a single item large, choosing the form by what the item is. show empties all holders
 * first, then plays an effect for ids that vipData knows, or passes the table row to preview,
 * which picks a hero tile, a card tile, a sticker or a plain picture. Since the node is reused,
 * everything a branch leaves unset stays blank thanks to clear.
 */
import { ImgFitType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label } from '#engine'
import { gameconf } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'
import { createBuildcard, createHeroItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'

const { ITCardHero, ITSkinHero, ITCardBuild, ITChatSticker } = gameconf.ItemType
const previewSize = { width: 320, height: 260 }

/** A reward at a size at which it can be looked at. */
export class ItemPreviewTips extends Component {
  item!: RuntimeImg
  effNode!: RuntimeNode
  /** Holds the tile of a hero or card, or a sticker. */
  itemNode!: RuntimeNode
  itemName!: Label

  show(data: number | string): void {
    const id = Number(data)
    const row = ItemDataMgr.getItemDataById(id)
    // Must come before the branches, as it also wipes the name they set.
    this.clear()
    const { vipData } = UserDataMgr
    if (vipData.getEffPath(id) || vipData.specialId.includes(id)) {
      // The special item's own name goes first, then the table's, so an id without a row can still
      // be shown.
      this.itemName.text = vipData.getSpecialItemInfo(id)?.name ?? row?.Name ?? ''
      this.effNode.showVipEff(id, 0)
      fadeIn(this.effNode.node, 0, 0.2)
    } else if (row) this.preview(row.Id, row.ItemType, row.EffectId ?? 0, row.Name)
  }

  private preview(id: number, type: number, effect: number, name: string): void {
    // EffectId changes meaning with the type: the hero's id here, the card's id for ITCardBuild,
    // and otherwise a key for the picture's path. A sticker goes by its item id instead.
    if (type === ITCardHero) this.addHero(effect)
    else if (type === ITCardBuild) this.addCard(effect)
    else if (type !== ITSkinHero) {
      this.itemName.text = name
      if (type === ITChatSticker) this.itemNode.showEmojiEff(id)
      else this.item.load(ItemDataMgr.getResPathByItemType(effect, type))
    }
  }

  private addHero(heroId: number): void {
    const tile = createHeroItem()?.need(HeroItemComp)
    if (!tile) return
    tile.heroId = heroId
    tile.isOwn = true
    this.itemNode.node.addChild(tile.node)
  }

  private addCard(cardId: number): void {
    const view = createBuildcard()?.need(BuildCardComp)
    if (!view) return
    this.itemNode.node.addChild(view.node)
    view.cardId = cardId
    view.isOwn = true
  }

  private clear(): void {
    this.itemName.text = ''
    this.effNode.clear()
    this.itemNode.clear()
    // Tiles are added straight to the node by addHero and addCard, so they are removed here in
    // addition to the holder's own clear.
    this.itemNode.node.destroyChildren()
    this.item.load('')
    this.item.isEnableFit = true
    this.item.setFitMode(ImgFitType.fitAuto)
    // The fit is set up again before the next load, so each picture is scaled to the 320 by 260
    // area.
    this.item.setParentSize(previewSize)
  }
}

/**
 * Registers the menu's data type, so TipsMgr.showMenu accepts this name and checks its data
 * against the parameter of show.
 */
declare module './TipsMgr' {
  interface MenuData {
    ItemPreviewTips: Parameters<ItemPreviewTips['show']>[0]
  }
}

/*
 * Lets the player pick one hero of the current map and spend a piece of an item on him. Opening
 * builds a tile for each hero and leaves the button off; a tap on a tile remembers the hero and
 * switches the button on if any of the item is left. Using it only sends a request: tiles and
 * count follow later, when news of heroes or items brings a redraw, and that redraw closes the
 * window once the count is 0.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import { onPartyNews } from '#features/adventure/party/partyNews'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Somebody of the party gets something from the bag. Stays open until nothing of it is left. */
export class UseItemForHeroWin extends BaseWindow {
  override isBlur = true
  override updateCurrency = false
  override hideBanner = true
  heroContainer!: Node
  itemComp!: ItemComp
  itemNameLabel!: Label
  itemDescText!: RichText
  useBtn!: CommonBtn
  private itemId = 0
  private mapId = 0
  private chosen = 0
  private tiles: HeroItemComp[] = []

  override show(itemId: number, count = 1): void {
    super.show()
    this.itemId = itemId
    this.mapId = UserDataMgr.wsqzData.currentMapId
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.WSQZ_MAPHERO_BASEINFO, GameCore.UPDATE_ITEM)
    const row = ItemDataMgr.getItemDataById(itemId)
    // With none in the bag the tile shows the passed `count`, 1 by default, until the first check
    // of the button puts the real number there.
    this.itemComp.item = { item_id: itemId, count: UserDataMgr.getItemCount(itemId) || count }
    this.itemNameLabel.text = row?.Name ?? ''
    this.itemDescText.text = row?.Desc ?? ''
    this.useBtn.interactable = false
    for (const { base_data } of UserDataMgr.wsqzData.getMapHeroes(this.mapId)) if (base_data) this.addHero(base_data)
  }

  private addHero(data: gamedef.OGExpelMapHero.BaseData): void {
    const tile = createHeroItem()?.need(HeroItemComp)
    if (!tile) return
    tile.heroId = data.hero_id
    this.fill(tile, data)
    tile.node.on('touch-end', () => this.choose(data.hero_id))
    this.heroContainer.addChild(tile.node)
    this.tiles.push(tile)
  }

  private fill(tile: HeroItemComp, { hp, atk, strength, intellect, speed }: gamedef.OGExpelMapHero.BaseData): void {
    tile.initAttribute(strength, intellect, speed)
    tile.initHpAndAtk(hp, atk)
    // Set both ways on each fill, so that a hero who rises from 0 hp loses his mask with the next
    // redraw.
    tile.setMask(hp === 0)
  }

  private choose(heroId: number): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    this.chosen = heroId
    for (const tile of this.tiles) tile.selected = tile.heroId === heroId
    this.checkButton()
  }

  private checkButton(): void {
    const left = UserDataMgr.getItemCount(this.itemId)
    // 0 in `chosen` means nobody, so the button needs both a picked hero and a piece to spend.
    this.useBtn.interactable = this.chosen > 0 && left > 0
    this.itemComp.itemCount = left
    if (!left) this.handleClose()
  }

  protected override redraw(): void {
    for (const tile of this.tiles) {
      const data = UserDataMgr.wsqzData.getMapHeroData(this.mapId, tile.heroId)?.base_data
      if (data) this.fill(tile, data)
    }
    this.checkButton()
  }

  clickUse(): void {
    // One piece for each tap, and nothing is subtracted here: with 3 in the bag the player can tap
    // on, for the same hero or another.
    WebSocketMgr.instance.ReqUseItem(this.itemId, 1, this.mapId, { target_hero: [this.chosen] })
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/useItemForHeroWin': Parameters<UseItemForHeroWin['show']>
  }
}

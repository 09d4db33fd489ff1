/*
 * Lets the player spend items to shorten an expedition that is under way. The tiles are made once,
 * in init, and from then on redraw only renews their counts, the mark on the chosen one, the time
 * left and the two buttons. It runs each second and whenever the quest or the items change, so the
 * window needs no answer from its own requests and closes by itself when the expedition is over.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Layout, RichText } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { buyMissing } from '#ui/ways/buyMissing'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { HERO_SPIRIT_QUEST_STATUS_INCOMPLETE } = gamedef.HeroSpiritQuestStatus

/** Brings a ship home sooner. */
export class ExpeditionSpeedupWin extends BaseWindow {
  override updateCurrency = false
  itemContainer!: Layout
  useBtn!: CommonBtn
  useAllBtn!: CommonBtn
  timeRemainLabel!: RichText
  private questId = 0
  private chosen = 0
  private tiles: ItemComp[] = []

  override show(questId: number): void {
    // Stored first, because both init and redraw depend on it: without a quest the window would
    // close at once.
    this.questId = questId
    const { SECOND_TICK, NOTIFY_SPIRITQUEST_UPDATE, UPDATE_ITEM, DELETE_ITEM } = GameCore
    this.redrawOn(SECOND_TICK, NOTIFY_SPIRITQUEST_UPDATE, UPDATE_ITEM, DELETE_ITEM)
    super.show()
  }

  override init(): void {
    const ids = ItemDataMgr.getItemIdsByType(gameconf.ItemType.ITHeroSpiritQuestSpeedUp) ?? []
    // A tile that could not be made is null and becomes an empty list here, which flatMap drops.
    this.tiles = ids.flatMap(id => this.tile(id) ?? [])
    this.redraw()
  }

  private tile(item_id: number): ItemComp | null {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return null
    Object.assign(tile, { enableTips: true, enableBuy: true, enableName: true })
    tile.item = { item_id, count: UserDataMgr.getItemCount(item_id) }
    tile.enableNativeClickTips = false
    tile.node.name = `item_${item_id}`
    // A touch chooses the item, whether or not the player owns any of it.
    tile.node.on('touch-end', () => this.choose(item_id))
    this.itemContainer.node.addChild(tile.node)
    return tile
  }

  private choose(itemId: number): void {
    AudioMgr.inst.playClick()
    this.chosen = itemId
    this.redraw()
    // An item that is out of stock stays chosen while buyMissing runs; once some arrive,
    // UPDATE_ITEM brings a redraw that enables the buttons.
    if (UserDataMgr.getItemCount(itemId) < 1) buyMissing(itemId)
  }

  protected override redraw(): void {
    const quest = UserDataMgr.spiritData.getQuestById(this.questId)
    const left = (quest?.complete_time ?? 0) - GameCore.serverTimeStamp
    // A missing quest has no status and ends here as well. At exactly 0 seconds left the window is
    // still open; it closes below that.
    if (quest?.status !== HERO_SPIRIT_QUEST_STATUS_INCOMPLETE || left < 0) {
      if (!this.isClosing) this.onClose()
      return
    }
    this.timeRemainLabel.text = StringUtils.Format(words_ch.spirit_questtime_remain, DateUtils.timeRemainDesc2(left))
    for (const tile of this.tiles) {
      tile.itemCount = UserDataMgr.getItemCount(tile.itemId)
      tile.selected = tile.itemId === this.chosen
    }
    // 0 means that nothing has been chosen yet, so both buttons start disabled.
    const has = this.chosen > 0 && UserDataMgr.getItemCount(this.chosen) > 0
    for (const button of [this.useBtn, this.useAllBtn]) button.interactable = has
  }

  clickUse(): void {
    WebSocketMgr.instance.ReqSpiritQuestSpeedUp(this.questId, this.chosen, 1)
  }

  clickUseAll(): void {
    // The stock is counted at the click, not taken from the last redraw.
    WebSocketMgr.instance.ReqSpiritQuestSpeedUp(this.questId, this.chosen, UserDataMgr.getItemCount(this.chosen))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/expeditionSpeedupWin': Parameters<ExpeditionSpeedupWin['show']>
  }
}

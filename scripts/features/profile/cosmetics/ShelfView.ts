/*
 * Fills a list with the items of one kind, keeps one of them chosen and shows its texts. `fill`
 * builds the list and makes the first choice; later choices come from touches, which are also told
 * to the outside. `updateView` refreshes items and details from the player's data without building
 * the list anew. Subclasses name the prefab and decide when `putOn` is called.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { AvatarItemComp } from './AvatarItemComp'
import { itemsOf } from './kinds'

/**
 * Everything of a kind that can be worn, and what is known of the chosen thing. On its node: 'tried' (item) after a touch,
 * 'asked' (item's id) when it is to be put on.
 */
export abstract class ShelfView extends Component {
  ctrl!: ListViewCtrl
  details!: Node
  itemName!: Label
  desc!: Label
  source!: Label
  until!: Label
  use!: CommonBtn
  protected chosen: AvatarItemComp | null = null
  private items: AvatarItemComp[] = []

  /** What the player wears is chosen at first. */
  protected fill(type: gameconf.ItemType, prefab: string): void {
    this.ctrl.removeAllItems()
    // An item whose prefab cannot be created is dropped, so `items` holds just what lies in the
    // list.
    this.items = itemsOf(type).flatMap(id => {
      const item = createPrefabNode(`prefabs/win/user/${prefab}`)?.need(AvatarItemComp)
      if (!item) return []
      // The kind must be set before the effect: the setter of `effectId` draws at once and reads
      // `itemType`.
      item.itemType = type
      item.effectId = ItemDataMgr.getItemEffectId(id)
      item.node.on('click', () => this.onTouch(item))
      this.ctrl.addItem(item.node)
      return [item]
    })
    this.ctrl.resizeContent()
    // Being worn is judged by effect, so several items with the same effect can count as worn; the
    // last of them is chosen.
    this.select(this.items.findLast(({ isUsing }) => isUsing) ?? null)
  }

  /**
   * The first choice made in `fill` does not come through here and emits nothing.
   */
  private onTouch(item: AvatarItemComp): void {
    this.select(item)
    this.node.emit('tried', item)
  }

  /**
   * With null no item is marked, and the details are hidden.
   */
  private select(item: AvatarItemComp | null): void {
    this.chosen = item
    for (const each of this.items) each.selected = each === item
    this.showChosen()
  }

  updateView(): void {
    for (const item of this.items) item.updateView()
    this.showChosen()
  }

  private showChosen(): void {
    const { chosen } = this
    this.details.active = !!chosen
    if (!chosen) return
    const { itemType, effectId, isUsing, isGet } = chosen
    // For a worn thing no owned item is looked up, so it shows no end date either.
    const owned = isUsing ? undefined : UserDataMgr.itemData.getItemById(chosen.itemId)
    // The owned item's row comes first, then one found by kind and effect, then that of the first
    // listed item with this effect. Without a row, name and description stay empty.
    const row = owned
      ? ItemDataMgr.getItemDataById(owned.item_id)
      : (ItemDataMgr.getItemForverByTypeAndEffect(itemType, effectId) ??
        ItemDataMgr.getItemDataById(itemsOf(itemType).find(id => ItemDataMgr.getItemEffectId(id) === effectId) ?? 0))
    this.itemName.text = row?.Name ?? ''
    this.desc.text = row?.Desc ?? ''
    this.source.text = words_ch.source_desc + (row?.SourceDesc ?? '')
    const end = owned?.expire_time
    this.until.text = end ? words_ch.left_avatar_time + DateUtils.formatDateStringYMD(end) : ''
    this.use.node.active = isGet && !isUsing
  }

  /**
   * Nothing here waits for the answer; whoever hears 'asked' gets the id to do so.
   */
  protected putOn(itemId: number): void {
    WebSocketMgr.instance.ReqUseItem(itemId, 1)
    this.node.emit('asked', itemId)
  }
}

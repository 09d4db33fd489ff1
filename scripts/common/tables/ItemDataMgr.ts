/*
 * Turns the item table into maps that answer questions about an item by id, by type, or by type
 * and effect together. init fills them all from the loaded tables and must run after these have
 * come and again when they change; until then the maps are empty. The other methods are plain
 * reads of those static maps, except that the gold pool is read from the cards table on each call
 * and checked against the known items. Unknown ids do not throw: each method has its own fallback,
 * and the one for tags is true.
 */
import { gameconf } from '#schema/messages'
import { append, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type { ChooseGiftItemEffectConfRow, ItemConfRow, ItemPair } from './rows'

const { ItemType, ItemTagType, ItemExpireType } = gameconf

/** An item as views show it. `expire_time` in server seconds; missing or 0 is permanent. */
export interface ItemRecord {
  item_id: number
  count: number
  expire_time?: number
}

/** Everything a player can own or spend. */
export class ItemDataMgr {
  static readonly ConfName = 'item'
  /**
   * Joins effect and type into one number key, effect * 10000 + type. Types must stay below this
   * stride, or two different pairs would share a key.
   */
  static readonly KEY_STRIDE = 10_000
  /** Shown nowhere among the rewards of a map. */
  static readonly VIP_EXP = 10_013
  static readonly GODSTOKENFREE = 10_061

  static itemMap = new Map<number, ItemConfRow>()
  /**
   * Ids stand in the order of the table, as in the other map of id lists.
   */
  static itemIdsByType = new Map<number, number[]>()
  static effectItemIdsMap = new Map<number, number[]>()
  static itemDubbingType = new Map<number, string>()
  static itemChooseGiftMap = new Map<number, ChooseGiftItemEffectConfRow>()
  /** What the gold draws give besides heroes and build cards. */
  static goldDrawCards: number[] = []

  /**
   * Starts the two id lists from new maps, since append would otherwise add every id a second time
   * when init runs again.
   */
  static init(): void {
    const table = JsonUtil.get(ItemDataMgr.ConfName)
    ItemDataMgr.itemMap = indexBy(table?.ItemConf, row => row.Id)
    ItemDataMgr.itemIdsByType = new Map()
    ItemDataMgr.effectItemIdsMap = new Map()
    for (const { Id, ItemType: type, EffectId = 0 } of table?.ItemConf ?? []) {
      // A row without EffectId goes under effect 0. With type 3 and effect 4, for instance, the
      // key would be 40003.
      append(ItemDataMgr.effectItemIdsMap, EffectId * ItemDataMgr.KEY_STRIDE + type, Id)
      append(ItemDataMgr.itemIdsByType, type, Id)
    }
    // Without Dubbing rows the argument is undefined, which makes an empty map. If a typeValue
    // comes twice, the later desc wins.
    ItemDataMgr.itemDubbingType = new Map(table?.Dubbing?.map(row => [row.typeValue, row.desc]))
    ItemDataMgr.itemChooseGiftMap = indexBy(table?.ChooseGiftItemEffectConf, row => row.Id)
    // Needs the new itemMap: goldPool keeps only ids found there, which is why the lookup below
    // can do without a check for undefined.
    ItemDataMgr.goldDrawCards = ItemDataMgr.goldPool().filter(id => {
      const { ItemType: type } = ItemDataMgr.itemMap.get(id)!
      return type !== ItemType.ITCardBuild && type !== ItemType.ITCardHero
    })
  }

  /** Items that gold draws may give. */
  private static goldPool(): number[] {
    // Only the fourth draw entry counts; if it or the table is missing, the pool is empty.
    const ids = JsonUtil.get('cards')?.DrawConfig?.[3]?.IdList ?? []
    return ids.filter(id => ItemDataMgr.itemMap.has(id))
  }

  /** What the items of a type in that pool stand for, each once. */
  static goldPoolEffects(type: number): number[] {
    const items = ItemDataMgr.goldPool().filter(id => ItemDataMgr.itemMap.get(id)?.ItemType === type)
    // The Set keeps the first appearance of each effect, so the result follows the pool order. The
    // method can be handed over bare because it names the class instead of using this.
    return [...new Set(items.map(ItemDataMgr.getItemEffectId))]
  }

  static getItemDataById(id: number): ItemConfRow | undefined {
    return ItemDataMgr.itemMap.get(id)
  }

  static getItemEffectId(id: number): number {
    return ItemDataMgr.itemMap.get(id)?.EffectId ?? 0
  }

  static getItemSortIndex(id: number): number {
    return ItemDataMgr.itemMap.get(id)?.SortIndex ?? 0
  }

  /**
   * Gives out the stored list itself, so sorting or changing it in place would change it for all
   * callers. A type without items gives undefined, not an empty list.
   */
  static getItemIdsByType(type: number): number[] | undefined {
    return ItemDataMgr.itemIdsByType.get(type)
  }

  static get headItemIds(): number[] | undefined {
    return ItemDataMgr.getItemIdsByType(ItemType.ITAvatarHead)
  }

  static get borderItemIds(): number[] | undefined {
    return ItemDataMgr.getItemIdsByType(ItemType.ITAvatarBorder)
  }

  static get gameBorderItemIds(): number[] | undefined {
    return ItemDataMgr.getItemIdsByType(ItemType.ITGameBorder)
  }

  static get chatBubbleItemIds(): number[] | undefined {
    return ItemDataMgr.getItemIdsByType(ItemType.ITChatBubble)
  }

  /** The items that grant a hero, skin or card. */
  static getitemIdsByTypeandEffect(type: number, effectId: number): number[] | undefined {
    return ItemDataMgr.effectItemIdsMap.get(effectId * ItemDataMgr.KEY_STRIDE + type)
  }

  /**
   * Goes through the ids of the pair in table order and takes the first that does not expire; null
   * if there is none. With a trial as item 1 and the permanent one as item 2, it returns row 2.
   */
  static getItemForverByTypeAndEffect(type: number, effectId: number): ItemConfRow | null {
    const ids = ItemDataMgr.getitemIdsByTypeandEffect(type, effectId) ?? []
    // A row without ExpireType is compared as 0.
    const id = ids.find(one => (ItemDataMgr.itemMap.get(one)?.ExpireType ?? 0) === ItemExpireType.IETForever)
    return id === undefined ? null : ItemDataMgr.itemMap.get(id)!
  }

  /**
   * Leaves expire_time out, so the record counts as permanent.
   */
  static createItemData({ Id, Count }: ItemPair): ItemRecord {
    return { item_id: Id, count: Count }
  }

  /** An unknown item counts as tagged. */
  static hasTag(id: number, tag: number): boolean {
    const row = ItemDataMgr.itemMap.get(id)
    // Only a known row without Tags, or without this tag, gives false.
    return !row || (row.Tags?.includes(tag) ?? false)
  }

  static itemIsHidden(id: number): boolean {
    // Asks for the item first, since hasTag alone would report an unknown id as hidden.
    return ItemDataMgr.itemMap.has(id) && ItemDataMgr.hasTag(id, ItemTagType.ItemTagTypeClientHidden)
  }

  static itemIsFuncHidden(id: number): boolean {
    return ItemDataMgr.itemMap.has(id) && ItemDataMgr.hasTag(id, ItemTagType.ItemTagTypeClientFuncHide)
  }

  static itemIsChooseHero(id: number): boolean {
    // Has no such check, so an unknown id gives true.
    return ItemDataMgr.hasTag(id, ItemTagType.ItemTagTypeOGExpelSelectHero)
  }

  /** Views show a preview of what the item grants instead of its plain tip. */
  static itemIsPreview(id: number): boolean {
    // For an unknown item the type is undefined and hasTag decides, which makes the answer true.
    const type = ItemDataMgr.itemMap.get(id)?.ItemType
    return (
      type === ItemType.ITCardBuild ||
      type === ItemType.ITCardHero ||
      type === ItemType.ITSkinHero ||
      type === ItemType.ITTitle ||
      ItemDataMgr.hasTag(id, ItemTagType.ItemTagTypeClientPreview)
    )
  }

  static getItemIconRes(id: number): string {
    const row = ItemDataMgr.itemMap.get(id)
    if (row) return `item/${row.IconId}`
    console.error(`配置错误:${id}`)
    return ''
  }

  /** Picture of what an item looks like when worn or used; the id is the item's effect. */
  static getResPathByItemType(id: number, type: number): string {
    switch (type) {
      case ItemType.ITMeme:
        return `emoji/${id}`
      case ItemType.ITAvatarHead:
      case ItemType.ITAvatarBorder:
        return `avatar/${id}`
      case ItemType.ITGameBorder:
        return `gameborder/${id}`
      case ItemType.ITTitle:
        return `title/${id}`
      default:
        // Here the id is looked up as an item id and no longer as an effect, so callers must pass
        // the item's own id for these types.
        return ItemDataMgr.getItemIconRes(id)
    }
  }

  static getItemReqDesc(items: readonly ItemPair[]): string {
    // Entries are joined without a separator. An unknown item loses its name but keeps its count,
    // as in "*2".
    return items.map(({ Id, Count }) => `${ItemDataMgr.itemMap.get(Id)?.Name ?? ''}*${Count}`).join('')
  }

  static getShowItemType(type: number): string | undefined {
    return ItemDataMgr.itemDubbingType.get(type)
  }

  static getItemGiftData(giftId: number): ChooseGiftItemEffectConfRow | undefined {
    return ItemDataMgr.itemChooseGiftMap.get(giftId)
  }
}

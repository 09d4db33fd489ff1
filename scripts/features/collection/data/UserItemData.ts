/*
 * Keeps the player's bag by item id and decides how things that come in are presented. A notice
 * from the server is first sorted and sent to a window through a GameCore event, or left with
 * another data class, and then its items go into the bag. Changes to the bag also keep three other
 * things in step: the border and chat bubble in use, the marks of new items, and the heroes lent
 * by the token. The marks live in two lists on the device, one for items and one for avatar parts,
 * which initNewGet loads.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { ShowItemData } from '#core/player/ShowItemData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { NewMarks } from './NewMarks'

const { BuildCardQualityType, HeroSkinQualityType, ItemType, OGExpelItemType } = gameconf
const { ItemChangeReason } = gamedef

/**
 * Skins of these qualities go into newSkin. The type admits undefined, so a skin without a row can
 * be looked up and is simply not found.
 */
const revealedSkins: (number | undefined)[] = [
  HeroSkinQualityType.HSQTEpic,
  HeroSkinQualityType.HSQTLegend,
  HeroSkinQualityType.HSQTOutOfPrint,
]
const revealedCards: (number | undefined)[] = [
  BuildCardQualityType.BCQTEpic,
  BuildCardQualityType.BCQTLegend,
  BuildCardQualityType.BCQTExclusive,
]
/**
 * A new item of these types also sets the avatar mark.
 */
const cosmetics: (number | undefined)[] = [
  ItemType.ITGameBorder,
  ItemType.ITChatBubble,
  ItemType.ITAvatarBorder,
  ItemType.ITAvatarHead,
]
/** Windows of their own show these. */
const collected: (number | undefined)[] = [ItemType.ITCardHero, ItemType.ITSkinHero, ItemType.ITCardBuild]

/**
 * Gives undefined for an id without a row or a missing id, which the sorting below treats as a
 * plain item.
 */
const typeOf = (itemId = 0) => ItemDataMgr.getItemDataById(itemId)?.ItemType

/** The player's bag, and what is shown of everything that comes in. */
export class UserItemData {
  private readonly bag = new Map<number, gamedef.Item>()
  private readonly marks = new NewMarks(LocalDataMgr.NEW_ITEM, () => GameCore.emitWarning(WarningEvent.item), false)
  /** Holds 1 while a new border, bubble or picture was not looked at. */
  private readonly avatarMark = new NewMarks(
    LocalDataMgr.NEW_AVATAR,
    () => GameCore.emitWarning(WarningEvent.avatar),
    false,
  )

  // Received items

  getItems(notice: cmsg.CNotifyGetItems): void {
    // The display comes first, so code that runs during it still finds the bag as it was.
    // NOTIFY_BUYITEM goes out last, when the purchase is in the bag.
    this.display(notice)
    // These are the bag's new entries, separate from get_items, which is what the player gets to
    // see.
    if (notice.items.length > 0) this.updateItem(notice.items)
    if (notice.change_reason === ItemChangeReason.ICR_BUY) GameCore.emit(GameCore.NOTIFY_BUYITEM)
  }

  private display(notice: cmsg.CNotifyGetItems): void {
    const reason = notice.change_reason
    const silent = reason === ItemChangeReason.ICR_COMPLETE_USER_INFO || reason === ItemChangeReason.ICR_GUIDE_REWARD
    // Any buy_param other than 0 keeps the purchase from being shown here, except the one for the
    // battle pass. That exception also holds for the two silent reasons.
    if (silent || notice.buy_param) {
      if (notice.buy_param === GameCore.battlePass) this.prepareShowItemData(notice)
      return
    }
    switch (reason) {
      case ItemChangeReason.ICR_BUILD_CARD_RECRUIT:
      case ItemChangeReason.ICR_SKIN_RECRUIT:
      case ItemChangeReason.ICR_HERO_RECRUIT:
        GameCore.emit(GameCore.GET_DRAWCARD, notice)
        break
      case ItemChangeReason.ICR_HERO_SPIRIT_RECRUIT:
        GameCore.emit(GameCore.GET_DRAWCARDSPIRIT, notice)
        break
      case ItemChangeReason.ICR_RECRUIT_BY_GOLD:
        GameCore.emit(GameCore.GET_DRAW_GOLD, notice)
        break
      case ItemChangeReason.ICR_BATTLE_PASS_LEVEL_REWARD:
        this.prepareShowItemData(notice, UserDataMgr.bpData.getType)
        break
      case ItemChangeReason.ICR_OG_EXPEL_MAP_EVENT_REWARD:
        // Nothing is emitted; the notice waits in wsqzData, and the next case does the same with
        // challengeData.
        UserDataMgr.wsqzData.itemDataRewardInfo = notice
        break
      case ItemChangeReason.ICR_BEGINNER_CHALLENGE_REWARD:
        UserDataMgr.challengeData.itemDataRewardInfo = notice
        break
      // Needs its own case, as the default would open the usual window.
      case ItemChangeReason.ICR_OPEN_HERO_GET:
        break
      case ItemChangeReason.ICR_GAME_REWARD:
        // A battle tells of its rewards itself.
        if (!GameCore.isInGame) this.prepareShowItemData(notice)
        break
      case ItemChangeReason.ICR_MAIL:
        // When the mail claims keep the notice, it is not shown from here.
        if (!UserDataMgr.mailData.claims.keep(notice)) this.prepareShowItemData(notice)
        break
      // A reason without a case of its own is shown in the usual window, so a new silent one must
      // be added above.
      default:
        this.prepareShowItemData(notice)
    }
  }

  /**
   * Splits one notice into the lists of the reward windows and sends them as a single GET_ITEM.
   * Filtering keeps the server's order and repeated entries.
   */
  prepareShowItemData(notice: cmsg.CNotifyGetItems, getType = 0, queued = false): void {
    const { get_items, replace_items } = notice
    const received = (type: number) => get_items.filter(item => typeOf(item.Id) === type)
    const replaced = (type: number) => {
      const found = replace_items.filter(entry => typeOf(entry.source_item?.Id) === type)
      // Callers get undefined rather than an empty list when no item of the kind was replaced.
      return found.length > 0 ? found : undefined
    }
    // Skin and card rows are found by the effect id, not by the item id.
    const effect = (item: gameconf.ItemPack) => ItemDataMgr.getItemEffectId(item.Id)
    const allHero = received(ItemType.ITCardHero)
    const allSkin = received(ItemType.ITSkinHero)
    const allBuild = received(ItemType.ITCardBuild)
    const plain = get_items.filter(item => !collected.includes(typeOf(item.Id)))
    // For a plain item, a hero, a rare skin and an epic skin, newSkin holds the epic one, allSkin
    // both, get_items the plain one, and 1 < 4 sets notOnlyCommonItem. Heroes have no such
    // threshold: newHero and allHero are the same list.
    const data: ShowItemData = {
      newHero: allHero,
      newSkin: allSkin.filter(item => revealedSkins.includes(HeroDataMgr.getHeroSkinData(effect(item))?.Quality)),
      newBuild: allBuild.filter(item => revealedCards.includes(CardDataMgr.GetBuildCardData(effect(item))?.Quality)),
      allHero,
      allSkin,
      allBuild,
      get_items: plain,
      heroReplaceItems: replaced(ItemType.ITCardHero),
      skinReplaceItems: replaced(ItemType.ITSkinHero),
      buildReplaceItems: replaced(ItemType.ITCardBuild),
      replace_items: replace_items.filter(entry => !collected.includes(typeOf(entry.source_item?.Id))),
      notOnlyCommonItem: plain.length < get_items.length,
      getType,
      buy_bonus_multi: notice.buy_bonus_multi,
      questId: notice.quest_id,
    }
    GameCore.emit(GameCore.GET_ITEM, data, queued)
  }

  // The bag

  get items(): gamedef.Item[] {
    return [...this.bag.values()]
  }

  getItemById(itemId: number): gamedef.Item | undefined {
    return this.bag.get(itemId)
  }

  getItemCount(itemId: number): number {
    return this.bag.get(itemId)?.count ?? 0
  }

  getItemByEffectId(type: gameconf.ItemType, effectId: number): gamedef.Item | null {
    // Several items can have the same effect; the first one in the bag wins.
    const owned = ItemDataMgr.getitemIdsByTypeandEffect(type, effectId)?.find(id => this.bag.has(id))
    return (owned && this.bag.get(owned)) || null
  }

  hasItemType(type: gameconf.ItemType): boolean {
    return ItemDataMgr.getItemIdsByType(type)?.some(id => this.bag.has(id)) ?? false
  }

  /** It stands in for heroes that a mode asks for. */
  get hasGodsToken(): boolean {
    const token = this.bag.get(ItemDataMgr.GODSTOKENFREE)
    // An expire_time of 0 means no end, and the token stops counting in the very second it
    // expires.
    return !!token && (!token.expire_time || token.expire_time > GameCore.serverTimeStamp)
  }

  addItem(item: gamedef.Item, mark = false): void {
    this.bag.set(item.item_id, item)
    // A mark has to be asked for, so plain filling of the bag sets none, and hidden items stay
    // unmarked either way.
    if (mark && !ItemDataMgr.itemIsHidden(item.item_id)) this.marks.add(item.item_id)
  }

  updateItem(items: readonly gamedef.Item[]): void {
    let fresh = false
    let cosmetic = false
    for (const item of items) {
      const held = this.bag.get(item.item_id)
      // Merged into the object already in the bag, so references handed out earlier show the new
      // values.
      if (held) Object.assign(held, item)
      else {
        this.addItem(item, true)
        fresh = true
        // Once true it stays true for the rest of the list, whatever later items are.
        cosmetic ||= cosmetics.includes(typeOf(item.item_id))
      }
      this.wear(item)
      if (item.in_use) GameCore.emit(GameCore.UPDATE_ITEM_USE, held ?? item)
    }
    // Saved once after the loop rather than once per item.
    if (fresh) this.saveNewGet()
    if (cosmetic) {
      this.avatarMark.add(1)
      this.saveNewAvatar()
    }
    // Sent even when counts alone changed; the flag tells listeners whether an item was added.
    GameCore.emit(GameCore.UPDATE_ITEM, fresh)
    this.tellOfLentHeroes(items.map(({ item_id }) => item_id))
  }

  /** The gods' token brings heroes, and takes them along when it ends. */
  private tellOfLentHeroes(changedItems: readonly number[]): void {
    if (changedItems.includes(ItemDataMgr.GODSTOKENFREE)) GameCore.emit(GameCore.NOTIFY_UPDATEHERO)
  }

  /** The player's cards and chat lines show the border and the bubble in use, or the usual ones. */
  wear({ item_id, in_use }: Pick<gamedef.Item, 'item_id' | 'in_use'>): void {
    const row = ItemDataMgr.getItemDataById(item_id)
    const effect = row?.EffectId ?? 0
    const own = GameCore.myUserData
    // Putting an item down clears the place only if that item is still worn. If border 9 was put
    // on and the notice then reports border 6 as unused, 9 stays; with 6 still worn the result is
    // 0.
    const after = (worn: number) => (in_use ? effect : worn === effect ? 0 : worn)
    if (row?.ItemType === ItemType.ITGameBorder) own.gameBorderId = after(own.gameBorderId)
    else if (row?.ItemType === ItemType.ITChatBubble) own.curChatBubble = after(own.curChatBubble)
  }

  deleteItem({ item_id: ids }: cmsg.CNotifyDeleteItem): void {
    let marked = false
    for (const id of ids) {
      this.bag.delete(id)
      // Works after the deletion because it needs the table row and not the bag.
      this.wear({ item_id: id, in_use: false })
      // An item without a mark leaves the stored list alone, so no save follows for it.
      if (this.marks.delete(id)) marked = true
    }
    if (marked) this.saveNewGet()
    GameCore.emit(GameCore.DELETE_ITEM, ids)
    this.tellOfLentHeroes(ids)
  }

  handleUseItem(itemId: number, count = 1): void {
    const row = ItemDataMgr.getItemDataById(itemId)
    // Shortage is checked before anything else, so a hero is not chosen for an item that cannot be
    // used.
    if (UserDataMgr.getItemCount(itemId) < count) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.useItem_notenough, row?.Name ?? ''))
    } else if (row?.OGEItemType === OGExpelItemType.OGEITConsumable && ItemDataMgr.itemIsChooseHero(itemId)) {
      // Sends no request: the item is spent only after a listener has had a hero picked.
      GameCore.emit(GameCore.ITEM_NEEDS_HERO, itemId, count)
    } else WebSocketMgr.instance.ReqUseItem(itemId, count, UserDataMgr.wsqzData.currentMapId)
  }

  // Marks. All players of the device share them

  initNewGet(): void {
    this.marks.load()
    this.avatarMark.load()
  }

  /** Somebody else's marks say nothing about this bag. */
  get newGet(): number[] {
    // Foreign marks are hidden here but stay in the list, so they reappear for the player who
    // holds those items.
    return this.marks.ids.filter(id => this.bag.has(id))
  }

  get newGetCount(): number {
    return this.newGet.length
  }

  itemIsNew(itemId: number): boolean {
    // Looks at the mark alone, without asking whether the bag holds the item as newGet does.
    return this.marks.has(itemId)
  }

  saveNewGet(): void {
    this.marks.save()
  }

  clearItemNew(): void {
    this.marks.dropAll()
  }

  get newAvatarGet(): number[] {
    return this.avatarMark.ids
  }

  get newGetAvatar(): number {
    return this.avatarMark.size
  }

  saveNewAvatar(): void {
    this.avatarMark.save()
  }

  clearAvatarItem(): void {
    this.avatarMark.dropAll()
  }

  clear(): void {
    this.bag.clear()
    this.marks.clear()
    this.avatarMark.clear()
  }
}

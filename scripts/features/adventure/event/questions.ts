import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair, OuterGodsExpelEventConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const { ItemTagTypeOGExpelHeroHp } = gameconf.ItemTagType

/** "理智*5" for each cost, one behind the other. */
export const costText = (packs: readonly ItemPair[]): string =>
  packs.map(({ Id, Count }) => `${ItemDataMgr.getItemDataById(Id)?.Name ?? ''}*${Count}`).join('')

export const hasMedicine = (mapId: number): boolean =>
  UserDataMgr.wsqzData.getMapItemsByTag(mapId, ItemTagTypeOGExpelHeroHp).length > 0

/** Something that a trader whom the party has met still holds, and that its coins pay for. */
const canBuyMedicine = (mapId: number): boolean =>
  UserDataMgr.wsqzData.getMapShops(mapId).some(({ shop_items }) =>
    Object.entries(shop_items).some(([id, { left_count }]) => {
      const { ItemPack: [ware] = [], Price = 0, RequireItemId = 0 } = ShopDataMgr.getShopDataById(Number(id)) ?? {}
      const isMedicine = ware !== undefined && ItemDataMgr.hasTag(ware.Id, ItemTagTypeOGExpelHeroHp)
      return isMedicine && left_count > 0 && UserDataMgr.getItemCount(RequireItemId) >= Price
    }),
  )

/** A text about fallen heroes, and a hint at what can help them up. */
export function withHint(mapId: number, text: string): string {
  if (hasMedicine(mapId)) return `${text}\n${words_ch.wsqz_hero_died_prompt}`
  return canBuyMedicine(mapId) ? `${text}\n${words_ch.wsqz_hero_died_trader}` : text
}

/** Nobody is left who could fight: says so, and answers whether that is the case. */
export function refuseWithoutFighters(mapId: number): boolean {
  if (UserDataMgr.wsqzData.getMapHeroIsAlive(mapId)) return false
  WinMgr.showConfirm(withHint(mapId, words_ch.wsqz_hero_died_battle_confirm), { btnName: words_ch.confirm })
  return true
}

/** Asks before the party pays for an event; `start` may put a story before it. */
export function askForEvent({ ItemReq = [], EventType }: OuterGodsExpelEventConfRow, start: () => void): void {
  if (!ItemReq.length) {
    start()
    return
  }
  const kind = word(`wsqz_eventtype_name_${EventType}`) ?? ''
  WinMgr.ask(StringUtils.Format(words_ch.wsqz_openevent_confirm, costText(ItemReq), kind), start)
}

export function requestEvent(mapId: number, stageId: number, eventId: number): void {
  WebSocketMgr.instance.ReqOGExpelStartEvent(mapId, stageId, eventId, eventId)
}

/*
 * Sends an event on its way by its status and the type in its table row. A battle is only
 * announced through GameCore, while a shop is opened here.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const { OGExpelEventTypeShop, OGExpelEventTypeBattle } = gameconf.OuterGodsExpelEventType
const { OPENED, FINISHED } = gamedef.OGExpelMapEventInfo.Status

/** Goes on with an event that has begun: into its battle, or to its trader, who stays there. */
export function handleEvent(info: gamedef.OGExpelMapEventInfo, mapId: number): void {
  const type = WSQZDataMgr.getEventData(info.cur_event_id)?.EventType
  const isOver = info.status === FINISHED
  // An open event of either type passes, but a finished one only if it is a shop, so a battle that
  // is over cannot begin again.
  if (info.status !== OPENED && !(isOver && type === OGExpelEventTypeShop)) return
  if (type === OGExpelEventTypeBattle) GameCore.emit(GameCore.WSQZ_START_BATTLE, info)
  // False for other types; a shop that the map's data does not hold opens nothing.
  const shop = type === OGExpelEventTypeShop && UserDataMgr.wsqzData.getMapShop(info.cur_event_id, mapId)
  if (shop) WinMgr.showWin(WinMgr.wsqzShopWin, WinMgr.Hide, mapId, info, shop)
}

/*
 * Decides which window a run needs next and queues it.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** What the party still lacks before it can walk. */
function nextStep(mapId: number) {
  const { wsqzData } = UserDataMgr
  const heroCount = WSQZDataMgr.getMapData(mapId)?.HeroCount ?? 0
  // The order is fixed: spirit, heroes, decks, then the map itself. With a spirit but 2 of 3
  // heroes, the hero window comes before any deck is checked.
  if (!wsqzData.getMapInfo(mapId)?.active_info?.hero_spirit?.spirit_id) return WinMgr.SelectSpiritWin
  if (wsqzData.getMapHeroes(mapId).length < heroCount) return WinMgr.EDITHEROWIN
  return wsqzData.mapHeroDeckIsSatisfy(mapId) ? WinMgr.MapZoneWin : WinMgr.WsqzBuildCardWin
}

export function leadIntoMap(mapId: number): void {
  WinMgr.showWinInQueue(nextStep(mapId), WinMgr.Hide, mapId)
}

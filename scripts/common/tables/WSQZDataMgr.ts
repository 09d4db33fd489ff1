/*
 * Indexes the adventure's sheets and answers lookups by id. init fills two kinds of maps: single
 * rows by their own id, and lists of rows by the id of what they belong to, such as the zones of a
 * map. Lookups that cross sheets chain these, from stage to zone or from battle to seats. init
 * must come first, since gameData has no value before it and the padding getters would throw.
 */
import { append, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type {
  OuterGodsExpelBattleConfRow,
  OuterGodsExpelBattleSeatConfRow,
  OuterGodsExpelEventConfRow,
  OuterGodsExpelGlobalConfRow,
  OuterGodsExpelLandConfRow,
  OuterGodsExpelMapConfRow,
  OuterGodsExpelStageConfRow,
  OuterGodsExpelZoneConfRow,
  WsqzDialogRow,
  WsqzStoryRow,
} from './rows'

/** Lands, maps, zones, stages, battles and stories of the adventure. */
export class WSQZDataMgr {
  static readonly ConfName = 'wsqz'
  /**
   * The first row of the global sheet; unset until init.
   */
  static gameData: OuterGodsExpelGlobalConfRow
  static gameLands: OuterGodsExpelLandConfRow[] = []
  private static maps = new Map<number, OuterGodsExpelMapConfRow>()
  private static zones = new Map<number, OuterGodsExpelZoneConfRow>()
  private static stages = new Map<number, OuterGodsExpelStageConfRow>()
  private static events = new Map<number, OuterGodsExpelEventConfRow>()
  private static battles = new Map<number, OuterGodsExpelBattleConfRow>()
  private static dialogs = new Map<number, WsqzDialogRow>()
  /**
   * These four maps of lists are never replaced, only emptied and refilled, while the maps above
   * are built anew by each init.
   */
  private static readonly mapsOfLand = new Map<number, OuterGodsExpelMapConfRow[]>()
  private static readonly zonesOfMap = new Map<number, OuterGodsExpelZoneConfRow[]>()
  private static readonly seats = new Map<number, OuterGodsExpelBattleSeatConfRow[]>()
  private static readonly stories = new Map<number, WsqzStoryRow[]>()

  static init(): void {
    // The table is required here: without it the next line throws, instead of leaving empty maps.
    const table = JsonUtil.get(WSQZDataMgr.ConfName)!
    WSQZDataMgr.gameData = table.OuterGodsExpelGlobalConf[0]!
    WSQZDataMgr.gameLands = table.OuterGodsExpelLandConf
    WSQZDataMgr.maps = indexBy(table.OuterGodsExpelMapConf, row => row.MapId)
    WSQZDataMgr.zones = indexBy(table.OuterGodsExpelZoneConf, row => row.ZoneId)
    WSQZDataMgr.stages = indexBy(table.OuterGodsExpelStageConf, row => row.StageId)
    WSQZDataMgr.events = indexBy(table.OuterGodsExpelEventConf, row => row.EventId)
    WSQZDataMgr.battles = indexBy(table.OuterGodsExpelBattleConf, row => row.BattleId)
    WSQZDataMgr.dialogs = indexBy(table.WSQZ_Dialog, row => row.Id)
    const { mapsOfLand, zonesOfMap, seats, stories } = WSQZDataMgr
    // Must come before the appends below, or a second init would add every row to its list again.
    for (const lists of [mapsOfLand, zonesOfMap, seats, stories]) lists.clear()
    // Lists keep the order of the file, and the first match in them counts for getNextZone and
    // getBattleSeatsEnemy.
    for (const row of table.OuterGodsExpelMapConf) append(mapsOfLand, row.LandId, row)
    for (const row of table.OuterGodsExpelZoneConf) append(zonesOfMap, row.MapId, row)
    for (const row of table.OuterGodsExpelBattleSeatConf) append(seats, row.BattleId, row)
    for (const row of table.WSQZ_Story) append(stories, row.StoryTimeType, row)
  }

  static getLandData(id: number): OuterGodsExpelLandConfRow | undefined {
    return WSQZDataMgr.gameLands.find(row => row.LandId === id)
  }

  static getMapData(id: number): OuterGodsExpelMapConfRow | undefined {
    return WSQZDataMgr.maps.get(id)
  }

  /**
   * Gives the stored list itself, so callers must not change it; a land without maps gives
   * undefined, not an empty list.
   */
  static getMapsByLand(id: number): OuterGodsExpelMapConfRow[] | undefined {
    return WSQZDataMgr.mapsOfLand.get(id)
  }

  static getZoneData(id: number): OuterGodsExpelZoneConfRow | undefined {
    return WSQZDataMgr.zones.get(id)
  }

  static getZonesByMap(id: number): OuterGodsExpelZoneConfRow[] | undefined {
    return WSQZDataMgr.zonesOfMap.get(id)
  }

  static getNextZone(mapId: number, zoneId: number): number {
    // Zones are linked backwards: each names the one before it, and a missing PreZoneId counts as
    // 0. If 12 follows 11, then 0 gives 11, 11 gives 12, and 12 gives 0, meaning no further zone.
    // The search stays within the given map.
    return WSQZDataMgr.getZonesByMap(mapId)?.find(row => (row.PreZoneId ?? 0) === zoneId)?.ZoneId ?? 0
  }

  static getStageData(id: number): OuterGodsExpelStageConfRow | undefined {
    return WSQZDataMgr.stages.get(id)
  }

  static getZoneOfStage(id: number): OuterGodsExpelZoneConfRow | undefined {
    // An unknown stage asks for zone 0, which gives undefined unless a zone has that id.
    return WSQZDataMgr.getZoneData(WSQZDataMgr.getStageData(id)?.ZoneId ?? 0)
  }

  static getEventData(id: number): OuterGodsExpelEventConfRow | undefined {
    return WSQZDataMgr.events.get(id)
  }

  static getBattleData(id: number): OuterGodsExpelBattleConfRow | undefined {
    return WSQZDataMgr.battles.get(id)
  }

  static getBattleSeats(id: number): OuterGodsExpelBattleSeatConfRow[] | undefined {
    return WSQZDataMgr.seats.get(id)
  }

  /** Robots of the player's own side are no enemies. */
  static getBattleSeatsEnemy(id: number): OuterGodsExpelBattleSeatConfRow[] {
    const seats = WSQZDataMgr.getBattleSeats(id) ?? []
    // The first seat that is not a robot's counts as the player's; a missing IsRobot reads the
    // same as 0.
    const player = seats.find(seat => !seat.IsRobot)
    // Without a player there is no side to compare with, so the list is empty. Otherwise robots
    // with another Figure remain: with the player on 1 and robots on 1, 2 and 3, the last two.
    return player ? seats.filter(seat => seat.IsRobot && seat.Figure !== player.Figure) : []
  }

  static getDialog(id: number): WsqzDialogRow | undefined {
    return WSQZDataMgr.dialogs.get(id)
  }

  static getStoryDatas(moment: number): WsqzStoryRow[] | undefined {
    return WSQZDataMgr.stories.get(moment)
  }

  // How much of the screen the map leaves free at its edges

  static get zoneTopPadding(): number {
    // The four numbers run clockwise from the top: top, right, bottom, left. With [84, 304, 108,
    // 70] the top is 84 and the left 70.
    return WSQZDataMgr.gameData.ClientMapRectView[0]
  }

  static get zoneRightPadding(): number {
    return WSQZDataMgr.gameData.ClientMapRectView[1]
  }

  static get zoneBottomPadding(): number {
    return WSQZDataMgr.gameData.ClientMapRectView[2]
  }

  static get zoneLeftPadding(): number {
    return WSQZDataMgr.gameData.ClientMapRectView[3]
  }

  /**
   * A finish_time of 0 means the event is still open.
   */
  static stageEventIsFinish({ finish_time }: { finish_time: number }): boolean {
    return finish_time > 0
  }
}

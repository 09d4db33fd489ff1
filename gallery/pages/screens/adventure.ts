// The windows of the adventure, with a party that is halfway through the first zone of its map.
import { MapInfoTab } from '#common/GameEnum'
import { JsonUtil } from '#common/tables/JsonUtil'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WsqzBuildcardWin } from '#features/adventure/deck/WsqzBuildcardWin'
import { WsqzCardPromptWin } from '#features/adventure/deck/WsqzCardPromptWin'
import wsqzbuildcardWin from '#features/adventure/deck/wsqzbuildcardWin.layout'
import wsqzCardPromptWin from '#features/adventure/deck/wsqzCardPromptWin.layout'
import { EventExploerWin } from '#features/adventure/event/EventExploerWin'
import eventExploerWin from '#features/adventure/event/eventExploerWin.layout'
import { AdventureWin } from '#features/adventure/hub/AdventureWin'
import adventureWin from '#features/adventure/hub/adventureWin.layout'
import { LandMapWin } from '#features/adventure/landMap/LandMapWin'
import landMapWin from '#features/adventure/landMap/landMapWin.layout'
import { LandWin } from '#features/adventure/lands/LandWin'
import landWin from '#features/adventure/lands/landWin.layout'
import { MapInfoWin } from '#features/adventure/mapInfo/MapInfoWin'
import mapInfoWin from '#features/adventure/mapInfo/mapInfoWin.layout'
import { EditHeroWin } from '#features/adventure/party/EditHeroWin'
import editHeroWin from '#features/adventure/party/editHeroWin.layout'
import { EventShopWin } from '#features/adventure/shop/EventShopWin'
import eventShopWin from '#features/adventure/shop/eventShopWin.layout'
import { SelectSpiritWin } from '#features/adventure/spirit/SelectSpiritWin'
import selectSpiritWin from '#features/adventure/spirit/selectSpiritWin.layout'
import { UseItemForHeroWin } from '#features/adventure/supplies/UseItemForHeroWin'
import useItemForHeroWin from '#features/adventure/supplies/useItemForHeroWin.layout'
import { MapZoneWin } from '#features/adventure/zone/MapZoneWin'
import mapZoneWin from '#features/adventure/zone/mapZoneWin.layout'
import { gamedef, type Init } from '#schema/messages'
import { page } from '../../page'
import { opened } from '../../parts'

const map = 1
/**
 * Stage ids on the map. The two numbers below serve as event ids: the first belongs to the shop,
 * the second is stored at the clothesline's stop.
 */
const [yaksha, pedlar, clothesline] = [112, 114, 116]
const [tradeStage, shelterStage] = [1141, 1162]
const [herbs, discount] = [6000011, 6000021]
const { OPENED, FINISHED } = gamedef.OGExpelMapEventInfo.Status
const { UNLOCKED } = gamedef.OGExpelMapZoneInfo.Status

const party: [hero_id: number, hp: number, max_hp: number][] = [
  [57, 18, 24],
  [52, 27, 27],
  [3, 6, 22],
]
/**
 * The discount is the only item marked as in use.
 */
const carried: [id: number, count: number, in_use?: boolean][] = [
  [6000001, 65],
  [6000002, 24],
  [herbs, 3],
  [6000012, 1],
  [6000017, 2],
  [discount, 1, true],
  [6001001, 1],
  [6001004, 1],
  [6001006, 1],
]
const fixed = [1005, 1133, 1123, 1051, 1033, 1045, 1030, 1018]

/** In the order in which they were finished. */
function stages(finished: readonly number[]): Init<gamedef.OGExpelMapStageInfo>[] {
  // A map without zones gives an empty list and therefore no stages.
  const zones = (WSQZDataMgr.getZonesByMap(map) ?? []).map(({ ZoneId }) => ZoneId)
  return JsonUtil.get('wsqz')!
    .OuterGodsExpelStageConf.filter(({ ZoneId }) => zones.includes(ZoneId))
    .map(({ StageId: stage_id }) => {
      // A stage that is not in the list has index -1 and so gets 0, while finished ones count from
      // 1. With 112 and 114 finished, 112 gets 1, 114 gets 2 and 116 gets 0. The same number
      // doubles as the finish time.
      const finish_order_idx = finished.indexOf(stage_id) + 1
      return { stage_id, finish_order_idx, finish_time: finish_order_idx, events: {} }
    })
}

/**
 * What a page may change about the journey. A field left out takes the default in walk.
 */
interface Run {
  finished?: number[]
  /** Of the event behind the clothesline. */
  status?: number
  /**
   * Counted from the front of the party, so 1 leaves only the first hero.
   */
  members?: number
  /**
   * Stays 0 except on the page that shows the end of a run.
   */
  finished_time?: number
}

/** Everything that the server has told. */
function walk({ finished = [yaksha, pedlar], status = 0, members = party.length, finished_time = 0 }: Run = {}): void {
  const { wsqzData, spiritData, heroData, buildCardData } = UserDataMgr
  // These stores are shared by all the pages, so what another page left is cleared before the
  // journey is entered anew.
  wsqzData.clear()
  // Every story in the table is entered as read, so none is left waiting as new.
  for (const { Id } of JsonUtil.get('wsqz')!.WSQZ_Story) wsqzData.addReadedStory(Id)
  // Spirits 1, 2 and 5 get levels 7, 14 and 35.
  spiritData.sync([1, 2, 5].map(kind => new gamedef.HeroSpirit({ id: kind, hero_spirit_id: kind, level: 7 * kind })))
  // The player's heroes include all three of the party.
  heroData.addHeros(
    [1, 3, 13, 21, 52, 57].map(hero_id => new gamedef.HeroCard({ hero_id })),
    true,
  )
  // The player owns the eight cards that fill each hero's deck, and two more besides.
  buildCardData.addBuildcards(
    [...fixed, 1013, 1032].map(card_id => new gamedef.BuildCard({ card_id, count: 1 })),
    true,
  )
  // Only the first zone is unlocked; the rest keep status 0. In the shop each item has one piece
  // left except 135, where the comparison turns into 0.
  const info = new gamedef.OGExpelActiveMapInfo({
    finished_time,
    hero_spirit: { spirit_id: 1 },
    zones: (WSQZDataMgr.getZonesByMap(map) ?? []).map(({ ZoneId }, i) => ({
      zone_id: ZoneId,
      status: i ? 0 : UNLOCKED,
    })),
    stages: stages(finished),
    heroes: party.slice(0, members).map(([hero_id, hp, max_hp]) => ({
      base_data: { hero_id, hp, max_hp, atk: 4, strength: 4, intellect: 5, speed: 3 },
      decks: { 0: { card_ids: [1050] }, 1: { card_ids: fixed } },
    })),
    items: carried.map(([id, count, in_use]) => ({ id, count, in_use })),
    shops: [
      {
        event_id: tradeStage,
        shop_id: 1,
        shop_items: Object.fromEntries(
          [130, 131, 132, 134, 135, 136, 139, 141].map(id => [id, { left_count: Number(id !== 135), total_count: 1 }]),
        ),
      },
    ],
  })
  // The stop is looked up in the finished message, so that the event lands in the list that is
  // passed on. The assertion holds as long as the clothesline's stage belongs to a zone of this
  // map.
  const stop = info.stages.find(({ stage_id }) => stage_id === clothesline)!
  // With status 0 no event is entered at all, which is how the first of the three exploring pages
  // differs from the other two.
  if (status) {
    stop.events[shelterStage] = new gamedef.OGExpelMapEventInfo({
      root_event_id: shelterStage,
      cur_event_id: shelterStage,
      status,
    })
  }
  // The map is entered before it is made the current one, so the current id does not point at a
  // map without data.
  wsqzData.updateMapInfo(map, info)
  wsqzData.currentMapId = map
}

/**
 * Nothing happens until the returned function is called. Then the journey is set up first and the
 * window built second, so each page starts from its own state, whichever page was shown before.
 */
const onTheWay = (build: () => ReturnType<typeof opened>, run?: Run) => () => {
  walk(run)
  return build()
}

/**
 * The second argument is a further step after the map has been shown, such as tapping a stop; by
 * default it does nothing.
 */
const zone = (run?: Run, show = (_: MapZoneWin) => {}) =>
  onTheWay(
    () =>
      opened(mapZoneWin, MapZoneWin, window => {
        window.show(map)
        show(window)
      }),
    run,
  )

/** A tap on a stop, once the map stands still. */
function look(window: MapZoneWin, stage: number): void {
  window.after(0.5, () => {
    // If the map has no item for this stage, nothing is selected and the page simply shows the
    // map.
    const item = window.item(stage)
    if (item) window.selectEvent(item)
  })
}

/**
 * The status goes to walk, not to the window: show receives only the stage and the map, and the
 * three pages differ just in the stored event.
 */
const explore = (status: number) =>
  onTheWay(() => opened(eventExploerWin, EventExploerWin, window => window.show(clothesline, map)), { status })
const info = (tab: MapInfoTab) => onTheWay(() => opened(mapInfoWin, MapInfoWin, window => window.show(map, tab)))

/**
 * The event carries nothing but its id, and the shop is read back from the store that walk has
 * filled. Without the shop entered there the assertion would let an empty value through to show.
 */
function trade(window: EventShopWin): void {
  window.show(
    map,
    new gamedef.OGExpelMapEventInfo({ cur_event_id: tradeStage }),
    UserDataMgr.wsqzData.getMapShop(tradeStage)!,
  )
  // Clicks the third entry so that the page opens with an item chosen. With fewer entries nothing
  // is clicked.
  window.itemContent.children[2]?.emit('click')
}

/**
 * A callback handed to opened has to call show itself, since the arguments differ between windows.
 */
export default [
  page(
    'adventure_hub',
    onTheWay(() => opened(adventureWin, AdventureWin)),
  ),
  page(
    'lands',
    onTheWay(() => opened(landWin, LandWin)),
  ),
  page(
    'lands_blessing',
    onTheWay(() =>
      opened(landWin, LandWin, window => {
        window.show()
        // The blessing is brought up by a simulated pointer, half a second after show.
        window.after(0.5, () => window.landItemContainer.children[0]?.emit('mouse-enter'))
      }),
    ),
  ),
  page(
    'lands_details',
    onTheWay(() =>
      opened(landWin, LandWin, window => {
        window.show()
        // The land is chosen at once, but the switch to its details waits half a second.
        window.onTouchItem(1)
        window.after(0.5, () => window.clickSwitch())
      }),
    ),
  ),
  page(
    'land_map',
    onTheWay(() => opened(landMapWin, LandMapWin, window => window.show(1))),
  ),
  page(
    'choose_spirit',
    onTheWay(() => opened(selectSpiritWin, SelectSpiritWin, window => window.show(map))),
  ),
  page(
    'party',
    onTheWay(() => opened(editHeroWin, EditHeroWin, window => window.show(map)), { members: 1 }),
  ),
  page('adventure', zone()),
  page(
    'adventure_battle',
    zone({ finished: [] }, window => look(window, yaksha)),
  ),
  page(
    'war_deck',
    onTheWay(() => opened(wsqzbuildcardWin, WsqzBuildcardWin, window => window.show(map))),
  ),
  page(
    'war_card',
    onTheWay(() => opened(wsqzCardPromptWin, WsqzCardPromptWin, window => window.show(map, 1023))),
  ),
  page('event_explore', explore(0)),
  page('event_explore_running', explore(OPENED)),
  page('event_explore_done', explore(FINISHED)),
  page(
    'event_shop',
    onTheWay(() => opened(eventShopWin, EventShopWin, trade)),
  ),
  page('map_info', info(MapInfoTab.ZONE_INFO)),
  page('map_info_supplies', info(MapInfoTab.ITEM_PVE)),
  page('map_info_loot', info(MapInfoTab.ITEM)),
  page(
    'use_supplies',
    onTheWay(() => opened(useItemForHeroWin, UseItemForHeroWin, window => window.show(herbs))),
  ),
  page('run_end', zone({ finished_time: 1_800_000_000 })),
]

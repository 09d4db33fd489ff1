/*
 * Draws one land as places joined by ways, with the details of the chosen map on the right and its
 * traits at the lower left. landMap() reads the land, its maps and the running map from
 * WSQZDataMgr, while progress and tickets are constants here. The list of cleared maps drives the
 * picture of a way, the lock and the tick, so these stay consistent with each other. The running
 * map must exist in the table, as its row feeds both info panels.
 */
import { JsonUtil } from '#common/JsonUtil'
import { StringUtils } from '#common/StringUtils'
import type { OuterGodsExpelMapConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, mask, type Node, node, richText, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { fullScreen, section } from '#ui/look/frames'
import { color, commonButton, letters, panel, rule } from '#ui/look/look'
import { page } from '../../page'
import { amount, heroHead, itemSlot, onGround } from '../../parts'

/**
 * Picks the maps, the title, the ground picture and the trait sign together.
 */
const landId = 1
/**
 * The amount shown beside the ticket item in the upper corner.
 */
const tickets = 6
/** Shown nowhere among the rewards. */
const experience = 10013
/**
 * Holds map ids, not positions in the list.
 */
const cleared = [1]
/** The map that runs; it is the chosen one. */
const running = 2

/**
 * Both ways and maps take their places from here, so the ends of a way meet its maps. A row
 * without HotPos makes this throw.
 */
const placeOf = ({ HotPos }: OuterGodsExpelMapConfRow) => ({ x: HotPos![0]!, y: HotPos![1]! })

/** Lights where the player has been, stones where he has not. */
function way(from: OuterGodsExpelMapConfRow, to: OuterGodsExpelMapConfRow): Kid {
  // The strip is laid at the midpoint, turned by the angle in degrees, and set 36 lower than the
  // line between the two places. Whether it is lit depends on the map it starts from, not on the
  // one it leads to.
  const [start, end] = [placeOf(from), placeOf(to)]
  const [dx, dy] = [end.x - start.x, end.y - start.y]
  // The height below follows the length at 24 to 300, so the picture keeps its proportions: a way
  // of 150 is 12 high.
  const length = Math.hypot(dx, dy)
  return sprite('way', {
    picture: cleared.includes(from.MapId) ? 'adventure/wsqz/trail' : 'wsqz/landMap/way',
    w: length,
    h: (length * 24) / 300,
    angle: (Math.atan2(dy, dx) * 180) / Math.PI,
    x: start.x + dx / 2,
    y: start.y + dy / 2 - 36,
  })
}

/**
 * Draws one place on the map; chosen, done and locked are worked out separately and can be
 * combined.
 */
function mapItem(map: OuterGodsExpelMapConfRow): Kid {
  const { MapId, Name, PreMapId = 0 } = map
  const isChosen = MapId === running
  const isDone = cleared.includes(MapId)
  // A PreMapId of 0, also the default, means that nothing has to be cleared first. With map 1
  // cleared, a map that asks for 1 is open and one that asks for 2 is locked.
  const isLocked = PreMapId > 0 && !cleared.includes(PreMapId)
  // Built for open maps too, where PreMapId may be 0, hence the fallback to an empty name. It is
  // displayed just for locked ones.
  const condition = StringUtils.Format(words_ch.map_unlock_prompt, WSQZDataMgr.getMapData(PreMapId)?.Name ?? '')
  // White as tint leaves the picture as it is, and the grey darkens a locked one.
  return node(
    Name,
    placeOf(map),
    isChosen && sprite('mapBorder', { picture: `wsqz/landMap/map_border_${MapId}` }),
    sprite('mapBg', { picture: `wsqz/landMap/map_bg_${MapId}`, color: isLocked ? 0x646464 : 0xffffff }),
    isLocked && sprite('lock', { picture: 'popup/table/lock', w: 70, h: 70, y: 50 }),
    sprite(
      'plate',
      { picture: isChosen ? 'kit/title' : 'kit/tip', w: isChosen ? 230 : 190, h: isChosen ? 62 : 50, y: -86 },
      label('name', { ...letters, text: Name, size: isChosen ? 32 : 26 }),
      isDone && sprite('status', { picture: 'kit/done', w: 42, h: 42, x: 92, y: 14 }),
    ),
    isLocked && label('lockLabel', { text: condition, size: 20, bold: true, outline: 2, y: -132 }),
  )
}

/** What the chosen map asks and gives. */
function mapInfo(map: OuterGodsExpelMapConfRow): Kid {
  const { MapId, Name, Desc, MonsterIds = [], FirstPassReward = [], PassReward = [], ShowItem = [] } = map
  // Common left edge of headings, texts and lists, 24 inside the panel's border at -200.
  const left = -176
  // The filter applies to the first-pass rewards; the other two lists are appended unfiltered.
  // Nothing is merged, so an item found in two lists gets two slots.
  const rewards = [...FirstPassReward.filter(({ Id }) => Id !== experience), ...PassReward, ...ShowItem]
  // The mask cuts off enemies that don't fit: it reaches to 183, and heads 66 wide stand 80 apart
  // from -140 on, so the fourth ends at 133 and the fifth, centred at 180, is cut. Description and
  // rewards are anchored at the top and grow downwards.
  return panel(
    'mapInfoRight',
    { w: 400, h: 770, x: 576, y: -42 },
    sprite('view', { picture: `wsqz/landMap/view_${MapId}`, y: 264 }),
    sprite('veil', { picture: 'adventure/wsqz/threat_veil', y: 208 }),
    layout(
      'name',
      { gapX: 12, y: 180 },
      label('mapNameLabel', { ...letters, text: Name, size: 36 }),
      label('state', { text: words_ch.wsqz_zone_statu_1, size: 18, bold: true, color: color.good, outline: 2 }),
    ),
    rule('edge', { w: 386, y: 148 }),
    section('background', '背景介绍', { x: left, y: 118, w: 380 }),
    richText('descLabel', {
      text: Desc,
      size: 18,
      lineHeight: 27,
      maxWidth: 350,
      anchorX: 0,
      anchorY: 1,
      x: left,
      y: 96,
    }),
    section('enemies', '敌方情报', { x: left, y: 22, w: 380 }),
    mask(
      'monsterListCtrl',
      { w: 366, h: 84, y: -36 },
      ...MonsterIds.map((id, i) => heroHead(id, { w: 66, x: left + 36 + i * 80 }, 1)),
    ),
    section('rewards', '通关奖励', { x: left, y: -104, w: 380 }),
    layout(
      'priceListCtrl',
      { dir: 'grid', columns: 4, gapX: 16, gapY: 8, anchorX: 0, anchorY: 1, x: left, y: -122 },
      ...rewards.map(({ Id, Count }) => itemSlot({ item_id: Id, count: Count }, 72)),
    ),
    commonButton('gotoBtn', { text: '前往', w: 352, h: 70, size: 30, y: -332 }),
  )
}

/** What is different on this map. */
function mapTraits({ SceneSpellIds = [] }: OuterGodsExpelMapConfRow): Kid {
  // Matches keep the order of the spell table, not that of the map's ids. A map without ids keeps
  // the sign and the title but gets no text.
  const spells = JsonUtil.get('wsqz')!.OuterGodsExpelLandSpellConf.filter(({ Id }) => SceneSpellIds.includes(Id))
  return sprite(
    'mapInfoLeft',
    { picture: 'kit/tip', w: 500, h: 96, x: -526, y: -376 },
    sprite('sign', { picture: `base/baseui/land_spell_${landId}`, w: 68, h: 68, x: -196 }),
    label('title', {
      text: '地区特性',
      font: 'serif',
      bold: true,
      size: 21,
      color: color.gold,
      anchorX: 0,
      x: -148,
      y: 20,
    }),
    ...spells.map(({ Name, Desc }) =>
      richText('trait', {
        text: `<color=#FFC046>${Name}</color>  ${Desc}`,
        size: 18,
        maxWidth: 390,
        anchorX: 0,
        x: -148,
        y: -16,
      }),
    ),
  )
}

function landMap(): Node {
  // The order of this list is the order of the road, since neighbours in it are joined.
  const maps = WSQZDataMgr.getMapsByLand(landId)!
  const chosen = WSQZDataMgr.getMapData(running)!
  // slice(1) shifts the list by one, so maps[i] is the map before the one at hand; four maps give
  // three ways. Ways come before maps and so lie beneath them. The container is scaled by 0.8 and
  // moved, so a place with x 100 in the table appears at -216 + 80 = -136.
  return fullScreen(
    'landMap',
    WSQZDataMgr.getLandData(landId)!.Name,
    node(
      'mapContainer',
      { x: -216, y: 8, scale: 0.8 },
      ...maps.slice(1).map((map, i) => way(maps[i]!, map)),
      ...maps.map(mapItem),
    ),
    mapTraits(chosen),
    mapInfo(chosen),
    layout('counters', { anchorX: 1, x: 784, y: 406 }, amount(`item/${WSQZDataMgr.gameData.TicketItemId}`, tickets)),
  ).root
}

export default [page('land_map', () => onGround(`wsqz/landmap_bg_${landId}`, landMap()))]

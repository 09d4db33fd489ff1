// What a run has reached so far: its zones, its supplies, and the loot that still waits.

import { ItemDataMgr } from '#common/ItemDataMgr'
import type { OuterGodsExpelZoneConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { itemInfo } from '#features/collection/bag/itemInfo.pieces'
import { floor, fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, roundButton, tileName } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'
import { heroHead, itemSlot, wordTabs } from '../../parts'
import { companion, stageOf, travellers } from './adventure'

/**
 * Picks the zones, the window's title and the pictures of both map files. The stage ids below are
 * written out by hand and do not follow it, so another map needs new stage lists too.
 */
export const mapId = 3
const tabs = [words_ch.wsqz_mapinfo_tab_0, words_ch.wsqz_mapinfo_tab_1, words_ch.wsqz_mapinfo_tab_2]
/**
 * The sole record of progress for the zone rows, the place counts and the loot rows. It holds
 * seven stages of the 31x group, four of 32x and none of 33x, so the three groups show different
 * states.
 */
export const finished = [311, 312, 313, 314, 315, 316, 317, 321, 322, 323, 324]
/**
 * Builds the ids as zone times ten plus point: 31 and 1 give 311, 33 and 7 give 337, 21 ids in
 * total. The stage table has to know them all, since stagesOf reads a row for each.
 */
const stages = [31, 32, 33].flatMap(zone => [1, 2, 3, 4, 5, 6, 7].map(point => zone * 10 + point))
/**
 * Membership comes from the ZoneId in the stage's row, not from the digits of the id.
 */
const stagesOf = (zone: number) => stages.filter(id => stageOf(id).ZoneId === zone)
/**
 * The exit is the first stage of the zone whose StageType list contains 2, at whatever position.
 * The closing assertion hides an undefined result, so a zone passed in must have such a stage.
 */
export const exitOf = (zone: number) => stagesOf(zone).find(id => stageOf(id).StageType!.includes(2))!

/**
 * The numbers matter beyond this enum: zoneRow puts them into the key of the state's wording, and
 * looks is keyed by them.
 */
enum Status {
  locked = 0,
  running = 1,
  finished = 2,
}
/**
 * A zone's own exit is tested first, so a finished zone stays finished whatever its predecessor
 * says. Otherwise a PreZoneId of 0 or a missing one means there is nothing to wait for, and the
 * zone runs; with a predecessor it runs once that zone's exit is in the finished list.
 */
const statusOf = ({ ZoneId, PreZoneId = 0 }: OuterGodsExpelZoneConfRow): Status => {
  if (finished.includes(exitOf(ZoneId))) return Status.finished
  return !PreZoneId || finished.includes(exitOf(PreZoneId)) ? Status.running : Status.locked
}

// The zones

const row = { w: 1552, h: 222 }
/** The middles of the columns. */
const columns = { name: -560, monsters: -80, places: 330, state: 640 }

/**
 * Heads fill a grid of three columns, so a fourth monster starts the second line. Ids below 100000
 * pass 4 to heroHead and the rest pass 1. A row without monsters gives an empty grid.
 */
function monsters({ ShowMonsterIds = [] }: OuterGodsExpelZoneConfRow): Kid {
  return layout(
    'monsterNode',
    { dir: 'grid', columns: 3, gapX: 18, gapY: 14, x: columns.monsters },
    ...ShowMonsterIds.map(id => heroHead(id, { w: 78 }, id < 100_000 ? 4 : 1)),
  )
}

/** Battles, traders and adventures: how many of them are behind the player. */
function places({ ZoneId }: OuterGodsExpelZoneConfRow): Kid {
  return layout(
    'places',
    { gapX: 16, x: columns.places },
    ...[4, 3, 5].map(kind => {
      // Here the first entry of StageType alone decides, while exitOf searches the whole list. A
      // stage is therefore counted under one kind at the most.
      const all = stagesOf(ZoneId).filter(id => stageOf(id).StageType![0] === kind)
      const done = all.filter(id => finished.includes(id)).length
      // Also true when the zone has no stage of this kind, as 0 equals 0. That is why the tick
      // below asks for done > 0 as well: 3/3 gets the grey icon, the tick and the good colour, 0/0
      // the grey icon and the label colour, 2/3 the plain icon and the text colour.
      const isOver = done === all.length
      const icon = `adventure/wsqz/stageicon_${kind}${isOver ? '_gray' : ''}`
      return node(
        'place',
        { w: 90, h: 130 },
        sprite('icon', { picture: icon, scale: 0.72, y: 20 }),
        done > 0 && isOver && sprite('done', { picture: 'kit/done', w: 32, h: 32, x: 26, y: 4 }),
        label('count', {
          text: `${done}/${all.length}`,
          size: 24,
          bold: true,
          color: !isOver ? color.text : done ? color.good : color.label,
          outline: 2,
          y: -46,
        }),
      )
    }),
  )
}

/**
 * A status without an entry would break the destructuring in zoneRow, so a new one has to be added
 * here too.
 */
const looks = {
  [Status.locked]: { ground: 'kit/row', tint: 0x5a6288, text: color.label },
  [Status.running]: { ground: 'kit/row_ready', tint: 0xffffff, text: 0xf0dca4 },
  [Status.finished]: { ground: 'kit/row', tint: 0xffffff, text: color.ice },
}

function zoneRow(zone: OuterGodsExpelZoneConfRow): Node {
  const status = statusOf(zone)
  const { ground, tint, text } = looks[status]
  const isLocked = status === Status.locked
  // The number of the status completes the key, so a running zone reads wsqz_zone_statu_1.
  const words = words_ch[`wsqz_zone_statu_${status}`]
  // Places inside the row count from its middle: the view sits at 262 - 776 = -514. Exactly one of
  // lock, finish mark and compass is made, because a zone has one status; the false values of the
  // other two are passed along as empty children.
  return sprite(
    zone.Name,
    { picture: ground, ...row },
    sprite('view', { picture: `wsqz/mapInfo/zone_${mapId}_${zone.ZoneId}`, color: tint, x: 262 - row.w / 2 }),
    Object.assign(tileName('zoneName', { w: 400, size: 34, x: columns.name, y: -78 }), { text: zone.Name }),
    monsters(zone),
    places(zone),
    isLocked && sprite('lockNode', { picture: 'popup/table/lock', w: 74, h: 74, x: columns.state, y: 24 }),
    status === Status.finished &&
      sprite('finishNode', { picture: 'adventure/mapInfo/expelled', x: columns.state, y: 26 }),
    status === Status.running &&
      sprite('here', { picture: 'kit/round_compass', w: 84, h: 84, x: columns.state, y: 26 }),
    richText('stauLabel', {
      text: isLocked ? words : `<u>${words}</u>`,
      size: 24,
      bold: true,
      color: text,
      x: columns.state,
      y: -56,
    }),
  ).node
}

function progress(): Kid {
  // Captions share their x with the parts of zoneRow, so moving a column moves its heading too.
  const heads = { 地名: columns.name, 怪物信息: columns.monsters, 资源点: columns.places, 进度: columns.state }
  return node(
    'mapNode',
    {},
    ...Object.entries(heads).map(([text, x]) =>
      label('head', { text, font: 'serif', bold: true, size: 21, color: color.gold, outline: 2, x, y: 326 }),
    ),
    layout('zoneListCtrl', { dir: 'column', gapY: 14, y: -54 }, ...WSQZDataMgr.getZonesByMap(mapId)!.map(zoneRow)),
  )
}

// The supplies

const supplies: [id: number, count: number][] = [
  [6000013, 1],
  [6000022, 1],
  [6000024, 1],
  [6000025, 2],
  [6000012, 2],
  [6000014, 1],
  [6000016, 1],
  [6000017, 2],
  [6000021, 1],
  [6000023, 1],
  [6000011, 3],
  [6000018, 1],
]

function bag(): Kid {
  // The name hangs outside its cell: the lower edge is at -74 and the name's middle at -94. The 54
  // of vertical spacing leaves it room above the next line.
  const size = 148
  const cell = { itemWidth: size, itemHeight: size, spacingx: 31, spacingy: 54 }
  const list = listView('itemListCtrl', { w: 1106, h: 560, x: -252, y: 40 }, cell)
  for (const [i, [item_id, count]] of supplies.entries()) {
    const slot = itemSlot({ item_id, count }, size)
    // Relies on itemSlot putting the node with the ItemComp first among its children. The marked
    // tile must be the same supply that the info panel is given below.
    if (i === 0) slot.children[0]!.need(ItemComp).selected = true
    const name = label('name', {
      text: ItemDataMgr.getItemDataById(item_id)!.Name,
      size: 19,
      bold: true,
      outline: 2,
      y: -94,
    })
    list.addItem(node('cell', { w: size, h: size }, slot, name))
  }
  // Called once the last cell is in, so the content is measured with the full list.
  list.resizeContent()
  const { info } = itemInfo()
  info.item = { item_id: supplies[0]![0], count: supplies[0]![1] }
  // Who needs it shows below.
  return node('itemNode', {}, floor(92), companion(), ...travellers(), list, info)
}

/**
 * The tab number just marks a word in the row of tabs; the view comes separately, so the caller
 * has to pair them. 0 goes with the zones, 1 with the supplies and 2 with the loot, which is built
 * in map_info_loot.ts on top of this frame.
 */
export function mapInfo(tab: number, view: Kid): Node {
  const { root } = fullScreen(
    'mapInfo',
    WSQZDataMgr.getMapData(mapId)!.Name,
    view,
    wordTabs(tabs, tab, { w: 172, h: 56, size: 22, anchorX: 0, x: -500, y: 407 }),
    roundButton('help', 'help', { x: 560, y: 407 }),
    commonButton('giveUp', { text: '放弃战争', kind: 'second', w: 172, h: 54, size: 22, x: 690, y: 407 }),
  )
  return node('screen', { w: 1600, h: 900 }, sprite('land', { picture: 'wsqz/landmap_bg_1', color: 0x3a4280 }), root)
}

/**
 * The views are built inside the functions, so the tables are not read for them while the module
 * loads.
 */
export default [page('map_info', () => mapInfo(0, progress())), page('map_info_supplies', () => mapInfo(1, bag()))]

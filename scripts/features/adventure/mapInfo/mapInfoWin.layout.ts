/*
 * Builds a full-screen window with three pages: the zone list, the supplies beside the party, and
 * the spoils. Three helpers each make one page and return its node together with the parts that
 * MapInfoWin holds as fields. The default export sets the pages into one frame with the tab strip
 * and two buttons, then spreads those parts onto the component. Clicks are wired last, because
 * their handlers belong to the finished component.
 */
import { label, layout, node, sprite } from '#engine'
import { companion, travellers } from '#features/adventure/zone/party.pieces'
import { itemInfo } from '#features/collection/bag/itemInfo.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import {
  barPart,
  behind,
  cover,
  floor,
  framed,
  fullScreen,
  hang,
  hold,
  listView,
  reachDown,
  tabStrip,
} from '#ui/look/frames'
import { across, atFoot, sink, standing } from '#ui/look/higher'
import { backdrop, color, commonButton, panel, roundButton, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { columns } from './columns.pieces'
import { MapInfoWin } from './MapInfoWin'
import { WsqzFinshRewardItem } from './WsqzFinshRewardItem'

function progress() {
  // The headings take their x from the same `columns` as the parts of a row in mapInfoItem.layout,
  // so a column moved there moves in both.
  const heads = { 地名: columns.name, 怪物信息: columns.monsters, 资源点: columns.places, 进度: columns.state }
  const look = { font: 'serif', bold: true, size: 21, color: color.gold, outline: 2, y: 326 } as const
  // The item height equals the 222 of the row in mapInfoItem.layout, so change both together.
  // Three rows with their gaps need 3 × 222 + 2 × 14 = 694 and fit into the 724 of the list.
  const zoneListCtrl = listView(
    'zoneListCtrl',
    { w: 1560, h: 724, y: -60 },
    { itemHeight: 222, spacingy: 14, loose: true },
  )
  const words = Object.entries(heads).map(([text, x]) => label('head', { text, ...look, x }))
  const strip = well('strip', { w: 1552, h: 40, y: 326 })
  return { mapNode: node('mapNode', {}, strip, ...words, reachDown(zoneListCtrl)), zoneListCtrl }
}

/** Who needs something shows below. */
function supplies() {
  // Six cells fit side by side: 6 × 148 + 5 × 31 = 1043 of the 1056 the list is wide. A wider gap
  // or cell soon costs a column.
  const cell = { itemWidth: 148, itemHeight: 148, spacingx: 31, spacingy: 54 }
  const rack = panel('rack', { w: 1104, h: 500, x: -224, y: 78 })
  const itemListCtrl = listView('itemListCtrl', { w: 1056, h: 464, x: -224, y: 84 }, cell)
  const { info, btnUse, btnSold } = itemInfo()
  // itemInfo brings a button for selling as well. It is switched off here and not returned, so no
  // click is wired to it.
  btnSold.node.active = false
  const noItem = Object.assign(noFlag('行囊里只有风'), { x: -224, y: 78 })
  const [spirit, heroes] = [companion(), travellers()]
  const party = [spirit, ...heroes].map(each => hold('left', each))
  const itemNode = node(
    'itemNode',
    {},
    floor(92),
    ...party,
    reachDown(rack),
    reachDown(itemListCtrl),
    sink(noItem, 0.5),
    info,
  )
  // btnUse stays outside `parts`, because everything in `parts` is spread onto MapInfoWin, while
  // the button is needed only to wire its click.
  return { parts: { itemNode, itemListCtrl, itemInfo: info, noItem, spirit, heroes }, btnUse }
}

function loot() {
  const x = 306
  // The same 940 × 128 as the ground in wsqzFinshRewardItem.layout.
  const row = { itemWidth: 940, itemHeight: 128, spacingy: 12 }
  const mapBossInfoCtrl = listView('mapBossInfoCtrl', { w: 950, h: 436, x, y: 148 }, row)
  const all = layout('layout', { gapX: 26, y: 4 }).node
  const doneMark = sprite('done', { picture: 'kit/done', w: 40, h: 40, x: 206, y: 126, active: false }).node
  const mapName = label('text', {
    text: '全部通关奖励',
    font: 'serif',
    bold: true,
    size: 28,
    color: color.gold,
    outline: 2,
    y: 4,
  })
  const map = sprite('mapRuntimeImg', { w: 540, h: 630, y: -56 }).node
  const hint = { text: '全部通关或者放弃冒险后，可获得以上战利品', size: 19, color: color.ice, outline: 2, y: -102 }
  const ground = panel(
    'finshItem',
    { w: 940, h: 270, x, y: -234 },
    sprite('rays', { picture: 'adventure/mapInfo/hoard' }),
    all,
    sprite('title', { picture: 'kit/ribbon', w: 460, h: 68, y: 126 }, mapName),
    doneMark,
    label('hint', hint),
  )
  // The same component as in wsqzFinshRewardItem.layout, here on a larger panel with a fixed
  // title. It gets the same four parts in both places, so a new field has to be supplied twice.
  const finshItem = ground.node.add(WsqzFinshRewardItem, { ground, mapName, doneMark, layout: all })
  const mapBossRewardNode = node(
    'mapBossRewardNode',
    {},
    standing('view', -486, [sprite('light', { picture: 'adventure/story/light', w: 760, h: 760, y: -30 }), map]),
    atFoot(across(sprite('clouds', { picture: 'adventure/story/clouds', y: -424 }))),
    reachDown(mapBossInfoCtrl),
    atFoot(ground),
  )
  return { mapBossRewardNode, mapBossInfoCtrl, finshItem, mapRuntimeImg: map.add(RuntimeImg) }
}

export default () => {
  const land = backdrop('land')
  const zones = progress()
  const { parts, btnUse } = supplies()
  const spoils = loot()
  const tabGroup = tabStrip('tabs', { w: 172, h: 56, across: true, x: -460, y: 435 })
  const help = roundButton('help', 'help', {})
  const giveUp = commonButton('giveUp', { text: '放弃战争', kind: 'second', w: 172, h: 54, size: 22 })
  // One array feeds fullScreen, cover and hang alike, so a further page has to be added only here.
  const pages = [zones.mapNode, parts.itemNode, spoils.mapBossRewardNode]
  const frame = fullScreen(
    'mapInfoWin',
    '',
    ...pages,
    hold('left', tabGroup, { top: 15 }),
    barPart(560, help),
    barPart(690, giveUp),
  )
  cover(frame, ...pages)
  behind(frame, land)
  // The helpers' results are spread by key, so their property names must be field names of
  // MapInfoWin. If two helpers used the same key, the later spread would win.
  const root = framed(hang(frame, ...pages), MapInfoWin, {
    land: land.add(RuntimeImg),
    titleLabel: frame.title,
    tabGroup,
    ...zones,
    ...parts,
    ...spoils,
  })
  const window = root.need(MapInfoWin)
  btnUse.node.on('click', window.clickUse, window)
  help.node.on('click', window.onClickHelp, window)
  giveUp.node.on('click', window.clickGiveup, window)
  return root
}

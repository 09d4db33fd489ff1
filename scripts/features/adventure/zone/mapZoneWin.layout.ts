/*
 * Builds the node tree of the zone window and hands its parts to `MapZoneWin`. The movable map is
 * made first, on its own frame, and goes behind the fixed controls: party, supplies, buttons,
 * tabs, enemy panel and end screen. The small builders return both what belongs in the tree and
 * what the window component needs as fields. Taps are bound last, when that component exists.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { Align, Blocker, label, layout, type Node, node, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { behind, cover, floor, framed, fromEdge, fullScreen, hang, hold } from '#ui/look/frames'
import { commonButton, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { fog } from './fog.pieces'
import { MapDrag } from './MapDrag'
import { MapZoneWin } from './MapZoneWin'
import { monsterView } from './monsterView.pieces'
import { companion, travellers } from './party.pieces'
import { runEnd } from './runEnd.pieces'
import { WatchingEyes } from './WatchingEyes'
import { beyondEdges, ZoneSheets } from './ZoneSheets'

/**
 * One sprite is made for each entry, drawn at that scale.
 */
const pairsOfEyes = [1.1, 0.7, 0.6]

/** The middle of a zone, and where it goes on beyond its edges. */
const sheets = (name: string, scale = 1) =>
  [[0, 0], ...beyondEdges].map(
    ([x, y]) => sprite(name, { scaleX: x ? -scale : scale, scaleY: y ? -scale : scale }).node,
  )

const pictures = (nodes: readonly Node[]) => nodes.map(each => each.add(RuntimeImg))

/**
 * Haze, mirrored pictures, middle and stops share `zoneEventNode` and move together. Fog and eyes
 * are its siblings in the frame, so moving the map does not carry them along by itself.
 */
function zone() {
  // Its edges are as soft as all of it: they lie over each other.
  const haze = sheets('haze', 1.02)
  // The pair [0, 0] comes first, so the first node is the unmirrored middle and the other five
  // keep the order of `beyondEdges`. `ZoneSheets.show` finds them by that index; in `haze`, which
  // keeps its middle, the same place is one further on.
  const [picture, ...mirrored] = sheets('zoneImg') as [Node, ...Node[]]
  const stops = node('stops')
  const eyes = node('eyes', {}, ...pairsOfEyes.map(scale => sprite('eyes', { picture: 'adventure/wsqz/eyes', scale })))
  const zoneEventNode = node('zoneEventNode', {}, ...haze, ...mirrored, picture, stops)
  const fogCtrl = fog()
  const zoneImg = picture.add(RuntimeImg)
  return {
    zoneEventNode,
    drag: zoneEventNode.add(MapDrag),
    zoneImg,
    sheets: zoneEventNode.add(ZoneSheets, { middle: zoneImg, mirrored: pictures(mirrored), haze: pictures(haze) }),
    stops,
    eyes: eyes.add(WatchingEyes),
    fogCtrl,
    frame: node('zone', {}, zoneEventNode, fogCtrl, eyes),
  }
}

/** What the party carries; the bag opens it. */
function supplyRow() {
  const { node: bag } = roundButton('bag', 'knapsack', { w: 64 })
  bag.addChild(label('name', { text: words_ch.wsqz_mapinfo_tab_1, size: 15, bold: true, outline: 2, y: -26 }).node)
  const supplies = layout('items', { gapX: 10 }).node
  return { root: layout('supplies', { gapX: 10, anchorX: 0, x: 0, y: -402 }, bag, supplies), bag, supplies }
}

/** At the foot on the right. */
function buttons() {
  const look = { text: words_ch.btl_mapProgress, kind: 'second', w: 156, h: 60, x: 462, y: -402 } as const
  const progress = commonButton('progress', look).node
  const prepare = commonButton('prepare', { text: '备战', w: 216, h: 68, size: 28, x: 668, y: -402 }).node
  prepare.add(WarningComponent, { warningType: WarningEvent.wsqz_new_get_card, offsetx: 100, offsety: 26 })
  return { progress, prepare }
}

export default () => {
  const map = zone()
  const foot = floor(92)
  foot.node.add(Blocker)
  const spirit = companion()
  const heroes = travellers()
  const [zoneHero1, zoneHero2, zoneHero3] = heroes
  const { root: carried, bag, supplies } = supplyRow()
  const { progress, prepare } = buttons()
  // Pinned by its upper right corner: tabs of both widths end at the same edge, and further ones
  // extend the column downwards.
  const zoneTabNode = layout('zoneTabs', { dir: 'column', gapY: 8, anchorX: 1, anchorY: 1, x: 800, y: 338 }).node
  const monsters = monsterView()
  const end = runEnd()
  const atLeft = (part: Node) => hold('left', part)
  const screen = fullScreen(
    'mapZoneWin',
    '',
    foot,
    atLeft(spirit.node),
    ...heroes.map(hero => atLeft(hero.node)),
    carried,
    hold('right', progress),
    hold('right', prepare),
    zoneTabNode,
    hold('right', monsters),
    end,
  )
  cover(screen, end.node)
  fromEdge(screen, zoneTabNode)
  map.frame.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  behind(screen, map.frame)
  const root = framed(hang(screen), MapZoneWin, {
    ...map,
    titleLabel: screen.title,
    zoneTabNode,
    zoneHero1,
    zoneHero2,
    zoneHero3,
    spirit,
    supplies,
    monsterView: monsters,
    finishedNode: end.node,
  })
  // The component is fetched from the finished root because the handlers below need it as their
  // receiver.
  const window = root.need(MapZoneWin)
  map.zoneEventNode.on('touch-end', window.clickHideMonsterInfo, window)
  bag.on('click', window.clickMapItems, window)
  progress.on('click', window.clickMapInfo, window)
  prepare.on('click', window.clickBuildCard, window)
  end.node.on('touch-end', window.clickFinisheClose, window)
  // A closure instead of a bound method, since the handler must learn which hero was tapped.
  for (const hero of heroes) hero.node.on('click', () => window.onTouchHero(hero))
  return root
}

/*
 * Builds the land map window: the maps with their ways in the middle, the traits of the land on
 * the left and the chosen map on the right. Two builders make the side panels and return the parts
 * that change, and the exported function joins them with the ground and hands all to LandMapWin.
 * Texts and pictures that depend on a map stay empty here until the window fills them.
 */
import { label, layout, node, opacity, richText, sprite } from '#engine'
import { behind, framed, fullScreen, hang, hold, listView, section } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { backdrop, color, commonButton, letters, panel, rule } from '#ui/look/look'
import { apart, minThumbSize } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { LandMapWin } from './LandMapWin'
import { mapScale } from './MapItemComp'

/**
 * The panel is 400 wide and so begins at -200; headings and description start 24 further in.
 */
const left = -176

/** What the chosen map asks and gives. */
function mapInfo() {
  const view = sprite('view', { y: 264 })
  const mapNameLabel = label('mapNameLabel', { ...letters, size: 36 })
  const statusLabel = label('state', { size: 18, bold: true, color: color.good, outline: 2 })
  const descLabel = richText('descLabel', {
    size: 18,
    lineHeight: 27,
    maxWidth: 350,
    anchorX: 0,
    anchorY: 1,
    x: left,
    y: 96,
  })
  // Spacing is what remains between two heads: where apart gives 80, the gap beside a head of 70
  // is 10.
  const heads = { itemWidth: 70, itemHeight: 70, spacingx: apart(80, minThumbSize) - 70, spacingy: 6, raw: 1 }
  const monsterListCtrl = listView('monsterListCtrl', { w: 366, h: 84, y: -40 }, heads)
  const items = { itemWidth: 76, itemHeight: 76, spacingx: 12, spacingy: 5 }
  const priceListCtrl = listView('priceListCtrl', { w: 366, h: 168, y: -206 }, items)
  const gotoBtn = commonButton('gotoBtn', { text: '前往', w: 352, h: 70, size: 30, y: -332 })
  // Shares its height with the button, since the window shows either the button or this reason.
  const promptLabel = label('promptLabel', { size: 22, bold: true, color: color.bad, outline: 2, y: -332 })
  const box = panel(
    'mapInfoRight',
    { w: 400, h: 770 },
    view,
    sprite('veil', { picture: 'adventure/wsqz/threat_veil', w: 396, h: 122, y: 207 }),
    layout('name', { gapX: 12, y: 180 }, mapNameLabel, statusLabel),
    rule('edge', { w: 386, y: 148 }),
    section('background', '背景介绍', { x: left, y: 118, w: 380 }),
    descLabel,
    sink(section('enemies', '敌方情报', { x: left, y: 16, w: 380 }), 0.3),
    sink(monsterListCtrl, 0.3),
    sink(section('rewards', '通关奖励', { x: left, y: -104, w: 380 }), 0.6),
    sink(priceListCtrl, 0.6),
    gotoBtn,
    promptLabel,
  )
  tall(box, [], [gotoBtn, promptLabel])
  // The opacity around the box is what the window fades in after a new choice.
  const mapInfoRight = hold('right', opacity('info', { x: 576, y: -42 }, box))
  return {
    mapInfoRight,
    view,
    mapNameLabel,
    statusLabel,
    descLabel,
    monsterListCtrl,
    priceListCtrl,
    gotoBtn,
    promptLabel,
  }
}

function traits() {
  // Half of the column's width of 408, so title and text both start at its left edge.
  const inline = { anchorX: 0, x: -204 }
  const traitSign = sprite('sign', { w: 68, h: 68 })
  const traitLabel = richText('trait', { size: 18, lineHeight: 27, maxWidth: 408, ...inline })
  const title = label('title', { text: '地区特性', font: 'serif', bold: true, size: 21, color: color.gold, ...inline })
  const words = layout('words', { dir: 'column', gapY: 6, w: 408 }, title, traitLabel)
  // Anchored at its lower edge, so the box grows upwards when the traits need more lines.
  const box = layout(
    'mapInfoLeft',
    { picture: 'kit/tip', dir: 'column', pad: 16, w: 520, anchorY: 0 },
    layout('trait', { gapX: 14 }, traitSign, words),
  )
  return { mapInfoLeft: hold('left', opacity('traits', { x: -516, y: -424 }, box)), traitSign, traitLabel }
}

export default () => {
  const ground = backdrop('mapBg')
  // Comes before the map container in the frame, so the ways lie under the maps. Both sit in one
  // node and share its scale of 0.8, which lets the ways use the same positions as the items.
  const ways = node('ways')
  const mapContainer = node('mapContainer')
  const info = mapInfo()
  const left = traits()
  const frame = fullScreen(
    'landMapWin',
    '',
    sink(node('maps', { x: -216, y: 8, scale: mapScale }, ways, mapContainer), 0.5),
    left.mapInfoLeft,
    info.mapInfoRight,
  )
  behind(frame, ground)
  // The frame gets an empty title because the window writes the name of the land into it.
  const parts = { mapBg: ground.add(RuntimeImg), titleLabel: frame.title, ways, mapContainer, ...info, ...left }
  const root = framed(hang(frame), LandMapWin, parts)
  const window = root.need(LandMapWin)
  info.gotoBtn.node.on('click', window.clickGoZone, window)
  return root
}

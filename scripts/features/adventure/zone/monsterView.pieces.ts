/*
 * Builds the panel that tells who waits at a stop, what the task is, what can be won and what the
 * start costs. Each helper returns its root for the tree and the parts that `MonsterInfoView`
 * fills; `monsterView` joins both and binds the start button. The panel begins inactive.
 */
import { words_ch } from '#common/texts/words_ch'
import { Blocker, label, layout, mask, node, opacity, richText, sprite } from '#engine'
import { listView, section } from '#ui/look/frames'
import { commonButton, gilded, panel, rule } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { MonsterInfoView } from './MonsterInfoView'

/**
 * The headings and the text of the task share this x.
 */
const left = -176

/** Who waits there, in his land. */
function threat() {
  // The veil is last in the mask, so it lies over land and enemies. It is left out of `parts`
  // because the view has no field for it.
  const bgSp = sprite('ground')
  const enemies = node('enemies')
  const veil = sprite('veil', { picture: 'adventure/wsqz/threat_veil', y: -66 })
  return { root: mask('scene', { w: 386, h: 250, y: 218 }, bgSp, enemies, veil), parts: { bgSp, enemies } }
}

/** His name between his kind and his sign. */
function title() {
  // The row is laid out with gaps of 12, so the two signs move apart for a longer name.
  const monsterTypeLabel = label('words', { size: 17, bold: true })
  const monsterBg1 = sprite('type', { w: 62, h: 32 }, monsterTypeLabel)
  const monsterBg2 = sprite('sign', { w: 34, h: 34 })
  const monsterLabel = label('monsterLabel', { ...gilded, size: 34, outline: 3 })
  const root = layout('title', { gapX: 12, y: 122 }, monsterBg1, monsterLabel, monsterBg2)
  return { root, parts: { monsterTypeLabel, monsterBg1, monsterBg2, monsterLabel } }
}

function challenge() {
  // Starts at -176 and may be 356 wide, so a line ends at 180 at the latest.
  const conditionContent = richText('conditionContent', { size: 18, maxWidth: 356, anchorX: 0, x: left, y: -109 })
  const headline = section('title', '挑战任务', { x: left, y: -78, w: 380 })
  return { mission: node('mission', {}, headline, conditionContent), conditionContent }
}

export function monsterView(): MonsterInfoView {
  const scene = threat()
  const name = title()
  const stageLabel = label('stageLabel', { size: 17, color: 0xb9c6e6, y: 68 })
  // Four heads need 4 * 70 + 3 * 12 = 316 of the list's 366; five would need 398.
  const heads = { itemWidth: 70, itemHeight: 70, spacingx: 12, spacingy: 6, raw: 1 }
  const monsterListCtrl = listView('monsterListCtrl', { w: 366, h: 84, y: -18 }, heads)
  const task = challenge()
  // Here four need 4 * 76 + 3 * 10 = 334, and five 420.
  const items = { itemWidth: 76, itemHeight: 76, spacingx: 10, spacingy: 6, raw: 1 }
  const priceListCtrl = listView('priceListCtrl', { w: 366, h: 90, y: -198 }, items)
  const price = priceview()
  const cost = layout('cost', { gapX: 6, y: -250 }, label('words', { text: '消耗：', size: 18 }), price).node
  const start = commonButton('start', { text: words_ch.btl_startBattle, w: 352, h: 66, size: 28, y: -294 })
  const box = panel(
    'panel',
    { w: 400, h: 700 },
    scene.root,
    rule('edge', { w: 386, y: 92 }),
    name.root,
    stageLabel,
    section('enemies', '敌方情报', { x: left, y: 34, w: 380 }),
    monsterListCtrl,
    task.mission,
    section('rewards', '通关奖励', { x: left, y: -144, w: 380 }),
    priceListCtrl,
    cost,
    start,
  )
  box.node.add(Blocker)
  // The wrapper holds the whole panel, so one opacity value works on all of it.
  const body = opacity('monsterView', { w: 400, h: 700, x: 584, y: -4, active: false }, box)
  const view = body.node.add(MonsterInfoView, {
    body,
    ...scene.parts,
    ...name.parts,
    stageLabel,
    monsterListCtrl,
    ...task,
    priceListCtrl,
    cost,
    priceview: price.need(PriceViewComp),
    startBtn: start,
  })
  start.node.on('click', view.clickStart, view)
  return view
}

/*
 * Builds the attributes page of a spirit as a tree of nodes and hands the parts to the components
 * that move them. attributePage() is the entry: it calls the helpers for the level, the
 * consumables and the spells, gives their components to HeroSpiritAttributeComp, connects the
 * events and returns the controller. Texts and positions left out here are filled in by the
 * components when they run.
 */
import { words_ch } from '#common/words_ch'
import { Align, Label, label, layout, node, Skeleton, sprite } from '#engine'
import { listView, section } from '#ui/look/frames'
import { color, commonButton, countdownDigits, panel } from '#ui/look/look'
import { HeroSpiritAttributeComp } from './HeroSpiritAttributeComp'
import { HeroSpiritAttributeViewCtrl } from './HeroSpiritAttributeViewCtrl'
import { HeroSpiritSpellView } from './HeroSpiritSpellView'
import { SpiritConsumables } from './SpiritConsumables'
import { SpiritLevelView } from './SpiritLevelView'

const left = 218
/**
 * The groove runs from 460 to 750; the blue fill and the experience text derive their places from
 * it.
 */
const bar = { x: 460, y: 352, w: 290 }

function levelView(): SpiritLevelView {
  const curLevel = countdownDigits('curLevel', { x: 330, y: 362 })
  curLevel.init(40, -20)
  // Has no x, because writeLevel() sets it by the number of digits in the level.
  const maxLevel = label('maxLevel', { size: 24, color: color.label, anchorX: 0, y: 352 })
  const groove = { ...bar, anchorX: 0 }
  // Three units shorter than the groove at both ends, so it runs from 463 to 747. It must stay
  // anchored at its left end: SpiritLevelView computes the end of the filled part from x and
  // width.
  const expBar = sprite('fill', {
    picture: 'kit/bar_blue',
    fill: 'x',
    anchorX: 0,
    x: bar.x + 3,
    y: bar.y,
    w: bar.w - 6,
    h: 18,
  })
  // Centred on the groove: 460 + 145 = 605.
  const expLevel = label('expLevel', { size: 17, bold: true, outline: 2, x: bar.x + bar.w / 2, y: bar.y })
  const levelSpine = node('levelUp', { x: 330, y: 362 }).add(Skeleton, { path: 'UI/ylsj/sjgx' })
  // Gets its x from fill(), which moves it to the end of the filled part before it plays.
  const expSpine = node('gained', { y: bar.y }).add(Skeleton, { path: 'UI/ylsj/xgx' })
  return node(
    'levelView',
    {},
    levelSpine,
    curLevel,
    maxLevel,
    sprite('expBar', { picture: 'kit/bar', ...groove, h: 24 }),
    expBar,
    expLevel,
    expSpine,
  ).add(SpiritLevelView, { curLevel, maxLevel, expLevel, expBar, levelSpine, expSpine })
}

function consumables(): SpiritConsumables {
  // The blank is only there until show() writes the hint or the price.
  const head = section('tips', ' ', { x: left, y: -176, w: 440 })
  const items = layout('items', { gapX: 14, anchorX: 0, x: left, y: -262, scale: 0.9 })
  const words = { anchorX: 0, x: 476 }
  const itemName = label('name', { size: 21, bold: true, color: 0xed7efe, y: -240, ...words })
  const itemDesc = label('effect', { size: 18, y: -276, ...words, align: 'left', w: 280, maxWidth: 280 })
  const btnUserBtn = commonButton('useOne', { text: '使用一个', kind: 'second', w: 210, h: 62, x: 328, y: -389 })
  // Neither label nor final place: show() sets the text and moves the button to 540 when it stands
  // alone.
  const btnUserAllBtn = commonButton('useAll', { w: 210, h: 62, x: 652, y: -389 })
  // Relies on section() keeping its label in a child named 'words'.
  const made = node('consumables', {}, head, items, itemName, itemDesc, btnUserBtn, btnUserAllBtn).add(
    SpiritConsumables,
    { tips: head.node.child('words')!.need(Label), items, itemName, itemDesc, btnUserBtn, btnUserAllBtn },
  )
  return made
}

/** Beside the page: the steps of a spell, or what a level-up changed. */
function spellView(): HeroSpiritSpellView {
  const title = label('title', { font: 'serif', bold: true, size: 22, color: color.gold })
  title.node.add(Align, { top: 18, centerX: 0 })
  const ctrl = listView('steps', { w: 548, h: 440 }, { spacingy: 8 })
  ctrl.node.add(Align, { top: 52, bottom: 14 })
  // Hangs from its upper edge at 330 and so reaches down to -186.
  const made = panel('spells', { w: 598, h: 516, anchorY: 1, x: -114, y: 330 }, title, ctrl).node
  return made.add(HeroSpiritSpellView, { ctrl, title })
}

/** The page of a spirit on the right side of his window. */
export function attributePage(): HeroSpiritAttributeViewCtrl {
  const level = levelView()
  const listCtrl = listView('known', { w: 548, h: 428, x: 487, y: 60 }, { spacingy: 8 })
  const use = consumables()
  const notOwn = sprite('notOwn', { picture: 'adventure/herospirit/not_own', w: 236, h: 104, x: 487, y: -290 }).node
  // Inactive until a flight begins. Its parent is the page, so flights are reckoned in the page's
  // coordinates.
  const trail = node('trail', { active: false }).add(Skeleton, { path: 'UI/ylsj/tuowei' })
  const steps = spellView()
  const made = node(
    'attributes',
    {},
    panel('panel', { w: 588, h: 850, x: 487, y: -5 }),
    level,
    section('spells', words_ch.herospiritshape1, { x: left, y: 298, w: 540 }),
    listCtrl,
    notOwn,
    use,
    trail,
    steps,
  ).add(HeroSpiritAttributeComp, {
    levelView: level,
    listCtrl,
    consumables: use,
    notOwn,
    skiIlUpgradeView: steps,
    trail,
  })
  level.node.on('risen', made.onRisen, made)
  // Clicks go to the page's component and not straight to the consumables; the last argument is
  // the object on which the handler runs.
  use.btnUserBtn.node.on('click', made.onClickUserItem, made)
  use.btnUserAllBtn.node.on('click', made.onClickUserAllItem, made)
  return made.node.add(HeroSpiritAttributeViewCtrl, { view: made })
}

/*
 * Lays out the attributes page of a spirit and gives all its parts to a single
 * HeroSpiritAttributeComp. The helpers for the level and for the two offers return plain parts and
 * no components of their own; the default export spreads or renames them into the fields of that
 * one component. It then connects the two buttons and returns the node of the page. Books and
 * reshape items have separate rows but share one name, one description and the same buttons.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Align, Label, label, layout, node, Skeleton, sprite } from '#engine'
import { listView, reachDown, section } from '#ui/look/frames'
import { sink } from '#ui/look/higher'
import { color, commonButton, countdownDigits, panel } from '#ui/look/look'
import { HeroSpiritAttributeComp } from './HeroSpiritAttributeComp'
import { HeroSpiritSpellView } from './HeroSpiritSpellView'

const left = 218
/**
 * Left end, height and width of the groove, which thus ends at 750; the fill and the text are
 * placed from these numbers.
 */
const bar = { x: 460, y: 352, w: 290 }

function level() {
  const curLevel = countdownDigits('curLevel', { x: 330, y: 362 })
  curLevel.init(40, -20)
  const maxLevel = label('maxLevel', { size: 24, color: color.label, anchorX: 0, y: 352 })
  const groove = { ...bar, anchorX: 0 }
  // Begins at 463 and is 284 wide, which leaves three units of the groove free at either end.
  const expBar = sprite('fill', {
    picture: 'kit/bar_blue',
    fill: 'x',
    anchorX: 0,
    x: bar.x + 3,
    y: bar.y,
    w: bar.w - 6,
    h: 18,
  })
  // Stands at 605, the middle of the groove.
  const expLevel = label('expLevel', { size: 17, bold: true, outline: 2, x: bar.x + bar.w / 2, y: bar.y })
  const levelSpine = node('levelUp', { x: 330, y: 362 }).add(Skeleton, { path: 'UI/ylsj/sjgx' })
  const expSpine = node('gained', { y: bar.y }).add(Skeleton, { path: 'UI/ylsj/xgx' })
  const levelView = node(
    'levelView',
    {},
    levelSpine,
    curLevel,
    maxLevel,
    sprite('expBar', { picture: 'kit/bar', ...groove, h: 24 }),
    expBar,
    expLevel,
    expSpine,
  )
  // The keys are the field names of the component, since the result is spread into it; renaming
  // one here breaks that link.
  return { levelView, curLevel, maxLevel, expLevel, expBar, levelSpine, expSpine }
}

/** Things that the spirit can be given, and what is said about them. */
function offer(name: string) {
  // Begins with a blank text; the label itself is handed out as tips, so that the words can be
  // written later.
  const head = section('tips', ' ', { x: left, y: -176, w: 440 })
  const items = layout('items', { gapX: 14, anchorX: 0, x: left, y: -262, scale: 0.9 })
  // Finds the label by the child name 'words', which section() has to keep.
  return { view: node(name, {}, head, items), tips: head.node.child('words')!.need(Label), items }
}

/** Beside the page: the steps of a spell, or what a level-up changed. */
function spellView(): HeroSpiritSpellView {
  const title = label('title', { font: 'serif', bold: true, size: 22, color: color.gold })
  title.node.add(Align, { top: 13, centerX: 0 })
  const ctrl = listView('steps', { w: 548, h: 440 }, { spacingy: 8 })
  ctrl.node.add(Align, { top: 46, bottom: 24 })
  // Anchored at its upper edge: from 330 it reaches 516 down, to -186.
  const made = panel('spells', { w: 598, h: 516, anchorY: 1, x: -114, y: 330 }, title, ctrl).node
  return made.add(HeroSpiritSpellView, { ctrl, title })
}

/** The page of a spirit on the right side of his window; he stands on the left. */
export default () => {
  const rise = level()
  // Larger letters take more lines: four skills still have room.
  const spacingy = GameCore.isNative ? 10 : 20
  const listCtrl = listView('known', { w: 548, h: 428, x: 487, y: 60 }, { spacingy })
  const notOwn = sprite('notOwn', { picture: 'adventure/herospirit/not_own', w: 236, h: 104, x: 487, y: -290 }).node
  // Starts inactive and lies directly in the page, beside the parts between which it moves.
  const trail = node('trail', { active: false }).add(Skeleton, { path: 'UI/ylsj/tuowei' })
  const skiIlUpgradeView = spellView()
  // Two groups of the same build at the same place, told apart by their node names; the component
  // gets both views and can switch between them.
  const books = offer('consumables')
  const reshape = offer('reshapeItems')
  const words = { anchorX: 0 }
  const itemName = label('name', { size: 21, bold: true, color: 0xed7efe, y: -240, ...words })
  const itemDesc = label('effect', { size: 18, y: -276, ...words, align: 'left', w: 280, maxWidth: 280 })
  const btnUserBtn = commonButton('useOne', { text: '使用一个', kind: 'second', w: 210, h: 62, x: 328, y: -378 })
  // Created without a text, unlike its neighbour. With centres at 328 and 646 and a width of 210
  // each, 108 units stay free between the two.
  const btnUserAllBtn = commonButton('useAll', { w: 210, h: 62, x: 646, y: -378 })
  // The order of the arguments is the order of the children: the light and the spell panel come
  // after everything else on the page.
  const made = node(
    'attributes',
    {},
    reachDown(panel('panel', { w: 588, h: 850, x: 487, y: -5 })),
    rise.levelView,
    section('spells', words_ch.herospiritshape1, { x: left, y: 298, w: 540 }),
    reachDown(listCtrl),
    ...[notOwn, books.view, reshape.view, itemName, itemDesc, btnUserBtn, btnUserAllBtn].map(part => sink(part, 1)),
    trail,
    skiIlUpgradeView,
  ).add(HeroSpiritAttributeComp, {
    ...rise,
    listCtrl,
    skiIlUpgradeView,
    notOwn,
    consumeView: books.view,
    lbConsumeTips: books.tips,
    itemLayout: books.items,
    consumeReshapeView: reshape.view,
    itemTips: reshape.tips,
    itemReshapeLayout: reshape.items,
    itemName,
    itemDesc,
    btnUserBtn,
    btnUserAllBtn,
    trail,
  })
  // The last argument is the object on which the handler runs; both buttons report to the page's
  // component.
  btnUserBtn.node.on('click', made.onClickUserItem, made)
  btnUserAllBtn.node.on('click', made.onClickUserAllItem, made)
  return made.node
}

/*
 * Lays out the window in which a god is chosen on the left and his decks are looked at on the
 * right, then connects its controls. The helpers for each half return nodes for the frame together
 * with `parts`, which become fields of BuildWin. Listeners are added last, because they need the
 * BuildWin instance that exists only once the frame has been given its component. Hollows and tabs
 * are kept as arrays for the same reason: each gets its own listener at the end.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { forceToggles } from '#ui/look/controls'
import { framed, fullHeight, fullScreen, grounded, hang, hold, inBar, listView } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { checkBox, color, commonButton, roundButton } from '#ui/look/look'
import { BuildWin } from './BuildWin'
import { DeckSlots } from './DeckSlots'
import { DeckTabComp, deckTabHeight } from './DeckTabComp'
import { altar, deckHero, roundAction } from './deckStage.pieces'
import deckTab from './deckTab.layout'
import { HeroGrid } from './HeroGrid'

/** The middle of the god, his altar and the button below them. */
const altarX = 433
/**
 * The list and its controls are placed relative to this, so they move together: the toggles land
 * at -732, the two boxes at -174 and -34.
 */
const heroesX = -364

/** On the left: whose decks are shown, and above them by what they are chosen. */
function heroes() {
  const toggles = forceToggles('forces', { x: heroesX - 368, y: 306 })
  const ownBox = checkBox('own', { text: '已拥有', w: 130, x: heroesX + 190, y: 306 })
  const allBox = checkBox('all', { text: '全部', w: 110, x: heroesX + 330, y: 306 })
  const ctrl = listView('heroes', { w: 828, h: 700, x: heroesX, y: -92 }, { loose: true })
  // Lies over the lower end of the list: 700 high around -92 it ends at -442, and this strip
  // covers -450 to -406.
  const edge = sprite('sink', { picture: 'deck/sink', w: 922, h: 44, x: heroesX - 36, y: -428 })
  const filters = [hold('left', toggles), hold('right', ownBox), hold('right', allBox)]
  const kids = [...filters, hold('both', ctrl), hold('both', edge, grounded)]
  // The grid sits on the list's own node and fills it through `ctrl`.
  return { kids, parts: { toggles, ownBox, allBox, ctrl, grid: ctrl.node.add(HeroGrid, { ctrl }) } }
}

/** On the altar; an empty place leads to the cards. */
function deckTable() {
  const { root, places, buildname, cardCount } = altar({ x: altarX, y: -130 }, 'popup/buildwin/deck_card_bg')
  // `altar` gives every place a child of this name, which is why the lookup may be asserted;
  // renaming it there breaks this line.
  const hollows = places.map(place => place.child('hollow')!)
  for (const hollow of hollows) {
    hollow.addChild(sprite('add', { picture: 'base/baseui/invite', scale: 0.8 }).node)
    // The button belongs to the hollow, not to the place, since DeckSlots works with the places
    // themselves.
    hollow.add(Button, { zoom: 1 })
  }
  atFoot(root)
  return { root, hollows, parts: { slots: root.add(DeckSlots, { places }), selectDeckLabel: buildname, cardCount } }
}

export default () => {
  const choice = heroes()
  const { hero, heroImg: selectHeroImg, heroName: selectHeroLabel, ground, line } = deckHero(altarX, 104, 40)
  // Made for the largest number of decks a god can have; BuildWin gets the components, not the
  // nodes.
  const tabs = Array.from({ length: GameCore.globalData.MaxDeckCountPerHero }, () => deckTab().need(DeckTabComp))
  // Half the tab height is added so that the lower edge of the row stays at 109 if the height
  // changes.
  const tabRow = node('tabs', { x: altarX, y: 109 + deckTabHeight() / 2 }, layout('row', { gapX: 6 }, ...tabs))
  const table = deckTable()
  const btnModifyName = roundButton('rename', 'quill-ink', { w: 44, x: altarX + 190, y: 88 }).node
  const recommend = roundAction('recommend', 'kit/round_rule-book', '推荐卡组', { x: altarX + 287, y: 312 }).icon.node
  const clear = roundAction('clear', 'kit/round_trash-can', '删除卡组', { x: altarX + 287, y: 208 }).icon.node
  const editBtn = commonButton('edit', { text: '编辑卡组', w: 300, h: 66, x: altarX, y: -398 })
  const deckCountLabel = label('deckCount', { size: 20, bold: true, color: color.ice, anchorX: 1 })
  const frame = fullScreen(
    'buildWin',
    '构筑',
    ...choice.kids,
    hold('right', line),
    hold('right', recommend),
    hold('right', clear),
    hold('right', atFoot(tabRow)),
    hold('right', table.root),
    hold('right', atFoot(btnModifyName)),
    hold('right', editBtn),
    hold('right', node('inBar', { x: 760 }, deckCountLabel), inBar),
  )
  // Both backgrounds go in at 0, as appended now they would come after all the controls.
  frame.root.addChild(hold('both', sprite('night', { picture: 'deck/vault', x: -478, scaleX: -1 }), fullHeight).node, 0)
  frame.root.addChild(hold('right', ground), 0)
  const root = framed(hang(frame), BuildWin, {
    ...choice.parts,
    hero,
    selectHeroImg,
    selectHeroLabel,
    tabs,
    ...table.parts,
    clearNode: clear,
    recommendNode: recommend,
    editBtn,
    btnModifyName,
    deckCountLabel,
  })
  // Has to follow `framed`, which puts BuildWin on the root.
  const window = root.need(BuildWin)
  const { toggles, ownBox, allBox } = choice.parts
  for (const toggle of toggles.toggles) toggle.node.on('toggle', window.clickForce, window)
  // The boxes are opposites, so one passes its state negated and the other as it is: unselected,
  // 'own' asks for true and 'all' for false. The state is read at the click, not when the listener
  // is added.
  ownBox.node.on('click', () => window.setOnlyOwn(!ownBox.selected))
  allBox.node.on('click', () => window.setOnlyOwn(allBox.selected))
  // A closure, because the window has to learn which of the tabs was tapped.
  for (const tab of tabs) tab.node.on('click', () => window.clickTab(tab))
  for (const hollow of table.hollows) hollow.on('click', window.clickEmptyBg, window)
  btnModifyName.on('click', window.clickModifyName, window)
  recommend.on('click', window.clickRecommend, window)
  clear.on('click', window.clickClear, window)
  editBtn.node.on('click', window.clickEdit, window)
  return root
}

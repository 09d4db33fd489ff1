import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { forceToggles } from '#ui/look/controls'
import { framed, fullHeight, fullScreen, grounded, hang, hold, inBar, listView } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { checkBox, color, commonButton, roundButton } from '#ui/look/look'
import { BuildWin } from './BuildWin'
import { DeckSlots } from './DeckSlots'
import { DeckTabComp } from './DeckTabComp'
import { altar, deckHero, roundAction } from './deckStage.pieces'
import deckTab from './deckTab.layout'
import { HeroGrid } from './HeroGrid'

/** The middle of the god, his altar and the button below them. */
const altarX = 433
const heroesX = -364

export default () => {
  const toggles = forceToggles('forces', { x: heroesX - 368, y: 306 })
  const ownBox = checkBox('own', { text: '已拥有', w: 130, x: heroesX + 190, y: 306 })
  const allBox = checkBox('all', { text: '全部', w: 110, x: heroesX + 330, y: 306 })
  const ctrl = listView('heroes', { w: 828, h: 700, x: heroesX, y: -92 }, { loose: true })
  const { hero, heroImg: selectHeroImg, heroName: selectHeroLabel, ground, line } = deckHero(altarX, 104, 40)
  const tabs = Array.from({ length: GameCore.globalData.MaxDeckCountPerHero }, () => deckTab().need(DeckTabComp))
  const tabRow = node('tabs', { x: altarX, y: 132 }, layout('row', { gapX: 6 }, ...tabs))
  const table = altar({ x: altarX, y: -130 }, 'popup/buildwin/deck_card_bg')
  const hollows = table.places.map(place => place.child('hollow')!)
  for (const hollow of hollows) {
    hollow.addChild(sprite('add', { picture: 'base/baseui/invite', scale: 0.8 }).node)
    hollow.add(Button, { zoom: 1 })
  }
  const btnModifyName = roundButton('rename', 'quill-ink', { w: 44, x: altarX + 190, y: 88 }).node
  const recommend = roundAction('recommend', 'kit/round_rule-book', '推荐卡组', { x: altarX + 287, y: 312 })
  const clear = roundAction('clear', 'kit/round_trash-can', '删除卡组', { x: altarX + 287, y: 208 })
  const editBtn = commonButton('edit', { text: '编辑卡组', w: 300, h: 66, x: altarX, y: -398 })
  const deckCountLabel = label('deckCount', { size: 20, bold: true, color: color.ice, anchorX: 1 })
  const frame = fullScreen(
    'buildWin',
    '构筑',
    hold('left', toggles),
    hold('right', ownBox),
    hold('right', allBox),
    hold('both', ctrl),
    hold('both', sprite('sink', { picture: 'deck/sink', w: 922, h: 44, x: heroesX - 36, y: -428 }), grounded),
    hold('right', line),
    hold('right', recommend.icon),
    hold('right', clear.icon),
    hold('right', atFoot(tabRow)),
    hold('right', atFoot(table.root)),
    hold('right', atFoot(btnModifyName)),
    hold('right', editBtn),
    hold('right', node('inBar', { x: 760 }, deckCountLabel), inBar),
  )
  frame.root.addChild(hold('both', sprite('night', { picture: 'deck/vault', x: -478, scaleX: -1 }), fullHeight).node, 0)
  frame.root.addChild(hold('right', ground), 0)
  const root = framed(hang(frame), BuildWin, {
    ctrl,
    grid: ctrl.node.add(HeroGrid, { ctrl }),
    toggles,
    ownBox,
    allBox,
    hero,
    selectHeroImg,
    selectHeroLabel,
    tabs,
    slots: table.root.add(DeckSlots, { places: table.places }),
    clearNode: clear.icon.node,
    recommendNode: recommend.icon.node,
    editBtn,
    btnModifyName,
    selectDeckLabel: table.buildname,
    cardCount: table.cardCount,
    deckCountLabel,
  })
  const window = root.need(BuildWin)
  for (const toggle of toggles.toggles) toggle.node.on('toggle', window.clickForce, window)
  ownBox.node.on('click', () => window.setOnlyOwn(!ownBox.selected))
  allBox.node.on('click', () => window.setOnlyOwn(allBox.selected))
  for (const tab of tabs) tab.node.on('click', () => window.clickTab(tab))
  for (const hollow of hollows) hollow.on('click', window.clickEmptyBg, window)
  btnModifyName.on('click', window.clickModifyName, window)
  recommend.icon.node.on('click', window.clickRecommend, window)
  clear.icon.node.on('click', window.clickClear, window)
  editBtn.node.on('click', window.clickEdit, window)
  return root
}

import { label, layout, node, sprite, Toggle, toggleGroup } from '#engine'
import { DeckSlots } from '#features/collection/deck/DeckSlots'
import { altar, deckHero, roundAction } from '#features/collection/deck/deckStage.pieces'
import { CardGrid, gridTypes } from '#features/collection/deck/edit/CardGrid'
import { EditBuildWin } from '#features/collection/deck/edit/EditBuildWin'
import { comboBox } from '#ui/look/controls'
import { framed, fullHeight, fullScreen, hold, inBar, listView } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'

/** The middle of the god, his altar and the button below them. */
const altarX = -433
/** The middle of the collection; its cards end where the filters end. */
const cardsX = 351
const typeNames = ['全部', '武器', '防具', '宝物', '技能']

function typeTab(type: number, i: number) {
  const size = { w: 91, h: 52 }
  const icon = type > 0 && sprite('icon', { picture: `tips/cardtips/cardtype_${type}`, w: 28, h: 28 })
  const words = label('text', { text: typeNames[i]!, size: 20, bold: true, outline: 2 })
  const mark = sprite('on', { picture: 'kit/tab_selected', ...size }).node
  const tab = sprite(
    `type${type}`,
    { picture: 'kit/tab_off', ...size },
    mark,
    layout('content', { gapX: 4 }, icon, words),
  )
  tab.node.add(Toggle, { mark, checked: i === 0 })
  return tab
}

/** In the bar, where other windows count money. */
function filters() {
  const toggles = toggleGroup('types', { w: 487, h: 52 }, ...gridTypes.map(typeTab))
  toggles.toggles.forEach(({ node: tab }, i) => {
    tab.x = (i - 2) * 99
  })
  const tagBox = comboBox('tagBox', { w: 156 })
  const qualityBox = comboBox('qualityBox', { w: 156 })
  const row = layout('filters', { gapX: 8, anchorX: 1 }, toggles, tagBox, qualityBox)
  return { row, toggles, tagBox, qualityBox }
}

export default () => {
  const cell = { itemWidth: 154, itemHeight: 210, spacingx: 12, spacingy: 20 }
  const ctrl = listView('cards', { w: 842, h: 808, x: cardsX, y: -46 }, cell)
  const { hero, ground, line } = deckHero(altarX, -776)
  const { root: table, places, buildname, cardCount } = altar({ x: altarX, y: -130 }, 'popup/buildwin/no_card_bg')
  const recommend = roundAction('recommend', 'kit/round_rule-book', '推荐卡组', { x: altarX + 287, y: 170 })
  const fill = roundAction('fill', 'popup/buildwin/addall', '一键添加', { x: altarX + 287, y: 290 })
  const saveBtn = commonButton('save', { text: '保存', w: 300, h: 66, x: altarX, y: -398 })
  const { row, toggles, tagBox, qualityBox } = filters()
  const air = node('air')
  const frame = fullScreen(
    'editBuildWin',
    '编辑卡组',
    hold('both', ctrl),
    hold('both', sprite('sink', { picture: 'deck/sink', w: 920, h: 90, x: cardsX + 51, y: -405 })),
    hold('left', line),
    hold('left', recommend.icon),
    hold('left', fill.icon),
    hold('left', table),
    hold('left', saveBtn),
    hold('right', node('inBar', { x: 760 }, row), inBar),
    air,
  )
  // Behind the bar.
  frame.root.addChild(hold('both', sprite('night', { picture: 'deck/vault', anchorX: 0, x: -82 }), fullHeight).node, 0)
  frame.root.addChild(hold('left', ground), 0)
  const root = framed(frame, EditBuildWin, {
    grid: ctrl.node.add(CardGrid, { ctrl, toggles, tagBox, qualityBox }),
    slots: table.add(DeckSlots, { places, air }),
    hero,
    buildname,
    cardCount,
    saveBtn,
    editAll: fill.icon,
    editAllName: fill.words,
    btnRecommend: recommend.icon.node,
  })
  const window = root.need(EditBuildWin)
  saveBtn.node.on('click', window.clickSave, window)
  fill.icon.node.on('click', window.addAllClick, window)
  recommend.icon.node.on('click', window.clickRecommend, window)
  return root
}

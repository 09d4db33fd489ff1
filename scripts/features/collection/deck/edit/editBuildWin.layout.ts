/*
 * Builds the node tree of the deck editor, with the god and the altar that holds the deck on one
 * side and the filtered grid of cards on the other. The pieces are made first, then hung into the
 * frame, handed to EditBuildWin as its fields, and last tied to its methods by their clicks.
 */
import { words_ch } from '#common/texts/words_ch'
import { node, sprite } from '#engine'
import { DeckSlots } from '#features/collection/deck/DeckSlots'
import { altar, deckHero, roundAction } from '#features/collection/deck/deckStage.pieces'
import { framed, fullHeight, fullScreen, grounded, hang, hold, inBar, listView } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { commonButton } from '#ui/look/look'
import { EditBuildWin } from './EditBuildWin'
import { cardFilters } from './filters.pieces'

/** The middle of the god, his altar and the button below them. */
const altarX = -433
/** The middle of the collection; its cards end where the filters end. */
const cardsX = 351

export default () => {
  // The same measures that openGrid sets at scale 1 on a screen without a notch.
  const cell = { itemWidth: 154, itemHeight: 210, spacingx: 12, spacingy: 20 }
  // Five cards and four gaps take 5 * 154 + 4 * 12 = 818 of this width.
  const ctrl = listView('cards', { w: 842, h: 808, x: cardsX, y: -46 }, cell)
  const { hero, heroImg, heroName, ground, line } = deckHero(altarX, -776)
  const { root: table, places, buildname, cardCount } = altar({ x: altarX, y: -130 }, 'popup/buildwin/no_card_bg')
  const recommend = roundAction('recommend', 'kit/round_rule-book', '推荐卡组', { x: altarX + 287, y: 170 })
  // Picture and words are only the first state; checkSave exchanges them once the deck is full.
  const fill = roundAction('fill', 'popup/buildwin/addall', words_ch.deck_fill, { x: altarX + 287, y: 290 })
  const saveBtn = commonButton('save', { text: '保存', w: 300, h: 66, x: altarX, y: -398 })
  const { row, toggles, tagBox, qualityBox } = cardFilters({ signs: true })
  const air = node('air')
  const frame = fullScreen(
    'editBuildWin',
    '编辑卡组',
    hold('both', ctrl),
    hold('both', sprite('sink', { picture: 'deck/sink', w: 920, h: 90, x: cardsX + 51, y: -405 }), grounded),
    hold('left', line),
    hold('left', recommend.icon),
    hold('left', fill.icon),
    hold('left', atFoot(table)),
    hold('left', saveBtn),
    hold('right', node('inBar', { x: 760 }, row), inBar),
    air,
  )
  // Behind the bar.
  frame.root.addChild(hold('both', sprite('night', { picture: 'deck/vault', anchorX: 0, x: -82 }), fullHeight).node, 0)
  // Also put in at 0, which moves the night picture up by one, so the ground lies lowest.
  frame.root.addChild(hold('left', ground), 0)
  // The keys must be named like the fields of EditBuildWin, which declares them without values.
  const root = framed(hang(frame), EditBuildWin, {
    ctrl,
    toggles,
    tagBox,
    qualityBox,
    slots: table.add(DeckSlots, { places, air }),
    hero,
    heroImg,
    heroName,
    buildname,
    cardCount,
    saveBtn,
    editAll: fill.icon,
    editAllName: fill.words,
    btnRecommend: recommend.icon.node,
  })
  const window = root.need(EditBuildWin)
  // The window is passed along as the receiver, since the bare method would lose its this.
  saveBtn.node.on('click', window.clickSave, window)
  fill.icon.node.on('click', window.addAllClick, window)
  recommend.icon.node.on('click', window.clickRecommend, window)
  return root
}

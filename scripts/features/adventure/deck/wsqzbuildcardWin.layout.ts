/*
 * Lays out the full-screen window where a god's deck is prepared: the god on the left, the altar
 * with the deck in the middle, the card list on the right. Small builders each return nodes for
 * the frame together with the parts that the window will drive. The default export orders the
 * nodes from back to front, then attaches WsqzBuildcardWin with all parts at once and binds the
 * two buttons to it.
 */
import { words_ch } from '#common/texts/words_ch'
import { type Node, node, richText, Sprite, sprite } from '#engine'
import { companion, partyLine } from '#features/adventure/zone/party.pieces'
import { DeckSlots } from '#features/collection/deck/DeckSlots'
import { altar } from '#features/collection/deck/deckStage.pieces'
import { cardFilters } from '#features/collection/deck/edit/filters.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import {
  barPart,
  behind,
  floor,
  framed,
  fullHeight,
  fullScreen,
  hang,
  hold,
  listView,
  reachDown,
  tabStrip,
} from '#ui/look/frames'
import { sink, standing } from '#ui/look/higher'
import { backdrop, commonButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WsqzBuildcardWin } from './WsqzBuildcardWin'

/**
 * Centres of the three columns. The note for an empty list uses listX as well, so it stands
 * exactly where the cards would be.
 */
const [godX, altarX, listX] = [-540, -22, 542]

/** On the left: whom the deck is for. */
function shownHero() {
  const god = sprite('god', { w: 528, h: 704, y: -30 }).node
  const force = sprite('force', { w: 48, h: 48, x: -752, y: 314 })
  const heroName = tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: -718, y: 314 })
  return {
    kids: [standing('figure', godX, [god]), force, heroName].map(part => hold('left', part)),
    parts: { god: god.add(RuntimeImg), force, heroName },
  }
}

/** In place of the deck: what strengthens him in this war. */
function buffs() {
  const look = { size: 24, lineHeight: 44, maxWidth: 900 }
  const buffText = richText('buffText', { ...look, anchorX: 0, anchorY: 1, x: -450, y: 220 })
  const noBuffNode = noFlag('暂无增益')
  const plate = { picture: 'kit/tip', w: 980, h: 500, x: 240, y: 0 }
  // The mark for no buffs is a child of the plate, so hiding buffInfoNode hides it together with
  // the text.
  return { buffInfoNode: sprite('buffs', plate, buffText, noBuffNode).node, buffText, noBuffNode }
}

/** In the middle; what is dragged flies in the air above all. */
function deck(air: Node) {
  const { root, places, buildname, cardCount } = altar(
    { x: altarX, y: -56, scale: 0.96 },
    'popup/buildwin/no_card_bg',
    'deck/altar_war',
  )
  const deckNode = sink(root, 0.5)
  // The slots get the places made by the altar, so the altar decides where cards lie and DeckSlots
  // what lies there.
  const slots = deckNode.add(DeckSlots, { places, air, showsOwnership: false })
  return { deckNode, slots, deckName: buildname, cardCount }
}

/** Fill the deck, or keep it as it is. */
function buttons() {
  const fill = { text: words_ch.deck_fill, kind: 'second', w: 196, h: 60, x: 440, y: -402 } as const
  const addAllBtn = commonButton('addAllBtn', fill)
  const saveBtn = commonButton('saveBtn', { text: words_ch.save, w: 216, h: 68, size: 28, x: 668, y: -402 })
  return { addAllBtn, saveBtn }
}

export default () => {
  const land = backdrop('land')
  const hero = shownHero()
  const ctrl = listView('ctrl', { w: 470, h: 690, x: listX, y: -6 })
  const noCardPromptNode = Object.assign(noFlag('战争构筑卡可以在地图中获得'), { x: listX })
  // Made early because the deck needs it, but placed last in the frame, so that a dragged card is
  // drawn over lists and buttons.
  const air = node('air')
  const table = deck(air)
  const bonus = buffs()
  // Follows the altar: with altarX at -22 the strip stands at x = -222.
  const tabGroup = tabStrip('tabs', { w: 184, h: 56, across: true, x: altarX - 200, y: 320 })
  const spirit = companion()
  const heroNode = node('heroNode', { x: partyLine.x, y: partyLine.y })
  const { addAllBtn, saveBtn } = buttons()
  // Only the row is placed on the bar; whatever else comes back is spread into the window's parts
  // under the names it already has.
  const { row, ...boxes } = cardFilters({ signs: false })
  const frame = fullScreen(
    'wsqzbuildcardWin',
    '备战',
    ...hero.kids,
    hold('right', reachDown(ctrl)),
    hold('right', sink(noCardPromptNode, 0.5)),
    table.deckNode,
    sink(bonus.buffInfoNode, 0.5),
    tabGroup,
    floor(92),
    hold('left', spirit),
    hold('left', heroNode),
    hold('right', addAllBtn),
    hold('right', saveBtn),
    barPart(776, row),
    air,
  )
  const vault = hold('right', sprite('vault', { picture: 'deck/vault_war', x: 598 }), fullHeight).node
  // Index 0 puts the vault behind everything the frame holds so far; added at the end it would
  // cover the list.
  frame.root.addChild(vault, 0)
  behind(frame, land)
  // The spread groups pass their keys on unchanged, so renaming a key returned by deck, buffs or
  // shownHero also changes which field of the window gets filled.
  const root = framed(hang(frame), WsqzBuildcardWin, {
    land: land.need(Sprite),
    ...hero.parts,
    spirit,
    heroNode,
    tabGroup,
    ...table,
    ctrl,
    filters: row.node,
    ...boxes,
    saveBtn,
    addAllBtn,
    noCardPromptNode,
    ...bonus,
    vault,
  })
  const window = root.need(WsqzBuildcardWin)
  addAllBtn.node.on('click', window.clickAddAll, window)
  saveBtn.node.on('click', window.clickSave, window)
  return root
}

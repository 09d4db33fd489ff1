/*
 * Builds the ladder screen in its two states: a list of seasons, and a details page with one large
 * season card beside its battle numbers and heroes. Details start inactive; the back button and
 * the cards behind the large one call showlist on UserLadderView. Helpers return their root for
 * the tree together with the parts that the view needs, and these are gathered into one object
 * when the component is added at the end.
 */
import { words_ch } from '#common/texts/words_ch'
import { Align, type Label, label, node, opacity, Sprite, sprite } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { comboBox } from '#ui/look/controls'
import { coverLater, hangPage, hold, listView, section } from '#ui/look/frames'
import { across, tall } from '#ui/look/higher'
import { backdrop, color, gilded, panel, roundButton } from '#ui/look/look'
import { Nearer } from '#ui/screen/Nearer'
import { UserLadderItemComp } from './UserLadderItemComp'
import { UserLadderView } from './UserLadderView'
import userLadderItemView from './userLadderItemView.layout'

const cardHeight = 714

/** A number in its flame or wreath, after its name. */
function feat(name: string, text: string, picture: string, x: number) {
  const h = picture === 'kit/laurels' ? 132 : 150
  const words = label('text', { text, size: 20, bold: true, color: color.text, anchorX: 1, y: -6 })
  const count = label('count', { ...gilded, size: 42, outline: 3, x: 64, y: -14 })
  const root = node(name, { x, y: 272 }, sprite('sign', { picture, w: 132, h, x: 64 }), words, count)
  return { root, count }
}

/** Further seasons lie deeper in the dark. */
const behindCard = [
  { x: -476, scale: 0.92, color: 0x8890b8 },
  { x: -566, scale: 0.84, color: 0x5a6490 },
]

function battleInfo() {
  const feats = [
    feat('streak', '连胜场次：', 'ladder/streak', -280),
    feat('wins', '胜场：', 'kit/laurels', -16),
    feat('maxStreak', '最大连胜：', 'ladder/streak', 276),
  ]
  // The names follow the order of feats above, so a feat that is moved or added there must move
  // here too; the cast to three labels holds while feats has three entries.
  const [streak, wins, maxStreak] = feats.map(({ count }) => count) as [Label, Label, Label]
  const heroes = listView('heroes', { w: 836, h: 484, x: -4, y: -96 }, { spacingy: 8 })
  const noflagNode = Object.assign(noFlag(words_ch.UserLadderView), { y: -96, active: false })
  const root = opacity('battleInfo', { w: 888, h: 712, x: 332, y: -23 }).node
  const ground = panel('ground', { w: 888, h: 712 })
  const parts = [
    ground,
    ...feats.map(each => each.root),
    section('favourites', '常用神灵', { x: -418, y: 172, w: 900 }),
    heroes,
    noflagNode,
  ]
  // Some parts are bare nodes and others are controls that carry their node, so the check picks
  // what can be added.
  for (const part of parts) root.addChild('node' in part ? part.node : part)
  tall(root, [ground, heroes])
  return { root, streak, wins, maxStreak, heroes, noflagNode }
}

/** Those who fought most stand beside the cards, in the clouds. */
function company() {
  // Sides -1 and 1 give x -480 and 480, left first, and victors keeps that order for the view.
  const victors = [-1, 1].map(side => sprite('victor', { w: 450, h: 600, x: side * 480 }))
  const figures = node('victors', {}, ...victors)
  const clouds = across(sprite('clouds', { y: -535 }))
  const root = node('company', {}, figures, clouds)
  root.add(Nearer, { most: 1.25 })
  root.add(Align, { centerY: 0 })
  return { root, parts: { figures, victors, clouds } }
}

export default () => {
  const ground = backdrop('ground')
  const beside = company()
  const ladderBox = comboBox('ladder', { w: 180, x: -456, y: 407 })
  const list = listView(
    'seasons',
    { w: 1552, h: cardHeight + 10, y: -23 },
    { raw: 1, spacingx: 46, alginHorizonCenter: true },
  )
  // Nearest first, at x -476 and then -566, which is the order in which the view receives them.
  const behind = behindCard.map(look => sprite('season', { ...look, y: -23 }))
  const back = roundButton('back', 'return-arrow', { w: 72, x: -690, y: -23 })
  const card = Object.assign(userLadderItemView(), { x: -372, y: -23 })
  const info = battleInfo()
  // The reversal works on a copy, so behind keeps its order. Children go in from the deepest, x
  // -566, then -476, then the button and the large card at -372, so that the nearer ones lie on
  // top.
  const cards = node('cards', {}, ...[...behind].reverse(), back, card)
  cards.add(Nearer, { most: 1.06 })
  cards.add(Align, { centerY: 0 })
  const details = hangPage(node('details', { active: false }, cards, info.root))
  details.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const near = node('near', {}, hold('both', list.node))
  near.add(Nearer, { most: 1.25 })
  near.add(Align, { centerY: 0 })
  const root = node('userLadderView', {}, beside.root, near, details, hold('left', ladderBox.node))
  coverLater(root)
  hangPage(root)
  // The root goes in as battleInfo; the rest, three counts, heroes and noflagNode, is spread below
  // under its own names, which must match what the view expects.
  const { root: panelNode, ...numbers } = info
  const view = root.add(UserLadderView, {
    ground,
    backdrop: ground.need(Sprite),
    ...beside.parts,
    ladderBox,
    list,
    details,
    card: card.need(UserLadderItemComp),
    behind,
    battleInfo: panelNode,
    ...numbers,
  })
  back.node.on('click', view.showlist, view)
  for (const season of behind) season.node.on('touch-end', view.showlist, view)
  return root
}

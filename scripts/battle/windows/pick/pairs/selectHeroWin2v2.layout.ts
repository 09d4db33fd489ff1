/*
 * Builds the window in which two partners each pick a god: a panel of heroes at each outer side,
 * and between them the two choices with their gods. A key, 'own' or 'mate', picks the texts and
 * pictures of a side, and the sign of its place mirrors the layout. The default export sets both
 * sides into one node, hands their components to SelectHeroWin2v2 and binds the clicks of the
 * window last, because the handlers are methods of the component that is added just before.
 */
import { attributeRow, futureMarks, headInRing, pickScreen, waitingView } from '#battle/windows/pick/pick.pieces'
import { DirectionType } from '#common/GameEnum'
import { Align, Button, type Fields, label, layout, type Node, node, sprite } from '#engine'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { forcesWidth, forceToggles } from '#ui/look/controls'
import { listView, tabStrip } from '#ui/look/frames'
import { sink, standing, tall } from '#ui/look/higher'
import { color, commonButton, panel, roundButton, titlePlate } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PartnerHeroes } from './PartnerHeroes'
import { SelectHeroRoleComp } from './SelectHeroRoleComp'
import { SelectHeroWin2v2 } from './SelectHeroWin2v2'

/**
 * place is a sign that an x is multiplied by: panels stand at 584 and -584, choices at 194 and
 * -194. The own side is 1 and so stands at the right; choice also reads a negative place as left.
 */
const sides = {
  own: { title: '我的神灵', hint: '点击神灵，队友会看到你的预选', light: 'pick2v2/sun', place: 1 },
  mate: { title: '队友的神灵', hint: '点击神灵，推荐给队友', light: 'pick2v2/moon', place: -1 },
}
type Side = keyof typeof sides
/** Of a headline over its panel. */
const overhang = 24

function heroes(side: Side): PartnerHeroes {
  const { title, hint, place } = sides[side]
  const tabs = tabStrip('tabs', { w: 168, h: 48, across: true, x: -96, y: 328 })
  const look = { size: 16, w: 336, align: 'center', color: color.label, anchorY: 0, y: -350 } as const
  const foot = label('hint', { text: hint, ...look })
  // The hint grows upwards from -350, so the list's lower end depends on the height of its text. A
  // hint 20 high gives an end of -318, thus a list 593 high with its middle at -21.5.
  const [top, end] = [275, foot.node.y + foot.node.height + 12]
  const ctrl = listView(
    'heroes',
    { w: 354, h: top - end, y: (top + end) / 2 },
    { itemWidth: 82, itemHeight: 108, spacingx: 4, spacingy: 6 },
  )
  const headline = titlePlate(title, { w: 240, y: 366 }).plate
  const box = panel(side, { w: 384, h: 736, x: place * 584, y: -44 }, headline, ctrl, tabs, foot)
  tall(box, [ctrl], [foot], { upper: -1 })
  return box.node.add(PartnerHeroes, { ctrl, tabs, isOwn: side === 'own' })
}

/** A chosen god with his deck. */
function chosen() {
  const head = headInRing({ w: 64, x: -104, y: 118 })
  // choice binds a click to this node, so the whole head has to be a button and not only its
  // picture.
  head.root.add(Button)
  const name = titlePlate('', { w: 236, x: 14, y: 118 })
  const { row, attributes } = attributeRow({ size: 18, anchorX: 0, x: -179, y: 30 })
  // With anchorX 1 each x is a right edge: attack takes -7 to 77 and life 78 to 177. A wider life
  // would run into attack.
  const line = { size: 17, align: 'right', anchorX: 1, y: 30 } as const
  const lb_atk = label('attack', { ...line, w: 84, x: 77 })
  const lb_hp = label('life', { ...line, w: 99, x: 177 })
  enlarge(lb_atk, lb_hp)
  const left = { anchorX: 0, x: -172, y: -14 }
  const lb_deckName = label('deck', { font: 'serif', bold: true, size: 20, color: color.gold, ...left })
  const beside = { w: 112, h: 44, size: 18, x: 118, y: -13, active: false }
  const btnDeckNode = commonButton('change', { text: '换卡组', kind: 'second', ...beside }).node
  const deckContainer = layout('cards', { gapX: 14, y: -74, scale: 0.262 }).node
  const parts = [name.plate, head.root, row, lb_atk, lb_hp, lb_deckName, btnDeckNode, deckContainer]
  const fields = {
    heroInfoNode: node('hero', { active: false }, ...parts),
    heroHeadImg: head.head,
    heroBorderNode: head.border,
    lb_heroIdName: name.words,
    ...attributes,
    lb_atk,
    lb_hp,
    lb_deckName,
    deckContainer,
    btnDeckNode,
  }
  return { fields, head: head.root }
}

/** Above the choice: whose it is. */
function owner(isOwn: boolean) {
  const lb_side = label('text', { size: 16, bold: true })
  const picture = isOwn ? 'kit/chip_ready' : 'kit/chip'
  const chip = sprite('side', { picture, w: 60, h: 30, x: -142, y: 72 }, lb_side)
  const look = { size: 21, bold: true, outline: 2, color: isOwn ? 0xffcb5b : 0x49a7ff }
  const lb_roleName = label('nickname', { ...look, anchorX: 0, x: -102, y: 72 })
  const lb_seat = label('seat', { size: 16, color: color.label, anchorX: 1, x: 172, y: 72 })
  // lb_side already hangs in the chip, so choice adds only the chip and the other two labels to
  // its plate, though all three go to the component.
  return { chip, labels: { lb_side, lb_roleName, lb_seat } }
}

/** The god before his light, and below him what his player takes into battle. */
function choice(side: Side) {
  const { light, place } = sides[side]
  const art = sprite('god', { x: place * 4, y: 256, scale: 0.76 }).node
  const { fields, head } = chosen()
  const emptyNode = label('empty', { text: '正在选择神灵…', size: 20, color: color.label, y: -20 }).node
  const { chip, labels } = owner(side === 'own')
  // The waiting text and the hero share this plate. The hero node starts inactive and the text
  // active, so a side without a choice reads as still choosing.
  const root = sprite(
    `${side}Choice`,
    { picture: `pick2v2/${side}`, w: 380, h: 246, x: place * 194, y: -164 },
    emptyNode,
    fields.heroInfoNode,
    chip,
    labels.lb_roleName,
    labels.lb_seat,
  ).node
  // Kept apart from the plate, since the two are sunk by different amounts, -1 and 0.5; the window
  // adds both.
  const speech = sink(node('speech', { x: place * 194, y: 300 }), -1)
  const view = sink(root, 0.5).add(SelectHeroRoleComp, {
    speech,
    art: art.add(RuntimeImg),
    isLeft: place < 0,
    emptyNode,
    ...fields,
    ...labels,
  })
  fields.btnDeckNode.on('click', view.clickChangeDeck, view)
  head.on('click', view.clickHeoInfo, view)
  // Light and god are shifted against each other: on the own side the light is at 186 and the god
  // at 198, on the other side the same with the signs turned.
  const stage = node('stage', { y: -164 }, sprite('light', { picture: light, x: place * -8, y: 316 }), art)
  const god = standing('god', place * 194, [stage])
  return { view, god, speech }
}

/** Marks a panel and the headline that reaches over its upper edge. */
function explain(panel: Node, prompt: Fields<GuidePromptComp>): void {
  // The prompt marks this extra node because the panel alone would leave out the headline, which
  // reaches 24 higher. prompt is spread last, so its values win over the defaults given here.
  const marked = node('marked', { w: panel.width })
  marked.add(Align, { top: -overhang, bottom: 0 })
  panel.addChild(marked, 0)
  marked.add(GuidePromptComp, { focusType: 2, arrowDirection: DirectionType.right, ...prompt })
}

export default () => {
  const { root, parts } = pickScreen('selectHeroWin2v2')
  const own = heroes('own')
  const teamer = heroes('mate')
  const [self, mate] = [choice('own'), choice('mate')]
  explain(own.node, { pid: 10001 })
  explain(self.view.node, { pid: 10002, isFinished: true })
  const toggles = forceToggles('forces', { x: 750 - forcesWidth(), y: 396 })
  const confirm = commonButton('confirm', { text: '确定出战', w: 380, h: 92, size: 38, y: -362 })
  const chat = roundButton('chat', 'chat-bubble', { w: 64, x: -250, y: -362 })
  const clouds = sprite('clouds', { picture: 'pick2v2/clouds', y: -110 })
  sink(toggles, -1)
  sink(clouds, 0.5)
  for (const part of [confirm, chat]) sink(part, 1)
  const choices = [self.view, mate.view, self.speech, mate.speech]
  // Later nodes are drawn over earlier ones: the clouds lie over the gods and under the panels,
  // choices and buttons.
  const kids = [mate.god, self.god, clouds, own, teamer, ...choices, toggles, confirm, chat]
  const selectNode = node('pick', {}, ...kids)
  const selectHeroWaitingView = waitingView()
  root.addChild(selectNode, 1)
  root.addChild(selectHeroWaitingView.node)
  root.addChild(futureMarks())
  const window = root.add(SelectHeroWin2v2, {
    ...parts,
    selectNode,
    own,
    teamer,
    selfRoleComp: self.view,
    teamerRoleComp: mate.view,
    toggles,
    btnConfirm: confirm,
    selectHeroWaitingView,
  })
  for (const toggle of toggles.toggles) toggle.node.on('toggle', window.onToggle, window)
  confirm.node.on('click', window.clickSelect, window)
  chat.node.on('click', window.clickChat, window)
  return root
}

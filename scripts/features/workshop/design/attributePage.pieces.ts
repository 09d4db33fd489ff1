/*
 * Builds the page where attribute points are spent and gives it a HeroDesignAttriCtrl. One table
 * drives both the selector rows and the ingots, so the same index means the same attribute in
 * either list. The helpers return nodes for the panel along with the components the controller
 * needs; attributePage puts the nodes together and passes the components on as properties. Taps
 * and typing are wired inside each row, while the next button is left for the window to connect.
 */
import { Button, label, type Node, node, richText, sprite } from '#engine'
import { HoldRepeat } from '#ui/controls/buttons/HoldRepeat'
import { comboBox } from '#ui/look/controls'
import { inputField } from '#ui/look/inputField'
import { color, commonButton, panel, signs, tileName, titlePlate, well } from '#ui/look/look'
import { AttriNumSelector } from './AttriNumSelector'
import type { ForgedHero } from './ForgedHero'
import { HeroDesignAttriCtrl } from './HeroDesignAttriCtrl'

const left = -420
const right = 420
/**
 * Room for the ingots: 420 + 420 - 16 = 824. The well in points() adds the 16 again and is drawn
 * 840 wide, as wide as the hint well.
 */
const mouldWidth = right - left - 16

/** Attack and hit points at the left, what skills depend on at the right. */
const attributes = [
  { name: '攻击', icon: signs.attack, tint: 0xffb84a, x: left + 206, y: 134 },
  { name: '血量', icon: signs.life, tint: 0xff5a6e, x: left + 206, y: 26 },
  { name: '力量', icon: 'base/card/attri_0', tint: 0xff9a7a, x: right - 206, y: 134 },
  { name: '智力', icon: 'base/card/attri_1', tint: 0x7fc4ff, x: right - 206, y: 26 },
  { name: '速度', icon: 'base/card/attri_2', tint: 0x8ff0b8, x: right - 206, y: -82 },
]
/**
 * Derived from the table, so a changed column reaches selector and ingot without a second
 * declaration.
 */
type Attribute = (typeof attributes)[number]

/**
 * Makes one row with its own number field and buttons. Rows are 412 wide: centred at left + 206 =
 * -214, one covers -420 to -8, and its neighbour at 214 covers 8 to 420, which leaves a gap of 16.
 * Inside the row, x counts from the row's own centre.
 */
function selector({ name, icon, tint, x, y }: Attribute): AttriNumSelector {
  const { field, edit } = inputField('number', { w: 88, h: 54, size: 27, mode: 'number', max: 3, x: 92 })
  edit.align = 'center'
  const spentLabel = label('spent', { size: 18, bold: true, color: tint, anchorX: 0, x: -126, y: -17 })
  const step = (id: string, text: string, x: number) => {
    const made = commonButton(id, { text, kind: 'second', size: 34, w: 58, h: 54, x })
    made.node.need(Button).pause = 0 // every tap counts, however fast
    made.node.add(HoldRepeat)
    return made
  }
  const minus = step('minus', '-', 12)
  const plus = step('plus', '+', 172)
  const row = sprite(
    name,
    { picture: 'kit/row', w: 412, h: 98, x, y },
    sprite('icon', { picture: icon, w: 52, h: 52, x: -164 }),
    label('title', { text: name, size: 24, bold: true, anchorX: 0, x: -126, y: 15 }),
    spentLabel,
    minus,
    field,
    plus,
  ).node.add(AttriNumSelector, { numBox: edit, spentLabel })
  // The component exists only after the row is built from these buttons, so listening has to come
  // last. The third argument makes the row the receiver of the call.
  minus.node.on('click', row.clickMinus, row)
  plus.node.on('click', row.clickPlus, row)
  edit.node.on('changed', row.onInput, row)
  return row
}

/**
 * Width and x stay unset here. The controller receives the ingots together with mouldWidth.
 */
const ingot = ({ icon, tint }: Attribute): Node =>
  sprite(
    'ingot',
    { picture: 'workshop/ingot', h: 34, anchorX: 0, color: tint },
    sprite('icon', { picture: icon, w: 30, h: 30, x: 18 }),
  ).node

/** Which of the attributes his skills depend on. */
function mainAttribute() {
  // No picture yet: the icon goes to the controller along with the combo box.
  const mainIcon = sprite('icon', { w: 52, h: 52, x: -164 })
  const title = label('title', { text: '主属性', size: 24, bold: true, anchorX: 0, x: -126 })
  const mainAttriBox = comboBox('mainAttriBox', { w: 218, h: 54, x: 92 })
  // Third place in the left column: rows stand 108 apart, 134, 26 and then -82, level with the
  // last row on the right.
  const look = { picture: 'kit/row_ready', w: 412, h: 98, x: left + 206, y: -82 }
  return { root: sprite('mainStat', look, mainIcon, title, mainAttriBox), mainIcon, mainAttriBox }
}

/** What is left to spend; the ingots show what it was spent on. */
function points() {
  const pointLabel = tileName('points', { size: 32, align: 'left', anchorX: 0, x: left, y: 292 })
  pointLabel.fit = 'grow'
  const ingots = attributes.map(ingot)
  const crucible = node('crucible', { y: 226 }, well('mould', { w: mouldWidth + 16, h: 50 }), ...ingots)
  // The kids become children of the panel. The parts are spread into the controller, so their
  // names must match its fields.
  return { kids: [pointLabel, crucible], parts: { pointLabel, ingots, mouldWidth } }
}

export function attributePage(heroItem: ForgedHero, spell1Node: Node, line1Node: Node): HeroDesignAttriCtrl {
  const budget = points()
  const selectors = attributes.map(selector)
  // Taken by position: a new or moved entry in attributes must be followed here, or a selector
  // ends up under the wrong name.
  const [atkSelector, hpSelector, strengthSelector, intellectSelector, speedSelector] = selectors
  const prompt = { size: 18, lineHeight: 32, color: 0xb9c6e6, anchorX: 0, x: left + 24, y: -212 }
  const promptText = richText('prompt', prompt)
  // Ends at 420 - 308 = 112, which is 14 before the button, whose left edge is at 276 - 150 = 126.
  const lackLabel = label('lack', { size: 18, color: color.gold, anchorX: 1, x: right - 308, y: -328 })
  const btnNext = commonButton('btnNext', { text: '下一步', w: 300, h: 70, x: right - 144, y: -328 })
  const main = mainAttribute()
  return panel(
    'attriCtrl',
    { x: 318, y: -54, w: 916, h: 764 },
    titlePlate('基础属性分配', { w: 340, y: 378 }).plate,
    ...budget.kids,
    ...selectors,
    well('hint', { w: right - left, h: 118, y: -212 }),
    promptText,
    lackLabel,
    btnNext,
    main.root,
  ).node.add(HeroDesignAttriCtrl, {
    ...budget.parts,
    atkSelector: atkSelector!,
    hpSelector: hpSelector!,
    strengthSelector: strengthSelector!,
    intellectSelector: intellectSelector!,
    speedSelector: speedSelector!,
    mainIcon: main.mainIcon,
    mainAttriBox: main.mainAttriBox,
    promptText,
    lackLabel,
    btnNext,
    spell1Node,
    line1Node,
    heroItem,
  })
}

/*
 * Builds the reshape preview: the list of candidates with its filters on the left, the figure and
 * his name in the middle, and a panel with two tabs on the right. Small helpers make the groups
 * and hand back both the node to be placed and the parts the window needs. The default function
 * places them in the frame, gives the parts to the component under its field names, and binds the
 * clicks once the window exists.
 */
import { label, layout, node, sprite } from '#engine'
import { namePlate, storyOf } from '#features/spirit/tiles/spirit.pieces'
import { cover, framed, fullScreen, hang, hold, listView, reachDown, tabStrip } from '#ui/look/frames'
import { standing, tall } from '#ui/look/higher'
import { backdrop, checkBox, color, gilded, panel, roundButton } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritReshapeWin } from './HeroSpiritReshapeWin'

/**
 * Shared by the figure and the name plate, so that both stand on the same axis; change it here and
 * they move together.
 */
const middle = -70
/**
 * The right-hand side is measured from this: the panel is 580 wide, the rules 580 - 16 = 564, and
 * the tabs stand at 498 - 168 = 330.
 */
const page = { x: 498, w: 580 }
/**
 * The order counts, for ruleView numbers the lines by their place, starting at 1.
 */
const rules = [
  '重塑可以让英灵变成品质更高的英灵',
  '品质更高的英灵等级上限更高，技能更强',
  '重塑需要消耗一定数量的重塑之心',
  '重塑后获得新的英灵，当前英灵消失，他的一半经验留给新英灵',
]

/** Whole on the page, so that no half of its tabs and skills looks out. */
function ruleView() {
  const lines = rules.map((text, i) =>
    label(`rule_${i}`, { text: `${i + 1}、${text}`, size: 20, align: 'left', w: 496, maxWidth: 496 }),
  )
  const title = label('title', { text: '重塑规则', ...gilded, size: 26 })
  const list = layout('rules', { dir: 'column', gapY: 18 }, title, ...lines)
  // Hidden at first; the help button turns it on through clickRuleView.
  return sprite('rules', { picture: 'kit/tip', w: page.w - 16, h: 296, x: page.x, y: 198, active: false }, list).node
}

/** Which spirits are listed below. */
function filters() {
  const ownBox = checkBox('missing', { text: '未拥有', w: 124 })
  const allBox = checkBox('all', { text: '全部', w: 110 })
  // They lie on the sky.
  for (const box of [ownBox, allBox]) Object.assign(box.labelNode!, { color: color.text, outline: 2 })
  // The boxes go back twice: in the row, which is placed as a whole, and singly, for the component
  // and the click handlers.
  return { boxes: layout('boxes', { gapX: 10, anchorX: 0, x: -750, y: 316 }, ownBox, allBox), ownBox, allBox }
}

/** On the right, by its tabs: what the spirit can do, or his story. */
function pages() {
  const skillCtrl = listView('spells', { w: 548, h: 640, y: -34 }, { spacingy: 40 })
  const skillView = node('skillView', {}, reachDown(skillCtrl))
  const story = storyOf({ y: 356 })
  // Starts hidden while the skills are shown, so the two views do not lie over each other before a
  // tab is chosen.
  const storyView = node('storyView', { active: false }, story)
  const side = panel('side', { w: page.w, h: 780, x: page.x, y: -40 }, skillView, storyView)
  // These names have to match the fields of the window, because the object is spread into its
  // properties as it is.
  return { side, parts: { skillCtrl, skillView, story, storyView } }
}

export default () => {
  const ground = backdrop('ground')
  // The figure has no picture of its own here; the window loads one through RuntimeImg when a
  // spirit is chosen.
  const heroImg = sprite('heroImg', { y: -20 }).node.add(RuntimeImg)
  const lbMaxLevel = label('level', { size: 22, bold: true, color: color.ice, outline: 2 })
  const { plate, heroSpiritQuialty, heroSpiritName } = namePlate({ w: 440 }, lbMaxLevel)
  const { boxes, ownBox, allBox } = filters()
  const spiritCtrl = listView('spirits', { w: 372, h: 720, x: -578, y: -72 }, { spacingx: 12, spacingy: 12 })
  const tabGroup = tabStrip('tabs', { w: 150, h: 54, across: true, x: page.x - 168, y: 343 })
  const { side, parts } = pages()
  const help = roundButton('help', 'help', { x: 748, y: 407, w: rounded(54) })
  const ruleNode = ruleView()
  const frame = fullScreen(
    'heroSpiritReshapeWin',
    '重塑预览',
    standing('spirit', middle, [heroImg]),
    standing('name', middle, [plate], 1000),
    hold('left', boxes),
    hold('left', reachDown(spiritCtrl)),
    hold('right', tall(side, [])),
    hold('right', tabGroup),
    hold('right', help),
    hold('right', ruleNode),
  )
  const sky = node('sky', {}, ground)
  // At index 0 the sky lies behind the list, the figure and the panel.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(hang(frame), HeroSpiritReshapeWin, {
    ground: ground.add(RuntimeImg),
    tabGroup,
    heroImg,
    heroSpiritName,
    heroSpiritQuialty,
    lbMaxLevel,
    spiritCtrl,
    ownBox,
    allBox,
    ...parts,
    ruleNode,
  })
  const window = root.need(HeroSpiritReshapeWin)
  // selectCheckbox tests for more than 0, so 0 lists only the missing spirits and 1 lists all
  // candidates.
  ownBox.node.on('click', () => window.selectCheckbox(0))
  allBox.node.on('click', () => window.selectCheckbox(1))
  help.node.on('click', window.clickRuleView, window)
  return root
}

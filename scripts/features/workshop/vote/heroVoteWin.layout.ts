// The first stands on the podium, all others wait in the list.
import { label, layout, node, sprite } from '#engine'
import { designValues } from '#features/workshop/card/designValues.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { comboBox } from '#ui/look/controls'
import { framed, fullScreen, hold, inBar, listView } from '#ui/look/frames'
import { backdrop, color, commonButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { ReachDown } from '#ui/screen/ReachDown'
import { HeroVoteWin } from './HeroVoteWin'
import { LeadingDesign } from './LeadingDesign'

/**
 * Shared by the podium and the focus of the backdrop, so that the painted hall stays in line with
 * the podium.
 */
const podiumX = -526
/**
 * Four cards fit in a row of the list: 4 × 232 + 3 × 14 = 970 of 1000. A fifth would need 1216.
 */
const cell = { itemWidth: 232, itemHeight: 362, spacingx: 14, spacingy: 18 }

function podium(): LeadingDesign {
  const god = sprite('god', { w: 414, h: 552, y: 112 }).node.add(RuntimeImg)
  const force = sprite('force', { w: 38, h: 38 })
  const heroName = Object.assign(tileName('heroName', { size: 34 }), { fit: 'grow' })
  const values = designValues({ rows: 1, y: -250 })
  // Builds a number with its caption below. The label is returned beside the node because
  // LeadingDesign writes the number later.
  const earned = (name: string, text: string, tint: number, x: number) => {
    const value = label('value', { size: 28, bold: true, color: tint, outline: 2, y: 12 })
    return {
      value,
      root: node(name, { x, y: -304 }, value, label('title', { text, size: 16, color: 0xb9c6e6, y: -16 })),
    }
  }
  const rate = earned('rate', '通过率', color.good, -86)
  const score = earned('score', '获得积分', color.gold, 86)
  const details = commonButton('details', { text: '查看设计', w: 300, h: 68, y: -376 })
  // The order of the children is the order of drawing: mist, podium and badge come after the god
  // and cover his feet.
  const leader = node(
    'leader',
    { x: podiumX },
    god,
    sprite('mist', { picture: 'vote/mist', y: -176 }),
    sprite('podium', { picture: 'vote/podium', y: -286 }),
    sprite('first', { picture: 'vote/first', y: -116 }),
    layout('name', { gapX: 10, y: -202 }, force, heroName),
    values,
    rate.root,
    score.root,
    details,
  ).add(LeadingDesign, { god, force, heroName, values, rateLabel: rate.value, scoreLabel: score.value })
  details.node.on('click', leader.clickDetails, leader)
  return leader
}

export default () => {
  const leader = podium()
  const ctrl = listView('ctrl', { w: 1000, h: 806, x: 262, y: -47 }, cell)
  ctrl.node.add(ReachDown)
  const heroBox = comboBox('heroBox', { w: 190, h: 46 })
  // Placed in the middle of the list's area and hidden at first; redraw shows it when there are no
  // designs.
  const nothingNode = Object.assign(noFlag('暂无信息'), { x: 262, y: -20, active: false })
  const frame = fullScreen(
    'heroVoteWin',
    '投票大厅',
    leader,
    hold('right', ctrl),
    hold('right', nothingNode),
    hold('left', node('inBar', { x: -440 }, heroBox), inBar),
  )
  const ground = backdrop('ground', 'vote/hall')
  ground.need(Cover).focusX = podiumX
  // Index 0 puts the hall behind everything that fullScreen has already added.
  frame.root.addChild(ground, 0)
  // The keys are the field names of HeroVoteWin, which relies on all four being set before show.
  return framed(frame, HeroVoteWin, { ctrl, heroBox, nothingNode, leader })
}

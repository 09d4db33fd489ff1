/*
 * Builds the page that shows one VIP level: the emblem before the sun, a plate with the level's
 * name, the player's own level with its bar, and the benefits beside them. Each helper returns its
 * root together with the parts that the page component drives. The default export places the roots
 * and spreads the other parts into VipPageNodeComp, so their keys have to match its fields.
 */
import { words_ch } from '#common/texts/words_ch'
import { type Kid, label, layout, type Node, node, Progress, sprite } from '#engine'
import { hold } from '#ui/look/frames'
import { sink, standing, tall } from '#ui/look/higher'
import { color, panel, roundButton, tileName } from '#ui/look/look'
import { written } from '#ui/look/phones'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { VipExpBar } from './VipExpBar'
import { VipPageNodeComp } from './VipPageNodeComp'
import { privilegeList, rewardPanel } from './vipParts.pieces'

/** The middle of the sun; whoever is the sight of a page stands before it. */
export const sight = { x: -560, y: 60 }

/** The sun and who stands before it, around x = 0; larger in higher windows. */
export function beforeSun(name: string, ...kids: Kid[]): Node {
  return hold('left', standing(name, sight.x, kids, 1000))
}

/**
 * The groove is both the picture and the holder of the components. The fill grows from its left
 * end and leaves a rim of 3: at w = 330 it is 324 wide and starts at -162.
 */
export function expBar(name: string, w: number, props: { x?: number; y?: number }): VipExpBar {
  const h = written(20)
  const fill = sprite('fill', { picture: 'kit/bar_gold', w: w - 6, h: h - 6, anchorX: 0, x: 3 - w / 2 }).node
  const lbVipExp = label('text', { size: 15, bold: true, outline: 2 })
  const groove = sprite(name, { picture: 'kit/bar', w, h, ...props }, fill, lbVipExp).node
  return groove.add(VipExpBar, { vipProgress: groove.add(Progress, { bar: fill }), lbVipExp })
}

/** The level that is looked at. */
function levelPlate() {
  // The keys viplv2 and lbName reach the page component as they are; plate is taken out before.
  const viplv2 = sprite('viplv2', { x: -58 })
  const lbName = tileName('name', { size: 30, w: 110, x: 28 })
  const ground = sprite('ground', { picture: 'kit/title', w: 250, h: 56 })
  const plate = node('plate', { x: sight.x, y: -190 }, ground, viplv2, lbName)
  return { plate, viplv2, lbName }
}

/** The level that the player has, and his way to the next. */
function ownLevel() {
  const viplv = sprite('viplv')
  const isActive = label('isActive', { size: 16, color: color.good })
  const bar = expBar('exp', 330, { x: -31, y: -20 })
  const guide = roundButton('guide', 'help', { w: 48, x: 180, y: -20 })
  const words = label('words', { text: words_ch.vip_levelinfo, size: 17, color: color.label })
  const level = layout('level', { gapX: 6, anchorX: 0, x: -196, y: 24 }, words, viplv, isActive)
  const place = { w: 432, h: 108, x: sight.x, y: -372 }
  const own = sprite('own', { picture: 'kit/tip', ...place }, level, bar, guide)
  return { own, guide, viplv, isActive, words, expBar: bar }
}

/** What a level brings: privileges, and gifts once and each week. */
function benefits() {
  // Three columns: with gaps of 8 each tile is (1048 - 8) / 3 - 8, about 338.7 wide.
  const compPrivileges = privilegeList('privileges', { w: 1048, h: 448, y: 104 }, 3)
  // The buttons stand beside two and three tiles.
  const low = { h: 186, y: -232 }
  const compReward = rewardPanel('exclusive', {
    ...low,
    picture: 'vip/lit',
    kind: 'primary',
    w: 440,
    x: -302,
    grid: { w: 262, x: -80, y: -20 },
    button: { x: 134, y: -20, w: 140 },
  })
  // Ends flush with its neighbour: the first panel reaches from -522 to -82, this one from -70 to
  // 522, which leaves 12 between them.
  const compWeekReward = rewardPanel('weekly', {
    ...low,
    picture: 'kit/well',
    kind: 'second',
    w: 592,
    x: 226,
    grid: { w: 386, x: -94, y: -20 },
    button: { x: 192, y: -20, w: 168 },
  })
  tall(compPrivileges, [compPrivileges.ctrl])
  for (const reward of [compReward, compWeekReward]) sink(reward, 1)
  const content = panel('content', { w: 1088, h: 700, x: 232, y: -76 }, compPrivileges, compReward, compWeekReward)
  tall(content, [])
  return { content, compPrivileges, compReward, compWeekReward }
}

export default () => {
  const { plate, ...level } = levelPlate()
  const { own, guide, ...ownParts } = ownLevel()
  const { content, ...gains } = benefits()
  const vipIcon = node('emblem', { y: sight.y - 8 }).add(RuntimeSpine)
  const root = node('vip', {}, beforeSun('level', vipIcon), hold('left', sink(plate, 0.63)), hold('left', own), content)
  const page = root.add(VipPageNodeComp, { vipIcon, ...level, ...ownParts, ...gains })
  // Bound last, as the page that handles the click exists only once the parts are built.
  guide.node.on('click', page.onClickOpenView, page)
  return root
}

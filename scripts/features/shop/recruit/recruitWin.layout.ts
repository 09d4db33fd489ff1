/*
 * Puts the recruit window together: pools on the left, the scene and the draw buttons in the
 * middle, guarantees and rarest finds on the right. Small functions build the pieces and return
 * the nodes or components that are needed later. The default export sets them in a full-screen
 * frame, hands them to RecruitWin as its fields, and only then binds the clicks to that
 * component's methods.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { cover, framed, fullScreen, hold } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { backdrop, commonButton, gilded, panel, reserve, rule } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { Cover } from '#ui/screen/Cover'
import { drawButtons } from './drawButtons.pieces'
import { RarestFinds } from './RarestFinds'
import { RecruitWin } from './RecruitWin'

/** What the opening of the sun and the turning of the cards are made of. */
const lights = [
  ...['glow', 'ring', 'wave', 'burst', 'streak', 'spark', 'shard', 'line', 'rays', 'beam', 'smoke', 'edge'],
  ...['flare', 'splinters', 'card_glow', 'card_rays'],
]

const backs = ['battle/hero/back', 'base/card/bg_tongyongcard']

/** Between the pools and what they hold. */
const middle = -14

function guarantees() {
  // Below the headline of what comes after so many draws.
  const questBg = sprite('ground', { w: 268, h: 114, y: -16 })
  const questRewardItem = layout('rewards', { dir: 'column', gapY: 10 })
  const questDesc = layout('quests', { dir: 'column', gapY: 130, anchorX: 0, x: -18, y: GameCore.isNative ? 2 : 8 })
  const questNode = node('guarantees', { w: 268, h: 150 }, questBg, questRewardItem, questDesc)
  return { questNode, questBg, questRewardItem, questDesc }
}

function rarestFinds() {
  const kind = label('kind', { ...gilded, size: 20, anchorX: 0, x: -110 })
  const chance = label('chance', { ...gilded, size: 27, outline: 2, anchorX: 1, x: 132 })
  // Hangs by its upper edge, 12 below the line, so further rows grow downwards.
  const heads = layout('heads', { dir: 'grid', columns: 3, gapX: 9, gapY: 12, anchorY: 1, y: -32 })
  return node(
    'finds',
    { w: 264, h: 400, anchorY: 1 },
    sprite('mark', { picture: 'kit/diamond', x: -124 }),
    kind,
    chance,
    rule('line', { w: 264, y: -20 }),
    heads,
  ).add(RarestFinds, { kind, chance, list: heads })
}

/** What moves in the middle, by the kind of pool. */
function summoning(): Node {
  const scene = runtimespine()
  scene.need(RuntimeSpine).isNextFramePlay = false
  Object.assign(scene, { x: middle, y: 30 })
  scene.add(Cover)
  return scene
}

/** On the right: what is certain after enough draws, what is rare, and the ways to all the rest. */
function contents() {
  const quests = guarantees()
  const finds = rarestFinds()
  finds.node.add(Button, { zoom: 0.98 })
  // Centres 69 to either side and a width of 126 leave a gap of 12 between the two buttons.
  const pool = commonButton('pool', { text: '图鉴', kind: 'second', w: 126, h: 52, x: -69, y: -332 })
  const rates = commonButton('rates', { text: '概率', kind: 'second', w: 126, h: 52, x: 69, y: -332 })
  // Hangs from 348 downwards. With the heights given here it takes 150 + 40 + 400 = 590 and ends
  // at -242, above the upper edge of the buttons at -306; taller parts must keep clear of that.
  const column = layout('column', { dir: 'column', gapY: 40, anchorY: 1, y: 348 }, quests.questNode, finds)
  const root = panel('side', { x: 624, y: -38, w: 304, h: 758 }, column, pool, rates).node
  // The parts become fields of RecruitWin, while the two buttons are only needed for their clicks.
  return { root, pool, rates, parts: { ...quests, finds } }
}

/** In place of the buttons that draw, until the result has been seen. */
function waiting(): Node {
  const glow = { picture: 'fx/glow', color: 0xffb84a, w: 640, h: 160, x: middle, y: -352 }
  return node('waiting', { active: false }, sprite('glow', glow))
}

export default () => {
  const background = backdrop('bg')
  const scene = summoning()
  const pools = layout('pools', { dir: 'column', gapY: 12, x: -648, y: -38, w: 256 })
  const side = contents()
  const headline = sprite('headline', { x: middle, y: -226 }).node.add(RuntimeImg)
  const draws = drawButtons(middle)
  const disable = waiting()
  const frame = fullScreen(
    'recruitWin',
    '',
    reserve(...backs, ...lights.map(name => `fx/${name}`), 'popup/bg_newget', 'popup/newget_clouds'),
    hold('left', pools),
    hold('right', side.root),
    ...[headline, draws.content, disable].map(part => atFoot(part)),
  )
  const sky = node('sky', {}, background, scene)
  // Index 0 puts the background and the scene behind everything the frame already holds.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(frame, RecruitWin, {
    bg: background.add(RuntimeImg),
    title: frame.title,
    titleImg: headline,
    effNode: scene.need(RuntimeSpine),
    tabContainer: pools.node,
    ...draws,
    disable,
    ...side.parts,
  })
  // Must come after framed, which puts the component on the root with its fields; `window.finds`
  // is read below. The methods are passed unbound, so each handler needs `window` as its last
  // argument.
  const window = root.need(RecruitWin)
  draws.singleBtnNode.on('click', window.singleRecruit, window)
  draws.multiBtnNode.on('click', window.multiRecruit, window)
  // The block of finds sends clicks too, because contents() has put a Button on its node.
  for (const { node: entry } of [side.pool, window.finds]) entry.on('click', window.showRecruitDetail, window)
  side.rates.node.on('click', window.helpClick, window)
  return root
}

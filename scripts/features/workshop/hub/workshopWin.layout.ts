// Hephaestus waits at his anvil; the gods of the activity rise from their moulds.
import { words_ch } from '#common/texts/words_ch'
import { Label, label, mask, node, sprite } from '#engine'
import { anvil, forgeGround } from '#features/workshop/forge.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, fullScreen, hold, inBar, tabStrip } from '#ui/look/frames'
import { color, commonButton, panel, roundButton, rule } from '#ui/look/look'
import { thumbed } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { approvedGod } from './approvedGod.pieces'
import { WorkShopWin } from './WorkShopWin'

/**
 * The middle of the right-hand side. Tabs, title, gods and panels are all placed from it, so
 * changing it moves them together.
 */
const hubX = 294
const area = { w: 1000, h: 520 }

/** From the battles that are won to the god who is made. */
const steps = ['crossed-swords', 'envelope', 'anvil']
/**
 * With three steps the icons stand at x -240, 0 and 240, and the two roads at -120 and 120,
 * halfway between them.
 */
const stepWidth = 240

/** Who may design is not decided here. */
function permission() {
  const way = steps.map((glyph, i) =>
    sprite('step', { picture: `kit/round_${glyph}`, w: 124, h: 124, x: (i - 1) * stepWidth, y: 126 }),
  )
  const roads = [-1, 1].map(side => rule('road', { w: 96, x: (side * stepWidth) / 2, y: 126 }))
  const statusLabel = label('status', { size: 28, bold: true, color: color.good, w: 760, align: 'center', y: -154 })
  const prompt = label('prompt', {
    text: '赢得 20 场对战后，设计资格会随系统邮件送达。\n有了资格，您就能消耗设计积分，创造自己的神灵。',
    size: 24,
    lineHeight: 44,
    w: 760,
    align: 'center',
    color: color.text,
    y: -36,
  })
  const design = commonButton('design', { text: words_ch.workshop_to_design, w: 260, h: 72, x: 250, y: -154 })
  const parts = [...roads, ...way, prompt, statusLabel, design]
  const root = panel('permission', { x: hubX, y: -134, w: 880, h: 500 }, ...parts)
  return { permissionNode: root.node, statusLabel, designBtn: design.node }
}

/** The approved gods, in a strip that is moved under a window. */
function gods() {
  // Its cards hang below it.
  const strip = node('strip', { anchorX: 0, y: 229 })
  // The area is anchored at its left edge, so x runs from 0 to 1000 here: the buttons sit at 34
  // and 966.
  const prevBtn = roundButton('prev', 'previous-button', { x: 34 })
  const nextBtn = roundButton('next', 'next-button', { x: area.w - 34 })
  // Only the strip is inside the mask. The buttons are its siblings, so they stay whole and in
  // place while the strip moves.
  const view = mask('view', { ...area, anchorX: 0 }, strip)
  // Anchored left, the area must start half its width before hubX: 294 - 500 = -206.
  const place = { ...area, anchorX: 0, x: hubX - area.w / 2, y: -122 }
  const heroArea = node('heroArea', place, view, thumbed(prevBtn.node), thumbed(nextBtn.node))
  return { heroArea, strip, prevBtn, nextBtn }
}

/** Where there is none yet, the way to one's own. */
function nothing() {
  const nothingNode = Object.assign(noFlag(), { x: hubX, y: -60 })
  const toDesign = commonButton('toDesign', { text: words_ch.workshop_to_design, w: 260, h: 72, y: -150 }).node
  // A child of the empty notice, so it is shown and hidden with it, and its y of -150 counts from
  // there.
  nothingNode.addChild(toDesign)
  // Relies on noFlag having a child named 'words' with a Label; without it, building the window
  // fails here.
  return { nothingNode, toDesign, nothingLabel: nothingNode.child('words')!.need(Label) }
}

export default () => {
  const vote = commonButton('voteHall', { text: '投票大厅', w: 300, h: 78, x: 8, y: -292 })
  // The smith's node is needed again below, where the approved god is set beside him in the same
  // forge.
  const { forge, god: smith } = anvil('hero_transparent/39', 130, vote)
  const tabGroup = tabStrip('tabs', { w: 224, h: 60, across: true, x: hubX - 356, y: 334 })
  const tabTitle = sprite('tabTitle', { x: hubX, y: 178 }).node.add(RuntimeImg)
  // These three overlap around hubX, and none is hidden here. Which of them is seen is left to the
  // window.
  const made = gods()
  const none = nothing()
  const allowed = permission()
  const hub = node(
    'hub',
    {},
    tabGroup,
    tabTitle,
    ...[-1, 1].map(side => rule('line', { w: 280, x: hubX + side * 330, y: 178 })),
    made.heroArea,
    none.nothingNode,
    allowed.permissionNode,
  )
  const help = roundButton('help', 'help')
  const atHelp = hold('left', node('inBar', { x: -556 }, help), inBar)
  const frame = fullScreen('workShopWin', '创神殿', forge, hold('right', hub), atHelp)
  // Index 0 puts the ground behind everything else in the window.
  frame.root.addChild(forgeGround(), 0)
  // The keys returned by gods(), nothing() and permission() become fields of the window, so
  // renaming one there renames what WorkShopWin is given. They must also stay distinct, as a later
  // spread replaces an earlier key of the same name.
  const root = framed(frame, WorkShopWin, {
    tabGroup,
    tabTitle,
    ...made,
    voteNode: vote.node,
    approvedGod: approvedGod(forge, smith.node),
    ...none,
    ...allowed,
  })
  const window = root.need(WorkShopWin)
  made.prevBtn.node.on('click', window.clickPrev, window)
  made.nextBtn.node.on('click', window.clickNext, window)
  // Both ways to a design, from the empty notice and from the permission panel, end in the same
  // handler.
  none.toDesign.on('click', window.clickDesign, window)
  allowed.designBtn.on('click', window.clickDesign, window)
  vote.node.on('click', window.clickVote, window)
  help.node.on('click', window.clickHelp, window)
  return root
}

/*
 * Builds the node tree of FigureInfoView from four parts. Aim box, tip and badge share a panel
 * held in the upper left corner, while the notice hangs on the root and so stays free of that
 * corner. Each helper returns its pieces under the names of the view's fields, and these are
 * spread into the component, so a renamed key would leave a field unset. Tip, badge and notice
 * start inactive until the view switches them on.
 */
import { Align, Button, label, node, Opacity, richText, sprite } from '#engine'
import { coverLater } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { lettered } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { FigureInfoView } from './FigureInfoView'

/** What the player's figure has to do; a tap tells how. */
function aimBox() {
  const aim = lettered(156, 24)
  // The 84 are 56 before the aim and 28 for the help icon. With an aim 156 wide the box takes 240:
  // the aim runs from 56 to 212, and the icon, 20 wide around 222, begins where it ends.
  const w = aim.w + 84
  const box = sprite('box', { picture: 'kit/chip', w, h: 56, anchorX: 0, anchorY: 1 }).node
  box.add(Button, { zoom: 1 })
  const figureSp = sprite('figure', { w: 44, h: 44, x: 30, y: -28 })
  const figurePromptSp = sprite('aim', { ...aim, anchorX: 0, x: 56, y: -28 })
  const figureTipIcon = sprite('more', { picture: 'kit/hint_help', w: 20, h: 20, x: w - 18, y: -28 }).node
  return { box, figureSp, figurePromptSp, figureTipIcon }
}

/** How he wins. */
function waysTip() {
  const look = { size: 18, lineHeight: 28, color: color.text, maxWidth: 430, align: 'left' } as const
  const win_promptTips = label('ways', { ...look, anchorX: 0, anchorY: 1, x: 18, y: -16 })
  // The width is the text's 430 with 18 on either side; a wider text needs a wider ground.
  const ground = { picture: 'kit/tip', w: 466, h: 176, anchorX: 0, anchorY: 1, y: -72, active: false }
  return { figureTip: sprite('tip', ground, win_promptTips).node, win_promptTips }
}

/** No wider than the box above: seats stand to its right. */
function revengeBadge() {
  const ground = sprite('ground', { picture: 'kit/chip', w: 240, h: 96, anchorX: 0, anchorY: 1 })
  const revengeSp = sprite('stamp', { w: 80, h: 32, x: 50, y: -22 })
  const look = { size: 15, lineHeight: 21, color: color.text, maxWidth: 216 }
  const figureRevenge = richText('text', { ...look, anchorX: 0, anchorY: 1, x: 14, y: -42 })
  const revengeNode = node('badge', { y: -60, active: false }, ground, revengeSp, figureRevenge)
  revengeNode.add(Opacity)
  return { revengeNode, revengeSp, figureRevenge }
}

/** Crosses the table. */
function revengeNotice() {
  const revengeBigSp = sprite('banner', { w: 640, h: 200 }).node.add(RuntimeImg)
  const figureRevengeBig = richText('notice', { size: 26, color: color.text, outline: 2, y: -84 })
  const revegePrompt = node('revenge', { y: 60, active: false }, revengeBigSp.node, figureRevengeBig)
  return { revegePrompt, revengeBigSp, figureRevengeBig }
}

export default () => {
  // The box is taken out first: the rest holds just the view's own fields, and their values can be
  // laid over the box as its neighbours in the panel.
  const { box, ...aim } = aimBox()
  const ways = waysTip()
  const badge = revengeBadge()
  const notice = revengeNotice()
  // Under the round, in the upper left corner.
  const panel = node('own', {}, box, ...Object.values(aim), ways.figureTip, badge.revengeNode)
  panel.add(Align, { left: 16, top: 112 })
  const root = node('figureInfoView', {}, notice.revegePrompt, panel)
  coverLater(root, panel)
  const view = root.add(FigureInfoView, { ...aim, ...ways, ...badge, ...notice })
  // The handler belongs to the view, so it can be tied to the box only after the component was
  // added.
  box.on('click', view.btnRevenge, view)
  return root
}

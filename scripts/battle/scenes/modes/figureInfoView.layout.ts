import { Align, Button, label, node, Opacity, richText, sprite } from '#engine'
import { coverLater } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { lettered } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { FigureInfoView } from './FigureInfoView'

/** Under the round, in the upper left corner; the notice of a revenge crosses the table. */
export default () => {
  const aim = lettered(156, 24)
  const w = aim.w + 84
  const figureSp = sprite('figure', { w: 44, h: 44, x: 30, y: -28 })
  const figurePromptSp = sprite('aim', { ...aim, anchorX: 0, x: 56, y: -28 })
  const figureTipIcon = sprite('more', { picture: 'kit/hint_help', w: 20, h: 20, x: w - 18, y: -28 }).node
  const box = sprite('box', { picture: 'kit/chip', w, h: 56, anchorX: 0, anchorY: 1 }).node
  box.add(Button, { zoom: 1 })

  const win_promptTips = label('ways', {
    size: 18,
    lineHeight: 28,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: 18,
    y: -16,
    maxWidth: 430,
    align: 'left',
  })
  const figureTip = sprite(
    'tip',
    { picture: 'kit/tip', w: 466, h: 176, anchorX: 0, anchorY: 1, y: -72, active: false },
    win_promptTips,
  ).node

  // No wider than the box above: seats stand to its right.
  const revengeSp = sprite('stamp', { w: 80, h: 32, x: 50, y: -22 })
  const figureRevenge = richText('text', {
    size: 15,
    lineHeight: 21,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: 14,
    y: -42,
    maxWidth: 216,
  })
  const ground = sprite('ground', { picture: 'kit/chip', w: 240, h: 96, anchorX: 0, anchorY: 1 })
  const revengeNode = node('badge', { y: -60, active: false }, ground, revengeSp, figureRevenge)
  revengeNode.add(Opacity)

  const panel = node('own', {}, box, figureSp, figurePromptSp, figureTipIcon, figureTip, revengeNode)
  panel.add(Align, { left: 16, top: 112 })

  const revengeBigSp = sprite('banner', { w: 640, h: 200 }).node.add(RuntimeImg)
  const figureRevengeBig = richText('notice', { size: 26, color: color.text, outline: 2, y: -84 })
  const revegePrompt = node('revenge', { y: 60, active: false }, revengeBigSp.node, figureRevengeBig)

  const root = node('figureInfoView', {}, revegePrompt, panel)
  coverLater(root, panel)
  const view = root.add(FigureInfoView, {
    figurePromptSp,
    figureSp,
    figureRevenge,
    figureRevengeBig,
    figureTip,
    figureTipIcon,
    revengeSp,
    revengeBigSp,
    revengeNode,
    revegePrompt,
    win_promptTips,
  })
  box.on('click', view.btnRevenge, view)
  return root
}

/*
 * Builds the figure display in two parts: a panel in the upper left corner with the figure, its
 * aim, a tip and a revenge badge, and a large revenge notice near the middle. The tip, the badge
 * and the notice start inactive. The view gets all these parts and also handles the click on the
 * panel's box.
 */
import { FigureInfoView } from '#battle/scenes/modes/FigureInfoView'
import { Align, Button, label, node, Opacity, richText, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { color } from '../common/_look'

/** Under the round, in the upper left corner; the notice of a revenge crosses the table. */
export default () => {
  const figureSp = sprite('figure', { w: 44, h: 44, x: 30, y: -28 })
  const figurePromptSp = sprite('aim', { w: 156, h: 24, x: 132, y: -28 })
  const figureTipIcon = sprite('more', { picture: 'kit/hint_help', w: 20, h: 20, x: 222, y: -28 }).node
  // Anchored at its upper left corner, so the panel's origin is that corner and the parts inside
  // use positive x and negative y.
  const box = sprite('box', { picture: 'kit/chip', w: 240, h: 56, anchorX: 0, anchorY: 1 }).node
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
  // Hangs 16 below the box, which is 56 high, and covers the place where the revenge badge
  // appears.
  const figureTip = sprite(
    'tip',
    { picture: 'kit/tip', w: 466, h: 176, anchorX: 0, anchorY: 1, y: -72, active: false },
    win_promptTips,
  ).node

  const revengeSp = sprite('stamp', { w: 100, h: 40, x: 58, y: -24 })
  const figureRevenge = richText('text', {
    size: 17,
    lineHeight: 24,
    color: color.text,
    anchorX: 0,
    x: 118,
    y: -24,
    maxWidth: 210,
  })
  const revengeNode = node('badge', { y: -74, active: false }, revengeSp, figureRevenge)
  revengeNode.add(Opacity)

  const panel = node('own', {}, box, figureSp, figurePromptSp, figureTipIcon, figureTip, revengeNode)
  panel.add(Align, { left: 16, top: 112 })

  const revengeBigSp = sprite('banner', { w: 640, h: 200 }).node.add(RuntimeImg)
  const figureRevengeBig = richText('notice', { size: 26, color: color.text, outline: 2, y: -84 })
  const revegePrompt = node('revenge', { y: 60, active: false }, revengeBigSp.node, figureRevengeBig)

  // The panel follows the notice, so it is drawn above it where they meet.
  const root = node('figureInfoView', {}, revegePrompt, panel)
  // Pinning all four edges stretches the root over its parent, which gives the panel's own Align a
  // screen corner to measure its 16 and 112 from.
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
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

/*
 * Builds the bubble of a prompt, empty of words. It hangs from its upper left corner, so longer
 * text can grow downwards without moving the start.
 */
import { label, node, richText, sprite } from '#engine'
import { GuidePromptDialog } from '#features/guide/GuidePromptDialog'
import { color } from '#ui/look/look'

const w = 480

export default () => {
  const { node: bg } = sprite('bg', { picture: 'kit/tip', w, anchorX: 0, anchorY: 1 })
  // The width of 420 and the inset of 30 leave equal margins in the bubble's 480.
  const contentText = richText('text', {
    size: 22,
    lineHeight: 32,
    color: color.text,
    maxWidth: w - 60,
    anchorX: 0,
    anchorY: 1,
    x: 30,
    y: -24,
  })
  // Half the width is the middle here, because x counts from the left edge.
  const confirmLabel = label('confirm', { size: 20, bold: true, color: color.gold, x: w / 2 })
  // The picture points down.
  const arrowNode = node('arrow', {}, sprite('picture', { picture: 'kit/arrow_down', w: 40, h: 30, angle: 180 }))
  const root = node('guidePromptDialog', { w, anchorX: 0, anchorY: 1 }, bg, contentText, confirmLabel, arrowNode)
  root.add(GuidePromptDialog, { bg, textUItrans: contentText.node, contentText, confirmLabel, arrowNode })
  return root
}

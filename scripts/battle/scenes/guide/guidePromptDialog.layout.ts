/*
 * Builds the speech bubble of a prompt: a frame, the text, a confirm button and an arrow. It hangs
 * from its upper left corner and grows downwards, and GuidePromptDialog sets the heights and
 * places that depend on the text.
 */
import { label, node, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { GuidePromptDialog } from './GuidePromptDialog'

/**
 * The text starts at 26 and may be 480 - 52 = 428 wide, which leaves 26 on the right as well.
 */
const w = 480
/** The frame lies round the text, and its shadow round the frame. */
const frame = { picture: 'guide/speech', w: w + 44, anchorX: 0, anchorY: 1, x: -22, y: 22 }

export default () => {
  const { node: bg } = sprite('bg', frame)
  const contentText = richText('text', {
    size: 26,
    lineHeight: 36,
    bold: true,
    color: color.text,
    maxWidth: w - 52,
    anchorX: 0,
    anchorY: 1,
    x: 26,
    y: -12,
  })
  const confirmLabel = label('words', { size: 20, bold: true, color: 0x4a2206, y: 1 })
  const confirm = sprite('confirm', { picture: 'kit/button_primary', w: 136, h: 40, x: w / 2 }, confirmLabel).node
  // The picture points down.
  const arrowNode = node('arrow', {}, sprite('picture', { picture: 'kit/arrow_down', w: 52, h: 39, angle: 180 }))
  const root = node('guidePromptDialog', { w, anchorX: 0, anchorY: 1 }, bg, contentText, confirm, arrowNode)
  // The text's own node is passed as textUItrans, so its height follows the content.
  root.add(GuidePromptDialog, { bg, textUItrans: contentText.node, contentText, confirm, confirmLabel, arrowNode })
  return root
}

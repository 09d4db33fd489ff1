/*
 * Builds an inactive overlay of 3200 by 1800: a drawn shade and, above it, a bubble with text, a
 * confirm label and an arrow. The view receives the bubble and each of its parts separately.
 */
import { drawing, label, type Node, node, richText, sprite } from '#engine'
import { GuidePromptView } from '#features/guide/GuidePromptView'
import { color } from '../common/_look'

const width = 480

/** The scene's overlay for what is explained once. */
export function guidePrompt(): Node {
  const shade = drawing('shade')
  // Lines wrap at 480 - 60 = 420, so the text keeps clear of the bubble's sides.
  const text = richText('text', { size: 22, lineHeight: 32, color: color.text, maxWidth: width - 60, y: 14 })
  const confirmLabel = label('confirm', { size: 20, bold: true, color: color.gold })
  const arrow = sprite('arrow', { picture: 'kit/arrow_down', w: 40, h: 30 }).node
  const bubble = sprite('bubble', { picture: 'kit/tip', w: width, h: 120 }, text, confirmLabel, arrow).node
  const root = node('guidePrompt', { w: 3200, h: 1800, active: false }, shade, bubble)
  root.add(GuidePromptView, { shade, bubble, text, confirmLabel, arrow })
  return root
}

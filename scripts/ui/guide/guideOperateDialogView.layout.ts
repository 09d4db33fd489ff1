/*
 * Builds the hint bubble that stands free or beside a target. Its root is anchored on the left, so
 * its width extends to the right of its x.
 */
import { node, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuideOperateDialogView } from './GuideOperateDialogView'

const h = 122

export default () => {
  // The picture is larger than the node by 14 on the left, above and below; positions are reckoned
  // with the node.
  const { node: bg } = sprite('bg', { picture: 'guide/speech', h: h + 28, anchorX: 0, x: -14 })
  const { node: tail } = sprite('tail', { picture: 'guide/tail', anchorY: 1, active: false })
  const hero = sprite('hero', { scale: 0.76, x: 88, y: 10 }).node
  const type = { size: 32, lineHeight: 42, bold: true, color: color.text }
  // Starting at 188 and wrapping at 460, the words can reach 648, well past the 372 the root
  // begins with.
  const dialogText = richText('words', { ...type, maxWidth: 460, anchorX: 0, x: 188, y: 4 })
  const root = node('guideHint', { w: 372, h, anchorX: 0 }, bg, tail, hero, dialogText)
  root.add(GuideOperateDialogView, { bg, tail, dialogText, heroImg: hero.add(RuntimeImg) })
  return root
}

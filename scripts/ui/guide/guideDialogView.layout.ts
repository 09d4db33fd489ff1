/*
 * Builds the speech bubble of the tutorial: a picture, an avatar and the words, handed to the
 * component that fills them in.
 */
import { label, node, RevealWhenPainted, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuideDialogView } from './GuideDialogView'

export default () => {
  // 28 higher than the bubble that holds it, so the picture reaches 14 beyond it above and below.
  const { node: bg } = sprite('bg', { picture: 'guide/speech', w: 640, h: 128 })
  const bgUItrans = node('bubble', { w: 640, h: 100, y: -24 }, bg)
  const avatar = sprite('avatar', { y: 8 }).node
  // Anchored on the left, so the words start at the same point however long they are, and wrap at
  // 400.
  const dialogLabel = label('words', {
    size: 28,
    bold: true,
    color: color.text,
    align: 'left',
    maxWidth: 400,
    anchorX: 0,
    y: -24,
  })
  const root = node('guideDialog', { w: 640, h: 128 }, bgUItrans, avatar, dialogLabel)
  root.add(RevealWhenPainted)
  root.add(GuideDialogView, { bgUItrans, bg, dialogLabel, avatarImg: avatar.add(RuntimeImg) })
  return root
}

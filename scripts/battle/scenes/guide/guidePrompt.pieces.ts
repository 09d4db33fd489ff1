/*
 * Puts together the overlay that GuidePromptView drives. Its children run from the shade over the
 * rims to the bubble, the pointer and the dialog, so the explanation lies above what it darkens.
 * The whole starts inactive, until the view has something to show.
 */
import { drawing, type Node, node } from '#engine'
import { GuideDialogView } from '#ui/guide/GuideDialogView'
import guideDialogView from '#ui/guide/guideDialogView.layout'
import { guidePointer } from '#ui/guide/overlay.pieces'
import { GuidePromptDialog } from './GuidePromptDialog'
import { GuidePromptView } from './GuidePromptView'
import guidePromptDialog from './guidePromptDialog.layout'

/** The scene's overlay for what is explained once. */
export function guidePrompt(): Node {
  // Drawing and mask are one thing: switching maskNode off hides the shade that graphic draws.
  const graphic = drawing('shade')
  const maskNode = graphic.node
  const [focusNode, rectTrans] = [drawing('ring').node, drawing('frame').node]
  const bubble = guidePromptDialog().need(GuidePromptDialog)
  const pointer = guidePointer()
  const dialog = guideDialogView().need(GuideDialogView)
  dialog.node.active = false
  const root = node(
    'guidePrompt',
    { w: 3200, h: 1800, active: false },
    maskNode,
    focusNode,
    rectTrans,
    bubble,
    pointer,
    dialog,
  )
  root.add(GuidePromptView, { graphic, maskNode, focusNode, rectTrans, bubble, pointer, dialog })
  return root
}

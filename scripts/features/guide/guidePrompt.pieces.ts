/*
 * Assembles the overlay from shade, ring, frame, bubble, pointer and dialog, then hands them all
 * to GuidePromptView. It is returned switched off.
 */
import { drawing, type Node, node } from '#engine'
import { GuideDialogView } from './GuideDialogView'
import { GuidePromptDialog } from './GuidePromptDialog'
import { GuidePromptView } from './GuidePromptView'
import guideDialogView from './guideDialogView.layout'
import guidePromptDialog from './guidePromptDialog.layout'
import { guidePointer } from './overlay.pieces'

/** The scene's overlay for what is explained once. */
export function guidePrompt(): Node {
  const graphic = drawing('shade')
  const maskNode = graphic.node
  // Both are passed on as bare nodes, while the shade is also passed as the drawing itself.
  const [focusNode, rectTrans] = [drawing('ring').node, drawing('frame').node]
  const bubble = guidePromptDialog().need(GuidePromptDialog)
  const pointer = guidePointer()
  const dialog = guideDialogView().need(GuideDialogView)
  // Switched off separately, so that turning on the root does not bring up the dialog.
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

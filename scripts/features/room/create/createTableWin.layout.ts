/*
 * Builds the dialog in which a room is opened and gives its controls to CreateTableWin. The clicks
 * are wired at the end, when framed has put that component on the root.
 */
import { layout, node, richText, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { CreateTableWin } from './CreateTableWin'
import { passwordRow, roomChoices } from './choices.pieces'

/** As wide as the modes above them. */
const w = 898

export default () => {
  // Empty here; the window adds one tile for each mode when it is shown.
  const modeContainer = layout('modes', { gapX: 22, y: 190 }).node
  // Stands out by 8 on each side of a tile of 162 by 205, under which the window hangs it.
  const selectedNode = sprite('selected', { picture: 'kit/quality_4', w: 178, h: 221 }).node
  const password = passwordRow(w, 0)
  // The seats lie at -76 and the spectators at -152, or -170 on native, still above the condition
  // at -226.
  const choices = roomChoices(w, -76)
  const conditionText = richText('text', { size: 19, align: 'center', maxWidth: 900, color: color.bad })
  const conditionNode = node('condition', { y: -226 }, conditionText)
  const confirmBtn = commonButton('confirm', { text: '创建房间', w: 300, h: 76, size: 30, y: -290 })
  const frame = titledDialog(
    'createTableWin',
    { title: '创建房间', w: 1010, h: 720 },
    modeContainer,
    selectedNode,
    password.root,
    choices.root,
    conditionNode,
    confirmBtn,
  )
  const root = framed(frame, CreateTableWin, {
    ...choices.parts,
    pwdEditBox: password.edit,
    modeContainer,
    selectedNode,
    confirmBtn,
    conditionNode,
    conditionText,
  })
  const window = root.need(CreateTableWin)
  choices.wire(window)
  confirmBtn.node.on('click', window.onComfirm, window)
  return root
}

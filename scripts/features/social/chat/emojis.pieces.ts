/*
 * Builds the hidden panel of text faces for one edit box. The grid, its cells and the panel's size
 * come from the constants here, and a click passes the face to the EmojiView.
 */
import { Blocker, Button, type EditBox, label, type Node, type NodeProps, node, sprite } from '#engine'
import { EmojiView } from './EmojiView'

// Signs that every font has.
const faces = [
  ['(^_^)', '(^o^)/', '(*^_^*)', '(^_~)'],
  ['(>_<)', '(T_T)', '(o_o)', '(=_=)'],
  ['(-_-)zzz', 'm(_ _)m', 'orz', 'QAQ'],
]
const cell = { w: 116, h: 52 }
/**
 * Four columns and three rows with a margin of 12 give 488 by 180. Another row or column in faces
 * needs a change here and in the centring below.
 */
const size = { w: 4 * cell.w + 24, h: 3 * cell.h + 24 }

/** Opens above the box that is written in. */
export function emojiPanel(edit: EditBox, props: NodeProps): Node {
  const root = sprite('emojis', { picture: 'kit/tip', ...size, ...props, active: false }).node
  root.add(Blocker)
  const view = root.add(EmojiView, { edit })
  for (const [row, line] of faces.entries()) {
    for (const [column, face] of line.entries()) {
      // Centres the grid: columns at -174, -58, 58 and 174, rows at 52, 0 and -52.
      const place = { ...cell, x: (column - 1.5) * cell.w, y: (1 - row) * cell.h }
      const made = root.addChild(node('emoji', place, label('face', { text: face, size: 22 })))
      made.add(Button)
      made.on('click', () => view.onSelectEmoji(face))
    }
  }
  return root
}

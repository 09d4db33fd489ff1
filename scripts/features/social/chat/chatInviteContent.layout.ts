/*
 * Builds the card of an invitation in a chat: icon and ladder on the left, title and prompt in the
 * middle, the join button on the right. ChatInviteContent gets the parts it fills in, and the
 * button's click goes to it.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { commonButton } from '#ui/look/look'
import { ChatInviteContent } from './ChatInviteContent'

export default () => {
  const rbTitle = richText('title', { size: 22, bold: true, anchorX: 0 })
  // Starting at -170 and 290 wide at most, the prompt ends at 120, short of the button's left edge
  // at 132.
  const look = { size: 16, lineHeight: 21, color: 0xd8c9a4, anchorX: 0, maxWidth: 290, align: 'left' } as const
  const lbContent = label('prompt', look)
  const words = layout('words', { dir: 'column', anchorX: 0, x: -170 }, rbTitle, lbContent).node
  const lbLadder = label('ladder', { size: 15, bold: true, outline: 2, x: -212, y: -30 })
  const iconLadder = sprite('icon', { picture: 'kit/glyph_greek-temple', w: 60, h: 60, x: -212, y: 8 })
  const join = commonButton('join', { kind: 'second', w: 112, h: 56, x: 188 })
  const card = sprite('card', { picture: 'kit/row_ready', w: 526, h: 92, x: 7 }).node
  const root = node('chatInviteContent', { w: 540 }, card, words, iconLadder, lbLadder, join)
  const view = root.add(ChatInviteContent, { rbTitle, lbLadder, lbContent, iconLadder, joinBtn: join, words, card })
  join.node.on('click', view.onClickJoinTeam, view)
  return root
}

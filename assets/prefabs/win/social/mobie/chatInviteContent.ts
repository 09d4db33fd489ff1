/*
 * Builds the card of a team invitation in the chat. Its texts and icon start without content and
 * go by reference to ChatInviteContent, while the join button reaches that view only through its
 * click.
 */
import { label, node, richText, sprite } from '#engine'
import { ChatInviteContent } from '#features/social/chat/ChatInviteContent'
import { commonButton } from '../../../common/_look'

export default () => {
  // Anchored at its left end, so a title of any length starts at -176, clear of the icon, which
  // ends at -216 + 32 = -184.
  const rbTitle = richText('title', { size: 22, bold: true, anchorX: 0, x: -176, y: 17 })
  const lbContent = label('prompt', { size: 16, color: 0xd8c9a4, anchorX: 0, x: -176, y: -17 })
  const lbLadder = label('ladder', { size: 15, bold: true, outline: 2, x: -216, y: -30 })
  const iconLadder = sprite('icon', { w: 64, h: 64, x: -216, y: 6 })
  const join = commonButton('join', { text: '加入', kind: 'second', w: 112, h: 56, x: 188 })
  const card = sprite('card', { picture: 'kit/row_ready', w: 540, h: 92 })
  const root = node('chatInviteContent', { w: 540, h: 92 }, card, rbTitle, lbContent, iconLadder, lbLadder, join)
  const view = root.add(ChatInviteContent, { rbTitle, lbLadder, lbContent, iconLadder })
  join.node.on('click', view.onClickJoinTeam, view)
  return root
}

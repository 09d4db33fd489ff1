/*
 * Builds one person's row in the list of friends, with status, button, highlight and mark for
 * unread lines, and hands these parts to its view component.
 */
import { label, node, sprite } from '#engine'
import { person } from '#features/social/friends/person.pieces'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { commonButton } from '#ui/look/look'
import { SocialUserItemPC } from './SocialUserItemPC'

const size = { w: 330, h: 84 }
/** Where what he is doing and his guild end */
const edge = 144

export default () => {
  const selectNode = sprite('selected', { picture: 'kit/row_selected', ...size, active: false }).node
  // The highlight follows the ground among the children, so it is drawn over it.
  const user = node('person', size, sprite('ground', { picture: 'kit/row', ...size }), selectNode)
  const social = person(user, {
    head: [-126, 5, 0.44],
    name: [-24, 20],
    guild: [edge, -24],
    title: [-24, -18],
    vip: [66, 22],
    width: 120,
  })
  social.hasMenu = true
  social.lbGroupName.node.anchorX = 1
  // The guild ends at 144 and may reach back 88, to 56.
  social.lbGroupName.most = 88
  const lbStatus = label('status', { size: 14, bold: true, anchorX: 1, x: edge, y: 0 })
  // Covers 82 to 158, the same place where the status ends at 144, so the two would overlap if
  // shown together.
  const btnAdd = commonButton('add', { w: 76, h: 36, x: 120, y: 0, kind: 'second' })
  const root = node('socialitemPC', size, user, lbStatus, btnAdd)
  const unread = root.add(WarningComponent, { offsetx: 152, offsety: 30 })
  const view = root.add(SocialUserItemPC, { social, lbStatus, btnAdd, selectNode, unread })
  btnAdd.node.on('click', view.onClickButton, view)
  return root
}

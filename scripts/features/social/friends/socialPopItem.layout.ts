/*
 * Builds a wide row for one player: the person block at the left, his state in the middle, and
 * refuse and agree at the right. SocialPopItem gets the labels and both buttons.
 */
import { label, layout, node, sprite } from '#engine'
import { commonButton } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { person } from './person.pieces'
import { SocialPopItem } from './SocialPopItem'

const size = { w: 780, h: 112 }

export default () => {
  const user = node('person', size, sprite('ground', { picture: 'kit/row', ...size }))
  // No place is given for the guild, so `person` makes that label but leaves it inactive.
  const social = person(user, {
    head: [-330, 4, 0.64],
    name: [-168, 33],
    title: [-168, 0],
    rank: [-24, 0],
    vip: [-168, -35],
  })
  const lbStatus = label('status', { size: 16, bold: true, x: 62 })
  // Neither button gets a text here; SocialPopItem holds both and can word them.
  const refuse = commonButton('refuse', { kind: 'second', w: 110, h: rounded(52) })
  const agree = commonButton('agree', { w: 110, h: rounded(52) })
  // One alone stands at the end of the row.
  const buttons = layout('buttons', { gapX: 14, anchorX: 1, x: 369 }, refuse, agree)
  const root = node('socialPopItem', size, user, lbStatus, buttons)
  const view = root.add(SocialPopItem, { lbStatus, social, refuse, agree })
  refuse.node.on('click', view.onClickDelete, view)
  agree.node.on('click', view.onClickAdd, view)
  return root
}

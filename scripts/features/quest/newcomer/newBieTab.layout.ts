/*
 * Builds one tab button: the background is the root and the Button, and title, icon, divider, lock
 * and red dot lie on it. The lock and the dot start hidden until NewbieTabComp needs them.
 */
import { Button, label, sprite } from '#engine'
import { NewbieTabComp } from './NewbieTabComp'

const size = { w: 212, h: 58 }

export default () => {
  const title = label('title', { font: 'serif', size: 23, bold: true })
  const icon = sprite('icon', { w: 40, h: 40, x: -72 }).node
  // Turned by 90 degrees, the rule becomes an upright divider 36 high between icon and title.
  const line = sprite('line', { picture: 'kit/rule', w: 36, h: 2, angle: 90, x: -44 }).node
  const lock = sprite('lock', { picture: 'kit/hint_padlock', w: 26, h: 26, x: size.w / 2 - 22, active: false }).node
  const warningNode = sprite('warning', {
    picture: 'kit/dot',
    x: size.w / 2 - 5,
    y: size.h / 2 - 5,
    active: false,
  }).node
  const bgSp = sprite('newBieTab', { picture: 'base/baseui/tab_bg', ...size }, icon, line, title, lock, warningNode)
  bgSp.node.add(Button, { zoom: 1 })
  return bgSp.node.add(NewbieTabComp, { title, bgSp, warningNode, icon, lock, line }).node
}

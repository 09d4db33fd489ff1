/*
 * Builds a tab that is a button as a whole: an icon above a glowing edge and below a mark that
 * starts hidden, all three handed to RecruitTabComp.
 */
import { Button, node, sprite } from '#engine'
import { RecruitTabComp } from './RecruitTabComp'

const size = { w: 256, h: 242 }

export default () => {
  const icon = sprite('icon', size)
  const selectedIcon = sprite('selected', { picture: 'fx/edge', color: 0xffc46a, light: true, w: 306, h: 292 }).node
  const warningNode = sprite('free', { picture: 'base/baseui/bg_mf', x: 96, y: 104, active: false }).node
  const root = node('recruitTab', size, selectedIcon, icon, warningNode)
  root.add(Button, { zoom: 0.97 })
  root.add(RecruitTabComp, { icon, selectedIcon, warningNode })
  return root
}

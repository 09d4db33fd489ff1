/*
 * Builds one pool's tab: the glowing edge lies behind the picture and the free mark in front,
 * switched off at first. The button and the tab component share the root node.
 */
import { Button, node, sprite } from '#engine'
import { HeroSpiritRecruitTabComp } from './HeroSpiritRecruitTabComp'

const size = { w: 192, h: 182 }

export default () => {
  const icon = sprite('icon', size)
  const selectedIcon = sprite('selected', { picture: 'fx/edge', color: 0xffc46a, light: true, w: 240, h: 230 }).node
  const warningNode = sprite('free', { picture: 'base/baseui/bg_mf', x: 76, y: 78, active: false }).node
  const root = node('heroRecruitTab', size, selectedIcon, icon, warningNode)
  root.add(Button, { zoom: 0.97 })
  root.add(HeroSpiritRecruitTabComp, { icon, selectedIcon, warningNode })
  return root
}

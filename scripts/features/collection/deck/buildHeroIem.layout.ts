import { sprite } from '#engine'
import { BuildHeroComp } from '#features/collection/deck/BuildHeroComp'
import { heroHead } from '#ui/look/heroHead'

export default () => {
  const zslNode = sprite('token', { picture: 'base/baseui/bg_mf', x: 28, y: -18, active: false }).node
  return Object.assign(heroHead('buildHeroIem', BuildHeroComp, zslNode), { zslNode }).node
}

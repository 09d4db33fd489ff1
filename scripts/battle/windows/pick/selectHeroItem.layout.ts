/*
 * Builds the card of one player's pick: a place for the hero, a sprite at its lower edge for the
 * state of the choice, and the nickname above.
 */
import { label, node, sprite } from '#engine'
import { SelectHeroItemComp } from './SelectHeroItemComp'

const size = { w: 191, h: 266 }

export default () => {
  const heroInfo = sprite('hero', size).node
  const selectStatu = sprite('state', { y: -138, scale: 0.82 })
  const nickNameLabel = label('nickname', { w: 200, size: 22, bold: true, outline: 2, align: 'center', y: 147 })
  const root = node('selectHeroItem', size, heroInfo, selectStatu, nickNameLabel)
  root.add(SelectHeroItemComp, { heroInfo, selectStatu, nickNameLabel })
  return root
}

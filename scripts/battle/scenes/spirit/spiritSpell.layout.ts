/*
 * Builds one skill button: the sign sits on a ground 60 wide, and HeroSpiritComp listens for
 * touches on the root, 76 wide, around it.
 */
import { label, sprite } from '#engine'
import { SpiritSpellComp } from './SpiritSpellComp'

export default () => {
  const spellName = label('name', { size: 17, bold: true, outline: 2.5, y: -30, w: 84, fit: 'shrink', align: 'center' })
  const sign = sprite('sign', { w: 60, h: 60 })
  const bgSp = sprite('ground', { w: 60, h: 60 }, sign)
  const root = sprite('spiritSpell', { w: 76, h: 76 }, bgSp, spellName).node
  root.add(SpiritSpellComp, { spellName, bgSp, sign })
  return root
}

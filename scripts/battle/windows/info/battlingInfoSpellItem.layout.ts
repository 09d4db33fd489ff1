/*
 * Builds one row of the skill list: the shared skill button, scaled down, with the description to
 * its right, both handed to BattlingInfoSpellComp.
 */
import { SpellComp } from '#battle/hand/spells/SpellComp'
import spell from '#battle/hand/spells/spell.layout'
import { node, richText } from '#engine'
import { color } from '#ui/look/look'
import { BattlingInfoSpellComp } from './BattlingInfoSpellComp'

export default () => {
  const button = Object.assign(spell(), { x: 92, y: -40, scale: 0.9 })
  const text_desc = richText('desc', {
    size: 17,
    lineHeight: 26,
    color: color.ice,
    maxWidth: 330,
    anchorX: 0,
    anchorY: 1,
    x: 180,
    y: -14,
  })
  // The anchor is the top left corner, so a new height moves only the lower edge.
  const root = node('battlingInfoSpellItem', { w: 520, h: 84, anchorX: 0, anchorY: 1 }, button, text_desc)
  root.add(BattlingInfoSpellComp, { spellComp: button.need(SpellComp), text_desc })
  return root
}

/*
 * Builds the skill button and hands its parts to `SpellComp`, which fills them once a skill is
 * assigned. Names, pips and boxes are placed here; their later changes belong to the components.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, sprite } from '#engine'
import { SpellComp } from './SpellComp'
import { SpellCountComp } from './SpellCountComp'

/** No skill can be used more often in a battle. */
const maxUses = 5

export default () => {
  const sign = sprite('sign', { w: 62, h: 62 })
  const bgSp = sprite('bg', { picture: 'battle/operate/spell_passive', w: 62, h: 62, x: 54 }, sign)
  // The longest names need more room where letters are larger.
  const more = GameCore.isNative ? 34 : 0
  // Moving by half the extra width keeps the right edge still: 118 wide at -16 and 152 wide at -33
  // both end at 43.
  const plate = sprite('plate', { picture: 'kit/chip', w: 118 + more, h: 42, x: -16 - more / 2 })
  const spellName = label('name', {
    w: 84 + more,
    size: 20,
    bold: true,
    outline: 2,
    fit: 'shrink',
    align: 'center',
    x: -26 - more / 2,
  })
  // `SpellCountComp` finds the pips by these names and switches on as many as the skill allows.
  const pips = Array.from({ length: maxUses }, (_, i) =>
    sprite(`count_${i}`, { picture: 'battle/operate/icon_usecount', w: 16, h: 16, active: false }),
  )
  const counts = layout('counts', { gapX: 0, x: -26, y: -22 }, ...pips)
  const spellCount = counts.node.add(SpellCountComp)
  const tick = sprite('tick', { picture: 'kit/check_mark', w: 22, h: 22 }).node
  const box = sprite('preFaceUp', { picture: 'kit/check', w: 26, h: 26, x: -84 - more, active: false }, tick).node
  const root = node('spell', { w: 184, h: 70 }, plate, bgSp, spellName, counts, box)
  root.add(SpellComp, { spellName, bgSp, sign, spellCount, preFaceUpNode: box, preFaceUpSelectNode: tick })
  return root
}

/*
 * Builds the entry for one worn card, in the measures that `look` picks for the platform, and
 * hands its parts to `EquipCardOtherComp`. Both chips start inactive.
 */
import { GameCore } from '#core/GameCore'
import { label, sprite } from '#engine'
import { EquipCardOtherComp } from './EquipCardOtherComp'

const count = { size: 14, bold: true, outline: 2 }

/** On phones the letters need the room of the sign. */
const look = () =>
  GameCore.isNative
    ? { w: 154, h: 30, hasSign: false, words: { w: 124, x: -74 }, turns: { w: 27, x: 63 } }
    : { w: 126, h: 18, hasSign: true, words: { w: 74, x: -36 }, turns: { w: 18, x: 50 } }

export default () => {
  const { w, h, hasSign, words, turns } = look()
  // Both chips share this place and size, so they would cover each other if shown together.
  const chip = { ...turns, h }
  const equipIcon = sprite('kind', { w: 18, h: 18, x: -50, active: hasSign })
  // The anchor makes x the left edge: words run from -36 to 38 on desktops, from -74 to 50 on
  // phones.
  const name = label('name', { ...count, ...words, h: h + 2, align: 'left', anchorX: 0 })
  const remainLabel = label('turns', count)
  const cdLabel = label('turns', count)
  const remainNode = sprite('left', { picture: 'kit/chip', ...chip, active: false }, remainLabel).node
  const cdNode = sprite('cooling', { picture: 'kit/hint_hourglass', ...chip, active: false }, cdLabel).node
  const root = sprite('equipCardOther', { w, h }, equipIcon, name, remainNode, cdNode).node
  root.add(EquipCardOtherComp, { label: name, equipIcon, remainNode, remainLabel, cdNode, cdLabel })
  return root
}

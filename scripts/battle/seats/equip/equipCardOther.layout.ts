import { GameCore } from '#core/GameCore'
import { label, sprite } from '#engine'
import { EquipCardOtherComp } from './EquipCardOtherComp'

const count = { size: 14, bold: true, outline: 2 }

export default () => {
  // On phones the letters need the room of the sign.
  const { isNative } = GameCore
  const [w, h] = isNative ? [162, 30] : [126, 18]
  const chip = { w: isNative ? 28 : 18, h, x: w / 2 - (isNative ? 11 : 13) }
  const equipIcon = sprite('kind', { w: 18, h: 18, x: -50, active: !isNative })
  const name = label('name', {
    size: 14,
    bold: true,
    outline: 2,
    w: isNative ? 132 : 74,
    h: h + 2,
    align: 'left',
    anchorX: 0,
    x: isNative ? -79 : -36,
  })
  const remainLabel = label('turns', count)
  const cdLabel = label('turns', count)
  const remainNode = sprite('left', { picture: 'kit/chip', ...chip, active: false }, remainLabel).node
  const cdNode = sprite('cooling', { picture: 'kit/hint_hourglass', ...chip, active: false }, cdLabel).node
  const root = sprite('equipCardOther', { w, h }, equipIcon, name, remainNode, cdNode).node
  root.add(EquipCardOtherComp, { label: name, equipIcon, remainNode, remainLabel, cdNode, cdLabel })
  return root
}

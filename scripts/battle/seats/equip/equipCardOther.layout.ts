import { GameCore } from '#core/GameCore'
import { label, sprite } from '#engine'
import { EquipCardOtherComp } from './EquipCardOtherComp'

const count = { size: 14, bold: true, outline: 2 }

export default () => {
  // On phones the letters need the room of the sign.
  const { isNative } = GameCore
  const h = isNative ? 26 : 18
  const equipIcon = sprite('kind', { w: 18, h: 18, x: -50, active: !isNative })
  const name = label('name', {
    size: 14,
    bold: true,
    outline: 2,
    w: isNative ? 100 : 74,
    h: h + 2,
    align: 'left',
    anchorX: 0,
    x: isNative ? -60 : -36,
  })
  const remainLabel = label('turns', count)
  const cdLabel = label('turns', count)
  const remainNode = sprite('left', { picture: 'kit/chip', w: 18, h: 18, x: 50, active: false }, remainLabel).node
  const cdNode = sprite('cooling', { picture: 'kit/hint_hourglass', w: 18, h: 18, x: 50, active: false }, cdLabel).node
  const root = sprite('equipCardOther', { w: 126, h }, equipIcon, name, remainNode, cdNode).node
  root.add(EquipCardOtherComp, { label: name, equipIcon, remainNode, remainLabel, cdNode, cdLabel })
  return root
}

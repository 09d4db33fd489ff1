/*
 * Builds a small equipment row with an icon and a name at the left and room for one number at the
 * right. Two inactive nodes wait there, one for the turns left and one for the cooldown, and the
 * component gets each node together with its label.
 */
import { EquipCardOtherComp } from '#battle/seats/equip/EquipCardOtherComp'
import { label, sprite } from '#engine'

const count = { size: 14, bold: true, outline: 2 }

/** Its list is stacked by the lower edges. */
export default () => {
  const equipIcon = sprite('kind', { w: 22, h: 22, x: -50, y: 12 })
  const name = label('name', {
    size: 14,
    bold: true,
    outline: 2,
    w: 74,
    h: 20,
    align: 'left',
    anchorX: 0,
    x: -36,
    y: 12,
  })
  const remainLabel = label('turns', count)
  const cdLabel = label('turns', count)
  const remainNode = sprite(
    'left',
    { picture: 'kit/chip', w: 22, h: 20, x: 50, y: 12, active: false },
    remainLabel,
  ).node
  // Has the same position as the `left` node, so the two would cover each other if both were
  // active.
  const cdNode = sprite(
    'cooling',
    { picture: 'kit/hint_hourglass', w: 22, h: 22, x: 50, y: 12, active: false },
    cdLabel,
  ).node
  const root = sprite('equipCardOther', { w: 126, h: 24, anchorY: 0 }, equipIcon, name, remainNode, cdNode).node
  root.add(EquipCardOtherComp, { label: name, equipIcon, remainNode, remainLabel, cdNode, cdLabel })
  return root
}

import { layout } from '#engine'
import { TableMenuView } from '#features/room/menu/TableMenuView'
import { tip } from './_tip'

export default () => {
  const ndParent = layout('entries', { dir: 'column', pad: 8, anchorX: 0, anchorY: 1 }).node
  const root = tip('tableMenuView', {}, ndParent)
  root.add(TableMenuView, { ndParent })
  return root
}

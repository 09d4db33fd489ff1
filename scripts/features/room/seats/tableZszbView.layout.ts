/*
 * Lays out a room with eight small seats without figures, in two rows of four.
 */
import { node, sprite } from '#engine'
import { seat } from './seat.pieces'
import { TableZszbView } from './TableZszbView'

const columns = 4

export default () => {
  // For i 5 the column is 1, so x is (1 - 1.5) * 300 = -150, in the lower row.
  const itemPlayer = Array.from({ length: 8 }, (_, i) =>
    seat(`seat${i + 1}`, { x: ((i % columns) - 1.5) * 300, y: i < columns ? 142 : -146 }),
  )
  const bubbNode = node('bubbles')
  const ground = sprite('ground', { picture: 'room/ground_all' })
  const root = node('tableZszbView', {}, ground, ...itemPlayer, bubbNode)
  root.add(TableZszbView, { bubbNode, itemPlayer })
  return root
}

/*
 * Lays out a room with four seats in one row, all with figures of the left side, over a single
 * wide ground and front.
 */
import { node, sprite } from '#engine'
import { figure, seat } from './seat.pieces'
import { TableForcesView } from './TableForcesView'

export default () => {
  // Centres the row on 0: the figures stand at -450, -150, 150 and 450.
  const players = [-1.5, -0.5, 0.5, 1.5].map(place => figure('left', place * 300))
  const itemPlayer = players.map((player, i) => seat(`seat${i + 1}`, { figure: player, x: player.root.x }))
  const bubbNode = node('bubbles')
  const root = node(
    'tableForcesView',
    {},
    sprite('ground', { picture: 'room/ground_all' }),
    ...players.map(({ root }) => root),
    sprite('front', { picture: 'room/front_all' }),
    ...itemPlayer,
    bubbNode,
  )
  root.add(TableForcesView, { bubbNode, itemPlayer })
  return root
}

/*
 * Lays out a room for two: a seat on each side with its figure, the emblem between them and the
 * bubbles on top. Table1v1View gets the seats in the order left, right, and the two grounds as
 * images to be filled later.
 */
import { node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Nearer } from '#ui/screen/Nearer'
import { figure, seat } from './seat.pieces'
import { Table1v1View } from './Table1v1View'

export default () => {
  const sides = (['left', 'right'] as const).map((side, i) => {
    const x = i ? 222 : -222
    const player = figure(side, x)
    const ground = sprite('ground', { x }).node
    const front = sprite('front', { picture: `room/front_${side}_one`, x })
    return { ground, player, front, seat: seat(`seat${i + 1}`, { figure: player, x }) }
  })
  const bubbNode = node('bubbles')
  const emblem = sprite('versus', { picture: 'versus/emblem', scale: 0.44, y: 104 })
  // The order is the depth: each figure stands between its ground and its front, and the seats
  // come after both sides, so no cloud covers a plate.
  const root = node(
    'table1V1View',
    {},
    ...sides.flatMap(({ ground, player, front }) => [ground, player.root, front]),
    emblem,
    ...sides.map(({ seat }) => seat),
    bubbNode,
  )
  // Two seats leave room at their sides.
  root.add(Nearer, { most: 1.25 })
  root.add(Table1v1View, {
    bubbNode,
    itemPlayer: sides.map(({ seat }) => seat),
    runtimeBlue: sides[0]!.ground.add(RuntimeImg),
    runtimeRed: sides[1]!.ground.add(RuntimeImg),
  })
  return root
}

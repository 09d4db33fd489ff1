/*
 * Lays out a room for two teams of two, with a panel that locks the seats. Each side has one
 * ground and one front, and two figures between them. The four seats go to Table2v2View as one
 * flat list, and the switch of the panel reports to its onClickLock.
 */
import { GameCore } from '#core/GameCore'
import { label, node, sprite, Toggle } from '#engine'
import { well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { figure, seat } from './seat.pieces'
import { Table2v2View } from './Table2v2View'

/** Seats 1 and 2 form one team, 3 and 4 the other. */
export default () => {
  const teams = (['left', 'right'] as const).map((side, i) => {
    const x = i ? 314 : -314
    // Gives -460 and -168 on the left, 168 and 460 on the right. The seats take their x from these
    // figures, so both stay in line.
    const players = [-146, 146].map(beside => figure(side, x + beside))
    // Numbers run through both teams: i 1 and j 0 give 1 * 2 + 0 + 1 = 3, the first seat on the
    // right.
    return {
      ground: sprite('ground', { x }).node,
      players,
      front: sprite('front', { picture: `room/front_${side}`, x }),
      seats: players.map((player, j) => seat(`seat${i * 2 + j + 1}`, { figure: player, x: player.root.x })),
    }
  })
  const lock = sprite('lock', { picture: 'kit/glyph_padlock', w: 30, h: 30, x: -168 }).node
  const seatsLabel = label('text', { size: 19, bold: true, anchorX: 0, x: -126 })
  const on = sprite('on', { picture: 'kit/switch_on' }).node
  const check = node('switch', { w: 90, h: 52, x: 148 }, sprite('off', { picture: 'kit/switch_off' }), on)
  // The Toggle works with the picture of the switched-on state as its mark, which lies over the
  // switched-off one.
  const toggle = check.add(Toggle, { mark: on, zoom: 1 })
  // At the mouse the chat lies in the lower corner.
  const switchPlace = GameCore.isNative ? { x: -424, y: -363 } : { x: 60, y: 352 }
  const bubbNode = node('bubbles')
  const itemPlayer = teams.flatMap(({ seats }) => seats)
  const root = node(
    'table2V2View',
    {},
    ...teams.flatMap(({ ground, players, front }) => [ground, ...players.map(({ root }) => root), front]),
    sprite('versus', { picture: 'versus/emblem', scale: 0.44, y: 104 }),
    ...itemPlayer,
    well('fixedSeats', { w: 396, h: 56, ...switchPlace }, lock, seatsLabel, check),
    bubbNode,
  )
  const view = root.add(Table2v2View, {
    bubbNode,
    itemPlayer,
    runtimeBlue: teams[0]!.ground.add(RuntimeImg),
    runtimeRed: teams[1]!.ground.add(RuntimeImg),
    toggle,
    seatsLabel,
    lock,
    check,
  })
  // Bound only now, since the handler belongs to the view just added.
  check.on('toggle', view.onClickLock, view)
  return root
}

// What the host decides about a room, in the window that opens it and in its settings.
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Kid, label, type NodeProps, node } from '#engine'
import { inputField } from '#ui/look/inputField'
import { checkBox, color, well } from '#ui/look/look'
import type { RoomChoiceWin } from './RoomChoiceWin'

/** A named line of a form; its parts lie to the right of the name. */
export function formRow(name: string, text: string, { w = 760, ...props }: NodeProps, ...kids: Kid[]) {
  // Starts 28 from the left edge: in a row of 898 that is x = -421, with the edge at -449.
  const words = label('name', { text, size: 21, bold: true, color: color.gold, anchorX: 0, x: 28 - w / 2 })
  return well(name, { w, h: 66, ...props }, words, ...kids)
}

/**
 * The field ends 24 before the right edge: with w = 898 its middle is at 235 and its end at 425 of
 * 449. The edit box is returned as well, since the window reads the password from it.
 */
export function passwordRow(w: number, y: number) {
  const look = { w: 380, h: 50, x: w / 2 - 214, hint: '不填则任何人都可加入', max: 8, size: 20 }
  const { field, edit } = inputField('password', look)
  return { root: formRow('passwordRow', '房间密码', { w, y }, field), edit }
}

export function roomChoices(w: number, y: number) {
  const box = (name: string, text: string, x: number) => {
    const made = checkBox(name, { text, w: 150, x })
    made.labelNode!.size = 20
    return made
  }
  // On native the right column moves 16 to the left: for w = 898 it stands at 323 instead of 339,
  // while the left one stays at 83.
  const right = w / 2 - (GameCore.isNative ? 126 : 110)
  const left = w / 2 - 366
  const lockSeatYes = box('fixed', words_ch.table_fixedSeats, left)
  const lockSeatNo = box('random', words_ch.table_randomSeats, right)
  const lookAtYes = box('watched', '允许', left)
  const lookAtNo = box('unwatched', '不允许', right)
  // A node of its own, so that the window can hide this row alone. Rows are 66 high, which leaves
  // a gap of 28 on native and 10 elsewhere.
  const allowSpectate = formRow(
    'spectators',
    '观战',
    { w, y: y - (GameCore.isNative ? 94 : 76) },
    lookAtYes,
    lookAtNo,
  ).node
  return {
    root: node('choices', {}, formRow('seats', '座位方式', { w, y }, lockSeatYes, lockSeatNo), allowSpectate),
    parts: { lockSeatYes, lockSeatNo, lookAtYes, lookAtNo, allowSpectate },
    // Separate from the building, because the window component is attached only after these nodes
    // exist.
    wire(window: RoomChoiceWin): void {
      for (const { node } of [lockSeatYes, lockSeatNo]) node.on('click', window.clickSeatChoice, window)
      for (const { node } of [lookAtYes, lookAtNo]) node.on('click', window.clickSpectatorChoice, window)
    },
  }
}

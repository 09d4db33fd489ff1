/*
 * Builds the window in which ten drawn cards lie closed and are turned. Each slot bundles its
 * nodes into a DrawSlot, the slots go onto one table, and drawResult sets that between the stage
 * and its own buttons. The finished parts are handed to DrawCardWin, which the two extra buttons
 * then call.
 */
import { node, Opacity, opacity, Skeleton, sprite } from '#engine'
import { commonButton } from '#ui/look/look'
import { apart } from '#ui/look/phones'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { DrawCardWin } from './DrawCardWin'
import { DrawSlot } from './DrawSlot'
import { drawResult, spine } from './drawResult.pieces'

/** Two rows, bent a little like a hand of cards. */
function place(i: number) {
  // Columns run from -2 to 2. Slot 0 gets x -460, y 184 - 24 = 160 and angle 3.2; slot 7 is the
  // middle of the lower row, at x 0, y -104 and angle 0.
  const column = (i % 5) - 2
  return { x: column * 230, y: (i < 5 ? 184 : -104) - column ** 2 * 6, angle: -column * 1.6 }
}

function slot(_: unknown, i: number): DrawSlot {
  const quiet = opacity('quiet', { value: 0 }, sprite('light', { picture: 'fx/card_glow', color: 0x3fa0ff }))
  const leak = node('leak').add(Skeleton)
  const back = sprite('cover')
  const face = node('face', { active: false })
  face.add(Opacity)
  const body = node('body', {}, quiet, leak, back, face)
  const root = node(`slot_${i + 1}`, place(i), body)
  return root.add(DrawSlot, { body, quiet, leak, back, face, fade: root.add(Opacity) })
}

export default () => {
  const result = spine('result')
  const white = sprite('white', { picture: 'fx/glow', color: 0xfff3cf, w: 4600, h: 4600, light: true })
  const dazzle = opacity('dazzle', { value: 0 }, white)
  const slots = Array.from({ length: 10 }, slot)
  const table = node('table', {}, ...slots)
  const confetti = node('confetti', { y: -60 }).add(Skeleton)
  const arrival = sprite('god')
  const reserve = opacity('reserve', { value: 0 }, arrival)
  const all = commonButton('all', { w: 280, h: 76, size: 30, y: -367 })
  const skip = commonButton('skip', { kind: 'second', w: 240, h: apart(64), y: -367 })
  const { root, parts } = drawResult('drawcardWin', [-237, 237], reserve, result, dazzle, table, confetti, all, skip)
  const window = root.add(DrawCardWin, {
    ...parts,
    guochangSpine: result.need(RuntimeSpine),
    dazzle,
    confetti,
    table,
    slots,
    arrival,
    commonBtn: all,
    btnJump: skip,
  })
  // These clicks are bound last, since they need the window component that was just added.
  all.node.on('click', window.autoPlayDrawEffCard, window)
  skip.node.on('click', window.jump, window)
  return root
}

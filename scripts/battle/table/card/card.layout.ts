/*
 * Builds the card prefab: a root holding a shadow and a body, with CardComp to drive the parts and
 * Clips to play the gestures. The body is what the gestures move, while the root is left to
 * whoever places the card on the table.
 */
import { cardGestures, drawTurnSeconds } from '#assets/art/rigs/gestures'
import { at, Clips, clip, node, opacity, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardComp } from './CardComp'

const size = { w: 154, h: 210 }

export default () => {
  const shadow = opacity('shadow', { value: 110, y: -6 }, sprite('dark', { picture: 'kit/shadow', w: 202, h: 258 }))
  const art = sprite('art', size).node
  const frame = sprite('frame', size)
  const cardName = tileName('name', { w: 138, size: 20, y: -62 })
  const cardNum = sprite('number', { w: 38, h: 38, x: -52, y: 72 })
  const cardSuit = sprite('suit', { w: 26, h: 26, x: -52, y: 40 })
  const face = node('face', size, art, frame, cardName, cardNum, cardSuit)
  const buildComp = node('requirements', { x: -42 })
  const mask = sprite('mask', { ...size, active: false })
  // Comes first in the body, so the face covers its middle; at 230 by 286 it juts out 38 units on
  // every side of the 154 by 210 card.
  const selected_border = sprite('selected', { picture: 'battle/selectwin/glow', w: 230, h: 286, active: false }).node
  const duel = sprite('duel', { x: 50, y: -78 })
  const body = node('body', size, selected_border, face, buildComp, mask, duel)
  const root = node('card', size, shadow, body)
  const view = root.add(CardComp, {
    body,
    face,
    cardImg: art.add(RuntimeImg),
    cardSuit,
    cardNum,
    cardName,
    frame,
    buildComp,
    mask,
    selected_border,
    duel,
  })
  // `draw` is taken apart to gain one more step: the card opens at `drawTurnSeconds`, in the
  // middle of the gesture's own tracks.
  const { draw, ...others } = cardGestures(body, shadow.node)
  root.add(Clips, {
    clips: {
      ...others,
      draw: clip(
        ...draw!.tracks,
        at(drawTurnSeconds, () => (view.isOpen = true)),
      ),
    },
  })
  return root
}

import { BattleMgr } from '#battle/state/BattleMgr'
import type { CardMoveData } from '#battle/state/cards/CardMoveData'
import { messageHold } from '#battle/state/messageHold'
import { CardComp } from '#battle/table/card/CardComp'
import { AudioMgr } from '#core/AudioMgr'
import { type Node, Opacity, type Point, tween } from '#engine'
import { bentWay } from '#ui/motion/geometry'
import { createCard } from '#ui/prefabs/widgetFactories'

const flyingScale = 0.85
const flightSeconds = 0.6
/** From here on its way a card sinks into the seat, whose face it would cover. */
const sinkingShare = 0.4

/** Sends copies of the cards over the table, all at once. */
export function playCardMove(layer: Node, moves: readonly CardMoveData[], spellId = 0): void {
  if (messageHold.isSkipped) return
  let flies = false
  for (const { fromPos, toPos, cardId, isBuild } of moves) {
    const card = fromPos && toPos ? createCard()?.need(CardComp) : null
    if (!card || !fromPos || !toPos) continue
    card.init(BattleMgr.getGamecardById(cardId) ?? null, false, false, isBuild)
    layer.addChild(card.node)
    card.setScale(flyingScale)
    if (spellId) card.playMoveEffect(spellId)
    flyAlong(card.node, fromPos, toPos)
    flies = true
  }
  if (flies) AudioMgr.inst.playUIEffect('ui_draw')
}

/** On a way that is bent a little. */
function flyAlong(card: Node, from: Point, to: Point): void {
  const way = bentWay(from, to)
  const opacity = card.add(Opacity)
  Object.assign(card, from)
  tween(card)
    .run(
      flightSeconds,
      share => {
        Object.assign(card, way(share))
        opacity.value = (255 * (1 - share)) / (1 - sinkingShare)
      },
      'smooth',
    )
    .call(() => card.destroy())
    .start()
}

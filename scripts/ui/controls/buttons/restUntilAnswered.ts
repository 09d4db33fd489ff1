import { GameCore } from '#core/GameCore'
import { app, Button, input, loop, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { keepPicture } from '#ui/windows/keepPicture'
import { QuestionWin } from '#ui/windows/QuestionWin'
import waitingSign from './waitingSign.layout'

/** Nobody sees a sign that goes away at once. */
const signDelaySeconds = 0.5
/** Of the height of what was tapped: how large the sign is, and how far from the edge its middle. */
const signShare = 0.7
const insetShare = 0.42
/** Its picture's own size, and how large it grows on large things. */
const paintedSize = 56
const maxSize = 84

/** How many things each place waits for, and what ends that. */
const resting = new WeakMap<Node, { waits: number; end: () => void }>()

/** A question closes once it is answered: what had led to it waits. */
function causeOf(tapped: Node): Node {
  for (let node: Node | null = tapped; node; node = node.parent) {
    const cause = node.get(QuestionWin)?.cause
    if (cause) return cause
  }
  return tapped
}

/** For scenes: hears that something was asked which can be had only once. */
export function restTapped(): void {
  const { tapped } = input
  if (!tapped) return
  const cause = causeOf(tapped)
  restUntilAnswered(cause)
  if (cause !== tapped) keepPicture()
}

/** It takes no tap until what was asked last is answered, and shows that if it takes a while. */
export function restUntilAnswered(tapped: Node): void {
  WebSocketMgr.instance.whenAnswered(rest(tapped))
}

/** The same until somebody calls the answer. */
export function rest(tapped: Node): () => void {
  const all = resting.get(tapped) ?? { waits: 0, end: beginRest(tapped) }
  resting.set(tapped, all)
  all.waits++
  return () => {
    if (--all.waits > 0) return
    resting.delete(tapped)
    all.end()
  }
}

/** Answers with what ends it. */
function beginRest(tapped: Node): () => void {
  const button = tapped.get(Button)
  if (button) button.rests = true
  const { width, height, anchorX, anchorY } = tapped
  // Beside the words of a wide button.
  const x = width > 2 * height ? height * insetShare - anchorX * width : (0.5 - anchorX) * width
  const y = (0.5 - anchorY) * height
  const place = tapped.toWorld(x, y)
  let sign: Node | null = null
  const show = () => {
    if (sign) return
    // Some buttons go away with the tap: the player still looks there.
    const ground = tapped.shown ? tapped : GameCore.popupLayer?.parent
    if (!ground) return
    sign = Object.assign(waitingSign(), tapped.shown ? { x, y } : ground.toLocal(place.x, place.y))
    sign.scale = Math.min(maxSize, height * signShare) / paintedSize
    ground.addChild(sign)
  }
  const timer = loop.after(signDelaySeconds, show)
  // Whoever taps again meanwhile sees at once what he waits for.
  app.on('early', show)
  return () => {
    timer.stop()
    app.off('early', show)
    if (button) button.rests = false
    if (sign?.alive) sign.destroy()
  }
}

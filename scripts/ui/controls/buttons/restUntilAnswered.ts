import { GameCore } from '#core/GameCore'
import { Button, input, loop, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import waitingSign from './waitingSign.layout'

/** In seconds. Nobody sees a sign that goes away at once. */
const noticeable = 0.5
/** Of the height of what was tapped. */
const share = 0.8
const largest = 56

const resting = new WeakSet<Node>()

/** For scenes: hears that something was asked which can be had only once. */
export function restTapped(): void {
  if (input.tapped) restUntilAnswered(input.tapped)
}

/** What was tapped takes no second tap until what was asked last is answered, and shows it if that takes a while. */
export function restUntilAnswered(tapped: Node): void {
  if (resting.has(tapped)) return
  resting.add(tapped)
  const button = tapped.get(Button)
  if (button) button.rests = true
  const { width, height, anchorX, anchorY } = tapped
  const size = Math.min(largest, height * share)
  // Beside the words of a wide button
  const x = width > 2 * height ? height / 2 - anchorX * width : (0.5 - anchorX) * width
  const y = (0.5 - anchorY) * height
  const place = tapped.toWorld(x, y)
  let sign: Node | null = null
  const show = loop.after(noticeable, () => {
    // A question closes once it is answered: the player still looks there.
    const canvas = GameCore.popupLayer?.parent
    const ground = tapped.shown ? tapped : canvas
    if (!ground) return
    sign = Object.assign(waitingSign(), tapped.shown ? { x, y } : ground.toLocal(place.x, place.y))
    sign.scale = size / largest
    ground.addChild(sign)
  })
  WebSocketMgr.instance.whenAnswered(() => {
    show.stop()
    resting.delete(tapped)
    if (button) button.rests = false
    if (sign?.alive) sign.destroy()
  })
}

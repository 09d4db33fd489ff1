import { GameCore } from '#core/GameCore'
import { Awaited, Blocker, loop, node, RevealWhenPainted } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

/**
 * A window that has closed with a question to the server stays in sight until it is answered, or until the scene is there
 * to which that leads: the page behind it would look as if nothing had been chosen. A battle goes on meanwhile.
 */
export function keepPicture(): void {
  const scene = GameCore.popupLayer?.parent
  if (!scene || GameCore.isInGame) return
  const answer = scene.addChild(node('answer'))
  answer.layer = GameCore.WIN_LAYER
  answer.add(RevealWhenPainted)
  answer.add(Awaited, { isLate: true })
  // What lies behind the picture is not what the player sees.
  answer.add(Blocker)
  answer.hits = () => true
  const end = () => answer.alive && answer.destroy()
  WebSocketMgr.instance.whenAnswered(() => GameCore.isLoadingScene || end())
  // Where no answer comes, or something is more urgent.
  loop.whenSeen(end)
}

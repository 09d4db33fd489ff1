/*
 * Keeps one bubble for a place and uses it again for each line heard. `hear` drops lines from
 * other channels or speakers, puts the bubble on the layer and lets it show the line. The owner
 * must set `layer` before and call `destroy` at the end.
 */
import type { Node, Point } from '#engine'
import type { gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChatBubbleView } from './ChatBubbleView'
import { isSaidHere } from './isSaidHere'

const size = { width: 300, height: 100 }

/** Beside a player's place: what he says at his table or in his team. */
export class PlaceBubble {
  /** Lies above all places. */
  layer: Node | null = null
  private readonly view = createPrefabNode('prefabs/game/chatBubbleView')

  constructor(
    private readonly place: Node,
    private readonly at: Point,
  ) {
    if (this.view) Object.assign(this.view, size)
  }

  /** `userId` has the place; 0 nobody. */
  hear(userId: number, channel: number, line: gamedef.ChatMessage): void {
    const { view, layer, place, at } = this
    const bubble = view?.get(ChatBubbleView)
    if (!view || !bubble) return
    if (!userId || !layer?.alive) {
      bubble.reset()
      return
    }
    if (!isSaidHere(channel) || line.sender?.user_id !== userId) return
    view.active = true
    if (view.parent !== layer) layer.addChild(view)
    // Reckoned anew for each line and in the layer's coordinates, since the bubble is not a child
    // of the place.
    Object.assign(view, layer.pointFrom(place, at.x, at.y))
    bubble.setTableInfoData(line, 0)
  }

  hide(): void {
    this.view?.detach()
  }

  /**
   * For the same reason the bubble does not go with the place.
   */
  destroy(): void {
    this.view?.destroy()
  }
}

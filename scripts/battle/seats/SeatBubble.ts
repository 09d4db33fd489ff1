/*
 * Places a chat bubble beside a hero's seat and hands it the message. The view is created by the
 * first show and kept: hide merely detaches it, so the next show attaches the same one again,
 * while clear destroys it and drops the reference, so that a later show builds another.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { TargetSide } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, view } from '#engine'
import type { gamedef } from '#schema/messages'
import { ChatBubbleView } from '#ui/chat/ChatBubbleView'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { HeroCardComp } from './hero/HeroCardComp'

const bubbleHeight = 80
/** Where stickers of the others play */
const stickerHeight = 70

/** What somebody says, next to his seat. */
export class SeatBubble {
  private view: ChatBubbleView | null = null

  constructor(private readonly card: HeroCardComp) {}

  show(message: gamedef.ChatMessage, parent: Node): void {
    const { node, isLeftDir, roleId } = this.card
    this.view ??= createPrefabNode('prefabs/game/chatBubbleView')?.need(ChatBubbleView) ?? null
    if (!this.view) return
    const bubble = this.view.node
    parent.addChild(bubble)
    // The own seat looks to the edge of the screen, where there is no room.
    const isOnRight = isLeftDir || node.x - bubble.width < -view.width / 2
    // Half a bubble away from the seat: a width of 200 puts it at x + 100 on the right and x - 100
    // on the left.
    bubble.x = node.x + (isOnRight ? bubble.width / 2 : -bubble.width / 2)
    bubble.y = node.y + bubbleHeight
    const isSelf = BattleMgr.isSelf(roleId)
    // Sides are told only for others, and only in 1v1 and 2v2; otherwise 0 goes to the view.
    const showsSide = !isSelf && (TableDataMgr.is1v1 || TableDataMgr.is2v2)
    const side = BattleMgr.isEnemy(roleId) ? TargetSide.enemy : TargetSide.team
    const place = isSelf ? { x: bubble.x, y: bubble.y } : { x: node.x, y: node.y + stickerHeight }
    this.view.setData(message, showsSide ? side : 0, !isOnRight, place)
  }

  hide(): void {
    this.view?.node.detach()
  }

  clear(): void {
    this.view?.node.destroy()
    this.view = null
  }
}

import { BattleMgr } from '#battle/state/BattleMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** The computer plays for the player until he taps the sign. */
export class TrusteeSign {
  private sign: Node | null = null

  set shown(shown: boolean) {
    if (shown) this.sign ??= this.make()
    if (this.sign?.alive) this.sign.active = shown
  }

  private make(): Node | null {
    const sign = BattleMgr.cardMoveNode && createPrefabNode('prefabs/game/trusteeship')
    if (!sign) return null
    sign.on('touch-end', this.onCancelTrustee, this)
    return BattleMgr.cardMoveNode!.addChild(sign)
  }

  private onCancelTrustee(): void {
    WebSocketMgr.instance.ReqNormalPlayerState()
  }
}

import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { Label, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** The computer plays for the player, or the battle waits for him, until he taps the sign. */
export class TrusteeSign {
  private sign: Node | null = null

  set shown(shown: boolean) {
    if (shown) this.sign ??= this.make()
    if (!this.sign?.alive) return
    this.sign.active = shown
    const { battle_entrusted, battle_waits } = words_ch
    const { isStopped } = BattleMgr.clock
    this.sign.child('text')!.need(Label).text = isStopped ? battle_waits : battle_entrusted
    // Nothing else can be done while the battle waits: wherever he taps, it goes on.
    this.sign.hits = isStopped ? () => true : null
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

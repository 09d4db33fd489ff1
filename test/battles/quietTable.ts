import { vi } from 'vitest'
import { tale } from '#battle/playback/tale'
import { BattleTableScene } from '#battle/scenes/BattleTableScene'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { Node, type Timer } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Takes everything, and ends at once what somebody waits for. */
const quiet: never = new Proxy(() => {}, {
  get: (_, key) => (key === Symbol.iterator ? [][Symbol.iterator] : key === Symbol.toPrimitive ? () => 0 : quiet),
  set: () => true,
  apply(_, __, args: unknown[]) {
    for (const done of args) if (typeof done === 'function' && done !== quiet) done()
    return quiet
  },
}) as never

/** With the player's time ends what he was doing. */
function followTime(role: RoleData): void {
  let isCounting = false
  role.on('wait', () => (isCounting = true))
  role.on('waitOver', () => {
    if (isCounting) BattleMgr.endOperate()
    isCounting = false
  })
}

/** The table of a battle without a screen: the model hears everything, and nobody watches. */
export class QuietTable extends BattleTableScene {
  override readonly node = new Node()
  override gameInfo = quiet
  override battleInfo = quiet
  override stackCardArea = quiet
  override operateArea = quiet
  override animate = quiet
  override cardMove = new Node()
  override readonly seatNodes = []

  constructor() {
    super()
    BattleMgr.cardMoveNode = this.cardMove
    // No time passes in which a verdict could be read.
    vi.spyOn(tale, 'conclude').mockImplementation(verdict => verdict(() => {}))
    this.initEvents()
    WebSocketMgr.instance.on(ProtoBufId.LOGICMSG_CNOTIFYROLES, this.takeSeat, this)
  }

  private takeSeat(): void {
    if (BattleMgr.selfRole) followTime(BattleMgr.selfRole)
  }

  override playSpellAnimate(): void {}
  override playDirectLine(): void {}
  override playHurt(): void {}

  override after(_seconds: number, fn: () => void): Timer {
    fn()
    return quiet
  }
}

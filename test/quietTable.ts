import { BattleHandlers } from '#battle/scenes/BattleHandlers'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { SeatTimeBar } from '#battle/state/battleViews'
import { Node, type Timer } from '#engine'
import type { logicmsg } from '#schema/messages'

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
class QuietTimeBar implements SeatTimeBar {
  private isCounting = false

  showCountDown(): void {
    this.isCounting = true
  }

  hide(): void {
    if (this.isCounting) BattleMgr.endOperate()
    this.isCounting = false
  }
}

/** The table of a battle without a screen: the model hears everything, and nobody watches. */
export class QuietTable extends BattleHandlers {
  override readonly node = new Node()
  override gameInfo = quiet
  override battleInfo = quiet
  override stackCardArea = quiet
  override operateArea = quiet
  override animate = quiet
  override cardMove = new Node()

  constructor() {
    super()
    BattleMgr.cardMoveNode = this.cardMove
    this.listen()
  }

  override onNotifyRoles(notice: logicmsg.CNotifyRoles): void {
    super.onNotifyRoles(notice)
    if (BattleMgr.selfRole) BattleMgr.selfRole.timebar = new QuietTimeBar()
  }

  override playSpellAnimate(): void {}

  override after(_seconds: number, fn: () => void): Timer {
    fn()
    return quiet
  }
}

import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { gameconf, type gamedef } from '#schema/messages'
import { UserDataMgr } from './UserDataMgr'

const { GRTWin, GRTLose, GRTDraw } = gameconf.GameResultType
const ends: Record<number, string> = {
  [GRTWin]: words_ch.battleIsWon,
  [GRTLose]: words_ch.battleIsLost,
  [GRTDraw]: words_ch.battleIsDrawn,
}
/** Until the server has told the battle's number. */
const unnumbered = 1n

function endOf({ is_escape, result }: gamedef.UserGameRecord): string {
  return is_escape && result === GRTLose ? words_ch.battleIsForfeited : (ends[result] ?? words_ch.battleIsOver)
}

/** The player's own battle. It may end while he is away: once he is back he reads how. */
class OwnBattle {
  private isRunning = false
  /** Under which the server keeps how it ended; 0 once he has left the table. */
  private number = 0n

  constructor() {
    GameCore.clearsAtLogout({
      clear() {},
      forgetPlayer: () => {
        this.isRunning = false
        this.number = 0n
        GameCore.removeAll(this)
      },
    })
  }

  /** It waits for him when he is logged out. */
  get goesOn(): boolean {
    return this.isRunning
  }

  begin(): void {
    this.isRunning = true
    this.number = unnumbered
    this.keep()
  }

  told(number: bigint): void {
    if (!this.isRunning) return
    this.number = number
    this.keep()
  }

  /** The results come: he may still lose the line before he has seen them. */
  end(): void {
    this.isRunning = false
    this.keep()
  }

  leave(): void {
    this.end()
    this.number = 0n
  }

  /** He may close the page, and come back long after. */
  private keep(): void {
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.battleGoesOn, this.isRunning ? String(this.number) : 0, true)
  }

  /** The player has logged in again, and no battle is shown to him. */
  comeBack(): void {
    const kept = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.battleGoesOn, true)
    const left = this.number || (/^\d+$/.test(kept) ? BigInt(kept) : 0n)
    this.leave()
    if (left) this.tellEnd(left)
  }

  private tellEnd(number: bigint): void {
    const { myGameRecord } = UserDataMgr.instance
    GameCore.removeAll(this)
    if (number === unnumbered) GameCore.tellOnArrival(words_ch.battleIsOver)
    else if (!myGameRecord) GameCore.on(GameCore.NOTIFY_GAMERECORD, () => this.tellEnd(number), this)
    // On another device he may have played since, and knows.
    else if (!myGameRecord.some(({ game_id }) => game_id > number)) {
      const record = myGameRecord.find(({ game_id }) => game_id === number)
      GameCore.tellOnArrival(record ? endOf(record) : words_ch.battleIsBroken)
    }
  }
}

export const ownBattle = new OwnBattle()

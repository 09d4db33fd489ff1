import { GameCore } from '#core/GameCore'
import type { gamedef } from '#schema/messages'

const askAgainAfter = 5

interface Entry {
  /** Missing while the first request is under way. */
  nextTime?: number
  info?: gamedef.UserSimpleInfo | null
}

/** What is known of other players. */
export class UserInfoData {
  private readonly users = new Map<number, Entry>()

  /** Answers whether the caller may ask the server for that player now. */
  reqCheckSimpleInfo(userId: number): boolean {
    const known = this.users.get(userId)
    if (!known) {
      this.users.set(userId, {})
      return true
    }
    return known.nextTime !== undefined && GameCore.serverTimeStamp > known.nextTime
  }

  /** Answers that a broken line has swallowed never come. */
  forgetQuestions(): void {
    for (const [userId, { nextTime }] of this.users) if (nextTime === undefined) this.users.delete(userId)
  }

  /** A refusal does not say whom it means: whoever has no answer yet can be asked for again after a while. */
  refuse(): void {
    for (const entry of this.users.values()) entry.nextTime ??= GameCore.serverTimeStamp + askAgainAfter
  }

  updateUserInfo(userId: number, info: gamedef.UserSimpleInfo | null = null): void {
    this.users.set(userId, { info, nextTime: GameCore.serverTimeStamp + askAgainAfter })
    GameCore.emit(GameCore.NOTIFY_SIMPLE_INFO)
  }

  getUserInfo(userId: number): gamedef.UserSimpleInfo | null | undefined {
    return this.users.get(userId)?.info
  }

  clear(): void {
    this.users.clear()
  }
}

import { errors } from '#server/errors'
import type { Player } from '#server/Player'

/** A cooldown: what each player may do only once in so many seconds. */
export class Cooldown {
  private readonly ends = new WeakMap<Player, number>()

  /** Why the player has to wait, or 0. */
  refusal(player: Player): number {
    return player.server.now < (this.ends.get(player) ?? 0) ? errors.tooOften : 0
  }

  /** Answers when it ends. */
  begin(player: Player, seconds: number): number {
    const end = player.server.now + seconds
    this.ends.set(player, end)
    return end
  }
}

import { gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import type { Account, PlayerState } from './accounts/Account'
import { RequestLimiter } from './connections/limits'
import type { Session } from './connections/Session'
import type { GameServer } from './GameServer'

const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_IN_TABLE, USER_GAME_STATUS_OFFLINE } = gamedef.UserGameStatus

/** A player whom the server knows, online or not. */
export class Player {
  session: Session | null = null
  readonly limiter = new RequestLimiter()
  /** What is played or searched for. */
  mode_id = 0
  private occupation = USER_GAME_STATUS_FREE

  constructor(
    readonly server: GameServer,
    readonly account: Account,
  ) {}

  get id(): number {
    return this.account.user_id
  }

  get state(): PlayerState {
    return this.account.state
  }

  get isOnline(): boolean {
    return this.session !== null
  }

  /** Where friends see the player. */
  get status(): gamedef.UserGameStatus {
    return this.isOnline ? this.occupation : USER_GAME_STATUS_OFFLINE
  }

  /** In a room or in a battle. */
  get isBusy(): boolean {
    return this.occupation >= USER_GAME_STATUS_IN_TABLE
  }

  /** The player starts to do something, or is free again. */
  turnTo(occupation = USER_GAME_STATUS_FREE, mode_id = 0): void {
    this.occupation = occupation
    this.mode_id = mode_id
  }

  /**
   * Tells of something that the server keeps: it is written down before anybody hears of it. A player who is away hears
   * it at the next login.
   */
  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>): void {
    this.server.store.save(this.account)
    this.show(type, message)
  }

  /** Tells of something that passes: talk, rooms, the moves of a battle. */
  show<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>> = {} as Init<T>): void {
    if (this.session?.synced) this.session.tell(type, message)
  }
}

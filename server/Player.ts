import type { Init, Message, MessageType } from '#schema/messages'
import type { Account, PlayerState } from './Account'
import type { GameServer } from './GameServer'
import type { Session } from './Session'

/** A player whom the server knows, online or not. */
export class Player {
  session: Session | null = null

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

  /** Nothing happens for a player who is away: the next login tells the state as it is then. */
  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>): void {
    if (this.session?.synced) this.session.tell(type, message)
  }
}

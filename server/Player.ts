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

  /** Whatever is told has changed, so it is saved too. A player who is away hears it at the next login. */
  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>): void {
    this.server.store.changed(this.account)
    if (this.session?.synced) this.session.tell(type, message)
  }
}

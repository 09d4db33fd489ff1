import { cmsg } from '#schema/messages'
import type { Session } from './Session'

/** Ends a player's connection for a reason that the client shows. */
export function logOut(session: Session, error_code: number): void {
  session.tell(cmsg.CRespLogout, { error_code })
  session.isLoggedOut = true
  session.close()
}

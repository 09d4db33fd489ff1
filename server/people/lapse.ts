import { cmsg } from '#schema/messages'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import type { Person } from './people'

/** An answer may be on its way when the time is up. */
const graceSeconds = 1

/** Whoever invited somebody hears when he lets the time pass or refuses. Both look the same. */
export function tellLapse(player: Player, { user_id, nickname }: Person, isOpen: () => boolean): void {
  const seconds = (rows('global_conf', 'GlobalConf')[0]?.InviteCD ?? 10) + graceSeconds
  player.server.later(seconds * 1000, () => {
    if (isOpen()) player.show(cmsg.CRespTeamSendInvite, { dest_user_id: user_id, is_lapsed: true, nickname })
  })
}

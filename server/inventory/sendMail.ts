/*
 * Stores a mail in the state and tells the player its id.
 */
import { cmsg, gamedef, type Init } from '#schema/messages'
import { inDays } from '#server/dates'
import type { Player } from '#server/Player'

const mailDays = 30

export function sendMail(player: Player, mail: Init<gamedef.Mail>): void {
  const { state, server } = player
  const mail_id = ++state.lastNumber
  // The given mail may replace the defaults before it, but not the id after it.
  state.mails[mail_id] = new gamedef.Mail({
    mail_type: gamedef.MailType.MAIL_TYPE_SYS,
    send_time: server.now,
    expire_time: inDays(server.now, mailDays),
    ...mail,
    mail_id,
  })
  player.tell(cmsg.CNotifyMailNew, { ntf_type: cmsg.CNotifyMailNew.NtfType.SERVER, mail_id })
}

import { gamedef } from '#schema/messages'

const { MAIL_TYPE_NONE, MAIL_TYPE_SYS, MAIL_TYPE_USER, MAIL_TYPE_GUILD } = gamedef.MailType

/** A tab lists the mails of the type that it is named after. */
export const MailTabType = {
  MAIL_TYPE_NONE,
  MAIL_TYPE_SYS,
  MAIL_TYPE_USER,
  MAIL_TYPE_GUILD,
  MAIL_TYPE_WRITE: 999_999,
} as const

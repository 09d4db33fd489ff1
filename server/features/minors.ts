import { UserConfMgr } from '#common/tables/UserConfMgr'
import { isIdentityNumber } from '#common/texts/identityNumber'
import type { Account } from '#server/accounts/Account'
import { logOut } from '#server/connections/logOut'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { isHoliday } from '#server/holidays'
import { tellUser } from '#server/inventory/growth'

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** As eight digits, of whoever has registered his real name; otherwise 0. */
    birthday: number
  }
}

const maxAge = 130
/** They play on the evenings of these days, and of holidays, in the hour that begins then. */
const weekend = [5, 6, 0]
const playingHour = 20

/** Eight digits of the long identity numbers, six of the old short ones. 0 in what is no such number. */
export function birthdayIn(id_num: string): number {
  if (!isIdentityNumber(id_num)) return 0
  return Number(id_num.length === 15 ? `19${id_num.slice(6, 12)}` : id_num.slice(6, 14))
}

/** 0 for no age. */
export function ageOf(birthday: number, now: number): number {
  const today = new Date(now * 1000)
  const date = today.getFullYear() * 10_000 + (today.getMonth() + 1) * 100 + today.getDate()
  const age = Math.floor((date - birthday) / 10_000)
  return age > 0 && age <= maxAge ? age : 0
}

/** Whether the law keeps the owner of the account from playing now. */
export function hasToRest({ state: { birthday } }: Account, now: number): boolean {
  if (!birthday || ageOf(birthday, now) >= UserConfMgr.ADULT_AGE) return false
  const date = new Date(now * 1000)
  return date.getHours() !== playingHour || !(weekend.includes(date.getDay()) || isHoliday(date))
}

/** Who has registered as a minor plays at certain hours only, and grows older. */
export default {
  state: () => ({ birthday: 0 }),
  dailyReset(player) {
    const { user, birthday } = player.state
    const age = ageOf(birthday, player.server.now)
    if (!age || age === user.age) return
    user.age = age
    tellUser(player)
  },
  tickFor({ account, server, session }) {
    if (session && !session.isLoggedOut && hasToRest(account, server.now)) logOut(session, errors.minorSentOut)
  },
} satisfies Feature

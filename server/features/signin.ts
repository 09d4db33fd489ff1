/*
 * Rewards each signed day of a month, and certain counts of them with chests. The daily reset
 * opens a new month when one has begun, mails the chests left over from the old one, and then ends
 * a broken streak. Requests sign the next day, make up for a missed one at a price, or claim a
 * chest. They work on sign_data, which startMonth replaces and which must exist by then. Days are
 * numbered by signatures, not by the calendar.
 */
import type { ItemPair } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { isFromWrongClock, today } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { diamondId, firstItemOfType, goldId, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { withBonus } from '#server/inventory/privileges'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    signIn: gamedef.UserSignInData
    /**
     * Year and month without padding, such as "2026-3"; empty until the first month is opened.
     */
    signInMonth: string
  }
}

const { SIGN_IN_TYPE_SIGN, SIGN_IN_TYPE_MAKE_UP } = gamedef.SignInType
const { ItemChangeReason } = gamedef
const signedBefore = 3

const monthOf = (now: number) => {
  // The server counts in seconds and Date in milliseconds; getMonth starts at 0.
  const date = new Date(now * 1000)
  return { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() }
}

const ticketOf = (type: gameconf.ItemType) => firstItemOfType(type)?.Id ?? diamondId

/** What the nth signed day of a month brings: always more than the card costs with which a missed one is made up for. */
export function rewardOf(day: number): ItemPair[] {
  // Sevens are tested before threes, so day 21 brings the hero ticket and the diamonds. Of the
  // remaining days, day 1 brings 1100 gold and day 31 brings 4100.
  if (day % 7 === 0)
    return [
      { Id: ticketOf(gameconf.ItemType.ITHeroTicket), Count: 1 },
      { Id: diamondId, Count: 100 },
    ]
  return day % 3 === 0
    ? [{ Id: ticketOf(gameconf.ItemType.ITBuildCardTicket), Count: 1 }]
    : [{ Id: goldId, Count: 1000 + day * 100 }]
}

/** The chests for so many signed days. */
const chests = () => rows('global_conf', 'GlobalConf')[0]?.TotalSignInReward ?? []

/** Chests that were earned and not taken in their month come by mail. */
function sendForgotten(player: Player): void {
  const { signInMonth, signIn } = player.state
  const { day_sign_in_datas = {}, sign_in_count_rewards = {} } = signIn.sign_data ?? {}
  const signed = Object.keys(day_sign_in_datas).length
  // With 9 days signed and the chest for 4 taken, this leaves the other chests for up to 9 days.
  const items = chests()
    .filter(({ SignInCount }) => SignInCount <= signed && !sign_in_count_rewards[SignInCount])
    .map(({ ItemId, ItemCount }) => ({ Id: ItemId, Count: ItemCount }))
  if (!items.length) return
  // The letter names the month that is over, since the clock already shows the next one.
  const month = signInMonth.split('-')[1]
  const content = `您在${month}月签到${signed}天，未领取的累计签到奖励随信附上。`
  sendMail(player, { subject: '未领取的签到奖励', content, items })
}

function startMonth(player: Player): void {
  const { state, server } = player
  const { year, month } = monthOf(server.now)
  if (state.signInMonth === `${year}-${month}`) return
  // The leftovers must be mailed while signInMonth and sign_data still belong to the old month.
  sendForgotten(player)
  state.signInMonth = `${year}-${month}`
  // The last signature's time outlives the month, so that a streak can run from the 31st into the
  // 1st and a day cannot be signed twice.
  const sign_data = new gamedef.MonthSignInData({ last_sign_time: state.signIn.sign_data?.last_sign_time })
  state.signIn.sign_data = sign_data
  player.tell(cmsg.CNotifyUpdateMonthSignInData, { data: sign_data })
}

/** Whoever has let a day pass begins to count anew, and sees it before he signs. */
function endStreak(player: Player): void {
  const { signIn } = player.state
  const LastSignTime = signIn.sign_data!.last_sign_time
  // One second before today's start lies in yesterday, and today() turns that into yesterday's
  // start, however long the day was.
  const yesterday = today(today(player.server.now) - 1)
  // Without a last signature the streak stays as it is, which keeps the one that fillTestAccount
  // sets. A signature at any hour of yesterday keeps it too.
  if (!LastSignTime || LastSignTime >= yesterday) return
  signIn.consecutive_sign_in_days = 0
  player.tell(cmsg.CNotifyUpdateDaySignInData, { LastSignTime, consecutive_sign_in_days: 0 })
}

/** Some days are signed already, so that the calendar and its count rewards have something to show. */
function fillTestAccount({ state: { signIn }, server }: Player): void {
  // On the 1st nothing is signed in advance, on the 3rd two days are, and from the 4th on three.
  // last_sign_time stays untouched, so today can still be signed.
  const count = Math.min(signedBefore, monthOf(server.now).day - 1)
  for (let day = 1; day <= count; day++) {
    signIn.sign_data!.day_sign_in_datas[day] = new gamedef.DaySignInData({ day })
  }
  signIn.consecutive_sign_in_days = count
}

function sign(player: Player, day: number, sign_type: gamedef.SignInType): number {
  const { state, server } = player
  const data = state.signIn.sign_data!
  const days = Object.values(data.day_sign_in_datas)
  const isSignedToday = data.last_sign_time >= today(server.now)
  // Days are signed without gaps: after three signatures only day 4 is accepted, whatever the
  // date.
  if (day !== days.length + 1) return errors.badRequest
  if (sign_type === SIGN_IN_TYPE_SIGN) {
    if (isSignedToday) return errors.alreadySigned
    state.signIn.consecutive_sign_in_days++
    data.last_sign_time = server.now
  } else {
    // Making up comes after today's own signature and cannot run ahead of the calendar: on the
    // 10th, day 10 is the last that can be reached.
    if (!isSignedToday || day > monthOf(server.now).day) return errors.notReached
    const costs = rows('global_conf', 'GlobalConf')[0]?.MakeUpSignInReq ?? []
    const madeUp = days.filter(each => each.sign_type === SIGN_IN_TYPE_MAKE_UP).length
    // The price depends on how many days were made up for this month. If the table ends at
    // SignInDay 3, the fifth costs as much as the third; without a table it is free.
    const { ItemId = 0, ItemCount = 0 } = costs.find(each => each.SignInDay === madeUp + 1) ?? costs.at(-1) ?? {}
    const error = ItemCount ? take(player, [{ Id: ItemId, Count: ItemCount }]) : 0
    // Nothing has been recorded yet, so a player who cannot pay keeps his calendar as it was.
    // Making up leaves the streak and last_sign_time alone.
    if (error) return error
  }
  const signed = (data.day_sign_in_datas[day] = new gamedef.DaySignInData({ day, sign_type }))
  player.tell(cmsg.CNotifyUpdateDaySignInData, {
    LastSignTime: data.last_sign_time,
    consecutive_sign_in_days: state.signIn.consecutive_sign_in_days,
    data: signed,
  })
  const reward = rewardOf(day).map(({ Id, Count }) => ({ Id, Count: withBonus(player, 'SignInBonus', Count) }))
  give(player, reward, ItemChangeReason.ICR_SIGN_IN)
  return 0
}

export default {
  state: () => ({ signIn: new gamedef.UserSignInData({ sign_data: {} }), signInMonth: '' }),
  prepare({ state: { signIn }, server }) {
    const { sign_data } = signIn
    // A last signature ahead of the clock would count as signed today until the clock had passed
    // it.
    if (sign_data && isFromWrongClock(sign_data.last_sign_time, server.now)) sign_data.last_sign_time = 0
  },
  dailyReset(player) {
    startMonth(player)
    endStreak(player)
  },
  fillTestAccount,
  data: ({ state }) => ({ data_types: [gamedef.UserDataType.UDTSignIn], sign_data: state.signIn }),
  requests: {
    CReqSignInList({ server }) {
      const { year, month } = monthOf(server.now)
      // Day 0 of the following month is the last day of this one: for April, new Date(2026, 4, 0)
      // is the 30th.
      const days = new Date(year, month, 0).getDate()
      const datas = Array.from({ length: days }, (_, i) => {
        // The calendar shows the plain rewards; the player's bonus is added only in sign.
        const Reward = rewardOf(i + 1)
        return { Day: i + 1, Reward, show_item_icon_id: Reward[0]!.Id }
      })
      return { month, datas }
    },
    CReqSignIn: (player, { day, sign_in_type }) => sign(player, day, sign_in_type),
    CReqSignInCountReward(player, { sign_in_count }) {
      const data = player.state.signIn.sign_data!
      const packs = chests()
        .filter(each => each.SignInCount === sign_in_count)
        .map(({ ItemId, ItemCount }) => ({ Id: ItemId, Count: ItemCount }))
      // A count for which there is no chest ends here as well.
      if (!packs.length || Object.keys(data.day_sign_in_datas).length < sign_in_count) return errors.notReached
      if (data.sign_in_count_rewards[sign_in_count]) return errors.rewardTaken
      // The time marks the chest as taken, both for a second claim and for sendForgotten.
      data.sign_in_count_rewards[sign_in_count] = player.server.now
      player.tell(cmsg.CNotifyUpdateSignInCountReward, { sign_in_count })
      give(player, packs, ItemChangeReason.ICR_TOTAL_SIGN_IN)
    },
  },
} satisfies Feature

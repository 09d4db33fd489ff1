// The calendar of a month in which the player missed some days.
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { SigninWin } from '#features/signin/window/SigninWin'
import signinWin from '#features/signin/window/signinWin.layout'
import { cmsg, gamedef } from '#schema/messages'
import { page } from '../../page'

/**
 * Days 1 to 12 are signed without a gap.
 */
const signed = 12
/** What the days of a week bring; the seventh is a gift of several things. */
const rewards = [
  [100099, 800],
  [10017, 2],
  [4222229, 20],
  [100088, 30],
  [4444449, 15],
  [10039, 1],
  [4777779, 1],
] as const

function calendar(): cmsg.CRespSignInList {
  // There are always 31 days, whatever the month. The week's rewards repeat by `i % 7`, so day 8
  // brings the same as day 1, and days 7, 14, 21 and 28 bring a second item as well.
  const datas = Array.from({ length: 31 }, (_, i) => {
    const [Id, Count] = rewards[i % 7]!
    const Reward =
      i % 7 < 6
        ? [{ Id, Count }]
        : [
            { Id, Count },
            { Id: 100088, Count: 100 },
          ]
    return { Day: i + 1, Reward, show_item_icon_id: Id }
  })
  // `getMonth` counts from 0, so January needs the 1 added.
  return new cmsg.CRespSignInList({ month: GameCore.serverDate.getMonth() + 1, datas })
}

function signin(isSignedToday: boolean): Node {
  const { signinData } = UserDataMgr
  const days = Array.from({ length: signed }, (_, i) => [i + 1, { day: i + 1 }])
  signinData.consecutive_sign_in_days = 9
  // A last sign time of 1 lies far in the past, so today still counts as unsigned; the current
  // time makes it signed.
  signinData.signData = new gamedef.MonthSignInData({
    last_sign_time: isSignedToday ? GameCore.serverTimeStamp : 1,
    day_sign_in_datas: Object.fromEntries(days),
    sign_in_count_rewards: { 4: 1, 8: 1 },
  })
  const window = signinWin()
  const ground = sprite('ground', { picture: 'popup/bg_lobby', w: 2000, h: 900 })
  const screen = node('page', { w: 1600, h: 900 }, ground, window)
  window.need(SigninWin).show()
  // The answer of the server is handed in directly, after `show`, so the window gets its calendar
  // without a request.
  window.need(SigninWin).onSigninListResp(calendar())
  return screen
}

export default [page('signin', () => signin(false)), page('signin_missed', () => signin(true))]

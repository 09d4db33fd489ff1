/*
 * Checks the month's sign-ins by logging a player in with chosen data and a set clock. The data
 * reaches signinData through the login or a message of the server, and the tests read its getters
 * and the red dot. The tables are set anew before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { clock, hearWarning, logIn, newDevice } from '#test/players/player'

const { SIGN_IN_TYPE_MAKE_UP } = gamedef.SignInType

beforeEach(async () => {
  // The count 4 appears twice because one count can bring several items. Making up for day n costs
  // n, so a price can be told by its number.
  await newDevice({
    TotalSignInReward: [4, 4, 8, 12].map(SignInCount => ({ SignInCount, ItemId: 1, ItemCount: 1 })),
    MakeUpSignInReq: [1, 2, 3, 4, 5].map(SignInDay => ({ SignInDay, ItemCount: SignInDay })),
  })
  hearServer()
})

const { signinData } = UserDataMgr
/**
 * Days 1 and 2 are made up for and the others are ordinary: days(3) gives a buqianCount of 2.
 */
const days = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, i) => [i + 1, { day: i + 1, sign_type: i < 2 ? 1 : 0 }]))

test.each([
  ['the same day', '2026-01-31 08:00', '2026-01-31 23:59', false],
  ['the next day', '2026-01-30 23:59', '2026-01-31 00:00', true],
  ['the next month', '2026-01-31 08:00', '2026-02-01 08:00', true],
  ['the first time ever', null, '2026-02-01 08:00', true],
])('signing in on %s', (_, last, now, allowed) => {
  // clock also sets the time it returns, so the present moment has to be set after it.
  const last_sign_time = last ? clock(last) : 0
  clock(now)
  logIn({ sign_data: { sign_data: { last_sign_time } } })
  expect(signinData.canSigninToday).toBe(allowed)
})

test('extra rewards keep the red dot on until each is claimed', () => {
  // The clock stays at the last sign-in, so signing in cannot light the dot. With 8 days signed,
  // the rewards for 4 and 8 are due and the one for 12 is not.
  const last_sign_time = clock('2026-01-20 08:00')
  logIn({ sign_data: { sign_data: { last_sign_time, day_sign_in_datas: days(8) } } })
  const dot = () => UserDataMgr.instance.userDataNeedwarning(WarningEvent.signin)
  expect(dot()).toBe(true)
  signinData.updateSigninCountreward(4)
  expect(dot()).toBe(true)
  signinData.updateSigninCountreward(8)
  expect(dot()).toBe(false)
})

test('a new month begins while the player is there', () => {
  const last_sign_time = clock('2026-01-31 08:00')
  logIn({ sign_data: { sign_data: { last_sign_time, day_sign_in_datas: days(12) } } })
  const seen = hearWarning(WarningEvent.signin)
  clock('2026-02-01 00:00')
  // The new month brings no signed days, so the count falls to 0, and one message must raise just
  // one warning.
  GameSocket.last.tell(ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA, { data: { last_sign_time } })
  expect([signinData.signedCount, signinData.canSigninToday, seen.length]).toEqual([0, true, 1])
})

test('the next day made up for costs what its number says, the last price from there on', () => {
  logIn({ sign_data: { sign_data: { day_sign_in_datas: days(3) } } })
  expect(signinData.buqianCount).toBe(2)
  signinData.updateDaySignData(new gamedef.DaySignInData({ day: 9, sign_type: SIGN_IN_TYPE_MAKE_UP }))
  expect([signinData.buqianCount, signinData.signedCount]).toEqual([3, 4])
  // Below the last row the price is that of done + 1: after 2 it is row 3. From 4 on the fifth row
  // stays in force.
  expect([0, 2, 4, 9].map(done => signinData.getBuqianReqData(done)?.SignInDay)).toEqual([1, 3, 5, 5])
})

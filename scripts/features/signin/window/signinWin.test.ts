/*
 * Plays the sign-in window against a lobby with a test server. Each test calls show, which sets
 * the clock, starts a player with a given past, opens the window and answers with a calendar of 31
 * days. The tests then tap or let the server speak, and compare the requests that were sent. Time
 * stands under the tests' control, so redraws and waits need world.advance before their effects
 * can be seen.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { StartOptions } from '#test/harness'
import { clock } from '#test/players/player'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { SigninWin } from './SigninWin'

/**
 * Has to be the ItemId that a second make-up costs: MakeUp signs only when the notice names the
 * card it ordered.
 */
const card = 4_888_889
const { SIGN_IN_TYPE_SIGN: sign, SIGN_IN_TYPE_MAKE_UP: makeUp } = gamedef.SignInType
/**
 * Each seventh day is a gift: rewards(7) holds two things, rewards(8) only one.
 */
const rewards = (Day: number) =>
  [{ Id: 100099, Count: 100 }, ...(Day % 7 ? [] : [{ Id: 10017, Count: 2 }])].slice(0, Day % 7 ? 1 : 2)

interface Past {
  now?: string
  /** Of the server. */
  month?: number
  last?: string
  signed?: number
  madeUp?: number
  diamonds?: number
}

async function show(
  { now = '2026-03-10 12:00', month, last, signed = 6, madeUp = 0, diamonds = 0 }: Past,
  device?: StartOptions,
) {
  // clock sets the time as well as returning it, so the last visit is worked out before the clock
  // goes to now.
  const last_sign_time = last ? clock(last) : 0
  clock(now)
  // Days are numbered from 1 without gaps, the made-up ones first: signed 7 with madeUp 1 gives
  // day 1 as made up and days 2 to 7 as signed.
  const days = Array.from({ length: signed }, (_, i) => [i + 1, { day: i + 1, sign_type: i < madeUp ? makeUp : sign }])
  const player = {
    user: { level: 20, guide_step: 9999, currency: [0, diamonds, 0] },
    sign_data: { sign_data: { last_sign_time, day_sign_in_datas: Object.fromEntries(days) } },
  }
  const { world, server } = await startLobby(player, device)
  // Set once more, so that the window opens at now whatever time the start of the lobby took.
  clock(now)
  WinMgr.clear()
  WinMgr.showWin(WinMgr.SIGNIN)
  const datas = Array.from({ length: 31 }, (_, i) => ({ Day: i + 1, Reward: rewards(i + 1), show_item_icon_id: 10017 }))
  // Without a month of its own the server agrees with the clock. Another value plays a device
  // whose clock differs from the server's.
  server.tell(ProtoBufId.CMSG_CRESPSIGNINLIST, { month: month ?? new Date(now).getMonth() + 1, datas })
  world.advance(1)
  const sent = (name: string) => server.sent.filter(each => each.name === name).map(({ message }) => message)
  return { world, server, sent }
}

// The count of signed days decides, not the date. With 6 signed the next is day 7; with 7 signed
// and today's visit done, day 8 is missed, since 7 is less than 10; with 10 there is nothing left
// to catch up.
test.each([
  { what: 'the next day, not the date', last: '2026-03-09 20:00', signed: 6, button: words_ch.signin_signable, day: 7 },
  { what: 'a missed day, after today', last: '2026-03-10 08:00', signed: 7, button: words_ch.signin_missed, day: 0 },
  { what: 'nothing more', last: '2026-03-10 08:00', signed: 10, button: words_ch.signin_signed, day: 0 },
  {
    what: 'the same date of the last month',
    last: '2026-02-10 08:00',
    signed: 0,
    button: words_ch.signin_signable,
    day: 1,
  },
])('on the 10th the player signs $what', async ({ last, signed, button, day }) => {
  const { world, sent } = await show({ last, signed })
  expect(world.texts('sign')).toContain(button)
  // Day 0 marks the cases where only the button's text is checked.
  if (!day) return
  world.tap('signinWin/sign')
  expect(sent('CReqSignIn')).toMatchObject([{ day, sign_in_type: sign }])
})

test('on phones a day with several things is signed also where the finger stays for a moment', async () => {
  const { world, sent } = await show({ last: '2026-03-09 20:00' }, { touch: true })
  // The window adds the due day's node last, to draw it over its neighbours, so the last child is
  // the day to sign.
  const due = WinMgr.getWin<SigninWin>(WinMgr.SIGNIN)!.signItemContainer.children.at(-1)!
  // A drag by nothing for 0.2 seconds is a finger that rests. Day 7 is a gift, and its tile must
  // not keep the touch for itself.
  world.drag(due.getDeep(ItemComp)!.node, 0, 0, 0.2)
  expect(sent('CReqSignIn')).toMatchObject([{ day: 7, sign_in_type: sign }])
})

test.each([
  { what: 'the first is free', madeUp: 0, diamonds: 0, asks: words_ch.buqian_free_confirm_desc },
  {
    what: 'the next takes a card that is bought',
    madeUp: 1,
    diamonds: 500,
    asks: '补签需要消耗钻石x100，确定补签吗？',
  },
  {
    what: 'who cannot buy one is led to the diamonds',
    madeUp: 1,
    diamonds: 50,
    asks: '您的钻石不足，是否前往充值界面？',
  },
])('making up: $what', async ({ madeUp, diamonds, asks }) => {
  // Today is signed and 7 days are done by the 10th, so the button leads to making up for day 8. A
  // card costs 100 diamonds: 500 are enough, 50 are not.
  const { world, server, sent } = await show({ last: '2026-03-10 08:00', signed: 7, madeUp, diamonds })
  world.tap('signinWin/sign')
  world.advance(0.5)
  expect(world.texts('confirmWin')).toContain(asks)
  if (diamonds === 50) return
  world.tap('confirmWin/ok')
  world.advance(0.5)
  if (madeUp) {
    // Agreeing to the purchase must not sign yet; the request waits for the notice that the card
    // came.
    expect(sent('CReqSignIn')).toEqual([])
    expect(sent('CReqBuyShopItem')).toMatchObject([{ shop_id: 28, count: 1, buy_param: 1 }])
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { buy_param: 1, get_items: [{ Id: card, Count: 1 }] })
  }
  expect(sent('CReqSignIn')).toMatchObject([{ day: 8, sign_in_type: makeUp }])
})

test('chests open by signed days', async () => {
  // Ten signed days reach the chest for 4, which is claimed, but not the one for 12, whose tap
  // opens the list of its contents.
  const { world, sent } = await show({ last: '2026-03-10 08:00', signed: 10 })
  world.tap('chests/count4')
  expect(sent('CReqSignInCountReward')).toMatchObject([{ sign_in_count: 4 }])
  world.tap('chests/count12')
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.ITEMPACK)).toBe(true)
})

test('a device whose clock is ahead asks once, and again when the month has begun', async () => {
  // The clock says April and the server answers with March. The window must accept that answer, or
  // each redraw would ask again.
  const { world, server, sent } = await show({ now: '2026-04-01 00:00:01', month: 3, last: '2026-03-31 08:00' })
  expect([sent('CReqSignInList').length, world.find('signinWin/sign') !== null]).toEqual([1, true])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA, { data: { last_sign_time: 1 } })
  world.advance(0.2)
  // The window noted April for its first answer, so the month alone would not make it ask. It asks
  // because the notice left no valid current month.
  expect(sent('CReqSignInList')).toHaveLength(2)
})

test('a calendar that the server refuses is asked for again after a while', async () => {
  const { world, server, sent } = await show({})
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA, { data: {} })
  // Lets a pending redraw happen first, then counts the requests so far.
  const asks = () => {
    world.advance(0.1)
    return sent('CReqSignInList').length
  }
  const first = asks()
  // An answer without a month counts as a refusal. The window then waits 3 seconds, so the 0.1 of
  // the next count brings no new request.
  server.tell(ProtoBufId.CMSG_CRESPSIGNINLIST, { error_code: 1000 })
  expect(asks()).toBe(first)
  world.advance(3)
  expect(asks()).toBe(first + 1)
})

test('a month that begins while the window is open brings its own calendar', async () => {
  const { world, server, sent } = await show({ now: '2026-03-31 23:59', last: '2026-03-31 08:00', signed: 20 })
  // The calendar at hand and its answer both belong to March now, so the next redraw treats it as
  // missing and asks for April's.
  clock('2026-04-01 00:00:01')
  const asked = sent('CReqSignInList').length
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA, { data: { last_sign_time: 1 } })
  world.advance(0.2)
  expect(sent('CReqSignInList')).toHaveLength(asked + 1)
  expect(world.texts('sign')).toContain(words_ch.signin_signable)
  // The text already speaks of the new day, but without a calendar there is no cell to sign, so
  // the button is off until the answer comes.
  expect(() => world.tap('signinWin/sign')).toThrow('off')
  server.tell(ProtoBufId.CMSG_CRESPSIGNINLIST, { month: 4, datas: [{ Day: 1, Reward: rewards(1) }] })
  world.advance(0.2)
  world.tap('signinWin/sign')
  expect(sent('CReqSignIn')).toMatchObject([{ day: 1, sign_in_type: sign }])
})

/*
 * Plays the monthly sign-in through a test server and a connected client, with the server's time
 * held in now. Two tests move now across days and months and poll until the server has caught up.
 * The last one sends no request of its own and weighs the rewards against the shop's prices.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { RunningServer } from '#server/index'
import { diamondId } from '#server/inventory/bag'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { rewardOf } from './signin'

let now = 0
let server: RunningServer
let client: TestClient

beforeEach(async () => {
  now = +new Date('2026-03-30T12:00:00')
  server = await startTestServer({ clock: () => now, pace: 0.02, seed: 1 })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

test('chests for signed days that nobody opened come by mail when the month ends', async () => {
  const { state } = server.game.online[0]!
  const { sign_data } = state.signIn
  // Nine signed days earn the chests for up to nine. The one for four is claimed next, so only
  // what remains may come by mail.
  for (let day = 1; day <= 9; day++) sign_data!.day_sign_in_datas[day] = new gamedef.DaySignInData({ day })
  await client.ask(cmsg.CReqSignInCountReward, cmsg.CRespSignInCountReward, { sign_in_count: 4 })
  const letters = () =>
    Object.values(state.mails)
      .filter(({ subject }) => subject === '未领取的签到奖励')
      .map(({ items }) => items)
  now = +new Date('2026-04-01T00:00:05')
  await expect.poll(letters).toEqual([[{ Id: 4_666_669, Count: 1 }]])
  expect(state.signIn.sign_data!.sign_in_count_rewards).toEqual({})
})

test('who has let a day pass sees no streak that his next signature would end', async () => {
  const { state } = server.game.online[0]!
  const streak = () => state.signIn.consecutive_sign_in_days
  const sign = async (day: number) =>
    (await client.ask(cmsg.CReqSignIn, cmsg.CRespSignIn, { day, sign_in_type: 0 })).error_code
  const until = async (time: string) => {
    // Notices from earlier days are dropped before the clock moves, so that the next one read
    // belongs to the new day.
    await client.forget(cmsg.CNotifyUpdateDaySignInData)
    now = +new Date(time)
    await expect.poll(() => state.day).toBe(+new Date(`${time.split('T')[0]}T00:00`) / 1000)
  }
  await until('2026-04-01T12:00')
  const before = streak()
  expect(await sign(1)).toBe(0)
  await until('2026-04-02T12:00')
  expect(await sign(2)).toBe(0)
  expect(streak()).toBe(before + 2)
  // The last signature was on the 2nd and the 3rd went by without one, so the streak is over on
  // the 4th.
  await until('2026-04-04T12:00')
  expect(await client.next(cmsg.CNotifyUpdateDaySignInData)).toMatchObject({ consecutive_sign_in_days: 0 })
  // Days are numbered by signatures, so the 4th of April signs number 3.
  expect(await sign(3)).toBe(0)
  expect(streak()).toBe(1)
})

test('a day that is made up for brings more than its card costs', () => {
  const goods = rows('shop', 'ShopItemConf')
  const card = goods.find(each => each.Id === rows('global_conf', 'GlobalConf')[0]!.MakeUpSignInShopItem)!
  const priceOf = (id: number) => {
    if (id === diamondId) return 1
    const { Price, ItemPack } = goods.find(
      each => each.CurrencyType === gameconf.CurrencyType.CURTDiamond && each.ItemPack?.[0]?.Id === id,
    )!
    // The price is for the whole pack: 300 diamonds for 10 pieces make 30 each.
    return Price! / ItemPack![0]!.Count
  }
  const worthOf = (day: number) => rewardOf(day).reduce((sum, { Id, Count }) => sum + Count * priceOf(Id), 0)
  const days = Array.from({ length: 31 }, (_, i) => i + 1)
  expect(days.filter(day => worthOf(day) <= card.Price!)).toEqual([])
})

/*
 * Runs the week card through the real shop window against a test server, with the clock set by
 * hand. begin logs in with a given card and opens the page; the tests then compare texts, dots and
 * sent requests. Time moves by writing serverTimeStamp and emitting the tick, so day changes and
 * expiry come at exact seconds.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import type { gamedef, Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const noon = clock('2026-01-05 12:00:00')
/**
 * Half a day before noon, the start of the day on which the tests begin.
 */
const midnight = noon - daySeconds / 2

async function begin(week_card: Init<gamedef.WeekCard> = {}) {
  // Set again for each start, since some tests move the server time on.
  clock('2026-01-05 12:00:00')
  const begun = await startLobby({ user: { age: 30 }, week_card })
  WinMgr.clear()
  // The 3 opens the page with the cards, whose dot is looked up as tab_3/warning below.
  WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, 3)
  begun.world.advance(0.5)
  return begun
}

/** Of the last second of so many days from today on. */
const lasts = (days: number) => midnight + (days + 1) * daySeconds - 1

// The rows with 4 and 3 days left stand on either side of the renewal limit: at 4 the claimed card
// turns the button off, at 3 it can be bought again. The last row was claimed one second before
// midnight, so today's reward is still open, and claiming goes before renewing.
test.each([
  { card: {}, label: '￥7', time: '有效期：7天', does: 'buys' },
  {
    card: { active_time: 1, expire_time: lasts(6), last_get_reward_time: noon },
    label: words_ch.btn_buy2,
    time: '权益剩余：6天',
    does: null,
  },
  {
    card: { active_time: 1, expire_time: lasts(4), last_get_reward_time: noon },
    label: words_ch.btn_buy2,
    time: '权益剩余：4天',
    does: null,
  },
  {
    card: { active_time: 1, expire_time: lasts(3), last_get_reward_time: noon },
    label: words_ch.btn_buy1,
    time: '权益剩余：3天',
    does: 'buys',
  },
  {
    card: { active_time: 1, expire_time: lasts(3), last_get_reward_time: midnight - 1 },
    label: words_ch.btl_get,
    time: '权益剩余：3天',
    does: 'claims',
  },
])('$label ($time): $does', async ({ card, label, time, does }) => {
  const { world, server } = await begin(card)
  const texts = world.texts('rechargeWin/week')
  expect(texts).toContain(label)
  expect(texts).toContain(time)
  if (!does) {
    // Tapping a button that is not interactable throws, which proves that it is off.
    expect(() => world.tap('btnWeek')).toThrow('is off')
    return
  }
  world.tap('btnWeek')
  world.advance(0.3)
  // Both outcomes are checked in each case, so a purchase can't slip in where a claim is due, nor
  // the other way round.
  expect(world.find('rechargeChannelWin') !== null).toBe(does === 'buys')
  expect(server.sent.some(({ name }) => name === 'CReqGetWeekCardReward')).toBe(does === 'claims')
})

// The server's notice comes one second before or one second after midnight. Told before, the panel
// has to find the new day on its own tick; told after, it has already painted it. The third case
// was never claimed, so the reward waits on both days.
test.each([
  { told: -1, last_get_reward_time: noon },
  { told: 1, last_get_reward_time: noon },
  { told: -1, last_get_reward_time: 0 },
])('the next day begins at midnight: $last_get_reward_time, told at $told', async ({ told, last_get_reward_time }) => {
  const card = { active_time: 1, expire_time: lasts(6), last_get_reward_time }
  const { world, server } = await begin(card)
  GameCore.serverTimeStamp = midnight + daySeconds + told
  server.tell(ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE, { week_card: card })
  GameCore.serverTimeStamp = midnight + daySeconds + 1
  // The data ticks before the panel hears the second, so that the panel paints from the new day.
  // The card of lasts(6) now has 5 days left.
  UserDataMgr.activityData.onTick()
  GameCore.emit(GameCore.SECOND_TICK)
  world.advance(0.1)
  expect(world.find('tab_3/warning')).not.toBeNull()
  expect(world.texts('btnWeek')).toEqual([words_ch.btl_get])
  expect(world.texts('rechargeWin/week')).toContain('权益剩余：5天')
  world.tap('btnWeek')
  expect(server.sent.at(-1)!.name).toBe('CReqGetWeekCardReward')
})

test('a card that runs out is offered at once', async () => {
  // Expiry is at noon + 1 and the tick at noon + 2, because the panel takes a card as run out only
  // when its expiry lies strictly before now. No server notice is sent.
  const { world } = await begin({ active_time: 1, expire_time: noon + 1, last_get_reward_time: noon })
  GameCore.serverTimeStamp = noon + 2
  GameCore.emit(GameCore.SECOND_TICK)
  world.advance(0.1)
  expect(world.texts('btnWeek')).toEqual(['￥7'])
})

test('the tab has a dot while a reward of the day waits', async () => {
  // Without last_get_reward_time the card counts as unclaimed, so the dot is there from the start.
  const { world, server } = await begin({ active_time: 1, expire_time: lasts(6) })
  expect(world.find('tab_3/warning')).not.toBeNull()
  const claimed = { active_time: 1, expire_time: lasts(6), last_get_reward_time: noon }
  server.tell(ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE, { week_card: claimed })
  world.advance(0.1)
  expect(world.find('tab_3/warning')).toBeNull()
})

/*
 * Seats heroes one by one and checks when the battle opens and how long the messages wait. The
 * helper returns set() for the notice and wait() for the table's time; openings() lists the
 * banners together with the callback each one was given. A test calls that callback itself to play
 * the end of the banner.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { loop } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, logicmsg } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { HeroBirths } from './HeroBirths'

async function picking(options: Parameters<typeof startBattle>[0] = {}) {
  const battle = await startBattle(options)
  const shown = new ShownTable()
  const births = new HeroBirths(shown.table)
  const set = (id: number, hero_conf_id = 2) =>
    births.onNotifySetHero(new logicmsg.CNotifySetHero({ id, hero_conf_id }))
  const wait = (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) loop.step()
  }
  /** The banner over which the battle opens. */
  const openings = () => shown.named('playGameStart') as [() => void][]
  return { ...battle, shown, set, wait, openings }
}

test('the battle opens with the last hero; nothing goes on before its banner has passed', async () => {
  const { set, wait, openings } = await picking()
  set(1)
  wait(1)
  expect(openings()).toEqual([])
  set(2)
  // Ten seconds of timers change nothing, as this hold has no time limit; only the banner's
  // callback ends it.
  vi.advanceTimersByTime(10_000)
  wait(0.5)
  // The banner comes 0.4 seconds after the last hero, so half a second is enough.
  expect([openings().length, WebSocketMgr.instance.isCaching]).toEqual([1, true])
  openings()[0]![0]()
  expect(WebSocketMgr.instance.isCaching).toBe(false)
  // A hero set after the opening takes the way of a later change and brings no second banner.
  set(2)
  wait(1)
  expect(openings().length).toBe(1)
})

test('every battle of a series opens anew', async () => {
  // Taken before the spy replaces it, to get the real row, of which only the rule type is changed.
  const series = ModeDataMgr.getModeByid
  const { set, wait, openings } = await picking()
  const mode = { ...series(TableDataMgr.instance.gameMode)!, RuleType: gameconf.GameRuleType.GRTBON1v1 }
  vi.spyOn(ModeDataMgr, 'getModeByid').mockReturnValue(mode)
  for (const battle of [1, 2]) {
    set(1)
    set(2)
    wait(0.5)
    expect(openings().length).toBe(battle)
    // Hero 0 clears the seat between two battles and doesn't count as a hero taken.
    set(1, 0)
    expect(BattleMgr.getRoleById(1)!.hero_id).toBe(0)
  }
})

test('whoever has left the room keeps his border in the next battle', async () => {
  const { set, role } = await picking()
  const user_info = { user_id: role(2).userId, game_border_item_id: 800008 }
  // The border is read from this entry through role.player when the hero is set.
  BattleMgr.userBattleInfo.set(role(2).userId, new cmsg.CNotifyTableInfo.TableUser({ user_info }))
  set(2)
  expect(role(2).game_borderid).toBe(800008)
})

test('a boss enters before anybody else is seen', async () => {
  const { set, wait, shown, role, openings } = await picking({ mode: modes.boss, seats: 3 })
  role(3).isBoss = true
  for (const id of [1, 2, 3]) set(id)
  wait(1)
  const seats = shown.seatNodes[0]!
  const [[bossHero, entered]] = shown.named('playBossBorn') as [[number, () => void]]
  // All three heroes are there, but the seats stay hidden and the banner waits until the boss has
  // entered.
  expect([bossHero, seats.active, openings().length]).toEqual([2, false, 0])
  entered()
  wait(0.5)
  expect([seats.active, openings().length]).toEqual([true, 1])
})

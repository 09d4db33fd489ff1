/*
 * Checks that network messages are held back while a card's effect plays and flow again once it
 * ends. The faked animateMgr collects the finishing callbacks in ends, so the test decides when an
 * effect is over.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { TableEffects } from '#battle/state/battleViews'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { startBattle } from '#test/battles/battle'

const holds = () => WebSocketMgr.instance.isCaching
const wear = { zone: 5 }

test('messages wait for an effect, and for none that does not play', async () => {
  const { deal, seatCard, role } = await startBattle({ seats: 3 })
  for (const id of [1, 2, 3]) seatCard(id)
  const ends: (() => void)[] = []
  BattleMgr.animateMgr = {
    useEffectedSpellSpine: (...args: unknown[]) => ends.push(args[2] as () => void),
    clear() {},
  } as unknown as TableEffects
  role(1).speed = 3
  const staff = deal(134, wear).spell!
  const told: boolean[] = []
  const use = (speed: number, ...targets: number[]) => {
    role(2).speed = speed
    WebSocketMgr.instance.isCaching = false
    // The callback records whether messages are still held at the moment it runs.
    staff.handleAnimate(1, targets, () => told.push(holds()))
    return [holds(), told.length]
  }
  // Against speed 3, an equally fast target or two targets play no effect and the callback runs at
  // once; a single slower one makes it wait.
  expect(use(3, 2)).toEqual([false, 1])
  expect(use(2, 2, 3)).toEqual([false, 2])
  expect(use(2, 2)).toEqual([true, 2])
  // The third entry is false: holding ends before the callback runs.
  ends[0]!()
  expect(told).toEqual([false, false, false])
  // A foe strikes the player with his own.
  role(2).speed = 4
  deal(134, { ...wear, role: 2 }).spell!.handleAnimate(2, [1], () => {})
  expect(ends).toHaveLength(2)
  ends[1]!()
  deal(14, wear).spell!.handleAnimate(1, [], () => told.push(true))
  expect([told.length, holds(), BattleMgr.instance !== null]).toEqual([4, false, true])
})

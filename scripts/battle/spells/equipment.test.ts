/*
 * Runs equipment spells in a started test battle, with each card dealt into zone 5. The first two
 * tests read the caching flag of `WebSocketMgr`, which is on while a played effect holds messages
 * and off again once its end handler has run. The remaining tests change the player's attributes
 * or feed use data through `setSpellUseData`, then check what the spell offers, counts or says.
 */
import { expect, test } from 'vitest'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battle'
import { HandlerData } from '#ui/controls/HandlerData'
import { BattleMgr } from '../state/BattleMgr'
import { SpellMaps } from './SpellMaps'

const holds = () => WebSocketMgr.instance.isCaching
const wear = { zone: 5 }

test('messages wait for an effect, and for none that does not play', async () => {
  const { deal, seatCard, effects, role } = await startBattle({ seats: 3 })
  const started = effects()
  for (const id of [1, 2, 3]) seatCard(id)
  // This speed is the bar for the staff: a target with 3 is not slower, one with 2 is.
  Object.assign(role(1), { speed: 3 })
  const staff = deal(134, wear).spell!
  let finished = 0
  const use = (speed: number, ...targets: number[]) => {
    role(2).speed = speed
    // The recorded effect does not run its end, so the flag is reset here; otherwise a hold from
    // an earlier use would show up in this result.
    WebSocketMgr.instance.isCaching = false
    const waits = staff.handleAnimate(1, targets, new HandlerData(() => finished++))
    return [waits, holds(), finished]
  }
  expect(use(3, 2)).toEqual([false, false, 1])
  expect(use(2, 2, 3)).toEqual([false, false, 2])
  // Only the single slower target gets an effect. `finished` stays at 2 because the handler now
  // waits inside the end of the effect, while the two uses before ran it at once.
  expect(use(2, 2)).toEqual([true, true, 2])
  expect(started).toEqual(['useEffectedSpellSpine'])
  const bow = deal(14, wear).spell!
  WebSocketMgr.instance.isCaching = false
  expect([bow.handleAnimate(1, [], null), holds()]).toEqual([false, false])
})

test('the end of the effect lets the messages go before the battle continues', async () => {
  const { deal, seatCard } = await startBattle()
  seatCard(1)
  let end: HandlerData | null = null
  // The stub keeps the end handler instead of playing anything, so the test decides when the
  // effect is over.
  const player = { useSheriGongSpell: (_seat: unknown, _targets: unknown, done: HandlerData) => (end = done) }
  BattleMgr.animateMgr = { ...player, clear: () => {} } as unknown as typeof BattleMgr.animateMgr
  const heldAtTheEnd: boolean[] = []
  // The flag is read at the moment the battle continues, so `[false]` proves that the release came
  // first.
  deal(14, wear).spell!.handleAnimate(1, [2], new HandlerData(() => heldAtTheEnd.push(holds())))
  expect(holds()).toBe(true)
  end!.run()
  expect(heldAtTheEnd).toEqual([false])
})

test('the wheel offers life only to the wounded, and first', async () => {
  const { self, deal } = await startBattle()
  const offers: number[][] = []
  BattleMgr.on('multiSelect', options => offers.push(options.map(({ data }) => data!)))
  const wheel = deal(63, wear).spell!
  const ask = () => wheel.responseAskoperate(new logicmsg.CAskOperate())
  ask()
  // One lost point is enough to count as wounded, which puts option 0 in front.
  self.hp--
  ask()
  expect(offers).toEqual([
    [1, 2],
    [0, 1, 2],
  ])
})

test('the box wants three public cards, the mirror counts its turns, the scroll rests', async () => {
  const { self, deal } = await startBattle()
  const [box, mirror, scroll] = [28, 23, 29].map(id => deal(id, wear).spell!)
  self.intellect = 9
  BattleMgr.startActive()
  const usable = (cards: number) => {
    self.pubCardCount = cards
    return box!.activated
  }
  expect([usable(2), usable(3)]).toEqual([false, true])
  const data = (more: Partial<logicmsg.CNotifyUpdateSpellData>) => new logicmsg.CNotifyUpdateSpellData(more)
  self.setSpellUseData(SpellMaps.HAOTIANJING, data({ equip_left_turn: 2 }))
  // Two turns are left, but without `equip_has_max_turn` the count is not shown.
  expect(mirror!.existRemainTurn).toBe(0)
  self.setSpellUseData(SpellMaps.HAOTIANJING, data({ equip_left_turn: 2, equip_has_max_turn: true }))
  self.setSpellUseData(SpellMaps.ZHUSHENHUANGHUN, data({ waitTurn: 4 }))
  expect([mirror!.existRemainTurn, scroll!.cd, box!.existRemainTurn]).toEqual([2, 4, -1])
})

test('the crest speaks of its first use', async () => {
  const { self, deal } = await startBattle()
  const crest = deal(34, wear).spell!
  crest.promptData!.Finish = '一次;再次'
  const told = (total_used_times: number) => {
    self.setSpellUseData(SpellMaps.HADISIWENZHANG, new logicmsg.CNotifyUpdateSpellData({ total_used_times }))
    return crest.promptFinish
  }
  // Without use data the later text is told; counts 0 and 1 give the first one.
  expect([crest.promptFinish, told(0), told(1), told(2)]).toEqual(['再次', '一次', '一次', '再次'])
})

/*
 * Plays the server's questions to `Asks` in a started battle and checks what comes out: countdowns
 * on the seats, requests sent, the operation begun and the lines shown. `asked` sets this up
 * afresh for each test. Seat 1 is the player's own and seat 2 somebody else's. Timers are moved by
 * hand, so a delayed answer can be checked to the millisecond.
 */
import { expect, test, vi } from 'vitest'
import { dropCancel } from '#battle/hand/autoCancel'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { Asks } from './Asks'

/**
 * The listeners are attached before `Asks` gets any question, so no countdown is missed. `cancels`
 * counts anew at each call, which lets a test look before and after time passes.
 */
async function asked() {
  const battle = await startBattle()
  const shown = new ShownTable()
  const countdowns: unknown[][] = []
  for (const role of BattleMgr.roles) {
    role.on('wait', (seconds, answersItself) => countdowns.push([role.id, seconds, answersItself]))
  }
  const cancels = () => battle.sent.filter(({ name }) => name === 'CReqCancel').length
  return { ...battle, shown, countdowns, cancels, asks: new Asks(shown.table) }
}

/**
 * Both seats wait 8 seconds, and only the target differs between tests.
 */
const stopCard = (target_id: number) =>
  new logicmsg.CAskCancelCardEffect({ waits: [{ role_id: 1 }, { role_id: 2 }], target_id, wait_time: 8 })

test('who cannot stop a card lets it pass after a moment that tells nothing', async () => {
  const { asks, countdowns, cancels } = await asked()
  asks.onAskCancelCardEffect(stopCard(1))
  // The third value tells that the countdown will answer by itself, which is so for the player's
  // seat alone.
  expect(countdowns).toEqual([
    [1, 8, true],
    [2, 8, false],
  ])
  // The delay lies between 500 and 2500 ms. After 499 ms nothing may have been sent, and 2001 ms
  // later, at 2500, the answer must be out.
  vi.advanceTimersByTime(499)
  expect(cancels()).toBe(0)
  vi.advanceTimersByTime(2001)
  expect(cancels()).toBe(1)
})

test('who hears late that a card acts still lets it pass in time', async () => {
  const { asks, cancels } = await asked()
  // Of the 8000 ms only 1000 are left, less than the margin of 1500, so the answer has to go out
  // without any timer.
  WebSocketMgr.instance.queue.delay = 7000
  asks.onAskCancelCardEffect(stopCard(1))
  WebSocketMgr.instance.queue.delay = 0
  expect(cancels()).toBe(1)
})

test('the answer that was to come by itself is not given to what is asked next', async () => {
  const { asks, cancels } = await asked()
  asks.onAskCancelCardEffect(stopCard(1))
  dropCancel()
  // Twice the longest delay, so a timer that was still alive would have fired.
  vi.advanceTimersByTime(5000)
  expect(cancels()).toBe(0)
})

test('who holds a ban is asked, unless he only minds what hits himself', async () => {
  const { asks, deal, cancels } = await asked()
  // The card makes the difference to the tests above: with it in hand the question starts an
  // operation instead of declining.
  deal(166)
  BattleMgr.startActive()
  asks.onAskCancelCardEffect(stopCard(2))
  // In free play the cancel button would not answer.
  expect([BattleMgr.lastOperateSpell?.isCancelCard, BattleMgr.isActive]).toEqual([true, false])
  BattleMgr.endOperate()
  // Seat 2 is the target, so the same hand now declines at once, with no timer to advance and no
  // operation left.
  BattleMgr.onlyCancelSelf = true
  asks.onAskCancelCardEffect(stopCard(2))
  expect([BattleMgr.lastOperateSpell, cancels()]).toEqual([null, 1])
})

test('of several skills the player picks one, in the order of their numbers; everybody reads which', async () => {
  const { asks, shown } = await asked()
  let offered: readonly MultiSelectData[] = []
  BattleMgr.on('multiSelect', options => (offered = options), shown)
  const skills = [SpellIds.WUSUOWEIJU, SpellIds.KUANGNU, SpellIds.TIANGANGZHANSHU]
  const { CAN_NOT_CANCEL } = logicmsg.CNotifyTriggerSpell.Mark
  // Every offer is marked as one that can't be declined. That also keeps the cancel option, which
  // carries no spell, out of the list compared below.
  const datas = skills.map(spell_id => ({ role_id: 1, spell_id, mark: CAN_NOT_CANCEL }))
  asks.onNotifyTriggerSpell(new logicmsg.CNotifyTriggerSpell({ wait_role_id: 1, wait_time: 9, datas }))
  expect(offered.map(({ spell }) => [spell!.id, spell!.canCancel])).toEqual(skills.sort().map(id => [id, false]))
  // One line with three names, although three skills were offered.
  expect(shown.prompts).toEqual([expect.stringMatching(/【.+】，【.+】，【.+】/)])
})

test("a single skill is the player's own, whether or not the offer names him", async () => {
  const { asks, self } = await asked()
  // No role is given here; the owner must come from the seat that waits.
  const datas = [{ spell_id: SpellIds.KUANGNU }]
  asks.onNotifyTriggerSpell(new logicmsg.CNotifyTriggerSpell({ wait_role_id: 1, wait_time: 9, datas }))
  // Compared by identity: the role's own skill object has to be used, not a copy.
  expect(BattleMgr.lastTriggerSpell).toBe(self.getSpell(SpellIds.KUANGNU))
})

test('an ask to several seats counts down on each and starts one operation', async () => {
  const { asks, countdowns } = await asked()
  const { SPELL } = logicmsg.CAskOperate.OperateType
  const ask = { wait_role: [1, 2], wait_data: { wait_time: 5 }, opt_type: SPELL, spell_id: SpellIds.JINGONG_SCENE }
  // Seat 2 only counts down; the operation comes from seat 1.
  asks.onAskOperate(new logicmsg.CAskOperate(ask))
  expect(countdowns).toEqual([
    [1, 5, false],
    [2, 5, false],
  ])
  expect(BattleMgr.lastOperateSpell?.id).toBe(SpellIds.JINGONG_SCENE)
})

test('a question lights what it takes also when its skill was in use for something else', async () => {
  const { asks, deal, self } = await asked()
  const sword = deal(78)
  BattleMgr.startActive()
  // The same skill object is put to use first and a card chosen for it, so that leftovers of that
  // use would show.
  BattleMgr.startSpellOperate(self.getSpell(SpellIds.JINGONG_SCENE)!)
  BattleMgr.selectedCardIds.push(sword.id)
  const lit: boolean[] = []
  // The filter is read inside the listener, because the ask has to be parsed before the event goes
  // out, not just by the end of the call.
  BattleMgr.on('askOperate', () => lit.push(BattleMgr.lastOperateSpell!.cardFilter!.isAllow(sword)), lit)
  const { SPELL } = logicmsg.CAskOperate.OperateType
  const ask = { wait_role: [1], opt_type: SPELL, spell_id: SpellIds.JINGONG_SCENE, spell_caster_id: 2, datas: [1] }
  asks.onAskOperate(new logicmsg.CAskOperate(ask))
  expect([lit, BattleMgr.selectedCardIds]).toEqual([[false], []])
})

test('whoever has to answer reads who asks and with what, once', async () => {
  const { asks, role } = await asked()
  const causeOf = (spell_id: number) => {
    const { SPELL } = logicmsg.CAskOperate.OperateType
    const wait_data = { wait_time: 9 }
    asks.onAskOperate(
      new logicmsg.CAskOperate({ wait_role: [1], wait_data, spell_id, spell_caster_id: 2, opt_type: SPELL }),
    )
    return BattleMgr.lastOperateSpell?.cause
  }
  // Seat 2 is the caster, so its hero and the skill's name are given as the cause.
  expect(causeOf(SpellIds.HENGSAO)).toBe(`${role(2).heroNameDesc}的【横扫】`)
  // The question itself names who attacks.
  expect(causeOf(SpellIds.JINGONG_SCENE)).toBe('')
})

/*
 * Checks the spells of the battle's phases: sharing out a reward, discarding, inheriting an
 * identity and reporting hand limits. Server questions and results are fed in by hand, then
 * filters, prompts and sent messages are compared.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { modes, select, startBattle } from '#test/battles/battle'

test('the reward is shared out over several rounds, to nobody more than his share', async () => {
  const { self, role, deal, sent } = await startBattle({ mode: modes.identity, seats: 3 })
  const spell = self.getSpell(SpellIds.ZSZB_ALLOCATE_CARD)!
  const cards = [13, 13, 13, 13].map(id => deal(id))
  const ids = cards.map(({ id }) => id)
  // Before the question arrives no reward cards are known, so the filter refuses them.
  expect(spell.cardFilter!.isAllow(cards[0]!)).toBe(false)
  // Four cards are to be given, at most two per role; the 1 says that card ids follow.
  spell.parseAskData([4, 2, 1, ...ids])
  BattleMgr.startSpellOperate(spell)
  select({ cards: cards.slice(0, 2), roles: [2] })
  spell.use()
  expect(sent.at(-1)).toMatchObject({ name: 'CReqOperate', message: { datas: ids.slice(0, 2), target_id: 2 } })
  const result = (given: [role_id: number, cards: number[]][], done = 0) =>
    spell.parseOperateResult(
      new logicmsg.CNotifyOperateResult({
        datas: [done],
        assign_card_result: given.map(([role_id, cards]) => ({ role_id, cards })),
      }),
    )
  result([[2, ids.slice(0, 2)]])
  // Two of four are given, so min(4 - 2, 2) leaves 2 for the next round, which starts with an
  // empty selection.
  expect([spell.cardFilter!.targetCntMax, BattleMgr.selectedCardIds]).toEqual([2, []])
  expect(cards.map(card => spell.cardFilter!.isAllow(card))).toEqual([false, false, true, true])
  select({ cards: [cards[2]!] })
  // Role 2 has two cards and a third would exceed his share. Role 3 has none yet. The player has
  // none either, so his refusal comes from the base filter.
  expect([role(2), role(3), self].map(one => spell.roleFilter!.isAllow(one))).toEqual([false, true, false])
  result([
    [2, ids.slice(0, 2)],
    [3, ids.slice(2, 3)],
  ])
  // Three are given now: min(4 - 3, 2) is 1.
  expect(spell.cardFilter!.targetCntMax).toBe(1)
  // A first number other than 0 ends the sharing instead of opening another round.
  result([], 1)
  expect(BattleMgr.lastOperateSpell).toBeNull()
})

test('a discard takes what may go and cannot be declined', async () => {
  const { self, deal } = await startBattle()
  self.handLimit = 4
  const [kept, free, worn] = [deal(13), deal(13), deal(14, { zone: 5 })]
  const spell = SpellMaps.createSpell(SpellIds.DISCARD, 1)
  spell.invalidCardIds = [kept.id]
  spell.cardFilter!.targetCntMax = 3
  expect([kept, free, worn].map(card => spell.cardFilter!.isAllow(card))).toEqual([false, true, false])
  // The digits before the markup are the hand limit, 4, and the number of cards to discard, 3.
  expect([spell.canCancel, spell.promptOperating.match(/\d(?=<)/g)]).toEqual([false, ['4', '3']])
})

test('only the forsaken can inherit; only whom it concerns reads of a hand limit', async () => {
  const { self } = await startBattle({ mode: modes.identity, seats: 3 })
  const inherit = self.getSpell(SpellIds.JICHENG)!
  inherit.parseAskData([ZszbFigureType.MoWang])
  expect(inherit.promptAsking).toContain('魔王')
  self.figure = ZszbFigureType.ShenWei
  expect(inherit.selectComplete).toBe(false)
  self.figure = ZszbFigureType.Abandon
  expect(inherit.selectComplete).toBe(true)
  const limit = self.getSpell(SpellIds.SPELL_10004)!
  const line = (...datas: number[]) => limit.getPromptSpellUsed(new logicmsg.CNotifyUseSpell({ datas })) !== ''
  // Role ids stand at even positions. In the first list the 1 is the limit of role 2, not the
  // player; in the second it is a role.
  expect([line(2, 1), line(2, 6, 1, 6)]).toEqual([false, true])
})

/*
 * Deals equipment cards into a started battle and checks what their spells offer, refuse and
 * count. The role's fields and spell use data are set by hand, because the overrides under test
 * read them at the moment of the call, so one dealt card can be checked in several states in a
 * row.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'

const wear = { zone: 5 }

test('the wheel offers life only to the wounded, and first', async () => {
  const { self, deal } = await startBattle()
  const offers: number[][] = []
  BattleMgr.on('multiSelect', options => offers.push(options.map(({ data }) => data!)))
  const wheel = deal(63, wear).spell!
  const ask = () => wheel.responseAskoperate(new logicmsg.CAskOperate())
  ask()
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
  // Two public cards are one too few and three are enough, which pins the limit from both sides.
  expect([usable(2), usable(3)]).toEqual([false, true])
  const data = (more: Partial<logicmsg.CNotifyUpdateSpellData>) => new logicmsg.CNotifyUpdateSpellData(more)
  self.setSpellUseData(SpellIds.HAOTIANJING, data({ equip_left_turn: 2 }))
  expect(mirror!.existRemainTurn).toBe(0)
  self.setSpellUseData(SpellIds.HAOTIANJING, data({ equip_left_turn: 2, equip_has_max_turn: true }))
  self.setSpellUseData(SpellIds.ZHUSHENHUANGHUN, data({ waitTurn: 4 }))
  // The box does not override the turn count, so it gives the inherited -1, unlike the 0 of a
  // mirror without a limit.
  expect([mirror!.existRemainTurn, scroll!.cd, box!.existRemainTurn]).toEqual([2, 4, -1])
})

test('whatever wears out shows its turns', async () => {
  const { self, deal } = await startBattle()
  // Drawn from the table, so a spell with a nonzero EquipMaxTurn whose class does not count turns
  // fails here by name.
  const lasting = JsonUtil.get('spell')!.Spell.filter(({ EquipMaxTurn }) => EquipMaxTurn)
  for (const { SpellId } of lasting) {
    const template = JsonUtil.get('cards')!.CardTemplate.find(card => card.SpellId === SpellId)!
    const data = { equip_left_turn: 2, equip_has_max_turn: true }
    self.setSpellUseData(SpellId, new logicmsg.CNotifyUpdateSpellData(data))
    expect(deal(template.Id, wear).spell!.existRemainTurn, template.Name).toBe(2)
  }
})

test('the crest speaks of its first use', async () => {
  const { self, deal } = await startBattle()
  const crest = deal(34, wear).spell!
  crest.promptData!.Finish = '一次;再次'
  const told = (total_used_times: number) => {
    self.setSpellUseData(SpellIds.HADISIWENZHANG, new logicmsg.CNotifyUpdateSpellData({ total_used_times }))
    return crest.promptFinish
  }
  // Without use data the later text is chosen; counts 0 and 1 choose the first, 2 the later again.
  expect([crest.promptFinish, told(0), told(1), told(2)]).toEqual(['再次', '一次', '一次', '再次'])
})

/*
 * Checks single cards and skills in a running battle: the uses they offer, the prompts and record
 * lines they write, who may be asked, and what use sends. Each test starts its own battle and
 * deals cards by template number. Where turns matter, startActive stands for the player's own
 * turn, and clearing isActive before parseAskData turns the same spell into an answer.
 */
import { expect, test, vi } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { logicmsg } from '#schema/messages'
import { select, startBattle } from '#test/battles/battle'
import { WinMgr } from '#ui/windows/WinMgr'

test('an attribute card offers three uses', async () => {
  const { deal, sent } = await startBattle()
  const spell = deal(4).spell!
  // Without a chosen role there are no options yet; selecting role 1 brings them.
  expect(spell.operateDataWhenComplete).toBeNull()
  select({ roles: [1] })
  const options = spell.operateDataWhenComplete!
  expect(options.map(({ label, isRecast }) => [label, isRecast])).toEqual([
    ['力量 +2', false],
    ['力量 -1', false],
    ['重铸', true],
  ])
  // The data of the third option is what tells the message to recast, as effect_idx 2.
  spell.use(options[2]!.data)
  expect(sent.at(-1)).toMatchObject({ name: 'CReqUseCard', message: { effect_idx: 2, targets: [{ target_id: 1 }] } })
})

test('the record names nobody whom a swapped attribute card has hit', async () => {
  const { deal } = await startBattle()
  const card = deal(4)
  const cards = [{ id: card.id, template_id: card.tmplId }]
  const line = (effect_idx: number) =>
    card.spell!.getPromptCardUsed(
      new logicmsg.CNotifyUseCard({ src_role_id: 2, cards, targets: [{ target_id: 1 }], effect_idx }),
    )
  // The colour tags are stripped so that the name and the verb stand side by side. Effects 0 and 1
  // write no line at all.
  expect(line(2).replace(/<[^>]*>/g, '')).toMatch(/^\S+重铸了【力量/)
  expect([line(0), line(1)]).toEqual(['', ''])
})

test('some cards are as strong as their player', async () => {
  const { self } = await startBattle()
  const told = (spellId: number, stats: object) => {
    // The numbers stay on the same role from one call to the next, so each call sets those it
    // depends on.
    Object.assign(self, stats)
    return Number(self.getSpell(spellId)!.promptFinish.match(/\d+/g)?.at(-1))
  }
  // From the first to the second case strength falls from 9 to 8 and speed rises from 3 to 12, yet
  // the number drops from 3 to 2.
  expect([
    told(100088, { strength: 9, speed: 3 }),
    told(100088, { strength: 8, speed: 12 }),
    told(100081, { strength: 9 }),
    told(100085, { intellect: 8 }),
    told(100069, { intellect: 7 }),
  ]).toEqual([3, 2, 6, 3, 3])
})

test('one bolt of lightning lies before a seat', async () => {
  const { deal } = await startBattle()
  const inHand = deal(10).spell!
  BattleMgr.startActive()
  expect(inHand.activated).toBe(true)
  // A second copy in zone 9 is enough to block the one in hand, though it is still the player's
  // turn.
  deal(10, { zone: 9 })
  expect(inHand.activated).toBe(false)
})

test('wounds are never played, but heal away while one is held', async () => {
  const { deal } = await startBattle()
  const heal = deal(184).spell!
  BattleMgr.startActive()
  expect(heal.activated).toBe(false)
  // Holding the wound makes the healing card usable, while the wound itself stays refused.
  const wound = deal(185).spell!
  expect([heal.activated, wound.activated]).toEqual([true, false])
})

// Each row gives the card played, then the templates offered as answers, of which only the first
// may pass.
test.each([
  [198, [79, 78, 1]],
  [203, [1, 79, 13]],
  [199, [14, 79, 13]],
])('whom card %i hits answers with one that fits', async (template, [right, ...wrong]) => {
  const { deal, sent } = await startBattle({ seats: 3 })
  const spell = deal(template).spell!
  BattleMgr.startActive()
  expect(spell.cardFilter).toBeNull()
  // The turn is ended by hand, because on the player's own turn the spell has no card filter.
  BattleMgr.isActive = false
  spell.parseAskData([])
  const card = deal(right!)
  expect([card, ...wrong.map(id => deal(id))].map(one => spell.cardFilter!.isAllow(one))).toEqual([true, false, false])
  select({ cards: [card] })
  spell.use()
  expect([spell.selectComplete, sent.at(-1)]).toMatchObject([
    true,
    { name: 'CReqOperate', message: { datas: [card.id] } },
  ])
})

test('the shown cards are offered to whom the server waits for', async () => {
  const { deal, self, sent } = await startBattle()
  // The window is replaced, so nothing opens and the arguments of each call can be read.
  const open = vi.spyOn(WinMgr, 'openSelectCard').mockReturnValue()
  const [card, other] = [deal(13), deal(7)]
  const spell = self.getSpell(SpellIds.ENZE)!
  const ask = (...wait_role: number[]) =>
    spell.responseAskoperate(new logicmsg.CAskOperate({ wait_role, datas: [card.id, 9999, other.id] }))
  expect(ask(1)).toBe(true)
  ask(2, 1)
  // The fourth argument is true for [1] but false for [2, 1], although role 1 is waited for in
  // both.
  expect(open.mock.calls.map(args => args[3])).toEqual([true, false])
  const choice = open.mock.calls[0]![0] as logicmsg.CAskChooseCard
  // The id 9999 belongs to no card and drops out; the other two keep their order.
  expect(choice.datas[0]!.cards.map(({ id }) => id)).toEqual([card.id, other.id])
  spell.use([{ cards: [card.id] }])
  expect(sent.at(-1)).toMatchObject({ name: 'CReqOperate', message: { datas: [card.id] } })
})

test('a ban tells whose card it stopped', async () => {
  const { deal, role } = await startBattle()
  const ban = deal(166).spell!
  const line = (target_card_data?: { caster_id: number; card_template_id: number }) =>
    ban.getPromptCardUsed(new logicmsg.CNotifyUseCard({ src_role_id: 1, target_card_data }))
  // Without data on the stopped card the line is empty, so nothing is written about a ban that
  // names no card.
  expect(line()).toBe('')
  expect(line({ caster_id: 2, card_template_id: 13 })).toContain(`${role(2).heroNameDesc}</color>的<color=#FFC046>治疗`)
})

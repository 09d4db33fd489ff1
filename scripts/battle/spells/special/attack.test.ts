/*
 * Plays attacks, defences and a duel through a test battle and checks the prompts, the filters and
 * the last message sent. Before each test a new battle starts and the player's JINGONG_SCENE spell
 * is fetched from it. Calling startActive puts a test on the attacker's side; without it,
 * parseAskData puts the same spell on the defender's side. Cards are dealt by template number, and
 * what a test selects must be set before it reads a prompt or calls use.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BuffEffectType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { modes, select, startBattle, type TestBattle } from '#test/battles/battle'

let battle: TestBattle
let scene: Spell

beforeEach(async () => {
  battle = await startBattle()
  scene = battle.self.getSpell(SpellIds.JINGONG_SCENE)!
})

test('the advice knows how hard the target is to hit', () => {
  const cards = [78, 78, 78].map(id => battle.deal(id))
  BattleMgr.startActive()
  const advice = (pubCardCount: number) => {
    battle.role(2).pubCardCount = pubCardCount
    select({ cards, roles: [2] })
    return scene.promptOperating
  }
  // Three attack cards against 6 public cards: 6 - 3 = 3 is more than the lead of 2, so the advice
  // is a warning and not a number.
  expect(advice(6)).toContain('成功概率较低')
  // For 5 public cards the lead is only 2, and min(5 + 1, 3) gives 3. For 1 public card min(1 + 1,
  // 3) gives 2.
  expect([advice(5), advice(1)].map(text => text.match(/>(\d)</)?.[1])).toEqual(['3', '2'])
})

test('in a furious battle the attacker reads that as many defences are not enough', () => {
  // Read before the buff arrives, because brief is worked out anew on each access.
  const before = scene.brief
  const effects = [new logicmsg.CNotifyRoleBuffEffect.Effect({ effect_id: 2, base_value: 1 })]
  battle.buff(SpellIds.BUFF_FURY, { effects })
  expect([before, scene.brief]).toEqual([expect.stringContaining('等量'), expect.stringContaining('多打1张')])
})

test('nobody is advised to attack a friend', async () => {
  // Needs its own battle with teams: of the roles tried, 2 is the player's friend and 3 an enemy.
  const { deal, self } = await startBattle({ mode: modes.twoAgainstTwo, seats: 4 })
  const cards = [deal(78)]
  BattleMgr.startActive()
  const advice = [2, 3].map(id => {
    select({ cards, roles: [id] })
    return self.getSpell(SpellIds.JINGONG_SCENE)!.promptOperating
  })
  expect(advice).toEqual([expect.stringContaining('是你的队友'), expect.stringContaining('建议')])
})

test('an attack card hands over to the attack, which takes any number of them', () => {
  const card = battle.deal(78)
  BattleMgr.startActive()
  expect([card.spell!.autoActiveSpell, card.spell!.activated]).toEqual([SpellIds.JINGONG_SCENE, true])
  // On the player's turn and without BUFF_NSWG only the attack card 78 passes; the defence card 79
  // does not.
  expect([78, 79, 13].map(id => scene.cardFilter!.isAllow(battle.deal(id)))).toEqual([true, false, false])
  select({ cards: [card], roles: [2] })
  scene.use()
  // The message carries the id of the scene spell, not the one of the card that started it.
  expect(battle.sent.at(-1)).toMatchObject({
    name: 'CReqUseSpell',
    message: { spell_id: 900002, cardIds: [card.id], targets: [{ target_id: 2 }] },
  })
  // The weakness refuses the scene spell, and the card takes over that refusal.
  battle.buff(91, { effects: [new logicmsg.CNotifyRoleBuffEffect.Effect({ effect_type: BuffEffectType.WeakNess })] })
  expect(card.spell!.activated).toBe(false)
})

test('the attacked answers with exactly as many defence cards', () => {
  // No turn was started, so the spell acts for the attacked: role 2 attacks and asks for 2 cards.
  scene.parseAskData([2], 1, 2)
  const first = battle.deal(79)
  // One defence card is fewer than the 2 asked for, so nothing is selected automatically. The
  // defender chooses no role.
  expect([scene.enableAutoSelectCard, scene.roleFilter]).toEqual([false, null])
  const second = battle.deal(79)
  expect([scene.enableAutoSelectCard, scene.cardFilter!.targetCntMax]).toEqual([true, 2])
  expect(scene.promptAsking).toContain(battle.role(2).heroNameDesc)
  select({ cards: [first] })
  // The least and the most are both 2, so a single card leaves the selection incomplete.
  expect(scene.selectComplete).toBe(false)
  select({ cards: [first, second] })
  expect(scene.selectComplete).toBe(true)
  scene.use()
  expect(battle.sent.at(-1)).toMatchObject({ name: 'CReqOperate', message: { datas: [first.id, second.id] } })
})

test('in a combo basic cards need a blessing', () => {
  const cards = [78, 79, 166].map(id => battle.deal(id).spell!)
  BattleMgr.startActive()
  battle.self.comboData = new logicmsg.RoleComboData({ is_open: true })
  expect(cards.map(spell => spell.activated)).toEqual([false, false, false])
  battle.buff(SpellIds.BUFF_ZSZF)
  expect(cards.map(spell => spell.activated)).toEqual([true, true, true])
  // With BUFF_ZSZF the attack card goes on under its own spell in a combo, where outside of one it
  // would hand over to the scene.
  expect(cards[0]!.autoActiveSpell).toBe(SpellIds.JINGONG)
  expect(cards[0]!.promptOperating).toContain('连击*1')
})

test('who attacks with defence cards needs one, and does it instead of the attack', () => {
  battle.self.addSpell(SpellIds.STLB)
  const spell = battle.self.getSpell(SpellIds.STLB)!
  BattleMgr.startActive()
  // An attack card in hand does not unlock the skill; only the defence card dealt next does.
  battle.deal(78)
  expect(spell.activated).toBe(false)
  const card = battle.deal(79)
  expect(spell.activated).toBe(true)
  select({ cards: [card], roles: [2] })
  spell.use()
  expect(battle.sent.at(-1)).toMatchObject({ name: 'CReqUseSpell', message: { spell_id: 900002 } })
  // The use is recorded on 900002, the spell that the skill itself sends, which is why one attack
  // by either way blocks the skill.
  battle.self.setSpellUseData(900002, new logicmsg.CNotifyUpdateSpellData({ used_times: 1 }))
  expect(spell.activated).toBe(false)
  const labels: unknown[] = []
  spell.convertCardWhenSelected({ card, updateConvertData: label => labels.push(label) })
  expect(labels).toEqual(['进攻'])
})

test('a duel asks for a card or for a role, and the answer repeats its first number', () => {
  const duel = battle.self.getSpell(SpellIds.JUEDOU)!
  const card = battle.deal(1)
  const ask = (askType: number) => {
    duel.parseAskData([42], askType)
    select({ cards: [card], roles: [2] })
    duel.use()
    return [duel.selectComplete, (battle.sent.at(-1)!.message as logicmsg.CReqOperate).datas]
  }
  // Type 1 answers with the role, type 2 with the card, each after the 42 from the ask. For type 3
  // only the completeness is compared, and it is false.
  expect([ask(1), ask(2), ask(3)[0]]).toEqual([[true, [42, 2]], [true, [42, card.id]], false])
})

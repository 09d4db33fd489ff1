/*
 * Drives a role through server-like changes and checks what it then reports and which events the
 * table hears. Most tests start a battle, register a listener, change the role through its setters
 * or the `buff` helper, and compare the collected events in order. The rest read names, values and
 * skills straight from the role, including cases where a table row or a seat is absent.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BuffEffectType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
/**
 * The count includes the first card, so `combo(7)` gives a `comboCount` of 6, which is above the
 * limit of 5.
 */
const combo = (count: number) =>
  new logicmsg.RoleComboData({ is_open: true, cards: Array.from({ length: count }, (_, i) => i) })
const effect = (effect_type: number) => [new logicmsg.CNotifyRoleBuffEffect.Effect({ effect_type })]

test('big combos and big damage are shown once a round', async () => {
  const { role } = await startBattle()
  const started: string[] = []
  BattleMgr.on('GREAT_MOMENT', (_, kind) => started.push(kind), started)
  role(2).comboData = combo(7)
  role(2).comboData = combo(8)
  expect([role(2).comboCount, started]).toEqual([7, ['combo']])
  // 14 is the limit itself and does not count as big; 15 is the first value that does.
  role(2).damagePerRound = 14
  expect(started).toHaveLength(1)
  role(2).damagePerRound = 15
  role(2).damagePerRound = 20
  // This allows the combo to be shown again but leaves the damage flag alone, so 22 stays silent.
  // Only a drop to 14 or less, here to 0, arms the damage again.
  BattleMgr.clearComboData()
  role(2).comboData = combo(7)
  role(2).damagePerRound = 22
  expect(started).toEqual(['combo', 'damage', 'combo'])
  role(2).damagePerRound = 0
  role(2).damagePerRound = 15
  expect(started.at(-1), 'in the next round, though no combo has ended').toBe('damage')
})

test('a seal stays until the last buff that sealed is gone', async () => {
  const { buff, self } = await startBattle()
  buff(1, { id: 1, effects: effect(BuffEffectType.Block) })
  // The same buff under a second instance id. Removal goes by instance, so taking away 1 leaves 2
  // in force.
  buff(1, { id: 2, effects: effect(BuffEffectType.Block) })
  buff(1, { id: 1, type: REMOVE })
  expect(self.hasFengjin).toBe(true)
  buff(1, { id: 2, type: REMOVE })
  expect([self.hasBuff(1), self.hasFengjin]).toEqual([false, false])
})

test('the table hears whose revenge is over, and when the player cannot use his skills', async () => {
  const { buff, self } = await startBattle({ mode: modes.identity })
  const heard: unknown[] = []
  BattleMgr.on('NOTIFY_BUFF_REVENGE', figure => heard.push(figure))
  BattleMgr.on('UPDATE_BUFF_SPELL_EFFECT', (path, isOn) => heard.push([path, isOn]))
  // The revenge event carries this figure, which is the 2 expected below.
  self.figure = 2
  for (const id of [SpellIds.BUFF_REVENGE, SpellIds.BUFF_LHZS]) {
    buff(id, { id })
    buff(id, { id, type: REMOVE })
  }
  expect(heard).toEqual([2, ['battle/buff/lhzs', true], ['battle/buff/lhzs', false]])
})

test('a hidden buff comes silently and leaves aloud; one without a row does no harm', async () => {
  const { buff } = await startBattle()
  const heard: number[] = []
  BattleMgr.onUpdateBuff(1, ({ buff_id }) => heard.push(buff_id))
  const hidden = SpellIds.BUFF_QSEB
  for (const id of [hidden, 987654]) {
    buff(id, { id })
    buff(id, { id, type: REMOVE })
  }
  // The hidden buff is heard once, for its removal. The id without a row does not count as hidden
  // and is heard both times.
  expect(heard).toEqual([hidden, 987654, 987654])
})

test('names tell friend, foe and hidden hero', async () => {
  const { role } = await startBattle({ mode: modes.twoAgainstTwo, seats: 4 })
  // Cutting off the hero's name leaves only the suffix; the player's own role has none.
  const names = BattleMgr.roles.map(({ heroName, heroNameDesc }) => heroNameDesc.slice(heroName.length))
  expect(names).toEqual(['', '(友)', '(敌)', '(敌)'])
  role(4).hero_id = 2
  role(3).hero_id = 2
  // Seats 3 and 4 now share a hero, so their names begin with the seat number, and the pattern
  // cuts off all that follows it. Seat 2 has a hero of its own and keeps the plain name.
  expect([2, 3, 4].map(id => role(id).heroName.replace(/号位.*/, ''))).toEqual([role(2).heroName, '3', '4'])
  BattleMgr.clear()
  const boss = await startBattle({ mode: modes.boss, seats: 2 })
  boss.role(2).isFaceDown = true
  expect([boss.role(2).heroNameDesc, boss.self.seatDesc]).toEqual(['2号位', '1号位(我)'])
  // The helper from the first battle finds the role of the current one.
  expect(role(1)).toBe(boss.self)
})

test('seen hand cards come and go once', async () => {
  const { role } = await startBattle()
  const heard: unknown[] = []
  role(2).on('cardChanged', (ids, removed) => heard.push([ids, removed]))
  role(2).updateHandCard([{ id: 5 }, { id: 6 }])
  // 6 is already known, so this call emits nothing; in the next one 9 was never seen and is left
  // out of the event.
  role(2).updateHandCard([{ id: 6 }])
  role(2).updateHandCard([{ id: 6 }, { id: 9 }], true)
  expect([heard, role(2).handCardIds]).toEqual([
    [
      [[5, 6], false],
      [[6], true],
    ],
    [5],
  ])
})

test('without a seat at the table the values are kept', async () => {
  const { role } = await startBattle()
  const two = role(2)
  // `Object.assign` runs the setters, so each value passes through the code that announces
  // changes, with no seat view to receive them.
  Object.assign(two, { hp: 4, strength: 3, figure: 2, isDead: true, comboData: combo(3), force: 2, isActioning: true })
  two.mainStat = 1
  expect([two.hp, two.strength, two.figure, two.isDead, two.mainStat]).toEqual([4, 3, 2, true, 1])
})

test('a skill without a row is added all the same; equipment answers with its card', async () => {
  const { self, deal } = await startBattle()
  self.addSpell(987654)
  expect(self.spells.at(-1)?.activated).toBe(false)
  const bow = deal(14, { zone: 5 })
  expect(self.getSpell(SpellIds.SHERIGONG)).toBe(bow.spell)
  // 987654 was added to the hero's skills above, yet `getSpell` asks for the table row first and
  // answers null without one.
  expect([self.getSpell(987654), self.getSpell(0)]).toEqual([null, null])
  // `toBe` compares identity: asking twice must give the same object, so that state kept on a
  // spell is not lost between calls.
  expect(self.getSpell(SpellIds.ZHILIAO)).toBe(self.getSpell(SpellIds.ZHILIAO))
})

import { expect, test } from 'vitest'
import { EcaType, HeroSpellType, PhaseType } from '#common/GameEnum'
import { NEXT_ACTION } from '#common/skillSentence'
import type { EcaRow } from '#common/tables'
import { client } from '#schema/messages'
import { Chance } from '../../../Chance'
import { row, rows } from '../../../tables'
import { createGame } from '../../createGame'
import type { Game } from '../../Game'
import type { Steps } from '../../rules/asks'
import { heal } from '../../rules/harm'
import { playOut } from '../../simulate'
import type { Role } from '../../state/Role'
import { learn } from './learn'
import type { DesignedSkill } from './power'
import { type Sentence, written } from './written'

const DUEL = 3

const valuesOf = (parameter: number): number[] => {
  const { SpecifyValues = [], ValueRangeMin = 0, ValueRangeMax = 0 } = row('workshop', 'parameter', 'Id', parameter)!
  const range = Array.from(
    { length: ValueRangeMax ? ValueRangeMax - ValueRangeMin + 1 : 0 },
    (_, i) => ValueRangeMin + i,
  )
  return [...SpecifyValues.map(({ Value }) => Value), ...range].filter(value => value > 0)
}

function partOf(chance: Chance, ecaType: EcaType, { OptionType, Params = [] }: EcaRow, next = 0) {
  const params = Params.map(id => ({ id, value: id === NEXT_ACTION ? next : chance.anyOf(valuesOf(id)) }))
  return new client.WorkShopECAItemData({ ecaType, optionId: OptionType, params })
}

/** Whatever a designer could write. */
function randomSkill(chance: Chance): DesignedSkill {
  const actions = rows('workshop', 'action')
  const action = chance.anyOf(actions)
  const child = action.Params?.includes(NEXT_ACTION)
    ? chance.anyOf(actions.filter(each => !each.Params?.includes(NEXT_ACTION)))
    : undefined
  const type = chance.between(HeroSpellType.Active, HeroSpellType.TriggerLimit)
  const isUsed = type === HeroSpellType.Active || type === HeroSpellType.ActiveLimit
  const rule = new client.WorkShopECAData({
    event: isUsed ? null : partOf(chance, EcaType.Event, chance.anyOf(rows('workshop', 'event'))),
    condition: partOf(chance, EcaType.Condition, chance.anyOf(rows('workshop', 'condition'))),
    action: partOf(chance, EcaType.Action, action, child?.OptionType),
    child_action: child ? partOf(chance, EcaType.Action, child) : null,
  })
  return { type, rule }
}

test('whatever designers write, computers can play it to the end of a battle', () => {
  const chance = new Chance(7)
  for (let battle = 0; battle < 250; battle++) {
    const fighters = [22, 42].map((hero, i) => {
      const ownSkills = [0, 1].map(at => 70_000_000 + battle * 10 + i * 2 + at)
      const skills = ownSkills.map(id => ({ id, skill: randomSkill(chance) }))
      for (const { id, skill } of skills) learn(id, '试', '', skill)
      return { written: skills, fighter: { hero, ownSkills, hp: 20, attack: 4, stats: [5, 5, 5] } }
    })
    const seats = fighters.map(({ fighter }, i) => ({ user_id: i + 1, fighter }))
    try {
      playOut(createGame({ mode: DUEL, seats, seed: battle }))
    } catch (error) {
      const written = fighters.flatMap(each => each.written.map(({ skill }) => JSON.stringify(skill)))
      throw new Error(`battle ${battle}: ${error}\n${written.join('\n')}`, { cause: error })
    }
  }
  expect.assertions(0)
}, 120_000)

let lastSpell = 80_000_000

/** A battle of two in the first play phase, in which both have the skill. */
function begin(sentence: Sentence) {
  const spell = ++lastSpell
  learn(spell, '试', '', written(sentence))
  const fighter = { hero: 100004, stats: [6, 6, 6], hp: 20, ownSkills: [spell], hand: [55, 49, 71, 44] }
  const game = createGame({ mode: DUEL, seed: 1, seats: [1, 2].map(user_id => ({ user_id, fighter })) })
  game.start()
  const decide = () => game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  while (!game.battle.turn || game.battle.phase !== PhaseType.PhaseTypePlay) decide()
  const own = game.battle.turn
  return { game, spell, own, foe: game.battle.others(own)[0]! }
}

const use = ({ game, own, spell, foe }: { game: Game; own: Role; foe: Role; spell: number }, isAimed: boolean) =>
  game.answer(own, { spell, targets: isAimed ? [foe.id] : [] })

test.each<[string, Omit<Sentence, 'type'>, boolean, (own: Role, foe: Role) => unknown, unknown]>([
  ['对任意 1个目标，造成3点物理伤害', { action: [3010101, { 1: 2, 5: 1, 6: 3 }] }, true, (_, foe) => foe.hp, 17],
  [
    '失去2点生命值，对全部目标，造成4点法术伤害',
    { condition: [20301, { 7: 2 }], action: [3010202, { 6: 4 }] },
    false,
    (own, foe) => [own.hp, foe.hp],
    [18, 16],
  ],
  [
    '失去2力量，你增加2点速度属性',
    { condition: [20401, { 22: 2 }], action: [3040109, { 22: 2, 21: 3 }] },
    false,
    ({ base }) => [base.strength, base.speed],
    [4, 8],
  ],
  ['将你的生命值设置为7', { action: [3020209, { 12: 7 }] }, false, own => own.hp, 7],
  ['为你增加5点生命值及上限', { action: [3020309, { 13: 5 }] }, false, own => [own.hp, own.maxHp], [25, 25]],
  ['你从公共牌堆中抽2张公共牌', { action: [3030112, { 14: 2 }] }, false, own => own.publicCards.length, 8],
  [
    '你使其他 1个目标处于无法进攻状态，持续2回合',
    { action: [3060324, { 3: 2, 5: 1, 26: 2, 25: 2 }] },
    true,
    (_, foe) => foe.is('cannotAttack'),
    true,
  ],
  [
    '选择一名其他角色，若其拥有基本牌，你可执行：你恢复生命',
    { action: [3060117, { 16: 1, 23: 3010302 }], next: [3010302, { 7: 1 }] },
    true,
    (_, foe) => foe.hp,
    19,
  ],
])('a designed skill does what it says: %s', (_, sentence, isAimed, look, expected) => {
  const table = begin({ type: HeroSpellType.Active, ...sentence })
  expect(use(table, isAimed)).toBe(true)
  expect(look(table.own, table.foe)).toEqual(expected)
  expect(use(table, isAimed)).toBe(false)
})

test('a skill that must act changes the blow, and does not answer itself', () => {
  const { game, own, foe } = begin({ type: HeroSpellType.Lock, event: 10309, action: [3020109, { 11: 2 }] })
  own.hp = 10
  function* healed(): Steps {
    yield* heal(game.battle, own, 1)
  }
  game.interject(healed())
  expect([own.hp, foe.hp]).toEqual([13, 20])
})

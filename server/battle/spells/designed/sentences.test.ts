// Every sentence that designers can put together, beside what a reader of it expects. A new option is one more line.
import { expect, test } from 'vitest'
import { partSentence } from '#common/designedSkills/skillSentence'
import { EcaType, HeroSpellType, PhaseType } from '#common/GameEnum'
import { client, gameconf } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { attack } from '#server/battle/rules/attack'
import { armorBuff, bannedCardsBuff } from '#server/battle/rules/buffIds'
import { beginCombo } from '#server/battle/rules/combo'
import { goOn } from '#server/battle/rules/goOn'
import { heal, hurt } from '#server/battle/rules/harm'
import { canUse } from '#server/battle/rules/legal'
import { parryBuff } from '#server/battle/rules/readied'
import { resolveCard } from '#server/battle/rules/useCard'
import type { Steps } from '#server/battle/state/asks'
import { addBuff } from '#server/battle/state/buffs'
import type { Role } from '#server/battle/state/Role'
import { row, rows } from '#server/tables'
import { learn } from './learn'
import { type Part, type Sentence, written } from './written'

const { Active, Lock, ActiveLimit } = HeroSpellType
const { DTPhysical, DTSpell } = gameconf.DamageType
/**
 * The game mode for each number of seats; only tables of two and of eight can be made.
 */
const modes: Record<number, number> = { 2: 3, 8: 5 }
/** Attack, defence, attack, a card that destroys others and one that draws two; then two build cards. */
const hand = [55, 49, 71, 44, 54, 1004, 1007]
const untouchable = 85
/**
 * Each table takes a new id, because learned skills stay in shared tables. Tests that read this
 * mean the table begun last.
 */
let last = 80_000_000

interface Table {
  game: Game
  own: Role
  foe: Role
  /** Uses the skill, and then chooses these roles when it asks. */
  use(targets?: readonly Role[], then?: readonly Role[]): boolean
  /** Lets something happen; the user of the skill chooses these roles when it asks. */
  run(steps: Steps<unknown>, then?: readonly Role[]): void
  /** 4 points of damage, as by an attack. */
  strike(by: Role, target: Role, type?: gameconf.DamageType, then?: readonly Role[]): void
}

/** All have 20 of 30 hit points, 6 of each attribute and an attack of 4. Whoever is free to play has the skill. */
function begin(sentence: Sentence, seats = 2): Table {
  const spell = ++last
  learn(spell, '试', '', written(sentence))
  const fighter = { hero: 100004, stats: [6, 6, 6], hp: 20, maxHp: 30, attack: 4, ownSkills: [spell], hand }
  // Everybody gets the skill at first, as it is not known here who will have the first turn.
  const all = Array.from({ length: seats }, (_, i) => ({ user_id: i + 1, fighter: { ...fighter } }))
  const game = createGame({ mode: modes[seats]!, seed: 1, seats: all })
  game.start()
  const decide = () => game.decide(game.waiting[0]!)
  // On the way to the first play phase the battle start, the turn start and the draw have already
  // happened with the skill in place. The event tests rely on that.
  while (!game.battle.turn || game.battle.phase !== PhaseType.PhaseTypePlay) decide()
  const own = game.battle.turn
  const foe = game.battle.foes(own)[0]!
  // From here on only the user has the skill, so nothing that the others do with it can blur a
  // result.
  for (const role of game.battle.others(own)) {
    role.skills.length = 0
    role.changed()
  }
  /** Until the user is free to go on. */
  const settle = (then: readonly Role[]) => {
    // A question of 40 seconds put to the user is taken as his free play. The limit of 50 rounds
    // ends a battle that never comes back to it.
    for (let i = 0; i < 50 && game.ask && !(game.ask.seconds === 40 && game.waiting[0] === own); i++) {
      const numbers = then.map(({ id }) => id)
      // The wanted roles are offered to every question that the user gets. Where they do not fit,
      // or none are given, the game decides for him.
      if (!then.length || game.waiting[0] !== own || !game.answer(own, { numbers })) decide()
    }
  }
  const run: Table['run'] = (steps, then = []) => {
    game.interject(
      (function* () {
        // The wrapper drops the result of the steps, since tests look at the table instead.
        yield* steps
      })(),
    )
    settle(then)
  }
  return {
    game,
    own,
    foe,
    run,
    use(targets = [], then = []) {
      // A skill without a rule for what it takes may be given any public card.
      const cards = own.publicCards.filter(card => game.battle.book.spells[spell]?.takes?.(card, own) ?? true)
      // The price is not known here, so 0 to 3 cards are tried until the game accepts. With a
      // price of two cards, none and one are refused first. The reversed order gives a price that
      // wants certain cards a second chance.
      const isUsed = [0, 1, 2, 3].some(count =>
        [cards, cards.toReversed()].some(each =>
          game.answer(own, {
            spell,
            targets: targets.map(({ id }) => id),
            cards: each.slice(0, count).map(({ id }) => id),
          }),
        ),
      )
      settle(then)
      return isUsed
    },
    strike: (by, target, type = DTPhysical, then = []) =>
      run(hurt(game.battle, { target, by, amount: 4, type, kind: 'attack', spell: 900_000 }), then),
  }
}

/**
 * Gives the readable sentence that serves as the name of a test. The keys of the values are
 * parameter ids, which become strings as object keys and so are turned back into numbers.
 */
const sentenceOf = ([option, values = {}]: Part, sheet: 'action' | 'condition' = 'action') =>
  partSentence(
    row('workshop', sheet, 'OptionType', option)!,
    new client.WorkShopECAItemData({
      ecaType: EcaType.Action,
      optionId: option,
      params: Object.entries(values).map(([id, value]) => ({ id: Number(id), value })),
    }),
    id => row('workshop', 'parameter', 'Id', id),
  )

/**
 * The looks that return a pair name the user first and the foe second. Untouched, the three below
 * give [20, 20], [7, 5] and [6, 6].
 */
const hps = ({ own, foe }: Table) => [own.hp, foe.hp]
const held = ({ own, foe }: Table) => [own.publicCards.length, foe.publicCards.length]
const strength = ({ own, foe }: Table) => [own.base.strength, foe.base.strength]
/**
 * A plain blow would leave 16. The row that adds 3 expects 13, which is 20 - (4 + 3), and the one
 * that takes off 1 expects 17.
 */
const strikes = (table: Table) => {
  table.strike(table.own, table.foe)
  return table.foe.hp
}
/** With layers that only stop physical damage. */
const pierces = (type: gameconf.DamageType) => (table: Table) => {
  // Without a skill the four layers would swallow a physical blow of 4 and let a spell through.
  // Both rows expect the reverse: 20 after the spell and 16 after the physical blow.
  const { own, foe, game } = table
  addBuff(game.battle, { conf: armorBuff, role: foe, caster: foe, spell: 0, stack: 4 })
  table.strike(own, foe, type)
  return foe.hp
}
/** What one card that goes on with a combo costs the foe. */
const combo = ({ own, foe, game, run }: Table) => {
  // Needs two public cards: the first opens the combo and the second goes on with it, and only the
  // going on is run as steps that can hurt.
  const [first, second] = own.publicCards
  run(
    (function* () {
      beginCombo(game.battle, own, foe, [first!])
      yield* goOn(game.battle, own, second!)
    })(),
  )
  return 20 - foe.hp
}
/**
 * Healing the user from 20 to 23 is the visible sign that a following action took place.
 */
const healCard: Part = [3020109, { 11: 3 }]
/**
 * Parameter 23 of a leading action holds this option, and the sentence carries the action itself
 * as well.
 */
const next = healCard[0]

type Look = (table: Table) => unknown
/** Whom the user chooses: himself, the foe, or nobody; with a second word he chooses again while the skill is at work. */
type Aim = '' | 'own' | 'foe'
/**
 * Each line holds the action with its values by parameter id, the target, what to look at and what
 * it must show. For example, 3030110 with 14: 2 moves two cards from the foe to the user, so [7,
 * 5] becomes [9, 3].
 */
const actions: [Part, Aim, Look, unknown][] = [
  [[3010101, { 1: 2, 5: 1, 6: 3 }], 'foe', hps, [20, 17]],
  [[3010102, { 6: 3 }], '', hps, [20, 17]],
  [[3010201, { 1: 1, 5: 1, 6: 3 }], '', hps, [20, 17]],
  [[3010202, { 6: 3 }], '', hps, [20, 17]],
  [[3010301, { 1: 3, 5: 1, 7: 3 }], 'foe', hps, [20, 17]],
  [[3010302, { 7: 3 }], '', hps, [20, 17]],
  [[3010403, { 8: 3 }], '', strikes, 13],
  [[3010403, { 8: 10 }], '', strikes, 14],
  [[3010403, { 8: 11 }], '', strikes, 12],
  [[3010404, { 9: 1 }], '', strikes, 17],
  [[3010404, { 9: 11 }], '', strikes, 20],
  [[3010505, { 27: 1 }], '', pierces(DTSpell), 20],
  [[3010506, { 27: 1 }], '', pierces(DTPhysical), 16],
  [[3010607, { 6: 3 }], '', combo, 4],
  [[3010608, { 10: 1, 8: 3 }], '', combo, 4],
  [[3010608, { 10: 1, 8: 10 }], '', combo, 2],
  [[3010608, { 10: 1, 8: 11 }], '', combo, 2],
  [[3010608, { 10: 2, 8: 3 }], '', combo, 1],
  [[3020109, { 11: 3 }], '', hps, [23, 20]],
  [[3020101, { 1: 2, 5: 1, 11: 3 }], 'own', hps, [23, 20]],
  [[3020102, { 11: 3 }], '', hps, [23, 23]],
  [[3020201, { 1: 3, 5: 1, 12: 5 }], 'foe', hps, [20, 5]],
  [[3020209, { 12: 27 }], '', hps, [27, 20]],
  [[3020202, { 12: 5 }], '', hps, [5, 5]],
  [[3020309, { 13: 5 }], '', ({ own }) => [own.hp, own.maxHp], [25, 35]],
  [[3030110, { 14: 2 }], 'foe', held, [9, 3]],
  [[3030111, { 14: 2 }], '', held, [9, 3]],
  [[3030112, { 14: 2 }], '', held, [9, 5]],
  [[3030113, { 14: 2 }], 'own', held, [9, 3]],
  [[3030114, { 14: 2 }], 'own', held, [9, 3]],
  [[3030115, { 14: 2 }], 'own', held, [9, 5]],
  [[3030216, { 17: 2, 19: 12 }], '', held, [8, 5]],
  [[3030216, { 17: 1, 19: 11 }], 'foe', held, [7, 4]],
  [[3030301, { 19: 12 }], 'foe', held, [7, 7]],
  [[3030309, { 20: 13 }], '', hps, [24, 20]],
  [[3030401, { 5: 1, 15: 1 }], '', ({ foe }) => foe.buildCards.length, 1],
  [[3030402, { 15: 2 }], '', ({ foe }) => foe.buildCards.length, 0],
  [[3040101, { 1: 2, 5: 1, 22: 3, 21: 1 }], 'own', strength, [9, 6]],
  [[3040102, { 22: 3, 21: 1 }], '', strength, [9, 9]],
  [[3040109, { 22: 3, 21: 1 }], '', strength, [9, 6]],
  [[3040201, { 1: 3, 5: 1, 22: 3, 21: 1 }], 'foe', strength, [6, 3]],
  [[3040202, { 22: 3, 21: 1 }], '', strength, [6, 3]],
  [[3040209, { 22: 3, 21: 1 }], '', strength, [3, 6]],
  [[3060117, { 16: 1, 23: next }], 'foe', hps, [23, 20]],
  [[3060117, { 16: 2, 23: next }], 'foe', hps, [20, 20]],
  [[3060324, { 3: 2, 5: 1, 26: 2, 25: 2 }], 'foe', ({ foe }) => foe.is('cannotAttack'), true],
  [[3060302, { 26: 3, 25: 2 }], '', ({ foe }) => foe.is('cannotDefend'), true],
]
test.each(actions.map(([action, ...rest]) => [sentenceOf(action), action, ...rest] as const))(
  '%s',
  (_, action, aim, look, expected) => {
    // Only actions with parameter 23 lead on to another, so only they get one; spreading undefined
    // adds nothing.
    const table = begin({ type: ActiveLimit, action, ...(action[1]?.[23] && { next: healCard }) })
    expect(table.use(aim ? [table[aim]] : [])).toBe(true)
    expect(look(table)).toEqual(expected)
  },
)

const { CSTHeart } = gameconf.CardSuitType
const high = 13
/** The cards that decide lie as the case needs them. */
const chains: [Part, boolean, (table: Table) => void][] = [
  [[3060118, { 16: 1, 23: next }], true, ({ game }) => void (game.battle.whim.between = () => 1)],
  [[3060118, { 16: 1, 23: next }], false, ({ game }) => void (game.battle.whim.between = () => 0)],
  [[3060219, { 18: 1, 23: next }], true, ({ game }) => lay(game, [CSTHeart])],
  [[3060219, { 18: 2, 23: next }], false, ({ game }) => lay(game, [CSTHeart])],
  [[3060220, { 18: 2, 23: next }], false, ({ game }) => lay(game, [CSTHeart])],
  [[3060221, { 23: next }], true, () => {}],
  [[3060221, { 23: next }], false, ({ own }) => lower(own)],
  [[3060222, { 23: next }], true, ({ foe }) => lower(foe)],
  [[3060222, { 23: next }], false, ({ own }) => lower(own)],
  [[3060223, { 23: next }], true, ({ foe }) => lower(foe)],
  [[3060223, { 23: next }], false, () => {}],
]
function lay({ battle }: Game, suits: readonly number[]): void {
  // The front of the array is the top of the pile, so the first suit given belongs to the next
  // card turned up. Only the suit changes; the card stays the same object.
  suits.forEach((suit, i) => void Object.assign(battle.pile.cards[i]!, { suit }))
}
/**
 * Turns a 13 into 0 and leaves smaller numbers alone, so this role loses a comparison with anybody
 * who still holds a 13.
 */
const lower = (role: Role) => role.publicCards.forEach(card => void Object.assign(card, { num: card.num % high }))
test.each(chains.map(([action, ...rest]) => [sentenceOf(action), rest[0], action, rest[1]] as const))(
  '%s: %s',
  (_, happens, action, prepare) => {
    const table = begin({ type: Active, action, next: healCard })
    prepare(table)
    // These actions want no target when the skill is used, and the others need the foe.
    expect(table.use(action[0] === 3060222 || action[1]?.[18] ? [] : [table.foe])).toBe(true)
    expect(hps(table)).toEqual([happens ? 23 : 20, 20])
  },
)

test('every action has a line here', () => {
  const tried = new Set([...actions, ...chains].map(([[option]]) => option))
  // Comparing with an empty list makes a failure print the rows that still lack a line.
  expect(rows('workshop', 'action').filter(({ OptionType }) => !tried.has(OptionType))).toEqual([])
})

test('a lucky judge goes on until a card does not suit', () => {
  const table = begin({ type: Active, action: [3060220, { 18: 1, 23: next }], next: healCard })
  // Two hearts heal 3 each and the third card is of another suit, so the user ends at 20 + 3 + 3.
  lay(table.game, [CSTHeart, CSTHeart, CSTHeart + 1])
  table.use()
  expect(table.own.hp).toBe(26)
})

/**
 * Each line holds the price, what to look at, what it shows after paying and healing 3, and how to
 * make the user too poor. A price of 2 hit points gives 20 - 2 + 3 = 21, and at exactly 2 he
 * cannot pay it, since he has to survive. For 20404 three attributes of 1 are not enough, because
 * the 2 points must come from a single one.
 */
const conditions: [Part, Look, unknown, (own: Role) => void][] = [
  [[20101, { 6: 2 }], held, [5, 5], own => void (own.hand.cards.length = 1)],
  [[20102, { 6: 1, 20: 12 }], held, [6, 5], own => void (own.hand.cards.length = 4)],
  [[20201, { 6: 2 }], hps, [21, 20], own => void (own.hp = 2)],
  [[20202, { 6: 2 }], hps, [21, 20], own => void (own.hp = 2)],
  [[20301, { 7: 2 }], hps, [21, 20], own => void (own.hp = 2)],
  [[20401, { 22: 2 }], ({ own }) => own.base.strength, 4, own => void (own.base.strength = 1)],
  [[20402, { 22: 2 }], ({ own }) => own.base.intellect, 4, own => void (own.base.intellect = 1)],
  [[20403, { 22: 2 }], ({ own }) => own.base.speed, 4, own => void (own.base.speed = 1)],
  [[20404, { 22: 2 }], all, 16, own => void Object.assign(own.base, { strength: 1, intellect: 1, speed: 1 })],
  [[20405, { 22: 2 }], all, 12, own => void (own.base.speed = 1)],
  [[20501], hps, [23, 20], own => void own.uses.set(last, { turn: 1, game: 1, wait: 0, perTurn: 1, perBattle: 0 })],
]
/**
 * Starts at 18. Losing 2 from one attribute leaves 16, and losing 2 from each leaves 12.
 */
function all({ own: { base } }: Table) {
  return base.strength + base.intellect + base.speed
}
test.each(conditions.map(([condition, ...rest]) => [sentenceOf(condition, 'condition'), condition, ...rest] as const))(
  '%s, and who cannot pay does not use it',
  (_, condition, look, expected, impoverish) => {
    const table = begin({ type: Active, condition, action: healCard })
    expect(table.use()).toBe(true)
    expect(look(table)).toEqual(expected)
    // A fresh table is needed, because the skill of the first one is used up for this turn.
    const { game, own } = begin({ type: Active, condition, action: healCard })
    // Shows that the later refusal comes from the poverty alone.
    expect(canUse(game.battle, own, last)).toBe(true)
    impoverish(own)
    expect(canUse(game.battle, own, last)).toBe(false)
  },
)

const won = ({ own, foe, game, run }: Table) => {
  // An empty hand leaves the foe nothing to defend with, so the attack is sure to be won.
  foe.hand.cards.length = 0
  run(attack(game.battle, own, [], foe))
}
/**
 * Nothing is left to do for moments that passed while the table was being set up.
 */
const happened = () => {}
/**
 * Events of the designers' sheet and what brings them about. The skill adds 1 strength each time,
 * so the expected 7 also proves that the event came exactly once.
 */
const events: [number, (table: Table) => void][] = [
  [10101, happened],
  [10102, happened],
  [
    10103,
    ({ game, own }) => {
      game.answer(own, null)
      // Passing only ends the play phase; the rest of the turn has to run before its end is
      // reached.
      while (game.battle.turn === own) game.decide(own)
    },
  ],
  [10201, happened],
  [10202, happened],
  [10203, played],
  [10204, played],
  [10203, attacked],
  [10204, attacked],
  [10301, won],
  [10302, won],
  [10303, won],
  [
    10304,
    ({ own, foe, game, run }) => {
      // This buff stands in for a defence card, so the attack on the user is warded off whatever
      // he holds.
      addBuff(game.battle, { conf: parryBuff, role: own, caster: own, spell: 0 })
      run(attack(game.battle, foe, [], own))
    },
  ],
  [10305, ({ own, foe, strike }) => strike(own, foe)],
  [10306, ({ own, foe, strike }) => strike(own, foe)],
  [10307, ({ own, foe, strike }) => strike(foe, own)],
  [10308, ({ own, foe, strike }) => strike(foe, own)],
  [10309, ({ own, game, run }) => run(heal(game.battle, own, 1))],
  [10401, happened],
]
function played({ game, own, foe }: Table): void {
  const card = own.hand.cards.find(each => each.template.Name === '摧毁')!
  game.answer(own, { card: card.id, targets: [foe.id] })
  // Goes on until somebody is free to play again, by when the card has taken full effect.
  while (game.ask!.seconds !== 40) game.decide(game.waiting[0]!)
}
/** An attack uses its cards. */
function attacked({ game, own, foe, run }: Table): void {
  run(attack(game.battle, own, own.publicCards.slice(0, 1), foe))
}
test.each(events.map(([event, cause]) => [row('workshop', 'event', 'OptionType', event)!.Name, event, cause] as const))(
  '%s',
  (_, event, cause) => {
    // A skill of this type acts without asking its owner, so no answer has to be prepared.
    const table = begin({ type: Lock, event, action: [3040109, { 22: 1, 21: 1 }] })
    cause(table)
    expect(table.own.base.strength).toBe(7)
  },
)

const wasHurt = 10308
const healAny: Part = [3020101, { 1: 2, 5: 1, 11: 3 }]

test.each([
  [2, 'player'],
  [2, 'computer'],
  [8, 'player'],
  [8, 'computer'],
])('among %i a %s helps himself, not whoever struck or was compared with him', (seats, who) => {
  // The player names himself when asked; for the computer nothing is given, so the game has to
  // find the right role by worth.
  const itself = ({ own }: Table) => (who === 'player' ? [own] : [])
  const hurt = begin({ type: Lock, event: wasHurt, action: healAny }, seats)
  hurt.strike(hurt.foe, hurt.own, DTPhysical, itself(hurt))
  // A blow of 4 and then a healing of 3: 20 - 4 + 3 = 19. Had the healing gone to the striker,
  // this would show 16.
  expect(hps(hurt)).toEqual([19, 20])

  const action: Part = [3060117, { 16: 1, 23: healAny[0] }]
  const compared = begin({ type: Active, action, next: healAny }, seats)
  expect(compared.use([compared.foe], itself(compared))).toBe(true)
  expect(hps(compared)).toEqual([23, 20])
})

test.each([
  [1, (role: Role) => role.buff(bannedCardsBuff) !== undefined],
  [2, (role: Role) => role.is('cannotAttack')],
  [3, (role: Role) => role.is('cannotDefend')],
  [4, (role: Role) => role.is('cannotUseSkills')],
  [5, (role: Role) => role.is('cannotBuild')],
])('state %i lasts for as many turns of its carrier as it says', (state, holds) => {
  for (const turns of [1, 2]) {
    const { game, foe, use } = begin({ type: ActiveLimit, action: [3060324, { 3: 2, 5: 1, 26: state, 25: turns }] })
    expect(use([foe])).toBe(true)
    const held: boolean[] = []
    while (held.length < 3) {
      const { turn, phase } = game.battle
      // Looks once in each turn of the foe, when he is free to play; the null below then ends that
      // phase.
      if (turn === foe && phase === PhaseType.PhaseTypePlay && game.ask!.seconds === 40) held.push(holds(foe))
      // Some questions cannot be passed with null, and those are decided by the game.
      if (!game.answer(game.waiting[0]!, null)) game.decide(game.waiting[0]!)
    }
    // One turn gives true, false, false, and two turns give true, true, false.
    expect(held).toEqual([true, turns > 1, false])
  }
})

test('a blow on its way is changed, and the next one is not', () => {
  const { own, foe, strike } = begin({ type: Lock, event: 10307, action: [3010404, { 9: 10 }] })
  strike(foe, own)
  // The blow of 4 is cut to 2 before it lands.
  expect(own.hp).toBe(18)
  const { own: by, foe: hit, strike: hurts } = begin({ type: Active, action: [3010403, { 8: 3 }] })
  for (const _ of [1, 2]) hurts(by, hit)
  expect(hit.hp).toBe(12)
})

test('among eight, three are reached, one hands cards to another, and two others measure each other', () => {
  const three = begin({ type: Active, action: [3010101, { 1: 3, 5: 3, 6: 3 }] }, 8)
  // Skips the two nearest in the list, so that a skill that simply takes the first roles would
  // fail.
  const chosen = three.game.battle.others(three.own).slice(2, 5)
  expect(three.use(chosen)).toBe(true)
  expect(three.game.battle.roles.filter(({ hp }) => hp === 17)).toEqual(chosen)

  const pass = begin({ type: Active, action: [3030113, { 14: 2 }] }, 8)
  const [, taker, giver] = pass.game.battle.others(pass.own)
  const before = giver!.publicCards
  // The taker is the target given on use, and the giver is the answer to the question that
  // follows.
  expect(pass.use([taker!], [giver!])).toBe(true)
  // Follows the cards themselves and not their number, which proves that they came from this
  // giver.
  expect(before.filter(card => card.zone === taker!.hand)).toHaveLength(2)

  const measure = begin({ type: Active, action: [3060223, { 23: next }], next: healCard }, 8)
  const [, one, other] = measure.game.battle.others(measure.own)
  lower(one!)
  expect(measure.use([one!, other!])).toBe(true)
  // The following action works for whoever wins the comparison, so the other one is healed and the
  // user, who only set it going, is not.
  expect([measure.own.hp, one!.hp, other!.hp]).toEqual([20, 20, 23])
})

test('a defence that is kept ready stops one attack, and a ban one card', () => {
  const defended = begin({ type: Active, action: [3030216, { 17: 1, 19: 79 }] })
  expect(defended.use()).toBe(true)
  for (const _ of [1, 2]) {
    // Emptied before each attack, so that only the readied defence can stop a blow. The first is
    // stopped and the second costs 4, which leaves 16.
    defended.own.hand.cards.length = 0
    defended.run(attack(defended.game.battle, defended.foe, [], defended.own))
  }
  expect(defended.own.hp).toBe(16)

  const { own, foe, use, game, run } = begin({ type: Active, action: [3030216, { 17: 1, 19: 167 }] })
  expect(use()).toBe(true)
  const [draw] = foe.publicCards.filter(card => card.template.Name === '摧毁')
  const before = own.publicCards.length
  run(resolveCard(game.battle, foe, draw!, [own]))
  // The card would have cost the user some of his own; an unchanged count shows that it was
  // stopped.
  expect(own.publicCards.length).toBe(before)
})

test('who may go on need not: the player is asked, and a computer does nothing against itself', () => {
  const harm: Part = [3040209, { 22: 1, 21: 1 }]
  const lucky = { type: Active, action: [3060219, { 18: 1, 23: harm[0] }], next: harm } satisfies Sentence
  // Undefined leaves the decision to the game, null declines, and an empty list of numbers
  // accepts. Only accepting costs the point of strength, from 6 to 5.
  for (const [choice, expected] of [
    [undefined, 6],
    [null, 6],
    [{ numbers: [] }, 5],
  ] as const) {
    const { game, own } = begin(lucky)
    // A heart makes the judgement succeed, so that the question whether to go on is reached at
    // all.
    lay(game, [CSTHeart])
    expect(game.answer(own, { spell: last })).toBe(true)
    if (choice === undefined) game.decide(own)
    else expect(game.answer(own, choice)).toBe(true)
    expect(own.base.strength).toBe(expected)
  }
})

test('whoever turns a card pays with others', () => {
  const action: Part = [3030216, { 17: 2, 19: 12 }]
  const { own, use, game } = begin({ type: Active, condition: [20101, { 6: 2 }], action })
  const held = own.hand.cards.splice(0)
  // Two public cards would cover the price of two, but one of them has to be turned, so three are
  // needed.
  own.hand.cards.push(...held.filter(({ isPublic }) => isPublic).slice(0, 2))
  expect(canUse(game.battle, own, last)).toBe(false)
  own.hand.cards.splice(0, 2, ...held)
  const before = own.publicCards.length
  expect(use()).toBe(true)
  // Two cards are paid, one is turned, and the turned card brings in two.
  expect(own.publicCards.length).toBe(before - 2 - 1 + 2)
})

test('chance takes from an attribute that is there', () => {
  const { own, foe, use } = begin({ type: Active, action: [3040202, { 22: 2, 21: 4 }] })
  // With the other two attributes at 0, the 2 points can only come from speed, which falls from 6
  // to 4. The user does not gain them.
  Object.assign(foe.base, { strength: 0, intellect: 0 })
  expect(use()).toBe(true)
  expect([foe.base.speed, own.base.speed]).toEqual([4, 6])
})

test('nobody takes from the untouchable for somebody else', () => {
  const { game, own, foe, use } = begin({ type: Active, action: [3030114, { 14: 1 }] }, 8)
  addBuff(game.battle, { conf: untouchable, role: foe, caster: foe, spell: 0 })
  const before = foe.publicCards.length
  expect(use([own])).toBe(true)
  expect(foe.publicCards.length).toBe(before)
})

test('a skill does not answer itself, and is not used twice in a turn', () => {
  const { own, game, run } = begin({ type: Lock, event: 10309, action: healCard })
  run(heal(game.battle, own, 1))
  // 20 + 1 + 3: the healing by the skill is itself a healing, but the skill is busy then and does
  // not answer it.
  expect(own.hp).toBe(24)
  const { use } = begin({ type: Active, action: healCard })
  // The order matters: the first use is accepted and uses up the one allowed per turn.
  expect([use(), use()]).toEqual([true, false])
})

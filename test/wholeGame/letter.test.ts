/*
 * Checks single rules of the battle server, each in a small battle of its own. A case builds a
 * table with begin, hands out cards or equipment with hold and wear, and then drives the game
 * through answer, decide and interject. Its function returns a plain value, which the runner at
 * the end compares with the expected one. The seed is fixed and each seat gets the same fighter,
 * so the figures follow from 20 hit points, stats of 6 and an attack of 3. The battle keeps its
 * state between steps, so the order within a case matters.
 */
import { expect, test } from 'vitest'
import { PhaseType } from '#common/GameEnum'
import { gameconf, logicmsg } from '#schema/messages'
import { cardIdeas } from '#server/battle/computer/ideas'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { choosableRoles } from '#server/battle/rules/filters'
import { hurt, lose } from '#server/battle/rules/harm'
import { canPlay, canUse } from '#server/battle/rules/legal'
import { take } from '#server/battle/rules/moves'
import { attackId, attackRuleId, defenceId, destroyId } from '#server/battle/rules/spellIds'
import { resolveCard } from '#server/battle/rules/useCard'
import type { Steps } from '#server/battle/state/asks'
import type { Listener } from '#server/battle/state/Battle'
import { addBuff } from '#server/battle/state/buffs'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { rows } from '#server/tables'

const { CSTDiamond, CSTSpade } = gameconf.CardSuitType
const { DTSpell } = gameconf.DamageType
const [stones, duel, pairs] = [1, 3, 7]
const sunWukong = 52
/** Cards by their templates. */
const [duelCard, strike, phoenix, healing, stone] = [133, 78, 312, 13, 1]

interface Table {
  game: Game
  /** Whose turn it is, and who else sits there. */
  own: Role
  foe: Role
  other: Role
  friend: Role
}

/** A battle in its first play phase, with skills for whose turn it is and for his first foe. */
function begin(skills: number[] = [], theirs: number[] = [], mode = duel, hear?: Listener): Table {
  const fighter = { hero: 62, stats: [6, 6, 6], hp: 20, maxHp: 30, attack: 3, ownSkills: [], hand: [55, 49, 71, 44] }
  const seats = Array.from({ length: mode === pairs ? 4 : 2 }, (_, i) => ({ user_id: i + 1, fighter }))
  const game = createGame({ mode, seed: 1, seats, hear })
  game.start()
  // Decides for whoever is asked first, until somebody has the turn and has come to the play
  // phase. The setup before a first turn is passed in the same way.
  while (!game.battle.turn || game.battle.phase !== PhaseType.PhaseTypePlay) game.decide(game.waiting[0]!)
  const own = game.battle.turn
  // Two seats leave no second foe and no friend, so other and friend are undefined there despite
  // their types. Only cases with pairs may use them.
  const [foe, other] = game.battle.foes(own)
  const friend = game.battle.friends(own).find(role => role !== own)
  learn(own, skills)
  learn(foe!, theirs)
  return { game, own, foe: foe!, other: other!, friend: friend! }
}

/**
 * The skills go straight into the role's list, so the role and then the battle must be told of the
 * change afterwards.
 */
function learn(role: Role, skills: readonly number[]): void {
  role.skills.push(...skills)
  role.changed()
  role.battle.update(role)
}

/** A new card in the hand of the role. */
function hold({ battle }: Role, role: Role, template: number, suit?: number, num?: number): Card {
  const card = battle.card(template, suit, num)
  // A fresh card lies nowhere, so it is first put among the removed ones, with its zone and the
  // zone's list in agreement. From there take can move it like any other card.
  card.zone = battle.removed
  battle.removed.cards.push(card)
  take(battle, role, [card])
  return card
}

/**
 * Resolves a fresh card as if the role had used it without targets. It costs no card of the hand
 * and needs no free play, so either side can be equipped at any time.
 */
const wear = ({ game }: Table, role: Role, template: number) =>
  game.interject(resolveCard(game.battle, role, game.battle.newCard(template), []))

/**
 * Passes on whatever the steps ask and drops their result, so that steps which return something,
 * as those of hurt, fit where plain ones are wanted.
 */
function* after(steps: Steps<unknown>): Steps {
  yield* steps
}

/**
 * Deals spell damage outside of any card or turn order. In contrast to lose, it goes through hurt,
 * so what answers to damage has its say.
 */
const burn = ({ game }: Table, by: Role, target: Role, amount: number) =>
  game.interject(after(hurt(game.battle, { target, by, amount, type: DTSpell, kind: 'spell', spell: 100039 })))

/** Everybody declines until free play goes on. */
function settle({ game, own }: Table): void {
  // Free play is told from other questions by its time: it is the one that gives whose turn it was
  // at the start more than 30 seconds.
  const isDone = () => game.waiting[0] === own && game.ask!.seconds > 30
  // Null declines. Where a question does not accept that, the computer decides, so the loop gets
  // on in either case. It also ends when the battle is won.
  while (!game.winners && !isDone()) if (!game.answer(game.waiting[0]!, null)) game.decide(game.waiting[0]!)
}

/**
 * Plays the first attack card in the hand against the first foe and tells whether the game took
 * it. Without such a card, the answer goes out with an empty list of cards. The foe's reaction is
 * still open afterwards, which is why most callers go on with settle.
 */
function attack(table: Table): boolean {
  const cards = table.own.hand.cards.filter(({ spell }) => spell === attackId).slice(0, 1)
  const choice = { spell: attackRuleId, cards: cards.map(({ id }) => id), targets: [table.foe.id] }
  return table.game.answer(table.own, choice)
}

/**
 * Passes the rest of the current turn, whoever has it, until the turn goes to another role. In a
 * duel, two calls in a row bring the turn back to the one who had it.
 */
function endTurn({ game }: Table): void {
  const { turn } = game.battle
  while (!game.winners && game.battle.turn === turn)
    if (!game.answer(game.waiting[0]!, null)) game.decide(game.waiting[0]!)
}

const hp = (...roles: Role[]) => roles.map(role => role.hp)

// Each row holds the name of the case, the function that plays it and the value that it must
// return.
test.each<[says: string, happens: () => unknown, expected: unknown]>([
  [
    'an exclusive card is for its god alone',
    () => {
      const { game, own } = begin()
      return canPlay(game.battle, own, hold(own, own, 326))
    },
    false,
  ],
  [
    'the blade of thieves takes from whom it has hit',
    () => {
      const table = begin([], [], pairs)
      wear(table, table.own, 17)
      attack(table)
      while (table.game.waiting[0] !== table.own) table.game.answer(table.game.waiting[0]!, null)
      // The friend was not hit, so the blade must not take from him. He began with the four cards
      // of the fighter's hand, and 4 at the end means that he still has them.
      table.game.answer(table.own, { spell: 100017, targets: [table.friend.id] })
      while (!table.own.combo) table.game.decide(table.own)
      return table.friend.publicCards.length
    },
    4,
  ],
  [
    'who may protect herself is not asked to choose her attacker',
    () => {
      const named: number[] = []
      const table = begin([], [200085], duel, (_, type, message) => {
        // The listener hears the notices for both seats and keeps the targets of the trigger
        // notices alone. One that names the attacker would mean that the foe had been asked to
        // choose him.
        if (type !== logicmsg.CNotifyTriggerSpell) return
        named.push(...(message as logicmsg.CNotifyTriggerSpell).datas.flatMap(({ targetIds }) => targetIds))
      })
      burn(table, table.own, table.foe, 2)
      return named.includes(table.own.id)
    },
    false,
  ],
  [
    'an unbending will defies damage, not the loss of hit points: two of them would never end',
    () => {
      const { game, foe } = begin([], [200034])
      // Takes all 20 hit points as a loss and not as damage. The skill is tried right after that,
      // and 0 shows that it did not help.
      game.interject(lose(game.battle, foe, foe.hp))
      game.answer(foe, { spell: 200034 })
      return foe.hp
    },
    0,
  ],
  [
    'nobody pays for a card that no pile of this mode has',
    () => {
      const { game, own } = begin([200033], [], stones)
      return canUse(game.battle, own, 200033)
    },
    false,
  ],
  [
    'who wins a card in a duel of stones uses it on whom he likes',
    () => {
      const { game, own, foe } = begin([], [], stones)
      // Goes on until both are asked at once and the computer's idea for the first consists of
      // numbers, which is the moment when each lays down a card.
      while (game.waiting.length < 2 || !game.ask!.idea(own)?.numbers) game.decide(game.waiting[0]!)
      const before = own.hp
      // The foe lays a healing card against a stone. The winner of the stone's side then names the
      // foe's card and himself as the target, and his hit points rise by 4.
      const laid = hold(foe, foe, healing)
      game.answer(own, { numbers: [hold(own, own, stone).id] })
      game.answer(foe, { numbers: [laid.id] })
      game.answer(own, { card: laid.id, targets: [own.id] })
      return own.hp - before
    },
    4,
  ],
  [
    'of the box, a card without colour brings nothing',
    () => {
      const table = begin()
      const { pile } = table.game.battle
      wear(table, table.own, 28)
      // The card is made without a suit and put at the front of the pile. Its zone is set by hand,
      // since unshift changes only the list.
      pile.cards.unshift(table.game.battle.card(strike))
      pile.cards[0]!.zone = pile
      // Counted after the box is worn and before it is used, so the difference shows only what its
      // use brings.
      const held = table.own.hand.cards.length
      table.game.answer(table.own, { spell: 100028 })
      return table.own.hand.cards.length - held
    },
    0,
  ],
  [
    'who is less wise stays awed, however he frees himself',
    () => {
      const table = begin([210262], [210042])
      // Sets 9 against the 6 of whose turn it is. After two ended turns he is on again, uses his
      // own skill 210262 and still may not play the card.
      table.foe.base.intellect = 9
      endTurn(table)
      endTurn(table)
      table.game.answer(table.own, { spell: 210262 })
      return canPlay(table.game.battle, table.own, hold(table.own, table.own, 315))
    },
    false,
  ],
  [
    'a computer does not wash off what cannot be washed off',
    () => {
      const { game, own } = begin([], [200100])
      // Only ideas with a worth above 0 count as a wish to play the card, so a listed idea of no
      // worth passes.
      return cardIdeas(game.battle, own, hold(own, own, 311)).some(({ worth }) => worth > 0)
    },
    false,
  ],
  [
    'the gaze of the deep does not harm the own side',
    () => {
      const table = begin([310008], [], pairs)
      // With an intellect of 1 the friend would be the easiest prey of the gaze. He must keep his
      // 20 hit points when the turn ends.
      table.friend.base.intellect = 1
      endTurn(table)
      return table.friend.hp
    },
    20,
  ],
  [
    'a basic card that is too low for the combo is not lost for nothing',
    () => {
      const table = begin()
      wear(table, table.own, 301)
      table.game.answer(table.own, { card: hold(table.own, table.own, 49).id })
      attack(table)
      settle(table)
      const before = table.foe.hp
      // The number of the combo is raised by hand to 13, so that the card with a 2 lies far below
      // it.
      table.own.combo!.num = 13
      const isTaken = table.game.answer(table.own, { card: hold(table.own, table.own, strike, CSTSpade, 2).id })
      // What must not happen is that the card is accepted and the foe keeps his hit points. A
      // refused card passes, and so does one that hurts.
      return isTaken && table.foe.hp === before
    },
    false,
  ],
  [
    'the staff reaches only who is slower',
    () => {
      const table = begin([], [], pairs)
      wear(table, table.own, 134)
      // The foe drops to 3 while the other foe keeps the 6 of the fighter, the same speed as the
      // wearer's.
      table.foe.base.speed = 3
      const { id } = hold(table.own, table.own, healing, CSTSpade, 13)
      attack(table)
      settle(table)
      table.game.answer(table.own, { card: id, targets: [table.own.id] })
      // The others decline whatever the healing card makes them decide, until the wearer is asked
      // for the staff.
      while (table.game.waiting[0] !== table.own) table.game.answer(table.game.waiting[0]!, null)
      const before = table.foe.hp
      const reaches = (role: Role) => table.game.answer(table.own, { spell: 100134, targets: [role.id] })
      // The list is worked out from left to right: the equally fast foe is refused first, then the
      // slower one is accepted, and only then are his hit points read, 3 fewer than before.
      return [reaches(table.other), reaches(table.foe), before - table.foe.hp]
    },
    [false, true, 3],
  ],
  [
    'under the cold touch, the sun does not strike at the start of a turn',
    () => {
      const table = begin([], [200076])
      // Laid on the foe before his turn begins, since his skill would strike at its start. The 20
      // hit points of the other side show that it stayed away.
      addBuff(table.game.battle, { conf: 30, role: table.foe, caster: table.own, spell: 210321, turns: 1 })
      endTurn(table)
      return table.own.hp
    },
    20,
  ],
  [
    'who gives an attack card for a blessing is healed, also if a spirit brings him a new card for it',
    () => {
      const { game, own, foe } = begin([200119], [401181])
      // Makes every chance come true, so that the foe's skill surely has its effect and the result
      // does not hang on the seed.
      game.battle.random.happens = () => true
      game.answer(own, { spell: 200119, targets: [foe.id] })
      // The foe gives the attack card of his own hand. His hit points rise from 20 to 22.
      game.answer(foe, { numbers: [foe.hand.cards.find(({ spell }) => spell === attackId)!.id] })
      return foe.hp
    },
    22,
  ],
  [
    'who falls at one blow has fallen below half as well',
    () => {
      const table = begin([210322], [], pairs)
      // One blow of 20 leads from 20 to 0 and skips the range below half, which is 15 of 30.
      // Strength rises from 6 to 7 all the same. Among pairs the other foe is still there.
      burn(table, table.own, table.foe, 20)
      settle(table)
      return table.own.value('strength')
    },
    7,
  ],
  [
    'the epic is about the first attack, not the first that hits',
    () => {
      const table = begin([320015])
      attack(table)
      // The first attack is met with a defence card and does no harm, but it is still the first.
      // The attack of the next turn takes 3, from 20 to 17, no more than the fighter's attack.
      table.game.answer(table.foe, { numbers: [table.foe.hand.cards.find(({ spell }) => spell === defenceId)!.id] })
      endTurn(table)
      endTurn(table)
      hold(table.own, table.own, strike)
      attack(table)
      settle(table)
      return table.foe.hp
    },
    17,
  ],
  [
    'speed is paid also by whom only a boost makes fast',
    () => {
      const { game, own } = begin([200081])
      // With a base of 0, all speed comes from the buff. The skill takes its price from that, and
      // 1 is left.
      own.base.speed = 0
      addBuff(game.battle, { conf: 153, role: own, caster: own, spell: 100315, stack: 2, turns: 1 })
      game.answer(own, { spell: 200081 })
      return own.value('speed')
    },
    1,
  ],
  [
    'what asks for base values says so',
    () =>
      [200068, 100181].map(id =>
        rows('spell', 'SpellPrompt')
          .find(row => row.SpellId === id)
          ?.Desc?.includes('基础'),
      ),
    [true, true],
  ],
  [
    'who cannot be stolen from loses nothing to a changed card either',
    () => {
      const table = begin([200098], [210362])
      const card = hold(table.own, table.own, duelCard, CSTDiamond, 1)
      const held = table.foe.hand.cards.length
      table.game.answer(table.own, { spell: 200098, cards: [card.id], targets: [table.foe.id] })
      settle(table)
      // The first value shows that the skill was really used, for its card lies in the discard
      // pile. The second shows that the foe's hand is as large as before.
      return [card.zone === table.game.battle.discard, table.foe.hand.cards.length - held]
    },
    [true, 0],
  ],
  [
    'a changed suit is used up until the headband tightens',
    () => {
      const table = begin([200098])
      table.own.hero = sunWukong
      // Brings a new card each time, so a refusal cannot come from a lack of cards. The first use
      // is taken, the second refused, and after card 321 the third is taken again.
      const use = () => {
        const { id } = hold(table.own, table.own, duelCard, CSTSpade, 1)
        const isUsed = table.game.answer(table.own, { spell: 200098, cards: [id] })
        settle(table)
        return isUsed
      }
      const before = [use(), use()]
      table.game.answer(table.own, { card: hold(table.own, table.own, 321).id })
      return [...before, use()]
    },
    [true, false, true],
  ],
  [
    'who wears the helmet is out of reach of attacks and sweeps until his next turn',
    () => {
      const table = begin([], [210352])
      const { game, own, foe } = table
      endTurn(table)
      const choice = { spell: 210352, cards: [hold(foe, foe, 315).id] }
      // The foe may be asked other things before he can use the skill. Those are declined or
      // decided until the choice is accepted.
      while (!game.answer(foe, choice)) if (!game.answer(foe, null)) game.decide(foe)
      // Runs on through the rest of the foe's turn, since it stops only when the other side has
      // free play.
      settle(table)
      game.answer(own, { card: hold(own, own, 198).id })
      settle(table)
      const isReached = attack(table)
      endTurn(table)
      // The attack was refused and the foe still has 20 after the sweep. By now his next turn has
      // begun, so he is no longer out of reach.
      return [isReached, foe.hp, foe.is('untouchable')]
    },
    [false, 20, false],
  ],
  [
    'the trident strengthens also what is played as a sweep',
    () => {
      const table = begin([200122])
      wear(table, table.own, 167)
      const { id } = hold(table.own, table.own, duelCard, CSTSpade, 1)
      table.game.answer(table.own, { spell: 200122, cards: [id] })
      settle(table)
      // The one who plays the sweep goes from 20 to 21, and the foe from 20 to 18.
      return hp(table.own, table.foe)
    },
    [21, 18],
  ],
  [
    'claws strike harder from card to card, and no harder than three',
    () => {
      const table = begin([210281])
      attack(table)
      settle(table)
      return [1, 2, 3, 4].map(() => {
        // Read anew for each card, so the figures are the harm of single cards and not a running
        // sum: 1, 2, 3 and 3, which makes 9 in all.
        const before = table.foe.hp
        table.game.answer(table.own, { card: hold(table.own, table.own, 5).id, targets: [table.own.id], index: 0 })
        return before - table.foe.hp
      })
    },
    [1, 2, 3, 3],
  ],
  [
    'two mirrors share a blow and come to an end',
    () => {
      const table = begin()
      for (const role of [table.own, table.foe]) wear(table, role, 23)
      burn(table, table.own, table.foe, 8)
      // Of the 8, the striker takes 3 and the foe 5. The parts add up to the blow, so nothing is
      // lost or doubled on the way between the mirrors.
      return hp(table.own, table.foe)
    },
    [17, 15],
  ],
  [
    'the cloak keeps equipment also from a defence card that destroys',
    () => {
      const table = begin([200026])
      wear(table, table.foe, 308)
      // The foe's public cards are taken away first, so that the result speaks of his equipment
      // and not of them.
      take(table.game.battle, table.own, table.foe.publicCards)
      return choosableRoles(table.game.battle, table.own, destroyId)
    },
    [],
  ],
  [
    'the moonstone brings a card in two turns and is gone',
    () => {
      const table = begin()
      wear(table, table.own, 310)
      return [1, 2, 3].map(() => {
        endTurn(table)
        // Read during the foe's turn, as the number of cards that the wearer's next turn will
        // bring: 3 before the next two turns, and 2 again after that.
        const next = table.own.value('draw')
        endTurn(table)
        return next
      })
    },
    [3, 3, 2],
  ],
  [
    'the scroll of the last day rests for two turns',
    () => {
      const table = begin()
      wear(table, table.own, 29)
      return [1, 2, 3, 4].map(() => {
        // Tried once in each of the wearer's turns, and the two ended turns below lead to the
        // next. It works in the first, rests in the second and third, and works in the fourth.
        const isUsed = table.game.answer(table.own, { spell: 100029 })
        endTurn(table)
        endTurn(table)
        return isUsed
      })
    },
    [true, false, false, true],
  ],
  [
    'who is awed cannot be saved by the feather he holds',
    () => {
      const table = begin([210042])
      table.own.base.intellect = 9
      endTurn(table)
      const { id } = hold(table.foe, table.foe, phoenix)
      burn(table, table.own, table.foe, 20)
      // The answer is tried before the hit points are read. It is refused, so the foe stays at 0
      // with the feather in his hand.
      return [table.game.answer(table.foe, { card: id }), table.foe.hp]
    },
    [false, 0],
  ],
  [
    'who burns his boats cannot defend himself until his next turn',
    () => {
      const table = begin()
      table.game.answer(table.own, { card: hold(table.own, table.own, 200).id })
      settle(table)
      // Looked at three times: in his own turn, in the foe's turn, where the ban matters, and at
      // the start of his next turn, where it must be gone.
      const before = table.own.is('cannotDefend')
      endTurn(table)
      const meanwhile = table.own.is('cannotDefend')
      endTurn(table)
      return [before, meanwhile, table.own.is('cannotDefend')]
    },
    [true, true, false],
  ],
])('%s', (_, happens, expected) => expect(happens()).toEqual(expected))

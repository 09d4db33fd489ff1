/*
 * Builds the Effect of a designed action that leads to no further one. effectOf looks up the
 * option number in a table of builders, which read their numbers from the part and wrap a deed for
 * those it reaches. aimAt serves where chance or the user picks the targets, while toAll and self
 * need no choice. The good and worth values tell computers what an action gains, negative where it
 * harms its target.
 */
import { SkillAsk } from '#common/designedSkills/designedSpell'
import { MoveCardType } from '#common/GameEnum'
import { type client, gameconf } from '#schema/messages'
import { bannedCardsBuff } from '#server/battle/rules/buffIds'
import { heal as healUp, lose as loseHp } from '#server/battle/rules/harm'
import { move } from '#server/battle/rules/moves'
import { duelId } from '#server/battle/rules/spellIds'
import { everybody, others, self, target } from '#server/battle/spells/acts'
import {
  burn,
  type Deed,
  draw,
  grow,
  growLife,
  heal,
  isInTurn,
  lose,
  publicCards,
  put,
  steal,
  strike,
} from '#server/battle/spells/deeds'
import { addBuff } from '#server/battle/state/buffs'
import type { Act, Use } from '#server/battle/state/Power'
import { type Role, type Stat, stats } from '#server/battle/state/Role'
import { aimAt, type Effect, Scope, toAll } from './aims'
import { changeBlow, turnBlows, turnsFrom } from './blows'
import { comboCards, endOfCombo } from './buffs'
import { typesOf } from './kinds'
import { chooseRoles } from './questions'
import { chosen } from './values'
import { cardOnOther, cardOnSelf, cardPlayed } from './virtualCard'

type Part = client.WorkShopECAItemData

const { DTPhysical, DTSpell } = gameconf.DamageType

const setHp = (number: number): Deed => ({
  *do({ battle, by, spell }, role) {
    const cause = { by, spell }
    // Goes through losing or healing the difference instead of writing hp directly. From 8 to 5 he
    // loses 3; from 5 to 8 he heals 3.
    if (role.hp > number) yield* loseHp(battle, role, role.hp - number, cause)
    else yield* healUp(battle, role, number - role.hp, cause)
  },
  // Capped at the maximum: setting 10 for somebody with 6 of 8 hit points is worth 2, not 4.
  good: (_, role) => Math.min(number, role.maxHp) - role.hp,
})

/** Build cards of the hand go back where they came from. */
const returnCards = (number: number): Deed => ({
  do({ battle, by, spell }, role) {
    const cards = battle.random.some(role.buildCards, number)
    if (cards.length) move(battle, cards, role.build, MoveCardType.MoveCardTypeDeal, { spell, caster: by })
  },
  // Counts only cards that are there: 3 wanted from a hand with 2 build cards gives -2.4.
  good: (_, role) => -Math.min(number, role.buildCards.length) * 1.2,
})

const attributes: readonly (Stat | undefined)[] = [undefined, 'strength', 'intellect', 'speed']
/**
 * The sign makes one builder serve for raising and lowering. A chosen attribute of 0 finds no name
 * in the list and leaves the stat to chance at the moment of use.
 */
const growBy = (part: Part, sign: 1 | -1): Deed => {
  const number = sign * chosen(part, 22)
  const stat = attributes[chosen(part, 21)]
  return {
    do(use, role) {
      // Chance finds one that can change.
      const able = stats.filter(each => sign > 0 || role.is(each))
      const found = stat ?? (able.length ? use.battle.random.anyOf(able) : undefined)
      // When lowering by chance finds no stat that qualifies, found is undefined and nothing
      // happens.
      return found && grow(found, number).do(use, role)
    },
    good: () => number * 0.5,
  }
}

/** One build card of the hand cannot be used for whole turns: the one that its owner is in does not count. */
const ban = (turns: number): Deed => ({
  do({ battle, by, spell }, role) {
    const [card] = battle.random.some(role.buildCards, 1)
    // Somebody else who is in his own turn gets one more, so a ban of 1 turn lasts 2 and still
    // covers his next whole turn. A user who bans a card of his own gets no such extra.
    const lasts = turns + Number(role !== by && isInTurn(battle, role))
    const buff = { conf: bannedCardsBuff, role, caster: by, spell, turns: lasts, isApart: true }
    if (card) addBuff(battle, { ...buff, data: [card.id] })
  },
  good: (_, role) => (role.buildCards.length ? -1 : 0),
})
const cannotAttack = 91
const cannotDefend = 92
const cannotUseSkills = 30
const cannotBuild = 138
/**
 * The place is the chosen number. Those that hold 0 stand for no lasting state and lead to the ban
 * of a single card instead.
 */
const states = [0, 0, cannotAttack, cannotDefend, cannotUseSkills, cannotBuild]
const state = (part: Part): Deed => {
  const turns = chosen(part, 25)
  const buff = states[chosen(part, 26)]
  return buff ? put(buff, { turns, good: -1.5 * turns }) : ban(turns)
}

/**
 * Takes random public cards, all of them if the giver has fewer than the number. A dead taker gets
 * nothing, and the cards stay where they are.
 */
function takeFrom({ battle, spell, by }: Use, giver: Role, taker: Role, number: number): void {
  const cards = battle.random.some(giver.publicCards, number)
  if (cards.length && !taker.isDead) {
    move(battle, cards, taker.hand, MoveCardType.MoveCardTypeGetCard, { spell, caster: by })
  }
}

/**
 * Judged from the side of the user: 2 cards are worth 2 when a friend gets them and -2 otherwise.
 */
const worthOfGift =
  (number: number): Act['worth'] =>
  ({ battle, by, targets: [taker] }) =>
    taker && battle.mode.areFriends(by, taker) ? number : -number

/** The user of a skill may give his own, whatever protects him from others. */
const giversTo = ({ battle, by }: Use, taker: Role) =>
  battle.others(taker).filter(role => role.publicCards.length && (role === by || !role.is('untouchable')))

/** One gets cards of another, whom the user names as well. */
const pass = (number: number): Effect =>
  aimAt(
    { scope: Scope.any },
    {
      *do(use) {
        const { battle, by } = use
        const taker = use.targets[0]!
        const givers = giversTo(use, taker)
        // Computers prefer the giver with the most public cards and put friends last, at -1.
        const worth = (role: Role) => (battle.mode.areFriends(by, role) ? -1 : role.publicCards.length)
        const [giver] = yield* chooseRoles(use, givers, { most: 1, worth, about: SkillAsk.giver })
        if (giver) takeFrom(use, giver, taker, number)
      },
      worth: worthOfGift(number),
    },
  )

const passAll = (number: number): Effect =>
  aimAt(
    { scope: Scope.any },
    {
      do(use) {
        const taker = use.targets[0]!
        // The number holds for each giver, not for the sum: with 2 and three givers who have
        // enough, the taker gets 6 cards.
        for (const giver of giversTo(use, taker)) takeFrom(use, giver, taker, number)
        return undefined
      },
      worth: worthOfGift(number),
    },
  )

/** So many, chosen as the sentence says. */
const some = (part: Part, deed: Deed, isGift = false): Effect =>
  aimAt({ most: chosen(part, 5), scope: chosen(part, 1), isGift }, target(deed))
const one = (scope: Scope, deed: Deed): Effect => aimAt({ scope }, target(deed))
/** Their scope has no "any" between chance and the others. */
const randomOrOther = (part: Part, deed: Deed): Effect =>
  aimAt({ most: chosen(part, 5), scope: chosen(part, 3) === 1 ? Scope.random : Scope.other }, target(deed))

/** What the cards of a combo do besides is known to buffs. */
const sharpen =
  (conf: number, data: (part: Part) => { stack?: number; data?: number[] }) =>
  (part: Part): Effect => ({
    do(use) {
      const { battle, by, spell } = use
      // The data is read from the part at each use. The turns depend on the moment: 0 at the start
      // of the battle, 2 at the end of a turn, otherwise 1.
      addBuff(battle, { conf, role: by, caster: by, spell, turns: turnsFrom(use), ...data(part) })
      return undefined
    },
    worth: () => 0.5,
  })

/**
 * Keyed by option number. Nothing happens when a builder runs; its Effect acts only once do is
 * called.
 */
const actions: Readonly<Record<number, (part: Part) => Effect>> = {
  3010101: part => some(part, strike(chosen(part, 6))),
  // toAll sets no picks, so as the second action of a chain it is put to its user as a plain yes
  // or no.
  3010102: part => toAll(others(strike(chosen(part, 6)))),
  3010201: part => some(part, burn(chosen(part, 6))),
  3010202: part => toAll(others(burn(chosen(part, 6)))),
  3010301: part => some(part, lose(chosen(part, 7))),
  3010302: part => toAll(others(lose(chosen(part, 7)))),
  // The values 10 and 11 mean half of the blow and all of it: 10 turns a blow of 5 into 8, as half
  // is rounded up.
  3010403: part => changeBlow(chosen(part, 8), true),
  // With the same values, 10 leaves 2 of a blow of 5, and 11 leaves 0.
  3010404: part => changeBlow(chosen(part, 9), false),
  3010505: part => turnBlows(chosen(part, 27), DTPhysical),
  3010506: part => turnBlows(chosen(part, 27), DTSpell),
  3010607: sharpen(comboCards, part => ({ stack: chosen(part, 6) })),
  3010608: sharpen(endOfCombo, part => ({ data: [chosen(part, 10), chosen(part, 8)] })),
  3020109: part => self(heal(chosen(part, 11))),
  // As a gift, it may also reach the user when chance picks; the harmful options leave that flag
  // out, so chance passes him over.
  3020101: part => some(part, heal(chosen(part, 11)), true),
  3020102: part => toAll(everybody(heal(chosen(part, 11)))),
  3020201: part => some(part, setHp(chosen(part, 12))),
  3020209: part => self(setHp(chosen(part, 12))),
  3020202: part => toAll(everybody(setHp(chosen(part, 12)))),
  3020309: part => self(growLife(chosen(part, 13)), heal(chosen(part, 13))),
  // The user chooses one other role, and only among those whom the duel could reach as well.
  3030110: part => aimAt({ scope: Scope.other, like: duelId }, target(steal(chosen(part, 14), publicCards))),
  3030111: part => toAll(others(steal(chosen(part, 14), publicCards))),
  3030112: part => self(draw(chosen(part, 14))),
  3030113: part => pass(chosen(part, 14)),
  3030114: part => passAll(chosen(part, 14)),
  3030115: part => one(Scope.any, draw(chosen(part, 14))),
  // The turns make a chain ask for a public card of these types before this action follows; an
  // empty list would accept any public card.
  3030216: part => ({ ...cardPlayed(chosen(part, 19)), turns: typesOf(chosen(part, 17)) }),
  3030301: part => cardOnOther(chosen(part, 19)),
  3030309: part => cardOnSelf(chosen(part, 20)),
  3030401: part => aimAt({ most: chosen(part, 5), scope: Scope.random }, target(returnCards(chosen(part, 15)))),
  3030402: part => toAll(others(returnCards(chosen(part, 15)))),
  3040101: part => some(part, growBy(part, 1), true),
  3040102: part => toAll(everybody(growBy(part, 1))),
  3040109: part => self(growBy(part, 1)),
  3040201: part => some(part, growBy(part, -1)),
  3040202: part => toAll(others(growBy(part, -1))),
  3040209: part => self(growBy(part, -1)),
  3060324: part => randomOrOther(part, state(part)),
  3060302: part => toAll(others(state(part))),
}

/** What an action does that leads to no further one. */
export const effectOf = (part: Part): Effect | undefined => actions[part.optionId]?.(part)

import { MoveCardType } from '#common/GameEnum'
import { type client, gameconf } from '#schema/messages'
import { addBuff, BANNED_CARDS } from '../../rules/buffs'
import { chooseOwn } from '../../rules/choose'
import { heal as healUp, lose as loseHp } from '../../rules/harm'
import { drop, move } from '../../rules/moves'
import type { Act } from '../../state/Power'
import { type Role, type Stat, stats } from '../../state/Role'
import { everybody, others, self, special, target } from '../acts'
import { burn, type Deed, draw, grow, growLife, heal, lose, publicCards, put, steal, strike } from '../deeds'
import { aimAt, type DesignedUse, type Effect, Scope, toAll } from './aims'
import { ofKind } from './kinds'
import { chosen } from './values'
import { virtualCard } from './virtualCard'

type Part = client.WorkShopECAItemData

const { DTPhysical, DTSpell } = gameconf.DamageType
/** What a designer can do with the number of a blow besides adding to it. */
const HALF = 10
const WHOLE = 11

const setHp = (number: number): Deed => ({
  *do({ battle, by, spell }, role) {
    const cause = { by, spell }
    if (role.hp > number) yield* loseHp(battle, role, role.hp - number, cause)
    else yield* healUp(battle, role, number - role.hp, cause)
  },
  good: (_, role) => Math.min(number, role.maxHp) - role.hp,
})

/** Build cards of the hand go back where they came from. */
const returnCards = (number: number): Deed => ({
  do({ battle, by, spell }, role) {
    const cards = battle.chance.some(role.buildCards, number)
    if (cards.length) move(battle, cards, role.build, MoveCardType.MoveCardTypeDeal, { spell, caster: by })
  },
  good: (_, role) => -Math.min(number, role.buildCards.length) * 1.2,
})

const attributes: readonly (Stat | undefined)[] = [undefined, 'strength', 'intellect', 'speed']
const growBy = (part: Part, sign: 1 | -1): Deed => {
  const number = sign * chosen(part, 22)
  const stat = attributes[chosen(part, 21)]
  return {
    do: (use, role) => grow(stat ?? use.battle.chance.anyOf(stats), number).do(use, role),
    good: () => number * 0.5,
  }
}

/** One build card of the hand cannot be used for a while. */
const ban = (turns: number): Deed => ({
  do({ battle, by, spell }, role) {
    const [card] = battle.chance.some(role.buildCards, 1)
    const buff = { conf: BANNED_CARDS, role, caster: by, spell, turns: turns + 1, isApart: true }
    if (card) addBuff(battle, { ...buff, data: [card.id] })
  },
  good: (_, role) => (role.buildCards.length ? -1 : 0),
})
const CANNOT_ATTACK = 91
const CANNOT_DEFEND = 92
const CANNOT_USE_SKILLS = 30
const CANNOT_BUILD = 138
const states = [0, 0, CANNOT_ATTACK, CANNOT_DEFEND, CANNOT_USE_SKILLS, CANNOT_BUILD]
const state = (part: Part): Deed => {
  const turns = chosen(part, 25)
  const buff = states[chosen(part, 26)]
  return buff ? put(buff, { turns, good: -1.5 * turns }) : ban(turns)
}

/** Changes the blow that is being dealt; without one, the next turn's attacks are meant. */
const changeDamage = (change: (amount: number) => number): Effect => ({
  do({ event }) {
    if (event?.harm) event.harm.amount = Math.max(0, Math.floor(change(event.harm.amount)))
    else if (event?.attack) event.attack.damage = Math.max(0, Math.floor(change(event.attack.damage)))
    return undefined
  },
  worth: () => Math.sign(change(4) - 4),
})
const more = (part: Part) => {
  const number = chosen(part, 8)
  return changeDamage(amount => amount + (number === HALF ? amount / 2 : number === WHOLE ? amount : number))
}
const less = (part: Part) => {
  const number = chosen(part, 9)
  return changeDamage(amount => amount - (number === HALF ? amount / 2 : number === WHOLE ? amount : number))
}
const turnInto = (type: gameconf.DamageType): Effect => ({
  do({ event }) {
    if (event?.harm) event.harm.type = type
    return undefined
  },
  worth: () => 0.2,
})

/** One gets cards of another: of the second one who was chosen, or of whoever else is there. */
const pass = (number: number, isFromAll: boolean): Act =>
  special(
    use => {
      const { battle, targets } = use
      const [taker, giver] = targets
      if (!taker) return undefined
      const givers = isFromAll ? battle.others(taker) : [giver ?? battle.others(taker)[0]]
      for (const role of givers) if (role) takeFrom(use as DesignedUse, role, taker, number)
      return undefined
    },
    ({ battle, by, targets: [taker] }) => (taker && battle.mode.areFriends(by, taker) ? number : -number),
  )

function takeFrom({ battle, spell, by }: DesignedUse, giver: Role, taker: Role, number: number): void {
  const cards = battle.chance.some(giver.publicCards, number)
  const cause = { spell, caster: by }
  if (cards.length && !taker.isDead) move(battle, cards, taker.hand, MoveCardType.MoveCardTypeGetCard, cause)
}

/** A card of one kind is given up for the effect of another. */
const changeCard = (part: Part): Effect => {
  const suits = ofKind(chosen(part, 17))
  const act = virtualCard(chosen(part, 19))
  return {
    picks: { most: 1, notSelf: false },
    *do(use) {
      const { battle, by, spell } = use
      const cards = yield* chooseOwn(use, by, { from: by.publicCards.filter(suits), min: 1 })
      if (!cards.length) return
      yield* drop(battle, cards, { spell, caster: by })
      if (!by.isDead) yield* aimAt(1, Scope.any, act).do(use) ?? []
    },
    worth: use => (use.by.publicCards.some(suits) ? act.worth(use) - 0.9 : -1),
  }
}

/** So many, chosen as the sentence says. */
const some = (part: Part, deed: Deed): Effect => aimAt(chosen(part, 5), chosen(part, 1), target(deed))
const other = (act: Act): Effect => aimAt(1, Scope.other, act)
/** Their scope has no "any" between chance and the others. */
const randomOrOther = (part: Part, deed: Deed): Effect =>
  aimAt(chosen(part, 5), chosen(part, 3) === 1 ? Scope.random : Scope.other, target(deed))

const actions: Readonly<Record<number, (part: Part) => Effect>> = {
  3010101: part => some(part, strike(chosen(part, 6))),
  3010102: part => toAll(others(strike(chosen(part, 6)))),
  3010201: part => some(part, burn(chosen(part, 6))),
  3010202: part => toAll(others(burn(chosen(part, 6)))),
  3010301: part => some(part, lose(chosen(part, 7))),
  3010302: part => toAll(others(lose(chosen(part, 7)))),
  3010403: more,
  3010404: less,
  3010505: () => turnInto(DTPhysical),
  3010506: () => turnInto(DTSpell),
  3010607: part => self(put(160, { stack: chosen(part, 6), good: chosen(part, 6) })),
  3010608: part => ({
    do({ battle, by: role, spell }) {
      const data = [chosen(part, 10), chosen(part, 8)]
      addBuff(battle, { conf: 161, role, caster: role, spell, turns: 1, data })
      return undefined
    },
    worth: () => 0.5,
  }),
  3020109: part => self(heal(chosen(part, 11))),
  3020101: part => some(part, heal(chosen(part, 11))),
  3020102: part => toAll(everybody(heal(chosen(part, 11)))),
  3020201: part => some(part, setHp(chosen(part, 12))),
  3020209: part => self(setHp(chosen(part, 12))),
  3020202: part => toAll(everybody(setHp(chosen(part, 12)))),
  3020309: part => self(growLife(chosen(part, 13)), heal(chosen(part, 13))),
  3030110: part => other(target(steal(chosen(part, 14), publicCards))),
  3030111: part => toAll(others(steal(chosen(part, 14), publicCards))),
  3030112: part => self(draw(chosen(part, 14))),
  3030113: part => aimAt(2, Scope.any, pass(chosen(part, 14), false)),
  3030114: part => aimAt(1, Scope.any, pass(chosen(part, 14), true)),
  3030115: part => aimAt(1, Scope.any, target(draw(chosen(part, 14)))),
  3030216: changeCard,
  3030301: part => other(virtualCard(chosen(part, 19))),
  3030309: part => ({
    do: use => virtualCard(chosen(part, 20)).do({ ...use, targets: [use.by] }),
    worth: use => virtualCard(chosen(part, 20)).worth({ ...use, targets: [use.by] }),
  }),
  3030401: part => aimAt(chosen(part, 5), Scope.random, target(returnCards(chosen(part, 15)))),
  3030402: part => toAll(others(returnCards(chosen(part, 15)))),
  3040101: part => some(part, growBy(part, 1)),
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

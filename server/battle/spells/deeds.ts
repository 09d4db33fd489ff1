import { gameconf, logicmsg } from '#schema/messages'
import { armorBuff, shieldBuff } from '#server/battle/rules/buffIds'
import { chooseOwn, chooseTheirs } from '#server/battle/rules/choose'
import * as harm from '#server/battle/rules/harm'
import * as moves from '#server/battle/rules/moves'
import { cheapest, lifeWorth, total } from '#server/battle/rules/price'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { addBuff, removeBuff, wearOff } from '#server/battle/state/buffs'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Amount, Use } from '#server/battle/state/Power'
import { type Role, type Stat, stats } from '#server/battle/state/Role'

const { DTPhysical, DTSpell } = gameconf.DamageType
const { GTTRole } = gameconf.GameTurnType
/** Control, damage and weakening. */
const harmful = [2, 4, 5]

/** Something that a spell does to one role. */
export interface Deed {
  do(use: Use, target: Role): Steps | undefined
  /** It would change nothing. */
  isVain?(use: Use, target: Role): boolean
  /** How much better off the target is afterwards, in hit points. */
  good(use: Use, target: Role): number
}

export const count = (number: Amount, use: Use, target: Role) =>
  Math.max(0, Math.floor(typeof number === 'function' ? number(use, target) : number))

const cause = ({ by, spell, card }: Use) => ({ by, caster: by, spell, card_id: card?.id ?? 0 })

/** What the shields of a role let through. */
export function piercing(role: Role, type: gameconf.DamageType, amount: number): number {
  const shields = role.buffs.reduce(
    (sum, { conf: id, stack }) => sum + (id === shieldBuff || (id === armorBuff && type === DTPhysical) ? stack : 0),
    0,
  )
  return Math.max(0, amount - shields)
}

const damage =
  (type: gameconf.DamageType) =>
  (number: Amount): Deed => ({
    *do(use, target) {
      const { battle, by, spell, card } = use
      yield* harm.hurt(battle, { target, by, amount: count(number, use, target), type, kind: 'spell', spell, card })
    },
    good: (use, target) => {
      const amount = count(number, use, target)
      const through = piercing(target, type, amount)
      // What shields take is gone as well.
      return through >= target.hp ? -through - lifeWorth : -through - (amount - through) * 0.5
    },
  })
export const strike = damage(DTPhysical)
export const burn = damage(DTSpell)

/** Whoever has less left must fear the next blow. */
const dangerousHp = 7

export const lose = (number: Amount): Deed => ({
  *do(use, target) {
    yield* harm.lose(use.battle, target, count(number, use, target), cause(use))
  },
  good: (use, target) => {
    const amount = count(number, use, target)
    return amount >= target.hp ? -amount - lifeWorth : -amount * (target.hp - amount < dangerousHp ? 1.5 : 0.8)
  },
})

export const heal = (number: Amount): Deed => ({
  *do(use, target) {
    yield* harm.heal(use.battle, target, count(number, use, target), cause(use))
  },
  isVain: (_, target) => !target.isHurt || target.is('cannotHeal'),
  good: (use, target) => {
    const gain = Math.min(count(number, use, target), target.maxHp - target.hp)
    return gain > 0 && target.hp <= 0 ? gain + lifeWorth : gain * 0.9
  },
})

/** Heals up to a number of hit points. */
export const healTo = (hp: number): Deed => heal((_, target) => hp - target.hp)

export const draw = (number: Amount): Deed => ({
  do: (use, target) => void moves.draw(use.battle, target, count(number, use, target), cause(use)),
  good: (use, target) => count(number, use, target) * 3,
})

export const drawBuild = (number: Amount): Deed => ({
  do: (use, target) => void moves.drawBuild(use.battle, target, count(number, use, target), cause(use)),
  good: (use, target) => Math.min(count(number, use, target), target.build.cards.length) * 3,
})

/** A build card, or a public one when there are no more. */
export const drawEither: Deed = {
  do: (use, target) => (target.build.cards.length ? drawBuild(1) : draw(1)).do(use, target),
  good: () => 3,
}

/** The target chooses cards of its own and discards them. */
export const discard = (number: Amount, held = (role: Role): readonly Card[] => role.publicCards): Deed => ({
  *do(use, target) {
    const chosen = yield* chooseOwn(use, target, { from: held(target), min: count(number, use, target) })
    yield* moves.drop(use.battle, chosen, cause(use))
  },
  good: (use, target) => {
    const lost = Math.min(count(number, use, target), held(target).length)
    // Only the own cards are known.
    return target === use.by ? -total(cheapest(held(target), lost)) : -lost * 2
  },
})

/** The user gives up the cards that were chosen with the spell, or chooses them now. */
export const pay = (number = 1, held = (role: Role): readonly Card[] => role.publicCards): Deed => ({
  *do(use, target) {
    const { cards } = use
    const chosen = cards.length ? cards : yield* chooseOwn(use, target, { from: held(target), min: number })
    use.cards = [...chosen]
    yield* moves.drop(use.battle, chosen, cause(use))
  },
  good: ({ cards }, target) =>
    cards.length ? -total(cards) : held(target).length < number ? -99 : -total(cheapest(held(target), number)),
})

export type Held = (role: Role) => readonly Card[]
export const worn: Held = role => [...role.equip.cards]
/** Public cards in hand and equipment. */
export const cardsAndEquipment: Held = role => [...role.publicCards, ...worn(role)]
/** What the cards for stealing and destroying find: nothing that is protected from them. */
export const loose: Held = role => [
  ...role.publicCards,
  ...(role.is('safeEquipment') ? [] : worn(role).filter(card => card.spell !== unmovableSpell)),
]
export const publicCards: Held = role => role.publicCards
export const buildCards: Held = role => role.buildCards
export const ofSpells =
  (...spells: number[]): Held =>
  role =>
    role.hand.cards.filter(card => spells.includes(card.spell))
/** The hammer that those cannot take away. */
const unmovableSpell = 100077

const fromThem =
  (act: (use: Use, cards: readonly Card[]) => Steps | undefined, gain: number) =>
  (number: Amount, held: Held = loose, isOpen = false): Deed => ({
    *do(use, target) {
      const chosen = yield* chooseTheirs(use, held(target), count(number, use, target), isOpen)
      if (!use.battle.areAllies(use.by, target)) use.by.tally.controlled += chosen.length
      const steps = act(use, chosen)
      if (steps) yield* steps
    },
    good: (use, target) => -Math.min(count(number, use, target), held(target).length) * gain,
  })
/** The user chooses cards of the target, which are discarded. */
export const destroy = fromThem((use, cards) => moves.drop(use.battle, cards, cause(use)), 3.5)
/** The user chooses cards of the target and gets them. */
export const steal = fromThem((use, cards) => {
  moves.take(use.battle, use.by, cards, cause(use))
  return undefined
}, 6)

export const shield = (number: Amount, conf = shieldBuff): Deed => ({
  do(use, role) {
    addBuff(use.battle, { conf, role, caster: use.by, spell: use.spell, stack: count(number, use, role) })
  },
  good: (use, target) => count(number, use, target) * 0.8,
})
export const armor = (number: Amount) => shield(number, armorBuff)

export const shieldCount = (role: Role) =>
  role.buffs.reduce((sum, buff) => sum + (buff.conf === shieldBuff ? buff.stack : 0), 0)

const boons: Record<Stat, number> = { attack: 150, strength: 151, intellect: 152, speed: 153 }

/** Whatever is seen of an attribute can be lost: first what is the role's own, then what lifts it for a while, or for ever. */
function weaken(role: Role, stat: Stat, number: number): void {
  const own = Math.min(number, Math.max(0, role.base[stat]))
  role.base[stat] -= own
  const rest = wearOff(role.battle, role, boons[stat], number - own)
  role.base[stat] -= Math.min(rest, role.value(stat))
}

/** Changes an attribute for good. */
export const grow = (stat: Stat | 'all', number: number): Deed => ({
  do({ battle }, target) {
    for (const each of stat === 'all' ? stats : [stat]) {
      if (number < 0) weaken(target, each, -number)
      else target.base[each] += number
    }
    battle.update(target)
  },
  good: () => number * (stat === 'all' ? 5 : stat === 'attack' ? 4 : 1.7),
})

/** More hit points that it can have; those that it has stay. */
export const growLife = (number: number): Deed => ({
  do({ battle }, role) {
    role.maxHp += number
    battle.tag(role, logicmsg.RoleTag.ROLE_TAG_MAX_HP, { uValue: role.maxHp })
  },
  good: () => number * 0.4,
})

/** Changes an attribute for some turns of the target. */
export const boost = (stat: Stat, number: Amount, turns = 1): Deed => ({
  do(use, role) {
    const stack = count(number, use, role)
    addBuff(use.battle, { conf: boons[stat], role, caster: use.by, spell: use.spell, stack, turns })
  },
  good: (use, target) => count(number, use, target) * (turns || 3) * (stat === 'attack' ? 0.7 : 0.4),
})

export const isInTurn = ({ mode, turn }: Battle, role: Role) => turn === role || mode.conf.TurnType !== GTTRole

/** Raises the attack until the next turn of the target is over; the one that it is in does not count. */
export const rouse = (number: Amount): Deed => ({
  do: (use, target) => boost('attack', number, 1 + Number(isInTurn(use.battle, target))).do(use, target),
  good: boost('attack', number).good,
})

/**
 * Puts a state on the target; what it means stands in the table of buffs. Others carry it for whole turns: the one
 * that they are in does not count, unless the state acts at its end. What is put on their next turn waits for it.
 */
export const put = (
  conf_id: number,
  { turns = 1, stack = 1, untilCaster = false, isAtEnd = false, isNextTurn = false, isApart = false, good = 0 } = {},
): Deed => ({
  do({ battle, by, spell }, role) {
    const isExtra = turns > 0 && !untilCaster && !isAtEnd && !isNextTurn && role !== by && isInTurn(battle, role)
    const made = { conf: conf_id, role, caster: by, spell, turns: turns + Number(isExtra), stack }
    addBuff(battle, { ...made, untilCaster, isWaiting: isNextTurn, isApart })
  },
  good: () => good || (isBad(conf_id) ? -1.5 : 1.5),
})

/** Each dose works for itself. */
export const poison = put(90, { turns: 2, isAtEnd: true, isApart: true, good: -1.8 })

export const isBad = (conf_id: number) => harmful.includes(conf.buffs.get(conf_id)?.BuffType ?? 0)

export function cleanse(which: (conf_id: number) => boolean, number = 99): Deed {
  const found = ({ buffs }: Role) =>
    buffs.filter(each => !each.isAura && !conf.buffs.get(each.conf)?.IsStatic && which(each.conf)).slice(0, number)
  return {
    do({ battle }, target) {
      for (const buff of found(target)) removeBuff(battle, buff)
      return undefined
    },
    good: (_, target) => found(target).reduce((sum, { conf: id }) => sum + (isBad(id) ? 1.2 : -1.2), 0),
  }
}

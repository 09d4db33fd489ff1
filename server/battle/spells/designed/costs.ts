import { type client, gameconf } from '#schema/messages'
import type { Steps } from '../../rules/asks'
import { hurt } from '../../rules/harm'
import type { Use } from '../../state/Power'
import { type Role, type Stat, stats } from '../../state/Role'
import { type Deed, grow, lose, ofSpells, pay, publicCards } from '../deeds'
import { chosen } from './values'
import { cardSpell } from './virtualCard'

const { DTPhysical, DTSpell } = gameconf.DamageType

/** What a designed skill takes from its user. */
export interface Cost {
  can(role: Role): boolean
  pay(use: Use): Steps | undefined
  /** In hit points, for computers. */
  price: number
}

const free: Cost = { can: () => true, pay: () => undefined, price: 0 }

const deed = (can: Cost['can'], { do: act }: Deed, price: number): Cost => ({
  can,
  pay: use => act(use, use.by),
  price,
})

const cards = (number: number, held = publicCards): Cost =>
  deed(role => held(role).length >= number, pay(number, held), number * 0.9)

/** Nobody pays with the last hit point. */
const wound = (amount: number, type: gameconf.DamageType): Cost => ({
  can: role => role.hp > amount,
  *pay({ battle, by, spell }) {
    yield* hurt(battle, { target: by, by: null, amount, type, kind: 'spell', spell })
  },
  price: amount,
})

const attribute = (stat: Stat | 'all', number: number): Cost => {
  const needed = stat === 'all' ? stats : [stat]
  return deed(
    role => needed.every(each => role.base[each] >= number),
    grow(stat, -number),
    number * needed.length * 0.5,
  )
}

const anyAttribute = (number: number): Cost => ({
  can: role => stats.some(stat => role.base[stat] >= number),
  pay(use) {
    const [stat] = use.battle.chance.some(
      stats.filter(each => use.by.base[each] >= number),
      1,
    )
    return stat && grow(stat, -number).do(use, use.by)
  },
  price: number * 0.5,
})

export function costOf(part: client.WorkShopECAItemData): Cost {
  const number = chosen(part, 6) || chosen(part, 7) || chosen(part, 22)
  switch (part.optionId) {
    case 20101:
      return cards(number)
    case 20102:
      return cards(number, ofSpells(cardSpell(chosen(part, 20))))
    case 20201:
      return wound(number, DTPhysical)
    case 20202:
      return wound(number, DTSpell)
    case 20301:
      return deed(role => role.hp > number, lose(number), number)
    case 20401:
      return attribute('strength', number)
    case 20402:
      return attribute('intellect', number)
    case 20403:
      return attribute('speed', number)
    case 20404:
      return anyAttribute(number)
    case 20405:
      return attribute('all', number)
    default:
      return free
  }
}

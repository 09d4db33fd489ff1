/*
 * Translates the cost part of a designed skill into a Cost: a price that tells who can pay, the
 * steps that take it from the user, and its worth in hit points. costOf reads the number and picks
 * the kind by option; most kinds wrap a ready deed whose target is the user himself.
 */
import { type client, gameconf, type gamedef, type Init } from '#schema/messages'
import { hurt } from '#server/battle/rules/harm'
import { type Deed, grow, lose, ofSpells, pay, publicCards } from '#server/battle/spells/deeds'
import type { Steps } from '#server/battle/state/asks'
import type { Use } from '#server/battle/state/Power'
import { type Stat, stats } from '#server/battle/state/Role'
import { chosen } from './values'
import { cardSpell } from './virtualCard'

const { DTPhysical, DTSpell } = gameconf.DamageType

/** In hit points, for computers. */
export const aCard = 0.9

/** What a designed skill takes from its user. */
export interface Cost {
  /** By it client and server know who can pay. */
  price: Init<gamedef.WorkshopHeroInfo.Price>
  pay(use: Use): Steps | undefined
  /** In hit points, for computers. */
  worth: number
}

const deed = (price: Cost['price'], { do: act }: Deed, worth: number): Cost => ({
  price,
  pay: use => act(use, use.by),
  worth,
})

/**
 * Real damage with nobody as its dealer, unlike the option that merely loses hit points through
 * lose.
 */
const wound = (amount: number, type: gameconf.DamageType): Cost => ({
  price: { hp: amount },
  *pay({ battle, by, spell }) {
    yield* hurt(battle, { target: by, by: null, amount, type, kind: 'spell', spell })
  },
  worth: amount,
})

/**
 * The price is positive but the growth negative: 2 points of strength ask for strength 2, grow it
 * by -2 and are worth 1.
 */
const attribute = (stat: Stat, number: number): Cost => deed({ [stat]: number }, grow(stat, -number), number * 0.5)

const anyAttribute = (number: number): Cost => ({
  price: { any_attribute: number },
  pay(use) {
    // Chance picks only among stats whose base covers the whole number; if none does, nothing is
    // taken.
    const able = stats.filter(stat => use.by.base[stat] >= number)
    return able.length ? grow(use.battle.random.anyOf(able), -number).do(use, use.by) : undefined
  },
  worth: number * 0.5,
})

export function costOf(part: client.WorkShopECAItemData): Cost {
  // The first of these that is not 0 counts, since a part fills in the one that suits its option.
  const number = chosen(part, 6) || chosen(part, 7) || chosen(part, 22)
  switch (part.optionId) {
    case 20101:
      return deed({ cards: number }, pay(number, publicCards), number * aCard)
    case 20102: {
      // The same spell goes into the price and into the filter of payable cards, so both mean the
      // same cards.
      const card_spell = cardSpell(chosen(part, 20))
      return deed({ cards: number, card_spell }, pay(number, ofSpells(card_spell)), number * aCard)
    }
    case 20201:
      return wound(number, DTPhysical)
    case 20202:
      return wound(number, DTSpell)
    case 20301:
      return deed({ hp: number }, lose(number), number)
    case 20401:
      return attribute('strength', number)
    case 20402:
      return attribute('intellect', number)
    case 20403:
      return attribute('speed', number)
    case 20404:
      return anyAttribute(number)
    case 20405:
      return deed({ strength: number, intellect: number, speed: number }, grow('all', -number), number * 1.5)
    default:
      return { price: {}, pay: () => undefined, worth: 0 }
  }
}

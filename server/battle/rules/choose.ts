import { groupBy } from '#common/tables/indexing'
import { gameconf, logicmsg } from '#schema/messages'
import { ask, type Choice, type Steps } from '#server/battle/state/asks'
import type { Card, Zone } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { cheapest, price } from './price'
import { spellQuestion } from './spellQuestion'

const { CZTHand, CZTPile } = gameconf.CardZoneType
const chooseSeconds = 15

export interface Wanted {
  /** The cards lie open; who comes back sees them again. */
  isShown?: boolean
  from: readonly Card[]
  /** What everybody knows the role to hold; some of it may suit. Missing: all of it does. */
  among?: readonly Card[]
  min: number
  max?: number
  /** What declining costs in hit points; without it nobody may decline. */
  orElse?: number
}

const find = (cards: readonly Card[], ids: readonly number[] = []) => cards.filter(card => ids.includes(card.id))

function readOwn({ from, min, max = min, orElse }: Wanted, choice: Choice | null): Card[] | null | undefined {
  if (!choice) return orElse === undefined ? undefined : null
  const ids = [...(choice.cards ?? []), ...(choice.numbers ?? [])]
  const chosen = find(from, ids)
  return chosen.length === ids.length && chosen.length >= min && chosen.length <= max ? chosen : undefined
}

function ideaOwn({ from, min, orElse = Number.POSITIVE_INFINITY }: Wanted): Choice | null {
  const cards = cheapest(from, min)
  const cost = cards.reduce((sum, card) => sum + price(card), 0)
  return cards.length < min || cost > orElse ? null : { cards: cards.map(card => card.id) }
}

/** Lets a role choose among its own cards, for a spell of anybody. */
export function* chooseOwn(use: Use, role: Role, wanted: Wanted): Steps<Card[]> {
  const { battle, spell, by } = use
  const min = Math.min(wanted.min, wanted.from.length)
  const limits = { ...wanted, min, max: wanted.max ?? min }
  if (!wanted.from.length || role.isDead) return []
  if (wanted.orElse === undefined && min === wanted.from.length) return [...wanted.from]
  const chosen = yield* ask<Card[] | null>({
    roles: [role],
    seconds: chooseSeconds,
    read: (_, choice) => readOwn(limits, choice),
    idea: () => ideaOwn(limits),
    tell(to) {
      const message = {
        wait_role: role.id,
        wait_time: { wait_time: chooseSeconds },
        min_count: limits.min,
        max_count: limits.max,
        spell_id: spell,
        spell_caster_id: by.id,
        can_cancel: wanted.orElse !== undefined,
      }
      const zones = groupBy(wanted.from, card => card.zone)
      for (const seat of to ?? battle.roles) {
        const datas = [...zones].map(([{ id }, cards]) => ({
          zone_id: id,
          cards: seat === role ? cards.map(card => card.face) : [],
        }))
        battle.tell(logicmsg.CAskChooseCard, { ...message, datas }, [seat])
      }
    },
  })
  return chosen ?? []
}

/** Asks a role to answer a spell with a number of its cards; an empty answer is a refusal. */
export function* demand(use: Use, role: Role, wanted: Wanted, datas: readonly number[] = []): Steps<Card[]> {
  const { battle, spell, by } = use
  if (role.isDead || (wanted.among ?? wanted.from).length < wanted.min) return []
  const chosen = yield* ask<Card[] | null>({
    roles: [role],
    seconds: chooseSeconds,
    read: (_, choice) => readOwn(wanted, choice),
    idea: () => ideaOwn(wanted),
    lacks: () => wanted.from.length < wanted.min,
    tell(to) {
      const cards = wanted.from.map(card => card.face)
      if (wanted.isShown) battle.tell(logicmsg.CNotifyShowCard, { spell_id: spell, spell_caster_id: by.id, cards }, to)
      const question = spellQuestion(use, [role], chooseSeconds, {
        can_cancel: wanted.orElse !== undefined,
        datas: [...datas],
        target_id: use.targets[0]?.id ?? 0,
      })
      battle.tell(logicmsg.CAskOperate, question, to)
    },
  })
  return chosen ?? []
}

/** Cards of somebody else, among which the user of a spell chooses. */
interface Offer {
  use: Use
  cards: readonly Card[]
  count: number
  /** He sees all of them; otherwise those in hands and piles lie face down. */
  isOpen: boolean
}

const isPublic = ({ type }: Zone) => type !== CZTHand && type !== CZTPile
const isSeen = ({ isOpen }: Offer, { zone }: Card) => isOpen || isPublic(zone)

function readTheirs(offer: Offer, choice: Choice | null): Card[] | undefined {
  if (!choice) return undefined
  const { cards, count, use } = offer
  const seen = find(
    cards.filter(card => isSeen(offer, card)),
    choice.cards,
  )
  const counts = new Map<number, number>()
  for (const { zone, count: more } of choice.hidden ?? []) counts.set(zone, (counts.get(zone) ?? 0) + more)
  const draws = [...counts].map(([zone, hidden]) => {
    return { hidden, unseen: cards.filter(card => card.zone.id === zone && !isSeen(offer, card)) }
  })
  const total = draws.reduce((sum, { hidden }) => sum + hidden, seen.length)
  // Chance decides only about a choice that counts.
  if (total !== count || draws.some(({ hidden, unseen }) => hidden < 0 || hidden > unseen.length)) return undefined
  return [...seen, ...draws.flatMap(({ hidden, unseen }) => use.battle.random.some(unseen, hidden))]
}

function ideaTheirs(offer: Offer, judge: (card: Card) => number): Choice {
  const { cards, count } = offer
  const seen = cards.filter(card => isSeen(offer, card)).sort((a, b) => judge(b) - judge(a))
  const best = seen.slice(0, count)
  const unseen = cards.find(card => !isSeen(offer, card))
  const rest = count - best.length
  return {
    cards: best.map(card => card.id),
    hidden: unseen && rest ? [{ zone: unseen.zone.id, count: rest }] : [],
  }
}

/** Everybody is told, and sees only what he may. */
function tellTheirs({ use, cards, count, isOpen }: Offer, to: readonly Role[]): void {
  const { battle, spell, by, card: source } = use
  const message = {
    wait_role: by.id,
    wait_time: { wait_time: chooseSeconds },
    min_count: count,
    max_count: count,
    spell_id: spell,
    spell_caster_id: by.id,
    src_card_ids: source ? [source.id] : [],
  }
  const zones = groupBy(cards, card => card.zone)
  for (const seat of to) {
    const datas = [...zones].map(([zone, held]) => {
      const isShown = isPublic(zone) || (isOpen && seat === by)
      return {
        zone_id: zone.id,
        cards: isShown ? held.map(each => each.face) : [],
        card_count: isShown ? 0 : held.length,
      }
    })
    battle.tell(logicmsg.CAskChooseCard, { ...message, datas }, [seat])
  }
}

/** Lets the user of a spell choose cards of somebody else, face down where he may not see them. */
export function* chooseTheirs(
  use: Use,
  cards: readonly Card[],
  most: number,
  isOpen = false,
  judge: (card: Card) => number = price,
): Steps<Card[]> {
  const { battle, by } = use
  const count = Math.min(most, cards.length)
  if (!count || by.isDead) return []
  const offer = { use, cards, count, isOpen }
  return yield* ask<Card[]>({
    roles: [by],
    seconds: chooseSeconds,
    read: (_, choice) => readTheirs(offer, choice),
    idea: () => ideaTheirs(offer, judge),
    tell: (to = battle.roles) => tellTheirs(offer, to),
  })
}

/** Asks a role to agree to something; declining is worth something else to it. */
export function isAccepted(
  use: Use,
  role: Role,
  good: number,
  datas: readonly number[] = [],
  isSecret = false,
): Steps<boolean> {
  const { battle } = use
  return ask<boolean>({
    roles: [role],
    seconds: chooseSeconds,
    isSecret,
    read: (_, choice) => choice !== null,
    idea: () => (good > 0 ? { numbers: [] } : null),
    tell(to) {
      const question = spellQuestion(use, [role], chooseSeconds, { can_cancel: true })
      // What it is about may be a secret of the one who is asked.
      for (const seat of to ?? battle.roles) {
        if (isSecret && seat !== role) continue
        battle.tell(logicmsg.CAskOperate, seat === role ? { ...question, datas: [...datas] } : question, [seat])
      }
    },
  })
}

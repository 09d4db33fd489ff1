import { MoveCardType } from '#common/GameEnum'
import { groupBy } from '#common/tables/indexing'
import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { addBuff, removeBuff } from '#server/battle/state/buffs'
import type { Card, Zone } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { bannedCardsBuff } from './buffIds'
import { happens } from './happens'
import { woundId } from './spellIds'

const { CZTPile, CZTHand, CZTBuild, CZTDuel, CZTEquip, CZTJudge } = gameconf.CardZoneType

/** The client shows nothing for a move of this type. */
const shuffle = 0 as MoveCardType

interface Cause {
  spell?: number
  caster?: Role | null
}

/** Whether the seat sees what lies there. */
const sees = (role: Role, { type, owner }: Zone) =>
  type === CZTHand ? owner === role : ![CZTPile, CZTBuild, CZTDuel].includes(type)

const countByCategory = (cards: readonly Card[]) => {
  const counts: Record<number, number> = {}
  for (const { template } of cards) counts[template.Category] = (counts[template.Category] ?? 0) + 1
  return counts
}

function tellMove(
  battle: Battle,
  moved: readonly Card[],
  from: Zone,
  to: Zone,
  type: MoveCardType,
  cause: Cause,
  end_mark: boolean,
): void {
  const faces = moved.map(card => card.face)
  const hidden = {
    type,
    from_zone_id: from.id,
    to_zone_id: to.id,
    category_card_count: countByCategory(moved),
    src_role_id: cause.caster?.id ?? from.owner?.id ?? to.owner?.id ?? 0,
    total_card_count: moved.length,
  }
  const rest = { from_spell: cause.spell ?? 0, spell_caster: cause.caster?.id ?? 0, end_mark }
  for (const role of battle.roles) {
    const data = sees(role, from) || sees(role, to) ? { ...hidden, cards: faces } : hidden
    battle.tell(logicmsg.CNotifyMoveCard, { data, ...rest }, [role])
  }
}

/** Puts cards into a zone and shows each seat what it may see of that. */
export function move(battle: Battle, cards: readonly Card[], to: Zone, type: MoveCardType, cause: Cause = {}): void {
  const groups = groupBy(cards, card => card.zone)
  let left = groups.size
  for (const [from, moved] of groups) {
    left--
    for (const card of moved) {
      from.cards.splice(from.cards.indexOf(card), 1)
      to.cards.push(card)
      card.zone = to
    }
    if (from.owner && to.type === CZTHand) passBans(battle, moved, from.owner, to.owner!)
    if (battle.isHeard) tellMove(battle, moved, from, to, type, cause, left === 0)
    for (const zone of [from, to]) followChange(battle, zone)
  }
}

/** What depends on the cards of a zone. */
function followChange(battle: Battle, { owner, type }: Zone): void {
  if (!owner) return
  if (type === CZTHand) battle.update(owner)
  else if (type === CZTEquip || type === CZTJudge) rearm(battle, owner)
  else if (type === CZTBuild && owner.isBoss) showZone(battle, owner.build)
}

/** A card that cannot be used for a while is no better in other hands. */
function passBans(battle: Battle, cards: readonly Card[], from: Role, role: Role): void {
  for (const buff of from.buffs.filter(
    ({ conf, data }) => conf === bannedCardsBuff && cards.some(({ id }) => id === data[0]),
  )) {
    const { conf, caster, spell, turns, data } = buff
    removeBuff(battle, buff)
    addBuff(battle, { conf, role, caster, spell, turns, data, isApart: true })
  }
}

function rearm(battle: Battle, role: Role): void {
  for (const card of role.wear.keys()) if (card.zone !== role.equip) role.wear.delete(card)
  role.changed()
  battle.update(role)
}

/** Shows a whole zone to the seats. What a boss can still draw is known, but not which card comes next. */
export function showZone(battle: Battle, zone: Zone, to: readonly Role[] = battle.roles): void {
  if (!battle.isHeard) return
  const isBosses = zone.type === CZTBuild && zone.owner?.isBoss
  const cards = isBosses ? [...zone.cards].sort((a, b) => a.template.Id - b.template.Id) : zone.cards
  for (const role of to) {
    const message = {
      zone_id: zone.id,
      count: zone.cards.length,
      category_card_count: countByCategory(zone.cards),
      cards: isBosses || sees(role, zone) ? cards.map(card => card.face) : [],
    }
    battle.tell(logicmsg.CNotifyCardZoneInfo, message, [role])
  }
}

/** The discarded cards become a new pile, and nobody knows them any more. */
export function refill(battle: Battle): void {
  const { discard, pile } = battle
  const cards = discard.cards.filter(card => card.isPublic && card.spell !== woundId)
  if (!cards.length) return
  move(battle, cards, pile, shuffle)
  shufflePile(battle, cards)
}

/** Mixes the pile. Cards that came back into it get new numbers, so that nobody can follow them. */
export function shufflePile({ pile, random, newId }: Battle, returned: readonly Card[]): void {
  for (const card of returned) card.id = newId()
  pile.cards.splice(0, pile.cards.length, ...random.some(pile.cards))
}

/** Cards from the top of the public pile; fewer when there are no more. */
export function top(battle: Battle, count: number): Card[] {
  if (battle.pile.cards.length < count) refill(battle)
  return battle.pile.cards.slice(0, count)
}

/** Cards of the public pile that suit; what was discarded comes back when none does. */
export function inPile(battle: Battle, suits: (card: Card) => boolean): Card[] {
  if (!battle.pile.cards.some(suits)) refill(battle)
  return battle.pile.cards.filter(suits)
}

export function draw(battle: Battle, role: Role, count: number, cause?: Cause, type = MoveCardType.MoveCardTypeDeal) {
  const cards = top(battle, count)
  if (!role.isDead && cards.length) move(battle, cards, role.hand, type, cause)
  return cards
}

export function drawBuild(battle: Battle, role: Role, count: number, cause?: Cause): Card[] {
  const cards = role.build.cards.slice(0, count)
  if (!role.isDead && cards.length) move(battle, cards, role.hand, MoveCardType.MoveCardTypeDeal, cause)
  return cards
}

export function* drop(battle: Battle, cards: readonly Card[], cause?: Cause): Steps {
  if (!cards.length) return
  const losers = groupBy(cards, card => card.zone.owner)
  move(battle, cards, battle.discard, MoveCardType.MoveCardTypeDiscard, cause)
  for (const [role, lost] of losers) {
    if (!role) continue
    for (const card of lost) {
      const steps = battle.book.spells[card.spell]?.dropped?.do(role.use(card.spell, card))
      if (steps) yield* steps
    }
    yield* happens(battle, 'discarded', { role, cards: lost })
  }
}

export function take(battle: Battle, role: Role, cards: readonly Card[], cause?: Cause): void {
  if (cards.length && !role.isDead) move(battle, cards, role.hand, MoveCardType.MoveCardTypeGetCard, cause)
}

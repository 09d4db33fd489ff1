import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { happens } from './happens'
import { type Fighter, setHero, tellHero, tellSkills } from './heroes'
import { showZone } from './moves'
import { deal } from './turn'
import { forgetUses } from './uses'

const openingPublic = 4
/** Only where all play at once: else the first turns would use up what later ones need, and a deck lasts eight turns. */
const openingBuild = 2

/** Shows the table before anybody has a hero. */
export function layOut(battle: Battle, to: readonly Role[] = battle.roles): void {
  const shared = [...battle.zones.values()].filter(zone => !zone.owner)
  const asMessage = ({ id, type, owner }: (typeof shared)[number]) => ({ id, type, owner: owner?.id ?? 0 })
  // The clock at the table tells how long the battle was played.
  const start_time = battle.startTime + battle.waited
  battle.tell(
    logicmsg.CNotifyGameData,
    { game_id: BigInt(battle.id), start_time, game_zones: shared.map(asMessage) },
    to,
  )
  const role = battle.roles.map(({ id, seat, user_id, zones, isBoss }) => {
    return { id, seat, user_id, zones: zones.map(asMessage), is_boss: isBoss }
  })
  battle.tell(logicmsg.CNotifyRoles, { role }, to)
  for (const zone of battle.zones.values()) showZone(battle, zone, to)
  tellFirstTurn(battle, to)
}

export const tellFirstTurn = (battle: Battle, to?: readonly Role[]) =>
  battle.tell(logicmsg.CNotifyFirstTurn, { seat_id: battle.firstSeat }, to)

/** Shared cards that each player needs for himself; the pile has as many sets as it takes. */
const cardsEach = 18

export function fillPile(battle: Battle): void {
  const { mode, pile, random, roles } = battle
  const ids = conf.piles.get(mode.conf.ModeId)?.data ?? conf.piles.get(3)!.data
  const sets = Math.ceil((roles.length * cardsEach) / ids.length)
  const rows = ids.flatMap(id => conf.publicCards.get(id) ?? [])
  // Shuffled before they get their numbers, by which nobody may know a card that lies face down.
  for (const { TemplateId, Suit, Number: num } of random.some(Array<typeof rows>(sets).fill(rows).flat())) {
    const card = battle.card(TemplateId, Suit, num)
    card.zone = pile
    pile.cards.push(card)
  }
}

/** Everybody has a hero: numbers, skills and the first cards. */
export function open(battle: Battle, hands: ReadonlyMap<Role, readonly number[]> = new Map()): void {
  battle.isOpen = true
  for (const role of battle.roles) {
    battle.tags(role)
    tellSkills(battle, role)
    showZone(battle, role.build)
  }
  for (const role of battle.roles) {
    const given = hands.get(role)
    if (given?.length) give(battle, role, given)
    else deal(battle, role, ...firstCards(battle, role))
  }
}

const isByTurns = ({ mode }: Battle) => mode.conf.TurnType === gameconf.GameTurnType.GTTRole

/** By the number of seats: whoever begins gets fewer public cards, so that nobody is better off. */
const fewerFirst: Readonly<Record<number, number>> = { 2: 2, 5: 1 }

/** How many public and build cards a role begins with. */
function firstCards(battle: Battle, role: Role): [number, number] {
  if (!isByTurns(battle)) return [openingPublic, openingBuild]
  const { length } = battle.roles
  if (role.seat === battle.firstSeat) return [openingPublic - (fewerFirst[length] ?? 0), 0]
  // In a duel two fewer are not enough, and with three fewer nobody could choose: the other one gets a build card, too.
  return [openingPublic, Number(length === 2)]
}

/** Another hero takes the seat of a fallen one, with cards of his own. */
export function* takeOver(battle: Battle, role: Role, fighter: Fighter): Steps {
  role.build.cards.length = 0
  forgetUses(battle, role)
  role.isDead = false
  setHero(battle, role, fighter)
  tellHero(battle, role)
  battle.tags(role)
  tellSkills(battle, role)
  showZone(battle, role.build)
  for (const friend of battle.friends(role)) battle.update(friend)
  if (fighter.hand?.length) give(battle, role, fighter.hand)
  else deal(battle, role, openingPublic, isByTurns(battle) ? 0 : openingBuild)
  yield* happens(battle, 'battleStart', { role })
}

/** Puts certain cards into a hand: from the pile if one lies there, else a new one. */
export function give(battle: Battle, role: Role, ids: readonly number[]): void {
  for (const id of ids) {
    const row = conf.publicCards.get(id) ?? conf.buildCards.get(id)
    const template = conf.templates.get(row?.TemplateId ?? id)
    if (!template) continue
    const { Suit, Number: num } = (conf.publicCards.get(id) ?? {}) as { Suit?: number; Number?: number }
    const card = battle.card(template.Id, Suit, num)
    const from = card.isPublic ? battle.pile : role.build
    card.zone = from
    from.cards.unshift(card)
    deal(battle, role, card.isPublic ? 1 : 0, card.isPublic ? 0 : 1)
  }
}

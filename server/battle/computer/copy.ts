/*
 * Builds a second battle from a running one, for foresight to play on without touching the
 * original. Roles come first, then the cards of each zone, then the state of each role, whose
 * references are turned into those of the copy. At the end, what the viewer cannot know is
 * shuffled among the places where it could be.
 */
import type { Steps } from '#server/battle/state/asks'
import { Battle } from '#server/battle/state/Battle'
import { Card, type Zone } from '#server/battle/state/Card'
import type { Book } from '#server/battle/state/Power'
import { Role } from '#server/battle/state/Role'
import type { Random } from '#server/Random'

const copyCard = ({ id, template, suit, num, is_dynamic }: Card, zone: Zone): Card => {
  const card = new Card(id, template, suit, num, is_dynamic)
  card.zone = zone
  return card
}

/**
 * The battle as it stands, to try something out. Cards that the seat cannot see lie there in another order: nobody learns
 * by it what the others hold.
 */
export function copyFor(viewer: Role, random: Random, play: Book['play'], future: (battle: Battle) => Steps): Battle {
  const { battle } = viewer
  // The rest of the mode stays, so winners and hostility judge the copy by the same rules.
  const mode = { ...battle.mode, play: future, relieve: undefined, died: undefined }
  const copy = new Battle(mode, random, { ...battle.book, play }, null, battle.id, battle.startTime)
  const { round, phase, firstSeat } = battle
  Object.assign(copy, { round, phase, firstSeat, isOpen: true, lastId: 1_000_000 })
  for (const { seat, user_id } of battle.roles) copy.roles.push(new Role(copy, seat, user_id))
  // Seats count from 1 and the roles lie in seat order: seat 3 is at index 2.
  const same = (role: Role) => copy.roles[role.seat - 1]!
  copy.turn = battle.turn && same(battle.turn)

  // From each original card to its copy; copyRole needs it to carry over wear and combos.
  const cards = new Map<Card, Card>()
  for (const zone of battle.zones.values()) {
    const target = copy.zones.get(zone.id)!
    for (const card of zone.cards) {
      const copied = copyCard(card, target)
      cards.set(card, copied)
      target.cards.push(copied)
    }
  }
  for (const role of battle.roles) copyRole(role, same(role), same, cards)
  hide(copy, same(viewer))
  return copy
}

/**
 * Lists, maps and buffs are made anew, or a trial would change the real battle. Roles and cards
 * inside them are looked up in the copy.
 */
function copyRole(role: Role, copied: Role, same: (role: Role) => Role, cards: ReadonlyMap<Card, Card>): void {
  const { hero, force, figure, firstFigure, isBoss, isKnown, isFaceDown, isDead, hp, maxHp, moves, damage } = role
  Object.assign(copied, { hero, force, figure, firstFigure, isBoss, isKnown, isFaceDown, isDead, hp, maxHp })
  Object.assign(copied, { moves, damage })
  Object.assign(copied.base, role.base)
  copied.skills.push(...role.skills)
  for (const [spell, uses] of role.uses) copied.uses.set(spell, { ...uses })
  for (const [card, turns] of role.wear) copied.wear.set(cards.get(card)!, turns)
  for (const [spell, kept] of role.memory) copied.memory.set(spell, [...kept])
  for (const buff of role.buffs) {
    copied.buffs.push({ ...buff, role: copied, caster: same(buff.caster), data: [...buff.data] })
  }
  for (const [other, good] of role.deeds) copied.deeds.set(same(other), good)
  for (const [side, isTrue] of role.proofs) copied.proofs.set(side, isTrue)
  if (role.combo) copied.combo = { ...role.combo, target: same(role.combo.target), cards: [...role.combo.cards] }
}

/** Deals the unseen cards anew, as many to everybody as he holds, and the sides that are hidden. */
function hide(battle: Battle, viewer: Role): void {
  // Public cards mix with the pile. The others stay with their holder and change places only
  // between his hand and his build: the viewer may know that he has them, but not where. Of the
  // viewer's own cards, just the order in his build is mixed.
  const { pile, random } = battle
  const others = battle.roles.filter(role => role !== viewer)
  shuffle(random, [pile.cards, ...others.map(({ hand }) => hand.cards)], card => card.isPublic)
  for (const { hand, build } of others) shuffle(random, [hand.cards, build.cards], card => !card.isPublic)
  shuffle(random, [viewer.build.cards], () => true)
  const isProven = ({ proofs }: Role) => [...proofs.values()].includes(true)
  const masked = others.filter(role => !role.isKnown && !role.isDead && !isProven(role))
  // A single masked role has nobody to swap with, so its figure follows from the others.
  if (masked.length < 2) return
  const figures = random.some(masked.map(({ figure }) => figure))
  for (const [i, role] of masked.entries()) role.figure = figures[i]!
}

function shuffle(random: Random, places: readonly Card[][], isMeant: (card: Card) => boolean): void {
  // A slot is a place in a list with its zone. Cards that are not meant keep their index: in a, B,
  // c with B left out, only a and c can swap.
  const slots = places.flatMap(cards =>
    cards.flatMap((card, i) => (isMeant(card) ? [{ cards, i, zone: card.zone }] : [])),
  )
  const mixed = random.some(slots.map(({ cards, i }) => cards[i]!))
  for (const [at, { cards, i, zone }] of slots.entries()) {
    const card = mixed[at]!
    card.zone = zone
    cards[i] = card
  }
}

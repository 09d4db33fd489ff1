/*
 * Plays whole battles with the computer to check that every playable card and skill is known, has
 * a prompt where it asks, and does what its text says. `promises` reads numbers out of the text,
 * `witness` notes what the messages of a battle report, and both write them in the same form, such
 * as "burn 2", so they can be compared as strings. `playWith` runs a battle from a seed, with or
 * without the spell. The same seed played both ways shows effects that carry no trace of the spell
 * itself.
 */
import { expect, test } from 'vitest'
import { gameconf, logicmsg } from '#schema/messages'
import { cardIdeas, skillIdeas } from '#server/battle/computer/ideas'
import { play } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import { canPlay, canUse } from '#server/battle/rules/legal'
import type { Choice } from '#server/battle/state/asks'
import type { Battle, Listener } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { rows } from '#server/tables'
import { book } from './book'

const { SpellTypeRule, SpellTypesBuffSpell } = gameconf.SpellType
/**
 * Tags are cut out so that they cannot split a number from the words around it; a prompt without a
 * description becomes an empty text.
 */
const texts = new Map(rows('spell', 'SpellPrompt').map(row => [row.SpellId, (row.Desc ?? '').replace(/<[^>]+>/g, '')]))

/** Numbers that a text promises, as "what number". */
function promises(text: string): string[] {
  const found: string[] = []
  const add = (what: string, pattern: RegExp) => {
    // The first group of each pattern holds the number. The patterns need the `g` flag, as
    // `matchAll` throws without it.
    for (const [, number] of text.matchAll(pattern)) found.push(`${what} ${number}`)
  }
  add('burn', /(?:造成|受到|追加)(\d)点法术伤害/g)
  add('strike', /(?:造成|受到|追加)(\d)点物理伤害/g)
  add('heal', /恢复(\d)点生命值/g)
  add('lose', /失去(\d)点生命值/g)
  // The lookbehind skips 多摸, drawing more than usual, which changes another draw rather than
  // promising one of its own.
  add('draw', /(?<!多)摸(\d)张/g)
  add('shield', /(\d)层护盾/g)
  add('armor', /(\d)层物理护盾/g)
  return found
}

/**
 * Indexed by the damage type of the message, so the order matters: 0 is lost life, 1 physical and
 * 2 spell damage.
 */
const kinds = ['lose', 'strike', 'burn']

/** Writes down what a spell does to hit points, cards and shields. */
function witness(spell: number, seen: Set<string>, course: string[]): Listener {
  return (role, type, message) => {
    if (role.seat !== 1) return
    if (type === logicmsg.CNotifyUpdateHp) {
      const { spell_id, change_hp = 0, damage_type = 0 } = message as logicmsg.CNotifyUpdateHp
      // Every change of hit points goes into the course, whichever spell caused it; only those
      // that name the spell count as seen.
      course.push(`${change_hp} ${damage_type}`)
      // The sign tells healing from harm: +2 becomes "heal 2", and -3 with type 2 becomes "burn
      // 3".
      if (spell_id === spell) seen.add(change_hp > 0 ? `heal ${change_hp}` : `${kinds[damage_type]} ${-change_hp}`)
    } else if (type === logicmsg.CNotifyUpdateRoleTag || type === logicmsg.CNotifyUpdateRoleTags) {
      course.push(JSON.stringify(message))
    } else if (type === logicmsg.CNotifyMoveCard) {
      const { data, from_spell } = message as logicmsg.CNotifyMoveCard
      if (from_spell === spell && data?.type === 1) seen.add(`draw ${data.total_card_count}`)
      // Noted for any move of cards by the spell, since stealing or discarding counts as an effect
      // without matching a promised draw.
      if (from_spell === spell) seen.add('cards moved')
    } else if (type === logicmsg.CNotifyRoleBuffEffect) {
      const { from_spell_id, buff_id, stack } = message as logicmsg.CNotifyRoleBuffEffect
      if (from_spell_id !== spell) return
      // Buffs 26 and 36 are the shields whose stack a text can promise; any other one just proves
      // that something happened.
      seen.add(buff_id === 26 ? `shield ${stack}` : buff_id === 36 ? `armor ${stack}` : 'a buff')
    }
  }
}

/** Uses the spell whenever the rules allow it, wise or not. */
const insisting = (spell: number) => (battle: Battle, role: Role) => {
  if (role.seat !== 1) return play(battle, role)
  const card = role.hand.cards.find(each => each.spell === spell && canPlay(battle, role, each))
  // A playable card in hand comes first, then the skill; with neither, the list is empty and the
  // ordinary computer player decides.
  const ideas = card
    ? cardIdeas(battle, role, card)
    : canUse(battle, role, spell)
      ? skillIdeas(battle, role, spell)
      : []
  ideas.sort((a, b) => b.worth - a.worth)
  return ideas[0]?.choice ?? play(battle, role)
}

/** Answers a trigger that a computer would decline. */
function* consents(role: Role, spell: number): Generator<Choice> {
  // Offers go from cheap to dear: the spell alone, one card, two cards, and last a target with the
  // first card of the hand.
  const cards = role.hand.cards.map(card => card.id)
  yield { spell }
  for (const [i, one] of cards.entries()) {
    yield { spell, cards: [one] }
    // Starting behind the first card gives each pair once: from a, b and c come ab, ac and bc.
    for (const other of cards.slice(i + 1)) yield { spell, cards: [one, other] }
  }
  for (const other of role.battle.others(role)) yield { spell, cards: cards.slice(0, 1), targets: [other.id] }
}

/** A skill that needs the mark of another one. */
const helpers: Record<number, number[]> = { 200066: [200000] }

/**
 * Life and stats differ so that conditions on them are met in some battle and missed in another.
 * The seed picks the row by its remainder of 4, so seed 1 plays the second one, with 11 hit
 * points.
 */
const situations = [
  { stats: [9, 9, 9], hp: 20 },
  { stats: [9, 2, 9], hp: 11 },
  { stats: [5, 5, 3], hp: 7 },
  { stats: [7, 7, 7], hp: 3 },
] as const

/** Plays a battle in which the first seat has the spell, and tells how hit points went. */
function playWith(spell: number, seed: number, seen: Set<string>, isOwned = true): string {
  const template = rows('cards', 'CardTemplate').find(row => row.SpellId === spell)
  const card =
    template && [...conf.publicCards.values(), ...conf.buildCards.values()].find(row => row.TemplateId === template.Id)
  const { stats, hp } = situations[seed % situations.length]!
  const hits: string[] = []
  const plain = [55, 49, 71, 44, 50, 64, 280, 1007, 1016, 1053]
  const help = helpers[spell] ?? []
  // A card is put into the hand twice, anything else becomes a skill. Without the spell the
  // helpers stay, so the two courses differ by this spell alone and not by the skill that prepares
  // it.
  const own = isOwned
    ? card
      ? { hand: [card.Id, card.Id, ...plain] }
      : { skills: [spell, ...help], hand: plain }
    : { skills: help, hand: plain }
  // Every third seed is played with four seats in mode 7 against weaker foes, the others with two
  // seats in mode 3.
  const isPair = seed % 3 === 0
  const foe = {
    hero: 100004,
    stats: [6, isPair ? 7 : 4, 4],
    hp: isPair ? 4 : 24,
    cards: [1007, 1054, 1048],
    hand: plain,
  }
  const game = createGame({
    mode: isPair ? 7 : 3,
    seed,
    hear: witness(spell, seen, hits),
    play: insisting(spell),
    seats: [
      { user_id: 1, fighter: { ...foe, hero: conf.owners.get(template?.Id ?? 0) ?? foe.hero, stats, hp: 24, ...own } },
      ...Array.from({ length: isPair ? 3 : 1 }, (_, i) => ({ user_id: i + 2, fighter: foe })),
    ],
  })
  game.start()
  // Set after the start because the fighter is made with 24 points; seed 2, for example, goes on
  // with 7.
  game.battle.roles[0]!.hp = hp
  for (const role of game.battle.roles.slice(1)) role.isFaceDown = seed % 2 === 0
  // Stops after 150 answers or on reaching round 5, so a battle that nobody wins still ends.
  for (let i = 0; i < 150 && !game.winners && game.battle.round < 5; i++) {
    const role = game.waiting[0]!
    const idea = game.ask!.idea(role)
    // The computer's answer stands unless seat 1 owns the spell and would decline. Then the offers
    // are tried until the game accepts one, and declining is the last resort.
    if (idea || role.seat !== 1 || !isOwned) game.answer(role, idea)
    else if (![...consents(role, spell)].some(choice => game.answer(role, choice))) game.answer(role, null)
  }
  return hits.join()
}

/** Cards that are only answers, or weapons of a duel. */
const answers = [100000, 100001, 100002, 100166]
/** Blessings of an adventure that count after its battles. */
const outside = [320021]

/**
 * Leaves out rule and buff spells by type, and by id those that have no effect of their own in a
 * battle.
 */
const playable = rows('spell', 'Spell').filter(
  ({ SpellType, SpellId }) =>
    ![SpellTypeRule, SpellTypesBuffSpell].includes(SpellType) && ![...answers, ...outside].includes(SpellId),
)

test('every card and skill is known to the rules', () => {
  expect(playable.filter(({ SpellId }) => !book.spells[SpellId]).map(row => `${row.SpellId} ${row.Name}`)).toEqual([])
})

test('whoever is offered a skill reads which', () => {
  // A reaction with `may` puts a question to the player, so its prompt needs a trigger text.
  const prompts = rows('spell', 'SpellPrompt').filter(({ SpellId }) =>
    Object.values(book.spells[SpellId]?.when ?? {}).some(reaction => reaction.may),
  )
  expect(prompts.filter(row => !row.Trigger).map(row => row.Name)).toEqual([])
})

test('every card and skill changes something, by the numbers of its text', () => {
  // Collected rather than thrown one by one, so a single run names every spell that fails.
  const faults: string[] = []
  for (const { SpellId, Name } of playable) {
    const seen = new Set<string>()
    let isFelt = false
    // Worked out anew on each call, because `seen` keeps growing from seed to seed.
    const missing = () => promises(texts.get(SpellId) ?? '').filter(each => !seen.has(each))
    // Ends early once an effect was felt and all promised numbers turned up; otherwise 200 seeds
    // are tried.
    for (let seed = 1; seed <= 200 && (!isFelt || missing().length); seed++) {
      const course = playWith(SpellId, seed, seen)
      // The battle without the spell is played only while nothing has been felt yet, and with a
      // set of its own so that it adds nothing to `seen`.
      isFelt ||= seen.size > 0 || course !== playWith(SpellId, seed, new Set(), false)
    }
    if (!isFelt) faults.push(`${SpellId} ${Name} changes nothing`)
    else if (missing().length) faults.push(`${SpellId} ${Name} never: ${missing()} (seen: ${[...seen]})`)
  }
  expect(faults).toEqual([])
}, 600_000)

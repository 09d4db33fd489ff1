import type { Choice } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { foresee } from './foresight'
import { bestOf, type Idea, ideasOf } from './ideas'

/**
 * How well computers play. The clumsy one does little in a turn; beginners beat the mild one; the good one does what is
 * best at the moment; the hard one looks ahead. Between them there are steps.
 */
export const strengths = { clumsy: -0.25, mild: 0, good: 1, hard: 2 } as const

/** Beginners soon have enough of cards; their god's skills they like to use, or gods who live by them would lose. */
const movesOfBeginners = 2
const movesLearnt = 5
/** Often they do not see that a card is wasted, unless it harms them. */
const minCare = 0.3
const harmfulGain = -1
/** But even they see who of the table it should hit or help, if that makes more of a difference in hit points. */
const plainSight = 1

/** Leaves out what would do clearly more with somebody else as its target. */
function wellAimed(ideas: readonly Idea[]): Idea[] {
  const thing = ({ choice: { card, cards, spell, index } }: Idea) => `${[card, cards, spell, index]}`
  const most = new Map<string, number>()
  for (const idea of ideas) most.set(thing(idea), Math.max(idea.gain, most.get(thing(idea)) ?? idea.gain))
  return ideas.filter(idea => idea.gain > most.get(thing(idea))! - plainSight)
}

function playAsLearner(battle: Battle, role: Role, all: readonly Idea[]): Choice | null {
  const { whim } = battle
  const { moves, skill } = role
  const ideas = wellAimed(all)
  const useful = ideas.filter(({ gain }) => gain > 0)
  if (!useful.length || moves >= movesOfBeginners + skill * movesLearnt + whim.next()) return null
  if (whim.next() < skill) return bestOf(battle, useful)
  return whim.anyOf(whim.next() < skill + minCare ? useful : ideas.filter(({ gain }) => gain > harmfulGain)).choice
}

/** Any useful thing will do: somebody who knows the cards, and not yet what they are worth. */
export function playAnything(battle: Battle, role: Role): Choice | null {
  const useful = ideasOf(battle, role).filter(({ gain }) => gain > 0)
  return useful.length ? battle.whim.anyOf(useful).choice : null
}

/** Skills that players design can bring cards without end. */
const maxMoves = 40

/** What a computer does in free play; nothing ends the turn. */
export function play(battle: Battle, role: Role): Choice | null {
  if (role.isFaceDown && battle.round > 1) return { isFaceUp: true }
  if (role.moves >= maxMoves) return null
  const ideas = ideasOf(battle, role)
  if (role.skill < strengths.good) return playAsLearner(battle, role, ideas)
  const looksAhead = role.skill > strengths.good && battle.whim.next() < role.skill - strengths.good
  return looksAhead ? foresee(battle, role, ideas) : bestOf(battle, ideas)
}

/*
 * Runs a role's play phase as a loop of generators: each pass asks for one choice, turns it into a
 * deferred step and runs that step to its end before asking again. Choices are checked against the
 * hand, the legal targets and the payment before anything changes, so a refused one leaves the
 * battle as it was. The combo on the role is the shared state: a won attack opens it, and it
 * decides whether passing ends only the combo or the whole phase.
 */
import { gameconf, logicmsg } from '#schema/messages'
import { ask, type Choice, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import { announce } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { attack } from './attack'
import { beginCombo, continues, endCombo, follows } from './combo'
import { faceUp } from './faceUp'
import { goOn } from './goOn'
import { attackCards, canAttack, canPlay, canUse, cardsOf, isPlain, mayAttack, targetsOf } from './legal'
import { attackRuleId } from './spellIds'
import { aimed, playAs, resolveCard } from './useCard'
import { markUse } from './uses'

const playSeconds = 40
const { DRTNone, DRTWin } = gameconf.DuelResultType

/** What a choice in free play leads to; null ends the combo or the turn. */
type Move = (() => Steps) | null

/** The play phase: one card, skill or attack after the other, until the role has enough. */
export function* playPhase(battle: Battle, role: Role): Steps {
  // Attacks and played cards raise this count; skills and turning face up do not.
  role.moves = 0
  while (!role.isDead) {
    yield* battle.mode.relieve?.(battle) ?? []
    const next = yield* askMove(battle, role)
    if (next) yield* next()
    else if (!role.combo) return
    else {
      endCombo(battle, role)
      // Passing on a combo ends the phase too, unless another attack is open: with 'attacks' at 2,
      // one use this turn and a public card in hand, the role is asked again.
      if (!mayAttack(role)) return
    }
    // A combo cannot outlive its target, but the phase goes on.
    if (role.combo?.target.isDead) endCombo(battle, role)
  }
}

function askMove(battle: Battle, role: Role): Steps<Move> {
  return ask<Move>({
    roles: [role],
    seconds: playSeconds,
    read: (_, choice) => (choice ? read(battle, role, choice) : null),
    idea: () => battle.book.play(battle, role),
    tell(to) {
      const message = {
        role_id: role.id,
        wait_time: playSeconds,
        type: logicmsg.CNotifyPhaseWait.Type.PLAY_CARD,
        result: role.combo ? DRTWin : DRTNone,
        target_id: role.combo?.target.id ?? 0,
      }
      battle.tell(logicmsg.CNotifyPhaseWait, message, to)
    },
  })
}

/**
 * Undefined stands for a choice that breaks the rules, unlike null, which is a deliberate pass. A
 * card found in hand takes precedence over a spell named in the same choice.
 */
function read(battle: Battle, role: Role, choice: Choice): Move | undefined {
  const { spell, card, cards, targets } = choice
  if (choice.isFaceUp) return role.isFaceDown ? () => showHero(battle, role) : undefined
  if (spell === attackRuleId) return readAttack(battle, role, choice)
  const played = role.hand.cards.find(each => each.id === card)
  if (played) return readCard(battle, role, played, choice)
  if (spell === undefined || !canUse(battle, role, spell)) return undefined
  const paid = cardsOf(role, spell, cards)
  if (!paid) return undefined
  // When the skill turns the paid cards into another spell, the targets must suit that spell, not
  // the skill itself.
  const chosen = targetsOf(battle, role, battle.book.spells[spell]?.as?.(paid, role) ?? spell, targets)
  return chosen && (() => useSkill(battle, role, spell, paid, chosen))
}

/** Plays the card on whom its user has chosen, if that is possible. */
export function readCard(
  battle: Battle,
  role: Role,
  card: Card,
  { targets, index }: Choice,
): (() => Steps) | undefined {
  if (!canPlay(battle, role, card)) return undefined
  // These take no targets, so any that were sent are ignored.
  if (isPlain(card) || card.isEquip) return () => playCard(battle, role, card, [])
  const chosen = targetsOf(battle, role, card.spell, targets)
  return chosen && (() => playCard(battle, role, card, chosen, index))
}

// biome-ignore lint/correctness/useYield: nothing is asked
function* showHero(battle: Battle, role: Role): Steps {
  faceUp(battle, role)
}

function readAttack(battle: Battle, role: Role, { cards = [], targets = [] }: Choice): Move | undefined {
  if (!canAttack(role)) return undefined
  const usable = attackCards(role)
  const chosen = [...new Set(cards)].flatMap(id => usable.find(card => card.id === id) ?? [])
  const [target] = targetsOf(battle, role, attackRuleId, targets) ?? []
  // Repeated or unusable ids make the lengths differ: ids 7 and 7 yield one card for two ids, and
  // the attack is refused.
  if (!target || !chosen.length || chosen.length !== cards.length) return undefined
  return function* () {
    role.moves++
    const isWon = yield* attack(battle, role, chosen, target)
    if (isWon) beginCombo(battle, role, target, chosen)
  }
}

function* playCard(battle: Battle, role: Role, card: Card, targets: readonly Role[], index?: number): Steps {
  role.moves++
  // Settled before the card takes effect, since resolving it can change the hand and the combo.
  const isNext = follows(role, card)
  yield* resolveCard(battle, role, card, targets, index)
  if (isNext) yield* goOn(battle, role, card)
}

function* useSkill(battle: Battle, role: Role, spell: number, cards: readonly Card[], chosen: readonly Role[]): Steps {
  const power = battle.book.spells[spell]!
  // A skill of the role's own wins over a worn piece with the same spell.
  const worn = role.skills.includes(spell) ? null : (role.equip.cards.find(card => card.spell === spell) ?? null)
  const use = role.use(spell, worn)
  use.cards = [...cards]
  use.targets = [...aimed(use, chosen)]
  // Counted before the effect runs, so the use is spent even if its user dies of it.
  markUse(battle, role, spell, power.perTurn, power.perBattle, conf.spells.get(spell)?.Cooldown)
  announce(use)
  const [card] = cards
  if (power.as && card) {
    yield* power.act?.do(use) ?? []
    // Its price may have been the life of its user, or the card has saved him.
    if (role.isDead || card.zone !== role.hand) return
    const isNext = continues(role, card)
    yield* playAs(battle, role, card, power.as(cards, role), spell, chosen)
    if (isNext) yield* goOn(battle, role, card)
    return
  }
  const steps = power.act?.do(use)
  if (steps) yield* steps
}

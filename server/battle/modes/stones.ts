/*
 * Runs a mode in which two players share the phases of a round instead of taking separate turns.
 * playRound starts and deals for both, lets them put on equipment and holds a duel with one card
 * from each. The winner may use the loser's card, strikes and has the play phase to himself; after
 * a draw both play in seat order. Discarding and the end of the turn are shared again. The list
 * ready, made once per mode, connects the duel with replay: it holds the roles whose card is
 * already down.
 */
import { MoveCardType, PhaseType } from '#common/GameEnum'
import type { ModeConfRow } from '#common/tables/rows'
import { gameconf, logicmsg } from '#schema/messages'
import { bestOf, cardIdeas } from '#server/battle/computer/ideas'
import { beginCombo } from '#server/battle/rules/combo'
import { announceFury } from '#server/battle/rules/fury'
import { happens } from '#server/battle/rules/happens'
import { hurt } from '#server/battle/rules/harm'
import { canPlay } from '#server/battle/rules/legal'
import { move } from '#server/battle/rules/moves'
import { playPhase, readCard } from '#server/battle/rules/play'
import { fillPile, layOut, open } from '#server/battle/rules/setup'
import { stoneIds } from '#server/battle/rules/spellIds'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import { beginTurn, deal, discardPhase, endTurn, startTurn } from '#server/battle/rules/turn'
import { resolveCard } from '#server/battle/rules/useCard'
import { ask, type Choice, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Mode } from '#server/battle/state/Mode'
import type { Role } from '#server/battle/state/Role'
import { pickHeroes } from './pick'
import type { Seat } from './Seat'

const { Type, SubPhase } = logicmsg.CNotifySubPhase
const { DUEL_CARD } = logicmsg.CNotifyOperateResult.OptType
const { DRTWin, DRTLose, DRTDraw } = gameconf.DuelResultType
const { DTPhysical } = gameconf.DamageType
const duelRule = 10001
const hitRule = 900000
const duelSeconds = 20
/** The client tells by it that a card is wanted, not a seat. */
const asksCard = 2

/** Both play at the same time: a duel of stones decides who strikes and goes on. */
export function stones(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  /** Whose card lies face down already, while the other one still thinks. */
  const ready: Role[] = []
  return {
    conf,
    areFriends: (one, other) => one === other,
    life: (_, usual) => usual * 1.3,
    *play(battle) {
      battle.firstSeat = battle.random.between(1, seats.length)
      fillPile(battle)
      layOut(battle)
      yield* pickHeroes(battle, new Map(battle.roles.map((role, i) => [role, seats[i]!])))
      open(battle)
      for (const role of battle.living) yield* happens(battle, 'battleStart', { role })
      // The loop has no end of its own: rounds follow until the battle is stopped from outside,
      // once winners gives a result.
      for (;;) yield* playRound(battle, ready)
    },
    // If both have fallen the result is an empty list, which still ends the battle, unlike
    // undefined.
    winners: ({ living }) => (living.length < 2 ? living : undefined),
    replay(battle, to) {
      // Somebody who comes back during a duel learns who has laid a card, but not which one.
      for (const { id } of ready) {
        battle.tell(logicmsg.CNotifyOperateResult, { opt_type: DUEL_CARD, datas: [1, id, 0, 0] }, to)
      }
    },
  }
}

function enter(battle: Battle, phase: PhaseType): void {
  battle.phase = phase
  battle.tell(logicmsg.CNotifyPhase, { role_id: 0, phase })
}

const tellPart = (battle: Battle, type: logicmsg.CNotifySubPhase.Type, sub_phase: logicmsg.CNotifySubPhase.SubPhase) =>
  battle.tell(logicmsg.CNotifySubPhase, { type, sub_phase })

function* playRound(battle: Battle, ready: Role[]): Steps {
  battle.round++
  // The turn belongs to nobody until the duel is decided.
  battle.turn = null
  battle.tell(logicmsg.CNotifyGameRound, { round: battle.round })
  announceFury(battle)
  enter(battle, PhaseType.PhaseTypeBegin)
  for (const role of battle.living) yield* startTurn(battle, role)
  enter(battle, PhaseType.PhaseTypeDealCard)
  tellPart(battle, Type.BEGIN, SubPhase.DEAL_CAD)
  for (const role of battle.living) deal(battle, role, role.value('draw'), 1)
  enter(battle, PhaseType.PhaseTypePreCombat)
  yield* prepare(battle)
  tellPart(battle, Type.BEGIN, SubPhase.DUEL)
  const winner = yield* duel(battle, ready)
  tellPart(battle, Type.END, SubPhase.DUEL)
  enter(battle, PhaseType.PhaseTypePlay)
  // Without a winner both play, beginning with the first seat. Seats count from 1 and roles from
  // 0, so seat 2 is roles[1].
  for (const role of winner ? [winner] : battle.from(battle.roles[battle.firstSeat - 1]!)) {
    // A combo has shown already whose turn it is.
    if (role.combo) battle.turn = role
    else beginTurn(battle, role)
    yield* playPhase(battle, role)
  }
  enter(battle, PhaseType.PhaseTypeDiscard)
  for (const role of battle.living) yield* discardPhase(battle, role)
  enter(battle, PhaseType.PhaseTypeEnd)
  for (const role of battle.living) {
    yield* happens(battle, 'turnEnd', { role })
    yield* endTurn(battle, role)
  }
}

/** Everybody may put on a piece of equipment before the duel. */
function* prepare(battle: Battle): Steps {
  // Worked out afresh at each call, so an answer is checked against the hand as it is at that
  // moment.
  const usable = (role: Role) => role.hand.cards.filter(card => card.isEquip && canPlay(battle, role, card))
  const roles = battle.living.filter(role => role.buildCards.length)
  if (!roles.length) return
  const answers = yield {
    roles,
    seconds: duelSeconds,
    read: (role, choice) => (choice ? usable(role).find(card => card.id === choice.card) : null),
    idea: role => (usable(role)[0] ? { card: usable(role)[0]!.id } : null),
    lacks: role => !usable(role).length,
    tell(to) {
      const type = logicmsg.CNotifyPhaseWait.Type.PRE_COMBAT
      // Whoever hears of somebody's time puts down what he was doing: his own comes last.
      for (const hearer of to ?? battle.roles) {
        // True counts as 1 and sorts behind 0: for hearer A the roles A, B become B, A.
        for (const { id } of roles.toSorted((one, other) => Number(one === hearer) - Number(other === hearer))) {
          battle.tell(logicmsg.CNotifyPhaseWait, { role_id: id, wait_time: duelSeconds, type }, [hearer])
        }
      }
    },
  }
  // Equipment is put on after both have answered, so neither choice can react to the other. A null
  // means that the role passed.
  for (const [role, card] of answers) if (card) yield* resolveCard(battle, role, card as Card, [])
}

/** Each lays a public card face down; then both are turned. */
function* duel(battle: Battle, ready: Role[]): Steps<Role | null> {
  const roles = battle.living.filter(role => role.publicCards.length)
  // With one role able to lay a card there is no duel: he strikes at once, with no card behind the
  // blow. With none the result is null and both play.
  if (roles.length < 2) return roles[0] ? yield* strike(battle, roles[0], battle.others(roles[0])[0]!, []) : null
  const answers = (yield {
    roles,
    seconds: duelSeconds,
    // The last number counts. A missing choice finds no card and gives undefined, not null, so
    // nobody can pass the duel.
    read: (role, choice) => role.publicCards.find(card => card.id === choice?.numbers?.at(-1)),
    idea: role => stoneOf(battle, role),
    answered(role, card) {
      // Noted as soon as the card is down, while the other may still be thinking; replay reads the
      // same array.
      ready.push(role)
      const cause = { spell: duelRule, caster: role }
      move(battle, [card as Card], battle.duel, MoveCardType.MoveCardTypeDuelCard, cause)
    },
    tell(to) {
      const more = { ask_type: asksCard as logicmsg.CAskOperate.CommonAskType, datas: [battle.round] }
      battle.tell(logicmsg.CAskOperate, spellQuestion({ spell: duelRule }, roles, duelSeconds, more), to)
    },
  }) as ReadonlyMap<Role, Card>
  // Emptied in place, since a new array would leave replay with the old one, and it would report
  // these cards in later rounds.
  ready.length = 0
  const [one, other] = roles as [Role, Role]
  const result = compare(answers.get(one)!, answers.get(other)!)
  // The result is seen from the first role: -1 gives him the loss and the other the win.
  const outcome = { [-1]: [DRTLose, DRTWin], 0: [DRTDraw, DRTDraw], 1: [DRTWin, DRTLose] }[result]!
  const data = [one, other].map((role, i) => ({
    roleId: role.id,
    card: answers.get(role)!.face,
    result: outcome[i]!,
    groupId: 1,
  }))
  battle.tell(logicmsg.CNotifyDuelResult, { data })
  // The copy stays whole whatever the move does to the cards of battle.duel.
  const laid = [...battle.duel.cards]
  move(battle, laid, battle.discard, MoveCardType.MoveCardTypeUseCardDiscard)
  if (!result) return null
  const [winner, loser] = result > 0 ? [one, other] : [other, one]
  // The loser's card is used before the blow falls, so its effects are already in place when the
  // strike begins.
  yield* useLaid(battle, winner, answers.get(loser)!)
  return yield* strike(battle, winner, loser, [answers.get(winner)!])
}

/** Whoever lays a card that is no stone gives it away: the winner may use it. */
function* useLaid(battle: Battle, by: Role, card: Card): Steps {
  if (stoneIds.includes(card.spell) || !canPlay(battle, by, card)) return
  const use = yield* ask<(() => Steps) | null>({
    roles: [by],
    seconds: duelSeconds,
    // Null passes, and another card's id is refused with undefined. Otherwise readCard checks the
    // rest and gives the steps that are run below.
    read: (_, choice) => (choice ? (choice.card === card.id ? readCard(battle, by, card, choice) : undefined) : null),
    idea: () => bestOf(battle, cardIdeas(battle, by, card)),
    tell(to) {
      const wait_time = { wait_time: duelSeconds }
      const question = { wait_role: by.id, wait_time, cards: [card.face], can_cancel: true }
      battle.tell(logicmsg.CAskChooseUseCard, question, to)
    },
  })
  if (use) yield* use()
}

function stoneOf(battle: Battle, role: Role): Choice {
  // A computer lays a random stone, or any public card if it has none. The duel asks just those
  // who hold a public card, so there is something to pick from.
  const own = role.publicCards.filter(card => stoneIds.includes(card.spell))
  return { numbers: [battle.whim.anyOf(own.length ? own : role.publicCards).id] }
}

/** 1 if the first one wins. Whatever is no stone loses against every stone. */
function compare(one: Card, other: Card): -1 | 0 | 1 {
  // The place in stoneIds stands for the stone, and -1 for any other card. Two cards that are no
  // stones are therefore equal and draw.
  const [a, b] = [stoneIds.indexOf(one.spell), stoneIds.indexOf(other.spell)]
  if (a === b) return 0
  if (a < 0) return -1
  if (b < 0) return 1
  // A stone beats the next one in the list, and the last beats the first: 0 beats 1, 1 beats 2,
  // and 2 beats 0 since (2 + 1) % 3 is 0.
  return (a + 1) % 3 === b ? 1 : -1
}

/** The winner of the duel hits, and may go on with more cards. */
function* strike(battle: Battle, by: Role, target: Role, cards: readonly Card[]): Steps<Role> {
  // He still counts as the winner and gets the play phase, but there is no hit, no tally and no
  // combo.
  if (by.is('cannotAttack')) return by
  by.tally.attacksWon++
  // One object goes through all the events of the blow. Its damage is read after attacking and
  // attacked have run, so what they change in it counts.
  const attack = { target, need: 0, damage: by.value('attack'), cards }
  yield* happens(battle, 'attacking', { role: by, other: target, attack })
  yield* happens(battle, 'attacked', { role: target, other: by, attack })
  const harm = { target, by, amount: attack.damage, type: DTPhysical, kind: 'attack', spell: hitRule } as const
  yield* hurt(battle, { ...harm })
  yield* happens(battle, 'won', { role: by, other: target, attack })
  // Comes last, after the harm and all that follows from winning. playRound then finds the combo
  // and does not begin the turn a second time.
  beginCombo(battle, by, target, cards)
  return by
}

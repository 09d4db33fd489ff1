/*
 * Drives the battle: turns goes round the seats without an exit of its own, and takeTurn leads a
 * role through its begin, draw, play, discard and end phases. Each phase opens with enter, which
 * refuses a dead role, so a death cuts the remaining phases short while endTurn still runs. Steps
 * that may ask something are generators delegated with yield*, so questions travel up to whoever
 * runs turns. Damage marks are cleared in startTurn, use counters and worn equipment are settled
 * in endTurn.
 */
import { MoveCardType, PhaseType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { ask, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { age, wake } from '#server/battle/state/buffs'
import type { Card } from '#server/battle/state/Card'
import { announce } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { offerFaceUp } from './faceUp'
import { announceFury, rage } from './fury'
import { happens } from './happens'
import { drop, move, refill } from './moves'
import { playPhase } from './play'
import { cheapest } from './price'
import { tellUses } from './uses'

const { ROLE_TAG_DAMAGE_HP } = logicmsg.RoleTag
const buildCardsATurn = 1
const discardSeconds = 20
const handLimitRule = 10004
/** What a piece says of itself at its end. */
const wornOut = 1

/** Seat after seat, round after round; it ends when the battle is decided. */
export function* turns(battle: Battle): Steps {
  for (const role of battle.living) yield* happens(battle, 'battleStart', { role })
  for (;;) {
    battle.round++
    battle.tell(logicmsg.CNotifyGameRound, { round: battle.round })
    announceFury(battle)
    const { roles, firstSeat } = battle
    // firstSeat counts from 1: with 3 of 5 seats the order is 3, 4, 5, 1, 2. The order is fixed
    // for the round, so death is checked when a seat comes up.
    for (const role of [...roles.slice(firstSeat - 1), ...roles.slice(0, firstSeat - 1)]) {
      if (!role.isDead) yield* takeTurn(battle, role)
      yield* battle.mode.relieve?.(battle) ?? []
    }
  }
}

function enter(battle: Battle, role: Role, phase: PhaseType): boolean {
  if (role.isDead) return false
  battle.phase = phase
  battle.tell(logicmsg.CNotifyPhase, { role_id: role.id, phase })
  return true
}

export function beginTurn(battle: Battle, role: Role): void {
  battle.turn = role
  battle.tell(logicmsg.CNotifyTurn, { role_id: role.id, type: logicmsg.CNotifyTurn.Type.BEGIN })
}

export function* takeTurn(battle: Battle, role: Role): Steps {
  beginTurn(battle, role)
  if (enter(battle, role, PhaseType.PhaseTypeBegin)) yield* startTurn(battle, role)
  if (enter(battle, role, PhaseType.PhaseTypeDealCard)) {
    yield* happens(battle, 'drawing', { role })
    // The event before may have killed the role or changed how many cards it draws, so both are
    // read only now.
    if (!role.isDead) deal(battle, role, role.value('draw'), buildCardsATurn)
    yield* happens(battle, 'drew', { role })
  }
  yield* playOn(battle, role)
}

/** The turn from the play phase on. */
export function* playOn(battle: Battle, role: Role): Steps {
  if (enter(battle, role, PhaseType.PhaseTypePlay)) yield* playPhase(battle, role)
  if (enter(battle, role, PhaseType.PhaseTypeDiscard)) yield* discardPhase(battle, role)
  if (enter(battle, role, PhaseType.PhaseTypeEnd)) yield* happens(battle, 'turnEnd', { role })
  // Runs for a dead role too, because the counters of all the others are reset here.
  yield* endTurn(battle, role)
}

export function* startTurn(battle: Battle, role: Role): Steps {
  for (const each of battle.living.filter(({ damage }) => damage)) {
    each.damage = 0
    each.tally.turn = 0
    battle.tag(each, ROLE_TAG_DAMAGE_HP, { uValue: 0 })
  }
  // These buffs are counted by the turns of whoever cast them; the rest age in endTurn of the role
  // that bears them.
  age(battle, buff => buff.untilCaster && buff.caster === role)
  wake(battle, role)
  yield* offerFaceUp(battle, role)
  yield* happens(battle, 'turnStart', { role })
  yield* rage(battle, role)
}

/** Public and build cards come in one go. */
export function deal(battle: Battle, role: Role, publicCards: number, buildCards: number): void {
  // If the pile is still short after this, slice simply gives fewer cards.
  if (battle.pile.cards.length < publicCards) refill(battle)
  const cards = [...battle.pile.cards.slice(0, publicCards), ...role.build.cards.slice(0, buildCards)]
  if (cards.length) move(battle, cards, role.hand, MoveCardType.MoveCardTypeDeal)
}

export function* discardPhase(battle: Battle, role: Role): Steps {
  const limit = role.value('handLimit')
  if (role.hand.cards.length > limit) {
    const datas = [role.id, limit]
    battle.tell(logicmsg.CNotifyUseSpell, { src_role_id: role.id, spell_id: handLimitRule, datas })
  }
  for (;;) {
    // Counted anew each time, as fewer cards than asked may be given: 7 in hand with a limit of 4
    // asks for 3, and after one is dropped for 2.
    const count = role.hand.cards.length - role.value('handLimit')
    if (count <= 0) return
    yield* drop(battle, yield* askDiscard(battle, role, count))
  }
}

function askDiscard(battle: Battle, role: Role, discard_count: number): Steps<Card[]> {
  return ask<Card[]>({
    roles: [role],
    seconds: discardSeconds,
    read(_, choice) {
      // Whoever gives up meanwhile has nothing left to discard.
      if (role.isDead) return []
      const cards = role.hand.cards.filter(card => choice?.numbers?.includes(card.id))
      return cards.length && cards.length <= discard_count ? cards : undefined
    },
    idea: () => ({ numbers: cheapest(role.hand.cards, discard_count).map(card => card.id) }),
    tell(to) {
      const type = logicmsg.CNotifyPhaseWait.Type.DISCARD
      battle.tell(logicmsg.CNotifyPhaseWait, { role_id: role.id, wait_time: discardSeconds, type, discard_count }, to)
    },
  })
}

export function* endTurn(battle: Battle, role: Role): Steps {
  const { RESET } = logicmsg.CNotifyUpdatePKResultData.UpdateType
  age(battle, buff => !buff.untilCaster && buff.role === role)
  for (const each of battle.roles) {
    each.memory.clear()
    for (const [spell, uses] of each.uses) {
      if (!uses.turn && !uses.wait) continue
      uses.turn = 0
      // A wait of 2 set during the role's own turn is 1 after this turn and 0 after its next,
      // while the use count of a turn starts over after anybody's turn.
      if (uses.wait && each === role) uses.wait--
      tellUses(battle, each, spell)
    }
  }
  battle.tell(logicmsg.CNotifyUpdatePKResultData, { role_id: role.id, update_type: RESET })
  yield* wearOut(battle, role)
}

/** Equipment that lasts a number of turns gets older. */
function* wearOut(battle: Battle, role: Role): Steps {
  // Goes over a copy, since dropping a card may change the map. With 2 left the card goes to 1 and
  // stays; with 1 left it is announced and dropped.
  for (const [card, left] of [...role.wear]) {
    role.wear.set(card, left - 1)
    if (left > 1) tellUses(battle, role, card.spell)
    else {
      announce({ ...role.use(card.spell, card), index: wornOut })
      yield* drop(battle, [card])
    }
  }
}

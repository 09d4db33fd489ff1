/*
 * Settles whether a role without hit points lives or falls. `dying` gives powers their moment
 * first, then has `callForHelp` ask the helpers in turn, and checks the hit points again after
 * both. Whoever is still at zero goes on to `die`, which turns the hero up, lets `fall` mark it
 * dead and clean up, and then looks for winners. `dying` and `die` are generators, so calling them
 * without `yield*` does nothing.
 */
import { logicmsg } from '#schema/messages'
import { ask, Decided, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { removeBuff } from '#server/battle/state/buffs'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { aweBuff } from './buffIds'
import { endCombo } from './combo'
import { faceUp } from './faceUp'
import { happens } from './happens'
import { isFree } from './legal'
import { drop } from './moves'
import { regard } from './trust'
import { resolveCard } from './useCard'

const { ROLE_TAG_DYING_STATUS } = logicmsg.RoleTag
const helpSeconds = 15

interface Blow {
  before: number
  isDamaged: boolean
}

/** The role has no hit points left: its powers, itself and its friends may save it. */
export function* dying(battle: Battle, role: Role, by: Role | null, { before, isDamaged }: Blow): Steps {
  // A further loss while the rescue is under way starts no second one: the outer call reads the
  // hit points once its own steps are done and decides alone.
  if (role.isDying) return
  role.isDying = true
  battle.tag(role, ROLE_TAG_DYING_STATUS, { bValue: true })
  yield* happens(battle, 'dying', { role, other: by, isDamaged })
  if (role.hp <= 0) yield* callForHelp(battle, role)
  role.isDying = false
  if (role.hp > 0) battle.tag(role, ROLE_TAG_DYING_STATUS, { bValue: false })
  else yield* die(battle, role, by, before)
}

function* callForHelp(battle: Battle, role: Role): Steps {
  const { spells } = battle.book
  let isFirst = true
  for (const helper of battle.mode.helpers?.(role) ?? battle.friends(role)) {
    // One card may not be enough, so the same helper is asked again until the role is above zero,
    // the hand is empty or he declines. The usable cards are filtered anew each time because the
    // hand has changed.
    while (role.hp <= 0 && helper.hand.cards.length) {
      const cards = helper.hand.cards.filter(card => spells[card.spell]?.saves && isFree(helper, card))
      const card = yield* askForHelp(battle, helper, role, cards, isFirst)
      isFirst = false
      if (!card) {
        battle.tell(logicmsg.CNotifyCancelDyingHelp, { role_id: helper.id, target_id: role.id })
        break
      }
      yield* resolveCard(battle, helper, card, [role])
    }
  }
}

function askForHelp(
  battle: Battle,
  helper: Role,
  target: Role,
  cards: readonly Card[],
  is_first: boolean,
): Steps<Card | null> {
  return ask<Card | null>({
    roles: [helper],
    seconds: helpSeconds,
    // Null is a refusal; a card that was not on offer gives undefined, which keeps the two apart.
    read: (_, choice) => (choice ? cards.find(card => card.id === choice.card) : null),
    idea: () => (cards[0] && regard(helper, target) > 0 ? { card: cards[0].id } : null),
    lacks: () => !cards.length,
    tell(to) {
      const card_spell = [...new Set(cards.map(card => card.spell))]
      const message = { wait_role_id: helper.id, wait_time: helpSeconds, target_id: target.id, is_first }
      // Nobody else may know what the helper holds.
      for (const role of to ?? battle.roles) {
        battle.tell(logicmsg.CAskDyingHelp, role === helper ? { ...message, card_spell } : message, [role])
      }
    },
  })
}

/** Exhaustion, his own hand or his giving up: his only foe has beaten him all the same. */
function victorOver(battle: Battle, role: Role, by: Role | null): Role | null {
  if (by && !battle.areAllies(by, role)) return by
  const foes = battle.foes(role)
  return foes.length === 1 ? foes[0]! : null
}

/** The role is out, and what it had put on others by its mere presence ends. */
export function fall(battle: Battle, role: Role, by: Role | null = null): void {
  // Found before the role is marked dead, while it still counts as a living opponent of its foes.
  const victor = victorOver(battle, role, by)
  if (victor) victor.tally.kills++
  role.isDead = true
  if (role.combo) endCombo(battle, role)
  role.changed()
  battle.tell(logicmsg.CNotifyDead, { role_id: role.id })
  // Collected into a new list before the first removal, so that removing buffs cannot upset the
  // loop over them.
  const inspired = battle.living.flatMap(({ buffs }) =>
    buffs.filter(({ conf, caster }) => conf === aweBuff && caster === role),
  )
  for (const buff of [...role.buffs, ...inspired]) removeBuff(battle, buff)
  // Some are stronger beside others.
  for (const friend of battle.friends(role)) battle.update(friend)
}

export function* die(battle: Battle, role: Role, by: Role | null, before = role.hp): Steps {
  if (role.isBoss) return
  faceUp(battle, role)
  fall(battle, role, by)
  const winners = battle.mode.winners(battle)
  // Throwing leaves at once: after the deciding death no power reacts, no cards are dropped and
  // the mode's own `died` does not run.
  if (winners) throw new Decided(winners)
  yield* happens(battle, 'died', { role, other: by, before })
  yield* drop(battle, [...role.hand.cards, ...role.equip.cards, ...role.judge.cards])
  if (battle.mode.died) yield* battle.mode.died(battle, role, by)
}

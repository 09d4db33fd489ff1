/*
 * Puts the questions of designed skills to roles in the midst of a battle. Each generator hands
 * over a question with a time limit, a reader that accepts or refuses an answer, an idea for
 * whoever does not answer himself, and the message that shows it. The battle resumes the generator
 * with what was read.
 */
import { SkillAsk } from '#common/designedSkills/designedSpell'
import { logicmsg } from '#schema/messages'
import { isAccepted } from '#server/battle/rules/choose'
import { showCards } from '#server/battle/rules/showCards'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import { ask, type Steps } from '#server/battle/state/asks'
import type { Card } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'

const answerSeconds = 15

/**
 * The first number says what is asked; when roles are chosen, the most that may be chosen and the
 * allowed ids follow it.
 */
const tell =
  (use: Use, roles: readonly Role[], datas: readonly number[], can_cancel = false) =>
  (to?: readonly Role[]) =>
    use.battle.tell(
      logicmsg.CAskOperate,
      spellQuestion(use, roles, answerSeconds, { datas: [...datas], can_cancel }),
      to,
    )

interface Wanted {
  most: number
  /** For computers, in hit points. */
  worth(role: Role): number
  about?: SkillAsk
  /** He may also choose nobody. */
  orNone?: boolean
}

/** The user of a skill chooses whom it reaches, unless there is nothing to choose. */
export function* chooseRoles(
  use: Use,
  allowed: readonly Role[],
  { most, worth, about = SkillAsk.targets, orNone = false }: Wanted,
): Steps<Role[]> {
  const { by } = use
  // A lone candidate is still asked about when nobody is a valid choice too. A dead user is not
  // asked, and the allowed roles stand.
  if (!allowed.length || by.isDead || (allowed.length < 2 && !orNone)) return [...allowed]
  return yield* ask<Role[]>({
    roles: [by],
    seconds: answerSeconds,
    read(_, choice) {
      if (!choice && orNone) return []
      const ids = new Set(choice?.numbers)
      const chosen = allowed.filter(({ id }) => ids.has(id))
      // Ids outside the allowed roles make the sizes differ: with 3 and 5 allowed, [3, 9] finds
      // one role for two ids and is refused, while [3, 3] counts as one.
      return chosen.length && chosen.length === ids.size && chosen.length <= most ? chosen : undefined
    },
    idea() {
      const ranked = allowed.map(role => ({ id: role.id, worth: worth(role) })).sort((a, b) => b.worth - a.worth)
      if (orNone && ranked[0]!.worth <= 0) return null
      // The best is taken even at a loss, others only for a gain: worths 3, 1 and -2 give two
      // roles, -1 and -4 give one.
      return { numbers: ranked.filter((each, i) => !i || (i < most && each.worth > 0)).map(({ id }) => id) }
    },
    tell: tell(use, [by], [about, most, ...allowed.map(({ id }) => id)], orNone),
  })
}

/** Each role lays one of its public cards open, and keeps it. */
export function* compareCards(use: Use, roles: readonly Role[]): Steps<Map<Role, Card>> {
  const able = roles.filter(role => !role.isDead && role.publicCards.length)
  if (!able.length) return new Map()
  const answers = yield {
    roles: able,
    seconds: answerSeconds,
    // A role can die while the question is open; its null is left out below, so the map may lack
    // roles that were asked.
    read: (role, choice) => (role.isDead ? null : role.publicCards.find(card => card.id === choice?.numbers?.[0])),
    idea: role => ({ numbers: [role.publicCards.reduce((best, card) => (card.num > best.num ? card : best)).id] }),
    tell: tell(use, able, [SkillAsk.card]),
  }
  const shown = new Map([...answers].filter((answer): answer is [Role, Card] => answer[1] !== null))
  showCards(use, shown)
  return shown
}

/** Somebody guesses whether the user holds cards of a kind. */
export const guess = (use: Use, role: Role, kind: number): Steps<boolean> =>
  isAccepted(use, role, use.battle.whim.between(0, 1), [SkillAsk.guess, kind])

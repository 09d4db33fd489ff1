/*
 * Lets one action of a designed skill decide whether another follows. chainOf finds the condition
 * by option number and hands it a goOn callback; the condition asks, judges or compares cards, and
 * calls goOn when it is met. That call runs mayFollow, where the acting role agrees, picks targets
 * or gives up a card before the next effect happens. Its answer returns to the condition, and the
 * repeated judgement stops by it.
 */
import { SkillAsk } from '#common/designedSkills/designedSpell'
import { type client, gameconf } from '#schema/messages'
import { chooseOwn, isAccepted } from '#server/battle/rules/choose'
import { judge } from '#server/battle/rules/judge'
import { drop } from '#server/battle/rules/moves'
import type { Steps } from '#server/battle/state/asks'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { aimAt, choosable, type DesignedUse, type Effect, Scope } from './aims'
import { isKind } from './kinds'
import { chooseRoles, compareCards, guess } from './questions'
import { chosen } from './values'

type Part = client.WorkShopECAItemData

const { CSTHeart, CSTSpade, CSTDiamond, CSTClub } = gameconf.CardSuitType
/**
 * Looked up by the chosen number, 1 for hearts up to 4 for clubs; the 0 in front keeps the places
 * aligned.
 */
const suits = [0, CSTHeart, CSTSpade, CSTDiamond, CSTClub]
const maxJudgements = 5

const numberOf = (shown: ReadonlyMap<Role, Card>, role: Role) => shown.get(role)?.num ?? 0

/** Whoever may go on decides himself, and chooses whom it reaches; answers whether he has. */
function* mayFollow(next: Effect, use: DesignedUse): Steps<boolean> {
  const { by } = use
  const { picks, turns } = next
  const allowed = picks && choosable(use, picks)
  // Without picks, allowed stays undefined and the action may go on; only an empty list of
  // candidates ends it here.
  if (by.isDead || allowed?.length === 0) return false
  const gain = next.worth(use)
  if (turns) {
    const from = by.publicCards.filter(({ template }) => !turns.length || turns.includes(template.Type))
    const cards = yield* chooseOwn(use, by, { from, min: 1, orElse: Math.max(0, gain) })
    if (!cards.length) return false
    yield* drop(use.battle, cards, { spell: use.spell, caster: by })
  } else if (allowed) {
    const worth = (role: Role) => next.worth({ ...use, targets: [role] })
    use.targets = yield* chooseRoles(use, allowed, { most: picks.most, worth, orNone: true })
    if (!use.targets.length) return false
  } else if (!(yield* isAccepted(use, by, gain, [SkillAsk.goOn]))) return false
  yield* next.do(use) ?? []
  return !by.isDead
}

/** Whether another action follows, and for whom: for the user, if `goOn` names nobody else. */
interface Condition {
  /** The user first chooses so many others, whom it is about. */
  others?: number
  decide(use: DesignedUse, goOn: (by?: Role) => Steps<boolean>, part: Part): Steps
}

const holds = (role: Role, part: Part) => role.publicCards.some(isKind(chosen(part, 16)))
const isLucky = (use: DesignedUse, part: Part) => judge(use, card => card.suit === suits[chosen(part, 18)])

const conditions: Record<number, Condition> = {
  /** 你对其他1个目标 */
  3060117: {
    others: 1,
    *decide(use, goOn, part) {
      if (holds(use.targets[0]!, part)) yield* goOn()
    },
  },
  /** 其他1个目标对你 */
  3060118: {
    others: 1,
    *decide(use, goOn, part) {
      // The guess is awaited first, so the hand is looked at as it is after the answer.
      const isRight = (yield* guess(use, use.targets[0]!, chosen(part, 16))) === holds(use.by, part)
      if (isRight) yield* goOn()
    },
  },
  /** 从牌堆顶判定 */
  3060219: {
    *decide(use, goOn, part) {
      if (isLucky(use, part)) yield* goOn()
    },
  },
  /** 循环判定 */
  3060220: {
    *decide(use, goOn, part) {
      let isOn = true
      // The order of the tests matters: isOn comes before isLucky, so nobody judges again after he
      // declined or died. With luck each time, the action follows five times at most.
      for (let i = 0; i < maxJudgements && isOn && isLucky(use, part); i++) isOn = yield* goOn()
    },
  },
  /** 选择一名其他目标拼点 */
  3060221: {
    others: 1,
    *decide(use, goOn) {
      const role = use.targets[0]!
      const shown = yield* compareCards(use, [use.by, role])
      // A tie favours the user, and whoever shows no card counts as 0.
      if (numberOf(shown, use.by) >= numberOf(shown, role)) yield* goOn()
    },
  },
  /** 选择其他所有目标拼点 */
  3060222: {
    *decide(use, goOn) {
      const { battle, by } = use
      const shown = yield* compareCards(use, battle.from(by))
      if (battle.others(by).every(role => numberOf(shown, by) >= numberOf(shown, role))) yield* goOn()
    },
  },
  /** 选择两个其他目标拼点: whoever chooses only one stands against him himself. */
  3060223: {
    others: 2,
    *decide(use, goOn) {
      const [first, second = use.by] = use.targets
      const shown = yield* compareCards(use, [first!, second])
      const [a, b] = [numberOf(shown, first!), numberOf(shown, second)]
      // The winner himself becomes the one who acts: 9 against 4 lets the first go on, 4 against 9
      // the second, and a tie nobody.
      if (a !== b) yield* goOn(a > b ? first : second)
    },
  },
}

/** An action that decides whether another one follows, whose targets are chosen only then. */
export function chainOf(part: Part, next: Effect): Effect | undefined {
  const condition = conditions[part.optionId]
  if (!condition) return undefined
  const act: Effect = {
    do(use) {
      // Targets and cards start empty, so that those of the condition do not pass to the next
      // action. The copy also lets mayFollow set targets without touching the use of the
      // condition.
      const goOn = (by = use.by) => mayFollow(next, { ...use, by, targets: [], cards: [] })
      return condition.decide(use, goOn, part)
    },
    // The follow-up may fail or be declined, so it counts half and never below zero: 3 becomes
    // 1.5, and -2 becomes 0.
    worth: use => Math.max(0, next.worth({ ...use, targets: [] })) / 2,
  }
  // Going through aimAt guarantees the condition at least one living target, on which its reading
  // of targets[0] relies.
  return condition.others ? aimAt({ most: condition.others, scope: Scope.other }, act) : act
}

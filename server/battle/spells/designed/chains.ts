import { SkillAsk } from '#common/designedSkills/designedSpell'
import { type client, gameconf } from '#schema/messages'
import type { Steps } from '#server/battle/rules/asks'
import { chooseOwn, isAccepted } from '#server/battle/rules/choose'
import { judge } from '#server/battle/rules/judge'
import { drop } from '#server/battle/rules/moves'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { aimAt, choosable, type DesignedUse, type Effect, Scope } from './aims'
import { isKind } from './kinds'
import { chooseRoles, compareCards, guess } from './questions'
import { chosen } from './values'

type Part = client.WorkShopECAItemData

const { CSTHeart, CSTSpade, CSTDiamond, CSTClub } = gameconf.CardSuitType
const suits = [0, CSTHeart, CSTSpade, CSTDiamond, CSTClub]
const maxJudgements = 5

const numberOf = (shown: ReadonlyMap<Role, Card>, role: Role) => shown.get(role)?.num ?? 0

/** Whoever may go on decides himself, and chooses whom it reaches; answers whether he has. */
function* mayFollow(next: Effect, use: DesignedUse): Steps<boolean> {
  const { by } = use
  const { picks, turns } = next
  const allowed = picks && choosable(use, picks)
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

/** An action that decides whether another one follows, whose targets are chosen only then. */
export function chainOf(part: Part, next: Effect): Effect | undefined {
  const goOn = (use: DesignedUse, by = use.by) => mayFollow(next, { ...use, by, targets: [], cards: [] })
  const worth: Effect['worth'] = use => Math.max(0, next.worth({ ...use, targets: [] })) / 2
  /** First the user chooses others, whom the condition is about. */
  const about = (most: number, act: Effect['do']) => aimAt({ most, scope: Scope.other }, { do: act, worth })
  const holds = isKind(chosen(part, 16))
  const suit = suits[chosen(part, 18)]
  const isLucky = (use: DesignedUse) => judge(use, card => card.suit === suit)
  switch (part.optionId) {
    case 3060117:
      return about(1, function* (use) {
        if (use.targets[0]!.publicCards.some(holds)) yield* goOn(use)
      })
    case 3060118:
      return about(1, function* (use) {
        const isRight = (yield* guess(use, use.targets[0]!, chosen(part, 16))) === use.by.publicCards.some(holds)
        if (isRight) yield* goOn(use)
      })
    case 3060219:
      return {
        *do(use) {
          if (isLucky(use)) yield* goOn(use)
        },
        worth,
      }
    case 3060220:
      return {
        *do(use) {
          let isOn = true
          for (let i = 0; i < maxJudgements && isOn && isLucky(use); i++) isOn = yield* goOn(use)
        },
        worth,
      }
    case 3060221:
      return about(1, function* (use) {
        const role = use.targets[0]!
        const shown = yield* compareCards(use, [use.by, role])
        if (numberOf(shown, use.by) >= numberOf(shown, role)) yield* goOn(use)
      })
    case 3060222:
      return {
        *do(use) {
          const { battle, by } = use
          const shown = yield* compareCards(use, battle.from(by))
          if (battle.others(by).every(role => numberOf(shown, by) >= numberOf(shown, role))) yield* goOn(use)
        },
        worth,
      }
    case 3060223:
      // Whoever chooses only one stands against him himself.
      return about(2, function* (use) {
        const [first, second = use.by] = use.targets
        const shown = yield* compareCards(use, [first!, second])
        const [a, b] = [numberOf(shown, first!), numberOf(shown, second)]
        if (a !== b) yield* goOn(use, a > b ? first : second)
      })
    default:
      return undefined
  }
}

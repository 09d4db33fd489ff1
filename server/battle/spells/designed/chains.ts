import { type client, gameconf } from '#schema/messages'
import { judge } from '../../rules/judge'
import type { Card } from '../../state/Card'
import type { Role } from '../../state/Role'
import { aimAt, type DesignedUse, type Effect, Scope } from './aims'
import { isKind } from './kinds'
import { guess, showCards } from './questions'
import { chosen } from './values'

type Part = client.WorkShopECAItemData

const { CSTHeart, CSTSpade, CSTDiamond, CSTClub } = gameconf.CardSuitType
const suits = [0, CSTHeart, CSTSpade, CSTDiamond, CSTClub]
/** A lucky judge goes on no longer than this. */
const MOST_JUDGES = 5

const numberOf = (shown: ReadonlyMap<Role, Card>, role: Role) => shown.get(role)?.num ?? 0

/** An action that decides whether another one follows, whose targets are chosen only then. */
export function chainOf(part: Part, next: Effect): Effect | undefined {
  const goOn = (use: DesignedUse, by = use.by) => (by.isDead ? [] : (next.do({ ...use, by, targets: [] }) ?? []))
  const worth: Effect['worth'] = use => next.worth({ ...use, targets: [] }) / 2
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
          for (let i = 0; i < MOST_JUDGES && !use.by.isDead && isLucky(use); i++) yield* goOn(use)
        },
        worth,
      }
    case 3060221:
      return about(1, function* (use) {
        const role = use.targets[0]!
        const shown = yield* showCards(use, [use.by, role])
        if (numberOf(shown, use.by) >= numberOf(shown, role)) yield* goOn(use)
      })
    case 3060222:
      return {
        *do(use) {
          const { battle, by } = use
          const shown = yield* showCards(use, battle.from(by))
          if (battle.others(by).every(role => numberOf(shown, by) >= numberOf(shown, role))) yield* goOn(use)
        },
        worth,
      }
    case 3060223:
      // Whoever chooses only one stands against him himself.
      return about(2, function* (use) {
        const [first, second = use.by] = use.targets
        const shown = yield* showCards(use, [first!, second])
        const [a, b] = [numberOf(shown, first!), numberOf(shown, second)]
        if (a !== b) yield* goOn(use, a > b ? first : second)
      })
    default:
      return undefined
  }
}

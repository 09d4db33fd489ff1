import { type client, gameconf, logicmsg } from '#schema/messages'
import { isAccepted } from '../../rules/choose'
import { judge } from '../../rules/judge'
import type { Card } from '../../state/Card'
import type { Role } from '../../state/Role'
import type { DesignedUse, Effect } from './aims'
import { isKind } from './kinds'
import { chosen } from './values'

type Part = client.WorkShopECAItemData

const { CSTHeart, CSTSpade, CSTDiamond, CSTClub } = gameconf.CardSuitType
const suits = [0, CSTHeart, CSTSpade, CSTDiamond, CSTClub]
/** A lucky judge goes on no longer than this. */
const MOST_JUDGES = 5

/** The one whom a question concerns: who was chosen, or the next foe. */
const rival = ({ battle, by, targets }: DesignedUse): Role | undefined =>
  targets.find(role => role !== by && !role.isDead) ?? battle.foes(by)[0]

/** Everybody shows a public card; nobody knows which before. */
function show({ battle, by, spell }: DesignedUse, roles: readonly Role[]): Map<Role, Card> {
  const shown = new Map<Role, Card>()
  for (const role of roles) for (const card of battle.chance.some(role.publicCards, 1)) shown.set(role, card)
  const cards = [...shown.values()].map(card => card.face)
  if (cards.length) battle.tell(logicmsg.CNotifyShowCard, { cards, spell_caster_id: by.id, spell_id: spell })
  return shown
}

const numberOf = (shown: Map<Role, Card>, role: Role) => shown.get(role)?.num ?? 0

const picksOne = { most: 1, notSelf: true }

export function chainOf(part: Part, next: Effect): Effect | undefined {
  const run = (use: DesignedUse, by = use.by) => next.do(by === use.by ? use : { ...use, by, targets: [] }) ?? []
  const chained = (act: Effect['do'], picks?: Effect['picks']): Effect => ({
    picks: picks && { most: Math.max(picks.most, next.picks?.most ?? 0), notSelf: true },
    do: act,
    worth: use => next.worth(use) / 2,
  })
  const holds = isKind(chosen(part, 16))
  const suit = suits[chosen(part, 18)]
  const suitable = (card: Card) => card.suit === suit
  switch (part.optionId) {
    case 3060117:
      return chained(function* (use) {
        if (rival(use)?.publicCards.some(holds)) yield* run(use)
      }, picksOne)
    case 3060118:
      return chained(function* (use) {
        const role = rival(use)
        if (!role) return
        const guess = yield* isAccepted(use, role, use.battle.whim.between(0, 1), [chosen(part, 16)])
        if (guess === use.by.publicCards.some(holds)) yield* run(use)
      }, picksOne)
    case 3060219:
      return { ...chained(use => (judge(use, suitable) ? next.do(use) : undefined)), picks: next.picks }
    case 3060220:
      return {
        ...chained(function* (use) {
          for (let i = 0; i < MOST_JUDGES && !use.by.isDead && judge(use, suitable); i++) yield* run(use)
        }),
        picks: next.picks,
      }
    case 3060221:
      return chained(function* (use) {
        const role = rival(use)
        if (!role) return
        const shown = show(use, [use.by, role])
        if (numberOf(shown, use.by) >= numberOf(shown, role)) yield* run(use)
      }, picksOne)
    case 3060222:
      return {
        ...chained(function* (use) {
          const { battle, by } = use
          const shown = show(use, battle.from(by))
          if (battle.others(by).every(role => numberOf(shown, by) >= numberOf(shown, role))) yield* run(use)
        }),
        picks: next.picks,
      }
    case 3060223:
      return chained(
        function* (use) {
          const { battle, by, targets } = use
          const first = rival(use)
          const second =
            targets.find(role => role !== first && !role.isDead) ?? battle.from(by).find(role => role !== first)
          if (!first || !second) return
          const shown = show(use, [first, second])
          const [a, b] = [numberOf(shown, first), numberOf(shown, second)]
          if (a !== b) yield* run(use, a > b ? first : second)
        },
        { most: 2, notSelf: true },
      )
    default:
      return undefined
  }
}

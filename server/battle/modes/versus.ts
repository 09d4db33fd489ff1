import type { ModeConfRow } from '#common/tables'
import { gameconf, logicmsg } from '#schema/messages'
import { fillPile, layOut, open } from '../rules/setup'
import { turns } from '../rules/turn'
import type { Battle } from '../state/Battle'
import type { Role } from '../state/Role'
import { draftHeroes } from './bans'
import type { Mode } from './Mode'
import { pickHeroes } from './pick'
import type { Seat } from './Seat'

/** Two sides, turn by turn: one against one, or the seats 1 and 2 against 3 and 4. */
export function versus(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  const side = ({ seat }: Role) => seats[seat - 1]!.side ?? Number(seat > Math.max(1, seats.length / 2))
  return {
    conf,
    areFriends: (one, other) => side(one) === side(other),
    *play(battle: Battle) {
      battle.firstSeat = battle.chance.between(1, seats.length)
      fillPile(battle)
      layOut(battle)
      if (seats.length > 2) tellSides(battle, side)
      const bySeat = new Map(battle.roles.map((role, i) => [role, seats[i]!]))
      const bans = conf.LadderHeroBanParam?.BanCount
      if (bans && seats.length === 4) yield* draftHeroes(battle, bySeat, bans)
      else yield* pickHeroes(battle, bySeat)
      open(battle, new Map(battle.roles.map((role, i) => [role, seats[i]!.fighter?.hand ?? []])))
      yield* turns(battle)
    },
    winners(battle) {
      const [first] = battle.living
      if (!first) return []
      const isOver = battle.living.every(role => side(role) === side(first))
      return isOver ? battle.roles.filter(role => side(role) === side(first)) : undefined
    },
  }
}

/** Teammates have the same figure: the client looks for the partner by it. */
function tellSides(battle: Battle, side: (role: Role) => number): void {
  for (const role of battle.roles) {
    role.firstFigure = role.figure = side(role) + 1
    const { id, figure } = role
    battle.tell(logicmsg.CNotifyRoleFigure, { role_id: id, original_figure: figure, figure })
  }
}

export const isVersus = ({ RuleType }: ModeConfRow) =>
  [gameconf.GameRuleType.GRT1v1, gameconf.GameRuleType.GRT2v2].includes(RuleType)

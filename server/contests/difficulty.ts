import type { ModeConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { strengths } from '#server/battle/computer/player'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { modeOf } from './modes'

const { GRTWin, GRTLose } = gameconf.GameResultType

/** What somebody has reached, and how well computers play against him there; in between it rises evenly. */
type Slope = readonly (readonly [standing: number, skill: number])[]

/**
 * How well computers play where victories pay, from clumsy to hard (`strengths`). Nothing else counts: whoever loses other
 * battles on purpose gains nothing here. `npm run bench -- difficulty` tells who then wins how often, and how far he comes.
 */
const slopes = {
  /** By rank, on each ladder. It rises once somebody is at home there: few lose three in a row in their first evenings. */
  ladder: [
    [1, -0.25],
    [5, -0.25],
    [9, 0],
    [11, 0.35],
    [13, 1],
    [15, 2],
  ],
  /** By the victories of a run. Somebody simple wins about four battles, which pays for his ticket. */
  arena: [
    [0, -0.1],
    [3, 0.3],
    [5, 1],
    [7, 2],
  ],
  /** By the victories of a month. They alone make the ranking: better players must get further, not only meet better ones. */
  tournament: [
    [0, 0.1],
    [50, 0.3],
    [100, 1],
    [150, 2],
  ],
} satisfies Record<string, Slope>

/** Where victories bring nothing more: how well those play whom somebody meets first, and what a match changes. */
const firstFoe = -0.15
const skillStep = 0.04
const newcomersRise = 0.05
const newcomersFall = 0.36
/** The level from which on victories and defeats weigh the same. */
const atHome = 20

/** What somebody has played against people; lessons say nothing of how he fares there. */
export const matchesOf = ({ state }: Player) =>
  state.records.filter(({ mode_id }) => modeOf(mode_id)?.ModeGameType !== gameconf.ModeGameType.MGTPVE)

/**
 * Each victory brings better ones, each defeat weaker ones, and several in a row count more. While somebody's level is
 * low, defeats weigh more than victories: he wins more than half.
 */
function adapted(player: Player): number {
  const newness = Math.max(0, 1 - player.state.user.level / atHome)
  let [skill, last, row] = [firstFoe, 0, 0]
  for (const { result } of matchesOf(player)) {
    row = result === last ? row + 1 : 1
    last = result
    if (result === GRTWin) skill += row * (skillStep + newness * newcomersRise)
    if (result === GRTLose) skill -= row * (skillStep + newness * newcomersFall)
    skill = Math.min(strengths.good, Math.max(strengths.clumsy, skill))
  }
  return skill
}

function on(slope: Slope, standings: readonly (number | undefined)[]): number {
  const standing = Math.max(...standings.map(each => each ?? 0))
  const above = slope.findIndex(([at]) => at > standing)
  if (above < 1) return slope.at(above)![1]
  const [[from, easier], [to, harder]] = [slope[above - 1]!, slope[above]!]
  return easier + ((harder - easier) * (standing - from)) / (to - from)
}

/** How well computers play in a mode against these players. Of several, who has come furthest counts where victories pay. */
export function difficulty(mode: ModeConfRow, players: readonly Player[]): number {
  const states = players.map(({ state }) => state)
  if (mode.IsTimingGuide) return strengths.clumsy
  if (mode.RuleType === gameconf.GameRuleType.GRTBeginnerChallenge) return strengths.mild
  if (mode.LadderType)
    return on(
      slopes.ladder,
      players.map(player => ladderOf(player, mode.LadderType)?.rank),
    )
  if (mode.ArenaType)
    return on(
      slopes.arena,
      states.map(({ arena }) => arena?.base_data?.win_count),
    )
  if (mode.ModeGameType === gameconf.ModeGameType.MGTCompetition) {
    return on(
      slopes.tournament,
      states.map(({ competition }) => competition?.win_count),
    )
  }
  return players.reduce((sum, player) => sum + adapted(player) / players.length, 0)
}

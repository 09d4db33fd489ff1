import { gameconf } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import type { Contest } from '#server/contests/Contest'
import { ladderOf } from '#server/contests/seasons'
import { strengths } from './computer/player'
import { conf } from './state/conf'

const { GRTWin, GRTLose } = gameconf.GameResultType
const newcomer = 0.1
/** From which on computers play well, or as well as they can: ranks of the ladder, and victories of an arena run or of a month's tournament. */
const ranks = { good: 7, hard: 15 }
const arenaWins = { good: 3, hard: 7 }
const monthlyWins = { good: 10, hard: 60 }

/** How well those play whom somebody meets first, and what a match changes. */
const firstFoe = -0.15
const step = 0.04
const newcomersRise = 0.17
const newcomersFall = 0.36
/** The level from which on victories and defeats weigh the same. */
const atHome = 20

/** First battles are short: something is decided before anybody loses patience. So are those of the lowest ranks. */
const firstBattles = 2
const firstLife = 0.45
const firstRanks = 3
const firstRanksLife = 0.6

/** What somebody has played against people; lessons say nothing of how he fares there. */
const matchesOf = ({ state }: Player) =>
  state.records.filter(({ mode_id }) => conf.modes.get(mode_id)?.ModeGameType !== gameconf.ModeGameType.MGTPVE)

const rankOf = (player: Player, mode: Contest['mode']) => ladderOf(player, mode.LadderType)?.rank ?? 0

/** The part of their hit points that everybody has in somebody's first battles. */
function lifeIn({ mode, contestants }: Contest): number {
  if (mode.RuleType !== gameconf.GameRuleType.GRT1v1 || mode.ArenaType) return 1
  const areAll = (isNew: (player: Player) => boolean) => contestants.every(({ player }) => !player || isNew(player))
  if (mode.LadderType) return areAll(player => rankOf(player, mode) <= firstRanks) ? firstRanksLife : 1
  return areAll(player => matchesOf(player).length < firstBattles) ? firstLife : 1
}

/** The hit points of a hero in somebody's first battles; nothing afterwards. */
export function shortened(contest: Contest, hero: number): { hp?: number } {
  const row = conf.heroes.get(hero)
  const life = lifeIn(contest)
  return row && life < 1 ? { hp: Math.round(row.Hp * life) } : {}
}

/**
 * How good the people are whom somebody meets: each victory brings better ones, each defeat weaker ones, and several in
 * a row count more. While his level is low, defeats weigh more than victories: he wins more than half.
 */
export function adapted(player: Player): number {
  const newness = Math.max(0, 1 - player.state.user.level / atHome)
  let [skill, last, row] = [firstFoe, 0, 0]
  for (const { result } of matchesOf(player)) {
    row = result === last ? row + 1 : 1
    last = result
    if (result === GRTWin) skill += row * (step + newness * newcomersRise)
    if (result === GRTLose) skill -= row * (step + newness * newcomersFall)
    skill = Math.min(strengths.good, Math.max(strengths.clumsy, skill))
  }
  return skill
}

/** Each victory brings better ones, and nothing else does: whoever loses other battles on purpose gains nothing here. */
function afterWins(wins: number, { good, hard }: typeof arenaWins): number {
  if (wins >= hard) return strengths.hard
  return Math.min(strengths.good, newcomer + ((strengths.good - newcomer) * wins) / good)
}

/** How well the computers of a contest play: lessons are easy, and who has come far in something that counts is tested. */
export function skillFor({ mode, contestants }: Contest): number {
  const players = contestants.flatMap(({ player }) => player ?? [])
  if (mode.IsTimingGuide) return strengths.clumsy
  if (mode.RuleType === gameconf.GameRuleType.GRTBeginnerChallenge) return strengths.mild
  if (mode.ArenaType) return afterWins(Math.max(...contestants.map(each => each.total_win_count)), arenaWins)
  if (mode.ModeGameType === gameconf.ModeGameType.MGTCompetition) {
    return afterWins(Math.max(0, ...players.map(({ state }) => state.competition?.win_count ?? 0)), monthlyWins)
  }
  const rank = mode.LadderType ? Math.max(0, ...players.map(player => rankOf(player, mode))) : 0
  if (rank >= ranks.hard) return strengths.hard
  if (rank >= ranks.good) return strengths.good
  return players.reduce((sum, player) => sum + adapted(player) / players.length, 0)
}

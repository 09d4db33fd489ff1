import { gameconf } from '#schema/messages'
import type { Contest } from '../Contest'
import type { Player } from '../Player'
import { ladderOf } from '../seasons'
import { strengths } from './computer/player'

const { GRTWin, GRTLose } = gameconf.GameResultType
const NEWCOMER = 0.2
/** Ranks of the ladder, and victories of an arena run, from which on computers play well, or as well as they can. */
const RANKS = { good: 7, hard: 15 }
const ARENA_WINS = { good: 3, hard: 7 }

/** As good as the people whom they meet, who therefore win about half: each victory brings better ones. */
function adapted(players: readonly Player[]): number {
  const last = players.flatMap(({ state }) => state.records.slice(-10).map(({ result }) => result))
  const lead = last.filter(each => each === GRTWin).length - last.filter(each => each === GRTLose).length
  const step = (lead > 0 ? 0.1 : 0.07) / Math.max(1, players.length)
  return Math.min(strengths.good, Math.max(0, NEWCOMER + step * lead))
}

/** How well the computers of a contest play: lessons are easy, and who has come far in something that counts is tested. */
export function skillFor({ mode, contestants }: Contest): number {
  const players = contestants.flatMap(({ player }) => player ?? [])
  const reached = (count: number, { good, hard }: typeof RANKS) =>
    count >= hard ? strengths.hard : count >= good ? strengths.good : adapted(players)
  if (mode.IsTimingGuide || mode.RuleType === gameconf.GameRuleType.GRTBeginnerChallenge) return strengths.mild
  if (mode.ArenaType) return reached(Math.max(...contestants.map(each => each.total_win_count)), ARENA_WINS)
  const rank = Math.max(0, ...players.map(player => ladderOf(player, mode.LadderType)?.rank ?? 0))
  return mode.LadderType ? reached(rank, RANKS) : adapted(players)
}

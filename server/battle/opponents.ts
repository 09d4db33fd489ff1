import { gameconf } from '#schema/messages'
import type { Contest } from '../Contest'
import type { Player } from '../Player'
import { ladderOf } from '../seasons'
import { strengths } from './computer/player'
import { conf } from './state/conf'

const { GRTWin, GRTLose } = gameconf.GameResultType
const NEWCOMER = 0.2
/** Ranks of the ladder, and victories of an arena run, from which on computers play well, or as well as they can. */
const RANKS = { good: 7, hard: 15 }
const ARENA_WINS = { good: 3, hard: 7 }

/** First battles are short: something is decided before anybody loses patience. */
const FIRST_BATTLES = 3
const FIRST_LIFE = 0.45

/** The hit points of a hero in somebody's first battles; nothing afterwards, and where more is at stake. */
export function shortened({ mode, contestants }: Contest, hero: number): { hp?: number } {
  const isFirst = contestants.every(({ player }) => !player || player.state.records.length < FIRST_BATTLES)
  const row = conf.heroes.get(hero)
  const isDuel = mode.RuleType === gameconf.GameRuleType.GRT1v1 && !mode.LadderType && !mode.ArenaType
  return row && isFirst && isDuel ? { hp: Math.round(row.Hp * FIRST_LIFE) } : {}
}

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

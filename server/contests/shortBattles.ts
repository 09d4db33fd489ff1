import { gameconf } from '#schema/messages'
import { conf } from '#server/battle/state/conf'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import type { Contest, Contestant } from './Contest'
import { matchesOf } from './difficulty'

/** First battles are short: something is decided before anybody loses patience. So are those of the lowest ranks. */
const firstBattles = 2
const firstLife = 0.45
const firstRanks = 3
const firstRanksLife = 0.6

/** The part of his hit points that somebody has in anybody's first battles. */
function lifeIn({ mode, contestants }: Contest, one: Contestant): number {
  if (mode.RuleType !== gameconf.GameRuleType.GRT1v1 || mode.ArenaType) return 1
  const areAll = (isNew: (player: Player) => boolean) => contestants.every(({ player }) => !player || isNew(player))
  // Whoever meets his first opponent keeps them all: hardly anybody should lose here.
  if (mode.IsTimingGuide && one.player) return 1
  if (!mode.LadderType) return areAll(player => matchesOf(player).length < firstBattles) ? firstLife : 1
  return areAll(player => (ladderOf(player, mode.LadderType)?.rank ?? 0) <= firstRanks) ? firstRanksLife : 1
}

/** The hit points that a hero of his has in somebody's first battles; nothing afterwards. */
export function shortened(contest: Contest, one: Contestant, hero: number): { hp?: number } {
  const row = conf.heroes.get(hero)
  const life = lifeIn(contest, one)
  return row && life < 1 ? { hp: Math.round(row.Hp * life) } : {}
}

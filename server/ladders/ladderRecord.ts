import { gamedef } from '#schema/messages'
import { rows } from '#server/tables'

export const firstScore = 1000
const scoreForWin = 25
const scoreForLoss = 15

/**
 * Up to a score beginners lose no stars. They lose none of the score either, and nobody falls back to it: else whoever
 * runs away after each victory would be a beginner for ever.
 */
function leastScore({ total_score, max_score }: gamedef.LadderData): number {
  const beginners = rows('global_conf', 'GlobalConf')[0]?.LadderProtectScore ?? 0
  return Math.max(total_score, max_score) > beginners ? beginners + 1 : total_score
}

/**
 * Notes a battle in somebody's record of a season, and answers with that of his hero, if he had one by then. Stars have
 * rules of their own.
 */
export function noteBattle(
  ladder: gamedef.LadderData,
  hero_id: number,
  isWon: boolean,
): gamedef.LadderData.UsedHero | undefined {
  let used = ladder.often_used_heros.find(each => each.hero_id === hero_id)
  if (!used && hero_id) ladder.often_used_heros.push((used = new gamedef.LadderData.UsedHero({ hero_id })))
  for (const record of used ? [ladder, used] : [ladder]) {
    record.total_count++
    if (isWon) record.win_count++
  }
  // Whom the player takes most often comes first.
  ladder.often_used_heros.sort((a, b) => b.total_count - a.total_count)
  ladder.winning_streak = isWon ? ladder.winning_streak + 1 : 0
  ladder.max_winning_streak = Math.max(ladder.max_winning_streak, ladder.winning_streak)
  ladder.total_score = Math.max(leastScore(ladder), ladder.total_score + (isWon ? scoreForWin : -scoreForLoss))
  ladder.max_score = Math.max(ladder.max_score, ladder.total_score)
  return used
}

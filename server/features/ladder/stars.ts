import { cmsg, gameconf, gamedef } from '#schema/messages'
import { amount, firstItemOfType, take } from '../../bag'
import type { Player } from '../../Player'
import type { Played } from '../../playContest'
import { rankAt, starsOf } from '../../ranks'
import { ladderOf } from '../../seasons'
import { row, rows } from '../../tables'

const { LADDER_SCORE_PROTECT_ITEM, LADDER_RANK_PROTECT } = gamedef.GameOver.Mark
/** From so many wins in a row on, a win below the top ranks brings another star. */
const STREAK = 3
const TOP_RANK = 20
const SCORE_FOR_WIN = 25
const SCORE_FOR_LOSS = 15
export const FIRST_SCORE = 1000

/** Why a lost battle costs no star, if it costs none. */
function protection(player: Player, ladder: gamedef.LadderData): gamedef.GameOver.Mark | 'newcomer' | undefined {
  const beginners = rows('global_conf', 'GlobalConf')[0]?.LadderProtectScore ?? 0
  if (ladder.total_score <= beginners) return 'newcomer'
  const isOnThreshold = ladder.star === starsOf(ladder.rank)
  if (isOnThreshold && row('mode', 'LadderScoreConf', 'Rank', ladder.rank)?.Protection) return LADDER_RANK_PROTECT
  const card = firstItemOfType(gameconf.ItemType.ITLadderScoreProtect)?.Id ?? 0
  if (!player.state.setting.open_ladder_score_protect[ladder.ladder_type] || !amount(player, card)) return undefined
  take(player, [{ Id: card, Count: 1 }])
  return LADDER_SCORE_PROTECT_ITEM
}

/** Moves the player's stars, and with them the rank. */
export function moveStars(player: Player, { mode, isWon, result, marks, roles }: Played): void {
  const ladder = ladderOf(player, mode.LadderType)
  if (!ladder || result.result === gameconf.GameResultType.GRTDraw) return
  ladder.total_count++
  if (isWon) {
    ladder.win_count++
    ladder.winning_streak++
    ladder.max_winning_streak = Math.max(ladder.max_winning_streak, ladder.winning_streak)
    ladder.star += ladder.winning_streak >= STREAK && ladder.rank < TOP_RANK ? 2 : 1
    ladder.total_score += SCORE_FOR_WIN
  } else {
    ladder.winning_streak = 0
    const protecting = protection(player, ladder)
    if (protecting === undefined) ladder.star = Math.max(0, ladder.star - 1)
    else if (protecting !== 'newcomer') marks.add(protecting)
    ladder.total_score = Math.max(0, ladder.total_score - SCORE_FOR_LOSS)
  }
  ladder.max_score = Math.max(ladder.max_score, ladder.total_score)
  ladder.rank = rankAt(ladder.star).Rank
  countHero(ladder, result.hero_id, isWon, roles.find(each => each.user_id === player.id)?.deck)
  player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data: ladder })
}

/** Whom the player takes most often comes first, with the deck of his last battle. */
function countHero(ladder: gamedef.LadderData, hero_id: number, isWon: boolean, deck: readonly number[] = []): void {
  let used = ladder.often_used_heros.find(each => each.hero_id === hero_id)
  if (!used) ladder.often_used_heros.push((used = new gamedef.LadderData.UsedHero({ hero_id })))
  used.total_count++
  if (isWon) used.win_count++
  if (deck.length) used.build_cards = [...deck]
  ladder.often_used_heros.sort((a, b) => b.total_count - a.total_count)
}

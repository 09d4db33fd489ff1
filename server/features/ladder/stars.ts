import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { amount, firstItemOfType, take } from '#server/inventory/bag'
import { noteBattle } from '#server/ladders/ladderRecord'
import { rankAt, starsOf } from '#server/ladders/ranks'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

const { LADDER_SCORE_PROTECT_ITEM, LADDER_RANK_PROTECT } = gamedef.GameOver.Mark
/** In a row, and below the top ranks. */
const winsForExtraStar = 3
const topRank = 20

/** Why a lost battle costs no star, if it costs none. */
function protection(player: Player, ladder: gamedef.LadderData): gamedef.GameOver.Mark | 'newcomer' | undefined {
  const beginners = rows('global_conf', 'GlobalConf')[0]?.LadderProtectScore ?? 0
  if (ladder.total_score <= beginners) return 'newcomer'
  const isOnThreshold = ladder.star === starsOf(ladder.rank)
  if (isOnThreshold && row('mode', 'LadderScoreConf', 'Rank', ladder.rank)?.Protection) return LADDER_RANK_PROTECT
  // Nothing can be lost, and a card would be wasted.
  if (!ladder.star) return undefined
  const card = firstItemOfType(gameconf.ItemType.ITLadderScoreProtect)?.Id ?? 0
  if (!player.state.setting.open_ladder_score_protect[ladder.ladder_type] || !amount(player, card)) return undefined
  take(player, [{ Id: card, Count: 1 }])
  return LADDER_SCORE_PROTECT_ITEM
}

/** Moves the player's stars, and with them the rank. */
export function moveStars(player: Player, played: Played): void {
  const { mode, isWon, isEscaped, result, marks, roles } = played
  const ladder = ladderOf(player, mode.LadderType)
  if (!ladder || result.result === gameconf.GameResultType.GRTDraw) return
  const before = ladder.star
  // Whether a star is protected depends on the score before.
  const protecting = isWon ? undefined : protection(player, ladder)
  const deck = roles.find(each => each.user_id === player.id)?.deck ?? []
  const used = noteBattle(ladder, result.hero_id, isWon)
  // Whoever runs away leaves the deck in the battle, where others still play against it.
  if (used && deck.length && !isEscaped) used.build_cards = [...deck]
  if (isWon) ladder.star += ladder.winning_streak >= winsForExtraStar && ladder.rank < topRank ? 2 : 1
  else if (protecting === undefined) ladder.star = Math.max(0, ladder.star - 1)
  else if (protecting !== 'newcomer') marks.add(protecting)
  played.stars = ladder.star - before
  ladder.rank = rankAt(ladder.star).Rank
  player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data: ladder })
}

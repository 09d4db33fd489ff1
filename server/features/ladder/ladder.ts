/*
 * Keeps a player's ladder records and the team of decks in each. The daily reset adds a record for
 * every running season that lacks one, derives its rank, score and decks from the previous record
 * of that ladder, and settles the previous one by mail. Battles then move the stars, while deck
 * and reward requests look a record up, change it in place and answer with an error code or a
 * reply. Ended records stay in the same list as running ones.
 */
import { FunctionId } from '#common/GameEnum'
import type { ItemPair } from '#common/tables/rows'
import { cmsg, gamedef } from '#schema/messages'
import { commonDeck } from '#server/contests/picks'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { deckFault, remainingDecks } from '#server/features/decks'
import { placeOnLadder } from '#server/features/ranking/rankings'
import { summed } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { sendMail } from '#server/inventory/sendMail'
import { firstScore } from '#server/ladders/ladderRecord'
import { rankAt, starsOf } from '#server/ladders/ranks'
import { ladderIn, ladderOf, seasonRow, seasons } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { isUnlocked, unlockLevel } from '#server/unlocks'
import { claimHeroQuest, countHeroWin, dealHeroQuests, finishHeroQuests, refreshHeroQuests } from './heroQuests'
import { moveStars } from './stars'

declare module '#server/accounts/Account' {
  interface PlayerState {
    ladders: gamedef.LadderData[]
    heroQuests: gamedef.UserLadderHeroDailyQuestData[]
  }
}

const { UserDataType, ItemChangeReason } = gamedef

const neededDecks = (rank: number, type: number) =>
  row('mode', 'LadderScoreConf', 'Rank', rank)?.NeedDeckCount?.find(each => each.LadderType === type)?.Count ?? 0

/** What a hero is worth in a team that shall last. */
const worth = ({ hero_id, expire_time }: gamedef.HeroCard) =>
  expire_time ? 0 : (row('heroes', 'HeroCardConf', 'Id', hero_id)?.Rarity ?? 0)

/** The rarest heroes, with decks that are full, so that a newcomer can play at once. */
function firstDecks(player: Player, count: number): gamedef.LadderDeck[] {
  const { heroes, decks } = player.state
  const common = commonDeck(player)
  // The player's own deck is taken only if it has at least as many cards as the common one:
  // against a common deck of 30, one with 29 is passed over.
  const deckOf = (hero_id: number) =>
    Object.values(decks).find(each => each.hero_id === hero_id && each.cards.length >= common.cards.length) ?? common
  // Heroes that expire count as 0 and sort towards the end, but still fill the team when there are
  // too few others. The cards are copied, so that the ladder deck and the saved deck share no
  // list.
  return Object.values(heroes)
    .sort((a, b) => worth(b) - worth(a))
    .slice(0, count)
    .map(({ hero_id }) => new gamedef.LadderDeck({ hero_id, cards: [...deckOf(hero_id).cards] }))
}

/** Nobody chooses a team before the ladder opens, and by then he has won better heroes than he began with. */
function openLadders(player: Player, before: number): void {
  // Only the level-up that crosses the unlock level goes on: with an unlock at 10, a step from 9
  // to 11 passes and one from 10 to 11 returns. Teams chosen later are thus not overwritten.
  if (before >= unlockLevel(FunctionId.LADDER) || !isUnlocked(player, FunctionId.LADDER)) return
  for (const { LadderType } of seasons(player.server.now)) {
    const ladder_data = ladderOf(player, LadderType)
    if (!ladder_data) continue
    ladder_data.used_decks = firstDecks(player, neededDecks(ladder_data.rank, LadderType))
    player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data })
  }
}

/** What nobody took of a ladder that is over. */
function unclaimed({ server }: Player, { ladder_type, season_id, rank, rank_rewards }: gamedef.LadderData): ItemPair[] {
  const rewards = rows('mode', 'LadderSeasonRewardConf').filter(
    each =>
      each.LadderType === ladder_type && each.SeasonId === season_id && each.Rank <= rank && !rank_rewards[each.Rank],
  )
  // At rank 5 with only rank 3 claimed, the rewards of ranks 1, 2, 4 and 5 are collected, as far
  // as the table has them. The mark is the one that claimRank checks, so none of them can be
  // claimed again.
  for (const each of rewards) rank_rewards[each.Rank] = server.now
  return rewards.flatMap(each => each.Reward ?? [])
}

/** How far the player came on a ladder that is over, and what his place among the best brings. */
function standingOn(player: Player, { ladder_type, season_id, rank }: gamedef.LadderData) {
  const season = seasonRow(ladder_type, season_id)
  const place = placeOnLadder(player, ladder_type, season_id)
  const prize = rows('mode', 'RankingRewardConf').find(
    ({ Id, Rank }) => Id === season?.RankingRewardId && Rank === place,
  )
  const reached = row('mode', 'LadderScoreConf', 'Rank', rank)?.Name ?? ''
  const text = `${season?.LadderTypeName ?? ''}：${reached}${prize ? `，排行第${place}名` : ''}`
  return { season: season?.Name ?? '', text, prizes: prize?.Reward ?? [] }
}

/** One mail for a season that the player fought in, or began with a rank: how far he came, and what that brings. */
function endSeason(player: Player, ladders: readonly gamedef.LadderData[]): void {
  const played = ladders.filter(each => each.total_count > 0 || each.rank > 1)
  if (!played.length) return
  const standings = played.map(each => standingOn(player, each))
  const prizes = standings.flatMap(each => each.prizes)
  const left = played.flatMap(each => unclaimed(player, each))
  // Sent after unclaimed has set its marks, so that the client sees those ranks as taken.
  player.tell(cmsg.CNotifyUserData, { data_types: [UserDataType.UDTLadder], ladder_datas: player.state.ladders })
  const enclosed = [...(prizes.length ? ['排行奖励'] : []), ...(left.length ? ['尚未领取的段位奖励'] : [])]
  const content = [
    `“${standings[0]!.season}”赛季已经结束，您的段位：`,
    ...standings.map(({ text }) => text),
    ...(enclosed.length ? [`${enclosed.join('和')}随信附上。`] : []),
    '新的赛季，再攀高峰！',
  ].join('\n')
  sendMail(player, { subject: '赛季段位奖励', content, items: summed([...prizes, ...left]) })
}

/** A record for every running season; a new one starts somewhat below where the last one ended. */
function startSeasons(player: Player): void {
  const { state, server } = player
  const ended: gamedef.LadderData[] = []
  for (const { LadderType, SeasonId } of seasons(server.now)) {
    // An existing record ends the work for this ladder, so the reset can run daily and still
    // settle each change of season once.
    if (ladderOf(player, LadderType)) continue
    // Records are pushed at the end, so the last one of this type is the most recent.
    const last = state.ladders.findLast(each => each.ladder_type === LadderType)
    if (last) ended.push(last)
    // A last rank of 12 whose row says InheritRank 8 starts at rank 8 with starsOf(8) stars.
    // Without a previous record or a row it is rank 1.
    const rank = last ? (row('mode', 'LadderScoreConf', 'Rank', last.rank)?.InheritRank ?? 1) : 1
    // The score is carried over undiminished, because the protection of newcomers depends on it
    // and would otherwise begin again with each season.
    const ladder_data = new gamedef.LadderData({
      ladder_type: LadderType,
      season_id: SeasonId,
      rank,
      star: starsOf(rank),
      total_score: last?.total_score ?? firstScore,
      used_decks: last?.used_decks ?? firstDecks(player, neededDecks(rank, LadderType)),
    })
    state.ladders.push(ladder_data)
    player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data })
  }
  // Comes after the loop, so that ladders ending together share one mail and the list sent to the
  // client already holds the new records.
  endSeason(player, ended)
}

type DeckRequest = Pick<cmsg.CReqLadderEditDeck, 'ladder_type' | 'season_id' | 'deck'>

/**
 * Returns 0, or an error code with the team unchanged. With replaced at 0 the deck overwrites the
 * one of the same hero or is added; otherwise it takes the slot of the hero that replaced names.
 */
function useDeck(player: Player, { ladder_type, season_id, deck }: DeckRequest, replaced = 0): number {
  const ladder = ladderIn(player, ladder_type, season_id)
  if (!ladder || !deck) return errors.badRequest
  if (!deck.hero_id) return errors.noLadderHero
  const fault = deckFault(player, deck.hero_id, deck.cards)
  // The general deck codes are turned into those of the ladder; only this one goes out as it is.
  if (fault === errors.cardOfAnother) return fault
  if (fault) return fault === errors.noHeroForDeck ? errors.ladderHeroNotOwned : errors.badLadderDeck
  const { used_decks } = ladder
  // In a team of heroes 11 and 12, replacing 11 by 13 gives slot 0 and the team 13, 12. Replacing
  // 11 by 12 also gives slot 0, but 12 is then found in slot 1 and the request is refused.
  const at = used_decks.findIndex(each => each.hero_id === (replaced || deck.hero_id))
  const isTaken = used_decks.some((each, i) => i !== at && each.hero_id === deck.hero_id)
  if (replaced && at < 0) return errors.noLadderDeck
  if (isTaken) return errors.ladderHeroTaken
  // Only an added deck makes the team longer, so just this case is measured against the count for
  // the rank.
  if (at < 0 && used_decks.length >= neededDecks(ladder.rank, ladder_type)) return errors.noMoreLadderDecks
  // A new array is stored instead of changing the old one, which the record of the previous season
  // may still hold.
  ladder.used_decks = at < 0 ? [...used_decks, deck] : used_decks.with(at, deck)
  // An edit needs no notice, since its reply carries the deck back.
  if (!replaced) player.tell(cmsg.CNotifyLadderUpdateDeck, { ladder_type, season_id, deck: [deck] })
  return 0
}

function claimRank(player: Player, { rank, ladder_type, season_id }: cmsg.CReqLadderRankReward) {
  const known = ladderIn(player, ladder_type, season_id)
  const reward = rows('mode', 'LadderSeasonRewardConf').find(
    each => each.Rank === rank && each.LadderType === ladder_type && each.SeasonId === season_id,
  )
  if (!known || !reward?.Reward || known.rank < rank) return errors.notReached
  if (known.rank_rewards[rank]) return errors.rewardTaken
  // The season mail leaves out ranks that have this mark.
  known.rank_rewards[rank] = player.server.now
  give(player, reward.Reward, ItemChangeReason.ICR_LADDER_RANK_REWARD)
  return { rank, ladder_type, season_id }
}

/** Ladder seasons: stars, decks, rank rewards and the heroes to win with. */
export default {
  state: () => ({ ladders: [], heroQuests: [] }),
  dailyReset(player) {
    startSeasons(player)
    dealHeroQuests(player)
  },
  leveledUp: openLadders,
  fillTestAccount: finishHeroQuests,
  data: ({ state }) => ({
    data_types: [UserDataType.UDTLadder, UserDataType.UDTLadderHeroDailyQuest],
    ladder_datas: state.ladders,
    ladder_hero_daily_quest_data: state.heroQuests,
  }),
  lost(player) {
    for (const { LadderType } of seasons(player.server.now)) {
      const ladder_data = ladderOf(player, LadderType)
      const used_decks = ladder_data && remainingDecks(player, ladder_data.used_decks)
      // Without a record or a list from remainingDecks, the ladder stays as it is and no notice
      // goes out.
      if (!used_decks) continue
      ladder_data.used_decks = used_decks
      player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data })
    }
  },
  played(player, battle) {
    if (!battle.mode.LadderType) return
    moveStars(player, battle)
    countHeroWin(player, battle)
  },
  requests: {
    CReqLadderAddNewDeck: (player, request) => useDeck(player, request),
    CReqLadderEditDeck(player, request) {
      return { ...request, error_code: useDeck(player, request, request.src_hero_id) }
    },
    CReqLadderRankReward: claimRank,
    CReqLadderHeroDailyQuestRefresh: refreshHeroQuests,
    CReqLadderHeroDailyQuestReward: claimHeroQuest,
    CReqOpenLadderScoreProtect(player, { is_open, ladder_type }) {
      if (!ladderOf(player, ladder_type)) return errors.badRequest
      const switches = player.state.setting.open_ladder_score_protect
      // While this is on, a lost battle may use up a protection card instead of a star.
      switches[ladder_type] = is_open
      player.tell(cmsg.CNotifyUpdateLadderScoreProtectSetting, { open_ladder_score_protect: switches })
    },
  },
  commands: {
    stars: {
      usage: '<stars> [ladder]',
      help: 'sets the stars of this season, and ends the protection of beginners',
      run(player, [star, type = '2']) {
        const ladder_data = ladderOf(player, Number(type))
        // The negated comparison also refuses NaN, which a missing or unreadable number turns
        // into.
        if (!ladder_data || !(Number(star) >= 0)) return 'There is no such ladder or number of stars.'
        // Scores up to and including the limit are protected. With a limit of 1000 the score
        // becomes 1100, so the next defeat can cost a star.
        const total_score = (rows('global_conf', 'GlobalConf')[0]?.LadderProtectScore ?? 0) + 100
        Object.assign(ladder_data, { star: Number(star), rank: rankAt(Number(star)).Rank, total_score })
        player.tell(cmsg.CNotifyUpdateLadderData, { ladder_data })
      },
    },
  },
} satisfies Feature

/*
 * Answers for ranked play: ladder seasons with their decks and daily hero quests, a one-on-one
 * arena, a competition and the rankings. Renewal adds records for running seasons and deals new
 * hero quests, and the requests then work on these records in the player's state. The arena goes
 * by its status: sign-up, choice of a hero, choice of cards one by one, challenge, end and reward.
 * Each step checks the status left by the one before, and offers are stored in the state so that a
 * choice can be held against them. Most handlers return an error number when they refuse and
 * notify the player when something changed.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { firstItemOfType, give, take } from '../bag'
import { isBetween } from '../dates'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { person, personOf } from '../people'
import { robots } from '../robots'
import { row, rows } from '../tables'
import { isDeck } from './decks'

const { ItemChangeReason, ArenaStatus, LadderHeroQuestStatus, UserDataType } = gamedef
const { ItemType, GameArenaType, RankingListType } = gameconf
const { HERO, BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType
const STARTING_RANK = 5
const OFFERS = 3

const running = (now: number) =>
  rows('mode', 'LadderSeasonConf').filter(each => isBetween(now, each.StartTime, each.EndTime))

/** A record for every running season. */
function startSeasons({ state, server }: Player): void {
  // A season is known by its ladder type and id together. One that has its record is passed over,
  // so renewing again leaves its rank and decks alone.
  for (const { LadderType, SeasonId } of running(server.now)) {
    if (state.ladders.some(each => each.ladder_type === LadderType && each.season_id === SeasonId)) continue
    // Number-like keys come in ascending order, so these are the three lowest hero ids. They get
    // 8, 6 and 4 battles with 5, 4 and 3 wins; with fewer heroes the list is shorter.
    const heroes = Object.keys(state.heroes).slice(0, 3).map(Number)
    state.ladders.push(
      new gamedef.LadderData({
        ladder_type: LadderType,
        season_id: SeasonId,
        rank: STARTING_RANK,
        star: 1,
        total_count: 18,
        win_count: 11,
        max_winning_streak: 4,
        often_used_heros: heroes.map((hero_id, i) => ({ hero_id, total_count: 8 - i * 2, win_count: 5 - i })),
      }),
    )
  }
}

/**
 * Replaces the quests of all running ladder types at once, and the count of free refreshes starts
 * anew with the new records. Whoever needs the old count has to read it before calling this.
 */
function dealHeroQuests({ state, server }: Player): void {
  // Two seasons of one type share one set of quests.
  const types = [...new Set(running(server.now).map(each => each.LadderType))]
  const gold = [{ Id: 100_099, Count: 800 }]
  state.heroQuests = types.map(
    ladder_type =>
      new gamedef.UserLadderHeroDailyQuestData({
        ladder_type,
        last_refresh_time: server.now,
        quests: server.chance.some(Object.keys(state.heroes), 3).map((hero, i) => ({
          hero_id: Number(hero),
          rewards: gold,
          status: i
            ? LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_INCOMPLETE
            : LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_COMPLETE,
        })),
      }),
  )
}

function tellHeroQuests(player: Player, data: gamedef.UserLadderHeroDailyQuestData): void {
  player.tell(cmsg.CNotifyLadderHeroDailyQuestUpdate, { ...data, is_update_all: true })
}

const ladderOf = ({ state }: Player, type: number, season: number) =>
  state.ladders.find(each => each.ladder_type === type && each.season_id === season)

type DeckRequest = Pick<cmsg.CReqLadderEditDeck, 'ladder_type' | 'season_id' | 'deck'>

/**
 * Puts a deck into the season's list, where a hero has at most one, and returns 0 or an error.
 * Nothing is changed before all checks have passed.
 */
function useDeck(player: Player, { ladder_type, season_id, deck }: DeckRequest, replaced = 0): number {
  const ladder = ladderOf(player, ladder_type, season_id)
  if (!ladder || !deck) return errors.badRequest
  if (!deck.hero_id || !isDeck(player, deck.hero_id, deck.cards)) return errors.badDeck
  // Both the hero's earlier deck and the one being replaced go. With decks for heroes 1 and 2,
  // turning 1 into 3 leaves 2 and 3.
  const others = ladder.used_decks.filter(each => each.hero_id !== deck.hero_id && each.hero_id !== replaced)
  ladder.used_decks = [...others, deck]
  // If the hero stays the same, the update below is enough, and a removal would name the hero
  // whose deck has just been set.
  if (replaced && replaced !== deck.hero_id) {
    player.tell(cmsg.CNotifyLadderRemoveDeck, { ladder_type, season_id, hero_ids: [replaced] })
  }
  player.tell(cmsg.CNotifyLadderUpdateDeck, { ladder_type, season_id, deck: [deck] })
  return 0
}

// The arena: a hero and cards out of offered picks

const arenaConf = () => row('mode', 'ArenaConf', 'ArenaType', GameArenaType.GAT1v1)

/**
 * The offer is stored before it is told, because CReqArenaSelect accepts only ids from the stored
 * list. A refresh overwrites it, and the earlier ids no longer count.
 */
function offerHeroes(player: Player): void {
  const heroes = rows('heroes', 'HeroCardConf').filter(each => !each.HideInBook && !each.NotAvailable)
  const hero_ids = player.server.chance.some(heroes, OFFERS).map(each => each.Id)
  player.state.arena!.wait_select_hero = new gamedef.ArenaWaitSelHero({ hero_ids })
  tellOffer(player, HERO, hero_ids)
}

/**
 * Needs the hero to be set already: cards bound to another hero are left out, as are those picked
 * earlier in this run.
 */
function offerCards(player: Player): void {
  const arena = player.state.arena!
  const { hero, build_cards } = arena.base_data!
  const cards = rows('cards', 'BuildCardConf').filter(
    each =>
      !each.HideInBook &&
      !each.IsDynamic &&
      !build_cards.includes(each.Id) &&
      (!each.ExclusiveHeroId || each.ExclusiveHeroId === hero),
  )
  const card_ids = player.server.chance.some(cards, OFFERS).map(each => each.Id)
  arena.wait_select_build_card = new gamedef.ArenaWaitSelBuildCard({ card_ids })
  tellOffer(player, BUILD_CARD, card_ids)
}

/**
 * The base data goes first, so the client knows the present hero and cards when the offer arrives.
 */
function tellOffer(player: Player, select_type: cmsg.CNotifyArenaSelectData.SelectType, datas: number[]): void {
  player.tell(cmsg.CNotifyUpdateArenaData, { arena_base_data: player.state.arena!.base_data })
  player.tell(cmsg.CNotifyArenaSelectData, { arena_type: GameArenaType.GAT1v1, select_type, datas })
}

/**
 * Changes the base data in place and leaves the fields that are not named as they were.
 */
function setArena(player: Player, change: Partial<gamedef.ArenaBaseData>): void {
  const { arena } = player.state
  Object.assign(arena!.base_data!, change)
  player.tell(cmsg.CNotifyUpdateArenaData, { arena_base_data: arena!.base_data })
}

/**
 * Builds the ranking anew at each call from the robots and the asking player; other players are
 * not in it. Higher scores come first and equal ones go by the lower user id, yet each still gets
 * a place of its own: scores 90, 90 and 80 become 1, 2 and 3.
 */
function rank(asking: Player) {
  const people = [...robots().map(each => person(asking, each.user_id)!), personOf(asking)]
  return people
    .sort((a, b) => b.ladder_score - a.ladder_score || a.user_id - b.user_id)
    .map((each, i) => ({
      ...each,
      rank: i + 1,
      avatar: each.avatar_data,
      score: each.ladder_score,
      update_time: asking.server.now - 600,
      rps1v1_record: { win_count: each.level, total_count: each.level * 2 },
    }))
}

/** Ladder seasons, the arena, the tournament and the rankings. */
export const ladder: Feature = {
  // An arena already in the state is kept. The handlers below rely on this having run, since they
  // take the arena as present.
  prepare({ state }) {
    state.arena ??= new cmsg.CNotifyUserData.ArenaData({ base_data: { arena_type: GameArenaType.GAT1v1 } })
  },
  renew(player) {
    startSeasons(player)
    dealHeroQuests(player)
    for (const data of player.state.heroQuests) tellHeroQuests(player, data)
  },
  data: ({ state }) => ({
    data_types: [
      UserDataType.UDTLadder,
      UserDataType.UDTLadderHeroDailyQuest,
      UserDataType.UDTArena,
      UserDataType.UDTCompetition,
    ],
    ladder_datas: state.ladders,
    ladder_hero_daily_quest_data: state.heroQuests,
    arena_data: state.arena ? [state.arena] : [],
    competition_data: state.competition ? [state.competition] : [],
  }),
  greet(player) {
    player.tell(cmsg.CNotifyMatchCancelPunishInfo, {})
  },
  requests: {
    CReqLadderAddNewDeck: (player, request) => useDeck(player, request),
    // Unlike a new deck, an edit always answers with the whole request, and error_code is 0 when
    // it went well.
    CReqLadderEditDeck(player, request) {
      const error_code = useDeck(player, request, request.src_hero_id)
      return { ...request, error_code }
    },
    CReqLadderRankReward(player, { rank, ladder_type, season_id }) {
      const known = ladderOf(player, ladder_type, season_id)
      const reward = rows('mode', 'LadderSeasonRewardConf').find(
        each => each.Rank === rank && each.LadderType === ladder_type && each.SeasonId === season_id,
      )
      // A rank of 5 opens the rewards for 5 and below, and asking for 6 is refused.
      if (!known || !reward?.Reward || known.rank < rank) return errors.notReached
      // The time of collecting doubles as the mark that the reward is gone, and it is set before
      // anything is given.
      if (known.rank_rewards[rank]) return errors.rewardTaken
      known.rank_rewards[rank] = player.server.now
      give(player, reward.Reward, ItemChangeReason.ICR_LADDER_RANK_REWARD)
      return { rank, ladder_type, season_id }
    },
    CReqLadderHeroDailyQuestRefresh(player, { ladder_type, is_free }) {
      const conf = rows('global_conf', 'GlobalConf')[0]
      const data = player.state.heroQuests.find(each => each.ladder_type === ladder_type)
      if (!data) return errors.badRequest
      // With a limit of 1 the first free refresh finds 0 and passes, the next finds 1 and is
      // refused.
      if (is_free && data.free_refresh_count >= (conf?.LadderHeroDailyQuestFreeRefreshTimes ?? 1))
        return errors.limitReached
      // Without a configuration row there is no price to take, and the refresh goes on.
      const error = !is_free && conf ? take(player, [conf.LadderHeroDailyQuestRefreshItem]) : 0
      if (error) return error
      // Read before dealing, which replaces the record. A paid refresh carries the count over
      // unchanged.
      const free_refresh_count = data.free_refresh_count + (is_free ? 1 : 0)
      dealHeroQuests(player)
      // Looked up again because data still points to the record from before the deal.
      const dealt = player.state.heroQuests.find(each => each.ladder_type === ladder_type)!
      dealt.free_refresh_count = free_refresh_count
      tellHeroQuests(player, dealt)
    },
    CReqLadderHeroDailyQuestReward(player, { hero_id, ladder_type }) {
      const data = player.state.heroQuests.find(each => each.ladder_type === ladder_type)
      const quest = data?.quests.find(each => each.hero_id === hero_id)
      // An open quest and one already rewarded get the same answer, as neither has the status
      // COMPLETE.
      if (!data || quest?.status !== LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_COMPLETE) return errors.questOpen
      quest.status = LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_REWARD
      tellHeroQuests(player, data)
      give(player, quest.rewards, ItemChangeReason.ICR_LADDER_HERO_DAILY_QUEST_REWARD)
    },
    CReqOpenLadderScoreProtect(player, { is_open, ladder_type }) {
      const switches = player.state.setting.open_ladder_score_protect
      switches[ladder_type] = is_open
      player.tell(cmsg.CNotifyUpdateLadderScoreProtectSetting, { open_ladder_score_protect: switches })
    },

    CReqArenaJoin(player) {
      const { status = 0 } = player.state.arena!.base_data ?? {}
      // A run that has begun blocks another until its reward was collected, even when it was given
      // up.
      if (status > ArenaStatus.ARENA_STATUS_NONE && status < ArenaStatus.ARENA_STATUS_REWARD) return errors.badRequest
      const conf = arenaConf()
      // The fee is taken before the run is set up, so a player who cannot pay keeps his old data.
      // Success replaces it whole, with the picks of the last run.
      const error = conf ? take(player, [conf.SignUpItem]) : errors.notOpen
      if (error) return error
      player.state.arena!.base_data = new gamedef.ArenaBaseData({
        arena_type: GameArenaType.GAT1v1,
        status: ArenaStatus.ARENA_STATUS_SEL_HERO,
      })
      offerHeroes(player)
    },
    CReqArenaSelect(player, { id, select_type }) {
      const arena = player.state.arena!
      const data = arena.base_data!
      // A hero is chosen once and moves the status on, which ends this branch for the rest of the
      // run. Everything after it deals with cards.
      if (select_type === HERO && data.status === ArenaStatus.ARENA_STATUS_SEL_HERO) {
        if (!arena.wait_select_hero?.hero_ids.includes(id)) return errors.badRequest
        Object.assign(data, { hero: id, status: ArenaStatus.ARENA_STATUS_SEL_BUILD_CARD })
        offerCards(player)
        return
      }
      if (data.status !== ArenaStatus.ARENA_STATUS_SEL_BUILD_CARD) return errors.badRequest
      if (!arena.wait_select_build_card?.card_ids.includes(id)) return errors.badRequest
      data.build_cards.push(id)
      // With a count of 8, the seventh card still brings another offer and the eighth opens the
      // challenge. Picked cards are already in the list when the next offer is drawn, so they do
      // not come again.
      if (data.build_cards.length < (arenaConf()?.BuildCardCount ?? 8)) offerCards(player)
      else setArena(player, { status: ArenaStatus.ARENA_STATUS_CHALLENGE })
    },
    CReqArenaRefreshHeroList(player) {
      // Checked before the refresh item is taken, so nothing is paid once the hero is chosen.
      if (player.state.arena!.base_data?.status !== ArenaStatus.ARENA_STATUS_SEL_HERO) return errors.badRequest
      const error = take(player, [{ Id: firstItemOfType(ItemType.ITArenaHeroRefresh)?.Id ?? 0, Count: 1 }])
      if (error) return error
      offerHeroes(player)
    },
    CReqArenaGiveUp(player) {
      const status = player.state.arena!.base_data?.status ?? 0
      if (status < ArenaStatus.ARENA_STATUS_START || status > ArenaStatus.ARENA_STATUS_CHALLENGE)
        return errors.badRequest
      // Giving up leads to END, from which the reward for the wins so far can still be collected.
      setArena(player, { status: ArenaStatus.ARENA_STATUS_END })
    },
    CReqArenaReward(player) {
      const data = player.state.arena!.base_data
      if (data?.status !== ArenaStatus.ARENA_STATUS_END) return errors.notReached
      // The number of wins has to match a row exactly. Without one the run is still closed, with
      // nothing given.
      const reward = rows('mode', 'ArenaRewardConf').find(each => each.TotalWin === data.win_count)?.Reward
      // The status moves on before the reward is given, so a second request fails the check above.
      setArena(player, { status: ArenaStatus.ARENA_STATUS_REWARD })
      give(player, reward ?? [], ItemChangeReason.ICR_ARENA_REWARD)
    },

    CReqCompetitionSignUp(player, { comp_id }) {
      const conf = row('mode', 'CompetitionConf', 'Id', comp_id)
      if (!conf || !isBetween(player.server.now, conf.StartTime, conf.EndTime)) return errors.notOpen
      if ((conf.LevelReq ?? 0) > player.state.user.level) return errors.levelTooLow
      // Signing up again keeps the decks and tickets of the record that is there and only sends it
      // once more.
      const data = (player.state.competition ??= new gamedef.CompetitionData({ id: comp_id, battle_ticket: 5 }))
      player.tell(cmsg.CNotifyUpdateCompetitionData, { data: [data] })
    },
    CReqCompetitionEditDeck(player, request) {
      const { comp_id, src_hero_id, deck } = request
      const data = player.state.competition
      if (data?.id !== comp_id || !deck) return errors.badRequest
      if (!deck.hero_id || !isDeck(player, deck.hero_id, deck.cards)) return errors.badDeck
      // As on the ladder, a hero has one deck, and the deck of src_hero_id makes way for the new
      // one.
      const others = data.used_decks.filter(each => each.hero_id !== deck.hero_id && each.hero_id !== src_hero_id)
      data.used_decks = [...others, deck]
      return { comp_id, src_hero_id, deck }
    },

    CReqRankList(player, { ranking_list_type, ladder_type, param1 }) {
      const next_update_time = player.server.now + 300
      // Stays undefined when no season of this ladder type is running, and the list is sent all
      // the same.
      const season_id = running(player.server.now).find(each => each.LadderType === ladder_type)?.SeasonId
      return {
        ranking_list_type,
        ladder_type,
        param1,
        rank_datas: rank(player),
        is_finish: true,
        next_update_time,
        season_id,
      }
    },
    CReqUserRank(player, { user_id, ranking_type, ladder_type, param1 }) {
      if (!(ranking_type in RankingListType)) return errors.badRequest
      // The place comes from the same ranking as the list, so both agree. For somebody who is not
      // in it data is undefined.
      const data = rank(player).find(each => each.user_id === user_id)
      return { user_id, ranking_type, ladder_type, param1, data }
    },
  },
}

/*
 * Keeps one player's run in the 1v1 arena as a small state machine: a ticket opens it, a hero and
 * then cards are picked from random offers, battles add wins and losses, and the ended run is paid
 * out by its wins. The request handlers check the stored status before they act, and played moves
 * the run on after a battle. Progress within a run is written through change, which also tells the
 * client, while the current offers lie beside it in the same arena record.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { stopSearch } from '#server/features/match/searches'
import { advance } from '#server/features/quests'
import { firstItemOfType, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    arena: cmsg.CNotifyUserData.ArenaData | null
  }
}

const { GAT1v1 } = gameconf.GameArenaType
const { GRTDraw } = gameconf.GameResultType
const { HERO, BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType
/**
 * The order of these values matters: join and giveUp compare them by size, so a run blocks a new
 * one from above ARENA_STATUS_NONE until it reaches ARENA_STATUS_REWARD.
 */
const {
  ARENA_STATUS_NONE,
  ARENA_STATUS_START,
  ARENA_STATUS_SEL_HERO,
  ARENA_STATUS_SEL_BUILD_CARD,
  ARENA_STATUS_CHALLENGE,
  ARENA_STATUS_END,
  ARENA_STATUS_REWARD,
} = gamedef.ArenaStatus
const offersEach = 3
const maxLosses = 3

/**
 * Undefined when the table has no row for this arena: join then refuses, while later steps fall
 * back to 8 cards and 12 wins.
 */
const conf = () => row('mode', 'ArenaConf', 'ArenaType', GAT1v1)

/**
 * Merges into the existing object and sends all of it, so an array such as build_cards must be
 * passed complete, not just its new element.
 */
function change(player: Player, data: Partial<gamedef.ArenaBaseData>): void {
  const { arena } = player.state
  Object.assign(arena!.base_data!, data)
  player.tell(cmsg.CNotifyUpdateArenaData, { arena_base_data: arena!.base_data })
}

/**
 * Leaves out the heroes of the last offer, so a refresh shows different ones. That offer is not
 * cleared when a run ends, so the next run's first offer avoids it too.
 */
function offerHeroes(player: Player): void {
  const before = player.state.arena!.wait_select_hero?.hero_ids ?? []
  const heroes = rows('heroes', 'HeroCardConf').filter(
    each => !each.HideInBook && !each.NotAvailable && !before.includes(each.Id),
  )
  const hero_ids = player.server.random.some(heroes, offersEach).map(each => each.Id)
  player.state.arena!.wait_select_hero = new gamedef.ArenaWaitSelHero({ hero_ids })
  player.tell(cmsg.CNotifyArenaSelectData, { arena_type: GAT1v1, select_type: HERO, datas: hero_ids })
}

/**
 * Reads hero and build_cards from the run, so the latest pick must be stored with change before.
 * Cards offered but passed over may come again; a card bound to a hero is offered to that hero
 * alone.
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
  const card_ids = player.server.random.some(cards, offersEach).map(each => each.Id)
  arena.wait_select_build_card = new gamedef.ArenaWaitSelBuildCard({ card_ids })
  player.tell(cmsg.CNotifyArenaSelectData, { arena_type: GAT1v1, select_type: BUILD_CARD, datas: card_ids })
}

/** Its battles need it. */
const levelToJoin = () => rows('mode', 'ModeConf').find(each => each.ArenaType === GAT1v1)?.LevelReq ?? 0

function join(player: Player): number {
  if (player.state.user.level < levelToJoin()) return errors.levelTooLow
  const { status = ARENA_STATUS_NONE } = player.state.arena!.base_data ?? {}
  if (status > ARENA_STATUS_NONE && status < ARENA_STATUS_REWARD) return errors.badRequest
  // Taken after the level and status checks, so a player refused there keeps his ticket.
  const error = conf() ? take(player, [conf()!.SignUpItem]) : errors.notOpen
  if (error) return error
  player.state.arena!.base_data = new gamedef.ArenaBaseData({ arena_type: GAT1v1 })
  change(player, { status: ARENA_STATUS_SEL_HERO })
  offerHeroes(player)
  return 0
}

function pick(player: Player, { id, select_type }: cmsg.CReqArenaSelect): number {
  const arena = player.state.arena!
  const { status, build_cards = [] } = arena.base_data ?? {}
  if (select_type === HERO && status === ARENA_STATUS_SEL_HERO) {
    if (!arena.wait_select_hero?.hero_ids.includes(id)) return errors.badRequest
    change(player, { hero: id, status: ARENA_STATUS_SEL_BUILD_CARD })
    offerCards(player)
    return 0
  }
  if (select_type !== BUILD_CARD || status !== ARENA_STATUS_SEL_BUILD_CARD) return errors.badRequest
  if (!arena.wait_select_build_card?.card_ids.includes(id)) return errors.badRequest
  // The new card is not in the list yet, hence the + 1: with 8 needed and 7 held, 7 + 1 >= 8 ends
  // the picking and opens the battles.
  const isFull = build_cards.length + 1 >= (conf()?.BuildCardCount ?? 8)
  change(player, {
    build_cards: [...build_cards, id],
    status: isFull ? ARENA_STATUS_CHALLENGE : ARENA_STATUS_SEL_BUILD_CARD,
  })
  if (!isFull) offerCards(player)
  return 0
}

function refresh(player: Player): number {
  if (player.state.arena!.base_data?.status !== ARENA_STATUS_SEL_HERO) return errors.badRequest
  const stone = firstItemOfType(gameconf.ItemType.ITArenaHeroRefresh)
  const error = take(player, [{ Id: stone?.Id ?? 0, Count: 1 }])
  if (!error) offerHeroes(player)
  return error
}

function giveUp(player: Player): number {
  const status = player.state.arena!.base_data?.status ?? ARENA_STATUS_NONE
  if (status < ARENA_STATUS_START || status > ARENA_STATUS_CHALLENGE) return errors.badRequest
  // No battle may go on, or come, that counts for no run or for the next one.
  if (modeOf(player.mode_id)?.ArenaType) {
    // A running battle refuses the request before anything changes; a mere search is stopped
    // first, and then the run ends.
    if (player.isBusy) return errors.isPlaying
    stopSearch(player, cmsg.LeaveMatchReason.LeaveMatchReasonActive)
  }
  change(player, { status: ARENA_STATUS_END })
  return 0
}

function claim(player: Player): number {
  const data = player.state.arena!.base_data
  if (data?.status !== ARENA_STATUS_END) return errors.notReached
  const reward = rows('mode', 'ArenaRewardConf').find(each => each.TotalWin === data.win_count)?.Reward
  // The status changes before the items are given, so a second claim fails the check above. A win
  // count without a row in the table pays nothing but still closes the run.
  change(player, { status: ARENA_STATUS_REWARD })
  give(player, reward ?? [], gamedef.ItemChangeReason.ICR_ARENA_REWARD)
  return 0
}

/** Runs with a hero and cards out of offered picks, up to three losses. */
export default {
  state: () => ({ arena: null }),
  prepare({ state }) {
    // Fills in a record only where none exists, so a stored run is kept. The handlers above rely
    // on it when they assert that arena is not null.
    state.arena ??= new cmsg.CNotifyUserData.ArenaData({ base_data: { arena_type: GAT1v1 } })
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTArena],
    arena_data: state.arena ? [state.arena] : [],
  }),
  played(player, { mode, isWon, result }) {
    const data = player.state.arena?.base_data
    if (!mode.ArenaType || data?.status !== ARENA_STATUS_CHALLENGE || result.result === GRTDraw) return
    const win_count = data.win_count + (isWon ? 1 : 0)
    const lose_count = data.lose_count + (isWon ? 0 : 1)
    // With 2 losses, another one gives 3 >= 3 and ends the run; reaching the highest number of
    // wins ends it as well.
    const isOver = lose_count >= maxLosses || win_count >= (conf()?.MaxWin ?? 12)
    change(player, { win_count, lose_count, status: isOver ? ARENA_STATUS_END : ARENA_STATUS_CHALLENGE })
    if (isWon) advance(player, gameconf.QuestConditionType.QCTArenaWinCount)
  },
  requests: {
    CReqArenaJoin: join,
    CReqArenaSelect: pick,
    CReqArenaRefreshHeroList: refresh,
    CReqArenaGiveUp: giveUp,
    CReqArenaReward: claim,
  },
  commands: {
    arena: {
      usage: '[wins] [losses]',
      help: 'enters the arena with any deck, and so many wins and losses; the third loss ends it',
      // Needs no ticket and overwrites whatever run there is. Text that is no number counts as 0,
      // so "arena 2" gives two wins, no losses and a run ready for battle.
      run(player, [wins = '0', losses = '0']) {
        const { random } = player.server
        const heroes = rows('cards', 'DeckRecommend')
        const { HeroId, CardIds } = random.anyOf(heroes)
        const lose_count = Math.min(maxLosses, Number(losses) || 0)
        change(player, {
          hero: HeroId,
          build_cards: CardIds,
          win_count: Math.min(conf()?.MaxWin ?? 12, Number(wins) || 0),
          lose_count,
          status: lose_count < maxLosses ? ARENA_STATUS_CHALLENGE : ARENA_STATUS_END,
        })
      },
    },
  },
} satisfies Feature

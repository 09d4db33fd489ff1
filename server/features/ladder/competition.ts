import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { PlayerState } from '#server/accounts/Account'
import { inDays, isBetween, thisMonth, today } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { deckFault, remainingDecks } from '#server/features/decks'
import { placeInTournament } from '#server/features/ranking/rankings'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { row } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    competition: gamedef.CompetitionData | null
    /** The months in which the player fought in the tournament. */
    rounds: Round[]
    /** When the last battle was won, on a server that knew no months yet. */
    competitionWonAt?: number
  }
}

interface Round {
  /** Its first second. */
  month: number
  wins: number
  /** When the last battle was won; of two with equal wins the earlier one stands higher. */
  wonAt: number
  /** The mail with the prize was sent. */
  isPaid?: boolean
}

const battlesPerDay = 5

function tell(player: Player, own: gamedef.CompetitionData): void {
  player.tell(cmsg.CNotifyUpdateCompetitionData, { data: [own] })
}

function signUp(player: Player, { comp_id }: cmsg.CReqCompetitionSignUp): number {
  const { state, server } = player
  const conf = row('mode', 'CompetitionConf', 'Id', comp_id)
  if (!conf || !isBetween(server.now, conf.StartTime, conf.EndTime)) return errors.notOpen
  if ((conf.LevelReq ?? 0) > state.user.level) return errors.levelTooLow
  if (state.competition?.id !== comp_id) {
    state.competition = new gamedef.CompetitionData({ id: comp_id, battle_ticket: battlesPerDay })
  }
  tell(player, state.competition)
  return 0
}

function editDeck(player: Player, { comp_id, src_hero_id, deck }: cmsg.CReqCompetitionEditDeck) {
  const own = player.state.competition
  if (own?.id !== comp_id || !deck) return errors.badRequest
  const fault = deck.hero_id ? deckFault(player, deck.hero_id, deck.cards) : errors.badDeck
  if (fault) return fault
  const at = own.used_decks.findIndex(each => each.hero_id === (src_hero_id || deck.hero_id))
  const isTaken = own.used_decks.some((each, i) => i !== at && each.hero_id === deck.hero_id)
  if (isTaken) return errors.badDeck
  const isFull = own.used_decks.length >= (row('mode', 'CompetitionConf', 'Id', comp_id)?.DeckCount ?? 0)
  if (at < 0 && isFull) return errors.noMoreDecks
  own.used_decks = at < 0 ? [...own.used_decks, deck] : own.used_decks.with(at, deck)
  return { comp_id, src_hero_id, deck }
}

function roundAt(now: number, { rounds }: PlayerState): Round {
  const month = thisMonth(now)
  let round = rounds.find(each => each.month === month)
  if (!round) rounds.push((round = { month, wins: 0, wonAt: 0 }))
  return round
}

/** The account may come from a server in another time zone, or from one that knew no months yet. */
function takeOver(state: PlayerState): void {
  for (const each of state.rounds) each.month = thisMonth(inDays(each.month, 2))
  const { competition, competitionWonAt: wonAt, rounds } = state
  // All victories together count for the month of the last one.
  if (competition && wonAt && !rounds.length)
    Object.assign(roundAt(wonAt, state), { wins: competition.win_count, wonAt })
  delete state.competitionWonAt
}

/** A mail tells how far the player came in a month that is over, and brings the prize. */
function pay(player: Player, { id }: gamedef.CompetitionData, round: Round): void {
  const conf = row('mode', 'CompetitionConf', 'Id', id)
  if (!conf) return
  round.isPaid = true
  const place = placeInTournament(player, round.month)
  const prizes = (conf.PrizeIds ?? []).flatMap(each => row('mode', 'CompetitionPrize', 'Id', each) ?? [])
  const prize = prizes.find(({ LowestRank }) => !LowestRank || (place && place <= LowestRank))
  const date = new Date(round.month * 1000)
  const standing = place ? `获胜${round.wins}场，排行第${place}名` : '未能获胜'
  const content = [
    `“${conf.Name}”${date.getFullYear()}年${date.getMonth() + 1}月的比赛已经结束，您${standing}。`,
    ...(prize ? [`${prize.RankDesc}的奖励随信附上。`] : []),
    '新一轮比赛已经开始，期待您的表现！',
  ].join('\n')
  sendMail(player, { subject: '赛事奖励', content, items: prize?.PrizeItem ? [prize.PrizeItem] : [] })
}

/** The tournament: a few battles a day with decks of their own, and each month a new ranking by wins. */
export default {
  start(server) {
    for (const { user_id, state } of server.store.accounts) {
      server.guard(`the tournament of ${user_id}`, () => takeOver(state))
    }
  },
  state: () => ({ competition: null, rounds: [] }),
  dailyReset(player) {
    const { competition: own, rounds } = player.state
    if (!own) return
    const month = thisMonth(player.server.now)
    for (const each of rounds) if (each.month < month && !each.isPaid) pay(player, own, each)
    own.win_count = rounds.find(each => each.month === month)?.wins ?? 0
    own.battle_ticket = battlesPerDay
    tell(player, own)
  },
  lost(player) {
    const own = player.state.competition
    const used_decks = own && remainingDecks(player, own.used_decks)
    if (!used_decks) return
    own.used_decks = used_decks
    tell(player, own)
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTCompetition],
    competition_data: state.competition ? [state.competition] : [],
  }),
  played(player, { mode, isWon, result, startTime }) {
    const own = player.state.competition
    const isCompetition = mode.ModeGameType === gameconf.ModeGameType.MGTCompetition
    if (!own || !isCompetition || result.result === gameconf.GameResultType.GRTDraw) return
    // A battle that midnight overtakes was one of the last day's.
    if (startTime >= today(player.server.now)) own.battle_ticket = Math.max(0, own.battle_ticket - 1)
    const round = roundAt(player.server.now, player.state)
    if (isWon) Object.assign(round, { wins: round.wins + 1, wonAt: player.server.now })
    own.win_count = round.wins
    tell(player, own)
  },
  noticesFirst: ['CReqCompetitionSignUp'],
  requests: { CReqCompetitionSignUp: signUp, CReqCompetitionEditDeck: editDeck },
} satisfies Feature

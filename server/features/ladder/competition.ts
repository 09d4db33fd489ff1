import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { isBetween } from '#server/dates'
import type { Feature } from '#server/Feature'
import { deckFault, remainingDecks } from '#server/features/decks'
import { errors } from '#server/lines/errors'
import { row } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    competition: gamedef.CompetitionData | null
    /** When the last battle of the tournament was won; of two with equal wins the earlier one stands higher. */
    competitionWonAt: number
  }
}

/** Battles of a day. */
const tickets = 5

function tell(player: Player, own: gamedef.CompetitionData): void {
  player.tell(cmsg.CNotifyUpdateCompetitionData, { data: [own] })
}

function signUp(player: Player, { comp_id }: cmsg.CReqCompetitionSignUp): number {
  const { state, server } = player
  const conf = row('mode', 'CompetitionConf', 'Id', comp_id)
  if (!conf || !isBetween(server.now, conf.StartTime, conf.EndTime)) return errors.notOpen
  if ((conf.LevelReq ?? 0) > state.user.level) return errors.levelTooLow
  if (state.competition?.id !== comp_id) {
    state.competition = new gamedef.CompetitionData({ id: comp_id, battle_ticket: tickets })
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

/** The tournament: a few battles a day with decks of their own, and a ranking by wins. */
export default {
  state: () => ({ competition: null, competitionWonAt: 0 }),
  renew(player) {
    const own = player.state.competition
    if (!own) return
    own.battle_ticket = tickets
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
  played(player, { mode, isWon, result }) {
    const own = player.state.competition
    const isCompetition = mode.ModeGameType === gameconf.ModeGameType.MGTCompetition
    if (!own || !isCompetition || result.result === gameconf.GameResultType.GRTDraw) return
    own.battle_ticket = Math.max(0, own.battle_ticket - 1)
    if (isWon) {
      own.win_count++
      player.state.competitionWonAt = player.server.now
    }
    tell(player, own)
  },
  noticesFirst: ['CReqCompetitionSignUp'],
  requests: { CReqCompetitionSignUp: signUp, CReqCompetitionEditDeck: editDeck },
} satisfies Feature

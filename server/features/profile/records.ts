/*
 * Keeps what a player has played in three forms: totals by rule, a list of the latest battles, and
 * who took part in them. played counts the result, and revealed adds the list entry and the
 * details. The details can be read by others too, as detailsOf searches all accounts and then the
 * made-up battles of residents. For a series, seriesOf first corrects the games that somebody no
 * longer played himself, and both the entry and the details use its result.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import type { Player } from '#server/Player'
import { pastBattle } from '#server/people/residents/pastBattles'
import { row } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    /**
     * Counted up in place by countResult, whereas the two below are read-only and replaced as a
     * whole with each battle.
     */
    results: gamedef.GameResultData
    records: readonly Readonly<gamedef.UserGameRecord>[]
    /** Who took part in the latest of them, by the battle's number. */
    recordDetails: Readonly<Record<string, Readonly<cmsg.CRespGameRecordDetailInfo.Record>>>
  }
}

const { GRTWin, GRTLose } = gameconf.GameResultType
const { Record: Details, SeriesBattle, SeriesUser } = cmsg.CRespGameRecordDetailInfo
/**
 * More entries than details are kept, so for an older entry the details may only be found with
 * another player, if at all.
 */
const recordsKept = 100
const detailsKept = 50

type RuleRecords = gamedef.GameResultData['rule_record']

/**
 * Creates the record of a rule at its first battle. A result that is neither won nor lost raises
 * only the total, so wins and losses may add up to less than it.
 */
export function countResult(records: RuleRecords, rule: number, result: gameconf.GameResultType): void {
  const counted = (records[rule] ??= new gamedef.GameResultData.RuleRecord())
  counted.total_count++
  if (result === GRTWin) counted.win_count++
  if (result === GRTLose) counted.lose_count++
}

/** Whoever ran away from a series has no part in what the computer won in his seat from then on. */
function seriesOf({ series, escaped }: Played) {
  return series.map((game, i) => {
    // escaped gives the index of the first game that somebody missed. With 1 in a series of three,
    // game 0 stays as played and games 1 and 2 count as lost. Who isn't in the map gets the length
    // of the series, which no index reaches.
    const hasLeft = (user_id: number) => i >= (escaped.get(user_id) ?? series.length)
    const user_data = game.user_data.map(user =>
      hasLeft(user.user_id) ? new SeriesUser({ ...user, is_escaped: true, result: GRTLose, game_title: [] }) : user,
    )
    // A game won in the seat of somebody who had left has no winner, written as 0.
    return new SeriesBattle({ ...game, user_data, win_user_id: hasLeft(game.win_user_id) ? 0 : game.win_user_id })
  })
}

/** What the player fought with. A series has something else in each game. */
function lineup({ id }: Player, battle: Played): Partial<gamedef.UserGameRecord> {
  const { result, roles } = battle
  // Empty for a battle that is no series, and then the single lineup below is used.
  const games = seriesOf(battle).flatMap(({ user_data }) => user_data.filter(each => each.user_id === id))
  if (games.length) return { b1v1_record: games.map(game => new gamedef.BON1v1BattleRecord(game)) }
  const role = roles.find(each => each.user_id === id)
  const { hero_id, game_title } = result
  const hero_force = row('heroes', 'HeroCardConf', 'Id', hero_id)?.Force
  return { hero_id, game_title, hero_force, skin_id: role?.skin_id, build_cards: [...(role?.deck ?? [])] }
}

function record(player: Player, battle: Played): void {
  const { state, server } = player
  const { mode, result, roles, game_id, startTime, isEscaped } = battle
  const entry = new gamedef.UserGameRecord({
    ...lineup(player, battle),
    game_id,
    mode_id: mode.ModeId,
    game_start_time: startTime,
    game_end_time: server.now,
    figure: roles.find(each => each.user_id === player.id)?.figure,
    result: result.result,
    is_escape: isEscaped,
    is_mvp: result.is_mvp,
  })
  // Appends and keeps the last 100, so the oldest falls out first. The client is told only the new
  // entry.
  state.records = [...state.records, entry].slice(-recordsKept)
  player.tell(cmsg.CNotifyUpdateGameRecord, { game_records: [entry] })
}

/** Keeps who took part, for as many battles as the player may want to look at. */
function keepDetails({ state, server }: Player, battle: Played): void {
  const { mode, game_id, contestants, results, roles, escaped } = battle
  const user_detail = roles.map(({ seat, hero, skin_id, force, deck, figure, firstFigure, isBoss }) => {
    // Seats count from 1, the array from 0. A seat without a contestant leaves these fields
    // undefined.
    const { nickname, gender, avatar_data, user_id } = contestants[seat - 1]?.user ?? {}
    const { result, is_mvp, game_title } = results.find(each => each.seat_id === seat) ?? {}
    const user = { user_id, nickname, gender, avatar_data, result, is_mvp, game_title }
    const lineup = { hero_id: hero, skin_id, hero_force: force, build_cards: [...deck] }
    // Somebody without an id can't be looked up and doesn't count as escaped.
    const is_escape = user_id !== undefined && escaped.has(user_id)
    return { ...user, ...lineup, figure, ori_figure: firstFigure, is_boss: isBoss, is_escape }
  })
  const details = new Details({
    mode_id: mode.ModeId,
    game_end_time: server.now,
    user_detail,
    bon1v1_record: seriesOf(battle),
  })
  // 1 - 50 is -49: the last 49 stay, and with the new one there are 50.
  const kept = Object.entries(state.recordDetails).slice(1 - detailsKept)
  state.recordDetails = Object.fromEntries([...kept, [String(game_id), details]])
}

/** The player's own, somebody else's whose profile he reads, or one of somebody whom the server plays. */
function detailsOf({ state, server }: Player, game_id: bigint): cmsg.CRespGameRecordDetailInfo.Record | undefined {
  const key = String(game_id)
  // The player's own copy comes first and saves the search through all accounts.
  if (state.recordDetails[key]) return state.recordDetails[key]
  for (const other of server.store.accounts) {
    const found = other.state.recordDetails[key]
    if (found) return found
  }
  // Made up anew from the number and the present time; undefined here becomes errors.noRecord in
  // the request.
  return pastBattle(game_id, server.now)
}

/** What was played: how often, and the latest battles one by one. */
export default {
  state: () => ({ results: new gamedef.GameResultData(), records: [], recordDetails: {} }),
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTGameResultData],
    game_result_data: state.results,
  }),
  // Touches the totals only, and tells the player all of them rather than the change.
  played(player, battle) {
    countResult(player.state.results.rule_record, battle.mode.RuleType, battle.result.result)
    player.tell(cmsg.CNotifyUpdateUserGameResultData, { game_result_data: player.state.results })
  },
  // Both read server.now, so the entry and its details get their end time here and not from the
  // battle.
  revealed(player, battle) {
    record(player, battle)
    keepDetails(player, battle)
  },
  requests: {
    // At most 100 entries, the latest one last.
    CReqUserGameRecord: ({ state }) => ({ game_records: state.records }),
    CReqGameRecordDetailInfo(player, { game_id }) {
      const found = detailsOf(player, game_id)
      return found ? { record: found } : errors.noRecord
    },
  },
} satisfies Feature

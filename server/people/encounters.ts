import { gamedef } from '#schema/messages'
import type { Player } from '#server/Player'

/** So many people whom somebody met last he does not meet again at once. */
const latelyMet = 10

/** The battles that a player remembers with somebody, from that one's side. */
export function battlesWith({ state }: Player, user_id: number): gamedef.UserGameRecord[] {
  return state.records.flatMap(record => {
    const { user_detail = [], bon1v1_record = [] } = state.recordDetails[String(record.game_id)] ?? {}
    const seat = user_detail.find(each => each.user_id === user_id)
    if (!seat) return []
    const games = bon1v1_record.flatMap(({ user_data }) => user_data.filter(each => each.user_id === user_id))
    const b1v1_record = games.map(game => new gamedef.BON1v1BattleRecord(game))
    return new gamedef.UserGameRecord({ ...record, ...seat, b1v1_record })
  })
}

export const metLately = (player?: Player): number[] =>
  Object.values(player?.state.recordDetails ?? {})
    .flatMap(({ user_detail }) => user_detail.map(each => each.user_id))
    .filter(each => each !== player?.id)
    .slice(-latelyMet)

import { FunctionId } from '#common/GameEnum'
import type { Player } from '#server/accounts/Player'
import { row } from '#server/tables'
import { isPassing } from './passing'
import type { RequestName } from './router'

/** The level at which players find a feature or an entry in the lobby. */
export const openingLevel = (id: number): number => row('user', 'LevelFunctionOpen', 'BtnId', id)?.LevelOpen ?? 0

export const isOpen = ({ state }: Player, id: FunctionId): boolean => state.user.level >= openingLevel(id)

/** To which part of the game requests belong, by how their names begin. */
const parts: readonly [beginning: string, FunctionId][] = [
  ['CReqBattlePass', FunctionId.ADVENTURE_PASS],
  ['CReqCompetition', FunctionId.SAISHI],
  ['CReqGuildCreate', FunctionId.GUILD_HALL],
  ['CReqGuildJoinApply', FunctionId.GUILD_HALL],
  ['CReqQuickJoinGuild', FunctionId.GUILD_HALL],
  ['CReqHeroSpirit', FunctionId.ADVENTURE],
  ['CReqOGExpel', FunctionId.ADVENTURE],
  ['CReqLadder', FunctionId.LADDER],
  ['CReqRecruit', FunctionId.RECRUITMENT],
  ['CReqSignIn', FunctionId.SIGN_IN],
  ['CReqWorkshop', FunctionId.WORKSHOP],
]

/** Whether the player has not come as far as to the part of the game where this is asked. Everybody may look. */
export function isTooEarly(player: Player, name: RequestName): boolean {
  const part = parts.find(([beginning]) => name.startsWith(beginning))
  return !!part && !isPassing(name) && !isOpen(player, part[1])
}

import { FunctionId } from '#common/GameEnum'
import type { Player } from '#server/Player'
import { isUnlocked } from '#server/unlocks'
import type { RequestName } from './router'
import { isTransient } from './transient'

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
export function isLocked(player: Player, name: RequestName): boolean {
  const part = parts.find(([beginning]) => name.startsWith(beginning))
  return !!part && !isTransient(name) && !isUnlocked(player, part[1])
}

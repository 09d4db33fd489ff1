import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Session } from '#server/connections/Session'
import { computerPicks, picksOf } from '#server/contests/picks'
import { playContest, toLobby } from '#server/contests/playContest'
import type { Terms } from '#server/contests/runningBattles'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { nowOf, tableInfo } from '#server/people/people'
import { rows } from '#server/tables'
import { type Member, playersOf } from './Party'

const { JOIN_TABLE_TYPE_MATCH } = gamedef.JoinTableType
const { USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
/** For the screen that shows everybody. */
const usualVersusMs = 3000
const bossGroup = 1

/** The boss of a battle against one. */
export function bossesOf(server: GameServer, { RuleType }: ModeConfRow): number[] {
  if (RuleType !== gameconf.GameRuleType.GRTFactionBattle) return []
  const bosses = rows('mode', 'FactionBattleConf')[0]?.Boss.filter(each => each.GroupId === bossGroup) ?? []
  return bosses.length ? [server.random.anyOf(bosses).HeroId] : []
}

/** The mode that the lobby lists for a matched one: ranks play the 1v1 ladder in modes of their own. */
const listedMode = (mode: ModeConfRow) =>
  rows('mode', 'ModeConf').find(each => each.LadderType && each.LadderType === mode.LadderType && !each.IsHide) ?? mode

/** Those who were matched see each other, and then play. */
export function meet(
  server: GameServer,
  mode: ModeConfRow,
  members: readonly Member[],
  { versusTime = usualVersusMs, ...terms }: Terms & { versusTime?: number } = {},
): void {
  const runWins = ({ player }: Member) => (mode.ArenaType && player?.state.arena?.base_data?.win_count) || 0
  // In the arena only the run counts; a computer has come as far as whoever meets him.
  const farthest = Math.max(...members.map(runWins))
  const infoOf = (member: Member) => {
    const info = tableInfo(nowOf(member), mode.LadderType)
    if (mode.ArenaType) info.win = member.player ? runWins(member) : farthest
    return info
  }
  // Without a number: only then does the result offer one more game.
  const table = {
    mark: cmsg.CNotifyTableInfo.Mark.MATCH,
    join_type: JOIN_TABLE_TYPE_MATCH,
    game_mode: mode.ModeId,
    user_info: members.map((member, i) => ({ seat: i + 1, user_info: infoOf(member) })),
    boss_list: bossesOf(server, mode),
  }
  const contestants = members.map((member, i) => ({
    seat: i + 1,
    user: nowOf(member),
    player: member.player,
    total_win_count: runWins(member),
    ...(member.player ? picksOf(member.player, mode) : computerPicks(server.random, mode, member.user.level)),
  }))
  // Nobody begins anything else while he looks at his opponents.
  for (const player of playersOf(members)) player.turnTo(USER_GAME_STATUS_IN_GAME, mode.ModeId)
  const told = new Map<Player, Session | null>()
  const tell = () => {
    for (const player of playersOf(members)) {
      if (told.get(player) !== player.session) player.show(cmsg.CNotifyTableInfo, table)
      told.set(player, player.session)
    }
  }
  tell()
  const play = () => {
    tell() // who came back since then knows no table
    playContest(server, { mode, table, contestants }, toLobby(listedMode(mode).ModeId, true), terms)
  }
  if (versusTime) server.later(versusTime, play)
  else play()
}

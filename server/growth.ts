/*
 * Adds experience to a player, his privileges or his battle pass, and tells the client the
 * outcome. The total is what counts: levelAt() works the level out anew from it and a table each
 * time, so one gain can pass several levels.
 */
import { cmsg, gamedef } from '#schema/messages'
import { inDays } from './dates'
import type { Player } from './Player'
import { row, rows } from './tables'

const { ItemChangeReason } = gamedef

export function tellUser(player: Player): void {
  player.tell(cmsg.CNotifyUpdateUserBaseInfo, { user_info: player.state.user })
}

/** The highest level whose experience is reached. */
export function levelAt(levels: readonly { Level: number; TotalExp: number }[], exp: number): number {
  // With totals of 0, 100 and 300 for levels 1 to 3, 250 gives level 2. The order of rows does not
  // matter, and if none is reached the level is 1.
  return Math.max(1, ...levels.filter(each => each.TotalExp <= exp).map(each => each.Level))
}

export function addExp(player: Player, change_exp: number, why = ItemChangeReason.ICR_OTHER): void {
  const { user } = player.state
  user.exp += change_exp
  user.level = levelAt(rows('user', 'LevelConf'), user.exp)
  player.tell(cmsg.CNotifyUpdateExp, { why, change_exp, total_exp: user.exp, level: user.level })
}

/** How long a payment keeps the privileges. */
const VIP_DAYS = 30

export function activateVip({ state: { vip, user }, server: { now } }: Player): void {
  vip.active_time ||= now
  vip.first_active_time ||= now
  // Time still left is kept: with 10 days to go the end moves to 40 days from now.
  vip.expire_time = inDays(Math.max(now, vip.expire_time), VIP_DAYS)
  user.is_vip_active = true
}

export function addVipExp(player: Player, exp: number, why: gamedef.VipExpChangeReason): void {
  const { vip, user } = player.state
  vip.exp += exp
  vip.level = levelAt(rows('user', 'VipLevelConf'), vip.exp)
  user.vip_level = vip.level
  player.tell(cmsg.CNotifyUpdateVipLevelInfo, { ...vip, why })
  tellUser(player)
}

/** Tasks bring no more in a week than the season allows. */
export function addBattlePassExp(player: Player, count: number, isFromTask = false): void {
  const { battlePass } = player.state
  const season = row('user', 'BattlePassSeasonConf', 'SeasonId', battlePass.season_id)
  const levels = rows('user', 'BattlePassLevelConf').filter(each => each.GroupId === season?.LevelGroupId)
  const week = battlePass.week_exp?.total_exp ?? 0
  // With a limit of 1000 and 900 earned this week, a task worth 300 brings 100. Past the limit it
  // brings 0, never less, and without a season there is no limit.
  const exp = isFromTask ? Math.min(count, Math.max(0, (season?.WeekMaxExp ?? Infinity) - week)) : count
  battlePass.exp += exp
  battlePass.level = levelAt(levels, battlePass.exp)
  player.tell(cmsg.CNotifyUpdateBattlePassLevelInfo, { level: battlePass.level, exp: battlePass.exp })
  // Other experience does not use up the week's allowance.
  if (!isFromTask) return
  battlePass.week_exp = new gamedef.BattlePass.WeekExp({ total_exp: week + exp })
  const value = { [gamedef.UserCounterType.UCT_BATTLE_PASS_WEEK_EXP]: week + exp }
  player.tell(cmsg.CNotifyUpdateUserCounter, { value })
}

/*
 * Keeps the experience of user, VIP and battle pass, and derives the level of each from it. The
 * functions that add experience share one path: raise the total in the state, look the level up
 * anew with levelAt, tell the player. The tables hold running totals, so experience is not reset
 * at a new level.
 */
import type { BattlePassLevelConfRow } from '#common/tables/rows'
import { cmsg, gamedef } from '#schema/messages'
import { inDays } from '#server/dates'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

const { ItemChangeReason } = gamedef

export function tellUser(player: Player): void {
  player.tell(cmsg.CNotifyUpdateUserBaseInfo, { user_info: player.state.user })
}

/** The highest level whose experience is reached. */
export function levelAt(levels: readonly { Level: number; TotalExp: number }[], exp: number): number {
  // With totals of 0, 100 and 250, an experience of 180 gives level 2. The 1 covers an empty table
  // and totals that are all out of reach.
  return Math.max(1, ...levels.filter(each => each.TotalExp <= exp).map(each => each.Level))
}

export function addExp(player: Player, change_exp: number, why = ItemChangeReason.ICR_OTHER): void {
  const { user } = player.state
  const before = user.level
  user.exp += change_exp
  user.level = levelAt(rows('user', 'LevelConf'), user.exp)
  player.tell(cmsg.CNotifyUpdateExp, { why, change_exp, total_exp: user.exp, level: user.level })
  // The former level goes along because one gain can cross several levels.
  if (user.level > before) player.server.leveledUp(player, before)
}

/** How long a payment keeps the privileges. */
const vipDays = 30

export function activateVip({ state: { vip, user }, server: { now } }: Player): void {
  // Both times are set only once; a renewal leaves them as they are.
  vip.active_time ||= now
  vip.first_active_time ||= now
  // Paying early loses nothing: the new term starts at the old end if that still lies ahead. No
  // message is sent from here, so telling the player is up to the caller.
  vip.expire_time = inDays(Math.max(now, vip.expire_time), vipDays)
  user.is_vip_active = true
}

export function addVipExp(player: Player, exp: number, why: gamedef.VipExpChangeReason): void {
  const { vip, user } = player.state
  vip.exp += exp
  vip.level = levelAt(rows('user', 'VipLevelConf'), vip.exp)
  // The user carries a copy of the VIP level, which is why both messages are needed below.
  user.vip_level = vip.level
  player.tell(cmsg.CNotifyUpdateVipLevelInfo, { ...vip, why })
  tellUser(player)
}

const passSeason = ({ state }: Player) => row('user', 'BattlePassSeasonConf', 'SeasonId', state.battlePass.season_id)

export function passLevels(player: Player): BattlePassLevelConfRow[] {
  const group = passSeason(player)?.LevelGroupId
  return rows('user', 'BattlePassLevelConf').filter(each => each.GroupId === group)
}

/** Whether a whole level of so much experience, or more, would lie behind the last one. */
export function isBehindPass(player: Player, exp: number): boolean {
  const { battlePass } = player.state
  const levels = passLevels(player)
  const [last, former] = [levels.at(-1)?.TotalExp ?? 0, levels.at(-2)?.TotalExp ?? 0]
  // The level can stand higher than the experience alone would give, and then its own total
  // counts. With totals ending in 900 and 1000 and 950 reached, 150 more is a full level behind
  // the last, 149 is not.
  const reached = Math.max(battlePass.exp, levels.find(({ Level }) => Level === battlePass.level)?.TotalExp ?? 0)
  return exp > 0 && reached + exp - last >= last - former
}

/** How much experience tasks may still bring in this week. */
export const passExpLeft = (player: Player): number =>
  Math.max(0, (passSeason(player)?.WeekMaxExp ?? Infinity) - (player.state.battlePass.week_exp?.total_exp ?? 0))

export function addBattlePassExp(player: Player, count: number, isFromTask = false): void {
  const { battlePass } = player.state
  // Added in full: the limit of the week is not applied here, callers ask passExpLeft for it.
  battlePass.exp += count
  battlePass.level = levelAt(passLevels(player), battlePass.exp)
  player.tell(cmsg.CNotifyUpdateBattlePassLevelInfo, { level: battlePass.level, exp: battlePass.exp })
  if (!isFromTask) return
  const total_exp = (battlePass.week_exp?.total_exp ?? 0) + count
  battlePass.week_exp = new gamedef.BattlePass.WeekExp({ total_exp })
  const value = { [gamedef.UserCounterType.UCT_BATTLE_PASS_WEEK_EXP]: total_exp }
  player.tell(cmsg.CNotifyUpdateUserCounter, { value })
}

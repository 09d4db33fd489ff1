import { cmsg, type gamedef } from '#schema/messages'
import type { Player } from '#server/Player'
import { row } from '#server/tables'

type Privilege = 'FreeSpeakerTimes' | 'FreeChangeHandCardTimes' | 'FreeRecruitSpiritTimes'

/** How often a VIP may still do something for nothing today. */
export function freeTimes({ state }: Player, privilege: Privilege, counter: gamedef.UserCounterType): number {
  const { vip, counters } = state
  const times = vip.active_time ? (row('user', 'VipLevelConf', 'Level', vip.level)?.[privilege] ?? 0) : 0
  return Math.max(0, times - (counters[counter] ?? 0))
}

export type Bonus = 'SignInBonus' | 'SkinReturnBonus' | 'BuildCardReturnBonus' | 'HeroReturnBonus'

/** So much of something, and what the privileges add to it. */
export function withBonus({ state: { vip } }: Player, bonus: Bonus, count: number): number {
  const percent = vip.active_time ? (row('user', 'VipLevelConf', 'Level', vip.level)?.[bonus] ?? 0) : 0
  return count + Math.floor((count * percent) / 100)
}

/** Uses one of these times up, if there is one. */
export function takeFreeTime(player: Player, privilege: Privilege, counter: gamedef.UserCounterType): boolean {
  if (!freeTimes(player, privilege, counter)) return false
  const { counters } = player.state
  counters[counter] = (counters[counter] ?? 0) + 1
  player.tell(cmsg.CNotifyUpdateUserCounter, { value: counters })
  return true
}

import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'

export type DayState = 'received' | 'signable' | 'missed' | 'coming'

/** Days are signed in their order, one on each date; dates on which the player was away can be made up for after that. */
export function dayStateOf(day: number): DayState {
  const { signinData } = UserDataMgr
  const { signedCount } = signinData
  if (day <= signedCount) return 'received'
  if (day > signedCount + 1 || !signinData.signData) return 'coming'
  if (signinData.canSigninToday) return 'signable'
  return day <= GameCore.serverDate.getDate() ? 'missed' : 'coming'
}

/*
 * Turns what is known of a player's presence into a text and a colour. The caller brings the
 * words, so lists may name the same state differently, while the colours are the same for all:
 * green for free, red for in a game, grey for the rest.
 */
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import { minuteSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import type { FriendData } from '#features/social/data/FriendData'
import { gamedef } from '#schema/messages'

const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
/**
 * Server times count seconds, while `secondFormat` is handed milliseconds.
 */
const secondMs = 1000

/** What a list calls those who are there, away, busy, or something it does not know. */
export interface StatusWords {
  free: string
  offline: string
  busy: string
  unknown: string
  /** Follows the time since somebody left. */
  ago: string
}

/** What he plays, where that is known. */
export const playedMode = ({ onlineInfo, userInfo }: FriendData) =>
  onlineInfo === USER_GAME_STATUS_IN_GAME ? ModeDataMgr.getModeByid(userInfo.mode_id) : undefined

export function statusOf(entry: FriendData, words: StatusWords): { text: string; color: number } {
  const { onlineInfo, userInfo } = entry
  if (onlineInfo === USER_GAME_STATUS_FREE) return { text: words.free, color: GameStyles.text_green }
  if (onlineInfo === USER_GAME_STATUS_IN_GAME) {
    const mode = playedMode(entry)
    // Where no mode is found the busy word stands alone.
    return { text: mode ? `${words.busy}·${mode.Name}` : words.busy, color: GameStyles.text_red }
  }
  const color = GameStyles.text_gray
  if (onlineInfo !== USER_GAME_STATUS_OFFLINE) return { text: words.unknown, color }
  const left = userInfo.last_offline_time
  const seconds = GameCore.serverTimeStamp - left
  // Without the first check a time of 0 would read as an absence of decades. A time slightly ahead
  // of the clock gives negative seconds and reads as plain offline.
  const isLong = left > 0 && seconds >= minuteSeconds
  return { text: isLong ? DateUtils.secondFormat(seconds * secondMs) + words.ago : words.offline, color }
}

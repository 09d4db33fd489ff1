/*
 * Announces a returning player to everybody if he is an active VIP of a level that asks for it, or
 * stands high on the ladder. The greeting only schedules this, and one player can cause both
 * lines, the VIP one first.
 */
import { gameconf } from '#schema/messages'
import type { Feature } from '#server/Feature'
import { personOf } from '#server/people/people'
import { say } from '#server/say'
import { row } from '#server/tables'
import { placeOnLadder } from './ranking/rankings'

const { ChatChannelType, ChatMsgType, LadderType, RankingListType } = gameconf
const famousPlace = 3
/** Whoever was away for less has not really left. */
const minAbsenceSeconds = 300
/** The scene stands by then. */
const announceDelayMs = 3000

/** Everybody hears when somebody famous comes. */
export default {
  greet(player) {
    const { server, account, state } = player
    if (server.now - account.lastSeen < minAbsenceSeconds) return
    const line = { channel: ChatChannelType.ChatChannelSystem, is_marquee: true }
    // VIP state and ladder place are read when the delay is over, not when he is greeted.
    server.later(announceDelayMs, () => {
      const { is_vip_active, vip_level } = state.user
      if (is_vip_active && row('user', 'VipLevelConf', 'Level', vip_level)?.NtfWhenLogin) {
        say(server, personOf(player), { ...line, msg_type: ChatMsgType.ChatMsgVipUserOnline })
      }
      const rank = placeOnLadder(player, LadderType.LT1V1)
      // Without a place there is nothing to tell; places 1 to 3 are announced, 4 is not.
      if (!rank || rank > famousPlace) return
      const param = { rank, ranking_list_type: RankingListType.RLTLadder }
      say(server, personOf(player), { ...line, msg_type: ChatMsgType.ChatMsgRankUserOnline, param })
    })
  },
} satisfies Feature

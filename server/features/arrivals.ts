import { gameconf } from '#schema/messages'
import type { Feature } from '#server/Feature'
import { personOf } from '#server/people/people'
import { say } from '#server/say'
import { placeOnLadder } from './ranking/rankings'

const { ChatChannelType, ChatMsgType, RankingListType } = gameconf
const FAMOUS_VIP = 8
const FAMOUS_PLACE = 3
/** In seconds. Whoever was away for less has not really left. */
const BREAK = 300
/** The scene stands by then, in milliseconds. */
const ANNOUNCED = 3000

/** Everybody hears when somebody famous comes. */
export default {
  greet(player) {
    const { server, account, state } = player
    if (server.now - account.lastSeen < BREAK) return
    const line = { channel: ChatChannelType.ChatChannelSystem, is_marquee: true }
    server.later(ANNOUNCED, () => {
      if (state.user.is_vip_active && state.user.vip_level >= FAMOUS_VIP) {
        say(server, personOf(player), { ...line, msg_type: ChatMsgType.ChatMsgVipUserOnline })
      }
      const rank = placeOnLadder(player)
      if (!rank || rank > FAMOUS_PLACE) return
      const param = { rank, ranking_list_type: RankingListType.RLTLadder }
      say(server, personOf(player), { ...line, msg_type: ChatMsgType.ChatMsgRankUserOnline, param })
    })
  },
} satisfies Feature

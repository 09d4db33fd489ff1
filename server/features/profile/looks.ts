/*
 * Notices when a player's visible looks change and passes them on to friends, guild, team and
 * room. Nothing has to report a change: tickFor makes one string of all that others can see,
 * compares it with the one in seen and stays silent if they are equal. greet stores the first
 * string.
 */
import { cmsg, gamedef } from '#schema/messages'
import type { Feature } from '#server/Feature'
import { knownAs } from '#server/features/friends'
import { guildOf } from '#server/features/guild/guilds'
import { tellMember } from '#server/features/guild/members'
import { teamOf } from '#server/features/match/teams/Team'
import { roomOf } from '#server/features/rooms/Room'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'

const { FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType

/** As others last saw a player. */
const seen = new WeakMap<Player, string>()

/**
 * Whatever others should see change at once has to be part of this string; a change to anything
 * else goes unnoticed here.
 */
function looksOf({ state: { user, ladders } }: Player): string {
  const { head_item_id, head_border_item_id } = user.avatar_data ?? {}
  const worn = [head_item_id, head_border_item_id, user.title_id, user.game_border_item_id, user.chat_bubble_item_id]
  const reached = ladders.flatMap(({ star, winning_streak }) => [star, winning_streak])
  return [user.nickname, user.level, user.vip_level, user.is_vip_active, ...worn, ...reached].join()
}

/** Friends, guild, team and room see what a player is called and wears, and how far he gets on the ladders. */
function tellLooks(player: Player): void {
  const looks = looksOf(player)
  if (seen.get(player) === looks) return
  seen.set(player, looks)
  const one = personOf(player)
  const datas = [
    { user_id: one.user_id, group_type: FRIEND_GROUP_TYPE_MY_FRIEND, user_base_info: knownAs(player.server, one) },
  ]
  for (const id of Object.keys(player.state.friends)) {
    const friend = player.server.player(Number(id))
    // Skips friends whom the server doesn't find as players and those who don't have this player
    // among their own friends.
    if (friend?.state.friends[player.id] !== FRIEND_GROUP_TYPE_MY_FRIEND) continue
    friend.show(cmsg.CNotifyUpdateFriendUserInfo, { datas })
  }
  const guild = guildOf(player)
  if (guild) tellMember(player.server, guild, player.id)
  teamOf(player)?.tellUser(player)
  roomOf(player)?.tellUser(player)
}

export default {
  // Without this the first tick would find nothing in seen and announce looks that haven't
  // changed.
  greet: player => void seen.set(player, looksOf(player)),
  tickFor: tellLooks,
} satisfies Feature

/*
 * Builds guild invitations and delivers them to one player or, as a chat line, to the whole world
 * channel. All ways share one set of invitation data, made from the guild's current info and the
 * inviter. People whom the server plays get no message; they join after a delay through follow.
 */
import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf } from '#schema/messages'
import { weekNumber } from '#server/dates'
import { errors } from '#server/errors'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { hears, type Person, person, personOf } from '#server/people/people'
import { say } from '#server/say'
import { isUnlocked } from '#server/unlocks'
import { type Guild, guildsOf, infoOf } from './guilds'
import { follow } from './joining'

/** People whom the server plays think an invitation over. */
const answerDelayMs = 4000

/**
 * The guild's fields come after those of the inviter and win where names collide. The score of
 * last week is undefined if the guild has none for that week.
 */
function invitation(guild: Guild, inviter: Person, now: number): cmsg.CNotifyGuildInvite.InviteData {
  const info = infoOf(guild)
  return new cmsg.CNotifyGuildInvite.InviteData({
    ...inviter,
    guild_id: info.guild_id,
    guild_name: info.name,
    guild_level: info.level,
    member_count: info.member_count,
    max_member_count: info.max_member_count,
    last_week_active_score: info.week_activity_score[weekNumber(now) - 1],
  })
}

/** The leader of another guild would like to have the player. */
export function inviteIntoGuild(player: Player): void {
  const { server, state } = player
  if (!isUnlocked(player, FunctionId.GUILD_HALL)) return
  // With guildId 0 this is simply the first guild.
  const other = Object.values(guildsOf(server)).find(each => each.info.guild_id !== state.guildId)
  const leader = other && person(player, other.info.leader_id)
  if (leader) player.tell(cmsg.CNotifyGuildInvite, { invite_data: invitation(other, leader, server.now) })
}

/** A line in the world's chat through which others may join. */
export function advertise(server: GameServer, inviter: Person, guild: Guild): void {
  const invite = invitation(guild, inviter, server.now)
  say(server, inviter, {
    channel: gameconf.ChatChannelType.ChatChannelWorld,
    msg_type: gameconf.ChatMsgType.ChatMsgGuildInvite,
    param: { guild: { ...invite, id: invite.guild_id, level: invite.guild_level, name: invite.guild_name } },
  })
}

export function invite(player: Player, guild: Guild, user_id: number): number {
  const { server } = player
  const other = server.player(user_id)
  if (other) {
    if (!isUnlocked(other, FunctionId.GUILD_HALL)) return errors.levelTooLow
    const invite_data = invitation(guild, personOf(player), server.now)
    // If the other player does not hear the inviter, nothing is sent, yet the result is still 0.
    if (hears(other, player.id)) other.tell(cmsg.CNotifyGuildInvite, { invite_data })
  } else if (person(player, user_id)) {
    server.later(answerDelayMs, () => {
      // Looked up again because the guild may have been disbanded during the delay. follow then
      // checks anew for another guild and a free seat, and its refusal reaches nobody.
      const known = guildsOf(server)[guild.info.guild_id]
      if (known) follow(server, known, user_id)
    })
  } else return errors.noPlayer
  return 0
}

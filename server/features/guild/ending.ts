/*
 * Ends a guild once the wait that began at auto_disband_start_time is over. That one field holds
 * the whole state, and 0 means no threat. The disband command sets it through threaten, which
 * tells the members who are present, and endIfDue compares it with the clock when it is called.
 */
import { hourSeconds } from '#common/time/seconds'
import { cmsg } from '#schema/messages'
import { inDays } from '#server/dates'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import { conf, type Guild, guildOf, membersHere, touch } from './guilds'
import { disband } from './joining'

const endOf = ({ info }: Guild) => inDays(info.auto_disband_start_time, conf()?.AutoDisbandMaxWaitDay ?? 3)

function threaten(server: GameServer, guild: Guild, hours: number): void {
  const left = hours * hourSeconds
  // Works backwards, since the start is stored and not the end. If the wait is 72 hours, a wish
  // for 1 hour puts the start 71 hours before now.
  const auto_disband_start_time = left ? server.now + left - (endOf(guild) - guild.info.auto_disband_start_time) : 0
  touch(server, guild).info.auto_disband_start_time = auto_disband_start_time
  for (const each of membersHere(server, guild)) {
    each.tell(cmsg.CNotifyGuildUpdateAutoDisbandStartTime, { auto_disband_start_time })
  }
}

/** A guild in which too little happens ends after some days. Nothing but a command threatens one yet. */
export function endIfDue(server: GameServer, guild: Guild): void {
  // The test for 0 comes first, because a wait counted from time 0 is long over and would end the
  // guild at once.
  if (guild.info.auto_disband_start_time && server.now >= endOf(guild)) disband(server, guild)
}

export default {
  commands: {
    disband: {
      usage: '<hours>',
      help: 'the guild will be disbanded after so many hours; 0 calls it off',
      run(player, [hours]) {
        const guild = guildOf(player)
        if (!guild) return 'The player has no guild.'
        // A missing argument or one that is not a number becomes 0 and calls the threat off.
        threaten(player.server, guild, Number(hours) || 0)
      },
    },
  },
} satisfies Feature

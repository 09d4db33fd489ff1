/*
 * Shows the guild windows from two sides: a player who still looks for a guild, and one who
 * belongs to one. The first side opens the guild list from the dock and may found a guild there.
 * The second has the server's guild command bring up a join window, goes through it, and then uses
 * the same dock button, which now leads to the player's own guild. Stops for single pages are
 * generated from a table of tab numbers.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Expects a player without a guild: the same dock button leads to myGuildWin once there is one, as
 * in own.
 */
async function looking(player: Player): Promise<void> {
  await lobby(player)
  await player.tap('dock/"公会"')
  await player.sees('guildWin')
}

/** Founds a guild, which the server's people come to know. */
export async function found(player: Player, name: string): Promise<void> {
  // Needs guildWin to be open already, which looking sees to, and leaves the player in myGuildWin.
  // The name comes from the caller.
  await player.tap('guildWin/btnGuildCreate')
  await player.write('guildCreateWin/nameBox', name)
  await player.tap('guildCreateWin/createBtn')
  await player.sees('myGuildWin')
}

async function own(player: Player, game: RunningGame, tab = 1): Promise<void> {
  await lobby(player)
  // The command has to come before the dock button: it brings up guildJoinWin, and tapping its
  // hint comes before myGuildWin can be expected.
  game.server.console('guild')
  await player.tap('guildJoinWin/hint')
  await player.tap('dock/"公会"')
  await player.sees('myGuildWin')
  await player.sees('guildHomeView')
  // Tab 1 is the home view already awaited above, so it needs no tap.
  if (tab > 1) await player.tap(`myGuildWin/pages/tab_${tab}`)
  await painted(player)
}

/**
 * Keys become stop names and values become tab numbers. Each entry yields two stops: guild_shop
 * and guild_shop_phone both call own with tab 4.
 */
const pages = { guild: 1, guild_tasks: 2, guild_members: 3, guild_shop: 4 }

/** Finding a guild, and living in one. */
export const guildStops: Stop[] = [
  {
    name: 'guild_list',
    async visit(player) {
      await looking(player)
      await painted(player)
    },
  },
  {
    name: 'guild_create_phone',
    phone: true,
    async visit(player) {
      await looking(player)
      await player.tap('guildWin/btnGuildCreate')
      await painted(player)
    },
  },
  {
    name: 'guild_founded',
    async visit(player) {
      await looking(player)
      // The last five digits of the millisecond clock keep names of different runs apart:
      // 1700000123456 gives 23456. The digits come round again after 100 seconds.
      await found(player, `星${Date.now() % 100000}`)
      await painted(player)
    },
  },
  {
    name: 'guild_join',
    // Stays at the join window that own taps its way through.
    async visit(player, game) {
      await lobby(player)
      game.server.console('guild')
      await player.sees('guildJoinWin')
      await painted(player)
    },
  },
  ...Object.entries(pages).flatMap(([name, tab]): Stop[] => [
    { name, visit: (player, game) => own(player, game, tab) },
    { name: `${name}_phone`, phone: true, visit: (player, game) => own(player, game, tab) },
  ]),
  {
    name: 'guild_member_menu',
    async visit(player, game) {
      // Tab 3 is the guild_members page, where the member entries are.
      await own(player, game, 3)
      await player.tap('memberNode/guildMemberUserItem')
      await painted(player)
    },
  },
  {
    name: 'guild_news',
    async visit(player, game) {
      await own(player, game)
      await player.tap('guildHomeView/logTabs/tab_1')
      await painted(player)
    },
  },
  {
    name: 'guild_settings_phone',
    phone: true,
    // Founds a guild rather than calling own, so the player who opens the settings is the guild's
    // founder.
    async visit(player) {
      await looking(player)
      await found(player, `星${Date.now() % 100000}`)
      await player.tap('guildHomeView/settingNode')
      await painted(player)
    },
  },
  {
    name: 'guild_rank',
    async visit(player, game) {
      await own(player, game)
      await player.tap('guildHomeView/btnRank')
      await player.sees('guildRankWin')
      await painted(player)
    },
  },
]

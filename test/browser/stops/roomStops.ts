/*
 * Shows rooms that players open for one another: making one, sitting in it, its spectators and
 * settings, searching, and being invited. The player's own room is set up through the create
 * window, which the shared helper leaves unconfirmed so that a stop can show it or go on to the
 * table. Spectators and invitations come from the server's console, so no second player has to be
 * connected.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { grow, lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/** Opens a room of the last mode, where the player sits alone. */
async function room(player: Player, game: RunningGame): Promise<void> {
  await lobby(player)
  // Comes before the mode window is opened, so the player is already grown when he creates the
  // room.
  await grow(player, game)
  await player.tap('modes/activity')
  await player.tap('modeSelectWin/create')
  await player.tap('createTableWin/roomModeItem')
  // The last choice before confirming. The window stays open, which is all that room_create shows.
  await player.tap('createTableWin/watched')
  await painted(player)
}

/** Rooms that players open for each other. */
export const roomStops: Stop[] = [
  { name: 'room_create', visit: room },
  {
    name: 'room',
    async visit(player, game) {
      await room(player, game)
      await player.tap('createTableWin/confirm')
      await player.tap('tableWin/seat2')
      await painted(player)
    },
  },
  {
    name: 'room_spectators',
    async visit(player, game) {
      await room(player, game)
      await player.tap('createTableWin/confirm')
      // The table has to be there before the notices are sent, since they announce spectators
      // entering it.
      await player.sees('tableWin/seat2')
      for (const [i, nickname] of [
        '云中月',
        '长安旧梦',
        '神使0815',
        '北境的冬天很长很长',
        '卷耳',
        '一只猫',
      ].entries()) {
        // The index makes six different people: the third, with i = 2, gets id 9002 and level 17.
        // Only the second is a judge. The names vary in length, so the list shows short and long
        // ones.
        const spectator = { user_id: 9000 + i, nickname, level: 3 + i * 7, is_judge: i === 1, avatar_data: {} }
        // The JSON goes in single quotes because its own are double, which keeps the message
        // together as one argument. Each notice adds one spectator.
        game.server.console(`notice CNotifyTableSpectatorEnter '${JSON.stringify({ spectator })}'`)
      }
      await player.tap('tableWin/spectatorEnterView')
      await painted(player)
    },
  },
  {
    name: 'room_settings',
    async visit(player, game) {
      await room(player, game)
      await player.tap('createTableWin/confirm')
      // The settings belong to the table, so the room has to be confirmed first.
      await player.tap('tableWin/settings')
      await painted(player)
    },
  },
  {
    name: 'room_search',
    // Searching needs no room of one's own, so neither room nor grow is called.
    async visit(player) {
      await lobby(player)
      await player.tap('modes/activity')
      await player.tap('modeSelectWin/find')
      await painted(player)
    },
  },
  {
    name: 'room_invitation',
    async visit(player, game) {
      await lobby(player)
      game.server.console('tableinvite')
      // Stops at the invitation that room_guest_phone accepts.
      await player.sees('tableInviteWin')
      await painted(player)
    },
  },
  {
    name: 'room_guest_phone',
    phone: true,
    async visit(player, game) {
      await lobby(player)
      game.server.console('tableinvite')
      // Accepting leads to somebody else's table, so the create window is never opened on this
      // route.
      await player.tap('tableInviteWin/accept')
      await player.tap('tableWin/spectatorEnterView')
      await painted(player)
    },
  },
]

// From the lobby into a battle, and back.

import type { Player } from '#test/browser/Player'
import { type Check, enterLobby } from './login'

/**
 * The search must have been started already, by the start button or by the one after a battle. The
 * first tap waits for the ready window, so both ways can share this.
 */
async function intoBattle(player: Player): Promise<void> {
  await player.tap('matchReadyWin/ready/confirm')
  await player.sees('matchStartInfoWin')
  await player.reaches('battlescenemultiplayer')
}

export const matches: Record<string, Check> = {
  async 'three taps lead a newcomer from the lobby into a battle'(player) {
    await enterLobby(player)
    await player.tap('modes/match')
    await player.tap('ladderWin/startRow/start')
    await intoBattle(player)
  },
  async 'after a battle one tap looks for the next one'(player, { server }) {
    await enterLobby(player)
    await player.tap('modes/match')
    await player.tap('ladderWin/startRow/start')
    await intoBattle(player)
    // The command ends the running battle, so that its result window comes at once.
    server.console('win')
    await player.tap('gameResult/again')
    await player.reaches('lobbyscene')
    // The ready window has to come by itself: nothing in the ladder window is tapped the second
    // time.
    await player.sees('matchReadyWin')
    await intoBattle(player)
  },
  async 'an invited friend plays along'(player) {
    await enterLobby(player)
    await player.tap('modes/match')
    await player.tap('ladderWin/startArea/team')
    await player.tap('team2V2MatchView/member')
    await player.tap('ladderInviteWin/invite')
    await player.tap('ladderInviteWin/close')
    // The friend's ready sign is awaited before the start, so that the search begins with a full
    // team.
    await player.sees('team2V2MatchView/member/ready')
    await player.tap('ladderWin/startRow/start')
    await intoBattle(player)
  },
}

// From the lobby into a battle, and back.
import { type Check, enterLobby } from './login'

export const matches: Record<string, Check> = {
  // Each tap needs what the one before it opened, so their order is fixed; the battle scene gets
  // up to 30 seconds to come.
  async 'three taps lead a newcomer from the lobby into a battle'(player) {
    await enterLobby(player)
    await player.tap('modes/match')
    await player.tap('ladderWin/startRow/start')
    await player.tap('matchReadyWin/ready/confirm')
    await player.sees('matchStartInfoWin')
    await player.reaches('battlescenemultiplayer', 30_000)
  },
}

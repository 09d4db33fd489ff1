import { enterByPhone, newPhone } from '#test/browser/checks/login'
import { understand } from '#test/browser/visits'
import type { Stop } from './stops'

/** The window in which heroes are chosen in a mode, a while after it has opened. */
const pick = (name: string, mode: number, window: string, phone = false): Stop => ({
  name,
  phone,
  async visit(player, game) {
    await enterByPhone(player, newPhone())
    await player.reaches('lobbyscene')
    game.server.console(`battle ${mode}`)
    await player.sees(window)
    await player.page.waitForTimeout(500)
    await understand(player)
    await player.page.waitForTimeout(3000)
  },
})

/** Heroes are banned and chosen. */
export const pickStops: Stop[] = [
  pick('pick', 3, 'selectHeroWin'),
  pick('pick_phone', 3, 'selectHeroWin', true),
  pick('pick_pairs', 7, 'selectHeroWin2v2'),
  pick('pick_pairs_phone', 7, 'selectHeroWin2v2', true),
  pick('pick_series', 11, 'selectHeroWinBest1v1'),
  pick('pick_turns', 16, 'selectHeroWinBest2v2'),
  pick('pick_turns_phone', 16, 'selectHeroWinBest2v2', true),
]

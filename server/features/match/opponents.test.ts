import { expect, test } from 'vitest'
import { modeOf } from '#server/contests/modes'
import { starsOf } from '#server/ladders/ranks'
import { ladderOf } from '#server/ladders/seasons'
import { personOf } from '#server/people/people'
import { robot } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { equals } from './opponents'

/** The levels at which somebody who plays half an hour each evening has these ranks. */
const usualLevels = { 5: 13, 7: 17, 9: 21, 11: 25, 13: 30 }

test('on every ladder people meet others of about their own level, whatever their rank', async () => {
  const server = await startTestServer({ clock: () => +new Date('2026-12-20T20:00') })
  await TestClient.login(server.port)
  const player = server.game.online[0]!
  for (const mode of [2, 6, 10].map(id => modeOf(id)!)) {
    for (const [rank, level] of Object.entries(usualLevels)) {
      Object.assign(ladderOf(player, mode.LadderType)!, { rank: Number(rank), star: starsOf(Number(rank)) })
      player.state.user.level = level
      const foes = equals(server.game, mode, [personOf(player)]).map(id => robot(id, server.game.now)!)
      const ahead = foes.reduce((sum, foe) => sum + foe.level - level, 0) / foes.length
      expect(Math.abs(ahead), `${mode.Name}, rank ${rank}`).toBeLessThan(5)
    }
  }
  await server.close()
})

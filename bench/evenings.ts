import { rows } from '#server/tables'
import { collectGods, godsOf } from '#test/players/collector'
import { playEvenings } from '#test/players/evenings'

const count = 30

/** What somebody who plays half an hour each day has after each evening: his level, with its experience, and his gods. */
export async function benchEvenings(): Promise<void> {
  const reached: string[] = []
  await playEvenings(count, async (player, evening, client) => {
    await collectGods(client, player)
    const { level } = player.state.user
    const { TotalExp } = rows('user', 'LevelConf').find(({ Level }) => Level === level)!
    reached.push(`${evening}: ${level} (${TotalExp}), ${godsOf(player)} gods`)
  })
  console.log(`level (and its experience) after each evening of half an hour: ${reached.join('; ')}`)
}

import { rows } from '#server/tables'
import { playEvenings } from '#test/players/evenings'

const count = 21

/** On which evening somebody who plays half an hour each day reaches a level, and with how much experience. */
export async function benchEvenings(): Promise<void> {
  const reached: string[] = []
  await playEvenings(count, ({ state: { user } }, evening) => {
    const { TotalExp } = rows('user', 'LevelConf').find(({ Level }) => Level === user.level)!
    reached.push(`${evening}: ${user.level} (${TotalExp})`)
  })
  console.log(`level (and its experience) after each evening of half an hour: ${reached.join(', ')}`)
}

import { expect, test } from 'vitest'
import { FunctionId } from '#common/GameEnum'
import { conditions } from '#server/features/questConditions'
import { levelToDo, levelToUse } from '#server/inventory/reach'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { unlockLevel } from '#server/unlocks'
import { collectGods, godsOf } from '#test/players/collector'
import { playEvenings } from '#test/players/evenings'

/** The god for whom the points of seven days are gathered. */
const greatPrize = 235

/** Draws for gold bring these by chance, and say so. */
const drawn = new Set(rows('cards', 'DrawConfig')[3]!.IdList)

/** What is asked of the player, written to him or in his bag, and has its place where he may not go yet. */
function tooEarly({ state }: Player): string[] {
  const { level } = state.user
  const tasks = Object.keys(state.quests).map(id => row('quest', 'QuestConf', 'QuestId', Number(id))!)
  const letters = Object.values(state.mails).filter(({ items }) => levelToUse(items) > level)
  const things = Object.keys(state.items)
    .map(Number)
    .filter(id => !drawn.has(id) && levelToUse([{ Id: id, Count: 1 }]) > level)
  return [
    ...tasks.filter(task => levelToDo(task, conditions(task.QuestId)) > level).map(({ Name }) => Name),
    ...letters.map(({ subject }) => subject),
    ...things.map(id => row('item', 'ItemConf', 'Id', id)!.Name),
  ]
}

test.each([1, 2])(
  'half an hour each evening wins both gods on day 7 and reaches the adventure in the second week (seed %i)',
  async seed => {
    const days = rows('heroes', 'HeroJourneyGlobalConf')[0]!.QuestIds
    const early: string[] = []
    const levels: number[] = []
    await playEvenings(
      14,
      (player, evening) => {
        const { rewardedQuests, user } = player.state
        levels.push(user.level)
        early.push(...tooEarly(player).map(what => `evening ${evening}: ${what}`))
        if (evening === 6) expect(greatPrize in rewardedQuests).toBe(false)
        if (evening === 7) expect([greatPrize, ...days].filter(id => !(id in rewardedQuests))).toEqual([])
      },
      seed,
    )
    expect(early).toEqual([])
    const arrival = levels.findIndex(level => level >= unlockLevel(FunctionId.ADVENTURE)) + 1
    expect(arrival).toBeGreaterThan(7)
    // Every evening on the way brings a level.
    expect(levels.slice(0, arrival)).toEqual([...new Set(levels.slice(0, arrival))])
  },
  240_000,
)

test('there are gods to play with from the first evening on, and after two weeks many are left to collect', async () => {
  const gods: number[] = []
  await playEvenings(14, async (player, _, client) => {
    await collectGods(client, player)
    gods.push(godsOf(player))
  })
  expect(gods[0]).toBeGreaterThanOrEqual(8)
  expect(gods[0]).toBeLessThanOrEqual(12)
  expect(gods[13]).toBeLessThanOrEqual(32)
}, 240_000)

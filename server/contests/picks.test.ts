/*
 * Checks the table of recommended decks against the heroes and cards that it refers to.
 */
import { expect, test } from 'vitest'
import { row, rows } from '#server/tables'

test('a god can use every card of the decks that were composed for him', () => {
  const useless = rows('cards', 'DeckRecommend').flatMap(({ HeroId, Name, CardIds }) => {
    const { DefaultStats = [] } = row('heroes', 'HeroCardConf', 'Id', HeroId)!
    const has = (stat: number) => DefaultStats.find(({ Stat = 0 }) => Stat === stat)?.Value ?? 0
    return CardIds.flatMap(id => {
      const { ExclusiveHeroId, TemplateId } = row('cards', 'BuildCardConf', 'Id', id)!
      const { StatReq = [] } = row('cards', 'CardTemplate', 'Id', TemplateId)!
      const isHis = !ExclusiveHeroId || ExclusiveHeroId === HeroId
      // A stat that the hero lacks counts as 0, so a card that needs 1 of it is reported, as is
      // one exclusive to another hero.
      return isHis && StatReq.every(({ StatType = 0, Value }) => has(StatType) >= Value) ? [] : `${Name}: ${id}`
    })
  })
  expect(useless).toEqual([])
  // The set drops repeats: eight cards with one pair count as 7 and fail.
  expect(rows('cards', 'DeckRecommend').filter(({ CardIds }) => new Set(CardIds).size !== 8)).toEqual([])
})

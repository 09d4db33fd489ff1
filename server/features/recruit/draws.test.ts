/*
 * Draws many times from three categories and compares how often each kind of thing comes with the
 * percentages in the players' text. Each draw is reduced to a short label, the labels are counted,
 * and the shares are matched by position with the numbers read from the text.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import { Random } from '#server/Random'
import { row } from '#server/tables'
import { drawOne } from './draws'

const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType
const { ITCardHero, ITCardBuild } = gameconf.ItemType
/**
 * With this many draws a share near 50% strays by about 0.16 points, well inside the tolerance of
 * 0.5.
 */
const draws = 100_000

/** The rates that players read, in the order of their lines. */
const told = (text: string) => [...text.matchAll(/：(\d+)%/g)].map(each => Number(each[1]))

/** The line of the rates that a thing belongs to. */
const lines: Record<string, readonly string[]> = {
  [RCTHero]: ['hero 2', 'hero 1'],
  [RCTBuildCard]: ['card 4 true', 'card 4', 'card 3', 'card 2', 'card 1'],
  [RCTGold]: [
    ...['card 1', 'card 2', 'hero 1'],
    ...[50, 80, 100, 150].map(count => `4222229 ${count}`),
    ...[50, 80, 100, 150].map(count => `4444449 ${count}`),
    '10017 1',
  ],
}

function kindOf(id: number, count: number): string {
  const item = row('item', 'ItemConf', 'Id', id)!
  if (item.ItemType === ITCardHero) return `hero ${row('heroes', 'HeroCardConf', 'Id', item.EffectId!)!.Rarity}`
  // Gives false for anything but a build card, which then gets its id and count as label, such as
  // "10017 1".
  const card = item.ItemType === ITCardBuild && row('cards', 'BuildCardConf', 'Id', item.EffectId!)
  return card ? `card ${card.Quality}${card.IsDynamic ? ' true' : ''}` : `${id} ${count}`
}

test.each([
  { category: RCTHero, text: words_ch.draw_card_spirit },
  { category: RCTBuildCard, text: words_ch.draw_card_spirit2 },
  { category: RCTGold, text: words_ch.draw_card_spirit4 },
])('draws of category $category follow the rates that players read', ({ category, text }) => {
  const random = new Random(7)
  const counts = new Map<string, number>()
  for (let i = 0; i < draws; i++) {
    const { Id, Count } = drawOne(category, random)
    const kind = kindOf(Id, Count)
    counts.set(kind, (counts.get(kind) ?? 0) + 1)
  }
  // Fails both when something unlisted is drawn and when a listed kind never comes, so the lookups
  // below find a count for each line.
  expect([...counts.keys()].sort()).toEqual([...lines[category]!].sort())
  const percents = lines[category]!.map(kind => (counts.get(kind)! / draws) * 100)
  for (const [i, percent] of told(text).entries()) expect(percents[i], lines[category]![i]).toBeCloseTo(percent, 0)
})

/*
 * Checks that the people whom the server plays look plausible for their level, in wins, ranks,
 * titles and portraits.
 */
import { expect, test } from 'vitest'
import { gameconf } from '#schema/messages'
import { rows } from '#server/tables'
import { newcomers, robot, titles, townspeople } from './robots'

test('nobody has won or earned more than his level lets others believe', () => {
  const now = +new Date('2026-12-30T20:00') / 1000
  // The plain lists start with no wins; robot adds what each has reached by now.
  const everybody = [...newcomers(), ...townspeople()].map(({ user_id }) => robot(user_id, now)!)
  const most = (from: number, to: number) => {
    const some = everybody.filter(({ level }) => level >= from && level < to)
    // A range without people gives -Infinity, which passes toBeLessThan but fails toBeGreaterThan.
    return [Math.max(...some.map(({ win }) => win)), Math.max(...some.map(({ rank }) => rank))]
  }
  const [wins, rank] = most(0, 10)
  expect(wins).toBeLessThan(40)
  expect(rank).toBeLessThan(4)
  expect(most(10, 20)[0]).toBeLessThan(150)
  expect(most(40, 70)[0]).toBeGreaterThan(500)

  const beginners = everybody.filter(({ level }) => level < 10)
  // A title_id of 0, for those who show none, is accepted as well.
  expect(beginners.filter(({ title_id }) => title_id && title_id !== titles.newcomer)).toEqual([])
  const rare = rows('heroes', 'HeroCardConf').filter(each => each.Rarity === gameconf.HeroRarityType.HRTSuperRare)
  const heads = newcomers().map(({ avatar_data }) => avatar_data.head_item_id)
  expect(rare.filter(({ AvatarHeadId }) => AvatarHeadId && heads.includes(AvatarHeadId))).toEqual([])
})

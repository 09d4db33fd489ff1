/*
 * Runs costumeOf over the names in the skin table, and over a few written by hand, to check that
 * the words of a name choose the look.
 */
import { expect, test } from 'vitest'
import { HeroSkinConf } from '../../config/hero_skin.json'
import { costumeOf } from './costumes'

const dressed = HeroSkinConf.filter(({ Name }) => Name.includes('·') && !Name.includes('（'))
const costume = (text: string, id: number) => costumeOf({ name: '', quality: 5, force: 'greek', text }, id).costume

test('every skin is dressed by its name, and none of a god like another', () => {
  const seen = new Set<string>()
  for (const { Id, HeroId, Name } of dressed) {
    // The seed is hashed from the name, so the added sign changes it; it is set aside and only the
    // look is compared.
    const { seed, ...look } = costume(Name, Id)!
    // Who is dressed by lot wears something else under another name.
    expect(costume(`${Name}？`, Id), Name).toMatchObject(look)
    seen.add(`${HeroId} ${JSON.stringify(look)}`)
  }
  expect(seen.size).toBe(dressed.length)
})

test('a skin that only moves looks like the one that does not', () => {
  expect(costume('哪吒·风火莲华（动态）', 1)).toEqual(costume('哪吒·风火莲华', 2))
  expect(costumeOf({ name: '哪吒', quality: 1, force: 'china', text: '哪吒（动态）' }, 3)).toEqual({})
})

/*
 * Paints the pictures on a stubbed canvas and fails when one throws or writes to console.error;
 * how they look is not compared. The setup must put the stub in place and load both parts of the
 * art before a path is looked up. The paths come from the registered frames, from hand-picked
 * samples of the families and from the tables of cards and items. One spy on console.error serves
 * both painting tests. The last test needs no canvas work and checks which emblem or hero a thing
 * is given.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { paintedPicture } from '#engine/assets/pictures'
import { blankPen, stubCanvas } from '#test/blankCanvas'
import cards from '../config/cards.json'
import items from '../config/item.json'
import './index'
import { frames } from './kit/nineSlice'
import { artLoader } from './loader'
import { emblemOf } from './things/emblems'
import { thing } from './world'

/**
 * The spy is set before the setup runs, so errors logged while the art loads count too. It still
 * passes each message on to the console.
 */
const faults = vi.spyOn(console, 'error')
beforeAll(async () => {
  stubCanvas()
  await artLoader.loadFirst()
  await artLoader.loadRest()
})
afterAll(() => {
  vi.unstubAllGlobals()
  faults.mockRestore()
})

/** Families answer for whole ranges of numbers: some that the tables know, and some that nobody knows. */
const ranges: Record<string, (number | string)[]> = {
  'hero/': [1, 62, 10_052_001, 100_001, 987_654],
  'hero_head/': [4],
  'herospirit/': [1, 10, 99],
  herospirit_: ['big/1', 'full/2', 'head/3', 'night/4'],
  'hero_face/': [62],
  'avatar/': [1, 100_077, 100_999],
  'item/': [100_099, 300_004, 400_004, 200_001, 10_063, 10_021, 800_001, 800_012, 7],
  'card/': [1, 14, 326, 5555],
  'title/': [1, 90_008, 5],
  'adventure/souls/': ['crystal_1', 'leaving_5'],
  'adventure/spirit_questbg_': [1],
  'adventure/voyage/': ['front_2', 'deck_3', 'ship_1_0', 'ship_3_2'],
  'adventure/event/card_': [3],
  'wsqz/': ['mapInfo/zone_1_11', 'landMap/view_3', 'landMap/map_border_2', 'eventReward/1'],
  'guild/': ['good/10079', 'deed_14'],
  'newbie/': [33, 240, '241_selected', '242_name', 'hero/52'],
  'base/shopitem/': [60, 400, 9999],
  'skill/': [200_023, '200061_alone', 999],
  'battle/hero/buff_': [1, 777],
  'battle/equip/': [100_014, 5],
  'popup/bg_': ['mail', 'match', 'anything'],
  'popup/playInstructions/pve_map_': [0],
  'wsqz/mapZone/': ['zone_1_2', 'zone_16_4', 'haze_1_2'],
  'wsqz/landMap/map_bg_': [1, 16],
  'vip/viplv/V': [0, 12],
  'emoji/': [1, 40],
  'mode/mode_': [1, 99],
  'ladder/mode_': [2, '4_low_on'],
  'battle/ui/hurt_': ['1_-', '2_7', '5'],
  'versus/': ['god_left/61', 'guest_right/13'],
  'duel/god_': ['left/62', 'right/987'],
  'boss/boss_': [10_002],
  'arena_cup/': [0, 12],
  'card/halo_': [1, 5],
  'deck/land_': ['greek', 'neutral'],
  'profile/': ['land_norse', 'clouds_egypt', 'battle_3', 'fighter/61'],
  'season/': ['card_3', 'ground_9', 'clouds_2'],
  'title_statue/': [90_006, 5],
  'shop/': ['good/404002', 'good/10078', 'stage/present', 'clouds_china', 'firstRecommend/shop_item_60'],
  'popup/recharge/': [192, 1],
  'signin/phase_': ['1', '5_dark'],
  'sticker/': [1, 10, 99],
  'vip/emblem/': [1, 12],
  'vip/perk_': ['coins', 'laurel-crown'],
  'wsqz/land_': [1, 4, 'bg_2'],
  '': ['some/unknown/picture', 'some/btn_thing', 'some/bg_thing'],
}

test('every picture can be painted, with glyphs and colours that exist', () => {
  // Each sample is a prefix joined to an id: the entry for heroes gives hero/1, hero/62 and so on.
  // A new family is covered only when it gets an entry here.
  const paths = [...frames.keys(), ...Object.entries(ranges).flatMap(([path, ids]) => ids.map(id => path + id))]
  for (const path of paths) {
    // If no picture answers to the path, taking it apart throws, and the test fails here already.
    const { w, h, paint } = paintedPicture(path)!
    expect(() => paint(blankPen(), w, h), path).not.toThrow()
    // Comparing the calls themselves, and not their number, puts the logged message into the
    // report. The check stands inside the loop so that the path named is the one that caused it.
    expect(faults.mock.calls, path).toEqual([])
  }
})

test('every card and every thing of the tables can be painted', () => {
  // A card has two pictures, the whole card and its face alone; an item has one.
  const paths = [
    ...cards.CardTemplate.flatMap(({ Id }) => [`card/${Id}`, `card_face/${Id}`]),
    ...items.ItemConf.map(({ Id }) => `item/${Id}`),
  ]
  for (const path of paths) {
    const { w, h, paint } = paintedPicture(path)!
    expect(() => paint(blankPen(), w, h), path).not.toThrow()
    expect(faults.mock.calls, path).toEqual([])
  }
})

test('things are recognised by their names', () => {
  // The id is needed twice: once to look the thing up in its table, and once more by emblemOf
  // itself.
  const sign = (kind: 'card' | 'item', id: number) => emblemOf(thing(kind, id), id)
  expect(sign('card', 14), 'a bow, although its name also holds the sun').toBe('bow-arrow')
  expect(sign('item', 700_004), 'a chest').toBe('open-treasure-chest')
  expect(thing('item', 300_004).shows, 'the hero whom it gives').toBe('hero/4')
})

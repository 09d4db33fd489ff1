/*
 * Decides what a single draw yields, by weighted chance per category. Each category has a table of
 * percentages paired with functions that make an item and its count; drawOne rolls once to choose
 * the row and lets its function roll for the rest. A table is built at the first draw of its
 * category and then kept for all players. The pools of heroes and build cards are also exported as
 * plain item lists.
 */
import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Random } from '#server/Random'
import { row, rows } from '#server/tables'

const { RecruitCategoryType, ItemType } = gameconf
const { HRTCommon, HRTSuperRare } = gameconf.HeroRarityType
const heroPiece = 4_444_449
const cardPiece = 4_222_229
const refineStone = 10_017
const spiritFood = 10_044
const spiritFeast = 10_045
const reshapingHeart = 10_047

type Draw = (random: Random) => ItemPair

/** Chances in a hundred, as the window of the rates tells them. */
type Rates = readonly (readonly [percent: number, draw: Draw])[]

/**
 * A missing list gives an empty array, and ids without a row in ItemConf are dropped.
 */
const itemsOf = (list: number): ItemConfRow[] =>
  (rows('cards', 'DrawConfig')[list]?.IdList ?? []).flatMap(id => row('item', 'ItemConf', 'Id', id) ?? [])

/** Everything that a pool of gods or build cards can yield. */
export const poolOf = (category: gameconf.RecruitCategoryType): ItemConfRow[] =>
  itemsOf(category === RecruitCategoryType.RCTHero ? 0 : 1)

/**
 * The candidates are fixed when the table is built; a draw merely picks among them.
 */
const anyOf =
  (items: readonly ItemConfRow[]): Draw =>
  random => ({ Id: random.anyOf(items).Id, Count: 1 })

const heroes = (list: number, rarity: gameconf.HeroRarityType) =>
  anyOf(
    itemsOf(list).filter(
      each =>
        each.ItemType === ItemType.ITCardHero &&
        row('heroes', 'HeroCardConf', 'Id', each.EffectId ?? 0)?.Rarity === rarity,
    ),
  )

/**
 * Without isDynamic just the ordinary cards match, so the 3% and 5% rows of quality 4 share no
 * card.
 */
const buildCards = (list: number, quality: number, isDynamic = false) =>
  anyOf(
    itemsOf(list).filter(each => {
      const card = each.ItemType === ItemType.ITCardBuild && row('cards', 'BuildCardConf', 'Id', each.EffectId ?? 0)
      return card && card.Quality === quality && !!card.IsDynamic === isDynamic
    }),
  )

const spirits = (rare: number) =>
  anyOf(itemsOf(2).filter(each => row('herospirit', 'HeroSpiritConf', 'Id', each.EffectId ?? 0)?.Rare === rare))

const some =
  (Id: number, min = 1, max = 10): Draw =>
  random => ({ Id, Count: random.between(min, max) })

/**
 * First picks one of the draws, then lets it roll, so a long list of spirits weighs no more than
 * the single food item beside it.
 */
const either =
  (...draws: readonly Draw[]): Draw =>
  random =>
    random.anyOf(draws)(random)

const exactly = (Id: number, Count: number) => some(Id, Count, Count)

/** Skins have no list of their own: any skin may come. */
const skins = () =>
  anyOf(rows('item', 'ItemConf').filter(each => each.ItemType === ItemType.ITSkinHero && !each.ExpireType))

/**
 * Functions rather than ready tables, so the item sheets are not read on import. The percentages
 * of each category must add up to 100, as drawOne takes them as shares of a hundred.
 */
const makeRates: Record<number, () => Rates> = {
  [RecruitCategoryType.RCTHero]: () => [
    [30, heroes(0, HRTSuperRare)],
    [70, heroes(0, HRTCommon)],
  ],
  [RecruitCategoryType.RCTSkin]: () => [[100, skins()]],
  [RecruitCategoryType.RCTBuildCard]: () => [
    [3, buildCards(1, 4, true)],
    [5, buildCards(1, 4)],
    [16, buildCards(1, 3)],
    [33, buildCards(1, 2)],
    [43, buildCards(1, 1)],
  ],
  [RecruitCategoryType.RCTHeroSpirit]: () => [
    [50, either(spirits(1), some(spiritFood, 1, 5))],
    [25, either(spirits(2), some(spiritFood))],
    [16, either(spirits(3), some(reshapingHeart, 1, 3))],
    [5, some(spiritFeast, 5)],
    [4, spirits(4)],
  ],
  [RecruitCategoryType.RCTGold]: () => [
    [40, buildCards(3, 1)],
    [17, buildCards(3, 2)],
    [17, heroes(3, HRTCommon)],
    [4, exactly(cardPiece, 50)],
    [3, exactly(cardPiece, 80)],
    [3, exactly(cardPiece, 100)],
    [1, exactly(cardPiece, 150)],
    [4, exactly(heroPiece, 50)],
    [3, exactly(heroPiece, 80)],
    [3, exactly(heroPiece, 100)],
    [1, exactly(heroPiece, 150)],
    [4, exactly(refineStone, 1)],
  ],
}
const known = new Map<gameconf.RecruitCategoryType, Rates>()

/** One thing from the pool of a kind of recruiting. */
export function drawOne(category: gameconf.RecruitCategoryType, random: Random): ItemPair {
  let rates = known.get(category)
  if (!rates) known.set(category, (rates = makeRates[category]!()))
  let left = random.next() * 100
  // The row that brings left below zero wins. For build cards a roll of 50 goes to 47, 42, 26 and
  // then -7, which is quality 2. Should no row get there, the first one is used.
  const [, draw] = rates.find(([percent]) => (left -= percent) < 0) ?? rates[0]!
  return draw(random)
}

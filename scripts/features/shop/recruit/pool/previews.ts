/*
 * Describes, for each pool, how its possible yields are shown: title, tabs, grid and a fill
 * function that turns a tab's value into tiles. The fill functions read the draw tables and pass
 * rows or ids to a tile maker, one each for gods, build cards, spirits and items. Clearing the
 * list before and resizing it after is left to the caller. A new pool needs an entry in previews
 * and, if it yields something new, a tile maker.
 */
import { GoldRecruitTab } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { BuildCardConfRow, HeroCardConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritItem, createItem } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { WinMgr } from '#ui/windows/WinMgr'

const { RCTHero, RCTBuildCard, RCTHeroSpirit, RCTGold } = gameconf.RecruitCategoryType
const { HFTNorthernEurope, HFTHuaXia, HFTGreece, HFTEgypt } = gameconf.HeroForceType
const { CTWeapon, CTArmor, CTTreasure, CTSkill } = gameconf.CardType
const { HeroSpiritRareTypeN, HeroSpiritRareTypeR, HeroSpiritRareTypeSR, HeroSpiritRareTypeSSR } =
  gameconf.HeroSpiritRareType

/** What a pool can yield, by tabs. */
export interface Preview {
  title: string
  /**
   * The value comes back to fill as its tab. Where a pool has a tab for everything, that tab's
   * value is 0.
   */
  tabs: readonly (readonly [label: string, value: number])[]
  cell: { w: number; h: number; gapX: number; gapY: number; columns: number }
  /** Gods can be narrowed down by their main attribute. */
  byAttribute?: true
  /**
   * Only adds tiles; a list that was not cleared beforehand keeps the old ones in front.
   */
  fill(list: ListViewCtrl, tab: number): void
}

function godTile(heroId: number): Node | null {
  const node = HeroItemComp.createNode()
  const view = node?.need(HeroItemComp)
  if (!node || !view) return null
  view.heroId = heroId
  view.enableTips = true
  // The id is bound here, so the window that opens belongs to the hero this tile was made for.
  if (GameCore.isNative) node.on('touch-end', () => WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, heroId))
  return node
}

function cardTile({ Id }: BuildCardConfRow): Node | null {
  const node = GameCore.getBuildCardNode()
  const view = node?.need(BuildCardComp)
  if (!node || !view) return null
  view.showOwnstatu = false
  view.cardId = Id
  view.isPlayAnimation = true
  // Leaves the choice of window to the view, whereas godTile opens the hero window itself.
  if (GameCore.isNative) node.on('touch-end', () => view.showCardInfoWin())
  return node
}

function spiritTile(spiritId: number): Node | null {
  const node = createHeroSpiritItem()
  // Object.assign uses ordinary assignment, so setters on the component do run, heroId before
  // enableTips.
  if (node) Object.assign(node.need(HeroSpiritItem), { heroId: spiritId, enableTips: true })
  return node
}

function itemTile(itemId: number): Node | null {
  const tile = createItem()?.need(ItemComp)
  if (!tile) return null
  tile.enableTips = true
  tile.enableName = true
  // The tile stands for a kind of item and not for an amount, hence the count of 0.
  tile.item = ItemDataMgr.createItemData({ Id: itemId, Count: 0 })
  // As wide as the gods' tiles.
  tile.node.scale = 1.5
  return tile.node
}

/**
 * Force 0 gives all drawable gods; a force the table does not know gives an empty list instead of
 * undefined.
 */
export const godsOf = (force: number): HeroCardConfRow[] =>
  force ? (HeroDataMgr.GetDrawCardByType(force) ?? []) : HeroDataMgr.GetDrawCardAll()

/**
 * Shared by the hero pool, the hero tab of the gold pool and the attribute filter of
 * RecruitCardWin, so a change to god tiles shows in all three.
 */
export function listGods(list: ListViewCtrl, heroIds: readonly number[]): void {
  list.addTiles(heroIds, godTile, HeroItemComp)
}

/**
 * Ascending, a missing index counting as 0. For places 3 and 7 the result is -4 and 3 comes first;
 * with the arguments swapped it is 4 and 7 comes first.
 */
const byPlace = (a: BuildCardConfRow, b: BuildCardConfRow) => Number(a.SortIndex ?? 0) - Number(b.SortIndex ?? 0)

/**
 * Four columns take 4 * 190 + 3 * 36 = 868, which fits the list's width of 956. The build cards
 * below need 6 * 154 + 5 * 2 = 934 and the spirits 4 * 216 + 3 * 18 = 918, so there is no room for
 * another column.
 */
const gods = { w: 190, h: 264, gapX: 36, gapY: 6, columns: 4 }

export const previews: Partial<Record<number, Preview>> = {
  [RCTHero]: {
    title: words_ch.draw_title_1,
    tabs: [
      [words_ch.all, 0],
      [words_ch.forcename_2, HFTNorthernEurope],
      [words_ch.forcename_3, HFTHuaXia],
      [words_ch.forcename_1, HFTGreece],
      [words_ch.forcename_4, HFTEgypt],
    ],
    cell: gods,
    byAttribute: true,
    fill: (list, force) =>
      listGods(
        list,
        godsOf(force).map(({ Id }) => Id),
      ),
  },
  [RCTBuildCard]: {
    title: words_ch.draw_title_3,
    tabs: [
      [words_ch.all, 0],
      [words_ch.cardtypeName_5, CTWeapon],
      [words_ch.cardtypeName_6, CTArmor],
      [words_ch.cardtypeName_7, CTTreasure],
      [words_ch.cardtypeName_8, CTSkill],
    ],
    cell: { w: 154, h: 210, gapX: 2, gapY: 2, columns: 6 },
    fill(list, type) {
      const cards = type ? (CardDataMgr.GetDrawCardByType(type) ?? []) : CardDataMgr.GetDrawCardAll()
      list.addTiles(
        cards.toSorted((a, b) => byPlace(b, a)),
        cardTile,
        BuildCardComp,
      )
    },
  },
  [RCTHeroSpirit]: {
    title: words_ch.draw_title_4,
    tabs: [
      [words_ch.all, 0],
      [words_ch.herospiritname_3, HeroSpiritRareTypeSSR],
      [words_ch.herospiritname_4, HeroSpiritRareTypeSR],
      [words_ch.herospiritname_5, HeroSpiritRareTypeR],
      [words_ch.herospiritname_6, HeroSpiritRareTypeN],
    ],
    cell: { w: 216, h: 328, gapX: 18, gapY: 12, columns: 4 },
    fill(list, rarity) {
      const spirits = rarity ? HeroSpiritDataMgr.GetDrawCardByType(rarity) : HeroSpiritDataMgr.GetDrawCardAll()
      // An unknown rarity ends in an empty list.
      list.addTiles(spirits ?? [], ({ Id }) => spiritTile(Id))
    },
  },
  [RCTGold]: {
    title: words_ch.draw_title_5,
    tabs: [
      [words_ch.goldrecruit_1, GoldRecruitTab.Hero],
      [words_ch.goldrecruit_2, GoldRecruitTab.BuildCard],
      [words_ch.goldrecruit_3, GoldRecruitTab.Item],
    ],
    cell: gods,
    fill(list, tab) {
      // Hero and Item are asked for by name; whatever else comes in is treated as build cards.
      if (tab === GoldRecruitTab.Hero) listGods(list, HeroDataMgr.goldDrawCards)
      else if (tab === GoldRecruitTab.Item) list.addTiles(ItemDataMgr.goldDrawCards, itemTile)
      else {
        // Ids without card data become empty arrays and drop out. flatMap returns a new array, so
        // the sort in place below leaves goldDrawCards alone.
        const cards = CardDataMgr.goldDrawCards.flatMap(id => CardDataMgr.GetBuildCardData(id) ?? [])
        list.addTiles(cards.sort(byPlace), cardTile, BuildCardComp)
      }
    },
  },
}

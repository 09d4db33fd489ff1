import { ClientQuestTagType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'

/** A whole deck, for diamonds or for a quest. */
export interface DeckOffer {
  /** Of the row in the shop, or of the quest. */
  id: number
  name: string
  lines: string[]
  /** The first one is shown large. */
  cardIds: number[]
  /** Gods whom the deck suits. */
  heroIds: number[]
  row?: ShopItemConfRow
}

const cardOf = ({ Id }: ItemPair) => ItemDataMgr.getItemEffectId(Id)
const linesOf = (text = '') => (text.trim() ? text.split('\n') : [])
export const hasCard = (cardId: number) => UserDataMgr.buildCardData.hasCard(cardId)
export const ownsAll = ({ cardIds }: DeckOffer) => cardIds.length > 0 && cardIds.every(hasCard)

function ofShop(shopId: number): DeckOffer | [] {
  const row = ShopDataMgr.getShopDataById(shopId)
  const pack = row && ShopDataMgr.getShopItemPack(row)
  if (!row || !pack?.length || !row.HeroId?.length) return []
  const { Id: id, Name: name, Desc, HeroId: heroIds } = row
  return { id, name, lines: linesOf(Desc), cardIds: pack.map(cardOf), heroIds, row }
}

function ofQuest(questId: number): DeckOffer | [] {
  const quest = QuestDataMgr.getQuestData(questId)
  if (!quest?.Reward?.length) return []
  return { id: questId, name: quest.Name, lines: linesOf(quest.Desc), cardIds: quest.Reward.map(cardOf), heroIds: [] }
}

export function deckOffers(): DeckOffer[] {
  const forDiamonds = ShopDataMgr.getShopItemsByType(gameconf.ShopType.STBuildCardDeck) ?? []
  const forQuests = QuestDataMgr.getQuestIdsByClientTag(ClientQuestTagType.QuestCards) ?? []
  return [...forDiamonds.flatMap(ofShop), ...forQuests.flatMap(ofQuest)]
}

/** What the player's own cards of the deck are worth. */
export function worthOfOwned({ cardIds }: DeckOffer): number {
  const worths = new Map(GameCore.globalData.ShopBuildCardPrice.map(each => [each.Quality, each.Diamond]))
  const worth = (id: number) => worths.get(CardDataMgr.GetBuildCardData(id)?.Quality ?? 0) ?? 0
  return cardIds.filter(hasCard).reduce((sum, id) => sum + worth(id), 0)
}

/** What the purchase is to bring, hidden entries among it. */
export function missingCards({ ItemPack = [] }: ShopItemConfRow): ItemPair[] {
  return ItemPack.filter(each => CardDataMgr.GetBuildCardData(cardOf(each)) && !hasCard(cardOf(each)))
}

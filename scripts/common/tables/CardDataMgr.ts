/*
 * Indexes the card table and answers questions about cards by id, template, hero, type or quality.
 * All state is static: init builds the maps from the table, and setDrawCardData then resolves the
 * draw pools through those maps and the item index, so it has to run after both are built. Most
 * lookups just read a map, and an unknown key gives undefined, 0 or an empty text instead of an
 * error. Public cards and build cards have separate maps whose ids may overlap, while their
 * templates share one.
 */
import { gameconf } from '#schema/messages'
import { ItemDataMgr } from './ItemDataMgr'
import { append, count, groupBy, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type { BuildCardConfRow, CardRow, CardTemplateRow, DeckRecommendRow } from './rows'

const { CardCategoryType, CardSuitType, CardType, ItemType } = gameconf

/** Public cards, the build cards of decks, and the templates on which both rest. */
export class CardDataMgr {
  static readonly ConfName = 'cards'
  static readonly CUIHUI_TMPLID = 7
  static readonly QIEQU_TMPLID = 11
  static readonly SHERIGONG_TMPLID = 14
  static readonly FANGYU_TMPLID = 79
  /** The build card that the tutorial of the deck editor gives. */
  static readonly ENZE = 1128

  /** Build cards of the gold pool. */
  static goldDrawCards: number[] = []
  private static _cardMap = new Map<number, CardRow>()
  private static _cardTmplMap = new Map<number, CardTemplateRow>()
  private static _buildcardMap = new Map<number, BuildCardConfRow>()
  /**
   * Static and animated cards of one template are kept apart, so that either can be found from the
   * other.
   */
  private static tmplId2BuildCard = new Map<number, BuildCardConfRow>()
  private static tmplId2BuildCardDynamic = new Map<number, BuildCardConfRow>()
  private static _exclusiveHeroCardIdsMap = new Map<number, number[]>()
  private static buildCardCountQuality = new Map<number, number>()
  private static recommendDeckMap = new Map<number, DeckRecommendRow[]>()
  /**
   * Build cards of the second draw pool, grouped by the type of their template. It stays empty
   * until setDrawCardData runs.
   */
  private static _drawCard = new Map<number, BuildCardConfRow[]>()

  static init(): void {
    const table = JsonUtil.get(CardDataMgr.ConfName)
    const cards = table?.BuildCardConf ?? []
    CardDataMgr._cardMap = indexBy(table?.Card, row => row.Id)
    CardDataMgr._cardTmplMap = indexBy(table?.CardTemplate, row => row.Id)
    CardDataMgr._buildcardMap = indexBy(cards, row => row.Id)
    // The maps filled by the loop start afresh, so a second init neither keeps old rows nor counts
    // cards twice.
    CardDataMgr.tmplId2BuildCard = new Map()
    CardDataMgr.tmplId2BuildCardDynamic = new Map()
    CardDataMgr._exclusiveHeroCardIdsMap = new Map()
    CardDataMgr.buildCardCountQuality = new Map()
    for (const card of cards) {
      // Each map holds one card per template: of two rows with the same template and the same
      // IsDynamic, the later wins.
      CardDataMgr.byTemplate(card.IsDynamic).set(card.TemplateId, card)
      if (card.ExclusiveHeroId) append(CardDataMgr._exclusiveHeroCardIdsMap, card.ExclusiveHeroId, card.Id)
      // Animated cards count here as well as static ones.
      count(CardDataMgr.buildCardCountQuality, card.Quality)
    }
    CardDataMgr.recommendDeckMap = groupBy(table?.DeckRecommend, row => row.HeroId)
  }

  private static byTemplate(dynamic = false): Map<number, BuildCardConfRow> {
    return dynamic ? CardDataMgr.tmplId2BuildCardDynamic : CardDataMgr.tmplId2BuildCard
  }

  /** The pools name items, so the item table must be indexed. */
  static setDrawCardData(): void {
    // A missing table or pool leaves the list empty.
    const pool = JsonUtil.get(CardDataMgr.ConfName)?.DrawConfig?.[1]
    const cardOf = (itemId: number) => CardDataMgr._buildcardMap.get(ItemDataMgr.getItemEffectId(itemId))
    CardDataMgr._drawCard = new Map()
    for (const card of (pool?.IdList ?? []).map(cardOf)) {
      // An item that leads to no build card, or a card whose template is unknown, gets no type and
      // is left out of the pool.
      const type = card && CardDataMgr._cardTmplMap.get(card.TemplateId)?.Type
      if (type) append(CardDataMgr._drawCard, type, card)
    }
    // Effects that are not ids of build cards are dropped, so each id kept here can be looked up
    // with GetBuildCardData.
    CardDataMgr.goldDrawCards = ItemDataMgr.goldPoolEffects(ItemType.ITCardBuild).filter(id =>
      CardDataMgr._buildcardMap.has(id),
    )
  }

  static GetCardData(cardId: number): CardRow | undefined {
    return CardDataMgr._cardMap.get(cardId)
  }

  static GetBuildCardData(cardId: number): BuildCardConfRow | undefined {
    return CardDataMgr._buildcardMap.get(cardId)
  }

  /** What may lie in the pile that all share. */
  static get publicTemplates(): number[] {
    // Several cards can share a template; the set keeps each template once, in the order of first
    // appearance.
    return [...new Set([...CardDataMgr._cardMap.values()].map(({ TemplateId }) => TemplateId))]
  }

  static GetCardTmplData(templateId: number): CardTemplateRow | undefined {
    return CardDataMgr._cardTmplMap.get(templateId)
  }

  /** Of a public card, else of a build card. */
  static getCardTmplIdBy(cardId: number): number {
    // The order matters where an id is in both maps: with public card 1000 of template 7 and build
    // card 1000 of template 20, the answer is 7. An id in neither map gives 0.
    return (CardDataMgr._cardMap.get(cardId) ?? CardDataMgr._buildcardMap.get(cardId))?.TemplateId ?? 0
  }

  static getTmplDataBy(cardId: number): CardTemplateRow | undefined {
    // Follows the same precedence, so the type checks below judge an id in both maps by its public
    // card.
    return CardDataMgr._cardTmplMap.get(CardDataMgr.getCardTmplIdBy(cardId))
  }

  static GetBuildCardByTmplId(templateId: number, dynamic = false): BuildCardConfRow | undefined {
    return CardDataMgr.byTemplate(dynamic).get(templateId)
  }

  /** The card itself when it is animated, else its animated twin, else 0. */
  static getDynamicBuildCardId(cardId: number): number {
    const card = CardDataMgr._buildcardMap.get(cardId)
    // An unknown id ends here with 0, an animated card with its own id. Only a static card goes on
    // to the search by template.
    if (!card || card.IsDynamic) return card?.Id ?? 0
    return CardDataMgr.tmplId2BuildCardDynamic.get(card.TemplateId)?.Id ?? 0
  }

  /** Some cards belong to one god; hero 0 stands for all of them. */
  static isFor(cardId: number, heroId: number): boolean {
    // A card without an owner, or an unknown one, takes on the hero asked about and so fits
    // everyone. A card of hero 4 fits 4, but neither 5 nor 0. The operator must be || because an
    // owner of 0 also means none.
    return (CardDataMgr._buildcardMap.get(cardId)?.ExclusiveHeroId || heroId) === heroId
  }

  static hasExclusiveBuildcard(heroId: number): boolean {
    return CardDataMgr._exclusiveHeroCardIdsMap.has(heroId)
  }

  static getExclusiveBuildcard(heroId: number): number[] | undefined {
    // This is the array of the index itself, so a caller that sorts or changes it should copy it
    // first.
    return CardDataMgr._exclusiveHeroCardIdsMap.get(heroId)
  }

  static getAllExclusiveHeros(): number[] {
    return [...CardDataMgr._exclusiveHeroCardIdsMap.keys()]
  }

  static getHeroRecommendDecks(heroId: number): DeckRecommendRow[] | undefined {
    return CardDataMgr.recommendDeckMap.get(heroId)
  }

  static buildCardIsWeapon(cardId: number): boolean {
    return CardDataMgr.getTmplDataBy(cardId)?.Type === CardType.CTWeapon
  }

  static buildCardIsArmor(cardId: number): boolean {
    return CardDataMgr.getTmplDataBy(cardId)?.Type === CardType.CTArmor
  }

  static buildCardIsTreasure(cardId: number): boolean {
    return CardDataMgr.getTmplDataBy(cardId)?.Type === CardType.CTTreasure
  }

  static getCardCountByQuality(quality: number): number {
    return CardDataMgr.buildCardCountQuality.get(quality) ?? 0
  }

  static getCardQualityRes(quality: number): string {
    return `base/quality/card_quailty_${quality}`
  }

  static get BuildCards(): BuildCardConfRow[] {
    // Reads the table on each call, in the order of its rows, and does not depend on init.
    return JsonUtil.get(CardDataMgr.ConfName)?.BuildCardConf ?? []
  }

  static GetDrawCardByType(cardType: number): BuildCardConfRow[] | undefined {
    return CardDataMgr._drawCard.get(cardType)
  }

  static GetDrawCardAll(): BuildCardConfRow[] {
    // Highest quality first. Flattening makes a new array, so the sort leaves the groups by type
    // as they are.
    return [...CardDataMgr._drawCard.values()].flat().sort((a, b) => b.Quality - a.Quality)
  }

  /** Names a card inside a marked-up text, with its kind or its suit and number in front; `playedAs` is its new name. */
  static getCardRichText(card: { tmplId: number; suit?: number; num?: number }, playedAs?: string): string {
    const template = CardDataMgr._cardTmplMap.get(card.tmplId)
    // An unknown template gives an empty text, even when playedAs is set.
    if (!template) return ''
    const name = playedAs ?? template.Name
    if (template.Category === CardCategoryType.CCATTBuild) {
      // Build cards show the picture of their type, and any suit or number passed along is
      // ignored.
      return ` <img src='cardtype_${template.Type}'/> ${name}`
    }
    // Suit 0 counts as no suit, so only the name remains.
    if (!card.suit) return name
    const black = card.suit === CardSuitType.CSTSpade || card.suit === CardSuitType.CSTClub
    // Spades and clubs take the black number pictures, other suits the red ones: suit 4 with 7
    // gives b7, suit 1 with 13 gives r13. A caller that passes a suit must pass num too.
    const number = `${black ? 'b' : 'r'}${card.num}`
    return ` <img src='suit_${card.suit}' offset=0,0/><img src='${number}' offset=0,0/> ${name}`
  }
}

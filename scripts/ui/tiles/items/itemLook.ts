/*
 * Turns a row of the item table into the frame, the tip's ground and the colour that show its
 * quality. Heroes are told apart by rarity alone, common building cards share one fixed look, and
 * everything else goes by the row's `QualityType`.
 */
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { ItemConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'

const { ITCardBuild, ITCardHero } = gameconf.ItemType

export interface ItemLook {
  /** Of the tile. */
  frame: string
  /** Behind the head of the tip. */
  ground: string
  color: number
}

/** How an item's quality is shown. Heroes and the commonest cards have looks of their own. */
export function itemLook({ ItemType, EffectId = 0, QualityType = 1 }: ItemConfRow): ItemLook {
  // A row without quality counts as 1, and a quality that has no colour of its own is white.
  const byQuality: ItemLook = {
    frame: `base/item/quality_${QualityType}`,
    ground: `popup/tips/tips_0${QualityType}`,
    color: GameStyles.colour('color_itemquality_', QualityType) ?? GameStyles.color_white_pure,
  }
  if (ItemType === ITCardHero) {
    const rare = HeroDataMgr.isSuperRare(EffectId) ? 1 : 0
    return {
      frame: `base/item/quailty_hero_${rare}`,
      ground: `popup/tips/tips_hero_0${rare}`,
      color: GameStyles.color_itemquality_hero,
    }
  }
  // Stays undefined for other kinds of items, which then fall through to the look by quality.
  const card = ItemType === ITCardBuild ? CardDataMgr.GetBuildCardData(EffectId) : undefined
  if (card?.Quality === gameconf.BuildCardQualityType.BCQTCommon) {
    return {
      frame: 'base/item/quality_card_1',
      ground: 'popup/tips/tips_card_01',
      color: GameStyles.color_itemquality_card,
    }
  }
  // Other cards take only the ground from the card's own quality: item quality 2 with card quality
  // 3 gives the frame `quality_2` and the ground `tips_03`.
  return card ? { ...byQuality, ground: `popup/tips/tips_0${card.Quality}` } : byQuality
}

import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { word } from '#common/texts/words_ch'

// Where pictures and names of things lie.

export function getCurrencyIconPath(type: number): string {
  return `base/baseui/currency_${type}`
}
export function getCurrencyName(type: number): string {
  return word(`currencyname_${type}`) ?? ''
}
export function getCardBigPath(templateId: number): string {
  return `card_big/${templateId}`
}
export function getTitleIconPath(id: number): string {
  return `title/${id}`
}
export function getheadIconPath(id: number): string {
  return `avatar/${id}`
}
export function getLadderRankIconPath(rank: number): string {
  return `laddericon/ladder_${rank}`
}
export function getGameBorder(id: number): string {
  return `gameborder/${id}`
}
export function getChatbubble(id: number): string {
  return `chatbubble/${id}`
}
export function getUserTipBg(id: number): string {
  return `userTips/${id}`
}

/** The id under which a skin's pictures lie: animated skins share those of their still twin. */
export function getSkinResId(skinId: number): number {
  const skin = HeroDataMgr.getHeroSkinData(skinId)
  return (skin?.IsDynamic && skin.orginSkinId) || skinId
}

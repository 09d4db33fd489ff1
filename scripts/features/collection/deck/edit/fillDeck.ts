import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { defaultsOf } from '#features/collection/hero/heroValues'
import { needsOf } from '#features/collection/needsOf'
import { gameconf } from '#schema/messages'

const { CTSkill, CTWeapon, CTTreasure, CTArmor } = gameconf.CardType
const typeRank: Record<number, number> = { [CTSkill]: 10, [CTWeapon]: 8, [CTTreasure]: 6, [CTArmor]: 4 }
/** A hero wears one of each. */
const worn = [CTWeapon, CTArmor, CTTreasure]
/** Their skills take the place of what others wear. */
const needless: Record<number, number> = { [HeroDataMgr.PANGGU]: CTArmor, [HeroDataMgr.SUOER]: CTWeapon }

const typeOf = (cardId: number) => CardDataMgr.getTmplDataBy(cardId)?.Type ?? 0
const qualityOf = (cardId: number) => CardDataMgr.GetBuildCardData(cardId)?.Quality ?? 0

/** Whether the hero is up to what the card asks of him. */
function canUse(heroId: number, cardId: number): boolean {
  const template = CardDataMgr.getTmplDataBy(cardId)
  if (!heroId || !template) return true
  const values = defaultsOf(heroId)
  return needsOf(template).every(({ StatType, Value }) => values[StatType]! >= Value)
}

/**
 * The player's cards for the free places of a deck: those recommended for the hero, then the best of the others. What
 * the hero can wear comes first, and what is too hard for him last.
 */
export function pickCardsToAdd(heroId: number, deck: readonly number[], free: number): number[] {
  const { buildCardData } = UserDataMgr
  const picked: number[] = []
  const templates = new Set(deck.map(id => CardDataMgr.getCardTmplIdBy(id)))
  const held = new Set(deck.map(typeOf))
  if (needless[heroId]) held.add(needless[heroId])

  const pick = (cards: readonly number[], onlyMissing: boolean) => {
    for (const plain of cards) {
      if (picked.length >= free) return
      const id = buildCardData.getVariantToPlay(plain)
      const template = CardDataMgr.getCardTmplIdBy(id)
      const type = typeOf(id)
      if (!buildCardData.hasCard(id) || !CardDataMgr.isFor(id, heroId) || templates.has(template)) continue
      if (onlyMissing && (!worn.includes(type) || held.has(type))) continue
      picked.push(id)
      templates.add(template)
      held.add(type)
    }
  }

  const recommended = (heroId && CardDataMgr.getHeroRecommendDecks(heroId)) || []
  for (const { CardIds } of recommended.toSorted((a, b) => (b.weight ?? 0) - (a.weight ?? 0))) {
    pick(CardIds, true)
    pick(CardIds, false)
  }
  const rank = (id: number) => (typeRank[typeOf(id)] ?? 0) * 10 + qualityOf(id)
  const owned = buildCardData.buildCardIds.sort((a, b) => rank(b) - rank(a))
  const usable = owned.filter(id => canUse(heroId, id))
  pick(usable, true)
  pick(usable, false)
  pick(owned, false)
  return picked
}

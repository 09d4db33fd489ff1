/*
 * Answers questions about cards, zones and buffs from the state of the running battle, without
 * changing it. Most lookups go from a role or zone type to a zone id, from there to card ids, and
 * only then to the cards. Where no battle is running, they give undefined, 0 or an empty list
 * instead of failing. That is why they go through `BattleState.instance?.` and not through the
 * getters of `BattleState`, which need a battle.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import { buffIsEffectTarget } from '#battle/spells/special/protection'
import { BattleState } from '#battle/state/BattleState'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemConfRow } from '#common/tables/rows'
import { gameconf, type logicmsg } from '#schema/messages'
import type { Card } from './Card'
import { followsNumber } from './comboRule'

const { CardCategoryType, CardZoneType, ItemType } = gameconf

export function getGamecardById(id: number): Card | undefined {
  return BattleState.instance?.gamecards.get(id)
}

export function getZoneData(zoneId: number): logicmsg.CardZone | undefined {
  return BattleState.instance?.cardZoneData.get(zoneId)
}

/** For the zones that all share; of the others the first one is found. */
export function getZoneByType(type: number): logicmsg.CardZone | undefined {
  // The first is the one that entered the map earliest.
  return [...(BattleState.instance?.cardZoneData.values() ?? [])].find(zone => zone.type === type)
}

export function getRoleIdByZone(zoneId: number): number {
  return getZoneData(zoneId)?.owner ?? 0
}

export function getZoneTypeById(zoneId: number): number {
  return getZoneData(zoneId)?.type ?? 0
}

export function getCardIdsByZone(zoneId: number): number[] | undefined {
  return BattleState.instance?.cards.get(zoneId)
}

export function getSelfCardIdsByZoneType(type: number): number[] | undefined {
  // Without an own role, or without such a zone, zone id 0 is looked up.
  return getCardIdsByZone(BattleState.selfRole?.getZoneIdByType(type) ?? 0)
}

/**
 * Ids without a known card are dropped, so the result can be shorter than the list of ids.
 */
function cardsOf(ids: readonly number[] | undefined): Card[] {
  return (ids ?? []).flatMap(id => getGamecardById(id) ?? [])
}

/** The player's cards that are played as that spell. */
export function getSelfTargetCards(zoneType: number, spellId: number): Card[] {
  // A converted card counts as the spell that it is played as now, not as the one printed on it.
  return cardsOf(getSelfCardIdsByZoneType(zoneType)).filter(card => card.currentSpellId === spellId)
}

/** What the player holds and wears. */
export function getMyCards(zoneTypes: readonly number[] = [CardZoneType.CZTHand, CardZoneType.CZTEquip]): Card[] {
  return zoneTypes.flatMap(type => cardsOf(getSelfCardIdsByZoneType(type)))
}

/**
 * A filter left out, null or a category of 0 lets everything pass, but an empty list of suits
 * matches no card. Null for the zones means hand and equipment.
 */
export function getMyCardCountBy(
  zoneTypes?: readonly number[] | null,
  category = 0,
  suits?: readonly number[] | null,
): number {
  return getMyCards(zoneTypes ?? undefined).filter(
    card => (!category || card.category === category) && (!suits || suits.includes(card.suit)),
  ).length
}

/** Hands are hidden, so their kept counts answer; elsewhere cards that a buff of the role protects can be left out. */
export function getRoleCardcountByZoneType(
  role: RoleData,
  zoneType: number,
  isPublic = true,
  invalidBuffIds?: readonly number[] | null,
  cardType = 0,
): number {
  // For the hand only `isPublic` matters; the buffs and the card type are ignored.
  if (zoneType === CardZoneType.CZTHand) return isPublic ? role.pubCardCount : role.buildCardCount
  const ids = getCardIdsByZone(role.getZoneIdByType(zoneType))
  // Without a filter the ids are counted, including those whose card is not known. With one, only
  // known cards can count.
  if (!cardType && !invalidBuffIds) return ids?.length ?? 0
  // Both must hold: the role has the buff now, and that buff covers this card.
  const isProtected = (card: Card) =>
    invalidBuffIds?.some(buff => role.hasBuff(buff) && buffIsEffectTarget(buff, card)) ?? false
  return cardsOf(ids).filter(card => !isProtected(card) && (!cardType || card.type === cardType)).length
}

export function hasComboCard(): boolean {
  const combo = BattleState.selfRole?.comboData
  // Unlike `hasActiveComboPubcard` of the role, this asks neither whether the combo is open or
  // without limit nor whether the card's spell is activated.
  if (!combo?.can_combo) return false
  return cardsOf(getSelfCardIdsByZoneType(CardZoneType.CZTHand)).some(
    card => card.category === CardCategoryType.CCATTPublic && followsNumber(combo, card.num),
  )
}

/** For how many turns the player may not use the card: as long as the longest of its bans lasts. */
export function getCardJinZhiBuffRemain(cardId: number): number {
  const bans = BattleState.selfRole?.getAllBuffer().filter(buff => buff.buff_id === SpellIds.BUFF_JINZHI) ?? []
  // Two bans of 2 and 4 turns on the card give 4. The leading 0 answers when there is none, as the
  // maximum of nothing would be -Infinity.
  return Math.max(0, ...bans.filter(({ data }) => data.includes(cardId)).map(({ duration }) => duration))
}

/** The item that changes the opening hand. */
export function getSwitchCardItem(): ItemConfRow | undefined {
  return ItemDataMgr.getItemDataById(ItemDataMgr.getItemIdsByType(ItemType.ITShouQiKa)?.[0] ?? 0)
}

export function buffHasEffectType(
  buff: logicmsg.CNotifyRoleBuffEffect | null | undefined,
  effectType: number,
  exceptSpellId = 0,
): boolean {
  // An `exceptSpellId` of 0 means no exception, so buffs whose own `from_spell_id` is 0 are not
  // left out by it.
  if (!buff || (exceptSpellId && buff.from_spell_id === exceptSpellId)) return false
  return buff.effects.some(effect => effect.effect_type === effectType)
}

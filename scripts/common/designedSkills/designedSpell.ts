import { HeroSpellType } from '#common/GameEnum'
import type { CardFilterData, RoleFilterData, SpellRow } from '#common/tables/rows'
import { gameconf, type gamedef } from '#schema/messages'

const { SpellTypeHero } = gameconf.SpellType
const { SpellTagActive, SpellTagLimit, SpellTagTrigger } = gameconf.SpellTagType
const { CZTHand } = gameconf.CardZoneType
const { CCATTPublic } = gameconf.CardCategoryType

/** What a designed skill can ask while it is at work: the first number of the question. */
export enum SkillAsk {
  /** Followed by how many there may be, and who can be chosen. */
  targets = 1,
  /** The same, for who loses cards to somebody else. */
  giver = 2,
  /** Followed by the kind of cards that the user of the skill may hold. */
  guess = 3,
  card = 4,
  /** Whether the second action of the sentence follows. */
  goOn = 5,
}

/** Active skills are used by hand; all others wait for an event. */
export const needsEvent = (type: HeroSpellType): boolean =>
  type !== HeroSpellType.Active && type !== HeroSpellType.ActiveLimit

/** As the table marks skills of the same kinds. What must happen is neither used nor offered. */
const tags: Readonly<Record<number, readonly gameconf.SpellTagType[]>> = {
  [HeroSpellType.Active]: [SpellTagActive],
  [HeroSpellType.Trigger]: [SpellTagTrigger],
  [HeroSpellType.ActiveLimit]: [SpellTagLimit],
  [HeroSpellType.LockLimit]: [SpellTagLimit],
  [HeroSpellType.TriggerLimit]: [SpellTagLimit, SpellTagTrigger],
}

/** A skill that a player has designed, as if it stood in the table of spells. */
export function spellRowOf({ spell_id, name, client_spell_type, price }: gamedef.WorkshopHeroInfo.Spell): SpellRow {
  const IsActive = !needsEvent(client_spell_type)
  const Tags = [...(tags[client_spell_type] ?? [])]
  const Animation = [{ AnimType: 8, WaitTime: 500 }]
  const row = { SpellId: spell_id, Name: name, SpellType: SpellTypeHero, IsActive, Tags, TagData: new Set(Tags) }
  return { ...row, Animation, ...(price && { Price: price }) }
}

/** Whom its user may choose; nothing when he chooses nobody. */
export const roleFilterOf = (
  { name, target_count, not_self, like_spell }: gamedef.WorkshopHeroInfo.Spell,
  filters: Readonly<Record<string, RoleFilterData>>,
): RoleFilterData | undefined =>
  target_count
    ? { ...filters[like_spell], name, targetCntMin: 1, targetCntMax: target_count, ...(not_self && { cannotSelf: 1 }) }
    : undefined

/** The cards that he chooses with it. */
export function cardFilterOf({ name, price }: gamedef.WorkshopHeroInfo.Spell): CardFilterData | undefined {
  const count = price?.turns_card ? 1 : price?.cards
  if (!price || !count) return undefined
  const types = price.card_types.length ? { cardTypes: price.card_types } : {}
  const counts = { targetCntMin: count, targetCntMax: count }
  return { name, ...counts, categoryType: CCATTPublic, targetZones: [CZTHand], ...types }
}

/** Whether a card can be chosen with the skill, by the spells of all public cards in hand. One that turns leaves the price. */
export function canGive(
  { cards, card_spell, turns_card }: gamedef.WorkshopHeroInfo.Price,
  card: number,
  held: readonly number[],
): boolean {
  const pays = (spell: number) => !card_spell || spell === card_spell
  return turns_card ? held.filter(pays).length - Number(pays(card)) >= cards : pays(card)
}

type Attributes = Record<'strength' | 'intellect' | 'speed', number>

/** Whether somebody has what the skill takes, besides cards. Nobody pays with the last hit point. */
export const canPay = (
  price: gamedef.WorkshopHeroInfo.Price,
  hp: number,
  { strength, intellect, speed }: Attributes,
): boolean =>
  (!price.hp || hp > price.hp) &&
  strength >= price.strength &&
  intellect >= price.intellect &&
  speed >= price.speed &&
  Math.max(strength, intellect, speed) >= price.any_attribute

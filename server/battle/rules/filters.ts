/*
 * Answers which cards and roles a spell may choose, by joining the rows of the filter table with
 * the spell's own checks in the battle's book. `fits` judges a single card and `reaches` a single
 * role; the choosable lists are built from these two. A condition missing from a row excludes
 * nobody, but a missing row means that nothing can be chosen.
 */
import { TargetSide } from '#common/GameEnum'
import type { CardFilterData, RoleFilterData } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { table } from '#server/tables'
import { attackRuleId } from './spellIds'

const { CZTHand } = gameconf.CardZoneType
const { GTTRole } = gameconf.GameTurnType
const filters = table('spell_filter')

/** Which cards the user of a spell chooses; nothing if he chooses none. */
export const cardFilter = ({ book }: Battle, spell: number): CardFilterData | undefined =>
  book.spells[spell]?.without === 'cards' ? undefined : filters.CardFilter?.[spell]

/**
 * A spell marked as going without roles loses its filter only under this turn type; under others
 * the table still counts.
 */
export const roleFilter = ({ book, mode }: Battle, spell: number): RoleFilterData | undefined =>
  book.spells[spell]?.without === 'roles' && mode.conf.TurnType === GTTRole ? undefined : filters.RoleFilter?.[spell]

function fits(by: Role, spell: number, card: Card): boolean {
  const { battle } = by
  const filter = cardFilter(battle, spell)
  // `takes` can only narrow the choice: a card it accepts must still meet every condition of the
  // row.
  if (!filter || !(battle.book.spells[spell]?.takes?.(card, by) ?? true)) return false
  const { categoryType, cardTypes, suits, targetZones } = filter
  return (
    (!categoryType || categoryType === card.template.Category) &&
    (!cardTypes || cardTypes.includes(card.template.Type)) &&
    (!suits || suits.includes(card.suit)) &&
    (!targetZones || targetZones.includes(card.zone.type))
  )
}

/** Cards of the role that the spell may choose. */
export const choosableCards = (role: Role, spell: number) =>
  [...role.hand.cards, ...role.equip.cards].filter(card => fits(role, spell, card))

/** Whether the others believe that the role could pay for the spell: they count its cards, and know no faces. */
export function seemsAble(role: Role, spell: number): boolean {
  // Type and suit are left out on purpose, since checking them would give away hidden cards. A
  // spell that needs two hand cards seems possible with three in hand, even if none has the right
  // suit. Without a filter the minimum is 0 and the answer is yes.
  const { categoryType, targetZones, targetCntMin = 0 } = cardFilter(role.battle, spell) ?? {}
  const counted = [...role.hand.cards, ...role.equip.cards].filter(
    ({ template, zone }) =>
      (!categoryType || categoryType === template.Category) && (!targetZones || targetZones.includes(zone.type)),
  )
  return counted.length >= targetCntMin
}

/**
 * Whether the role holds at least `cardNum` matching cards. Unless the row says otherwise, a hand
 * is judged by its public cards; a zone other than the hand is read as equipment, and card type 0
 * matches every card.
 */
function cardsIn(
  role: Role,
  { zoneType, cardNum, isPub = 1, cardType = 0 }: NonNullable<RoleFilterData['requestRoleCard']>[number],
) {
  const isHand = zoneType === CZTHand
  const cards = isHand ? (isPub ? role.publicCards : role.buildCards) : role.equip.cards
  return cards.filter(card => !cardType || card.template.Type === cardType).length >= cardNum
}

/** The next living seats to both sides. */
function areNeighbors(battle: Battle, one: Role, other: Role): boolean {
  // Relies on `others` being in seat order starting after `one`. With a single opponent left, the
  // first and the last are the same role, which is then a neighbor.
  const others = battle.others(one)
  return other === others[0] || other === others.at(-1)
}

function isOnSide({ mode }: Battle, by: Role, target: Role, { cannotSelf, targetSide }: RoleFilterData): boolean {
  if (cannotSelf && target === by) return false
  if (targetSide === TargetSide.self) return target === by
  // Both sides of the comparison must agree: for the team the target has to be a friend, for the
  // remaining side it must not be one.
  return !targetSide || (targetSide === TargetSide.team) === mode.areFriends(by, target)
}

const hasValues = (target: Role, { minStrength = 0, minIntellect = 0, minSpeed = 0 }: RoleFilterData) =>
  target.value('strength') >= minStrength &&
  target.value('intellect') >= minIntellect &&
  target.value('speed') >= minSpeed

/**
 * All of `buffIds` must be there, while a single one of `invisibleBuffIds` is enough to rule the
 * target out.
 */
const hasBuffs = (target: Role, { buffIds, invisibleBuffIds }: RoleFilterData) =>
  (!buffIds || buffIds.every(id => target.buff(id))) && !invisibleBuffIds?.some(id => target.buff(id))

const isHero = ({ hero }: Role, { heroTag, heroIds }: RoleFilterData) =>
  (!heroTag || !!conf.heroes.get(hero)?.Tags?.includes(heroTag)) && (!heroIds || heroIds.includes(hero))

/** Whether the spell of one role may choose another. */
export function reaches(battle: Battle, by: Role, spell: number, target: Role): boolean {
  // Being untouchable does not keep a role from choosing itself.
  if (target.isDead || (target !== by && target.is('untouchable'))) return false
  if (spell === attackRuleId && by.is('onlyNeighbors') && !areNeighbors(battle, by, target)) return false
  const filter = roleFilter(battle, spell)
  if (!filter || !isOnSide(battle, by, target, filter)) return false
  const { requestRoleCard, targetIshurt } = filter
  // The entries are alternatives: meeting one of them is enough.
  if (requestRoleCard && !requestRoleCard.some(each => cardsIn(target, each))) return false
  if (targetIshurt && !target.isHurt) return false
  if (!hasValues(target, filter) || !hasBuffs(target, filter) || !isHero(target, filter)) return false
  // The spell's own check comes last, so it may count on a living target that meets the whole row.
  return battle.book.spells[spell]?.aim?.(by, target, battle) ?? true
}

export const choosableRoles = (battle: Battle, by: Role, spell: number) =>
  battle.living.filter(target => reaches(battle, by, spell, target))

/** How many cards and roles the spell needs at least. */
export const needsCards = (battle: Battle, spell: number) => cardFilter(battle, spell)?.targetCntMin ?? 0
export const needsRoles = (battle: Battle, spell: number) => roleFilter(battle, spell)?.targetCntMin ?? 0

/** Whether an amount lies between the counts of a filter; without one there is nothing to choose. */
export const isEnough = (count: number, filter: { targetCntMin?: number; targetCntMax?: number } | undefined) =>
  count >= (filter?.targetCntMin ?? 0) && count <= (filter?.targetCntMax ?? 0)

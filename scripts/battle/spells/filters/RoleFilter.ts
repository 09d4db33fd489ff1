/*
 * Decides which roles can be selected for a spell, and puts into words what is asked for when one
 * cannot. Limits are read from the table row of the spell id, while `targetIds` is not part of
 * that row. `isAllow` checks the circumstances first and then, through `suits`, the role's own
 * attributes, buffs and hero. `isMeantFor` is a separate question of friend or enemy that
 * `isAllow` does not ask.
 */
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { forbiddenBy } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { FilterType } from '#common/GameEnum'
import type { RoleFilterData } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { getStatReqDesc } from '#common/texts/requirementText'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import { SpellFilter } from './SpellFilter'

const { CZTHand } = gameconf.CardZoneType

type CardNeeds = NonNullable<RoleFilterData['requestRoleCard']>

/** Which roles may be selected for a spell. */
export class RoleFilter extends SpellFilter {
  readonly filterType = FilterType.Role
  /**
   * In this and the other numeric limits, 0 means that nothing is asked.
   */
  cannotSelf = 0
  targetSide = 0
  /** Cards that the role must have; one of the needs is enough. */
  requestRoleCard: CardNeeds | undefined
  /** The player himself is selected from the start. */
  selfFirst = false
  minStrength = 0
  minIntellect = 0
  minSpeed = 0
  targetIshurt = 0
  /** The role must have all of these buffs. */
  buffIds: readonly number[] | undefined
  /** A role with one of these buffs cannot be chosen. */
  invisibleBuffIds: readonly number[] | undefined
  heroTag = 0
  heroIds: readonly number[] | undefined
  /** The server names the roles itself. */
  targetIds: readonly number[] | null = null

  constructor(spell: Spell) {
    super(spell)
    const row = SpellDataMgr.getRoleFilterData(spell.id)
    // This has to follow `super` and the field initialisers, which would otherwise put the
    // defaults back. A spell without a row keeps them.
    if (row) this.init(row)
  }

  init(row: RoleFilterData): void {
    this.setCounts(row)
    this.cannotSelf = row.cannotSelf ?? 0
    this.targetSide = row.targetSide ?? 0
    this.requestRoleCard = row.requestRoleCard
    this.selfFirst = !!row.selfFirst
    this.minStrength = row.minStrength ?? 0
    this.minIntellect = row.minIntellect ?? 0
    this.minSpeed = row.minSpeed ?? 0
    this.targetIshurt = row.targetIshurt ?? 0
    this.buffIds = row.buffIds
    this.invisibleBuffIds = row.invisibleBuffIds
    this.heroTag = row.heroTag ?? 0
    this.heroIds = row.heroIds
  }

  isAllow(role: RoleData): boolean {
    if (role.isDead) return false
    // Such a spell allows no role until a card is selected, so the verdict on the same role can
    // change with the selection.
    if (this.spell.filterRoleWhenSelectCard && !BattleMgr.selectedCardIds.length) return false
    if (this.cannotSelf && BattleMgr.isSelf(role.id)) return false
    if (role.hasBuff(SpellIds.BUFF_HUICHAO)) return false
    // Null sets no limit, but an empty list rules out each role.
    if (this.targetIds && !this.targetIds.includes(role.id)) return false
    if (this.targetSide && !BattleMgr.isTargetSide(this.targetSide, role.id)) return false
    if (this.requestRoleCard && !this.roleCardIsSatisfied(this.requestRoleCard, role)) return false
    return this.suits(role)
  }

  /** What the role itself is like. */
  private suits(role: RoleData): boolean {
    const { minStrength, minIntellect, minSpeed, targetIshurt, buffIds, invisibleBuffIds, heroTag, heroIds } = this
    if (minStrength && role.strength < minStrength) return false
    if (minIntellect && role.intellect < minIntellect) return false
    if (minSpeed && role.speed < minSpeed) return false
    // Either sign of a wound is enough: `isHurt`, or a positive `hpLost`.
    if (targetIshurt && !role.isHurt && role.hpLost <= 0) return false
    // One missing buff of this list rules the role out, while in the next list one present buff
    // does.
    if (buffIds?.some(id => !role.hasBuff(id))) return false
    if (invisibleBuffIds?.some(id => role.hasBuff(id))) return false
    if (heroTag && !role.heroData?.Tags?.includes(heroTag)) return false
    // An undefined list accepts any hero.
    return !heroIds || heroIds.includes(role.hero_id)
  }

  /** Nobody is healed who is no friend, and no friend struck, unless the player himself points at him. */
  isMeantFor({ id }: RoleData): boolean {
    const isEnemy = BattleMgr.isEnemy(id)
    // An enemy is meant unless the spell starts with the player himself; anybody else, the player
    // included, is meant unless it excludes him. A spell with `selfFirst` thus leaves out enemies,
    // and one with `cannotSelf` leaves out friends.
    return isEnemy ? !this.selfFirst : !this.cannotSelf
  }

  /** Why the player cannot choose a role that is not allowed. */
  refusal(role: RoleData): string {
    if (role.isDead) return StringUtils.Format(words_ch.refusal_fallen, role.heroNameDesc)
    // Asked before buffs and limits, because without a card no role would pass and any other
    // reason would mislead.
    if (this.spell.filterRoleWhenSelectCard && !BattleMgr.selectedCardIds.length) return words_ch.refusal_card_first
    // The hiding buff checked in `isAllow` is joined with those from the table, so both are
    // explained in the same way.
    const hidden = forbiddenBy(role, SpellIds.BUFF_HUICHAO, ...(this.invisibleBuffIds ?? []))
    if (hidden) return role.heroNameDesc + hidden
    return StringUtils.Format(words_ch.refusal_role, this.wanted || words_ch.refusal_lit_role)
  }

  /** In words, what the roles are like that can be chosen. */
  get wanted(): string {
    const { minStrength, minIntellect, minSpeed, buffIds, requestRoleCard } = this
    // The position in the array becomes the `StatType`, so the order strength, intellect, speed
    // must stay. Zeros drop out without shifting the rest: 0, 4, 0 becomes one entry with type 1
    // and value 4.
    const least = [minStrength, minIntellect, minSpeed].flatMap((Value, StatType) => (Value ? { StatType, Value } : []))
    // A required side takes precedence; that the player himself is excluded is mentioned only
    // without one.
    const side = this.targetSide ? word(`refusal_side_${this.targetSide}`) : this.cannotSelf && words_ch.refusal_others
    // A missing `isPub` is read as 1, matching `roleCardIsSatisfied`. Only the words for hand
    // cards tell public from hidden.
    const cards = requestRoleCard?.map(({ zoneType, isPub = 1 }) =>
      word(zoneType === CZTHand ? `refusal_hand_${isPub}` : `refusal_zone_${zoneType}`),
    )
    const parts = [
      side,
      cards?.join(words_ch.lb_or),
      this.targetIshurt && words_ch.refusal_hurt,
      least.length > 0 && getStatReqDesc(least, false),
      ...(buffIds ?? []).map(id => StringUtils.Format(words_ch.refusal_marked, SpellDataMgr.getBuff(id)?.Name ?? '')),
    ]
    // Limits that do not apply left false, 0, undefined or empty text behind, which is removed
    // here. If nothing remains, `refusal` falls back to its general wording.
    return parts.filter(Boolean).join('、')
  }

  /**
   * Needs are alternatives: with one for 2 cards and another for 1, a role that meets either
   * passes. Counts are compared per need and not added up, and an empty list is met by nobody.
   */
  roleCardIsSatisfied(needs: CardNeeds, role: RoleData): boolean {
    const { invalidBuffIds } = this.spell
    return needs.some(({ zoneType, cardNum, isPub, cardType }) => {
      const isPublic = isPub === undefined || !!isPub
      return BattleMgr.getRoleCardcountByZoneType(role, zoneType, isPublic, invalidBuffIds, cardType) >= cardNum
    })
  }
}

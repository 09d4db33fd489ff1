/*
 * Decides whether a spell may be aimed at a role. The spell's table row is kept whole as the
 * rules, and isAllow asks first about the state of the battle and the selection, then about the
 * cards the role has, and last about the role's own attributes, buffs and hero. The first
 * condition that fails refuses the role; those the row leaves out are skipped.
 */
import { FilterType } from '#common/enums'
import { SpellDataMgr } from '#common/SpellDataMgr'
import type { RoleFilterData } from '#common/tables'
import { BattleMgr } from '../state/BattleMgr'
import type { RoleData } from '../state/RoleData'
import type { SpellConditions } from './SpellConditions'
import { SpellFilter } from './SpellFilter'
import { SpellIds } from './SpellIds'

type CardNeeds = NonNullable<RoleFilterData['requestRoleCard']>

/** Which roles may be selected for a spell. */
export class RoleFilter extends SpellFilter {
  readonly filterType = FilterType.Role
  private rules: RoleFilterData = {}
  /** The server names the roles itself. */
  targetIds: readonly number[] | null = null

  constructor(spell: SpellConditions) {
    super(spell)
    const row = SpellDataMgr.getRoleFilterData(spell.id)
    // Has to follow super, as the initialiser of rules would otherwise replace the row with an
    // empty object.
    if (row) this.init(row)
  }

  init(row: RoleFilterData): void {
    this.setCounts(row)
    // Kept without copying, so a later change to the row changes this filter too.
    this.rules = row
  }

  /** The player himself is selected from the start. */
  get selfFirst(): boolean {
    return !!this.rules.selfFirst
  }

  get requestRoleCard(): CardNeeds | undefined {
    return this.rules.requestRoleCard
  }

  isAllow(role: RoleData): boolean {
    if (role.isDead) return false
    // Such a spell accepts no role until at least one card is selected.
    if (this.spell.filterRoleWhenSelectCard && !BattleMgr.selectedCardIds.length) return false
    if (this.rules.cannotSelf && BattleMgr.isSelf(role.id)) return false
    if (role.hasBuff(SpellIds.BUFF_HUICHAO)) return false
    // null sets no limit, while an empty list refuses everybody.
    if (this.targetIds && !this.targetIds.includes(role.id)) return false
    if (this.rules.targetSide && !BattleMgr.isTargetSide(this.rules.targetSide, role.id)) return false
    if (this.requestRoleCard && !this.roleCardIsSatisfied(this.requestRoleCard, role)) return false
    return this.suits(role)
  }

  /** What the role itself is like. */
  private suits(role: RoleData): boolean {
    // A minimum of 0 is the same as none.
    const { minStrength = 0, minIntellect = 0, minSpeed = 0 } = this.rules
    const { targetIshurt, buffIds, invisibleBuffIds, heroTag, heroIds } = this.rules
    if (minStrength && role.strength < minStrength) return false
    if (minIntellect && role.intellect < minIntellect) return false
    if (minSpeed && role.speed < minSpeed) return false
    // Either sign of harm is enough: the isHurt flag or lost hit points.
    if (targetIshurt && !role.isHurt && role.hpLost <= 0) return false
    // The role needs all of buffIds but may have none of invisibleBuffIds.
    if (buffIds?.some(id => !role.hasBuff(id))) return false
    if (invisibleBuffIds?.some(id => role.hasBuff(id))) return false
    // A role without hero data fails as soon as a tag is asked for.
    if (heroTag && !role.heroData?.Tags?.includes(heroTag)) return false
    return !heroIds || heroIds.includes(role.hero_id)
  }

  /** One of them is enough. */
  roleCardIsSatisfied(needs: CardNeeds, role: RoleData): boolean {
    const { invalidBuffIds } = this.spell
    return needs.some(({ zoneType, cardNum, isPub, cardType }) => {
      // Left out, isPub means public cards; only a value such as 0 or false asks for the others.
      const isPublic = isPub === undefined || !!isPub
      return BattleMgr.getRoleCardcountByZoneType(role, zoneType, isPublic, invalidBuffIds, cardType) >= cardNum
    })
  }
}

/*
 * Rewrites messages about life, skills and tags for a spectator while a hero is hidden. A method
 * gives back the message itself, a changed copy, or null where nothing of it may be seen. All of
 * them look the role up in the battle at the moment of the message, so a hero that is revealed
 * later is shown plainly from then on.
 */
import { logicmsg, type MessageType } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import type { Guest } from './Audience'

const { RoleTag } = logicmsg
const { ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP } = RoleTag
/** Everybody sees these, also of a hidden hero. */
const openTags = new Set([ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP])
const { MARK_LOST_HP } = logicmsg.CNotifyUpdateHp.Mark

const lostHp = ({ maxHp, hp }: Role) => maxHp - hp

/**
 * An undefined role counts as not hidden, so a message whose role_id finds nobody passes
 * unchanged.
 */
export const isHidden = (role: Role | undefined) => !!role && (role.isFaceDown || role.isSecret)

/** How skills and life look to a spectator who does not know who sits there: he sees only what a hidden hero has lost. */
export function withoutHiddenHeroes(battle: Battle, guest: Guest) {
  const ofOpenHero = (one: { role_id: number }) => (isHidden(battle.role(one.role_id)) ? null : one)
  return {
    CNotifyAddSpell: ofOpenHero,
    CNotifyRemoveSpell: ofOpenHero,
    CNotifyRoleHeroSpirit: ofOpenHero,
    CNotifyUpdateHp(one: logicmsg.CNotifyUpdateHp) {
      const role = battle.role(one.role_id)
      // With maxHp 4 and hp 3, cur_hp becomes 1, and the mark says that the number is a loss. The
      // true maximum and rest stay unknown.
      return role?.isFaceDown ? { ...one, cur_hp: lostHp(role), mark: MARK_LOST_HP } : one
    },
    CNotifyUpdateRoleTag: (one: logicmsg.CNotifyUpdateRoleTag) => (openTags.has(one.tag) ? one : ofOpenHero(one)),
    CNotifyUpdateRoleTags(one: logicmsg.CNotifyUpdateRoleTags) {
      const role = battle.role(one.role_id)
      if (!role?.isFaceDown) return one
      // The list could hold tags that give the hero away, so this single tag goes to the guest in
      // its place, and the null below withholds the list itself.
      const lost = { role_id: role.id, tag: ROLE_TAG_LOST_HP, data: { uValue: lostHp(role) } }
      guest.show(logicmsg.CNotifyUpdateRoleTag as unknown as MessageType, lost)
      return null
    },
  }
}

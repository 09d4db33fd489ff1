/*
 * Wraps a guest so that a spectator of one seat gets its messages without the secrets that only
 * this seat knows. Each message first brings the spectator up to date on heroes who have been
 * revealed since, and is then dropped, changed or passed on according to its type. Hidden heroes
 * wait in a map until they are neither secret nor face down; then hero, tags and skills are told.
 */
import { logicmsg, type MessageType } from '#schema/messages'
import { tellHero, tellSkills } from '#server/battle/rules/heroes'
import type { Role } from '#server/battle/state/Role'
import type { Guest } from './Table'

const { RoleTag } = logicmsg
const { ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP } = RoleTag
/** Everybody sees these, also of a hidden hero. */
const openTags = new Set([ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP])
const { MARK_LOST_HP } = logicmsg.CNotifyUpdateHp.Mark

const isHidden = (role: Role | undefined) => !!role && (role.isFaceDown || role.isSecret)

/** A spectator who learns no more of heroes and identities than the foes of the seat that he watches. */
export function veil(guest: Guest, watched: Role, isAskedInSecret: () => boolean): Guest {
  const { battle } = watched
  /** Heroes that only the watched seat knows, and whether the spectator sees somebody sit there. */
  const veiled = new Map<Role, boolean>()
  // The method returned below has the same name but calls this function, since a method's name is
  // not in scope in its own body.
  const show = (type: MessageType, message: object) => guest.show(type, message)

  const hidesHero = ({ role_id }: { role_id: number }) => isHidden(battle.role(role_id))
  // True withholds a message; a type without an entry goes on to the changes further down.
  const hides = new Map<unknown, (message: never) => boolean>([
    [logicmsg.CNotifyPreSelectHero, () => true],
    [logicmsg.CNotifyPreviewSpell, () => true],
    [logicmsg.CNotifyRemovePreviewSpell, () => true],
    [logicmsg.CNotifyRoleHeroSpirit, hidesHero],
    [logicmsg.CNotifyAddSpell, hidesHero],
    [logicmsg.CNotifyRemoveSpell, hidesHero],
    [logicmsg.CNotifyUpdateRoleTag, (one: logicmsg.CNotifyUpdateRoleTag) => !openTags.has(one.tag) && hidesHero(one)],
    [logicmsg.CNotifyRoleFigure, ({ role_id }: logicmsg.CNotifyRoleFigure) => !battle.role(role_id)?.isKnown],
    [logicmsg.CAskOperate, isAskedInSecret],
  ])

  const lostHp = ({ maxHp, hp }: Role) => maxHp - hp

  return {
    show(type, message) {
      unveil()
      if (hides.get(type)?.(message as never)) return
      const role = battle.role((message as { role_id?: number }).role_id ?? 0)
      if (type === logicmsg.CAskSelectHero) show(type, { ...message, heroes: [], decks: [] })
      else if (type === logicmsg.CNotifySetHero) setHero(message as logicmsg.CNotifySetHero)
      else if (type === logicmsg.CNotifyTriggerSpell && watched.isFaceDown) show(type, { ...message, datas: [] })
      else if (type === logicmsg.CNotifyUpdateHp && role?.isFaceDown) {
        // Of 8 hp with 5 left, cur_hp carries the 3 that are lost, and the mark says so.
        show(type, { ...message, cur_hp: lostHp(role), mark: MARK_LOST_HP })
      } else if (type === logicmsg.CNotifyUpdateRoleTags && role?.isFaceDown) {
        const lost = { role_id: role.id, tag: ROLE_TAG_LOST_HP, data: { uValue: lostHp(role) } }
        show(logicmsg.CNotifyUpdateRoleTag as unknown as MessageType, lost)
      } else show(type, message)
    },
  }

  function setHero(notice: logicmsg.CNotifySetHero): void {
    const role = battle.role(notice.id)!
    if (notice.hero_conf_id && isHidden(role)) {
      // Noted as not yet seated. The call that follows shows a face-down hero at once, unless the
      // role is still secret.
      veiled.set(role, false)
      unveil()
    } else show(logicmsg.CNotifySetHero as unknown as MessageType, notice)
  }

  /** The watched seat is told nothing when others learn what it has known all the time. */
  function unveil(): void {
    for (const [role, isSeated] of veiled) {
      // Stays in the map and is looked at again before the next message.
      if (role.isSecret) continue
      if (!role.isFaceDown) {
        // Taken out so that later messages do not tell the hero again; a Map allows this while it
        // is being iterated.
        veiled.delete(role)
        battle.aside(show, () => tellAll(role))
      } else if (!isSeated) {
        veiled.set(role, true)
        show(logicmsg.CNotifySetHero as unknown as MessageType, { id: role.id, is_face_down: true })
      }
    }
  }

  function tellAll(role: Role): void {
    const to = [watched]
    tellHero(battle, role, to)
    // Before the battle is open, the hero is all there is to tell.
    if (!battle.isOpen) return
    battle.tags(role, to)
    // Sets back the loss that was shown while the hero was face down.
    battle.tag(role, ROLE_TAG_LOST_HP, { uValue: 0 }, to)
    tellSkills(battle, role, to)
  }
}

import { logicmsg, type MessageType } from '#schema/messages'
import { tellHero, tellSkills } from '#server/battle/rules/heroes'
import type { Role } from '#server/battle/state/Role'
import type { Guest } from './Audience'
import { isHidden } from './withoutHiddenHeroes'

/** Heroes that only the watched seat knows. It is told nothing when others learn that, so a spectator is told here. */
export class VeiledHeroes {
  /** Whether the spectator sees somebody sit there. */
  private readonly seated = new Map<Role, boolean>()

  constructor(
    private readonly watched: Role,
    private readonly guest: Guest,
  ) {}

  /** What the spectator may see of it now. */
  withhold(notice: logicmsg.CNotifySetHero): object | null {
    const role = this.watched.battle.role(notice.id)!
    if (!notice.hero_conf_id || !isHidden(role)) return notice
    this.seated.set(role, false)
    this.unveil()
    return null
  }

  /** Tells what has become known since. */
  unveil(): void {
    for (const [role, isSeated] of this.seated) {
      if (role.isSecret) continue
      if (!role.isFaceDown) {
        this.seated.delete(role)
        role.battle.aside(
          (type, message) => this.guest.show(type, message),
          () => this.tellAll(role),
        )
      } else if (!isSeated) {
        this.seated.set(role, true)
        this.guest.show(logicmsg.CNotifySetHero as unknown as MessageType, { id: role.id, is_face_down: true })
      }
    }
  }

  private tellAll(role: Role): void {
    const { battle } = role
    const to = [this.watched]
    tellHero(battle, role, to)
    if (!battle.isOpen) return
    battle.tags(role, to)
    battle.tag(role, logicmsg.RoleTag.ROLE_TAG_LOST_HP, { uValue: 0 }, to)
    tellSkills(battle, role, to)
  }
}

import { logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { isAccepted } from './choose'
import { tellHero, tellSkills } from './heroes'

const faceUpRule = 10007
const offerRound = 3
const { ROLE_TAG_FACE_DOWN, ROLE_TAG_LOST_HP } = logicmsg.RoleTag

/** A hidden hero shows itself: from now on its skills work, and everybody knows its force. */
export function faceUp(battle: Battle, role: Role): void {
  if (!role.isFaceDown) return
  role.isFaceDown = false
  role.previews.clear()
  role.changed()
  battle.tag(role, ROLE_TAG_FACE_DOWN, { bValue: false }, [role])
  const others = battle.roles.filter(each => each !== role)
  tellHero(battle, role, others)
  battle.tags(role)
  // What was known so far counts no longer.
  battle.tag(role, ROLE_TAG_LOST_HP, { uValue: 0 }, others)
  tellSkills(battle, role, others)
  battle.update(role)
}

/** Some forget that they still hide: once they are asked. */
export function* offerFaceUp(battle: Battle, role: Role): Steps {
  if (!role.isFaceDown || battle.round !== offerRound) return
  if (yield* isAccepted(role.use(faceUpRule), role, 1)) faceUp(battle, role)
}

/** Marks a skill that may turn its hidden hero up when its moment comes. */
export function preview(battle: Battle, role: Role, spell: number, isWanted: boolean): void {
  if (!role.isFaceDown || !role.skills.includes(spell)) return
  const message = { role_id: role.id, spell_id: spell, spell_ids: [spell] }
  if (isWanted) {
    role.previews.add(spell)
    battle.tell(logicmsg.CNotifyPreviewSpell, message, [role])
  } else if (role.previews.delete(spell)) battle.tell(logicmsg.CNotifyRemovePreviewSpell, message, [role])
  role.changed()
}

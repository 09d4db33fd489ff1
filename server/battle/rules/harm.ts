/*
 * Changes hit points by damage, plain loss or healing, with `changeHp` as the common step that
 * writes and reports them. `hurt` lets powers alter the harm first, then armor and shields, then
 * takes the hit points, and only after a possible death lets powers react to the result. `lose`
 * skips the powers and shields that lessen damage, but can kill just the same.
 */
import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { wearOff } from '#server/battle/state/buffs'
import type { Harm } from '#server/battle/state/Moments'
import type { Role } from '#server/battle/state/Role'
import { armorBuff, shieldBuff } from './buffIds'
import { dying } from './dying'
import { happens } from './happens'

const { DTNone, DTPhysical } = gameconf.DamageType
const { ROLE_TAG_DAMAGE_HP } = logicmsg.RoleTag

interface HpCause {
  by?: Role | null
  spell?: number
  card_id?: number
  type?: gameconf.DamageType
}

function changeHp(battle: Battle, role: Role, change: number, { by, spell, card_id, type }: HpCause): void {
  // A boss feels every blow, but has no end of hit points.
  if (!role.isBoss) role.hp += change
  const notice = {
    role_id: role.id,
    cur_hp: role.hp,
    change_hp: change,
    damage_type: type ?? DTNone,
    src_role_id: by?.id ?? 0,
    spell_caster_id: by?.id ?? 0,
    spell_id: spell ?? 0,
    card_id: card_id ?? 0,
  }
  const insiders = battle.insiders(role)
  battle.tell(logicmsg.CNotifyUpdateHp, notice, insiders)
  if (role.isFaceDown) {
    const others = battle.roles.filter(each => !insiders.includes(each))
    const mark = logicmsg.CNotifyUpdateHp.Mark.MARK_LOST_HP
    // Others learn only how much a hidden hero has lost, not what it has left: with 3 of 4 hit
    // points they are sent 1, and the mark says how to read it.
    battle.tell(logicmsg.CNotifyUpdateHp, { ...notice, cur_hp: role.maxHp - role.hp, mark }, others)
  }
  // Some powers depend on the hit points.
  battle.update(role)
}

/** Deals damage, which powers and shields may lessen, and returns what got through. */
export function* hurt(battle: Battle, harm: Harm): Steps<number> {
  const { target, by, spell, card } = harm
  if (target.isDead || harm.amount <= 0) return 0
  if (by) yield* happens(battle, 'dealing', { role: by, other: target, harm })
  yield* happens(battle, 'taking', { role: target, other: by, harm })
  // A reaction to the two moments above may already have killed the target.
  if (target.isDead) return 0
  // Powers may have changed its kind, and with it what stops it.
  const { type } = harm
  // Fractions are cut off and negative amounts become 0, so 2.5 counts as 2. Armor goes first and
  // stops physical damage only; the shield meets just what is left.
  let amount = Math.max(0, Math.floor(harm.amount))
  if (amount && type === DTPhysical) amount = wearOff(battle, target, armorBuff, amount)
  if (amount) amount = wearOff(battle, target, shieldBuff, amount)
  const isShielded = harm.amount > 0 && !amount
  // Written back so that later reactions see what got through, not what was intended.
  harm.amount = amount
  // Shields took all of it.
  if (isShielded) changeHp(battle, target, 0, { by, spell, card_id: card?.id, type })
  if (!amount) return 0
  const before = target.hp
  // Hit points stop at zero, but the tallies below count the full amount: a blow of 5 against 2
  // hit points takes 2 and counts as 5.
  changeHp(battle, target, -Math.min(amount, target.hp), { by, spell, card_id: card?.id, type })
  if (by && by !== target) {
    by.damage += amount
    if (!battle.areAllies(by, target)) {
      by.tally.damage += amount
      by.tally.turn += amount
      by.tally.best = Math.max(by.tally.best, by.tally.turn)
    }
    battle.tag(by, ROLE_TAG_DAMAGE_HP, { uValue: by.damage })
  }
  if (target.hp <= 0) yield* dying(battle, target, by, { before, isDamaged: true })
  if (by && !by.isDead) yield* happens(battle, 'dealt', { role: by, other: target, harm })
  if (!target.isDead) yield* happens(battle, 'taken', { role: target, other: by, harm })
  // Comes after a possible rescue, so the event carries the hit points from before the blow, and
  // the role may have been healed since.
  yield* weakened(battle, target, by, before)
  return amount
}

/** Takes hit points that are no damage: nothing lessens them. */
export function* lose(battle: Battle, role: Role, amount: number, cause: HpCause = {}): Steps {
  if (role.isDead || amount <= 0) return
  const before = role.hp
  changeHp(battle, role, -Math.min(amount, role.hp), cause)
  if (role.hp <= 0) yield* dying(battle, role, cause.by ?? null, { before, isDamaged: false })
  yield* weakened(battle, role, cause.by ?? null, before)
}

function* weakened(battle: Battle, role: Role, other: Role | null, before: number): Steps {
  if (!role.isDead) yield* happens(battle, 'weakened', { role, other, before })
}

export function* heal(battle: Battle, role: Role, amount: number, cause: HpCause = {}): Steps<number> {
  // Healing stops at the maximum: 2 points for a role at 3 of 4 gain 1, and only that 1 is tallied
  // and returned. At full health no power reacts.
  const gained = Math.min(amount, role.maxHp - role.hp)
  if (role.isDead || gained <= 0 || role.is('cannotHeal')) return 0
  changeHp(battle, role, gained, cause)
  if (cause.by && battle.areAllies(cause.by, role)) cause.by.tally.healed += gained
  yield* happens(battle, 'healed', { role, other: cause.by ?? null, amount: gained })
  return gained
}

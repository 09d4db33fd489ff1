import { BuffNumType } from '#common/GameEnum'
import type { Battle } from './Battle'
import type { Buff } from './Buff'
import { conf as tables } from './conf'
import { announce } from './Power'
import type { Role } from './Role'

interface NewBuff {
  conf: number
  role: Role
  caster: Role
  spell: number
  turns?: number
  stack?: number
  data?: number[]
  untilCaster?: boolean
  /** Starts with the next turn of the role. */
  isWaiting?: boolean
  isAura?: boolean
  /** Has its own time and data, whatever others of its kind there are. */
  isApart?: boolean
}

/** Those that add up have an effect for each time they were given, and each of these ends in its own time. */
const addsUp = (conf: number) => tables.buffs.get(conf)?.NumType === BuffNumType.Stack

/** Puts a buff on a role. The same one again, of the same role, lasts as long as the longer of both. */
export function addBuff(battle: Battle, made: NewBuff): void {
  const { conf, role, caster, spell, turns = 0, stack = 1, data = [] } = made
  const { untilCaster = false, isWaiting = false, isAura = false, isApart = false } = made
  if (role.isDead) return
  const isSame = (each: Buff) =>
    each.conf === conf &&
    each.spell === spell &&
    each.caster === caster &&
    each.isWaiting === isWaiting &&
    (each.turns === turns || !addsUp(conf))
  let buff = isApart ? undefined : role.buffs.find(isSame)
  if (buff) {
    buff.stack += stack
    buff.turns = Math.max(buff.turns, turns)
    buff.data = [...buff.data, ...data]
  } else {
    const id = battle.newId()
    buff = { id, conf, role, caster, spell, turns, isWaiting, stack, data: [...data], untilCaster, isAura }
    role.buffs.push(buff)
  }
  role.changed()
  battle.tellBuff(buff)
  battle.update(role)
}

export function removeBuff(battle: Battle, buff: Buff): void {
  const { role } = buff
  const at = role.buffs.indexOf(buff)
  if (at < 0) return
  role.buffs.splice(at, 1)
  role.changed()
  battle.tellBuff(buff, true)
  battle.update(role)
}

/** Takes stacks off; what is left of the count was more than the buff had. */
export function wearOff(battle: Battle, role: Role, conf: number, count: number): number {
  for (const buff of role.buffs.filter(each => each.conf === conf)) {
    if (!count) break
    const taken = Math.min(buff.stack, count)
    buff.stack -= taken
    count -= taken
    if (buff.stack) battle.tellBuff(buff)
    else removeBuff(battle, buff)
  }
  return count
}

/** Puts on and takes off the buffs that belong to powers at work. */
export function updateAuras(battle: Battle, role: Role): void {
  const { auras } = role.powers
  if (!auras.length && !role.buffs.some(buff => buff.isAura)) return
  const working = auras.filter(({ power: { aura }, use }) => aura!.if?.(use) ?? true)
  const wanted = new Map(working.map(({ power: { aura, isTold }, use }) => [aura!.buff, { use, isTold }]))
  for (const buff of role.buffs.filter(each => each.isAura)) if (!wanted.has(buff.conf)) removeBuff(battle, buff)
  for (const [conf, { use, isTold }] of wanted) {
    if (role.buff(conf)) continue
    // What a hero brings along is no news.
    if (isTold && battle.round) announce(use)
    addBuff(battle, { conf, role, caster: role, spell: use.spell, isAura: true })
  }
}

/** What was put on the role for this turn begins. */
export function wake(battle: Battle, role: Role): void {
  for (const buff of role.buffs.filter(each => each.isWaiting)) {
    buff.isWaiting = false
    role.changed()
    battle.tellBuff(buff)
    battle.update(role)
  }
}

/** The buffs that last a number of turns get older. */
export function age(battle: Battle, isDue: (buff: Buff) => boolean): void {
  const isOlder = (buff: Buff) => buff.turns > 0 && !buff.isWaiting && isDue(buff)
  for (const buff of battle.living.flatMap(role => role.buffs).filter(isOlder)) {
    buff.turns--
    if (buff.turns) battle.tellBuff(buff)
    else removeBuff(battle, buff)
  }
}

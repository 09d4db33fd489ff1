import { ZszbFigureType } from '#common/GameEnum'
import type { ModeConfRow } from '#common/tables/rows'
import { logicmsg } from '#schema/messages'
import { isAccepted } from '#server/battle/rules/choose'
import { campOf, dealFigures, isGuard, isKing, kingOf, tellFigure, unmask } from '#server/battle/rules/figures'
import { fillPile, layOut, open } from '#server/battle/rules/setup'
import { type Sides, trust } from '#server/battle/rules/trust'
import { turns } from '#server/battle/rules/turn'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { addBuff, removeBuff } from '#server/battle/state/buffs'
import type { Mode } from '#server/battle/state/Mode'
import type { Role } from '#server/battle/state/Role'
import { pickHeroes, type Seats } from './pick'
import { rewardKiller } from './reward'
import type { Seat } from './Seat'

const { Abandon, ShenWang, MoWang } = ZszbFigureType
const heirSpell = 10008
/** Everybody knows the kings and strikes them first. It is the same for all gods, or a frail king falls before he has played. */
const crownLife = 26
export const revengeBuff = 67
const kingSkills: Record<number, number> = { [ShenWang]: 200096, [MoWang]: 200097 }

const sides: Sides = { of: campOf, isHidden: role => !role.isKnown }

/** Who fights alone lives by the quarrel of the kings, and strikes the stronger side until one is left. */
function envy({ battle }: Role, other: Role): number {
  if (!other.isKnown) return 0.5
  const known = battle.living.filter(role => role.isKnown)
  const strength = (roles: readonly Role[]) => roles.reduce((sum, { hp, hand }) => sum + hp + 2 * hand.cards.length, 0)
  return (2 * strength(known.filter(role => campOf(role) === campOf(other)))) / strength(known)
}

/** A hidden guard does not go for the other king at once, and leaves everybody guessing. */
const bluffRounds = 1

/** Foes are harmed and friends helped, as far as they can be told apart. */
function hostility(by: Role, other: Role): number {
  if (by.figure === Abandon) return envy(by, other)
  const trusted = trust(by, other, sides)
  const isBluffing = !by.isKnown && by.battle.round <= bluffRounds
  return (1 - trusted) * (!isKing(other) ? 1 : isBluffing ? 0.8 : 1.3) - trusted
}

/** If one who hides called his own king alone, everybody would know his side: both kings are asked, and judge him by his deeds. */
const helpers = (dying: Role) =>
  dying.isKnown ? dying.battle.friends(dying) : dying.battle.from(dying).filter(role => role === dying || role.isKnown)

/** Gods, demons and the forgotten: only the kings are known, and one camp is left in the end. */
export function identity(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  return {
    conf,
    areFriends: (one, other) => one === other || (other.isKnown && campOf(one) === campOf(other)),
    areAllies: (one, other) => campOf(one) === campOf(other),
    // A king who saw some of the others choose would know his guards.
    seesPick: (other, role) => other === role || (isKing(role) && !isKing(other)),
    hostility,
    helpers,
    life: (role, usual) => usual * (seats.length > 6 ? 1.9 : 1.6) + (isKing(role) ? crownLife : 0),
    *play(battle) {
      const { roles, random } = battle
      battle.firstSeat = random.between(1, seats.length)
      fillPile(battle)
      layOut(battle)
      dealFigures(roles, random)
      for (const role of roles) tellFigure(battle, role)
      const bySeat = (are: (role: Role) => boolean): Seats =>
        new Map(roles.flatMap((role, i) => (are(role) ? [[role, seats[i]!] as const] : [])))
      yield* pickHeroes(battle, bySeat(isKing))
      yield* pickHeroes(
        battle,
        bySeat(role => !isKing(role)),
      )
      for (const role of roles.filter(isKing)) crown(role)
      open(battle)
      yield* turns(battle)
    },
    winners({ living, roles }) {
      const camp = living[0] && campOf(living[0])
      if (!living.every(role => campOf(role) === camp)) return undefined
      return roles.filter(role => campOf(role) === camp)
    },
    *died(battle, role, by) {
      const figure = role.figure
      unmask(battle, role)
      if (!isKing(role)) return
      if (by && by !== role) yield* rewardKiller(battle, by)
      if (by && !by.isDead && by.buff(revengeBuff)) inherit(battle, by, kingOf(by.figure))
      if (!(yield* findHeir(battle, figure))) callForRevenge(battle, figure)
    },
  }
}

function crown(role: Role): void {
  role.skills.push(kingSkills[role.figure]!)
  role.changed()
}

/** The role becomes a king, with everybody watching. */
function inherit(battle: Battle, role: Role, figure: number): void {
  role.figure = figure
  role.isKnown = true
  crown(role)
  tellFigure(battle, role)
  battle.tell(logicmsg.CNotifyAddSpell, { role_id: role.id, spells: [{ spell_id: kingSkills[figure]! }] })
  for (const { buffs } of battle.living.filter(each => campOf(each) === campOf(role))) {
    for (const buff of buffs.filter(({ conf }) => conf === revengeBuff)) removeBuff(battle, buff)
  }
}

/** A forgotten one may take the place of the fallen king. */
function* findHeir(battle: Battle, figure: number): Steps<boolean> {
  for (const role of battle.from(battle.turn).filter(each => each.figure === Abandon)) {
    const isWise = battle.living.filter(each => campOf(each) === figure).length > 0
    if (!(yield* isAccepted(role.use(heirSpell), role, isWise ? 1 : -1, [figure], true))) continue
    inherit(battle, role, figure)
    return true
  }
  return false
}

/** Without an heir, the guards have their next turn to defeat the other king, or they fall too. */
function callForRevenge(battle: Battle, figure: number): void {
  const hasFoe = battle.living.some(each => isKing(each) && each.figure !== figure)
  if (!hasFoe) return
  for (const role of battle.living.filter(each => isGuard(each) && kingOf(each.figure) === figure)) {
    role.isKnown = true
    tellFigure(battle, role)
    // The turn in which the king falls is not the next one.
    const turns = 1 + Number(battle.turn === role)
    addBuff(battle, { conf: revengeBuff, role, caster: role, spell: heirSpell, turns })
    const { REVENGE: opt_type } = logicmsg.CNotifyOperateResult.OptType
    const revenge_data = { role_id: role.id, figure: role.figure }
    battle.tell(logicmsg.CNotifyOperateResult, { opt_type, opt_role_id: role.id, revenge_data })
  }
}

/*
 * Defines what treasure cards do, as a table of powers by spell id, put together from ready-made
 * acts and deeds. A power works when it is used, at a moment such as the start of a turn, or just
 * by giving numbers and auras. Effects with a question or several steps are generators, which hand
 * their steps on with yield*. The storm keeps its count in the stack of a buff on its owner: turn
 * ends raise it, and a release at a turn start spends all of it.
 */
import { gameconf, logicmsg } from '#schema/messages'
import { heal as healHp } from '#server/battle/rules/harm'
import { judge } from '#server/battle/rules/judge'
import { drop } from '#server/battle/rules/moves'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import { ask, type Steps } from '#server/battle/state/asks'
import { addBuff, removeBuff } from '#server/battle/state/buffs'
import type { Power, Use } from '#server/battle/state/Power'
import { announce } from '#server/battle/state/Power'
import { type Role, stats } from '#server/battle/state/Role'
import { both, hostile, judged, others, self, special, target } from './acts'
import { boost, burn, draw, grow, heal, pay } from './deeds'
import { red } from './suits'

const { CCTRed, CCTBlack } = gameconf.CardColorType
const stormBuff = 44
const maxStorm = 3
const antlersSpell = 100327
/** Shown instead of a plain healing. */
const appleEffect = 800014
const optionSeconds = 15

/** Takes a point of a random attribute for its user. */
const robAttribute = target({
  do(use, role) {
    const held = stats.filter(stat => role.is(stat))
    // Without this, the random pick would be made from an empty list.
    if (!held.length) return undefined
    const stat = use.battle.random.anyOf(held)
    grow(stat, -1).do(use, role)
    grow(stat, 1).do(use, use.by)
    return undefined
  },
  good: () => -1.2,
})

/**
 * An answer counts only if its first number is among the options; anything else reads as
 * undefined.
 */
function chooseOption(use: Use, options: readonly number[], best: number): Steps<number> {
  const { battle, by } = use
  return ask<number>({
    roles: [by],
    seconds: optionSeconds,
    read: (_, choice) => options.find(option => option === choice?.numbers?.[0]),
    idea: () => ({ numbers: [best] }),
    tell: to => battle.tell(logicmsg.CAskOperate, spellQuestion(use, [by], optionSeconds), to),
  })
}

/** Life, cards or strength at the start of each turn. */
function* fortune(use: Use): Steps {
  const { by } = use
  const isWeak = by.maxHp - by.hp >= 3
  // Option 0, the healing, is open only to the hurt. With 2 of 5 hit points left, 3 are missing
  // and 0 is suggested; with 3 of 5 it is 1.
  const index = yield* chooseOption(use, by.isHurt ? [0, 1, 2] : [1, 2], isWeak ? 0 : 1)
  announce({ ...use, index })
  // The order must match the option numbers. A deed may return undefined, which yield* cannot
  // take, hence the empty list.
  yield* [heal(3), draw(2), boost('attack', 2)][index]!.do(use, by) ?? []
}

const openBox = special(
  function* (use) {
    const { by } = use
    for (const role of use.targets) {
      // Checked before each judgement, as what the previous one set off may have killed the user.
      if (by.isDead) return
      const color = judge(use, card => card.color)
      if (color === CCTBlack) yield* burn(1).do(use, role) ?? []
      if (color === CCTRed) draw(1).do(use, by)
    }
  },
  ({ targets }) => targets.length * 0.9,
  others().reach,
)

/** How far the antlers have sped their owner up. */
const grown = (by: Role) => by.buffs.find(buff => buff.spell === antlersSpell)?.stack ?? 0

const storm = ({ by }: Use) => by.buff(stormBuff)?.stack ?? 0

/**
 * The estimate is the stack less 1.5: one charge rates -0.5, three rate 1.5.
 */
const release = hostile(
  function* (use) {
    const {
      battle,
      by,
      targets: [role],
    } = use
    // Read before the buff is removed, since storm counts 0 without it.
    const amount = storm(use)
    const buff = by.buff(stormBuff)
    // With no target the charges are kept.
    if (!role || !buff) return
    removeBuff(battle, buff)
    const steps = burn(amount).do(use, role)
    if (steps) yield* steps
  },
  use => storm(use) - 1.5,
)

export const treasures: Record<number, Power> = {
  // 补天石
  100027: { when: { turnStart: { if: ({ by }) => by.isHurt, act: self(heal(use => (use.by.hp < 5 ? 2 : 1))) } } },
  // 潘多拉魔盒
  100028: { perTurn: 1, act: openBox, if: role => role.publicCards.length > 2 },
  // 末日画卷
  100029: { act: others(burn(2)) },
  // 魔金指环
  100035: { perTurn: 1, act: robAttribute },
  // 黄金苹果
  100036: {
    when: {
      dying: {
        act: special(function* ({ battle, by, card }) {
          yield* drop(battle, [card!])
          yield* healHp(battle, by, 1, { by, spell: appleEffect })
        }),
      },
    },
  },
  // 命运之轮
  100063: { when: { turnStart: { isQuiet: true, act: fortune } } },
  // 风暴图腾
  100108: {
    when: {
      turnEnd: {
        isQuiet: true,
        // A stack of 2 may still grow to 3, and then it stops.
        if: use => storm(use) < maxStorm,
        act: ({ battle, by, spell }) => void addBuff(battle, { conf: stormBuff, role: by, caster: by, spell }),
      },
      turnStart: { may: true, if: use => storm(use) > 0, act: release },
    },
  },
  // 风火轮
  100205: { perTurn: 1, act: both(self(pay()), judged(red, self(boost('speed', 3)))) },
  // 月光石
  100310: { gives: { draw: 1 } },
  // 混天绫
  100322: { when: { won: { act: target(grow('speed', -1)) } } },
  // 猫头鹰之眼
  100323: { aura: { buff: 108 } },
  // 月桂鹿角
  100327: {
    when: { turnStart: { if: ({ by }) => grown(by) < 3, act: self(boost('speed', 1, 0)) } },
  },
  /** The judgement of the dead hurts more with it. */
  // 心脏天平
  100325: { gives: {} },
}

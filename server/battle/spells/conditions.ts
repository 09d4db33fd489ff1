import { gameconf } from '#schema/messages'
import { Decided } from '#server/battle/state/asks'
import type { Power } from '#server/battle/state/Power'
import { type Role, type Stat, stats } from '#server/battle/state/Role'
import { self, special } from './acts'
import { grow, lose, shield } from './deeds'

const { DTSpell } = gameconf.DamageType
/** Everybody sees whom the land blesses. */
const blessed = { buff: 120 }

/** When so many rounds are over, its owner's side has won, or lost. */
const decideAfter = (rounds: number, isWon: boolean): Power => ({
  when: {
    turnStart: {
      whose: 'all',
      isQuiet: true,
      if: ({ battle }) => battle.round > rounds,
      act({ battle, by }) {
        throw new Decided(battle.roles.filter(role => battle.mode.areFriends(by, role) === isWon))
      },
    },
  },
})

/** The highest and the lowest attribute. */
function extremes(role: Role): [Stat, Stat] {
  const [most, , least] = [...stats].sort((a, b) => role.value(b) - role.value(a))
  return [most!, least!]
}

/** Moves a point from the highest attribute to the lowest. */
const convert = special(
  use => {
    const [most, least] = extremes(use.by)
    grow(most, -1).do(use, use.by)
    grow(least, 1).do(use, use.by)
    return undefined
  },
  ({ by }) => {
    const [most, least] = extremes(by)
    return by.value(most) > by.value(least) + 1 ? 0.3 : 0
  },
)

/** What the table of a battle gives its seats besides the skills of their heroes: conditions, goals and blessings. */
export const conditions: Record<number, Power> = {
  // 属性转化
  10010: { perTurn: 1, act: convert },
  // 先机
  320001: { gives: { draw: ({ battle }) => Number(battle.round === 1) } },
  // 护体神光
  320002: { when: { battleStart: { act: self(shield(1)) } } },
  // 瘴气
  320003: { when: { turnStart: { if: ({ battle }) => battle.round % 3 === 0, act: self(lose(1)) } } },
  // 时限
  320004: decideAfter(10, false),
  // 坚守
  320005: decideAfter(6, true),
  // 首领
  320006: { leads: true },

  // 英灵壁垒
  320011: { gives: { strength: 1 }, aura: blessed },
  // 奥林匹斯之光
  320012: { gives: { intellect: 1 }, aura: blessed },
  // 尼罗恩泽
  320013: { gives: { speed: 1 }, aura: blessed },
  // 霜寒之血
  320014: {
    aura: blessed,
    when: {
      taking: {
        aimsItself: true,
        if: (_, { harm }) => harm.type === DTSpell,
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
  // 英雄史诗
  320015: {
    aura: blessed,
    when: {
      attacking: { aimsItself: true, perBattle: 1, act: (_, { attack }) => void attack.damage++ },
    },
  },
}

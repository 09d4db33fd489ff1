/*
 * Defines what weapon cards do, as a table of powers by spell id. Some are used once a turn, some
 * react to moments of an attack or a combo, and some just add to numbers. Two of them compare
 * speeds through isSlower, for which a face-down role never counts as slower.
 */
import { sweepIds } from '#server/battle/rules/spellIds'
import type { Power } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { both, self, target } from './acts'
import { burn, heal, lose, pay, publicCards, rouse, steal, strike } from './deeds'

/** Nobody knows how fast a hidden god is. */
const isSlower = (by: Role, other: Role) => !other.isFaceDown && other.value('speed') < by.value('speed')

/**
 * The burn after a combo is the difference in speed: 5 against 3 burns 2.
 */
export const weapons: Record<number, Power> = {
  // 射日弓
  100014: { when: { won: { perTurn: 1, act: target(burn(2)) } } },
  // 霹雳权杖
  100015: { perTurn: 1, act: both(self(pay()), target(burn(1))) },
  // 永恒之枪
  100016: { perTurn: 1, act: both(self(pay()), target(strike(2))) },
  // 窃取之刃
  100017: {
    when: {
      won: { may: true, if: ({ targets }) => !!targets[0]?.publicCards.length, act: target(steal(1, publicCards)) },
    },
  },
  // 复仇之刃
  100059: { when: { taken: { act: self(rouse(1)) } } },
  // 雷神之锤
  100077: { gives: { attack: 1 }, aura: { buff: 22 } },
  // 如意金箍棒
  100134: {
    aim: isSlower,
    when: {
      comboed: {
        may: true,
        aimsItself: true,
        perTurn: 1,
        act: target(burn((use, role) => use.by.value('speed') - role.value('speed'))),
      },
    },
  },
  // 海王三叉戟
  100167: {
    gives: { sweep: 1 },
    when: { played: { if: (_, { spell }) => sweepIds.includes(spell), act: self(heal(1)) } },
  },
  // 青铜短剑
  100301: { gives: { attack: 1 } },
  // 双月弯刀
  100302: { gives: { combo: ({ by }) => Number(by.combo?.cards.length === 2) } },
  // 猎户长弓
  100303: {
    when: {
      facing: {
        aimsItself: true,
        // An event may come without another role, and then there is no speed to compare.
        if: ({ by }, { other }) => !!other && isSlower(by, other),
        // Changes the attack object itself, so whoever reads need later finds it one higher.
        act: (_, { attack }) => void attack.need++,
      },
    },
  },
  // 开天斧
  100326: { gives: { attack: 2 }, when: { won: { act: self(lose(1)) } } },
}

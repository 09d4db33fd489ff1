/*
 * Ties the skill ids of bosses and monsters to powers, put together from acts and deeds without
 * helpers of its own. Several work as demands: the victim gives up certain cards or suffers the
 * harm or loss named behind them. Those that soften a blow change the event's harm in place, by
 * one point or down to 0. The bonus for a pack counts friends less one and stops at 2, so three
 * friends in the list give 2 and so do five.
 */
import { gameconf } from '#schema/messages'
import { attackId, defenceId, stoneIds } from '#server/battle/rules/spellIds'
import { lowest, others, self, target, weakestFoe } from '#server/battle/spells/acts'
import {
  destroy,
  heal,
  healTo,
  lose,
  ofSpells,
  publicCards,
  put,
  shield,
  steal,
  strike,
  worn,
} from '#server/battle/spells/deeds'
import { giveUpOr, giveUpOrTake } from '#server/battle/spells/demands'
import type { Power } from '#server/battle/state/Power'

const { DTPhysical } = gameconf.DamageType

/** Skills of bosses and monsters. */
export const monsters: Record<number, Power> = {
  // 石肤
  200046: {
    when: {
      taking: {
        aimsItself: true,
        // Holds while at least 3 hit points are left; at 2 the full physical blow lands. Other
        // kinds of damage pass unchanged.
        if: ({ by }, { harm }) => by.hp >= 3 && harm.type === DTPhysical,
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
  // 战争狂澜
  200047: {
    perTurn: 1,
    act: others(giveUpOrTake({ held: ofSpells(attackId, defenceId, ...stoneIds), cards: 2 }, DTPhysical, 2)),
  },
  // 古神低语
  300006: { when: { turnStart: { act: others(giveUpOr({ held: publicCards, datas: [1] }, lose(2))) } } },
  // 突袭
  300161: { when: { turnStart: { act: weakestFoe(giveUpOrTake({ held: publicCards, datas: [1] }, DTPhysical, 2)) } } },
  // 腐蚀吐息
  310001: { perTurn: 1, act: target(destroy(1, worn)) },
  // 群狼战术
  310002: { isTold: true, gives: { attack: ({ battle, by }) => Math.min(2, battle.friends(by).length - 1) } },
  // 沙尘遮目
  310003: { when: { won: { act: target(put(77)) } } },
  // 寒冰护体
  310004: { when: { turnStart: { act: self(shield(1)) } } },
  // 蛊惑
  310005: { perTurn: 1, act: target(steal(1, publicCards)) },
  // 重生之躯
  310006: { when: { dying: { perBattle: 1, act: self(healTo(3)) } } },
  // 雷霆践踏
  310007: { perTurn: 1, act: others(strike(1)) },
  // 深渊凝视
  310008: { when: { turnEnd: { act: lowest('intellect', lose(1)) } } },
  // 汲血
  310009: { when: { dealt: { if: (_, { harm }) => harm.type === DTPhysical, act: self(heal(1)) } } },
  // 混沌本源
  310010: { when: { taking: { aimsItself: true, perTurn: 1, act: (_, { harm }) => void (harm.amount = 0) } } },
}

import { gameconf } from '#schema/messages'
import { ATTACK, DEFENCE, STONES } from '../../rules/spellIds'
import type { Power } from '../../state/Power'
import { lowest, others, self, target, weakestFoe } from '../acts'
import { destroy, heal, healTo, lose, ofSpells, publicCards, put, shield, steal, strike, worn } from '../deeds'
import { giveUpOr, giveUpOrTake } from '../demands'

const { DTPhysical } = gameconf.DamageType

/** Skills of bosses and monsters. */
export const monsters: Record<number, Power> = {
  200046: {
    when: {
      taking: {
        if: ({ by }, { harm }) => by.hp >= 3 && harm.type === DTPhysical,
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
  200047: {
    perTurn: 1,
    act: others(giveUpOrTake({ held: ofSpells(ATTACK, DEFENCE, ...STONES), cards: 2 }, DTPhysical, 2)),
  },
  300006: { when: { turnStart: { act: others(giveUpOr({ held: publicCards, datas: [1] }, lose(2))) } } },
  300161: { when: { turnStart: { act: weakestFoe(giveUpOrTake({ held: publicCards, datas: [1] }, DTPhysical, 2)) } } },
  310001: { perTurn: 1, act: target(destroy(1, worn)) },
  310002: { gives: { attack: ({ battle, by }) => Math.min(2, battle.friends(by).length - 1) } },
  310003: { when: { won: { act: target(put(77)) } } },
  310004: { when: { turnStart: { act: self(shield(1)) } } },
  310005: { perTurn: 1, act: target(steal(1, publicCards)) },
  310006: { when: { dying: { perBattle: 1, act: self(healTo(3)) } } },
  310007: { perTurn: 1, act: others(strike(1)) },
  310008: { when: { turnEnd: { act: lowest('intellect', lose(1)) } } },
  310009: { when: { dealt: { if: (_, { harm }) => harm.type === DTPhysical, act: self(heal(1)) } } },
  310010: { when: { taking: { perTurn: 1, act: (_, { harm }) => void (harm.amount = 0) } } },
}

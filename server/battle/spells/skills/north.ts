/*
 * Ties skill ids to powers, with small helpers for looking through the pile and for noticing a
 * fall past half of life. Skills that cost a base value check it first in `if`, so that the price
 * can be paid. Reactions to a blow step in at different stages: some lower the attack's damage or
 * swap its target, others change the harm that follows. Where such a reaction costs a card, the
 * payment runs before the change.
 */
import { chooseTheirs } from '#server/battle/rules/choose'
import { take, top } from '#server/battle/rules/moves'
import { attackId, defenceId, stealId, stoneIds } from '#server/battle/rules/spellIds'
import { both, others, self, special, target } from '#server/battle/spells/acts'
import { beltSpell } from '#server/battle/spells/armors'
import {
  boost,
  burn,
  cleanse,
  discard,
  draw,
  drawEither,
  grow,
  heal,
  healTo,
  isBad,
  lose,
  pay,
  publicCards,
  put,
  steal,
  strike,
} from '#server/battle/spells/deeds'
import type { Power } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'

/** Looks at the top of the pile and takes one card of it. */
const foresee = special(function* (use) {
  const { battle, by, spell } = use
  // Shows three cards from the top and takes the one chosen.
  take(battle, by, yield* chooseTheirs(use, top(battle, 3), 1, true), { spell, caster: by })
}, 1)

/** Whoever falls at one blow has come below half his life as well. */
const fallsToHalf = { whose: 'all', act: self(grow('all', 1)) } as const
/**
 * Doubles the old value instead of halving the maximum, so odd maxima need no rounding: with 13 at
 * most, 7 counts as above half (14 > 13) and 6 does not. Exactly half, 12 of 24, is not above.
 */
const wasAbove = ({ maxHp }: Role, before: number) => before * 2 > maxHp

export const north: Record<number, Power> = {
  // Valkyrie
  // 英灵接引
  210021: {
    when: { won: { act: self(heal(1)) }, died: { whose: 'all', act: self(draw(2)) } },
  },
  // 羽落
  2100004: { perTurn: 1, act: both(self(grow('speed', -1)), target(strike(2))), if: role => role.base.speed > 0 },
  // Norn
  // 命运之谜
  200041: {
    when: { turnStart: { may: true, if: ({ by }) => by.publicCards.length > 0, act: both(self(pay()), foresee) } },
  },
  // 断线
  210062: { perBattle: 1, act: target(put(29, { turns: 2, good: -2 })) },
  // Brynhild
  // 烈焰誓约
  210101: { perTurn: 1, act: self(pay(), boost('attack', 1)) },
  // 不灭之火
  210102: { when: { dying: { may: true, perBattle: 1, act: both(self(healTo(6)), others(burn(1))) } } },
  // Thor
  // 狂怒
  200024: {
    isTold: true,
    gives: {
      // The two conditions are joined before they become a number, so low intellect and the belt
      // together still give 1, not 2.
      attack: ({ by }) => Number(by.value('intellect') < 3 || by.equip.cards.some(card => card.spell === beltSpell)),
    },
  },
  // 雷霆重击
  200023: { when: { won: { may: true, act: both(self(pay()), target(burn(3))) } } },
  // Odin
  // 牺牲
  200031: {
    perTurn: 2,
    if: role => role.hp > 0,
    act: self(lose(1), drawEither),
  },
  // 双鸦
  210142: {
    when: {
      played: {
        whose: 'others',
        perTurn: 1,
        // Needs a card that is not public and a strictly higher intellect than that of whoever
        // played it; a tie draws nothing.
        if: ({ by }, { role, card }) => !card.isPublic && by.value('intellect') > role.value('intellect'),
        act: self(draw(1)),
      },
    },
  },
  // Freya
  // 美的祝福
  200086: {
    perTurn: 1,
    takes: card => [attackId, defenceId, ...stoneIds].includes(card.spell),
    act: both(self(pay(), draw(1)), target(heal(3))),
  },
  // 爱之护佑
  200085: {
    when: {
      taking: {
        whose: 'friends',
        may: true,
        worth: () => 0.4,
        *act(use, { harm }) {
          yield* pay().do(use, use.by) ?? []
          harm.amount -= 2
        },
      },
    },
  },
  // Loki
  // 捕风捉影
  2100013: {
    perTurn: 1,
    act: both(self(grow('speed', -1)), target(steal(2, publicCards))),
    // Asks for more than the one point it costs: a base speed of 2 is enough and drops to 1, while
    // a base of 1 is refused.
    if: role => role.base.speed > 1,
  },
  // 金蝉脱壳
  210222: {
    when: {
      attacked: {
        may: true,
        worth: () => 0.8,
        *act(use, { attack }) {
          yield* pay().do(use, use.by) ?? []
          // Lowers the damage of the attack itself, where the skill before this one lowers the
          // harm.
          attack.damage -= 2
        },
      },
    },
  },
  // Fenrir
  // 吞日之噬
  210261: {
    when: {
      dealing: {
        aimsItself: true,
        // Strictly below half: with 24 at most, 11 brings the 2 extra points and 12 does not.
        if: (_, { other }) => !!other && other.hp * 2 < other.maxHp,
        act: (_, { harm }) => void (harm.amount += 2),
      },
    },
  },
  // 挣脱
  210262: { perTurn: 1, act: self(cleanse(isBad, 1), boost('strength', 2)) },
  // Hel
  // 冰冷之触
  210321: { perTurn: 1, act: target(lose(1), put(30)) },
  // 亡者国度
  210322: {
    when: {
      weakened: { ...fallsToHalf, if: (_, { role, before }) => role.hp * 2 <= role.maxHp && wasAbove(role, before) },
      died: { ...fallsToHalf, if: (_, { role, before }) => wasAbove(role, before) },
    },
  },
  // Heimdall
  // 守望号角
  210361: {
    when: {
      attacked: {
        whose: 'friends',
        may: true,
        // Leaves out attacks on the owner, where stepping in would change nothing.
        if: ({ by }, { role }) => role !== by,
        // Worth it with more than twice the friend's life, 13 against 6 but not 12 against 6, or
        // with a defence card in hand to answer with.
        worth: ({ by, targets: [friend] }) =>
          friend && (by.hp > friend.hp * 2 || by.hand.cards.some(card => card.spell === defenceId)) ? 1 : 0,
        // Puts the owner in the friend's place by rewriting the target of the attack under way.
        act: ({ by }, { attack }) => void (attack.target = by),
      },
      defended: { act: self(draw(1)) },
    },
  },
  // 千里耳目
  210362: { shuns: (_, spell) => spell === stealId },
  // Tyr
  // 不屈意志
  200034: {
    when: {
      dying: {
        may: true,
        // Takes at least two public cards in hand, and a death that came from damage rather than
        // from lost life.
        if: ({ by }, { isDamaged }) => isDamaged && by.publicCards.length > 1,
        act: self(discard(99), healTo(1)),
      },
    },
  },
  // 无畏牺牲
  2100006: {
    perTurn: 1,
    act: self(grow('all', -1), heal(3), draw(1)),
    // One point goes from each of the three values, so each base must have at least 1 to give.
    if: ({ base }) => base.strength > 0 && base.intellect > 0 && base.speed > 0,
  },
  // Balder
  // 万物之誓
  210431: {
    when: {
      taking: { aimsItself: true, if: (_, { harm }) => harm.amount > 3, act: (_, { harm }) => void (harm.amount = 3) },
    },
  },
  // 晨光
  200061: {
    perTurn: 1,
    act: self(
      pay(),
      heal(({ cards }) => cards.length),
    ),
  },
}

/*
 * Builds the table of spirit skills, in which one line describes a whole family and `levels` turns
 * it into an entry for each strength. The id is the first id plus the position in the list, so [2,
 * 3] from 401171 on gives 401171 with 2 and 401172 with 3. Reordering a list therefore changes
 * what existing ids do. The first ids lie ten apart, and an eleventh step would clash with the
 * next family, whose entry would win. Chances are mostly rolled in `if`; `perhaps` rolls inside
 * the act instead.
 */
import { self, target, weakestFoe } from '#server/battle/spells/acts'
import { armor, boost, burn, draw, heal, put, rouse, shield } from '#server/battle/spells/deeds'
import type { Act, Power, Use } from '#server/battle/state/Power'
import { announce } from '#server/battle/state/Power'

/** The same skill at each level of its spirit, from the first id on. */
const levels = <T>(first: number, steps: readonly T[], power: (step: T) => Power): Record<number, Power> =>
  Object.fromEntries(steps.map((step, i) => [first + i, power(step)]))

/** Works with this probability; a try that fails counts as a use, too. */
const perhaps = (percent: number, act: Act) => (use: Use) => {
  // The roll happens when the act runs, after the reaction has been set off; a failed one ends
  // without any steps.
  if (!use.battle.random.happens(percent)) return undefined
  // Told only after a lucky roll. The reaction that uses this is marked `isQuiet`, which leaves
  // the telling to this line.
  announce(use)
  return act.do(use)
}

/** Skills of the spirits that players take along. */
export const spirits: Record<number, Power> = {
  ...levels(401111, [2, 3, 4, 5, 6], count => ({ when: { battleStart: { act: self(shield(count), draw(1)) } } })),
  ...levels(
    401121,
    [
      [1, 1],
      [1, 2],
      [2, 2],
      [2, 3],
      [2, 4],
    ] as const,
    ([cards, attack]) => ({
      when: {
        weakened: { perBattle: 1, if: ({ by }) => by.hp * 2 < by.maxHp, act: self(draw(cards), rouse(attack)) },
      },
    }),
  ),
  ...levels(401131, [25, 35, 45, 60], percent => ({
    when: {
      dealing: {
        aimsItself: true,
        // The roll stands last, so no chance is drawn unless there is an opponent with more life.
        if: ({ battle, by }, { other }) => !!other && other.hp > by.hp && battle.random.happens(percent),
        act: (_, { harm }) => void harm.amount++,
      },
    },
  })),
  ...levels(401141, [15, 20, 25, 35], percent => ({
    when: { turnStart: { if: ({ battle }) => battle.random.happens(percent), act: weakestFoe(put(91)) } },
  })),
  ...levels(401151, [3, 5, 7], count => ({ when: { battleStart: { act: self(armor(count)) } } })),
  ...levels(401161, [2, 4, 6], amount => ({ when: { won: { perBattle: 1, act: target(burn(amount)) } } })),
  ...levels(401171, [2, 3], amount => ({ when: { battleStart: { act: self(boost('speed', amount, 0)) } } })),
  ...levels(401181, [20, 35], percent => ({
    when: {
      discarded: {
        perTurn: 1,
        isQuiet: true,
        // One public card among those discarded is enough, and several still lead to a single try.
        if: (_, { cards }) => cards.some(card => card.isPublic),
        act: perhaps(percent, self(draw(1))),
      },
    },
  })),
  ...levels(401191, [30, 50], percent => ({
    when: { turnEnd: { if: ({ battle }) => battle.random.happens(percent), act: self(heal(1)) } },
  })),
  ...levels(401201, [15, 30], percent => ({
    when: { dying: { if: ({ battle }) => battle.random.happens(percent), act: self(heal(1)) } },
  })),
  ...levels(401211, [20, 30, 40, 50, 60], percent => ({
    when: { turnEnd: { if: ({ battle }) => battle.random.happens(percent), act: self(shield(1)) } },
  })),
  ...levels(401221, [30, 45, 60, 75, 90], percent => ({
    when: { turnStart: { if: ({ battle }) => battle.random.happens(percent), act: self(armor(1)) } },
  })),
  ...levels(401231, [1, 2, 3], count => ({ when: { won: { perBattle: 1, act: self(draw(count)) } } })),
  ...levels(401241, [20, 30, 40], percent => ({
    when: { turnStart: { if: ({ battle }) => battle.random.happens(percent), act: self(heal(1)) } },
  })),
}

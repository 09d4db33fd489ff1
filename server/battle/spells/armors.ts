/*
 * Ties the spell ids of armour to their powers, which book.ts merges into its table of spells. A
 * power reacts to an event with the use and the event's data, or lends a buff or an attribute.
 * Reactions to incoming damage change harm.amount in place, while the others run deeds.
 */
import { gameconf } from '#schema/messages'
import { hurt } from '#server/battle/rules/harm'
import { drop } from '#server/battle/rules/moves'
import type { Power, Use } from '#server/battle/state/Power'
import { both, self, special, target } from './acts'
import { armor, heal, pay, shield } from './deeds'

const { DTPhysical, DTSpell } = gameconf.DamageType
/** The rage that does not end while its belt is worn. */
export const beltSpell = 100324

const isNew = ({ card }: Use, event: { card: unknown }) => event.card === card

export const armors: Record<number, Power> = {
  // 昊天镜
  100023: {
    when: {
      taking: {
        if: (_, { harm, other }) => harm.type === DTSpell && !!other && harm.amount > 1,
        *act({ battle, by, spell }, { harm, other }) {
          // Of 5 points, 2 go back and the wearer keeps 3, so the odd point stays with him. The
          // condition asks for more than 1 because half of 1 is 0, and nothing would be sent back.
          const half = Math.floor(harm.amount / 2)
          harm.amount -= half
          yield* hurt(battle, { target: other!, by, amount: half, type: DTSpell, kind: 'spell', spell })
        },
      },
    },
  },
  // 哈迪斯纹章
  100034: { perTurn: 1, act: both(self(pay()), target(shield(1))) },
  // 龙鳞甲
  100304: {
    when: {
      taking: {
        aimsItself: true,
        if: (_, { harm }) => harm.type === DTPhysical,
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
  // 女神之盾
  100305: { when: { taking: { aimsItself: true, perTurn: 1, act: (_, { harm }) => void (harm.amount = 0) } } },
  // 金缕玉衣
  100306: { when: { equipped: { if: isNew, act: self(shield(3)) } } },
  // 圣甲虫护符
  100307: {
    when: {
      dying: {
        act: special(function* (use) {
          yield* drop(use.battle, [use.card!])
          yield* heal(2).do(use, use.by) ?? []
        }),
      },
    },
  },
  // 渡鸦斗篷
  100308: { aura: { buff: 64 } },
  // 寒铁胸甲
  100309: { when: { equipped: { if: isNew, act: self(armor(2)) } } },
  [beltSpell]: { gives: { strength: 2 } },
}

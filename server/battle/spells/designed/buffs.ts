import { strike } from '#server/battle/spells/deeds'
import { removeBuff } from '#server/battle/state/buffs'
import type { Power, Use } from '#server/battle/state/Power'

export const comboCards = 160
export const endOfCombo = 161
export const nextBlow = 162
export const kindOfBlows = 163

/** Which blows of its owner a skill turns into another kind: those that he deals, or those that he takes. */
export const dealtBlows = 1

/** Values that stand for a share of the blow. */
const halfBlow = 10
const wholeBlow = 11

/** So many points as the designer said, or that share of an amount; half a point counts. */
const pointsOf = (value: number, amount: number): number =>
  value === halfBlow ? Math.ceil(amount / 2) : value === wholeBlow ? amount : value

export const changed = (amount: number, value: number, isMore: boolean): number =>
  Math.max(0, isMore ? amount + pointsOf(value, amount) : amount - pointsOf(value, amount))

const turned = (isDealt: boolean): NonNullable<Power['when']>['dealing'] => ({
  isQuiet: true,
  if: ({ buff }) => (buff!.data[0] === dealtBlows) === isDealt,
  act: ({ buff }, { harm }) => void (harm.type = buff!.data[1]!),
})

/** What designed skills leave on somebody. */
export const designedBuffs: Record<number, Power> = {
  // 连击强化
  [comboCards]: { gives: { combo: ({ buff }: Use) => buff?.stack ?? 0 } },
  // 连击终结
  [endOfCombo]: {
    when: {
      comboed: {
        isQuiet: true,
        // The attack that began it is no card of the combo.
        if: ({ by, buff }) => (by.combo?.cards.length ?? 0) - 1 === buff!.data[0],
        *act(use) {
          const { by, buff } = use
          const damage = pointsOf(buff!.data[1] ?? 0, 1 + by.value('combo'))
          if (by.combo) yield* strike(damage).do(use, by.combo.target) ?? []
        },
      },
    },
  },
  // 蓄势
  [nextBlow]: {
    when: {
      dealing: {
        act({ battle, buff }, { harm }) {
          const [value = 0, isMore] = buff!.data
          harm.amount = changed(harm.amount, value, isMore === 1)
          removeBuff(battle, buff!)
          return undefined
        },
      },
    },
  },
  // 化劲
  [kindOfBlows]: { when: { dealing: turned(true), taking: turned(false) } },
}

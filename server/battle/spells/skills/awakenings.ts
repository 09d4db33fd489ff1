import type { Power } from '#server/battle/state/Power'

/** What the main attribute of a hero does; the buffs tell it. */
export const awakenings: Record<number, Power> = {
  // 力量觉醒
  200100: { aura: { buff: 71, if: ({ by }) => by.value('strength') >= 2 }, isTold: true },
  // 智力觉醒
  200101: { aura: { buff: 72, if: ({ by }) => by.value('intellect') >= 2 }, isTold: true },
  // 速度觉醒
  200102: { aura: { buff: 73, if: ({ by }) => by.value('speed') >= 6 }, isTold: true },
}

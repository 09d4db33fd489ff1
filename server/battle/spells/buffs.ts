import { die } from '#server/battle/rules/dying'
import { isPiercing } from '#server/battle/rules/fury'
import { lose } from '#server/battle/rules/harm'
import type { Power, Use } from '#server/battle/state/Power'
import { target } from './acts'
import { burn, isInTurn } from './deeds'
import { designedBuffs } from './designed/buffs'

const stack = ({ buff }: Use) => buff?.stack ?? 0
/** For bans on the next turn of the carrier: until that begins he is free. */
const inTurn = ({ battle, by }: Use) => Number(isInTurn(battle, by))

/** What a buff does while it lasts, by its row in the table of buffs. */
export const buffs: Record<number, Power> = {
  // 月影凝霜
  1: { gives: { cannotCombo: 1 } },
  // 战神祝福
  2: { gives: { comboBasics: 1 } },
  // 乾坤圈
  3: { gives: { cannotCombo: 1 } },
  // 迷雾王冠
  4: { gives: { attack: use => -stack(use) } },
  // 智者凛然
  18: {
    gives: {
      cannotUseSkillCards: ({ by, buff }) => Number(!!buff && buff.caster.value('intellect') > by.value('intellect')),
    },
  },
  // 原始力量
  25: { gives: { cannotWearArmor: 1, attack: 1 } },
  // 断线
  29: { gives: { cannotUseSkillCards: 1 } },
  // 冰冷之触
  30: { gives: { cannotUseSkills: inTurn } },
  // 沉默
  40: { gives: { cannotBuild: 1 } },
  // 愤怒
  51: { gives: { attack: use => 2 * stack(use) } },
  // 渡鸦斗篷
  64: { gives: { safeEquipment: 1 } },
  // 复仇
  67: {
    when: {
      turnEnd: {
        isQuiet: true,
        if: ({ buff }) => buff!.turns < 2,
        *act({ battle, by }) {
          yield* die(battle, by, null)
        },
      },
    },
  },
  // 力量觉醒
  71: { gives: { attack: ({ by }) => Math.floor(by.value('strength') / 2) } },
  // 智力觉醒
  72: { when: { won: { act: target(burn(({ by }) => by.value('intellect') / 2)) } } },
  // 速度觉醒
  73: { gives: { draw: ({ by }) => Math.floor(by.value('speed') / 6) } },
  // 沙尘遮目
  77: { gives: { onlyNeighbors: 1 } },
  // 隐形之盔
  85: { gives: { untouchable: 1 } },
  // 中毒
  90: {
    when: {
      turnEnd: {
        isQuiet: true,
        *act({ battle, by, buff, spell }) {
          yield* lose(battle, by, 1, { by: buff?.caster, spell })
        },
      },
    },
  },
  // 虚弱
  91: { gives: { cannotAttack: 1 } },
  // 破釜沉舟
  92: { gives: { cannotDefend: 1 } },
  // 神圣誓约
  93: {
    when: {
      dealing: { if: ({ buff }, { other }) => other === buff?.caster, act: (_, { harm }) => void harm.amount-- },
    },
  },
  // 猫头鹰之眼
  108: { gives: { defenceAttacks: 1 } },
  // 石化
  138: { gives: { cannotBuild: inTurn } },
  // 激战
  155: { gives: { attack: stack, pierce: ({ battle }) => Number(isPiercing(battle)) } },
  // 天后之怒
  154: { gives: { strength: use => -stack(use), intellect: use => -stack(use), speed: use => -stack(use) } },
  // 战意
  150: { gives: { attack: stack } },
  // 力量提升
  151: { gives: { strength: stack } },
  // 智力提升
  152: { gives: { intellect: stack } },
  // 速度提升
  153: { gives: { speed: stack } },
  ...designedBuffs,
}

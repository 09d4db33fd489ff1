import { MoveCardType } from '#common/GameEnum'
import { gameconf } from '#schema/messages'
import { bannedCardsBuff } from '#server/battle/rules/buffIds'
import { chooseTheirs } from '#server/battle/rules/choose'
import { hurt } from '#server/battle/rules/harm'
import { judge } from '#server/battle/rules/judge'
import { draw as drawCards, drop, move } from '#server/battle/rules/moves'
import {
  attackId,
  banId,
  defenceId,
  destroyId,
  drawTwoId,
  duelId,
  healId,
  lightningId,
  punishId,
  stealId,
  stoneIds,
  stoneSweepId,
  sweepId,
} from '#server/battle/rules/spellIds'
import { regard } from '#server/battle/rules/trust'
import { shrugsOff } from '#server/battle/rules/useCard'
import { addBuff } from '#server/battle/state/buffs'
import { conf } from '#server/battle/state/conf'
import type { Act, Power, Use } from '#server/battle/state/Power'
import { type Role, type Stat, stats } from '#server/battle/state/Role'
import { both, others, self, special, target } from './acts'
import { buildCards, burn, destroy, draw, grow, heal, loose, lose, ofSpells, put, steal, strike } from './deeds'
import { giveUpOrTake } from './demands'
import { duel } from './duel'

const { DTPhysical, DTSpell } = gameconf.DamageType
const { CSTSpade } = gameconf.CardSuitType

const sweepDamage = ({ by }: Use) => 1 + by.value('sweep')

const attribute = (stat: Stat): Power => ({ act: raiseOrLower(stat) })

/** How many points of its main attribute awake a hero further, and what that is worth. */
const awakenings: Record<Stat, readonly [number, number]> = {
  attack: [1, 10],
  strength: [2, 10],
  intellect: [2, 8.5],
  speed: [6, 20],
}

/** What a change of the attribute brings: a hero awakes, or can use what he holds. Between the thresholds it is little. */
function worthOfChange(by: Role, role: Role, stat: Stat, change: number): number {
  const { MainStat = 0, MainStatSpellId } = conf.heroes.get(role.hero) ?? {}
  const before = role.value(stat)
  const after = Math.max(0, before + change)
  const [step, worth] = awakenings[stat]
  const isMain = MainStatSpellId && stats[MainStat] === stat
  const awakes = isMain ? (Math.floor(after / step) - Math.floor(before / step)) * worth : 0
  const needs = by === role ? role.buildCards.flatMap(({ template }) => template.StatReq ?? []) : []
  const opened = needs.filter(
    ({ StatType = 0, Value }) => stats[StatType] === stat && Value > before && Value <= after,
  ).length
  return awakes + opened * 5 + change * 0.5
}

/** Raises an attribute by 2, lowers it by 1, or swaps the card for a new one. */
function raiseOrLower(stat: Stat): Act {
  return special(
    use => {
      const { battle, by, index, spell } = use
      if (index !== 2) return target(grow(stat, index ? -1 : 2)).do(use)
      drawCards(battle, by, 1, { spell, caster: by })
      return undefined
    },
    ({ by, judge = by, targets, index }) => {
      // Whoever else is named for it would take it for an attack.
      if (index === 2) return targets.includes(by) ? 5 : 4.9
      return targets.reduce((sum, role) => {
        const worth = worthOfChange(by, role, stat, index ? -1 : 2)
        return sum + worth * regard(judge, role)
      }, 0)
    },
  )
}

/** Waits at its owner and strikes at the start of a turn, or goes on to the next seat. */
const lightning: Power = {
  if: role => !role.judge.cards.some(card => card.spell === lightningId),
  act: special(() => {}, 0.4),
  when: {
    turnStart: {
      isQuiet: true,
      *act(use) {
        const { battle, by, card, spell } = use
        if (!card || card.zone !== by.judge) return
        if (!shrugsOff(null, spell, by) && judge(use, ({ suit }) => suit === CSTSpade)) {
          yield* drop(battle, [card])
          yield* hurt(battle, { target: by, by: null, amount: 3, type: DTSpell, kind: 'spell', spell, card })
          return
        }
        const next = battle
          .others(by)
          .find(role => !role.is('untouchable') && !role.judge.cards.some(each => each.spell === lightningId))
        if (next) move(battle, [card], next.judge, MoveCardType.MoveCardTypeUseCard, { spell })
      },
    },
  },
}

/** A build card in the hand of the target cannot be used for a while. */
const seal: Act = target({
  *do(use, role) {
    const [card] = yield* chooseTheirs(use, role.buildCards, 1)
    if (!card) return
    const ban = { conf: bannedCardsBuff, role, caster: use.by, spell: use.spell, turns: 2, data: [card.id] }
    addBuff(use.battle, { ...ban, isApart: true })
  },
  good: (_, role) => (role.buildCards.length ? -1 : 0),
})

export const publicCards: Record<number, Power> = {
  ...Object.fromEntries(stoneIds.map(id => [id, {}])),
  [attackId]: {},
  [defenceId]: {},
  [banId]: {},
  // 力量
  100003: attribute('strength'),
  // 智力
  100004: attribute('intellect'),
  // 速度
  100005: attribute('speed'),
  [destroyId]: { act: target(destroy(1)), aim: (_, role) => loose(role).length > 0 },
  // 愤怒
  100007: { act: both(self(lose(6), put(51)), target(strike(3))) },
  // 封禁
  100008: { act: seal },
  [lightningId]: lightning,
  [stealId]: { act: target(steal(1)), aim: (_, role) => loose(role).length > 0 },
  [drawTwoId]: { act: self(draw(2)) },
  [healId]: { act: target(heal(4)), saves: true },
  // 火球
  100039: { act: target(burn(3)) },
  [duelId]: { act: duel, if: role => role.publicCards.length > 1 },
  [sweepId]: { act: others(giveUpOrTake({ held: ofSpells(defenceId) }, DTPhysical, sweepDamage)) },
  [stoneSweepId]: { act: others(giveUpOrTake({ held: ofSpells(...stoneIds) }, DTPhysical, sweepDamage)) },
  [punishId]: { act: others(giveUpOrTake({ held: buildCards, among: buildCards }, DTSpell, 2)) },
}

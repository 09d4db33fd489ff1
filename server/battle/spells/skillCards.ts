/*
 * Maps spell ids to the powers of cards. Most entries put ready-made deeds into wrappers that
 * decide whom they reach, such as self, target or others; effects that need more steps are written
 * out above the table as generators. Those pass questions and damage on with yield* and go on with
 * the result, so the order of their steps matters. Beside the effects stand estimates of their
 * worth; for a deed it is negative when it harms the role it falls on. The conditions if and aim
 * keep a card from being played where its price cannot be paid or its target does not fit.
 */
import { MoveCardType } from '#common/GameEnum'
import { gameconf } from '#schema/messages'
import { armorBuff, shieldBuff } from '#server/battle/rules/buffIds'
import { chooseOwn, chooseTheirs, demand, isAccepted } from '#server/battle/rules/choose'
import * as harm from '#server/battle/rules/harm'
import * as moves from '#server/battle/rules/moves'
import { attackRuleId, woundId } from '#server/battle/rules/spellIds'
import { tellUses, usesOf } from '#server/battle/rules/uses'
import { removeBuff } from '#server/battle/state/buffs'
import type { Power, Use } from '#server/battle/state/Power'
import { stats } from '#server/battle/state/Role'
import { both, either, everybody, hostile, others, self, special, target } from './acts'
import {
  boost,
  burn,
  cleanse,
  type Deed,
  destroy,
  discard,
  draw,
  grow,
  heal,
  lose,
  ofSpells,
  pay,
  poison,
  publicCards,
  put,
  shield,
  shieldCount,
  steal,
  strike,
  worn,
} from './deeds'

const { CTWeapon } = gameconf.CardType
const { DTSpell } = gameconf.DamageType
const suitChangeSkill = 200098
/** Remembers the suits that were changed. */
const suitsUsed = 143

/**
 * Has the type of worn so that it can stand wherever a deed expects a choice of cards, as in
 * discard and destroy.
 */
const weaponOf: typeof worn = role => worn(role).filter(card => card.template.Type === CTWeapon)
const halfIntellect = ({ by }: Use) => by.value('intellect') / 2
/**
 * The comparison is strict: a value of 8 is not above 8, so the weaker variant of a card applies
 * until 9.
 */
const isAbove = (stat: 'strength' | 'intellect', number: number) => (use: Use) => use.by.value(stat) > number

/** Damage that comes back as twice the life. */
const drain = hostile(function* ({ battle, by, targets: [foe], spell, card }) {
  if (!foe) return
  const dealt = yield* harm.hurt(battle, { target: foe, by, amount: 1, type: DTSpell, kind: 'spell', spell, card })
  // Healing follows the damage that hurt reports and not the amount asked for: 1 dealt heals 2,
  // and 0 dealt heals nothing.
  yield* harm.heal(battle, by, dealt * 2, { by, spell })
}, 2.2)

/** Takes a card out of an open hand and gives one back, if need be the same. */
const swap = hostile(function* (use) {
  const {
    battle,
    by,
    targets: [foe],
    spell,
  } = use
  if (!foe) return
  const cause = { spell, caster: by }
  const taken = yield* chooseTheirs(use, foe.publicCards, 1, true)
  moves.take(battle, by, taken, cause)
  // The taken card has already changed hands, so it is among those that can be given back, and
  // somebody who held nothing before can still give one. If nothing was taken, nothing is asked
  // and nothing goes back.
  const given = taken.length ? yield* chooseOwn(use, by, { from: by.publicCards, min: 1 }) : []
  moves.take(battle, foe, given, cause)
}, 0.8)

/** Breaks all equipment, and every piece hurts. */
const melt = hostile(
  function* (use) {
    const {
      targets: [foe],
    } = use
    if (!foe) return
    // The list is made before the drop, because its length is the damage afterwards: three pieces
    // broken make a strike of 3.
    const pieces = worn(foe)
    yield* moves.drop(use.battle, pieces, { spell: use.spell, caster: use.by })
    // An act that needs no steps may return undefined, which yield* cannot walk through; the empty
    // list stands in for it.
    yield* target(strike(pieces.length)).do(use) ?? []
  },
  ({ targets: [foe] }) => (foe ? worn(foe).length * 2.5 - 1 : 0),
)

/** Shows the top cards of the pile; its user gets one of them. */
const reveal = special(function* (use) {
  const { battle, by, spell } = use
  const cards = moves.top(battle, 3)
  // The ids of all the cards shown go along with the question, and the one chosen is then taken
  // from the pile.
  const chosen = yield* demand(
    use,
    by,
    { from: cards, min: 1, isShown: true },
    cards.map(({ id }) => id),
  )
  moves.take(battle, by, chosen, { spell, caster: by })
}, 1.2)

/** Three different cards of the pile, of which its user takes one. */
const search = special(function* (use) {
  const { battle, by, spell } = use
  // The spell is the key, so of several cards with the same spell just the last one stays. A pile
  // with spells 1, 1 and 2 leaves two entries, and the three drawn from them can never be of one
  // kind.
  const kinds = new Map(moves.inPile(battle, () => true).map(card => [card.spell, card]))
  const found = battle.random.some([...kinds.values()], 3)
  moves.take(battle, by, yield* chooseTheirs(use, found, 1, true), { spell, caster: by })
}, 1.5)

const explode = special(
  function* (use) {
    const { battle, by } = use
    // Counted before the shields go, as nothing would be left to count afterwards. Two shields
    // burn for 2, five for no more than 3, though all of them are used up.
    const count = shieldCount(by)
    // The filter makes a list of its own, so removing buffs from the role does not upset the loop.
    for (const buff of by.buffs.filter(({ conf }) => conf === shieldBuff)) removeBuff(battle, buff)
    yield* target(burn(Math.min(3, count))).do(use) ?? []
  },
  ({ by }) => Math.min(3, shieldCount(by)) * 0.4,
  others().reach,
)

const bracing = special(function* (use) {
  const { battle, by } = use
  const from = by.publicCards
  // At least one card has to go and all of them may; each becomes one shield, so four dropped
  // cards make four.
  const chosen = yield* chooseOwn(use, by, { from, min: 1, max: from.length })
  yield* moves.drop(battle, chosen, { spell: use.spell, caster: by })
  shield(chosen.length).do(use, by)
}, 0.2)

const closeWounds = special(
  function* ({ battle, by, spell }) {
    const wounds = ofSpells(woundId)(by)
    // The wounds go by move and not by drop: the table below gives this card a dropped effect that
    // costs its holder a hit point. Three wounds moved away heal 6.
    moves.move(battle, wounds, battle.discard, MoveCardType.MoveCardTypeDiscard, { spell, caster: by })
    yield* harm.heal(battle, by, wounds.length * 2, { by, spell })
  },
  ({ by }) => ofSpells(woundId)(by).length * 2,
)

const wound = (count: number) =>
  target({
    do({ battle, by, spell }, role) {
      // The cards are newly made and not drawn, so the pile keeps its size.
      const cards = Array.from({ length: count }, () => battle.newCard(185))
      moves.move(battle, cards, role.hand, MoveCardType.MoveCardTypeGetCard, { spell, caster: by })
      return undefined
    },
    good: () => -0.8 * count,
  })

/** Each loses a build card by chance or is hurt. */
const loseAny: Deed = {
  *do(use, role) {
    const { battle, spell } = use
    const lost = battle.random.some(role.buildCards, 1)
    // The card is picked by chance before the question, so the role decides about that one card
    // and not about which to lose. Without build cards there is no question and the strike of 2
    // follows at once.
    if (lost.length && (yield* isAccepted(use, role, 0.8))) yield* moves.drop(battle, lost, { spell, caster: role })
    else yield* strike(2).do(use, role) ?? []
  },
  good: () => -1.3,
}

/** Shows its user the hero under a hidden seat. */
const look = special(function* (use) {
  const {
    by,
    targets: [role],
  } = use
  if (!role) return
  // The names depend on the order of stats; if that order changed, the values would be sent under
  // the wrong attributes.
  const [strength, intellect, speed] = stats.map(stat => role.value(stat))
  const datas = [role.hero, role.id, 0, role.value('attack'), strength!, intellect!, speed!, role.maxHp, 1, role.hp]
  // The question just carries the values to the user's screen, so his answer is not looked at.
  yield* isAccepted(use, by, 1, datas)
}, 0.3)

/** A hidden seat gives two cards away or burns. */
const dilemma = target({
  *do(use, role) {
    const { battle, by, spell } = use
    // With fewer than two public cards the role is not asked, since he could not give two, and
    // burns for 4.
    const isGiving = role.publicCards.length > 1 && (yield* isAccepted(use, role, 2.2))
    if (!isGiving) yield* burn(4).do(use, role) ?? []
    else moves.take(battle, by, yield* chooseOwn(use, role, { from: role.publicCards, min: 2 }), { spell, caster: by })
  },
  good: () => -2.5,
})

/** The changes of this turn are forgotten. */
const changeAgain: Deed = {
  do({ battle }, role) {
    const suits = role.buff(suitsUsed)
    if (suits) removeBuff(battle, suits)
    const uses = role.uses.get(suitChangeSkill)
    // Just the count of this turn is cleared and the rest of the entry stays. The seats are told
    // afterwards so that they hear the new count.
    if (uses) uses.turn = 0
    tellUses(battle, role, suitChangeSkill)
    return undefined
  },
  good: (_, role) => (usesOf(role, suitChangeSkill).turn ? 1.5 : 0),
}

/** Build cards that are played once. */
export const skillCards: Record<number, Power> = {
  // 阿瑞斯之怒
  100037: {
    act: both(
      target(strike(use => use.by.value('strength') / 2 + (weaponOf(use.by).length ? 2 : 0))),
      self(discard(1, weaponOf)),
    ),
  },
  // 闪电风暴
  100038: { act: others(burn((use, role) => 2 + Number(role.value('intellect') < use.by.value('intellect')))) },
  // 迷雾王冠
  100040: { act: target(put(4, { stack: 2, good: -1.5 })) },
  // 力量祝福
  100041: { act: self(boost('strength', 2)), if: role => !usesOf(role, attackRuleId).turn },
  // 潜影蛇手
  100044: {
    act: target(steal(1, publicCards)),
    // Equal hands are not enough: with 3 cards against 3 the target cannot be chosen, with 4
    // against 3 it can.
    aim: (by, role) => role.publicCards.length > by.publicCards.length,
  },
  // 雷劫降临
  100045: { act: target(burn(2), destroy(1, weaponOf)) },
  // 诡计多端
  100046: { act: swap },
  // 灵魂汲取
  100048: { act: drain },
  // 战神祝福
  100049: { act: self(put(2, { good: 1.5 })), if: role => role.worn(CTWeapon) !== undefined },
  // 诸神熔炉
  100051: { act: melt },
  // 魔力涌动
  100069: {
    act: either(({ targets }) => targets.length > 0, target(draw(halfIntellect)), self(draw(halfIntellect))),
    without: 'roles',
  },
  // 混沌怒击
  100081: {
    act: either(isAbove('strength', 8), both(target(strike(6)), self(lose(2))), both(target(strike(4)), self(lose(2)))),
  },
  // 混沌智谋
  100085: { act: either(isAbove('intellect', 8), target(burn(4)), target(burn(3))) },
  // 混沌之速
  100088: { act: target(steal(use => (isAbove('strength', 8)(use) ? 3 : 2), publicCards)) },
  // 破甲术
  100123: { act: target(cleanse(id => id === armorBuff)) },
  // 属性赋能
  100124: { act: both(self(pay(2)), target(grow('all', 1))), if: role => role.publicCards.length > 1 },
  // 索引咒
  100125: { act: both(self(pay(1)), search), if: role => role.publicCards.length > 0 },
  // 虚弱术
  100126: { act: both(self(pay(2)), target(put(91, { good: -2 }))), if: role => role.publicCards.length > 1 },
  // 护盾爆炸
  100144: { act: explode, if: role => role.buff(shieldBuff) !== undefined },
  // 毒蛇陷阱
  100156: { act: target(poison) },
  // 野兽陷阱
  100157: { act: both(target(strike(1)), wound(2)) },
  // 玄鸟
  100159: { act: self(draw(1), heal(2)) },
  // 玄鹿
  100160: { act: self(grow('speed', 2), draw(1)) },
  // 召唤天涯护卫
  100171: { act: self(shield(3)) },
  // 巩固防御
  100172: { act: bracing, if: role => role.publicCards.length > 0 },
  // 大贤者执念
  100178: { act: both(self(grow('intellect', 2)), target(burn(2))) },
  // 重塑
  100181: {
    act: self(pay(2), grow('speed', -2), grow('strength', 2), grow('intellect', 2)),
    // Two cards are needed for the price, and a base speed of at least 3 so that lowering it by 2
    // leaves 1.
    if: role => role.publicCards.length > 1 && role.base.speed > 2,
  },
  [woundId]: { if: () => false, dropped: self(lose(1)) },
  // 伤口愈合
  100184: { act: closeWounds, if: role => ofSpells(woundId)(role).length > 0 },
  // 深渊之眼
  100091: { act: look, aim: (_, role) => role.isFaceDown },
  // 混乱抉择
  100092: { act: dilemma, aim: (_, role) => role.isFaceDown },
  // 破釜沉舟
  100200: { act: both(others(loseAny), self(put(92, { untilCaster: true, good: -0.5 }))) },
  // 恩泽
  100210: { act: reveal },
  // 忘川之水
  100311: { act: target(cleanse(() => true)) },
  // 凤凰之羽
  100312: { act: target(heal((_, role) => (role.hp < 4 ? 5 : 3))), saves: true },
  // 诸神黄昏
  100313: { act: both(everybody(lose(2)), self(draw(2))) },
  // 石化凝视
  100190: { act: target(put(138, { good: -1.5 })) },
  // 疾行令
  100315: { act: self(boost('speed', 2), draw(1)) },
  // 银月箭
  100328: { act: target(strike((use, role) => 2 + Number(role.value('speed') < use.by.value('speed')))) },
  // 甘露
  100316: { act: target(heal(2)), saves: true },
  // 紧箍咒
  100321: {
    act: self(lose(1), changeAgain),
  },
}

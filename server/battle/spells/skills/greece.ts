/*
 * Ties skill ids to powers, mostly by wrapping a deed (what happens) in an act that says whom it
 * reaches, as in a target that is burned or friends that are healed. Entries under `when` answer
 * battle events: their conditions and acts get the use first and the event second. Those that
 * change a blow write into the event's own harm or attack object instead of returning a new value.
 * The table is built once on loading and keeps no battle state, so what must be remembered lies on
 * the roles, as the awe buff does.
 */
import { gameconf } from '#schema/messages'
import { aweBuff } from '#server/battle/rules/buffIds'
import { take } from '#server/battle/rules/moves'
import { stealId } from '#server/battle/rules/spellIds'
import { both, friends, judged, others, self, special, target, weakestFoe } from '#server/battle/spells/acts'
import {
  armor,
  buildCards,
  burn,
  cardsAndEquipment,
  destroy,
  discard,
  draw,
  grow,
  heal,
  pay,
  publicCards,
  put,
  shield,
  strike,
} from '#server/battle/spells/deeds'
import { giveUpOrTake } from '#server/battle/spells/demands'
import { black } from '#server/battle/spells/suits'
import type { Steps } from '#server/battle/state/asks'
import type { Power, Use } from '#server/battle/state/Power'

const { CTArmor } = gameconf.CardType
const { DTPhysical } = gameconf.DamageType

/** A piece of equipment out of the own build pile; any build card when there is none. */
const forge = special(
  ({ battle, by, spell }) => {
    // Equipment narrows the draw: with two pieces among five build cards, one of those two comes;
    // with no piece, one of all five.
    const pieces = by.build.cards.filter(card => card.isEquip)
    const [card] = battle.random.some(pieces.length ? pieces : by.build.cards, 1)
    // An empty build pile leaves `card` undefined, and then nothing is moved; the rating below is
    // 0 in that case.
    if (card) take(battle, by, [card], { spell, caster: by })
    return undefined
  },
  ({ by }) => (by.build.cards.length ? 1.6 : 0),
)

/** Who does not stand in awe of her yet: at first all others, later who joined the battle or saw her come out of hiding. */
const unimpressed = ({ battle, by }: Use) =>
  battle.others(by).filter(({ buffs }) => !buffs.some(({ conf, caster }) => conf === aweBuff && caster === by))

/**
 * The buff is the memory here: whoever holds it from this caster is left out by `unimpressed` at
 * the next turn start. A deed may have no steps to run, and `?? []` gives `yield*` something to
 * walk through then.
 */
function* inspire(use: Use): Steps {
  for (const role of unimpressed(use)) yield* put(aweBuff, { turns: 0 }).do(use, role) ?? []
}

export const greece: Record<number, Power> = {
  // Hermes
  // 疾风之速
  200081: { perTurn: 1, act: self(grow('speed', -1), draw(2)), if: role => role.value('speed') > 0 },
  // 翼靴
  210012: { shuns: ({ by }, spell, other) => spell === stealId && other.value('speed') < by.value('speed') },
  // Athena
  // 智慧审判
  200040: {
    when: {
      dealing: {
        may: true,
        // Harm can come without an `other`, so that is checked before the values are compared.
        // Equal intellect is not enough: 5 against 5 does nothing, 5 against 4 does.
        if: ({ by }, { other }) => !!other && other.value('intellect') < by.value('intellect'),
        // Rates 0 when the blow would land on a friend; the `!` relies on the condition above
        // having ruled out a missing `other`.
        worth: ({ battle, by }, { other }) => (battle.mode.areFriends(by, other!) ? 0 : 0.8),
        // The card is paid before the harm grows, so 3 points become 5 once the payment has run.
        *act(use, { harm }) {
          yield* pay().do(use, use.by) ?? []
          harm.amount += 2
        },
      },
    },
  },
  // 智者凛然
  210042: {
    when: { turnStart: { whose: 'all', aimsItself: true, if: use => unimpressed(use).length > 0, act: inspire } },
  },
  // Poseidon
  // 怒涛
  210051: { perTurn: 1, act: both(self(pay()), others(burn(2))) },
  // 深海之躯
  210052: { isTold: true, gives: { strength: ({ by }) => (by.hp <= 12 ? 4 : 0) } },
  // Hera
  // 天后之怒
  210091: { when: { taken: { may: true, act: target(put(154)) } } },
  // 神圣誓约
  210092: { perTurn: 1, act: target(put(93, { turns: 1, untilCaster: true })) },
  // Apollo
  // 治愈琴音
  210171: { perTurn: 1, act: both(self(pay()), friends(heal(3))) },
  // 日冕
  210172: { when: { healed: { perTurn: 1, act: weakestFoe(burn(1)) } } },
  // Artemis
  // 逐月之箭
  210211: {
    when: {
      facing: {
        aimsItself: true,
        if: ({ by }, { other }) => !!other && other.value('speed') < by.value('speed'),
        // `void` drops the number that `++` returns, so the act hands back no steps.
        act: (_, { attack }) => void attack.need++,
      },
    },
  },
  // 林间潜行
  210212: { aura: { buff: 61, if: ({ by }) => !by.publicCards.length } },
  // Minotaur
  // 蛮牛冲撞
  210251: {
    when: {
      won: {
        may: true,
        // Tests with the same selector that `destroy` picks from, so the choice is offered when
        // there is something to destroy.
        if: (_, { other }) => !!other && cardsAndEquipment(other).length > 0,
        act: target(destroy(1, cardsAndEquipment)),
      },
    },
  },
  // 原始力量
  200029: { aura: { buff: 25 } },
  // Pan
  // 惊惶笛声
  210311: { perTurn: 1, act: judged(black, target(discard(2))) },
  // 林野欢歌
  210312: { when: { healed: { perTurn: 1, act: self(draw(1)) } } },
  // Hades
  // 灵魂契约
  210351: { perTurn: 1, act: both(target(burn(1)), self(heal(1))) },
  // 隐形之盔
  210352: {
    when: {
      turnEnd: { may: true, perBattle: 1, act: self(pay(1, buildCards), put(85, { untilCaster: true, good: 4 })) },
    },
  },
  // Hephaestus
  // 神匠锻造
  210391: { perTurn: 1, act: both(forge, self(shield(2))) },
  // 淬火护甲
  210392: { when: { equipped: { if: (_, { card }) => card.template.Type === CTArmor, act: self(armor(2)) } } },
  // Ares
  // 万兵之主
  200059: {
    perTurn: 1,
    inCombo: true,
    act: both(
      self(pay()),
      special(use => target(strike(3)).do({ ...use, targets: [use.by.combo!.target] }), 3),
    ),
  },
  // 无所畏惧
  200048: {
    perTurn: 1,
    act: target(giveUpOrTake({ held: publicCards, most: 99 }, DTPhysical, use => use.by.value('strength') / 2)),
  },
  // Zeus
  // 天雷审判
  210621: { perTurn: 1, act: judged(black, target(burn(2))) },
  // 众神之王
  210622: {
    when: { played: { whose: 'friends', perTurn: 1, if: (_, { card }) => !card.isPublic, act: self(heal(1)) } },
  },
}

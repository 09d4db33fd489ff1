/*
 * Ties skill ids to powers and adds helpers for those that ask questions, remember things or turn
 * cards into other spells. In a conversion `takes` decides which cards may be given and `as` names
 * the spell they become. Two skills carry state between uses: one keeps the colours given up in
 * the role's memory, the other keeps the suits used in the data of a buff. Both check that record
 * in `takes`, so a card that repeats an entry is refused before the skill runs. Acts that soften a
 * blow change the event's harm object in place.
 */
import { gameconf, logicmsg } from '#schema/messages'
import { chooseTheirs } from '#server/battle/rules/choose'
import { canAttack, mayAttack } from '#server/battle/rules/legal'
import { inPile, take } from '#server/battle/rules/moves'
import {
  attackId,
  defenceId,
  destroyId,
  drawTwoId,
  duelId,
  healId,
  lightningId,
  punishId,
  sealId,
  stealId,
  stoneIds,
  stoneSweepId,
  sweepId,
} from '#server/battle/rules/spellIds'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import { both, friends, hostile, self, special, target } from '#server/battle/spells/acts'
import {
  burn,
  cleanse,
  type Deed,
  discard,
  draw,
  growLife,
  heal,
  isBad,
  lose,
  ofSpells,
  pay,
  put,
  shield,
  strike,
} from '#server/battle/spells/deeds'
import { givesUp, giveUpOr } from '#server/battle/spells/demands'
import { ask } from '#server/battle/state/asks'
import { addBuff } from '#server/battle/state/buffs'
import type { Power, Use } from '#server/battle/state/Power'
import { announce } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'

const { DTSpell } = gameconf.DamageType
const { GTTRole } = gameconf.GameTurnType
const { CSTNone, CSTHeart, CSTDiamond, CSTSpade, CSTClub } = gameconf.CardSuitType
/** The buff that remembers which suits were used. */
const suitsUsed = 143

/** What a card of each suit can be played as. */
const changes: Record<number, number> = {
  [CSTNone]: drawTwoId,
  [CSTHeart]: healId,
  [CSTDiamond]: stealId,
  [CSTSpade]: punishId,
}

/** Each kind of duel has its own cards to answer with. */
const isByTurns = ({ battle }: Role) => battle.mode.conf.TurnType === GTTRole
/**
 * Turns taken role by role give the one sweep, any other turn type the other. Two skills below go
 * through this, so they follow the mode without a check of their own.
 */
const sweepOf = (role: Role) => (isByTurns(role) ? sweepId : stoneSweepId)

/**
 * The data is a flat list of pairs, a suit followed by a 1, so only even positions are compared.
 * In [3, 1, 4, 1] the suits are 3 and 4; without the parity check the 1 would pass for a suit. No
 * buff means nothing was used. Only a `buff` method is needed, so a role can be passed as well.
 */
const isUsed = (use: { buff(id: number): { data: number[] } | undefined }, suit: number) =>
  use.buff(suitsUsed)?.data.some((value, i) => i % 2 === 0 && value === suit) ?? false

/** Who could attack and holds no card for it wants one most. */
const lackOfAttack = ({ by }: Use) => (mayAttack(by) && !canAttack(by) ? 3 : 1.1)

/** An attack or a defence card out of the pile, as its user likes. */
const shape = special(function* (use) {
  const { battle, by, spell } = use
  // Offers at most one card of each kind, so the choice is between two at most; a kind that the
  // pile has run out of is left out.
  const kinds = [attackId, defenceId].flatMap(kind => inPile(battle, card => card.spell === kind).slice(0, 1))
  take(battle, by, yield* chooseTheirs(use, kinds, 1, true), { spell, caster: by })
}, lackOfAttack)

/** What the guess says of itself when it fails. */
const wrongGuess = 1

/** Guesses a suit in a hand and takes a card of it. */
const guess = hostile(function* (use) {
  const {
    battle,
    by,
    targets: [role],
    spell,
  } = use
  // Without a target there is no hand to guess at, so the question is not asked.
  if (!role) return
  const suit = yield* ask<number>({
    roles: [by],
    seconds: 15,
    // The suit travels as the first number of the choice; an answer without numbers reads as
    // undefined.
    read: (_, choice) => choice?.numbers?.[0],
    // The suggested suit is drawn from `whim`, apart from `random`, which picks the card that is
    // taken.
    idea: () => ({ numbers: [battle.whim.between(CSTHeart, CSTClub)] }),
    tell: to => battle.tell(logicmsg.CAskOperate, spellQuestion(use, [by], 15, { target_id: role.id }), to),
  })
  // Only public cards of the hand can match. If three have the suit, chance picks one of them; if
  // none has, the list stays empty.
  const found = battle.random.some(
    role.publicCards.filter(card => card.suit === suit),
    1,
  )
  take(battle, by, found, { spell, caster: by })
  // The use is copied with the index added, so the original is left as it was.
  if (!found.length) announce({ ...use, index: wrongGuess })
}, 1.2)

/**
 * Serves twice: as the key of the skill in the table and as the key under which the role's memory
 * keeps the colours.
 */
const marvelSkill = 200120
/** Colours that were given up this turn. */
const given = (by: Role) => by.memory.get(marvelSkill) ?? []

/** The target may give an attack card for more life. */
const blessing: Deed = {
  *do(use, role) {
    yield* shield(2).do(use, role) ?? []
    // The shield comes in any case; the attack card is asked for only while the role is hurt,
    // since healing would do nothing otherwise.
    if (role.isHurt && (yield* givesUp(use, role, { held: ofSpells(attackId) }, 1.5)))
      yield* heal(2).do(use, role) ?? []
  },
  // The shield's own rating plus a flat 0.4 for the healing, which depends on what the target
  // gives up.
  good: (use, role) => shield(2).good(use, role) + 0.4,
}

export const huaxia: Record<number, Power> = {
  // Chang'e
  // 广寒清辉
  210031: { perTurn: 1, act: target(heal(2)) },
  // 月影凝霜
  210032: {
    when: {
      taken: { may: true, if: (_, { harm }) => harm.type === DTSpell, act: target(put(1, { isNextTurn: true })) },
    },
  },
  // Zhong Kui
  // 镇邪
  210071: {
    perTurn: 1,
    act: target(
      cleanse(id => !isBad(id), 1),
      burn(1),
    ),
  },
  // 食鬼
  210072: {
    when: {
      won: { act: self(heal(1)) },
      died: { whose: 'all', if: ({ by }, { other }) => other === by, act: self(growLife(2), heal(2)) },
    },
  },
  // Dragon girl
  // 灵护仙佑
  200119: { perTurn: 1, without: 'cards', act: target(blessing) },
  // 明珠
  210112: { gives: { handLimit: 2 } },
  // Jade Emperor
  // 天庭敕令
  210151: { perTurn: 1, act: target(put(29, { good: -1.6 })) },
  // 紫微帝气
  210152: {
    when: {
      taking: {
        aimsItself: true,
        // Needs strictly more hit points than each of the others: with 15 against 14 and 9 it
        // works, with 15 against 15 it does not.
        if: ({ battle, by }) => battle.others(by).every(role => role.hp < by.hp),
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
  // Pangu
  // 创世之息
  200073: {
    perTurn: 1,
    act: both(
      self(lose(3)),
      friends(draw(({ by }, role) => (role === by ? 2 : Number(role.hand.cards.length < by.hand.cards.length)))),
    ),
    // The price is 3 hit points, so the lowest life at which this can be used, 7, leaves 4.
    if: role => role.hp > 6,
  },
  // 大地之怒
  200000: {
    perTurn: 1,
    act: both(self(lose(1)), target(strike(2), put(53, { turns: 0, good: -0.5 }))),
    if: role => role.hp > 0,
  },
  // 震地荡山
  200066: {
    perTurn: 1,
    act: target(
      cleanse(id => id === 53),
      discard(2),
    ),
  },
  // Laozi
  // 三昧真火
  200110: {
    perTurn: 1,
    // Limits what `pay` can spend here to attack, defence and duel cards.
    takes: card => [attackId, defenceId, duelId].includes(card.spell),
    act: both(self(pay()), target(burn(2))),
  },
  [marvelSkill]: {
    // Refuses a colour that is already on the list, so each further use needs a card of a new one.
    takes: (card, by) => !given(by).includes(card.color),
    when: {
      taking: {
        may: true,
        params: ({ by }) => given(by),
        worth: () => 1.2,
        *act(use, { harm }) {
          // Stores a new list instead of pushing to the old one: with no entry yet, `given`
          // returns a fresh empty array, and a push to that would be lost. The colours are noted
          // before the payment takes the cards.
          use.by.memory.set(marvelSkill, [...given(use.by), ...use.cards.map(card => card.color)])
          // Cancels the whole blow, however large it is.
          harm.amount = 0
          yield* pay().do(use, use.by) ?? []
        },
      },
    },
  },
  // 火云护体
  200111: {
    when: {
      taking: {
        may: true,
        perBattle: 1,
        // The rating grows with the blow, as there is one use per battle: a blow of 1 rates 0, a
        // blow of 4 rates 3.
        worth: (_, { harm }) => harm.amount - 1,
        act: (_, { harm }) => void (harm.amount = 0),
      },
    },
  },
  // Dragon King
  // 怒海狂涛
  200122: { perTurn: 1, as: (_, by) => sweepOf(by) },
  // 龙威震慑
  200121: {
    perTurn: 1,
    without: 'cards',
    act: target(giveUpOr({ held: ofSpells(attackId, defenceId) }, put(91, { good: -3 }), 2)),
  },
  // Queen Mother of the West
  // 蟠桃盛宴
  210271: { perTurn: 1, act: target(heal(2)) },
  // 长生诀
  210272: { when: { turnEnd: { if: ({ by }) => !by.damage, act: self(heal(1)) } } },
  // Nüwa
  // 抟土造灵
  200033: { perTurn: 1, act: both(self(lose(2)), shape), if: role => role.hp > 0 && isByTurns(role) },
  // 炼石补天
  210332: {
    when: {
      weakened: {
        whose: 'friends',
        may: true,
        // Reacts to crossing the line, not to being below it: a fall from 7 to 4 counts, one from
        // 5 to 3 does not.
        if: (_, { role, before }) => role.hp <= 5 && before > 5,
        // The user pays two cards, but the shield goes to the `role` of the event, the friend who
        // was weakened.
        *act(use, { role }) {
          yield* pay(2).do(use, use.by) ?? []
          yield* shield(3).do(use, role) ?? []
        },
      },
    },
  },
  // Erlang
  // 天罡战术
  200026: {
    takes: card => [defenceId, ...stoneIds].includes(card.spell),
    as: () => destroyId,
    if: role => role.damage > 0,
  },
  // 绝对洞察
  200087: { perTurn: 1, act: guess },
  // Sun Wukong
  // 火眼金睛
  200099: { shuns: (_, spell) => spell === sealId || spell === lightningId },
  // 七十二变
  200098: {
    perTurn: 1,
    takes: (card, by) => !isUsed(by, card.suit),
    // Clubs are settled first because their spell depends on the mode, which the fixed table
    // cannot express. A suit missing from the table gives 0, which stands for no spell.
    as: ([card], by) => (card!.suit === CSTClub ? sweepOf(by) : (changes[card!.suit] ?? 0)),
    act: both(
      special(({ battle, by, spell, cards: [card] }) => {
        // Written in the pair layout that `isUsed` reads, the suit first and a 1 behind it;
        // changing one side means changing the other.
        const data = [card!.suit, 1]
        addBuff(battle, { conf: suitsUsed, role: by, caster: by, spell, turns: 1, data })
      }, 0),
      self(lose(1)),
    ),
  },
  // Nezha
  // 乾坤圈
  200116: { when: { won: { may: true, act: target(put(3, { isNextTurn: true })) } } },
  // 三头六臂
  200115: { gives: { defenceAttacks: ({ by }) => Number(!by.is('cannotUseSkills')) } },
  // 莲藕重生
  200113: {
    isTold: true,
    gives: { speed: ({ by }) => Number(by.hp < 12) },
    when: {
      taking: {
        aimsItself: true,
        // Starts below 12, the same limit as the bonus to speed above: at 12 neither works, at 11
        // both do, and of the harm only spell damage is softened.
        if: ({ by }, { harm }) => by.hp < 12 && harm.type === DTSpell,
        act: (_, { harm }) => void harm.amount--,
      },
    },
  },
}

/*
 * Maps spell ids to the powers of heroes, grouped by hero. Some are acts that are used by choice,
 * often limited by perTurn or perBattle; others wait under when for a moment such as turnStart,
 * dying or dealing, or add to a value under gives. Most are put together from shared deeds, with a
 * price paid by self before the effect on the target. The few that need questions or a search
 * through piles are written out above the table.
 */
import { gameconf } from '#schema/messages'
import { chooseTheirs, demand } from '#server/battle/rules/choose'
import { hurt } from '#server/battle/rules/harm'
import { judge } from '#server/battle/rules/judge'
import { drop, inPile, take } from '#server/battle/rules/moves'
import { showCards } from '#server/battle/rules/showCards'
import { both, hostile, judged, others, self, special, strongestFoe, target } from '#server/battle/spells/acts'
import {
  armor,
  boost,
  buildCards,
  burn,
  destroy,
  discard,
  draw,
  drawEither,
  grow,
  heal,
  healTo,
  lose,
  pay,
  poison,
  publicCards,
  steal,
  strike,
} from '#server/battle/spells/deeds'
import { black, red } from '#server/battle/spells/suits'
import type { Card } from '#server/battle/state/Card'
import type { Power } from '#server/battle/state/Power'

const { DTPhysical, DTSpell } = gameconf.DamageType
const { CTMagic, CTJudge, CTArmor } = gameconf.CardType
const scalesSpell = 100325

/** Shows a card; the target gives one of its suit or burns. */
const doom = hostile(function* (use) {
  const {
    battle,
    by,
    spell,
    targets: [role],
    cards: [shown],
  } = use
  if (!role || !shown) return
  showCards(use, new Map([[by, shown]]))
  // The burn is 2, or 3 while the user wears the card with scalesSpell. The same number goes into
  // the question, so the target knows what refusing costs.
  const amount = 2 + Number(by.equip.cards.some(card => card.spell === scalesSpell))
  const from = role.publicCards.filter(card => card.suit === shown.suit)
  const given = yield* demand(use, role, { from, among: role.publicCards, min: 1, orElse: amount }, [
    shown.suit,
    amount,
  ])
  // One given card spares the target all the damage. It is dropped in the target's name, while the
  // burn counts as the user's.
  if (given.length) yield* drop(battle, given, { spell, caster: role })
  else yield* hurt(battle, { target: role, by, amount, type: DTSpell, kind: 'spell', spell })
}, 1.8)

/**
 * Used twice: for what evolve may fetch, and for the condition of its skill that no such card is
 * in hand.
 */
const hasEffect = ({ template: { Type } }: Card) => Type === CTMagic || Type === CTJudge

/** An effect card out of the pile. */
const evolve = special(({ battle, by, spell }) => {
  // Chance picks the card, so the user is not asked.
  take(battle, by, battle.random.some(inPile(battle, hasEffect), 1), { spell, caster: by })
  return undefined
}, 1.2)

/** A build card that somebody has discarded; public ones if nobody has. */
const recover = special(
  function* (use) {
    const { battle, by, spell } = use
    // Settled before the draw, so drawing cannot change what is offered. If it is empty, the two
    // drawn cards are all the user gets, which is why the worth falls from 2.4 to 1.8.
    const from = battle.discard.cards.filter(card => !card.isPublic)
    if (!from.length) draw(2).do(use, by)
    take(battle, by, yield* chooseTheirs(use, from, 1, true), { spell, caster: by })
  },
  ({ battle }) => (battle.discard.cards.some(card => !card.isPublic) ? 2.4 : 1.8),
)

export const egypt: Record<number, Power> = {
  // Pharaoh
  // 法老审判
  200077: { perTurn: 1, act: both(self(lose(1), pay(1, buildCards)), target(burn(2))), if: role => role.hp > 1 },
  // 王权威仪
  210082: { gives: { handLimit: 2 } },
  // Anubis
  // 末日审判
  200075: { perTurn: 1, act: doom },
  // 冥途引路
  210122: {
    when: { won: { perTurn: 1, if: (_, { other }) => !!other?.buildCards.length, act: target(steal(1, buildCards)) } },
  },
  // Isis
  // 魔法之翼
  210201: { perTurn: 1, act: both(self(pay(2)), recover) },
  // 生命复苏
  210202: {
    when: {
      dying: {
        whose: 'friends',
        may: true,
        perBattle: 1,
        // The role comes from the event and is the one who is dying, who may be a friend and not
        // the owner of the skill.
        *act(use, { role }) {
          yield* healTo(5).do(use, role) ?? []
        },
      },
    },
  },
  // Horus
  // 苍穹俯击
  210241: {
    when: {
      turnStart: {
        // A single rival of the same speed prevents it: 7 against 6 and 5 passes, 7 against 7 does
        // not.
        if: ({ battle, by }) => battle.others(by).every(role => role.value('speed') < by.value('speed')),
        act: self(boost('attack', 1)),
      },
    },
  },
  // 荷鲁斯之眼
  210242: { perTurn: 1, act: both(self(pay()), target(destroy(1, publicCards, true))) },
  // Bastet
  // 灵猫连爪
  210281: { gives: { combo: ({ by }) => Math.min(2, Math.max(0, (by.combo?.cards.length ?? 0) - 2)) } },
  // 九命
  210282: {
    when: { dying: { may: true, perBattle: 1, act: judged(red, self(healTo(3))) } },
  },
  // Thoth
  // 万物之书
  210341: { perTurn: 1, act: self(pay(), drawEither) },
  // 博闻强记
  210342: {
    gives: {
      // The comparison becomes a number to add: an intellect of 7 gives 0, and 8 or more gives 1.
      handLimit: ({ by }) => Number(by.value('intellect') >= 8),
      draw: ({ by }) => Number(by.value('intellect') >= 8),
    },
  },
  // Osiris
  // 丰饶之息
  210381: {
    when: {
      turnStart: {
        // The owner must have strictly the fewest hit points; sharing the last place with somebody
        // is not enough.
        if: ({ battle, by }) => by.isHurt && battle.others(by).every(role => role.hp > by.hp),
        act: self(heal(2)),
      },
    },
  },
  // 冥王连枷
  200044: { perTurn: 1, act: both(self(pay(1, buildCards)), target(burn(2))) },
  // Maat
  // 律法演化
  200072: {
    perTurn: 1,
    if: role => !role.hand.cards.some(hasEffect),
    act: evolve,
  },
  // 真理之羽
  210412: {
    when: {
      dealt: {
        whose: 'all',
        may: true,
        // Damage of 3 counts and 2 does not. Leaves out damage to the owner himself and roles
        // without a public card to discard.
        if: ({ by }, { harm, role }) => harm.amount >= 3 && role !== by && role.publicCards.length > 0,
        act: target(discard(1)),
      },
    },
  },
  // Sekhmet
  // 烈日之怒
  210421: {
    when: { dealing: { aimsItself: true, if: ({ by }) => by.damage > 0, act: (_, { harm }) => void harm.amount++ } },
  },
  // 瘟疫之息
  210422: { perTurn: 1, act: target(poison) },
  // Sobek
  // 潜伏撕咬
  210441: {
    when: {
      taken: { perTurn: 1, if: (_, { harm, other }) => !!other && harm.type === DTPhysical, act: target(strike(2)) },
    },
  },
  // 鳞甲
  210442: { when: { turnStart: { if: ({ by }) => !by.worn(CTArmor), act: self(armor(2)) } } },
  // Ra
  // 日光之矛
  200076: { when: { turnStart: { act: strongestFoe(burn(1)) } } },
  // 绝日归尘
  200068: {
    perBattle: 1,
    // Looks at the base values and not at what buffs add, so that lowering both by 2 leaves at
    // least 2 of each.
    if: ({ base }) => base.strength >= 4 && base.speed >= 4,
    act: both(self(grow('strength', -2), grow('speed', -2)), others(burn(4))),
  },
  // Set
  // 狂沙
  210461: { perTurn: 1, act: both(others(discard(1)), self(pay(), draw(1))) },
  // 混乱之力
  210462: {
    when: { attacking: { isQuiet: true, act: (use, { attack }) => void (judge(use, black) && (attack.damage += 2)) } },
  },
}

import { ZszbFigureType } from '#common/GameEnum'
import { isKing, tellFigure } from '#server/battle/modes/figures'
import type { Steps } from '#server/battle/rules/asks'
import { attack } from '#server/battle/rules/attack'
import { addBuff } from '#server/battle/rules/buffs'
import { isAccepted } from '#server/battle/rules/choose'
import { beginCombo } from '#server/battle/rules/combo'
import { die } from '#server/battle/rules/dying'
import { exchangeHands } from '#server/battle/rules/exchange'
import { announceFury, piercingRound, rage } from '#server/battle/rules/fury'
import { happens } from '#server/battle/rules/happens'
import { lose } from '#server/battle/rules/harm'
import { setHero, tellHero, tellSkills } from '#server/battle/rules/heroes'
import { drop } from '#server/battle/rules/moves'
import { give } from '#server/battle/rules/setup'
import { attackId, banId, defenceId, duelId, healId, lightningId, stealId } from '#server/battle/rules/spellIds'
import { discardPhase } from '#server/battle/rules/turn'
import { resolveCard } from '#server/battle/rules/useCard'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

export interface Scene {
  help: string
  /** The mode of a battle that can come to this. */
  mode: number
  /** Something that the player has to own for it. */
  item?: number
  /** What happens in the middle of the player's own play phase. */
  play?(battle: Battle, self: Role, foe: Role): Steps | undefined
}

const [alone, pairs, kings, boss, stones] = [3, 7, 5, 8, 1]
const exchangeItem = 10049
const faceUp = 10007
/** Skills that are offered, not forced. */
const foresight = 200041
const afterAttack = [200023, 200116]
/** A weapon, an armour and a treasure that everybody can wear. */
const equipment = [59, 306, 35]
const buffs = [3, 26, 36, 51, 90, 151]
const spirit = { id: 1, level: 1, spells: [401111] }

/** Gets public cards of this spell. */
function hold(role: Role, spell: number, count = 1) {
  const row = [...conf.publicCards.values()].find(
    ({ TemplateId }) => conf.templates.get(TemplateId)?.SpellId === spell,
  )!
  give(role.battle, role, Array<number>(count).fill(row.Id))
  return role.hand.cards.filter(card => card.spell === spell).slice(0, count)
}

const uses = (by: Role, spell: number, ...targets: Role[]) => resolveCard(by.battle, by, hold(by, spell)[0]!, targets)

/** What a card does once nobody cancels it. */
const works = (by: Role, spell: number, target: Role) =>
  by.battle.book.spells[spell]!.act!.do({ ...by.use(spell), targets: [target] })

function learn(role: Role, ...skills: number[]): void {
  role.skills.push(...skills.filter(skill => !role.skills.includes(skill)))
  role.changed()
  tellSkills(role.battle, role)
}

function* kingFalls(battle: Battle, self: Role, by: Role | null): Steps {
  const king = battle.living.find(role => isKing(role) && role !== self)
  if (!king) return
  king.hp = 0
  battle.tags(king)
  yield* die(battle, king, by)
}

/** States of the battle table by name. The rules themselves lead there. */
export const scenes: Record<string, Scene> = {
  turn: { help: '自己的出牌阶段', mode: alone },
  combo: {
    help: '进攻得手，可以连击',
    mode: alone,
    play(battle, self, foe) {
      hold(self, stealId, 2)
      beginCombo(battle, self, foe, hold(self, attackId))
    },
  },
  attacked: {
    help: '被进攻，选择防守牌',
    mode: alone,
    *play(battle, self, foe) {
      hold(self, defenceId, 2)
      yield* attack(battle, foe, hold(foe, attackId), self)
    },
  },
  fury: {
    help: '激战加剧，进攻需要多一张防守牌',
    mode: alone,
    *play(battle, self, foe) {
      hold(self, defenceId, 3)
      const cards = hold(foe, attackId)
      battle.round = piercingRound
      announceFury(battle)
      for (const role of [self, foe]) yield* rage(battle, role)
      yield* attack(battle, foe, cards, self)
    },
  },
  discard: {
    help: '手牌超过上限，需要弃牌',
    mode: alone,
    *play(battle, self) {
      hold(self, attackId, 8)
      yield* discardPhase(battle, self)
    },
  },
  dying: {
    help: '自己濒死，可以自救',
    mode: alone,
    *play(battle, self) {
      hold(self, healId)
      yield* lose(battle, self, self.hp)
    },
  },
  help: {
    help: '队友濒死，可以施救',
    mode: pairs,
    *play(battle, self) {
      hold(self, healId)
      const friend = battle.friends(self).find(each => each !== self)
      if (!friend) return
      // He would save himself.
      yield* drop(
        battle,
        friend.hand.cards.filter(({ spell }) => battle.book.spells[spell]?.saves),
      )
      yield* lose(battle, friend, friend.hp)
    },
  },
  steal: { help: '选择对方的一张牌', mode: alone, play: (_, self, foe) => works(self, stealId, foe) },
  cancel: {
    help: '询问是否使用【禁止】',
    mode: alone,
    *play(_, self, foe) {
      hold(self, banId)
      yield* uses(foe, stealId, self)
    },
  },
  trigger: {
    help: '询问是否发动技能',
    mode: alone,
    *play(battle, self) {
      learn(self, foresight)
      yield* happens(battle, 'turnStart', { role: self })
    },
  },
  triggers: {
    help: '两个技能同时可以发动',
    mode: alone,
    *play(battle, self, foe) {
      learn(self, ...afterAttack)
      yield* happens(battle, 'won', { role: self, other: foe, attack: { target: foe, need: 1, damage: 1, cards: [] } })
    },
  },
  lightning: {
    help: '雷电判定',
    mode: alone,
    *play(battle, self, foe) {
      yield* uses(self, lightningId, foe)
      yield* happens(battle, 'turnStart', { role: self })
    },
  },
  duel: { help: '决斗，双方各出一张牌', mode: alone, play: (_, self, foe) => works(foe, duelId, self) },
  stones: { help: '灵石猜拳', mode: stones },
  equipped: {
    help: '双方装备齐全',
    mode: alone,
    *play(battle, self, foe) {
      for (const role of [self, foe]) {
        for (const id of equipment) yield* resolveCard(battle, role, battle.newCard(id), [])
      }
    },
  },
  buffs: {
    help: '双方带有多种状态',
    mode: alone,
    play(battle, self, foe) {
      for (const role of [self, foe]) {
        for (const id of buffs) addBuff(battle, { conf: id, role, caster: foe, spell: stealId, turns: 3 })
      }
    },
  },
  spirit: {
    help: '带着英灵作战',
    mode: pairs,
    play(battle, self) {
      setHero(battle, self, { hero: self.hero, spirit })
      tellHero(battle, self)
      battle.tags(self)
      tellSkills(battle, self)
    },
  },
  exchange: {
    help: '开局更换手牌',
    mode: alone,
    item: exchangeItem,
    play: (battle, self) =>
      exchangeHands(battle, new Map([[self, { item: exchangeItem, free: () => 1, pay: () => true }]])),
  },
  faceup: {
    help: '询问是否明置神灵',
    mode: boss,
    *play(_, self) {
      yield* isAccepted(self.use(faceUp), self, 1)
    },
  },
  reward: {
    help: '击败领袖，分配奖励牌',
    mode: kings,
    play: (battle, self) => kingFalls(battle, self, self),
  },
  heir: {
    help: '领袖阵亡，遗忘者可以继承',
    mode: kings,
    play(battle, self) {
      self.figure = ZszbFigureType.Abandon
      tellFigure(battle, self)
      return kingFalls(battle, self, null)
    },
  },
}

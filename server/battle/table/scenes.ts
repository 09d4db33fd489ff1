/*
 * Holds named situations of a battle, for trying out what a player sees in them. A scene prepares
 * hands, skills, figures or the round and then calls the normal rules, so the questions and
 * messages come from the same code as in a real battle. Preparation has to come first, because the
 * rules look at the state when they run. Most scenes are generators that pass on the steps of the
 * rules with yield*, which lets the battle wait for answers; a few act at once and return nothing.
 */
import { ZszbFigureType } from '#common/GameEnum'
import { attack } from '#server/battle/rules/attack'
import { isAccepted } from '#server/battle/rules/choose'
import { beginCombo } from '#server/battle/rules/combo'
import { die } from '#server/battle/rules/dying'
import { exchangeHands } from '#server/battle/rules/exchange'
import { isKing, tellFigure } from '#server/battle/rules/figures'
import { announceFury, piercingRound, rage } from '#server/battle/rules/fury'
import { happens } from '#server/battle/rules/happens'
import { lose } from '#server/battle/rules/harm'
import { setHero, tellHero, tellSkills } from '#server/battle/rules/heroes'
import { drop } from '#server/battle/rules/moves'
import { give } from '#server/battle/rules/setup'
import { attackId, banId, defenceId, duelId, healId, lightningId, stealId } from '#server/battle/rules/spellIds'
import { discardPhase } from '#server/battle/rules/turn'
import { resolveCard } from '#server/battle/rules/useCard'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { addBuff } from '#server/battle/state/buffs'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

/**
 * Without play, a scene is just a fresh battle of its mode.
 */
export interface Scene {
  help: string
  /** The mode of a battle that can come to this. */
  mode: number
  /** Something that the player has to own for it. */
  item?: number
  /** What happens in the middle of the player's own play phase. */
  play?(battle: Battle, self: Role, foe: Role): Steps | undefined
}

/**
 * Mode ids as used in conf.modes, paired by position: pairs is 7 and boss is 8.
 */
const [alone, pairs, kings, boss, stones] = [3, 7, 5, 8, 1]
const exchangeItem = 10049
const faceUp = 10007
/** Skills that are offered, not forced. */
const foresightSkill = 200041
/**
 * Two skills for the same moment, so that the player has to choose between them.
 */
const afterAttack = [200023, 200116]
/** A weapon, an armour and a treasure that everybody can wear, with the longest names and explanation. */
const equipment = [134, 307, 28]
const buffs = [3, 26, 36, 51, 90, 151]
const spirit = { id: 1, level: 1, spells: [401111] }

/** Gets public cards of this spell. */
function hold(role: Role, spell: number, count = 1) {
  // Any public card whose template has the spell will do. There must be one, or reading row.Id
  // below throws.
  const row = [...conf.publicCards.values()].find(
    ({ TemplateId }) => conf.templates.get(TemplateId)?.SpellId === spell,
  )!
  give(role.battle, role, Array<number>(count).fill(row.Id))
  // Looks through the whole hand, not just the new cards: a role that already had one such card
  // and gets another may be handed back the older one.
  return role.hand.cards.filter(card => card.spell === spell).slice(0, count)
}

/**
 * Takes the full way of a played card, including the chance to cancel it, unlike works, which runs
 * the effect directly.
 */
const uses = (by: Role, spell: number, ...targets: Role[]) => resolveCard(by.battle, by, hold(by, spell)[0]!, targets)

/** What a card does once nobody cancels it. */
const works = (by: Role, spell: number, target: Role) =>
  by.battle.book.spells[spell]!.act!.do({ ...by.use(spell), targets: [target] })

function learn(role: Role, ...skills: number[]): void {
  // Skills the role already has are left out, so that none is listed twice.
  role.skills.push(...skills.filter(skill => !role.skills.includes(skill)))
  role.changed()
  tellSkills(role.battle, role)
}

/**
 * Finishes a leader other than self without the question for help: hp is set to 0 and die is
 * called directly, not by way of lose. With no such leader alive it ends without a step.
 */
function* kingFalls(battle: Battle, self: Role, by: Role | null): Steps {
  const king = battle.living.find(role => isKing(role) && role !== self)
  if (!king) return
  king.hp = 0
  battle.tags(king)
  yield* die(battle, king, by)
}

/** States of the battle table by name. The rules themselves lead there. */
export const scenes: Record<string, Scene> = {
  turn: { help: 'the own play phase', mode: alone },
  combo: {
    help: 'an attack got through, and a combo may follow',
    mode: alone,
    play(battle, self, foe) {
      hold(self, stealId, 2)
      // The attack card is put in hand and passed on as the one that got through; the two cards
      // from before stay there to follow it.
      beginCombo(battle, self, foe, hold(self, attackId))
    },
  },
  attacked: {
    help: 'attacked: choose cards to defend with',
    mode: alone,
    *play(battle, self, foe) {
      hold(self, defenceId, 2)
      // The foe is the attacker, so the question to defend goes to the player.
      yield* attack(battle, foe, hold(foe, attackId), self)
    },
  },
  fury: {
    help: 'the fight has become fiercer, and an attack takes one more card to defend',
    mode: alone,
    *play(battle, self, foe) {
      // Three cards, because a fierce attack takes one more to defend than usual.
      hold(self, defenceId, 3)
      const cards = hold(foe, attackId)
      // The round has to be set before the fury is announced and applied, and the attack comes
      // last so that it already falls under it.
      battle.round = piercingRound
      announceFury(battle)
      for (const role of [self, foe]) yield* rage(battle, role)
      yield* attack(battle, foe, cards, self)
    },
  },
  discard: {
    help: 'too many cards in hand: some have to go',
    mode: alone,
    *play(battle, self) {
      // Eight on top of the present hand, enough for the phase to ask for some back.
      hold(self, attackId, 8)
      yield* discardPhase(battle, self)
    },
  },
  dying: {
    help: 'dying, and able to save oneself',
    mode: alone,
    *play(battle, self) {
      hold(self, healId)
      // Losing exactly the present hp brings it to 0: with 4 left, 4 are lost. The healing card
      // must be in hand by then.
      yield* lose(battle, self, self.hp)
    },
  },
  help: {
    help: 'a friend is dying, and can be saved',
    mode: pairs,
    *play(battle, self) {
      hold(self, healId)
      // Self is skipped, since the one to be saved has to be somebody else.
      const friend = battle.friends(self).find(each => each !== self)
      if (!friend) return
      // He would save himself.
      yield* drop(
        battle,
        friend.hand.cards.filter(({ spell }) => battle.book.spells[spell]?.saves),
      )
      // Follows the drop, so that the friend has nothing left to save himself with and the
      // question reaches the player.
      yield* lose(battle, friend, friend.hp)
    },
  },
  steal: { help: 'choose a card of the enemy', mode: alone, play: (_, self, foe) => works(self, stealId, foe) },
  cancel: {
    help: 'asked whether to cancel a card',
    mode: alone,
    *play(_, self, foe) {
      // Given before the foe plays, as the question is asked while his card resolves.
      hold(self, banId)
      yield* uses(foe, stealId, self)
    },
  },
  trigger: {
    help: 'asked whether to use a skill',
    mode: alone,
    *play(battle, self) {
      learn(self, foresightSkill)
      // The event is raised by hand, so the skill is offered in the middle of the turn.
      yield* happens(battle, 'turnStart', { role: self })
    },
  },
  triggers: {
    help: 'two skills can be used at once',
    mode: alone,
    *play(battle, self, foe) {
      learn(self, ...afterAttack)
      // Describes a won attack that never took place: one card needed, one damage, no cards used.
      yield* happens(battle, 'won', { role: self, other: foe, attack: { target: foe, need: 1, damage: 1, cards: [] } })
    },
  },
  lightning: {
    help: 'lightning may strike',
    mode: alone,
    *play(battle, self, foe) {
      yield* uses(self, lightningId, foe)
      // The start of the turn is raised again, so the judgement comes now and not a round later.
      yield* happens(battle, 'turnStart', { role: self })
    },
  },
  duel: { help: 'a duel: both play a card', mode: alone, play: (_, self, foe) => works(foe, duelId, self) },
  stones: { help: 'rock, paper and scissors with stones', mode: stones },
  equipped: {
    help: 'both sides fully equipped',
    mode: alone,
    *play(battle, self, foe) {
      for (const role of [self, foe]) {
        // The cards are made new and resolved without passing through a hand, and they need no
        // target.
        for (const id of equipment) yield* resolveCard(battle, role, battle.newCard(id), [])
      }
    },
  },
  buffs: {
    help: 'both sides with many buffs',
    mode: alone,
    play(battle, self, foe) {
      for (const role of [self, foe]) {
        // The foe is named as caster for both sides, so his own buffs come from himself.
        for (const id of buffs) addBuff(battle, { conf: id, role, caster: foe, spell: stealId, turns: 3 })
      }
    },
  },
  spirit: {
    help: 'fights with a spirit',
    mode: pairs,
    play(battle, self) {
      // Keeps the same hero and adds the spirit; the messages after it show the client the new
      // state.
      setHero(battle, self, { hero: self.hero, spirit })
      tellHero(battle, self)
      battle.tags(self)
      tellSkills(battle, self)
    },
  },
  exchange: {
    help: 'the first cards can be swapped',
    mode: alone,
    item: exchangeItem,
    // The terms are given here in place: one free swap, and a pay that accepts without taking
    // anything.
    play: (battle, self) =>
      exchangeHands(battle, new Map([[self, { item: exchangeItem, free: () => 1, pay: () => true }]])),
  },
  faceup: {
    help: 'asked whether to show the god',
    mode: boss,
    *play(_, self) {
      yield* isAccepted(self.use(faceUp), self, 1)
    },
  },
  reward: {
    help: 'the leader is beaten, and cards are given as a reward',
    mode: kings,
    // Self is named as the one who brought the leader down, so the reward is his.
    play: (battle, self) => kingFalls(battle, self, self),
  },
  heir: {
    help: 'the leader has fallen, and the forgotten one can inherit',
    mode: kings,
    play(battle, self) {
      // The figure must be set before the leader falls, because die runs with the figures as they
      // are then.
      self.figure = ZszbFigureType.Abandon
      tellFigure(battle, self)
      // Null means that nobody brought the leader down.
      return kingFalls(battle, self, null)
    },
  },
}

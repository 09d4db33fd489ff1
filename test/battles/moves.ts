import type { Game } from '#server/battle/Game'
import { choosableCards, choosableRoles, needsCards, needsRoles } from '#server/battle/rules/filters'
import { attackCards, canPlay, canUse } from '#server/battle/rules/legal'
import { attackId, attackRuleId } from '#server/battle/rules/spellIds'
import type { Choice } from '#server/battle/state/asks'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import type { ClientSeat } from './clientSeat'

/** Both attack with defence cards: the treasure lets them be played like others, the skill has a button for it. */
const [owlEyes, threeHeads] = [108, 200115]

/** Whatever the rules let the role do in free play: each card, skill and attack, on each of its targets. */
export function* moves({ battle, ask }: Game, role: Role): Generator<Choice> {
  const aims = (spell: number) =>
    needsRoles(battle, spell) ? choosableRoles(battle, role, spell).map(({ id }) => [id]) : [[]]
  for (const { id, spell, isEquip } of role.hand.cards.filter(card => canPlay(battle, role, card))) {
    for (const targets of isEquip ? [[]] : aims(spell)) yield { card: id, targets }
  }
  const worn = role.equip.cards.map(card => card.spell)
  for (const spell of [...role.skills, ...worn].filter(one => canUse(battle, role, one))) {
    const [usable, count] = [choosableCards(role, spell), needsCards(battle, spell)]
    for (const cards of count === 1 ? usable.map(card => [card]) : [usable.slice(0, count)]) {
      for (const targets of aims(battle.book.spells[spell]!.as?.(cards, role) ?? spell)) {
        const choice = { spell, cards: cards.map(({ id }) => id), targets }
        if (ask!.read(role, choice) !== undefined) yield choice
      }
    }
  }
  for (const { id } of attackCards(role)) {
    for (const targets of aims(attackRuleId)) {
      const choice = { spell: attackRuleId, cards: [id], targets }
      if (ask!.read(role, choice) !== undefined) yield choice
    }
  }
}

/** Cards in hand by id, skills and worn equipment by spell. */
function playable(game: Game, self: Role): Set<number> {
  const isAttackCard = (card: number) => self.hand.cards.find(({ id }) => id === card)?.spell === attackId
  const sourcesOf = ({ spell, card = 0, cards: [first = 0] = [] }: Choice): number[] => {
    if (spell !== attackRuleId) return [spell ?? card]
    if (isAttackCard(first)) return [first]
    return [...(self.buff(owlEyes) ? [first] : []), ...(self.skills.includes(threeHeads) ? [threeHeads] : [])]
  }
  return new Set([...moves(game, self)].flatMap(sourcesOf))
}

/** What the client offers in free play although it leads nowhere, and what it keeps back although it could be played. */
export function wronglyLit(game: Game, self: Role, client: ClientSeat): string[] {
  const allowed = playable(game, self)
  const cards = self.hand.cards.map(({ id, template }) => ({ id, name: template.Name, isLit: client.canPlay(id) }))
  const spells = [...self.skills, ...self.equip.cards.map(({ spell }) => spell)]
  const skills = spells.map(id => ({ id, name: conf.spells.get(id)!.Name, isLit: client.canUse(id) }))
  return [...cards, ...skills]
    .filter(({ id, isLit }) => isLit !== allowed.has(id))
    .map(({ name, isLit }) => `${name} ${isLit ? 'is lit in vain' : 'stays dark'}`)
}

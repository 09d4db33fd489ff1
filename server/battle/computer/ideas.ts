import { gameconf } from '#schema/messages'
import { follows } from '#server/battle/rules/combo'
import { choosableCards, choosableRoles, needsCards, roleFilter } from '#server/battle/rules/filters'
import { attackCards, canAttack, canPlay, canUse, isPlain } from '#server/battle/rules/legal'
import { cheapest, price } from '#server/battle/rules/price'
import { attackRuleId, destroyId, drawTwoId, stealId } from '#server/battle/rules/spellIds'
import { regard } from '#server/battle/rules/trust'
import { aimed, isImmune } from '#server/battle/rules/useCard'
import { piercing } from '#server/battle/spells/deeds'
import type { Choice } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

const { DTPhysical } = gameconf.DamageType

export interface Idea {
  choice: Choice
  /** What it brings at once, in hit points. Whoever learns the game sees no further. */
  gain: number
  /** The same, less what its cards could do later. */
  worth: number
}

const idea = (choice: Choice, gain: number, cost = 0): Idea => ({ choice, gain, worth: gain - cost })

/** Everything that can be done now. */
export const ideasOf = (battle: Battle, role: Role): Idea[] => [
  ...role.hand.cards.filter(card => canPlay(battle, role, card)).flatMap(card => cardIdeas(battle, role, card)),
  ...usable(battle, role).flatMap(spell => skillIdeas(battle, role, spell)),
  ...(canAttack(role) ? attackIdeas(battle, role) : []),
]

/** The most useful of them; of equals chance decides, or the first seat would always bear it. */
export function bestOf(battle: Battle, ideas: readonly Idea[]): Choice | null {
  const most = Math.max(...ideas.map(({ worth }) => worth))
  return most > 0 ? battle.whim.anyOf(ideas.filter(({ worth }) => worth > most - 0.01)).choice : null
}

const usable = (battle: Battle, role: Role) =>
  [...role.skills, ...role.equip.cards.map(card => card.spell)].filter(spell => canUse(battle, role, spell))

/** Ways to choose targets: each alone, or as many as allowed for the spells that take more. */
function aims(battle: Battle, role: Role, spell: number): Role[][] {
  const { targetCntMin = 0, targetCntMax = 0 } = roleFilter(battle, spell) ?? {}
  if (!targetCntMax) return [[]]
  const roles = choosableRoles(battle, role, spell)
  const single = roles.map(each => [each])
  if (targetCntMax < 2) return single
  const near = battle.from(role).filter(each => roles.includes(each))
  const sides = [true, false].map(areFriends => near.filter(each => battle.mode.areFriends(role, each) === areFriends))
  const groups = sides.map(side => side.slice(0, targetCntMax)).filter(({ length }) => length > 1)
  return [...single, ...groups].filter(({ length }) => length >= targetCntMin)
}

const lastingTurns = 3
const newEquipment = 5.5
/** Whatever else is played can do its work at any time. */
const playingCost = 0.5
/** Of each attack card beyond the first, and of any that strikes a boss: the next turns need one as well. */
const moreAttackCards = 5

/** Equipment that is about to break is worth less. */
const quality = ({ template }: Card, turnsLeft = lastingTurns) =>
  ((conf.qualities.get(template.Id) ?? 1) * Math.min(lastingTurns, turnsLeft)) / lastingTurns

/** Cards that make an attack more likely to succeed. */
const opens = ({ spell }: Card) => spell === destroyId || spell === stealId || spell === drawTwoId

export function cardIdeas(battle: Battle, role: Role, card: Card): Idea[] {
  // A card that would go on with a combo waits for the attack.
  const waits = card.isPublic && canAttack(role) && !opens(card) ? 2 : 0
  // Low cards first: higher ones can still follow.
  const goesOn = follows(role, card) && !role.combo?.target.isBoss ? 3 - card.num / 10 : -waits
  if (isPlain(card)) return [idea({ card: card.id }, goesOn - price(card))]
  if (card.isEquip) {
    const worn = role.worn(card.template.Type)
    return [idea({ card: card.id }, worn ? quality(card) - quality(worn, role.wear.get(worn)) : newEquipment)]
  }
  const { act, saves } = battle.book.spells[card.spell]!
  const indexes = card.template.Type === 3 ? [0, 1, 2] : [0]
  return aims(battle, role, card.spell).flatMap(targets =>
    indexes.map(index => {
      const use = { ...role.use(card.spell, card), index }
      use.targets = aimed(use, targets).filter(target => !isImmune(role, card.spell, target))
      const gain = (act?.worth(use) ?? 0) + goesOn - playingCost
      return idea({ card: card.id, targets: targets.map(({ id }) => id), index }, gain, saves ? price(card) : 0)
    }),
  )
}

export function skillIdeas(battle: Battle, role: Role, spell: number): Idea[] {
  const { act, as } = battle.book.spells[spell]!
  const usable = choosableCards(role, spell)
  const cards = cheapest(usable, needsCards(battle, spell))
  const using = (used: number, paid: readonly Card[], targets: readonly Role[]): Idea => {
    const use = role.use(used)
    use.cards = [...paid]
    use.targets = [...aimed(use, targets)]
    const choice = { spell, cards: paid.map(({ id }) => id), targets: targets.map(({ id }) => id) }
    // The card is gone, and the skill itself may take hit points.
    const cost = as ? price(paid[0]!) - (act?.worth(role.use(spell)) ?? 0) : 0
    return idea(choice, (battle.book.spells[used]!.act?.worth(use) ?? 0) - cost)
  }
  if (!as) return act ? aims(battle, role, spell).map(targets => using(spell, cards, targets)) : []
  return usable.flatMap(card => {
    const used = as([card], role)
    return used ? aims(battle, role, used).map(targets => using(used, [card], targets)) : []
  })
}

/** More cards are harder to defend against, but they are gone afterwards. */
function attackIdeas(battle: Battle, role: Role): Idea[] {
  const cards = attackCards(role).sort((a, b) => a.num - b.num)
  const surplus = cheapest(role.hand.cards, Math.max(0, role.hand.cards.length - role.value('handLimit')))
  // They would have to be discarded.
  const spare = cards.filter(card => surplus.includes(card)).length
  return choosableRoles(battle, role, attackRuleId)
    .filter(target => regard(role, target) <= 0)
    .flatMap(target =>
      cards.map((_, i) => {
        const played = cards.slice(0, i + 1)
        const chance = hitChance(target, i + 1 + role.value('pierce'))
        const choice = { spell: attackRuleId, cards: played.map(({ id }) => id), targets: [target.id] }
        const kept = Math.max(0, i + Number(target.isBoss) - spare)
        return idea(choice, worthOfAttack(battle, role, target, played[i]!, chance), kept * moreAttackCards)
      }),
    )
}

/** A boss cannot be harmed, but gives a card. */
const bossCard = 2

/** Whoever defends himself has fewer cards to do so again. */
const defenceSpent = 2

function worthOfAttack(battle: Battle, role: Role, target: Role, last: Card, chance: number): number {
  const spent = target.isBoss ? 0 : (1 - chance) * defenceSpent * (battle.mode.hostility?.(role, target) ?? 1)
  return chance * gain(battle, role, target, last) + spent
}

/** What a successful attack brings. */
function gain(battle: Battle, role: Role, target: Role, last: Card): number {
  if (target.isBoss) return target.build.cards.length + target.buildCards.length ? bossCard : 0
  // Higher cards go on with the combo.
  const higher = role.publicCards.filter(card => !isPlain(card) && card.num > last.num)
  const follow = role.is('cannotCombo') ? 0 : higher.length
  const blow = role.value('attack') + follow
  const through = piercing(target, DTPhysical, blow)
  // Shields that are gone do not stop the next one.
  const damage = through + (blow - through) / 2
  const hostility = battle.mode.hostility?.(role, target) ?? 1
  const isKill = through >= target.hp
  const gained = hostility * (isKill ? damage + 10 : damage * (1.5 - target.hp / target.maxHp / 2))
  // Nothing follows on the blow that decides; a boss never falls.
  const decides = isKill && battle.foes(role).every(each => each === target || each.isBoss)
  return decides ? gained : gained + tollOfSuccess(role)
}

/** Some weapons hurt whoever strikes with them. */
const tollOfSuccess = (role: Role) =>
  (role.powers.at('won') ?? []).reduce((sum, { use, reaction: { act, may } }) => {
    const isForced = !may && typeof act !== 'function'
    return isForced ? sum + Math.min(0, act.worth(use)) : sum
  }, 0)

/** Of the public cards that somebody keeps, so many defend. */
const defenceShare = 0.4

/** How likely it is that the target holds fewer defence cards than are needed. */
function hitChance(target: Role, needed: number): number {
  if (target.isBoss) return 0.65
  const held = target.publicCards.length
  let likely = (1 - defenceShare) ** held
  let sum = 0
  for (let i = 0; i < Math.min(needed, held + 1); i++) {
    sum += likely
    likely *= ((held - i) / (i + 1)) * (defenceShare / (1 - defenceShare))
  }
  return sum
}

import { MoveCardType } from '#common/GameEnum'
import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Use } from '#server/battle/state/Power'
import { announce } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { isCancelled } from './cancel'
import { happens } from './happens'
import { drop, move } from './moves'
import { tellUses } from './uses'

const { CTJudge } = gameconf.CardType
const { Step } = logicmsg.CNotifyCardEffectResolveStep

/** The chosen roles, or all whom the spell reaches by itself. */
export const aimed = (use: Use, chosen: readonly Role[]) =>
  chosen.length ? chosen : (use.battle.book.spells[use.spell]?.act?.reach?.(use) ?? [])

const ids = (roles: readonly Role[]) => roles.map(({ id }) => ({ target_id: id }))

/** Whom everybody sees the card come to: what chooses nobody comes to its player, who also puts equipment on himself. */
function named({ isEquip, spell }: Card, by: Role, targets: readonly Role[]): readonly Role[] {
  const reaches = by.battle.book.spells[spell]?.act?.reach
  return isEquip || (!targets.length && !reaches) ? [by] : targets
}

/** Plays a card out of the hand and lets it do what it does. */
export function* resolveCard(battle: Battle, by: Role, card: Card, chosen: readonly Role[], index = 0): Steps {
  const targets = aimed(by.use(card.spell, card), chosen)
  const notice = {
    src_role_id: by.id,
    spell_id: card.spell,
    cards: [card.face],
    targets: ids(named(card, by, targets)),
    effect_idx: index,
  }
  battle.tell(logicmsg.CNotifyUseCard, { ...notice, is_combo: by.combo !== null })
  yield* happens(battle, 'playing', { role: by, card, spell: card.spell })
  if (card.isEquip) yield* wear(battle, by, card)
  else if (card.template.Type === CTJudge) {
    move(battle, [card], by.judge, MoveCardType.MoveCardTypeUseCard, { spell: card.spell, caster: by })
  } else {
    move(battle, [card], battle.stack, MoveCardType.MoveCardTypeUseCard, { spell: card.spell, caster: by })
    yield* effect(battle, by, card, card.spell, targets, index)
    putAway(battle, by, [card])
  }
  yield* happens(battle, 'played', { role: by, card, spell: card.spell })
}

/** Plays a card as if it were another one, by a skill that allows it. */
export function* playAs(
  battle: Battle,
  by: Role,
  card: Card,
  spell: number,
  from_spell_id: number,
  chosen: readonly Role[],
): Steps {
  const targets = aimed(by.use(spell, card), chosen)
  const notice = { src_role_id: by.id, spell_id: spell, from_spell_id, cards: [card.face], targets: ids(targets) }
  battle.tell(logicmsg.CNotifyUseCard, { ...notice, is_combo: by.combo !== null })
  yield* happens(battle, 'playing', { role: by, card, spell })
  move(battle, [card], battle.stack, MoveCardType.MoveCardTypeUseCard, { spell: from_spell_id, caster: by })
  yield* effect(battle, by, card, spell, targets)
  putAway(battle, by, [card])
  yield* happens(battle, 'played', { role: by, card, spell })
}

/** The power of the target that keeps the spell of somebody else away. */
const shelter = (by: Role | null, spell: number, target: Role) =>
  target === by ? undefined : target.powers.shunning.find(({ power, use }) => power.shuns?.(use, spell, by ?? target))

export const isImmune = (by: Role, spell: number, target: Role) => shelter(by, spell, target) !== undefined

export function shrugsOff(by: Role | null, spell: number, target: Role): boolean {
  const found = shelter(by, spell, target)
  if (found) announce(found.use)
  return found !== undefined
}

/** What a card does once it lies on the table, also when it stands for another card. */
export function* effect(
  battle: Battle,
  by: Role,
  card: Card,
  spell: number,
  targets: readonly Role[],
  index = 0,
): Steps {
  const step = {
    src_role_id: by.id,
    spell_id: spell,
    cards: [card.face],
    card_template_id: card.template.Id,
  }
  const hit: Role[] = []
  for (const target of targets.length ? targets : [by]) {
    if (shrugsOff(by, spell, target)) continue
    if (!(yield* isCancelled(battle, by, card, spell, target))) hit.push(target)
  }
  if (!hit.length) return
  const use = { ...by.use(spell, card), targets: targets.length ? hit : [], index }
  battle.tell(logicmsg.CNotifyCardEffectResolveStep, { ...step, step: Step.EFFECT, targets: ids(use.targets) })
  const steps = battle.book.spells[spell]?.act?.do(use)
  if (steps) yield* steps
  battle.tell(logicmsg.CNotifyCardEffectResolveStep, { ...step, step: Step.FINISH, targets: ids(use.targets) })
}

/** Used cards leave the table, unless an effect has taken them elsewhere. */
export function putAway(battle: Battle, by: Role, cards: readonly Card[]): void {
  const left = cards.filter(card => card.zone === battle.stack)
  if (left.length) move(battle, left, battle.discard, MoveCardType.MoveCardTypeUseCardDiscard, { caster: by })
}

function* wear(battle: Battle, role: Role, card: Card): Steps {
  const before = role.worn(card.template.Type)
  if (before) yield* drop(battle, [before])
  const lasts = conf.spells.get(card.spell)?.EquipMaxTurn
  // Before it comes: its badge would begin with 0.
  if (lasts) {
    role.wear.set(card, lasts)
    tellUses(battle, role, card.spell)
  }
  move(battle, [card], role.equip, MoveCardType.MoveCardTypeUseCard, { spell: card.spell, caster: role })
  yield* happens(battle, 'equipped', { role, card })
}

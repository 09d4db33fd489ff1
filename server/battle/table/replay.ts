/*
 * Rebuilds the view of a battle for one seat by sending its present state again as ordinary
 * messages. The order matters: the layout and identities come first, then the turn, the stack, the
 * state of the heroes, wishes and previews, and at the end whatever the game itself repeats.
 * Nearly all of it is addressed to a list holding just that seat, inside battle.aside with the
 * given show.
 */
import { logicmsg, type MessageType } from '#schema/messages'
import type { Game } from '#server/battle/Game'
import { tellCombo } from '#server/battle/rules/combo'
import { tellFigure } from '#server/battle/rules/figures'
import { tellHero, tellSkills } from '#server/battle/rules/heroes'
import { showZone } from '#server/battle/rules/moves'
import { layOut } from '#server/battle/rules/setup'
import { tellUses } from '#server/battle/rules/uses'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { tellWishes } from './partners'

function tellIdentity(battle: Battle, each: Role, to: Role): void {
  if (each.figure) tellFigure(battle, each, [to])
  // A secret hero is told only to a seat that may see the pick.
  if (each.hero && (!each.isSecret || battle.seesPick(to, each))) tellHero(battle, each, [to])
}

function tellTurn(battle: Battle, to: readonly Role[]): void {
  // Round and turn are checked apart, since a battle can have a round while nobody is at turn.
  if (battle.round) battle.tell(logicmsg.CNotifyGameRound, { round: battle.round }, to)
  if (!battle.turn) return
  const role_id = battle.turn.id
  battle.tell(logicmsg.CNotifyTurn, { role_id, type: logicmsg.CNotifyTurn.Type.BEGIN }, to)
  battle.tell(logicmsg.CNotifyPhase, { role_id, phase: battle.phase }, to)
}

/** How the hero of a seat stands: values, skills, buffs and what he has used. */
function tellHeroState(battle: Battle, each: Role, to: readonly Role[]): void {
  battle.tags(each, to)
  tellSkills(battle, each, to)
  for (const buff of each.buffs) battle.tellBuff(buff, false, to)
  const worn = [...each.wear.keys()].map(card => card.spell)
  // Worn cards count even if their spell has no entry in uses; the Set keeps a spell that is in
  // both from being told twice.
  for (const spell of new Set([...each.uses.keys(), ...worn])) tellUses(battle, each, spell, to)
  if (each.combo) tellCombo(battle, each, to)
  if (each.isDying) battle.tag(each, logicmsg.RoleTag.ROLE_TAG_DYING_STATUS, { bValue: true }, to)
  if (each.isDead) battle.tell(logicmsg.CNotifyAliveState, { id: each.id, is_alive: false }, to)
}

/** Shows a seat the battle as it stands: for players who come back and for spectators. */
export function replay(game: Game, role: Role, show: (type: MessageType, message: object) => void): void {
  const { battle } = game
  battle.aside(show, () => {
    const to = [role]
    layOut(battle, to)
    for (const each of battle.roles) tellIdentity(battle, each, role)
    // Before the combos: a new turn ends what was one.
    tellTurn(battle, to)
    // It has swept the table.
    showZone(battle, battle.stack, to)
    // Until the battle is open, identities are told but no values or skills.
    if (battle.isOpen) for (const each of battle.roles) if (each.hero) tellHeroState(battle, each, to)
    tellWishes(battle, role)
    const marked = { role_id: role.id, spell_ids: [...role.previews] }
    if (role.previews.size) battle.tell(logicmsg.CNotifyPreviewSpell, marked, to)
    battle.mode.replay?.(battle, to)
    // Comes last, so that what is repeated meets a table already rebuilt.
    game.repeat(to)
  })
}

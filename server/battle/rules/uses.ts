/*
 * Keeps count of how often a role has used each spell and sends the counts to the seats. Records
 * live in role.uses and are read here through usesOf, so a spell not used yet counts as zeros.
 */
import { logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Role, Uses } from '#server/battle/state/Role'

/**
 * Shared by all lookups that find nothing, so it must never be changed in place.
 */
const none: Uses = { turn: 0, game: 0, wait: 0, perTurn: 0, perBattle: 0 }

export const usesOf = (role: Role, spell: number) => role.uses.get(spell) ?? none

/**
 * A limit of 0 means no limit, and any wait left forbids the use: with perTurn 2, one use still
 * allows another, two do not.
 */
export function hasUsesLeft(role: Role, spell: number, perTurn = 0, perBattle = 0): boolean {
  const { turn, game, wait } = usesOf(role, spell)
  return !wait && (!perTurn || turn < perTurn) && (!perBattle || game < perBattle)
}

/**
 * Overwrites wait, even with 0, and stores the limits for tellUses to send later.
 */
export function markUse(battle: Battle, role: Role, spell: number, perTurn = 0, perBattle = 0, wait = 0): void {
  const { turn, game } = usesOf(role, spell)
  role.uses.set(spell, { turn: turn + 1, game: game + 1, wait, perTurn, perBattle })
  tellUses(battle, role, spell)
}

/** A new hero has used nothing yet, though he may bring the same skills. */
export function forgetUses(battle: Battle, role: Role): void {
  // Listed before clearing, so that each of them can be told again with zeros.
  const spells = [...role.uses.keys()]
  role.uses.clear()
  for (const spell of spells) tellUses(battle, role, spell)
}

export function tellUses(battle: Battle, role: Role, spell: number, to?: readonly Role[]): void {
  const { turn, game, wait, perTurn, perBattle } = usesOf(role, spell)
  const left = [...role.wear].find(([card]) => card.spell === spell)?.[1]
  battle.tell(
    logicmsg.CNotifyUpdateSpellData,
    {
      role_id: role.id,
      spell_id: spell,
      waitTurn: wait,
      has_use_times_limit: perTurn > 0,
      max_use_times: perTurn,
      used_times: turn,
      has_use_times_limit_in_game: perBattle > 0,
      max_used_times_in_game: perBattle,
      used_times_in_game: game,
      total_used_times: game,
      equip_has_max_turn: left !== undefined,
      equip_left_turn: left ?? 0,
    },
    to,
  )
}

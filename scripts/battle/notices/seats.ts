/*
 * Applies notices about seats, zones, spells, tags and countdowns to the shared state in
 * BattleMgr, and hands the table's views what they need. A handler that names a role looks it up
 * by id, so the role must have been registered through initRole before. Some changes to the
 * player's own role are also emitted as events or written to his hand. Zone records come from the
 * game data, from the roles and from single notices, through the same function.
 */
import { dropCancel } from '#battle/hand/autoCancel'
import { BattleMgr } from '#battle/state/BattleMgr'
import { RoleData } from '#battle/state/roles/RoleData'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { ownBattle } from '#core/player/OwnBattle'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import type { BattleTable } from './BattleTable'
import { RoleTagMgr } from './RoleTagMgr'

const { CZTDiscard, CZTStack, CZTRemove } = gameconf.CardZoneType
const { CNotifyUpdateNeedCard, PlayerState } = logicmsg

// The seats and zones of a battle, and the small notices that keep them up to date. Notices for seats that are not
// there change nothing.

export function onNotifyGameData(table: BattleTable, notice: logicmsg.CNotifyGameData): void {
  const { game_zones, start_time, game_id } = notice
  // The zones must be registered first, because their ids are looked up by type below.
  for (const zone of game_zones) onCreateCardzone(zone)
  table.gameInfo.startTime = start_time
  BattleMgr.startTime = start_time
  if (BattleMgr.instance) BattleMgr.instance.gameId = game_id
  ownBattle.told(game_id)
  // A zone type that is not there gives undefined, which the defaults turn into 0. The order of
  // the types must match the parameters of initZoneEvent.
  const [discard = 0, stack = 0, remove = 0] = [CZTDiscard, CZTStack, CZTRemove].map(
    type => BattleMgr.getZoneByType(type)?.id,
  )
  table.stackCardArea.initZoneEvent(discard, stack, remove)
}

export function onNotifyRoles({ role }: logicmsg.CNotifyRoles): void {
  for (const each of role) initRole(each)
}

export function onCreateRole({ role }: logicmsg.CNotifyCreateRole): void {
  if (role) initRole(role)
}

export function onRemoveRole({ id }: logicmsg.CNotifyRemoveRole): void {
  BattleMgr.deleteRole(id)
}

/**
 * Serves both the full list and a single new role. User info is stored only when the table knows
 * the user, and selfRoleId is set last, when the role and its zones are already registered.
 */
function initRole(record: logicmsg.RoleData): void {
  const role = RoleData.create(record)
  BattleMgr.addRole(role)
  const user = TableDataMgr.instance.getTableUserInfo(role.userId)
  if (user) BattleMgr.userBattleInfo.set(role.userId, user)
  for (const zone of record.zones) onCreateCardzone(zone)
  if (role.isSelf) BattleMgr.selfRoleId = role.id
}

export function onCreateCardzone(zone: logicmsg.CardZone | logicmsg.CNotifyCreateCardZone): void {
  const { id, type, owner, card_owner } = zone
  // A fresh record with just these four fields is stored, whichever of the two messages brought
  // them.
  BattleMgr.cardZoneData.set(id, new logicmsg.CardZone({ id, type, owner, card_owner }))
}

export function onNotifyRemoveCardzone({ id }: logicmsg.CNotifyRemoveCardZone): void {
  BattleMgr.cardZoneData.delete(id)
}

/** Whoever moves first is shown as number 1, the others follow round the table. */
export function onNotifyFirstTurn({ seat_id }: logicmsg.CNotifyFirstTurn): void {
  const { roles } = BattleMgr
  for (const role of roles) {
    // With four roles and seat 3 first, seat 3 gets 0 + 1 = 1, seat 4 gets 2, seat 1 gets -2 + 4 +
    // 1 = 3 and seat 2 gets 4. This needs seats numbered without gaps.
    const after = role.seat - seat_id
    role.fixedViewSeat = (after < 0 ? after + roles.length : after) + 1
  }
}

export function onAliveState({ id, is_alive }: logicmsg.CNotifyAliveState): void {
  const role = BattleMgr.getRoleById(id)
  if (role) role.isDead = !is_alive
}

export function onNotifyPlayerState(table: BattleTable, { role_id, state }: logicmsg.CNotifyPlayerState): void {
  const role = BattleMgr.getRoleById(role_id)
  if (!role) return
  const { PLAYER_STATE_AFK, PLAYER_STATE_TRUSTEESHIP } = PlayerState
  // isOwn and isSelf are tested separately: the first decides whether the state is stored, the
  // second whether the hand's flag follows it. Any state but the two named ones clears that flag
  // again.
  if (!role.isOwn) role.playerState = state
  if (role.isSelf) {
    table.operateArea.isTrusteeShip = state === PLAYER_STATE_AFK || state === PLAYER_STATE_TRUSTEESHIP
    // While he reads a lesson the time stands still, too, but nothing has waited for his answer.
    if (state === PLAYER_STATE_AFK) BattleMgr.waitedFor = BattleMgr.question
  }
}

export function onNotifySpirit(notice: logicmsg.CNotifyRoleHeroSpirit): void {
  BattleMgr.getRoleById(notice.role_id)?.updateSpirit(notice)
}

// Spells

type SpellList = logicmsg.CNotifySetSpell | logicmsg.CNotifyAddSpell

export function onSetSpell(table: BattleTable, notice: logicmsg.CNotifySetSpell): void {
  addSpells(table, notice, true)
}

export function onAddSpell(table: BattleTable, notice: logicmsg.CNotifyAddSpell): void {
  addSpells(table, notice, false)
}

/** At the start only what the tables know; later whatever the server gives. */
function addSpells(table: BattleTable, { role_id, spells }: SpellList, onlyKnown: boolean): void {
  const role = BattleMgr.getRoleById(role_id)
  if (!role) return
  for (const { spell_id } of spells) {
    if (onlyKnown && !SpellDataMgr.getSpellData(spell_id)) continue
    if (SpellDataMgr.isSpiritSpell(spell_id)) table.addSpiritSpell(spell_id)
    else role.addSpell(spell_id)
  }
  // The event carries the notice's full list, including spells skipped above or given to the
  // table.
  if (role.isSelf) BattleMgr.emit('UPDATE_SPELL', spells)
}

export function onRemoveSpell({ role_id, spell_ids }: logicmsg.CNotifyRemoveSpell): void {
  const role = BattleMgr.getRoleById(role_id)
  role?.removeSpell(spell_ids)
  if (role?.isSelf) BattleMgr.emit('UPDATE_SPELL', spell_ids, true)
}

export function onUpdateSpellData(notice: logicmsg.CNotifyUpdateSpellData): void {
  const { role_id, spell_id } = notice
  const role = BattleMgr.getRoleById(role_id)
  if (!role) return
  // The role is updated before the event goes out, so listeners that read it find the new data.
  role.setSpellUseData(spell_id, notice)
  BattleMgr.emitSpellData(spell_id, role_id, notice)
}

/** Skills that the player has marked to go off face up. */
export function onNotifyPreviewSpell({ role_id, spell_ids }: logicmsg.CNotifyPreviewSpell): void {
  for (const id of spell_ids) BattleMgr.getRoleById(role_id)?.addPreFaceUp(id)
}

export function onNotifyRemovePreviewSpell({ role_id, spell_ids }: logicmsg.CNotifyRemovePreviewSpell): void {
  for (const id of spell_ids) BattleMgr.getRoleById(role_id)?.removePreFaceUp(id)
}

// Tags, countdowns, wishes

export function onNotifyUpdateRoleTag({ role_id, tag, data }: logicmsg.CNotifyUpdateRoleTag): void {
  const role = BattleMgr.getRoleById(role_id)
  if (role && data) RoleTagMgr.instance.updateByTag(role, tag, data)
}

/**
 * Object.entries gives the keys as strings, so each is turned back into a number. The final true
 * sets this bulk update apart from the single one above.
 */
export function onNotifyUpdateRoleTags({ role_id, value }: logicmsg.CNotifyUpdateRoleTags): void {
  const role = BattleMgr.getRoleById(role_id)
  if (!role) return
  // Keys that are numbers come in ascending order.
  for (const [tag, data] of Object.entries(value)) RoleTagMgr.instance.updateByTag(role, Number(tag), data, true)
}

export function onRemoveTimebar({ remove_all, role_id }: logicmsg.CNotifyRemoveTimeBar): void {
  // Despite its name role_id is a list; ids without a role drop out through the empty array. With
  // remove_all the list is ignored.
  const roles = remove_all ? BattleMgr.roles : role_id.flatMap(id => BattleMgr.getRoleById(id) ?? [])
  for (const role of roles) {
    role.endWait()
    if (!role.isSelf) continue
    // Only the player's own role goes on to here; for the others it is enough to end the wait.
    dropCancel()
    BattleMgr.emitRemoveTime(role.id)
  }
}

/** A teammate asks for cards, or the player has. */
export function onNeedCard(table: BattleTable, { role_id, cards, update_type }: logicmsg.CNotifyUpdateNeedCard): void {
  const role = BattleMgr.getRoleById(role_id)
  if (!role) return
  const ids = cards.map(({ id }) => id)
  const { SET, ADD, DELETE } = CNotifyUpdateNeedCard.UpdateType
  if (update_type === SET) role.requestCardIds = ids
  else if (update_type === ADD) role.addRequestIds(ids)
  else if (update_type === DELETE) role.removeRequestIds(ids)
  if (role.isSelf) BattleMgr.emit('updateNeedcard')
  else {
    // Each card is set to true or false, so old marks go as well: with ids 5 and 7 requested, card
    // 9 loses its mark.
    for (const card of table.operateArea.cardComps) card.isTeamRequested = role.requestCardIds.includes(card.cardId)
  }
}

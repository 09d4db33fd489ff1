// A battle that nobody plays: seats with heroes, and cards in their zones.
import { serverAnswers } from '#battle/notices/serverAnswers'
import { beginBattle, makeCard, takeSeat } from '#battle/scripted/scriptedBattle'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { logicmsg } from '#schema/messages'

/** Ids of the mode table. */
export const modes = { duel: 4, identity: 5, twoAgainstTwo: 6, boss: 10 }

/** The player has the first seat. */
export function sampleBattle(count: number, mode = modes.duel): RoleData[] {
  TableDataMgr.instance.gameMode = mode
  beginBattle(serverAnswers)
  GameCore.myUserData.baseInfo!.user_id = 1
  for (let id = 1; id <= count; id++) takeSeat(id, id, id)
  return BattleMgr.roles
}

/** The cards lie in the role's zone, and its views hear of it. */
export function lay(role: RoleData, type: number, ...templates: number[]): void {
  const zone = role.getZoneByType(type)!
  const ids = templates.map(template => {
    const card = makeCard(template)
    card.zone = zone
    return card.id
  })
  BattleMgr.cards.set(zone.id, ids)
  BattleMgr.emit(`to${zone.id}`, null, ids)
}

export function buff(role: RoleData, buff_id: number, more: Partial<logicmsg.CNotifyRoleBuffEffect> = {}): void {
  const { UPDATE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
  const id = role.id * 100 + buff_id
  role.updateBuff(new logicmsg.CNotifyRoleBuffEffect({ id, buff_id, type: UPDATE, role_id: role.id, ...more }))
}

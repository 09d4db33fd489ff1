// A battle that nobody plays: seats with heroes, and cards in their zones.
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/Card'
import { RoleData } from '#battle/state/RoleData'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, logicmsg } from '#schema/messages'

const { CZTHand, CZTEquip, CZTJudge, CZTBuild } = gameconf.CardZoneType
const zoneId = (role: number, type: number) => role * 100 + type

/** Ids of the mode table. */
export const modes = { duel: 4, identity: 5, twoAgainstTwo: 6, boss: 10 }

/** The player has the first seat. */
export function sampleBattle(count: number, mode = modes.duel): RoleData[] {
  TableDataMgr.instance.gameMode = mode
  BattleMgr.clear()
  BattleMgr.init()
  GameCore.myUserData.baseInfo!.user_id = 1
  for (let id = 1; id <= count; id++) {
    const zones = [CZTHand, CZTEquip, CZTJudge, CZTBuild].map(
      type => new logicmsg.CardZone({ id: zoneId(id, type), type, owner: id }),
    )
    for (const zone of zones) BattleMgr.cardZoneData.set(zone.id, zone)
    BattleMgr.addRole(RoleData.create(new logicmsg.RoleData({ id, seat: id, user_id: id, zones })))
  }
  BattleMgr.selfRoleId = 1
  return BattleMgr.roles
}

let lastCard = 0

export function sampleCard(template: number, { suit = 0, num = 0 } = {}): Card {
  const card = Object.assign(Card.create(++lastCard, template, true), { suit, num })
  BattleMgr.gamecards.set(card.id, card)
  return card
}

/** The cards lie in the role's zone, and its views hear of it. */
export function lay(role: RoleData, type: number, ...templates: number[]): void {
  const zone = BattleMgr.getZoneData(zoneId(role.id, type))!
  const ids = templates.map(template => {
    const card = sampleCard(template)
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

import { EcaType } from '#common/GameEnum'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { client } from '#schema/messages'

/** An action that leads to another one names it in one of its values. */
function nameChild({ action }: client.WorkShopECAData, optionId: number): void {
  const param = action?.params.find(({ id }) => id === WorkShopConfMgr.PARAMETERID_ACTION)
  if (param) param.value = optionId
}

/** Without an option it removes whatever the rule has of that type. */
export function removePart(rule: client.WorkShopECAData, type: EcaType, optionId = 0): void {
  if (type === EcaType.Event) rule.event = null
  if (type === EcaType.Condition) rule.condition = null
  if (type !== EcaType.Action) return
  if (optionId && rule.child_action?.optionId === optionId) {
    rule.child_action = null
    nameChild(rule, 0)
  } else if (!optionId || rule.action?.optionId === optionId) {
    rule.action = null
    rule.child_action = null
  }
}

/** With a parent it is what the parent leads to. Its values are still to be chosen. */
export function putPart(rule: client.WorkShopECAData, optionId: number, ecaType: EcaType, parentOptionId = 0): boolean {
  const row = WorkShopConfMgr.getEcaData(ecaType, optionId)
  if (!row) return false
  removePart(rule, ecaType, optionId)
  const params = (row.Params ?? []).map(id => ({ id, value: 0 }))
  const part = new client.WorkShopECAItemData({ ecaType, optionId, params })
  if (ecaType === EcaType.Event) rule.event = part
  else if (ecaType === EcaType.Condition) rule.condition = part
  else if (parentOptionId) {
    rule.child_action = part
    nameChild(rule, optionId)
  } else {
    rule.action = part
    rule.child_action = null
  }
  return true
}

// Three days of gifts for the first payment; the first of them is a god.
import type { Node } from '#engine'
import { ActFirstChargeWin } from '#features/activity/charge/ActFirstChargeWin'
import actFirstChargeWin from '#features/activity/charge/actFirstChargeWin.layout'
import { page } from '../../page'
import { type ClaimState, sampleQuest } from '../../questParts'

function firstCharge(states: ClaimState[]): Node {
  states.forEach((state, i) => sampleQuest(190 + i, state, 1))
  const window = actFirstChargeWin()
  window.need(ActFirstChargeWin).show()
  return window
}

export default [
  page('first_charge', () => firstCharge(['waiting', 'waiting', 'waiting'])),
  page('first_charge_ready', () => firstCharge(['claimed', 'claimable', 'waiting'])),
]

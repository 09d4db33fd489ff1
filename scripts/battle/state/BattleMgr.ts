import { runningBattle } from '#core/runningBattle'
import { connectClientState } from '#network/clientState'
import { BattleState } from './BattleState'
import * as cards from './cards/cardQueries'
import * as cardTexts from './cards/cardTexts'
import * as flyLayer from './flyLayer'
import * as operation from './operation'
import * as seating from './roles/seating'
import * as sides from './roles/sides'
import * as guides from './timingGuides'

/** The client's model of the running battle: its state, and the questions about it. The server decides every rule. */
export const BattleMgr = Object.assign(BattleState, {
  ...seating,
  ...sides,
  ...cards,
  ...cardTexts,
  ...flyLayer,
  ...operation,
  ...guides,
})

runningBattle.current = BattleMgr
connectClientState({ selfRoleId: () => BattleMgr.selfRoleId, battleQuestion: () => BattleMgr.question })

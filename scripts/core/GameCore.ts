import { connectSession } from '#common/session'
import * as sharedAssets from './assets/sharedAssets'
import { CoreState } from './CoreState'
import * as payments from './host/payments'
import * as login from './player/login'
import * as sceneCalls from './scenes/sceneCalls'
import * as launchData from './server/launchData'

/** The hub of the running client, alive as long as the process: its events, its state, and what any part of it may do. */
export const GameCore = Object.assign(CoreState, {
  ...launchData,
  ...login,
  ...payments,
  ...sceneCalls,
  ...sharedAssets,
})

connectSession({
  now: () => GameCore.serverTimeStamp,
  userId: () => GameCore.myUserData.userId,
  level: () => GameCore.myUserData.level,
  restartConfirm: () => GameCore.restartConfirm(),
})

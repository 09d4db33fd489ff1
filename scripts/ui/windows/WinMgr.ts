import { OpenWindows } from './OpenWindows'
import * as rewards from './rewardWindows'
import * as shortcuts from './windowShortcuts'

/** The way to every window. */
export const WinMgr = Object.assign(OpenWindows, { ...rewards, ...shortcuts })

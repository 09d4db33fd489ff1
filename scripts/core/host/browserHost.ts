import { ChannelType } from '#common/enums'
import settings from '#settings'
import { GameCore } from '../GameCore'
import type { HostApi } from './HostApi'
import type { PhoneActivity } from './PhoneActivity'

/** A page cannot close itself, so it says good-bye. */
function leave(): void {
  GameCore.addActionInfo('游戏已结束，可以关闭此页面')
  window.close()
}

const restart = () => window.location.reload()

/** The browser in the place of the phone app: it has no channel kit, and only leaves and restarts. */
export const browserActivity: PhoneActivity = {
  call(method) {
    if (method === 'exit') leave()
    if (method === 'restart') restart()
    return undefined
  },
}

/** The browser in the place of the desktop app. */
export const browserDesktop: HostApi = {
  getChannelType: () => ChannelType.official,
  logout: () => GameCore.clearAccountInfo(),
  exit: leave,
  restart,
  getVersion: async () => settings.version,
}

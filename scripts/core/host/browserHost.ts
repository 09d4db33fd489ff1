import { ChannelType } from '#common/GameEnum'
import { isWebAddress } from '#common/isWebAddress'
import { GameCore } from '#core/GameCore'
import settings from '#settings'
import type { HostApi } from './HostApi'
import type { PhoneActivity } from './PhoneActivity'

/** A page cannot close itself, so it says good-bye. */
function leave(): void {
  GameCore.addActionInfo('游戏已结束，可以关闭此页面')
  window.close()
}

const restart = () => window.location.reload()

/** The browser cannot open a payment app. The server used for development names a page that stands in for it. */
function pay(order: unknown): void {
  if (typeof order === 'string' && isWebAddress(order)) {
    GameCore.currentScene?.openWeb(order, new URL(order).searchParams.get('tradeId') ?? '')
  } else GameCore.addActionInfo('只有在原生系统上才有！')
}

/** The browser in the place of the phone app: it has no channel kit. */
export const browserActivity: PhoneActivity = {
  call(method, _signature, order) {
    if (method === 'exit') leave()
    if (method === 'restart') restart()
    if (method === 'aliPay' || method === 'wechatPay') pay(order)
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

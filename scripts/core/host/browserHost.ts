import { ChannelType } from '#common/GameEnum'
import { isWebAddress } from '#common/texts/isWebAddress'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import settings from '#settings'
import { goOut } from './backKey'
import type { HostApi } from './HostApi'
import type { PhoneActivity } from './PhoneActivity'

/** Most pages cannot close themselves: where there is no way back either, this one says good-bye. */
function leave(): void {
  GameCore.tellOnArrival(words_ch.page_may_close)
  window.close()
  goOut()
}

const restart = () => window.location.reload()

/** The browser cannot open a payment app. The server used for development names a page that stands in for it. */
function pay(order: unknown): void {
  if (typeof order === 'string' && isWebAddress(order)) {
    GameCore.currentScene?.openWeb(order, new URL(order).searchParams.get('tradeId') ?? '')
  } else GameCore.addActionInfo(words_ch.only_native)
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

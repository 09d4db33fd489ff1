/*
 * Connects the callbacks of the Steam and WeGame hosts to the game's login, payment and window
 * code. Importing the file only assigns `GameCore.initNative`; the registration happens when the
 * launch scene calls it, after the platform is known. Each callback is registered with `?.`, so a
 * host may lack any of them.
 */
import { ChannelType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'

GameCore.initNative = () => {
  if (GameCore.platform === ChannelType.steam) registerSteam()
  if (GameCore.platform === ChannelType.wegame) registerWegame()
}

function registerSteam(): void {
  const host = GameCore.nativeAPI
  host.onToken?.((_event, steamId: string, ticket: string) => {
    // Checked again at each token, because the platform may have changed since the registration.
    if (GameCore.platform !== ChannelType.steam) return
    GameCore.pcPlatformOpenId = String(steamId)
    GameCore.NativeToken = ticket
    GameCore.emit(GameCore.NOTIFY_NATIVE_ONTOKEN, steamId, ticket, GameCore.getAccountLoginType())
  })
  host.onMicroTxn?.((_event, steamId: string, orderId: string | number, authorised: boolean) => {
    // The id is kept even if the payment was not authorised; only the recharge below depends on
    // that.
    GameCore.pcPlatformOpenId = String(steamId)
    if (!authorised) return
    // Built here with nothing but the pay channel; the order id travels beside it, as a string
    // even when the host sends a number.
    const order = new cmsg.CRespPayCreateOrder({ pay_channel: gamedef.PayChannelType.PAY_CT_STEAM })
    GameCore.handleRecharge(order, String(orderId))
  })
}

function registerWegame(): void {
  const host = GameCore.nativeAPI
  const onLoginScene = () => GameCore.currentSceneName === 'loginscene'
  host.onToken?.((_event, railId?: string, ticket?: string) => {
    // Set before the check, so an answer without an id also clears the previous one.
    GameCore.pcPlatformOpenId = String(railId ?? '')
    if (!railId || !ticket) {
      GameCore.addActionInfo(words_ch.pcPlatform_login_error)
      return
    }
    GameCore.NativeToken = ticket
    GameCore.emit(GameCore.NOTIFY_NATIVE_ONTOKEN, railId, ticket, gamedef.AccountLoginType.ALT_WEGAME)
  })
  host.antiAddiction?.(() => {
    WebSocketMgr.instance.Close()
    // The flag is set in every scene, but the notice appears at once only on the login scene.
    GameCore.isPlatformAntiAddiction = true
    if (onLoginScene()) ViewUtil.showPreventAddiction()
  })
  host.platformExit?.(() => {
    WebSocketMgr.instance.Close()
    // Same pattern as above: close the connection, set the flag, and ask only on the login scene.
    GameCore.isPlatformExit = true
    if (onLoginScene()) GameCore.showExitConfirm()
  })
  host.onSdkUserInfo?.((_event, name: string) => {
    GameCore.platformName = name
    GameCore.emit(GameCore.NOTIFY_PLATFORM_NAME, name)
  })
  host.onPayment?.((_event, shown: boolean) => {
    if (shown) WinMgr.showWin(WinMgr.platformRechargingWin)
    else WinMgr.closeTargetWin(WinMgr.platformRechargingWin)
  })
}

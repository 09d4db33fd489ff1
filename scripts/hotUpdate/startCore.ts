import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GameDataListner } from '#core/events/GameDataListner'
import { GameCore } from '#core/GameCore'
import { browserDesktop } from '#core/host/browserHost'
import type { HostApi } from '#core/host/HostApi'
import { NativePhoneApi } from '#core/host/NativePhoneApi'
import type { PhoneActivity } from '#core/host/PhoneActivity'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { app, view } from '#engine'
import { connectClientState } from '#network/clientState'
import { pressClose } from '#ui/windows/pressClose'
import type { HotUpdatePlatform } from './HotUpdatePlatform'
import { HotUpdateView } from './HotUpdateView'

/** What the app around the page may leave there before the game starts. */
interface HostGlobals {
  NativeCallbackApi?: typeof NativePhoneApi
  phoneHost?: PhoneActivity
  desktopHost?: HostApi
  updateHost?: HotUpdatePlatform
}

/** Phone layouts for fingers, desktop layouts for a mouse; `?native=1` or `?native=0` in the address decides otherwise. */
function prefersPhone(address: URLSearchParams): boolean {
  const forced = address.get('native')
  return forced === null ? view.isTouched : forced === '1'
}

/** The stage has to be open: only then is it known whether the device is touched. */
export function chooseHost(): void {
  const globals = globalThis as HostGlobals
  globals.NativeCallbackApi = NativePhoneApi
  HotUpdateView.platform = globals.updateHost ?? null
  GameCore.isNative =
    !globals.desktopHost && (!!globals.phoneHost || prefersPhone(new URLSearchParams(location.search)))
  if (GameCore.isNative) {
    if (globals.phoneHost) NativePhoneApi.instance.activity = globals.phoneHost
    GameCore.nativeAPI = NativePhoneApi.instance
  } else GameCore.nativeAPI = globals.desktopHost ?? browserDesktop
}

/** Puts the core together; no scene runs yet. The listener comes first: it hears every message before any view. */
export async function startCore(): Promise<void> {
  await LocalDataMgr.open()
  UserDataMgr.settingData.readDevice()
  GameCore.gameDataListner = new GameDataListner()
  connectClientState({
    isLogin: () => GameCore.isLogin,
    isHidden: () => GameCore.appIsHide,
    isLoadingScene: () => GameCore.isLoadingScene,
    isInBattle: () => GameCore.isInGame,
    tutorialFinished: () => UserDataMgr.guideData.isFinishAll,
    stoppedAsMinor: () => GameCore.isLoginUnAdults(GameCore.LoginOutCode),
    serverTime: () => GameCore.serverTimeStamp,
    channel: () => GameCore.platform,
    showError: code => GameCore.showErrorMsg(code),
    prompt: text => GameCore.tellOnArrival(text),
    showReconnecting: () => GameCore.showLoading(true, false, '', false),
    loginTypeChosen: type => {
      GameCore.loginType = type
    },
    reLogin: () => GameCore.reLogin(),
    logout: () => GameCore.onLogout(),
  })
  app.on('back', () => {
    if (!pressClose()) GameCore.emit(GameCore.APP_EXIT)
  })
}

import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ChannelType } from '#common/GameEnum'
import type { AnnounceConfRow, GlobalConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { assets, loop, type Node, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import settings from '#settings'
import { AssetCache } from './assets/AssetCache'
import { ResLoader } from './assets/ResLoader'
import { GameEvents } from './events/GameEvents'
import { channelOf } from './host/channels'
import type { HostApi } from './host/HostApi'
import { UserData } from './player/UserData'
import type { ActionInfo, PromptLines, RunningScene } from './scenes/RunningScene'
import { newBuild } from './server/newBuild'
import { ServerClock } from './server/ServerClock'
import { type ServerStatus, serverHasOpened } from './server/serverStatus'

/** A scene that comes sooner needs no sign that it is on its way. */
const signDelaySeconds = 1

/** What holds for the whole client: its host, its login, its clock, and the scene that runs. */
export class CoreState extends GameEvents {
  // Of this launch

  /** Empty until the launch has read it, which is before the login. */
  static globalData = {} as GlobalConfRow
  static readonly errorCodeMap = new Map<number, string>()
  static announceData: AnnounceConfRow[] = []
  static isDebug = false
  static readonly gameInfoUrl = `${settings.resourceHost}/gameinfo/statu.json`
  static gameStatu: ServerStatus | null = null
  /** Under it the stores listen to the server. */
  static gameDataListner: object
  static appIsHide = false
  static readonly res = ResLoader.instance
  static readonly cacedRes = new AssetCache()

  static get SeverStartTime(): string {
    return CoreState.gameStatu?.SeverStartTime ?? ''
  }

  static get serverIsStart(): boolean {
    return serverHasOpened(CoreState.gameStatu)
  }

  // The distribution channel, and the app around the client

  static platform = ChannelType.official
  /** Phone layouts and touch, against desktop layouts with hover; chosen at start-up, never changed. */
  static isNative = true
  static offcialLoginMark = 0
  /** The app around the page, if there is one. */
  static nativeAPI: HostApi = { exit() {} }
  /** Tells the desktop host whom to call back. The launch, which knows windows, puts it here. */
  static initNative = (): void => {}
  static pcPlatformOpenId = ''
  static NativeToken = ''
  static platformName = ''
  static isPlatformAntiAddiction = false
  static isPlatformExit = false

  static get needPrivacy(): boolean {
    return channelOf(CoreState.platform).privacy ?? false
  }

  static get needSwitchAccount(): boolean {
    return channelOf(CoreState.platform).switchAccount ?? false
  }

  static get needGetUserInfo(): boolean {
    return channelOf(CoreState.platform).userInfo ?? false
  }

  /** The channel's own kit takes the payment. */
  static get nativePlatmPay(): boolean {
    return channelOf(CoreState.platform).sdkPay ?? false
  }

  /** The channel's own kit asks the player who he is. */
  static get nativePlatmLogin(): boolean {
    return channelOf(CoreState.platform).sdkLogin ?? false
  }

  static get isOfficialPlatform(): boolean {
    return CoreState.platform === ChannelType.official || CoreState.platform === ChannelType.haoyou
  }

  static get isOfficialMobile(): boolean {
    return CoreState.isNative && CoreState.isOfficialPlatform
  }

  static get isOfficialPc(): boolean {
    return !CoreState.isNative && CoreState.isOfficialPlatform
  }

  static get isSteam(): boolean {
    return CoreState.platform === ChannelType.steam
  }

  static get isWegame(): boolean {
    return CoreState.platform === ChannelType.wegame
  }

  // The player

  /** Nobody enters the lobby before. */
  static isLogin = false
  static loginType: gamedef.AccountLoginType = 0
  static loginUser_Id = 0
  static account_test = ''
  static user_bind_acc = ''
  static LoginOutCode = 0
  /** When the next text message with a login code may be asked for, in seconds of the device's clock. */
  static nextTime = 0
  static readonly myUserData = new UserData()

  static isInGame = false
  static lastMatchModeId = 0
  static lastGameIsWin = false
  static autoMatch = false
  static oldLadder: Pick<gamedef.LadderData, 'rank' | 'star' | 'ladder_type'> | null = null

  static get disableHeroAnimate(): boolean {
    return LocalDataMgr.getStorageValue(LocalDataMgr.disableHeroAnimate) > 0
  }

  static get disableAutoSkip(): boolean {
    return LocalDataMgr.getStorageValue(LocalDataMgr.disableAutoSkipJInzhi) > 0
  }

  // The server's clock

  static readonly clock = new ServerClock(
    () => {
      for (const work of CoreState.secondWork) work()
      CoreState.emit(CoreState.SECOND_TICK)
    },
    () => WebSocketMgr.instance.ReqHeartBeat(),
  )
  private static readonly secondWork: (() => void)[] = []

  /** Runs every second before the views hear the tick. */
  static everySecond(work: () => void): void {
    CoreState.secondWork.push(work)
  }

  static get serverTimeStamp(): number {
    return CoreState.clock.now
  }

  static set serverTimeStamp(seconds: number) {
    CoreState.clock.now = seconds
  }

  static get serverDate(): Date {
    return CoreState.clock.date
  }

  static get onlineSecond(): number {
    return CoreState.clock.onlineSeconds
  }

  // Scenes

  static currentSceneName = ''
  static targetSceneName = ''
  static isLoadingScene = false
  /** Set by the scene's own component while its scene runs. */
  static currentScene: RunningScene | null = null
  /** The layer of windows; null while scenes change, so that no window opens between them. */
  static popupLayer: Node | null = null
  static readonly WIN_LAYER = 1 << 19

  static get currentSceneIsLobby(): boolean {
    return scenes.name === 'lobbyscene'
  }

  static get currentSceneIsPopup(): boolean {
    return CoreState.currentScene?.visibility === CoreState.WIN_LAYER
  }

  /** While a scene preloads, only the last request made meanwhile is honoured, after that preload. */
  static loadScene(name: string): void {
    if (CoreState.isLoadingScene) {
      CoreState.targetSceneName = name
      return
    }
    const { popupLayer, actionInfo } = CoreState
    CoreState.popupLayer = null
    CoreState.actionInfo = null
    CoreState.currentSceneName = name
    if (scenes.name === name) {
      scenes.run(name)
      return
    }
    CoreState.isLoadingScene = true
    const sign = loop.after(signDelaySeconds, () => CoreState.currentScene?.showComing())
    scenes.preload(name, ok => {
      sign.stop()
      CoreState.isLoadingScene = false
      const next = CoreState.targetSceneName
      CoreState.targetSceneName = ''
      if (!ok) Object.assign(CoreState, { popupLayer, actionInfo, currentSceneName: scenes.name })
      if (next) CoreState.loadScene(next)
      else if (ok) scenes.run(name)
      else CoreState.missScene(name)
    })
  }

  /** The scene did not load, or the game has none of that name: the lobby is always there. */
  private static missScene(name: string): void {
    const socket = WebSocketMgr.instance
    const isOnItsWay = assets.awaits(`scenes/${name}`)
    CoreState.currentScene?.stay()
    CoreState.currentScene?.hideLoading()
    if (isOnItsWay && CoreState.offerUpdate()) return
    // A battle that waits for its scene must not go on without the player: who reconnects is led there again.
    if (isOnItsWay && socket.isCaching) socket.Close(true)
    socket.isCaching = false
    // A lobby that came up while the other scene was wanted never began.
    const isDead = CoreState.currentScene === null
    const isLedToLobby = CoreState.isLogin && (isDead || !CoreState.currentSceneIsLobby)
    // Who is on his way there on a slow line arrives where he wants to be.
    if (!isLedToLobby || name !== 'lobbyscene') {
      CoreState.tellOnArrival(isOnItsWay ? words_ch.socket_error : words_ch.lockUnOpen)
    }
    if (isLedToLobby) CoreState.loadScene('lobbyscene')
  }

  /** What is missing comes with a newer version, which takes the player back to where he is. Answers whether there is one. */
  static offerUpdate(): boolean {
    if (!newBuild.waits || !CoreState.currentScene) return false
    CoreState.currentScene.updateConfirm()
    return true
  }

  // Prompt lines

  static actionInfo: PromptLines | null = null
  static lastGameActionInfo: ActionInfo[] = []
  /** Told between two scenes. */
  static readonly arrivals: string[] = []

  /** Between two scenes there is nobody to read it. */
  static addActionInfo(text: string): void {
    CoreState.actionInfo?.addInfo(text)
  }

  /** Why the player is led elsewhere, or news that nobody repeats: between two scenes it waits. */
  static tellOnArrival(text: string): void {
    // Whoever says why may send him away only then.
    loop.nextFrame(() => {
      if (CoreState.actionInfo && scenes.isSeen(scenes.root)) CoreState.addActionInfo(text)
      else CoreState.arrivals.push(text)
    })
  }

  // Numbers

  static readonly MAX_COUNT_BUY = 99
  static readonly goldID = 100099
  static readonly diamonID = 100088
  static readonly heroItemId = 4444449
  static readonly skinItemId = 4333339
  static readonly buildItemId = 4222229
  static readonly refineItemId = 10017
  static readonly battlePass = 10014
  static readonly arenaRefreshItemId = 10053
  static readonly unLockDeckShopId = 106
  static readonly iphoneWidth = 90
  static readonly ACC_MIN_LEN = 8
  static readonly PWD_MIN_LEN = 6
  static readonly NotAdault = [4015, 4016, 4052]
}

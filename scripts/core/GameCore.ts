import { DateUtils } from '#common/DateUtils'
import { ActionInfoSource, ChannelType } from '#common/enums'
import { LocalDataMgr } from '#common/LocalDataMgr'
import { StringUtils } from '#common/StringUtils'
import { connectSession } from '#common/session'
import type { AnnounceConfRow, ErrorConfRow, GlobalConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { assets, loop, type Node, type Picture, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import settings from '#settings'
import { ResLoader } from '#ui/runtime/ResLoader'
import type { GameActionInfo } from '#ui/scene/GameActionInfo'
import type { ActionInfo } from '#ui/scene/LabelInfo'
import { AssetCache } from './AssetCache'
import { BuildCardPool } from './BuildCardPool'
import { channels } from './channels'
import type { GameDataListner } from './GameDataListner'
import { GlobalEvents } from './GlobalEvents'
import type { HostApi } from './host/HostApi'
import type { RunningScene } from './RunningScene'
import { ServerClock } from './ServerClock'
import { isNewerVersion, type ServerStatus, serverHasOpened } from './serverStatus'
import { UserData } from './UserData'

/** A scene that comes sooner needs no sign that it is on its way. */
const secondsUntilSign = 1

/** Stores and pools of the logged-in player; each is emptied when the login ends. */
interface SessionStore {
  clear(): void
  /** Somebody else logged in: what a reconnection keeps must go too. */
  forgetPlayer?(): void
}

/** The hub of the running client: global events, scenes, clock, login state, channel. Alive as long as the process. */
export class GameCore extends GlobalEvents {
  static currentSceneName = ''
  static targetSceneName = ''
  static isLoadingScene = false
  /** The layer of windows; null while scenes change, so that no window opens between them. */
  static popupLayer: Node | null = null
  static actionInfo: GameActionInfo | null = null
  static lastGameActionInfo: ActionInfo[] = []
  static readonly WIN_LAYER = 1 << 19

  static globalData: GlobalConfRow
  static readonly errorCodeMap = new Map<number, string>()
  static announceData: AnnounceConfRow[] = []
  static isDebug = false
  static readonly gameInfoUrl = `${settings.resourceHost}/gameinfo/statu.json`
  static gameStatu: ServerStatus | null = null

  static platform = ChannelType.official
  /** Phone layouts and touch, against desktop layouts with hover; chosen at start-up, never changed. */
  static isNative = true
  static offcialLoginMark = 0
  static nativeAPI: HostApi
  static pcPlatformOpenId = ''
  static NativeToken = ''
  static platformName = ''
  static isPlatformAntiAddiction = false
  static isPlatformExit = false

  static isLogin = false
  static loginType: gamedef.AccountLoginType = 0
  static loginUser_Id = 0
  static account_test = ''
  static user_bind_acc = ''
  static LoginOutCode = 0
  /** When the next text message with a login code may be asked for, in seconds of the device's clock. */
  static nextTime = 0
  static readonly myUserData = new UserData()
  static gameDataListner: GameDataListner

  static isInGame = false
  static appIsHide = false
  static lastMatchModeId = 0
  static lastGameIsWin = false
  static autoMatch = false
  static oldLadder: Pick<gamedef.LadderData, 'rank' | 'star' | 'ladder_type'> | null = null

  static readonly res = ResLoader.instance
  static readonly cacedRes = new AssetCache()
  private static readonly cardPool = new BuildCardPool()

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

  // Scenes

  /** While a scene preloads, only the last request made meanwhile is honoured, after that preload. */
  static loadScene(name: string): void {
    if (GameCore.isLoadingScene) {
      GameCore.targetSceneName = name
      return
    }
    const { popupLayer, actionInfo } = GameCore
    GameCore.popupLayer = null
    GameCore.actionInfo = null
    GameCore.currentSceneName = name
    if (scenes.name === name) {
      scenes.run(name)
      return
    }
    GameCore.isLoadingScene = true
    const sign = loop.after(secondsUntilSign, () => GameCore.currentScene?.showComing())
    scenes.preload(name, ok => {
      sign.stop()
      GameCore.isLoadingScene = false
      const next = GameCore.targetSceneName
      GameCore.targetSceneName = ''
      if (!ok) Object.assign(GameCore, { popupLayer, actionInfo, currentSceneName: scenes.name })
      if (next) GameCore.loadScene(next)
      else if (ok) scenes.run(name)
      else GameCore.missScene(name)
    })
  }

  /** The scene did not load, or its feature is still to come: the lobby is always there. */
  private static missScene(name: string): void {
    const socket = WebSocketMgr.instance
    const isOnItsWay = assets.awaits(`scenes/${name}`)
    GameCore.currentScene?.stay()
    GameCore.hideLoading()
    // A battle that waits for its scene must not go on without the player: who reconnects is led there again.
    if (isOnItsWay && socket.isCaching) socket.Close(true)
    socket.isCaching = false
    // A lobby that came up while the other scene was wanted never began.
    const isDead = GameCore.currentScene === null
    GameCore.addActionInfo(isOnItsWay ? words_ch.socket_error : words_ch.lockUnOpen)
    if (GameCore.isLogin && (isDead || !GameCore.currentSceneIsLobby)) GameCore.gotoLobby()
  }

  static gotoLobby(): void {
    GameCore.loadScene('lobbyscene')
  }

  static gotoAdventure(): void {
    GameCore.loadScene('adventurescene')
  }

  static gotoWorkShop(): void {
    GameCore.loadScene('workshopscene')
  }

  /** Set by the scene's own component while its scene runs. */
  static currentScene: RunningScene | null = null

  static get currentSceneIsLobby(): boolean {
    return scenes.name === 'lobbyscene'
  }

  static get currentSceneIsPopup(): boolean {
    return GameCore.currentScene?.visibility === GameCore.WIN_LAYER
  }

  static showLoading(reconnecting = false, backToLobby = false, text = '', justClose = true): void {
    GameCore.currentScene?.showLoading(reconnecting, backToLobby, text, justClose)
  }

  static hideLoading(): void {
    GameCore.currentScene?.hideLoading()
  }

  static showGuide(step: number, node?: Node): void {
    GameCore.currentScene?.showGuide(step, node)
  }

  static hideGuide(): void {
    GameCore.currentScene?.hideGuide()
  }

  static playBgm(): void {
    GameCore.currentScene?.playBgm()
  }

  static restartConfirm(): void {
    GameCore.currentScene?.restartConfirm(words_ch.restartConfirm_Hero)
  }

  // Prompt lines and errors

  /** Between two scenes the line waits for the next one. */
  static addActionInfo(text: string): void {
    if (GameCore.actionInfo) GameCore.actionInfo.addInfo(text)
    else if (GameCore.currentSceneName) {
      GameCore.lastGameActionInfo.push({ content: text, type: ActionInfoSource.CLIENT, frame: 0 })
    }
  }

  static clearActionInfo(): void {
    GameCore.actionInfo?.clearAllBubble()
  }

  static getErrorMsg(code: number): string {
    return GameCore.errorCodeMap.get(code) || StringUtils.Format(words_ch.unknowError, code)
  }

  static showErrorMsg(code: number): void {
    GameCore.addActionInfo(GameCore.getErrorMsg(code))
  }

  // Clock

  private static readonly clock = new ServerClock(
    () => {
      for (const work of GameCore.secondWork) work()
      GameCore.emit(GameCore.SECOND_TICK)
    },
    () => WebSocketMgr.instance.ReqHeartBeat(),
  )
  private static readonly secondWork: (() => void)[] = []

  /** Runs every second before the views hear the tick. */
  static everySecond(work: () => void): void {
    GameCore.secondWork.push(work)
  }

  static get serverTimeStamp(): number {
    return GameCore.clock.now
  }

  static set serverTimeStamp(seconds: number) {
    GameCore.clock.now = seconds
  }

  static get serverDate(): Date {
    return GameCore.clock.date
  }

  static get onlineSecond(): number {
    return GameCore.clock.onlineSeconds
  }

  static initGameTime(serverTime: number): void {
    GameCore.clock.start(serverTime)
  }

  static stopGameTick(): void {
    GameCore.clock.stop()
  }

  // Configuration of this launch

  static initGlobalData(errorRows: ErrorConfRow[] = [], announceRows: AnnounceConfRow[] = []): void {
    for (const { ErrorCode, Message = '' } of errorRows) GameCore.errorCodeMap.set(ErrorCode, Message)
    const now = Date.now() / 1000
    GameCore.announceData = announceRows
      .filter(
        row =>
          row.channel?.includes(GameCore.platform) &&
          DateUtils.isValidDate(row.OpenTime ?? '', row.CloseTime ?? '', now),
      )
      .reverse()
    GameCore.chooseServer()
  }

  private static chooseServer(): void {
    const platform = GameCore.globalData.platform
    GameCore.isDebug = platform?.isDebug ?? !platform
    if (!platform) return
    let address = platform.DebugAdds?.[0]
    if (!GameCore.isDebug) {
      const addresses = platform.Adds ?? []
      address = addresses[Math.floor(Math.random() * addresses.length)]
      if (!address) {
        GameCore.addActionInfo(words_ch.socket_add_error)
        address = addresses[0]
      }
    }
    // A row without a host leaves the choice to the installation.
    if (!address?.host) return
    WebSocketMgr.instance.Host = address.host
    WebSocketMgr.instance.Port = Number(address.port)
  }

  static getAnnounceArr(): AnnounceConfRow[] {
    return GameCore.announceData
  }

  static get SeverStartTime(): string {
    return GameCore.gameStatu?.SeverStartTime ?? ''
  }

  static get serverIsStart(): boolean {
    return serverHasOpened(GameCore.gameStatu)
  }

  static needRestartForUpdate(localVersion: string): boolean {
    const needed = isNewerVersion(GameCore.gameStatu?.AndroidVersion, localVersion)
    if (needed) GameCore.currentScene?.updateConfirm()
    return needed
  }

  static async getVersion(): Promise<string> {
    // Only the app's updates write a version; a page in phone layout is as old as its build.
    if (GameCore.isNative) return LocalDataMgr.getStrogeValueByKey(LocalDataMgr.VERSION) || settings.version
    return (await GameCore.nativeAPI?.getVersion?.()) ?? ''
  }

  // Login state

  private static readonly sessionStores: SessionStore[] = []

  /** The store is emptied whenever the login ends, in the order of registration. */
  static clearsAtLogout(store: SessionStore): void {
    GameCore.sessionStores.push(store)
  }

  static forgetPlayer(): void {
    for (const store of GameCore.sessionStores) store.forgetPlayer?.()
  }

  static clearWhenLogout(): void {
    GameCore.lastMatchModeId = 0
    GameCore.isLogin = false
    GameCore.isInGame = false
    GameCore.clock.loginTs = 0
    GameCore.stopGameTick()
    for (const store of GameCore.sessionStores) store.clear()
    GameCore.user_bind_acc = ''
  }

  static onLogout(): void {
    GameCore.myUserData.clear()
    GameCore.hideLoading()
    GameCore.clearWhenLogout()
    if (scenes.name !== 'loginscene') GameCore.loadScene('loginscene')
  }

  static reLogin(): void {
    GameCore.clearWhenLogout()
    if (GameCore.isDebug) WebSocketMgr.instance.ReqAccountAuth(GameCore.account_test)
    else {
      WebSocketMgr.instance.ReqAccountAuth(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account), {
        login_type: GameCore.loginType,
        token: LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken),
        age: 0,
        is_temp_token: true,
      })
    }
  }

  static clearAccountInfo(): void {
    LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
    GameCore.LoginOutCode = 0
    WebSocketMgr.instance.Close()
  }

  static isLoginUnAdults(code: number): boolean {
    return GameCore.isPlatformAntiAddiction || GameCore.NotAdault.includes(code)
  }

  static showExitConfirm(): void {
    GameCore.currentScene?.platformExitConfirm()
  }

  static clearLastModeData(): void {
    GameCore.lastMatchModeId = 0
    GameCore.lastGameIsWin = false
  }

  // Channel

  static getAccountLoginType(): gamedef.AccountLoginType {
    return channels[GameCore.platform].login
  }

  static get needPrivacy(): boolean {
    return channels[GameCore.platform].privacy ?? false
  }

  static get needSwitchAccount(): boolean {
    return channels[GameCore.platform].switchAccount ?? false
  }

  static get needGetUserInfo(): boolean {
    return channels[GameCore.platform].userInfo ?? false
  }

  /** Who takes the money; none where the player chooses a payment app. */
  static getPayChannel(): gamedef.PayChannelType {
    return channels[GameCore.platform].pay ?? 0
  }

  /** The channel's own kit takes the payment. */
  static get nativePlatmPay(): boolean {
    return channels[GameCore.platform].sdkPay ?? false
  }

  static get isOfficialPlatform(): boolean {
    return GameCore.platform === ChannelType.official || GameCore.platform === ChannelType.haoyou
  }

  static get isOfficialMobile(): boolean {
    return GameCore.isNative && GameCore.isOfficialPlatform
  }

  static get isOfficialPc(): boolean {
    return !GameCore.isNative && GameCore.isOfficialPlatform
  }

  static get isSteam(): boolean {
    return GameCore.platform === ChannelType.steam
  }

  static get isWegame(): boolean {
    return GameCore.platform === ChannelType.wegame
  }

  static initOhProducts(): void {
    GameCore.nativeAPI?.goodsInfo?.(GameCore.globalData.HwProductIds)
  }

  // Shared pictures and assets

  static hasRef(path: string): boolean {
    return GameCore.cacedRes.has(path)
  }

  static getRes(path: string): unknown {
    return GameCore.cacedRes.take(path)
  }

  static addResRef(path: string, asset?: unknown): void {
    GameCore.cacedRes.add(path, asset)
  }

  static delResRef(path: string): void {
    GameCore.cacedRes.release(path)
  }

  /** Empties the cache, whatever still counts on it: the scene ends. */
  static clearAllCachedTexture(): void {
    GameCore.cacedRes.clear()
  }

  static getBuildCardNode(forceNew = false): Node | null {
    return GameCore.cardPool.take(forceNew)
  }

  static returnBuildCardNode(node: Node): void {
    GameCore.cardPool.giveBack(node)
  }

  static clearCardPool(): void {
    GameCore.cardPool.clear()
  }

  static getWarningIcon(): Picture | null {
    return GameCore.res.get('base/baseui/icon_warning')
  }

  static getFreeIcon(): Picture | null {
    return GameCore.res.get('base/baseui/bg_mf')
  }

  static getNewIcon(): Picture | null {
    return GameCore.res.get('base/baseui/icon_new')
  }

  /** Who wears no title has number 0. */
  static getTitleIcon(id = 0): Picture | null {
    return id ? GameCore.res.get(`base/title/${id}`) : null
  }

  static getRankIcon(rank: number): Picture | null {
    return GameCore.res.get(`popup/ladder/ladder_s_${rank}`)
  }

  static getGameFont(): string {
    return 'base/SourceHanSerifCN-Heavy'
  }

  // Options kept on the device

  static get disableHeroAnimate(): boolean {
    return LocalDataMgr.getStorageValue(LocalDataMgr.disableHeroAnimate) > 0
  }

  static get disableAutoSkip(): boolean {
    return LocalDataMgr.getStorageValue(LocalDataMgr.disableAutoSkipJInzhi) > 0
  }
}

connectSession({
  now: () => GameCore.serverTimeStamp,
  userId: () => GameCore.myUserData.userId,
  level: () => GameCore.myUserData.level,
  restartConfirm: () => GameCore.restartConfirm(),
})

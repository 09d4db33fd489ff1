import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { connectSession } from '#common/session'
import type { AnnounceConfRow, ErrorConfRow, GlobalConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import type { Node, Picture } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import settings from '#settings'
import { PoolMgr } from '#ui/runtime/PoolMgr'
import { ResLoader } from '#ui/runtime/ResLoader'
import { Channel } from './host/Channel'
import { UserData } from './player/UserData'
import { AssetCache } from './scenes/AssetCache'
import { BuildCardPool } from './scenes/BuildCardPool'
import { ServerClock } from './server/ServerClock'
import { isNewerVersion, type ServerStatus, serverHasOpened } from './server/serverStatus'

/** Stores and pools of the logged-in player; each is emptied when the login ends. */
interface SessionStore {
  clear(): void
  /** Somebody else logged in: what a reconnection keeps must go too. */
  forgetPlayer?(): void
}

/**
 * The hub of the running client: what any part of it may need, under one name. Four files share it by topic, each on top
 * of the one before: `GameEvents` the event bus, `SceneControl` scenes and prompt lines, `Channel` the app around the
 * client and its payments, and this one the clock, the login, the configuration and shared pictures.
 */
export class GameCore extends Channel {
  /** Empty until the launch has read it, which is before the login. */
  static globalData = {} as GlobalConfRow
  static readonly errorCodeMap = new Map<number, string>()
  static announceData: AnnounceConfRow[] = []
  static isDebug = false
  static readonly gameInfoUrl = `${settings.resourceHost}/gameinfo/statu.json`
  static gameStatu: ServerStatus | null = null

  static loginType: gamedef.AccountLoginType = 0
  static loginUser_Id = 0
  static account_test = ''
  static user_bind_acc = ''
  static LoginOutCode = 0
  /** When the next text message with a login code may be asked for, in seconds of the device's clock. */
  static nextTime = 0
  static readonly myUserData = new UserData()
  /** Under it the stores listen to the server. */
  static gameDataListner: object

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

  // Errors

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
        row => row.channel?.includes(GameCore.platform) && DateUtils.isValidDate(row.OpenTime, row.CloseTime, now),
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
    return (await GameCore.nativeAPI.getVersion?.()) ?? ''
  }

  // Login state

  private static readonly sessionStores: SessionStore[] = []

  /** The store is emptied whenever the login ends, in the order of registration. */
  static clearsAtLogout(store: SessionStore): void {
    GameCore.sessionStores.push(store)
  }

  static forgetPlayer(): void {
    GameCore.oldLadder = null
    GameCore.arrivals.length = 0
    for (const store of GameCore.sessionStores) store.forgetPlayer?.()
  }

  static clearWhenLogout(): void {
    GameCore.lastMatchModeId = 0
    // The match window does not open by itself any more: it must not begin a match when somebody opens it.
    GameCore.autoMatch = false
    GameCore.isLogin = false
    GameCore.isInGame = false
    GameCore.clock.loginTs = 0
    GameCore.stopGameTick()
    for (const store of GameCore.sessionStores) store.clear()
    PoolMgr.instance.clearAll()
    GameCore.user_bind_acc = ''
  }

  static onLogout(): void {
    GameCore.myUserData.clear()
    GameCore.hideLoading()
    GameCore.clearWhenLogout()
    // The lobby may be on its way to somebody who still sees the login.
    if ((GameCore.targetSceneName || GameCore.currentSceneName) === 'loginscene') return
    GameCore.loadScene('loginscene')
  }

  static reLogin(): void {
    GameCore.clearWhenLogout()
    if (GameCore.isDebug) WebSocketMgr.instance.ReqAccountAuth(GameCore.account_test)
    else {
      const account = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)
      const token = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)
      WebSocketMgr.instance.ReqAccountAuth(account, GameCore.loginType, token, '', '', 0, '', '', true)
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

  static initOhProducts(): void {
    GameCore.nativeAPI.goodsInfo?.(GameCore.globalData.HwProductIds)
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
    PoolMgr.instance.clearAll()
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

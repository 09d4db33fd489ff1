import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import type { ShowItemData } from '#core/ShowItemData'
import { UserDataMgr } from '#core/UserDataMgr'
import { assets, Blocker, Curtain, type Node, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { BaseWindow } from './BaseWindow'
import { createPrefabNode } from './createPrefabNode'
import { lateWindows } from './lateWindows'
import { type ArgsOf, type WindowArgs, type WindowKey, WindowKeys } from './WindowKeys'

/** What becomes of the windows that are open. */
export type OpenFlag = typeof WinMgr.None | typeof WinMgr.Hide

interface Request {
  name: WindowKey
  openFlag: OpenFlag
  args: unknown[]
}

/** Windows that take arguments while they are open. */
type Updatable<Method extends string> = BaseWindow & Record<Method, (...args: unknown[]) => void>

const windowOf = (node: Node | null | undefined) => (node?.alive ? node.get(BaseWindow) : null)

/** Every popup window of the running scene: one stack of open ones, one queue of those that wait for a close. */
export class WinMgr extends WindowKeys {
  static readonly None = 0
  /** Hides all open windows first. */
  static readonly Hide = 1

  private static _popups: Node[] = []
  private static _winInQueue: Request[] = []
  /** True while no queued window holds the queue. */
  private static winQueueFlag = true
  /** What close handlers ask for during a clear; it opens when everything is closed. */
  private static afterClear: (() => void)[] | null = null
  static lastPopup: Node | null = null

  // Opening

  static showWin<Key extends WindowKey>(
    key: Key,
    openFlag: OpenFlag = WinMgr.None,
    ...args: ArgsOf<Key>
  ): BaseWindow | null {
    return WinMgr.open({ name: key, openFlag, args }, false)
  }

  static showWinInQueue<Key extends WindowKey>(key: Key, openFlag: OpenFlag = WinMgr.None, ...args: ArgsOf<Key>): void {
    if (!WinMgr.layer) return
    const request = { name: key, openFlag, args }
    if (!WinMgr.winQueueFlag) {
      WinMgr._winInQueue.push(request)
      return
    }
    WinMgr.winQueueFlag = false
    WinMgr.open(request, true)
  }

  static resetWinQueueFlag(free = true): void {
    WinMgr.winQueueFlag = free
  }

  private static open(request: Request, fromQueue: boolean): BaseWindow | null {
    const { name, openFlag, args } = request
    if (!WinMgr.layer) return null
    if (WinMgr.afterClear) {
      WinMgr.afterClear.push(() => WinMgr.open(request, fromQueue))
      return null
    }
    if (WinMgr.isPopWin(name)) {
      WinMgr.openAgain(request)
      return null
    }
    if (assets.awaits(name)) {
      lateWindows.ask(name, !fromQueue, come => {
        if (come) WinMgr.open(request, fromQueue)
        else WinMgr.miss(fromQueue, words_ch.socket_error)
      })
      return null
    }
    const node = createPrefabNode(name)
    const window = node?.get(BaseWindow)
    if (!node || !window) {
      WinMgr.miss(fromQueue)
      return null
    }
    WinMgr.endHints()
    if (openFlag === WinMgr.Hide) WinMgr.hide()
    if (WinMgr.isPopWin(WinMgr.FRIEND_WIN_PC)) WinMgr.closeWin()
    window.prefabName = name
    window.stack = WinMgr
    node.add(Curtain)
    if (window.block) node.add(Blocker)
    WinMgr.layer.addChild(node)
    WinMgr._popups.push(node)
    // Tips lie above windows: that of the tapped thing would cover this one.
    window.hideTips()
    try {
      window.show(args[0], args[1], args[2], args[3], args.slice(4))
    } catch (error) {
      // A window that cannot show itself must not hold those that wait behind it.
      WinMgr.closeWin(node)
      throw error
    }
    // The window may have asked something at once, which then lies on top of it.
    const top = WinMgr._popups.at(-1)
    if (top) WinMgr.updatePopup(top)
    return window
  }

  /** Whoever tapped hears why nothing opens; what comes by itself just stays away. */
  private static miss(fromQueue: boolean, why: string = words_ch.lockUnOpen): void {
    if (fromQueue) WinMgr.moveOn()
    else GameCore.addActionInfo(why)
  }

  /** The window asked for is the top one already. */
  private static openAgain(request: Request): void {
    const { name } = request
    // A decided duel stays for a moment; the next one may begin before.
    if (name === WinMgr.GET_DRAWITEM || name === WinMgr.HeroSpiritDrawWin || name === WinMgr.duelCardWin) {
      WinMgr.closeWin()
      WinMgr.open(request, false)
    } else if (name === WinMgr.GET_ITEM) {
      WinMgr.winQueueFlag = false
      WinMgr._winInQueue.push(request)
    }
  }

  /** The node becomes the top: what is shown, what lies behind it and what can be touched follow from it. */
  static updatePopup(node: Node): void {
    const window = windowOf(node)
    const layer = WinMgr.layer
    if (!window || !layer) return
    WinMgr.lastPopup = node
    if (!WinMgr._popups.includes(node)) WinMgr._popups.push(node)
    layer.active = true
    WinMgr.dim(window)
    if (!window.isFullScreen) {
      WinMgr.showDownToFullScreen()
      const covered = WinMgr._popups.some(open => open.active && windowOf(open)?.isFullScreen)
      if (!covered) GameCore.currentScene?.updateVisibility()
    }
    GameCore.currentScene?.updateBannerView()
    window.updateBannerVisible()
    WinMgr.setBlocked(window.block)
  }

  /** Before everything that has opened over it. */
  static bringToFront({ node }: BaseWindow): void {
    if (!WinMgr.layer || !node.alive || WinMgr.lastPopup === node) return
    WinMgr.layer.addChild(node)
    WinMgr._popups = WinMgr._popups.filter(open => open !== node)
    node.active = true
    WinMgr.updatePopup(node)
  }

  private static dim(window: BaseWindow): void {
    const sprite = WinMgr.bg
    const black =
      window.black || WinMgr._popups.findLast(node => node.active && windowOf(node)?.black)?.get(BaseWindow)?.black
    if (sprite && black) sprite.picture = black
  }

  private static showDownToFullScreen(): void {
    for (const node of [...WinMgr._popups].reverse()) {
      node.active = true
      if (windowOf(node)?.isFullScreen) return
    }
  }

  // Closing

  /** Takes one window away at once, then opens the next queued one or shows the new top. */
  static closeWin(node: Node | null = WinMgr.lastPopup): void {
    const topBefore = WinMgr.lastPopupName
    const closed = windowOf(node)?.prefabName ?? ''
    if (node) {
      WinMgr._popups = WinMgr._popups.filter(open => open !== node)
      node.destroy()
    }
    if (!WinMgr.layer || WinMgr.afterClear) return
    const waits =
      (closed !== WinMgr.NEWGET && topBefore === WinMgr.NEWGET) ||
      (closed !== WinMgr.GET_DRAWITEM && WinMgr.hasDrawWin())
    WinMgr.moveOn(waits)
  }

  private static moveOn(queueWaits = false): void {
    if (WinMgr._winInQueue.length === 0) WinMgr.winQueueFlag = true
    else if (!queueWaits) {
      WinMgr.lastPopup = null
      WinMgr.open(WinMgr._winInQueue.shift()!, true)
      return
    }
    const top = WinMgr._popups.at(-1)
    if (top) {
      top.active = true
      WinMgr.updatePopup(top)
    } else {
      WinMgr.lastPopup = null
      WinMgr.clearBg()
      if (WinMgr.layer) WinMgr.layer.active = false
      WinMgr.backToScene()
    }
    const scene = GameCore.currentScene
    if (scene && top) scene.chatVisible = windowOf(top)?.showChat ?? false
  }

  /** The scene stays after all, and windows may have closed while it was to go. */
  static goOn(): void {
    WinMgr.moveOn(WinMgr.hasPopup)
  }

  private static backToScene(): void {
    WinMgr.setBlocked(false)
    const scene = GameCore.currentScene
    if (!scene) return
    scene.updateVisibility()
    scene.updateBannerView()
    scene.chatVisible = true
  }

  /** Closes everything and forgets the queue. What close handlers open meanwhile opens afterwards. */
  static clear(): void {
    if (WinMgr.afterClear) return
    WinMgr.clearBg()
    WinMgr.winQueueFlag = true
    WinMgr.lastPopup = null
    WinMgr._winInQueue = []
    lateWindows.forget()
    const later: (() => void)[] = []
    WinMgr.afterClear = later
    const open = WinMgr._popups
    WinMgr._popups = []
    try {
      for (const node of [...open].reverse()) windowOf(node)?.handleClose(false)
    } finally {
      WinMgr.afterClear = null
    }
    WinMgr.lastPopup = null
    if (WinMgr.layer) {
      WinMgr.backToScene()
      if (open.length > 0) GameCore.currentScene?.backScene(false)
    }
    for (const request of later) request()
  }

  static hide(): void {
    for (const node of WinMgr._popups) node.active = false
  }

  static closeTargetWin(key: WindowKey): void {
    WinMgr.getWin(key)?.handleClose(false)
  }

  /** Closes from the top down to the lowest window of that key; answers whether there is one. */
  static closeAllToTarget(key: WindowKey, inclusive = true): boolean {
    const found = WinMgr._popups.findIndex(node => windowOf(node)?.prefabName === key)
    if (found < 0) return false
    for (const node of WinMgr._popups.slice(inclusive ? found : found + 1).reverse()) windowOf(node)?.handleClose(false)
    return true
  }

  static clearGameOperateWin(): void {
    for (const node of [...WinMgr._popups]) if (windowOf(node)?.isGameOperate) WinMgr.closeWin(node)
  }

  // Dialogs

  static showConfirm(...args: WindowArgs['confirmWin']): Node | null {
    return WinMgr.dialog('confirmWin', 'prefabs/win/confirmWin', args)
  }

  static showPrivacy(...args: WindowArgs['privacysWin']): Node | null {
    return WinMgr.dialog('privacysWin', 'prefabs/win/login/privacysWin', args)
  }

  private static dialog(name: string, path: string, args: unknown[]): Node | null {
    if (!WinMgr.layer) return null
    if (WinMgr.afterClear) {
      WinMgr.afterClear.push(() => WinMgr.dialog(name, path, args))
      return null
    }
    const node = createPrefabNode(path)
    const window = node?.get(BaseWindow)
    if (!node || !window) return null
    WinMgr.endHints()
    window.prefabName = name
    window.stack = WinMgr
    node.add(Curtain)
    if (window.block) node.add(Blocker)
    WinMgr.layer.addChild(node)
    WinMgr.updatePopup(node)
    window.show(...args)
    return node
  }

  /** A lesson lies above all windows and would keep the player from them. */
  private static endHints(): void {
    if (UserDataMgr.instance.guideData?.timingGuideActive) GameCore.hideGuide()
  }

  // Rewards

  /** Everything of one reward notice, in the right order and behind what is being revealed. */
  static showGetItemWin(data: ShowItemData, queued = false): void {
    const top = WinMgr.lastPopupName
    if (top === WinMgr.NEWGET || top === WinMgr.GET_DRAWITEM || top === WinMgr.vipUpgradeWin) {
      WinMgr.initGetItemShow(data, false)
    } else if (top !== WinMgr.GET_ITEM || data.notOnlyCommonItem) WinMgr.initGetItemShow(data)
    else if (queued) WinMgr.showWinInQueue(WinMgr.GET_ITEM, WinMgr.None, data)
    else WinMgr.showWin(WinMgr.GET_ITEM, WinMgr.None, data)
  }

  static initGetItemShow(data: ShowItemData, reset = true): void {
    const { ITCardHero, ITCardBuild, ITSkinHero } = gameconf.ItemType
    if (reset) WinMgr.resetWinQueueFlag()
    for (const fresh of [data.newHero, data.newBuild, data.newSkin]) {
      if (fresh.length > 0) WinMgr.showWinInQueue(WinMgr.NEWGET, WinMgr.None, fresh, null, data.questId)
    }
    const kinds = [
      [data.allHero, data.heroReplaceItems, ITCardHero],
      [data.allBuild, data.buildReplaceItems, ITCardBuild],
      [data.allSkin, data.skinReplaceItems, ITSkinHero],
    ] as const
    for (const [all, replaced, type] of kinds) {
      if (all.length > 0 || replaced) WinMgr.showWinInQueue(WinMgr.GET_ITEM, WinMgr.None, data, type)
    }
    if (data.get_items.length > 0 || data.replace_items.length > 0) {
      WinMgr.showWinInQueue(WinMgr.GET_ITEM, WinMgr.None, data)
    }
  }

  // Questions

  private static get layer(): Node | null {
    const layer = GameCore.popupLayer
    return layer?.alive ? layer : null
  }

  static get isClearing(): boolean {
    return WinMgr.afterClear !== null
  }

  static get hasPopup(): boolean {
    return WinMgr._popups.length > 0
  }

  static get isUrgent(): boolean {
    return WinMgr._popups.some(node => windowOf(node)?.isUrgent)
  }

  static get hasOnePop(): boolean {
    return WinMgr._popups.length === 1
  }

  static get hasOneFullPop(): boolean {
    return WinMgr.hasOnePop && (windowOf(WinMgr._popups[0])?.isFullScreen ?? false)
  }

  static get lastPopupWindow(): BaseWindow | null {
    return windowOf(WinMgr.lastPopup)
  }

  static get lastPopupName(): string {
    return WinMgr.lastPopupWindow?.prefabName ?? ''
  }

  static isPopWin(key: WindowKey): boolean {
    return WinMgr.lastPopupName === key && !WinMgr.lastPopupWindow?.isClosing
  }

  static isPopWinShow(key: WindowKey): boolean {
    return WinMgr.getWin(key)?.node.active ?? false
  }

  static hasDrawWin(): boolean {
    return WinMgr.getWin(WinMgr.GET_DRAWITEM) !== null
  }

  static getWin<W extends BaseWindow = BaseWindow>(key: WindowKey): W | null {
    const node = WinMgr._popups.find(open => windowOf(open)?.prefabName === key)
    return windowOf(node) as W | null
  }

  static get bg(): Sprite | null {
    return WinMgr.layer?.get(Sprite) ?? null
  }

  static clearBg(): void {
    const sprite = WinMgr.bg
    if (sprite) sprite.picture = ''
  }

  static set bgActive(active: boolean) {
    const black = windowOf(WinMgr.lastPopup)?.black
    const sprite = WinMgr.bg
    if (!active) WinMgr.clearBg()
    else if (sprite && black) sprite.picture = black
  }

  private static setBlocked(blocked: boolean): void {
    const blocker = WinMgr.layer?.get(Blocker)
    if (blocker) blocker.enabled = blocked
  }

  // Shortcuts of features

  private static showUnlessTop<Key extends WindowKey>(key: Key, ...args: ArgsOf<Key>): void {
    if (!WinMgr.isPopWin(key)) WinMgr.showWin(key, WinMgr.None, ...args)
  }

  static showBattleinfoNatvie(...args: ArgsOf<typeof WinMgr.BattlingInfoWin>): void {
    WinMgr.showUnlessTop(WinMgr.BattlingInfoWin, ...args)
  }

  static showBeInvite(...args: ArgsOf<typeof WinMgr.TALBEBEINVITE>): void {
    WinMgr.showUnlessTop(WinMgr.TALBEBEINVITE, ...args)
  }

  static showTableSearch(...args: ArgsOf<typeof WinMgr.TALBESEARCH>): void {
    WinMgr.showUnlessTop(WinMgr.TALBESEARCH, ...args)
  }

  static showChatWin(): void {
    WinMgr.showUnlessTop(WinMgr.CHAT)
  }

  static showFriendWinPC(...args: ArgsOf<typeof WinMgr.FRIEND_WIN_PC>): void {
    WinMgr.showUnlessTop(WinMgr.FRIEND_WIN_PC, ...args)
  }

  static showTrumpetWinPC(): void {
    WinMgr.showUnlessTop(WinMgr.TRUMPETWIN)
  }

  private static openAlone<Key extends WindowKey>(key: Key, ...args: ArgsOf<Key>): void {
    WinMgr.clear()
    WinMgr.showWin(key, WinMgr.None, ...args)
  }

  static openSelectHero(...args: ArgsOf<typeof WinMgr.SELECTHEROWIN>): void {
    WinMgr.openAlone(WinMgr.SELECTHEROWIN, ...args)
  }

  /** An open choice goes on where it was; what lies over it goes. */
  private static backTo(key: WindowKey): boolean {
    return WinMgr.isPopWin(key) || WinMgr.closeAllToTarget(key, false)
  }

  static openSelecBest1V1(...args: ArgsOf<typeof WinMgr.SELECTHEROWIN1V1>): void {
    if (!WinMgr.backTo(WinMgr.SELECTHEROWIN1V1)) WinMgr.openAlone(WinMgr.SELECTHEROWIN1V1, ...args)
  }

  static openSelectHero2V2(...args: ArgsOf<typeof WinMgr.SELECTHEROWIN2V2>): void {
    if (WinMgr.isPopWin(WinMgr.SELECTHEROWINBest2V2)) return
    if (WinMgr.backTo(WinMgr.SELECTHEROWIN2V2)) {
      WinMgr.getWin<Updatable<'updateSelectData'>>(WinMgr.SELECTHEROWIN2V2)?.updateSelectData(...args)
    } else WinMgr.openAlone(WinMgr.SELECTHEROWIN2V2, ...args)
  }

  static openSelectHeroBest2V2(...args: ArgsOf<typeof WinMgr.SELECTHEROWINBest2V2>): void {
    if (!WinMgr.backTo(WinMgr.SELECTHEROWINBest2V2)) WinMgr.openAlone(WinMgr.SELECTHEROWINBest2V2, ...args)
  }

  static openSelectCard(...args: ArgsOf<typeof WinMgr.Battle_selectCardWin>): void {
    WinMgr.openAlone(WinMgr.Battle_selectCardWin, ...args)
  }

  static showDuelCard(...args: ArgsOf<typeof WinMgr.duelCardWin>): void {
    WinMgr.showWin(WinMgr.duelCardWin, WinMgr.None, ...args)
  }

  static updateDuelCardWin(a: unknown, b: unknown): void {
    WinMgr.getWin<Updatable<'updateInfo'>>(WinMgr.duelCardWin)?.updateInfo(a, b)
  }
}

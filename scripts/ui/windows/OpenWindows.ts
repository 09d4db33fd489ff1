import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { assets, Blocker, EditBox, input, type Node, RevealWhenPainted, Sprite } from '#engine'
import { ignoreTouches } from '#ui/controls/ignoreTouches'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from './BaseWindow'
import { lateWindows } from './lateWindows'
import { type ArgsOf, type WindowArgs, type WindowKey, WindowKeys } from './WindowKeys'

/** What becomes of the windows that are open. */
export type OpenFlag = typeof OpenWindows.None | typeof OpenWindows.Hide

interface Request {
  name: WindowKey
  openFlag: OpenFlag
  args: unknown[]
}

const windowOf = (node: Node | null | undefined) => (node?.alive ? node.get(BaseWindow) : null)

/** Every popup window of the running scene: one stack of open ones, one queue of those that wait for a close. */
export class OpenWindows extends WindowKeys {
  static readonly None = 0
  /** Hides all open windows first. */
  static readonly Hide = 1

  private static _popups: Node[] = []
  private static _winInQueue: Request[] = []
  /** True while no queued window holds the queue. */
  private static winQueueFlag = true
  /** The last window that came from the queue: the next one waits for it. */
  private static queued: Node | null = null
  /** What close handlers ask for during a clear; it opens when everything is closed. */
  private static afterClear: (() => void)[] | null = null
  /** Closed while another scene was on its way: they stay in sight until it is there. */
  private static lingering: Node[] = []
  static lastPopup: Node | null = null

  // Opening

  static showWin<Key extends WindowKey>(
    key: Key,
    openFlag: OpenFlag = OpenWindows.None,
    ...args: ArgsOf<Key>
  ): BaseWindow | null {
    return OpenWindows.open({ name: key, openFlag, args }, false)
  }

  static showWinInQueue<Key extends WindowKey>(
    key: Key,
    openFlag: OpenFlag = OpenWindows.None,
    ...args: ArgsOf<Key>
  ): void {
    if (!OpenWindows.layer) return
    const request = { name: key, openFlag, args }
    if (!OpenWindows.winQueueFlag) {
      OpenWindows._winInQueue.push(request)
      return
    }
    OpenWindows.winQueueFlag = false
    OpenWindows.open(request, true)
  }

  /** What waits for a close waits for something else from now on. */
  static postponeQueue(until: (show: () => void) => void): void {
    for (const { name, openFlag, args } of OpenWindows._winInQueue.splice(0)) {
      until(() => OpenWindows.showWinInQueue(name, openFlag, ...(args as ArgsOf<typeof name>)))
    }
  }

  static resetWinQueueFlag(free = true): void {
    OpenWindows.winQueueFlag = free
  }

  /** Answers with the window if it is new, and there at once. */
  private static open(request: Request, fromQueue: boolean): BaseWindow | null {
    const { name } = request
    console.log('showWin', name)
    if (!OpenWindows.layer) return null
    if (input.tapped && !fromQueue) lateWindows.giveUp()
    if (OpenWindows.afterClear) OpenWindows.afterClear.push(() => OpenWindows.open(request, fromQueue))
    else if (OpenWindows.isPopWin(name)) OpenWindows.openAgain(request)
    else if (assets.awaits(name)) OpenWindows.openLate(request, fromQueue)
    else return OpenWindows.openNew(request, fromQueue)
    return null
  }

  /** Its layout has not been loaded yet. */
  private static openLate(request: Request, fromQueue: boolean): void {
    const { isUrgent } = OpenWindows
    lateWindows.ask(request.name, !fromQueue, come => {
      // What has to be answered in time may have come meanwhile.
      if (come && OpenWindows.isUrgent && !isUrgent) OpenWindows._winInQueue.push(request)
      else if (come) OpenWindows.open(request, fromQueue)
      else if (fromQueue || !GameCore.offerUpdate()) OpenWindows.miss(fromQueue, words_ch.socket_error)
    })
  }

  private static openNew({ name, openFlag, args }: Request, fromQueue: boolean): BaseWindow | null {
    const node = createPrefabNode(name)
    const window = node?.get(BaseWindow)
    if (!node || !window) {
      OpenWindows.miss(fromQueue)
      return null
    }
    OpenWindows.endHints()
    if (openFlag === OpenWindows.Hide) OpenWindows.hide()
    if (OpenWindows.isPopWin(OpenWindows.FRIEND_WIN_PC)) {
      window.bringBack = OpenWindows.lastPopupWindow?.wayBack() ?? null
      OpenWindows.closeWin()
    }
    OpenWindows.place(window, name)
    OpenWindows._popups.push(node)
    if (fromQueue) OpenWindows.queued = node
    try {
      window.show(args[0], args[1], args[2], args[3], args.slice(4))
    } catch (error) {
      // A window that cannot show itself must not hold those that wait behind it.
      OpenWindows.closeWin(node)
      throw error
    }
    // The window may have asked something at once, which then lies on top of it.
    const top = OpenWindows._popups.at(-1)
    if (top !== node && node.alive) window.updateBannerVisible()
    if (top) OpenWindows.updatePopup(top)
    return window
  }

  private static place(window: BaseWindow, name: string): void {
    const { node } = window
    // Tips lie above windows: that of the tapped thing would cover this one.
    window.hideTips()
    window.prefabName = name
    window.stack = OpenWindows
    node.add(RevealWhenPainted, { isTimed: window.isTimed })
    if (window.block) node.add(Blocker)
    // What lies in a window has found its place before it shows and moves anything, as above other windows.
    OpenWindows.layer!.active = true
    OpenWindows.layer!.addChild(node)
    if (window.openingSound) AudioMgr.inst.playOpening(window.openingSound)
  }

  /** Whoever tapped hears why nothing opens; what comes by itself just stays away. */
  private static miss(fromQueue: boolean, why: string = words_ch.lockUnOpen): void {
    if (fromQueue) OpenWindows.moveOn()
    else GameCore.addActionInfo(why)
  }

  /** The window asked for is the top one already. */
  private static openAgain(request: Request): void {
    const { name, args } = request
    // A decided duel stays for a moment; the next one may begin before.
    if (
      name === OpenWindows.GET_DRAWITEM ||
      name === OpenWindows.HeroSpiritDrawWin ||
      name === OpenWindows.duelCardWin
    ) {
      OpenWindows.closeWin()
      OpenWindows.open(request, false)
    } else if (name === OpenWindows.GET_ITEM) {
      OpenWindows.winQueueFlag = false
      OpenWindows._winInQueue.push(request)
    } else OpenWindows.lastPopupWindow?.showAgain(...args)
  }

  /** The node becomes the top: what is shown, what lies behind it and what can be touched follow from it. */
  static updatePopup(node: Node): void {
    const window = windowOf(node)
    const layer = OpenWindows.layer
    if (!window || !layer) return
    OpenWindows.lastPopup = node
    if (!OpenWindows._popups.includes(node)) OpenWindows._popups.push(node)
    layer.active = true
    if (!window.isFullScreen) {
      OpenWindows.showDownToFullScreen()
      const covered = OpenWindows._popups.some(open => open.active && windowOf(open)?.isFullScreen)
      if (!covered) GameCore.currentScene?.updateVisibility()
    }
    OpenWindows.dim(window)
    GameCore.currentScene?.updateBannerView()
    window.updateBannerVisible()
    if (GameCore.currentScene) {
      GameCore.currentScene.guideIsBelow = window.isOverLessons
      GameCore.currentScene.bannerRests = window.asks
    }
    OpenWindows.setBlocked(window.block)
  }

  /** Before everything that has opened over it. */
  static bringToFront({ node }: BaseWindow): void {
    if (!OpenWindows.layer || !node.alive || OpenWindows.lastPopup === node) return
    OpenWindows.layer.addChild(node)
    OpenWindows._popups = OpenWindows._popups.filter(open => open !== node)
    node.active = true
    OpenWindows.updatePopup(node)
  }

  private static dim(window: BaseWindow): void {
    const sprite = OpenWindows.bg
    const below = OpenWindows._popups.findLast(node => windowOf(node)?.black)
    if (sprite) sprite.picture = window.black || (windowOf(below)?.black ?? '')
  }

  private static showDownToFullScreen(): void {
    for (const node of [...OpenWindows._popups].reverse()) {
      node.active = true
      if (windowOf(node)?.isFullScreen) return
    }
  }

  // Closing

  /** Takes one window away at once, then opens the next queued one or shows the new top. */
  static closeWin(node: Node | null = OpenWindows.lastPopup): void {
    const top = OpenWindows._popups.at(-1)
    const bringBack = windowOf(node)?.bringBack
    if (node) {
      OpenWindows._popups = OpenWindows._popups.filter(open => open !== node)
      if (OpenWindows.layer || OpenWindows.afterClear) node.destroy()
      else OpenWindows.linger(node)
    }
    if (!OpenWindows.layer || OpenWindows.afterClear) return
    const next = OpenWindows._popups.at(-1)
    // What waits does not cover the top because a window below that closes, unless it waited for that one.
    const isCovered = top !== undefined && OpenWindows._popups.includes(top)
    if (isCovered && node !== OpenWindows.queued) OpenWindows.showTop()
    else OpenWindows.moveOn(OpenWindows._popups.some(open => windowOf(open)?.celebrates))
    if (!bringBack) return
    // Whatever lies there by now closes first.
    const over = windowOf(OpenWindows._popups.at(-1))
    if (over && (isCovered || over.node !== next)) over.bringBack ??= bringBack
    else bringBack()
  }

  private static linger(node: Node): void {
    const window = windowOf(node)
    if (window) window.isClosing = true
    ignoreTouches(node, true)
    OpenWindows.lingering.push(node)
  }

  private static sweep(): void {
    for (const node of OpenWindows.lingering.splice(0)) node.destroy()
  }

  private static moveOn(queueWaits = false): void {
    if (OpenWindows._winInQueue.length === 0) OpenWindows.winQueueFlag = true
    else if (!queueWaits) {
      OpenWindows.lastPopup = null
      OpenWindows.open(OpenWindows._winInQueue.shift()!, true)
      return
    }
    OpenWindows.showTop()
  }

  private static showTop(): void {
    const top = OpenWindows._popups.at(-1)
    if (top) {
      top.active = true
      OpenWindows.updatePopup(top)
    } else {
      OpenWindows.lastPopup = null
      OpenWindows.clearBg()
      if (OpenWindows.layer) OpenWindows.layer.active = false
      OpenWindows.backToScene()
    }
    const scene = GameCore.currentScene
    if (scene && top) windowOf(top)?.updateChat(scene)
  }

  /** The scene stays after all, and windows may have closed while it was to go. */
  static goOn(): void {
    OpenWindows.sweep()
    OpenWindows.moveOn(OpenWindows.hasPopup)
  }

  private static backToScene(): void {
    OpenWindows.setBlocked(false)
    const scene = GameCore.currentScene
    if (!scene) return
    scene.guideIsBelow = false
    scene.bannerRests = false
    scene.updateVisibility()
    scene.updateBannerView()
    scene.chatVisible = true
    scene.chatShaded = false
  }

  /** Closes everything and forgets the queue. What close handlers open meanwhile opens afterwards. */
  static clear(): void {
    if (OpenWindows.afterClear) return
    OpenWindows.clearBg()
    OpenWindows.sweep()
    OpenWindows.winQueueFlag = true
    OpenWindows.lastPopup = null
    OpenWindows._winInQueue = []
    lateWindows.forget()
    const later: (() => void)[] = []
    OpenWindows.afterClear = later
    const open = OpenWindows._popups
    OpenWindows._popups = []
    try {
      for (const node of [...open].reverse()) windowOf(node)?.handleClose(false)
    } finally {
      OpenWindows.afterClear = null
    }
    OpenWindows.lastPopup = null
    if (OpenWindows.layer) {
      OpenWindows.backToScene()
      if (open.length > 0) GameCore.currentScene?.backScene(false)
    }
    for (const request of later) request()
  }

  static hide(): void {
    for (const node of OpenWindows._popups) node.active = false
  }

  static closeTargetWin(key: WindowKey): void {
    OpenWindows.getWin(key)?.handleClose(false)
  }

  /** Closes from the top down to the lowest window of that key; answers whether there is one. */
  static closeAllToTarget(key: WindowKey, inclusive = true): boolean {
    const found = OpenWindows._popups.findIndex(node => windowOf(node)?.prefabName === key)
    if (found < 0) return false
    for (const node of OpenWindows._popups.slice(inclusive ? found : found + 1).reverse()) {
      const window = windowOf(node)
      // The player is led to what lies below, not back to what had closed for one of these.
      if (window) window.bringBack = null
      window?.handleClose(false)
    }
    return true
  }

  static clearGameOperateWin(): void {
    for (const node of [...OpenWindows._popups]) if (windowOf(node)?.isGameOperate) OpenWindows.closeWin(node)
  }

  /** The player is needed at the table. What he is just writing is not lost. */
  static closeAsides(): void {
    for (const node of [...OpenWindows._popups].reverse()) {
      const window = windowOf(node)
      const box = node.getDeep(EditBox)
      // Chinese is composed first: until the first word is chosen, the box is empty.
      if (window?.isAside && !box?.text && !box?.focused) window.handleClose(false)
    }
  }

  // Dialogs

  static showConfirm(...args: WindowArgs['confirmWin']): Node | null {
    console.log('showComfirmWin', args[0])
    return OpenWindows.dialog('confirmWin', 'prefabs/win/confirmWin', args)
  }

  /** Whoever cancels or closes the question changes nothing. */
  static ask(text: string, agreed: () => void): Node | null {
    return this.showConfirm(text, { btnName: words_ch.confirm, callback: agreed }, { btnName: words_ch.cancel })
  }

  static showPrivacy(...args: WindowArgs['privacysWin']): Node | null {
    return OpenWindows.dialog('privacysWin', 'prefabs/win/login/privacysWin', args)
  }

  private static dialog(name: string, path: string, args: unknown[]): Node | null {
    if (!OpenWindows.layer) return null
    if (OpenWindows.afterClear) {
      OpenWindows.afterClear.push(() => OpenWindows.dialog(name, path, args))
      return null
    }
    const node = createPrefabNode(path)
    const window = node?.get(BaseWindow)
    if (!node || !window) return null
    OpenWindows.endHints()
    OpenWindows.place(window, name)
    OpenWindows.updatePopup(node)
    window.show(...args)
    return node
  }

  /** A lesson lies above all windows and would keep the player from them. */
  private static endHints(): void {
    if (GameCore.isLogin && UserDataMgr.guideData.timingGuideActive) GameCore.hideGuide()
  }

  // Questions

  private static get layer(): Node | null {
    const layer = GameCore.popupLayer
    return layer?.alive ? layer : null
  }

  static get isClearing(): boolean {
    return OpenWindows.afterClear !== null
  }

  static get hasPopup(): boolean {
    return OpenWindows._popups.length > 0
  }

  static get isUrgent(): boolean {
    return OpenWindows._popups.some(node => windowOf(node)?.isUrgent)
  }

  /** The player is just answering: his tap would hit whatever comes in between. */
  static get isAsking(): boolean {
    return OpenWindows.lastPopupWindow?.asks ?? false
  }

  /** The player sees what he has drawn or reached. */
  static get isCelebrating(): boolean {
    return OpenWindows._popups.some(open => open.active && windowOf(open)?.celebrates)
  }

  static get hasOnePop(): boolean {
    return OpenWindows._popups.length === 1
  }

  static get hasOneFullPop(): boolean {
    return OpenWindows.hasOnePop && (windowOf(OpenWindows._popups[0])?.isFullScreen ?? false)
  }

  static get lastPopupWindow(): BaseWindow | null {
    return windowOf(OpenWindows.lastPopup)
  }

  static get lastPopupName(): string {
    return OpenWindows.lastPopupWindow?.prefabName ?? ''
  }

  static isPopWin(key: WindowKey): boolean {
    return OpenWindows.lastPopupName === key && !OpenWindows.lastPopupWindow?.isClosing
  }

  static isPopWinShow(key: WindowKey): boolean {
    return OpenWindows.getWin(key)?.node.active ?? false
  }

  static below({ node }: BaseWindow): BaseWindow | null {
    return windowOf(OpenWindows._popups[OpenWindows._popups.indexOf(node) - 1])
  }

  static hasDrawWin(): boolean {
    return OpenWindows.getWin(OpenWindows.GET_DRAWITEM) !== null
  }

  static getWin<W extends BaseWindow = BaseWindow>(key: WindowKey): W | null {
    const node = OpenWindows._popups.find(open => windowOf(open)?.prefabName === key)
    return windowOf(node) as W | null
  }

  static get bg(): Sprite | null {
    return OpenWindows.layer?.get(Sprite) ?? null
  }

  static clearBg(): void {
    const sprite = OpenWindows.bg
    if (sprite) sprite.picture = ''
  }

  static set bgActive(active: boolean) {
    const black = windowOf(OpenWindows.lastPopup)?.black
    const sprite = OpenWindows.bg
    if (!active) OpenWindows.clearBg()
    else if (sprite && black) sprite.picture = black
  }

  private static setBlocked(blocked: boolean): void {
    const blocker = OpenWindows.layer?.get(Blocker)
    if (blocker) blocker.enabled = blocked
  }
}

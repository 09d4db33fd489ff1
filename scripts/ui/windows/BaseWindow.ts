import type { HandlerData } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import type { AnyEvent } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import type { RunningScene } from '#core/scenes/RunningScene'
import { Awaited, Clips, Component, type Node, type Touch } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { ignoreTouches } from '#ui/controls/ignoreTouches'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** What a window asks of the manager that opened it. */
export interface WindowStack {
  readonly hasPopup: boolean
  readonly lastPopupWindow: BaseWindow | null
  /** The only open window covers everything. */
  readonly hasOneFullPop: boolean
  /** All windows are being closed; the scene is told once, at the end. */
  readonly isClearing: boolean
  below(window: BaseWindow): BaseWindow | null
  closeWin(node: Node): void
  clearBg(): void
}

/** The base of every popup window. A window's own class sets the fields and takes its arguments in `show`. */
export abstract class BaseWindow extends Component {
  /** What the window was opened by; set by the window manager. */
  prefabName = ''
  /** Set by the window manager. */
  stack: WindowStack | null = null
  /** Nothing below can be touched while this window is on top. */
  block = true
  /** The picture drawn behind the window; without one, that of the next window below stays. */
  black = ''
  isBlur = false
  isFullScreen = false
  /** Heard as it opens. Empty where the window brings sounds of its own, or comes in silence. */
  openingSound = 'ui_open'
  /** A folder under "popup/" that has to be there before `init`. */
  resPath = ''
  hideBanner = false
  /** Further counters of the currency bar. */
  banner_itemIds: number[] | null = null
  banner_itemTypes: number[] | null = null
  /** The currency bar counts what this window wants. Without that it stays with the window below. */
  updateCurrency = true
  /** Belongs to a running battle operation and goes with it. */
  isGameOperate = false
  /** The player only looks into it during a battle: it goes when he is asked something, and at the end. */
  isAside = false
  /** Has to be seen or answered in time: nothing that comes by itself may cover it. */
  isUrgent = false
  /** Asks or tells something for a few seconds: it comes as soon as it can be used. */
  isTimed = false
  /** A lesson may point into the window, and lies over it; but this one can be answered at any time. */
  isOverLessons = false
  /** Waits for an answer: what lies above the windows can be read meanwhile, not used. */
  asks = false
  /** Shows what the player has drawn or reached: gifts that come meanwhile wait until he has seen it. */
  celebrates = false
  /** Has nothing to close or to answer: the player goes on from here, also by the back key. */
  leadsOn = false
  /** The player enters the game here: nothing lies behind it, and the way back leads out. */
  isEntrance = false
  /** On its way out: whoever asks for such a window gets a new one. */
  isClosing = false
  /** Opens what had to close for this window, once this one has closed. */
  bringBack: (() => void) | null = null
  protected _showChat = false
  /** Runs once, after the window has left. */
  protected _cb: HandlerData | null = null
  private isStale = false

  get showChat(): boolean {
    return this._showChat
  }

  override onEnable(): void {
    const scene = GameCore.currentScene
    if (!scene) return
    if (this.isFullScreen) scene.updateVisibility(GameCore.WIN_LAYER)
    this.updateChat(scene)
  }

  /** The window became the top one. */
  updateBannerVisible(): void {
    const scene = GameCore.currentScene
    if (!scene) return
    scene.bannerVisible = this.hasBanner
    if (this.hasBanner) scene.updteCurrencyView(this.counting?.banner_itemIds, this.counting?.banner_itemTypes)
    this.updateChat(scene)
  }

  /** It wants another currency bar than before; whatever lies on top decides what is shown. */
  protected changeBanner(): void {
    const top = this.stack?.lastPopupWindow ?? this
    top.updateBannerVisible()
  }

  /** Whose counters the bar shows; a window that closed over this one may have shown others. */
  private get counting(): BaseWindow | null {
    return this.updateCurrency && !this.hideBanner ? this : (this.stack?.below(this)?.counting ?? null)
  }

  /** The bar would come back over the buttons of a window that has none. */
  private get hasBanner(): boolean {
    if (this.hideBanner || this.updateCurrency || this.isFullScreen) return !this.hideBanner
    return this.stack?.below(this)?.hasBanner ?? true
  }

  /** The server has not answered yet, and without that the window is not whole: the last picture stays. */
  protected set awaitsAnswer(isLate: boolean) {
    const answer = this.node.get(Awaited) ?? this.node.add(Awaited)
    answer.isLate = isLate
  }

  /** The player has gone on to something else: what comes late for this window must not lead him away from there. */
  protected get isCovered(): boolean {
    const top = this.stack?.lastPopupWindow
    return !!top && top !== this
  }

  updateChat(scene: RunningScene): void {
    scene.chatVisible = this.showChat
    scene.chatShaded = this.block && !this.isFullScreen
  }

  /** Takes the opener's arguments: four one by one, further ones as a list. */
  show(..._args: unknown[]): void {
    if (this.leadsOn) this.passOverHaste()
    if (!this.resPath) this.init()
    else {
      GameCore.res.loadDir(`popup/${this.resPath}`, () => {
        if (this.alive) this.init()
      })
    }
  }

  /** It is asked for while it lies on top: whoever can show several things turns to the wanted one. */
  showAgain(..._args: unknown[]): void {}

  init(): void {}

  /** Another window takes its place: what opens it again as it was. */
  wayBack(): (() => void) | null {
    return null
  }

  /** A tap that was meant for what lay here before does nothing in this window. */
  protected passOverHaste(seconds = doubleTapSeconds): void {
    const { node } = this
    const release = () => ignoreTouches(node, this.isClosing)
    ignoreTouches(node, true)
    this.after(seconds, release)
    // The game's own clock falls behind on a slow device, and the player would tap in vain.
    setTimeout(release, seconds * 1000)
  }

  /** The window keeps showing what the stores hold: `redraw` follows any of these events, and a lost line. */
  protected redrawOn(...events: AnyEvent[]): void {
    for (const event of [...events, GameCore.NOTIFY_RECONNECTINFO]) GameCore.on(event, this.redrawSoon, this)
  }

  /** Derives everything that is shown from the stores. Nothing else may be needed to be up to date. */
  protected redraw(): void {}

  /** Once a frame, however much the server told at once. */
  protected redrawSoon(): void {
    if (this.isStale) return
    this.isStale = true
    this.nextFrame(() => {
      this.isStale = false
      this.redraw()
    })
  }

  getExitTime(): number {
    const clips = this.node.get(Clips)
    const exit = clips?.named('exit')
    return clips && exit ? clips.seconds(exit) : 0
  }

  /** The close of buttons: plays the exit clip first; a touch also makes a sound. */
  onClose(touch?: Touch): void {
    const clips = this.alive ? this.node.get(Clips) : null
    const exit = clips?.named('exit')
    if (clips && exit) {
      // A second tap would answer once more.
      ignoreTouches(this.node, true)
      this.isClosing = true
      clips.play(exit)
      // Late data may make it play something else; it leaves all the same.
      this.after(clips.seconds(exit), () => this.handleClose())
    } else this.handleClose()
    if (!touch) return
    if (this.isFullScreen) AudioMgr.inst.playUIEffect('ui_close')
    else AudioMgr.inst.playClick()
  }

  /** Where a touch on the ground leads, or on the only button. */
  goOn(): void {
    this.onClose()
  }

  /** The close of code. */
  handleClose(_byUser = true): void {
    if (!this.alive) return
    const scene = GameCore.currentScene
    if (this.stack?.hasOneFullPop) {
      // The scene behind it needs one frame to be drawn again. The window may be hidden by then, so the clock is the loop's.
      this.isClosing = true
      this.nextFrame(() => {
        // Somebody else may have closed it by then.
        if (this.alive) this.destoryNode()
        if (!this.stack?.hasPopup) scene?.backScene(true)
      })
      return
    }
    this.destoryNode()
    if (!this.stack?.hasPopup && !this.stack?.isClearing) scene?.backScene(false)
  }

  protected destoryNode(): void {
    const callback = this._cb
    this._cb = null
    if (this.stack) this.stack.closeWin(this.node)
    else this.node.destroy()
    callback?.run()
  }

  override onDestroy(): void {
    if (this.resPath) GameCore.res.release(`popup/${this.resPath}`)
    this.banner_itemIds = null
    this._cb = null
  }

  hideTips(): void {
    TipsMgr.hideTip()
  }

  clearBg(): void {
    this.stack?.clearBg()
  }

  hideTitle(): void {
    this.setTitle(false)
  }

  showTitle(): void {
    this.setTitle(true)
  }

  private setTitle(shown: boolean): void {
    const title = this.node.child('title')
    if (title) title.active = shown
  }
}

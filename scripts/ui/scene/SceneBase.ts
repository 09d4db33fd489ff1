import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { ShowItemData } from '#core/player/ShowItemData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { RunningScene } from '#core/scenes/RunningScene'
import {
  app,
  Blocker,
  type Camera,
  Clips,
  Component,
  type Node,
  Opacity,
  Skeleton,
  scenes,
  type Touch,
  WebView,
} from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { restTapped } from '#ui/controls/buttons/restUntilAnswered'
import { signPicture } from '#ui/controls/buttons/waitingSign.layout'
import { ignoreTouches } from '#ui/controls/ignoreTouches'
import { GuideView } from '#ui/guide/GuideView'
import { reserve } from '#ui/look/look'
import { MarqueeInfoCtrl } from '#ui/marquee/MarqueeInfoCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { whenBackAtDraws } from '#ui/queues/whenBackAtDraws'
import { showWaiting, whenFree } from '#ui/queues/whenFree'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { CurrencyView } from '#ui/tiles/money/CurrencyView'
import { TipsMgr } from '#ui/tips/TipsMgr'
import type { WindowArgs } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameActionInfo } from './GameActionInfo'
import { LoadingView } from './LoadingView'
import silenceSign from './silenceSign.layout'

/** It comes with the battle; scenes reach it by its registered name. */
interface GuidePromptOverlay extends Component {
  show(prompt: unknown): void
  hide(prompt?: unknown): void
}

/** Painted only when they are wanted, signs of waiting, plates of prompts and the lessons' hand would come too late. */
const seenAtOnce = [signPicture, 'kit/tip', 'guide/hand', 'guide/frame']
const touchEffect = 'UI/click_spine/click'
/** How much is left of the light of what lies in a window's shade. */
const shadedAlpha = 110
const exit = { btnName: words_ch.confirm, callback: () => GameCore.nativeAPI.exit() }
const restart = { btnName: words_ch.confirm, callback: () => GameCore.nativeAPI.restart?.() }

/**
 * The root of every scene, on its node "Canvas". It binds the layers that windows, tips and prompt lines live on, and
 * its end closes everything that was opened on them.
 */
export class SceneBase extends Component implements RunningScene {
  /** What the camera shows while no full-screen window covers the scene. */
  protected _defaultVisibility = 1108869120
  protected _bgMusicName: string[] = []
  protected _bgUrl = 'popup/bg_lobby'
  protected _bgImg: RuntimeImg | null = null
  protected _actionInfo: GameActionInfo | null = null
  private _banner: Node | null = null
  private _guide: GuideView | null = null
  private _social: Node | null = null
  private _guidePrompt: GuidePromptOverlay | null = null
  private _marquee: MarqueeInfoCtrl | null = null
  private _loadingView: LoadingView | null = null
  private silence: Node | null = null
  private _clickFB: Skeleton | null = null
  private webNode: Node | null = null
  private webOrderId = ''
  /** Questions by their text. */
  private readonly questions = new Map<string, Node | null>()

  get bg_url(): string {
    return this._bgUrl
  }

  /** A scene that was overtaken by a later request stays dead. */
  get isTargetScene(): boolean {
    return scenes.name === GameCore.currentSceneName
  }

  get camera(): Camera {
    return scenes.camera
  }

  get visibility(): number {
    return this.camera.mask
  }

  // What scenes make of it

  /** A full-screen window now hides the scene. */
  stopAnimtion(): void {}
  /** The last window closed; `fromFullScreen` when it covered everything. */
  backScene(_fromFullScreen = true): void {}
  takeBack(): boolean {
    return false
  }
  playAnimationComplete(): void {}

  /** The next scene takes its time. Windows and other signs of waiting say enough. */
  showComing(): void {
    if (!WinMgr.hasPopup && !this.isLoading) this.showLoading(false, false, '', true)
  }

  /** The scene that was to follow did not load. */
  stay(): void {
    WinMgr.goOn()
  }

  override onLoad(): void {
    if (!this.isTargetScene) return
    console.log('scenebase onload')
    GameCore.currentScene = this
    this.camera.mask = this._defaultVisibility
    GameCore.on(GameCore.GET_ITEM, this.onGetItem, this)
    GameCore.on(GameCore.GET_DRAWCARD, this.onGetdDrawItem, this)
    GameCore.on(GameCore.GET_DRAWCARDSPIRIT, this.onGetSpiritDrawItem, this)
    GameCore.on(GameCore.GET_DRAW_GOLD, this.onGetGoldDrawItem, this)
    GameCore.on(GameCore.UPDATEMARQUEE, this.onUpdateMarquee, this)
    this.bindLayers()
    this.node.addChild(reserve(...seenAtOnce).node)
    if (this._bgUrl) this._bgImg?.load(this._bgUrl, false)
    this.node.on('capture:touch-end', this.onClickFeedback, this)
    this.node.on('touch-end', this.onClickCanvas, this)
    app.on('clicked', () => AudioMgr.inst.answerTap(), this)
    WebSocketMgr.instance.on('asked', restTapped, this)
    WebSocketMgr.instance.on('silence', this.showSilence, this)
    this.showSilence()
  }

  private bindLayers(): void {
    const popup = this.node.child('popup')
    GameCore.popupLayer = popup
    const blocker = popup?.get(Blocker)
    if (blocker) blocker.enabled = false
    const tip = this.node.child('tip')
    if (tip) TipsMgr.init(tip)
    const lines = this.node.child('actionInfo')
    if (lines) {
      this._actionInfo = new GameActionInfo(lines)
      GameCore.actionInfo = this._actionInfo
      this._actionInfo.init()
    }
    this._banner = this.node.child('banner')
    this._guide = this.node.child('guide')?.get(GuideView) ?? null
    this._social = this.node.child('social')
    this._bgImg = this.node.child('bg')?.get(RuntimeImg) ?? null
    this._guidePrompt = (this.node.child('guidePrompt')?.getNamed('GuidePromptView') ??
      null) as GuidePromptOverlay | null
    this._marquee = this.node.child('marqueeinfo')?.get(MarqueeInfoCtrl) ?? null
  }

  override start(): void {
    if (!this.isTargetScene) return
    WebSocketMgr.instance.isCaching = false
    GameCore.arrive()
    this.playBgm()
    this.playAnimation()
    console.log('scenebase start')
    GameCore.on(GameCore.APP_EXIT, this.onExitConfirm, this)
  }

  playBgm(): void {
    const names = this._bgMusicName
    const { musicOn, musicVolume } = UserDataMgr.settingData
    if (names.length > 0) {
      const name = names[Math.floor(Math.random() * names.length)]
      AudioMgr.inst.play(`resruntime/music/${name}`, musicVolume)
    } else if (!musicOn) AudioMgr.inst.stop()
  }

  override update(): void {
    showWaiting()
  }

  private playAnimation(): void {
    const clips = this.node.get(Clips)
    if (clips?.first && clips.playing !== clips.first) {
      clips.play(clips.first, { done: () => this.playAnimationComplete() })
    }
  }

  override onDestroy(): void {
    TipsMgr.clear()
    AudioMgr.inst.clear()
    WinMgr.clear()
    this._actionInfo?.clear()
    this._marquee?.clear()
    GameCore.clearAllCachedTexture()
    GameCore.clearCardPool()
    HeroItemComp.clearPool()
    // Hidden, it is no child of the scene.
    this._loadingView?.node.destroy()
    if (GameCore.currentScene === this) GameCore.currentScene = null
    if (GameCore.actionInfo === this._actionInfo) GameCore.actionInfo = null
    console.log('scenebase destroyed')
  }

  // Rewards and notices

  private onGetItem(data: ShowItemData, queued = false): void {
    whenFree(() => WinMgr.showGetItemWin(data, queued))
  }

  private onGetdDrawItem(notice: cmsg.CNotifyGetItems): void {
    whenBackAtDraws(() => WinMgr.showWinInQueue(WinMgr.GET_DRAWITEM, WinMgr.None, notice))
  }

  private onGetSpiritDrawItem(notice: cmsg.CNotifyGetItems): void {
    whenBackAtDraws(() => WinMgr.showWinInQueue(WinMgr.HeroSpiritDrawWin, WinMgr.None, notice))
  }

  private onGetGoldDrawItem(notice: cmsg.CNotifyGetItems): void {
    whenBackAtDraws(() => WinMgr.showWinInQueue(WinMgr.GET_GOLD_ITEM_DRAWITEM, WinMgr.None, notice))
  }

  private onUpdateMarquee(notice: cmsg.CNotifyChatMessage): void {
    this._marquee?.addInfo(notice)
  }

  // Touches

  protected onClickFeedback(touch: Touch): void {
    if (!this._clickFB) {
      this._clickFB = createPrefabNode('prefabs/common/touchEffect')?.need(Skeleton) ?? null
      if (!this._clickFB) return
      this.node.addChild(this._clickFB.node)
    }
    const place = this.node.toLocal(touch.x, touch.y)
    this._clickFB.node.x = place.x
    this._clickFB.node.y = place.y
    this._clickFB.path = touchEffect
    this._clickFB.play('animation')
  }

  private onClickCanvas(touch: Touch): void {
    if (touch.stoppedNow) return
    TipsMgr.hideTip()
    GameCore.emit(GameCore.CANVANS_CLICK)
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
  }

  // Camera, banner, chat button

  updateVisibility(mask = 0): void {
    const wanted = mask || this._defaultVisibility
    if (wanted === this.camera.mask) return
    if (wanted === GameCore.WIN_LAYER) this.stopAnimtion()
    this.camera.mask = wanted
  }

  set bannerVisible(visible: boolean) {
    if (this._banner) this._banner.active = visible
  }

  /** It lies over a question, which shades all else and has to be answered first. So do the links of passing lines. */
  set bannerRests(rests: boolean) {
    const banner = this._banner
    const light = banner?.get(Opacity) ?? banner?.add(Opacity)
    if (light) light.value = rests ? shadedAlpha : 255
    for (const above of [banner, this._marquee?.node]) if (above) ignoreTouches(above, rests)
  }

  set chatVisible(visible: boolean) {
    if (this._social) this._social.active = visible
  }

  /** It lies over the windows, and so over the shade that one of them puts on everything else. */
  set chatShaded(isShaded: boolean) {
    const light = this._social?.get(Opacity)
    if (light) light.value = isShaded ? shadedAlpha : 255
  }

  updteCurrencyView(itemIds: number[] | null = null, bannerTypes: number[] | null = null): void {
    this._banner?.child('currencyview')?.need(CurrencyView).updateCurrencyItem(itemIds, bannerTypes)
  }

  /** The currency bar makes room for the system buttons, or for a window's title. */
  updateBannerView(): void {
    const currency = this._banner?.child('currencyview')
    if (!this._banner || !currency) return
    const system = this._banner.child('sysnode')
    if (WinMgr.hasPopup) {
      if (!WinMgr.lastPopupWindow?.updateCurrency) return
      currency.x = 300
      if (system) system.active = false
      return
    }
    this._banner.active = true
    if (system) system.active = true
    currency.x = system ? 64 : 280
    this.updteCurrencyView()
  }

  // Overlays

  set guideIsBelow(isBelow: boolean) {
    const [guide, popup, tip] = ['guide', 'popup', 'tip'].map(name => this.node.child(name))
    if (!guide || !popup || !tip || guide.index < popup.index === isBelow) return
    guide.index = isBelow ? popup.index : tip.index - 1
  }

  showGuide(step: number, target?: Node): void {
    this._guide?.show(step, target)
  }

  hideGuide(): void {
    this._guide?.hide()
  }

  get isTeaching(): boolean {
    return this._guide?.isForcing ?? false
  }

  showGuidePrompt(prompt: unknown): void {
    this._guidePrompt?.show(prompt)
  }

  hideGuidePrompt(prompt?: unknown): void {
    this._guidePrompt?.hide(prompt)
  }

  showLoading(reconnecting = false, backToLobby = false, text = '', justClose = false): void {
    this._loadingView ??= createPrefabNode('prefabs/common/loadingView')?.need(LoadingView) ?? null
    if (!this._loadingView) return
    this.node.addChild(this._loadingView.node)
    this._loadingView.show(reconnecting, backToLobby, text, justClose)
  }

  hideLoading(): void {
    this._loadingView?.hide()
  }

  /** It keeps no touch away: the player may go on with whatever needs no answer. */
  private showSilence(): void {
    this.silence?.destroy()
    this.silence = WebSocketMgr.instance.isSilent ? this.node.addChild(silenceSign()) : null
  }

  get isLoading(): boolean {
    return !!this._loadingView?.node.parent
  }

  // Questions

  /** Once, however often its cause comes. */
  private ask(...[text, ...buttons]: WindowArgs['confirmWin']): void {
    if (!this.questions.get(text)?.alive) this.questions.set(text, WinMgr.showConfirm(text, ...buttons))
  }

  protected onExitConfirm(): void {
    this.ask(words_ch.app_exit_confirm, exit, { btnName: words_ch.cancel })
  }

  restartConfirm(text: string): void {
    this.ask(text, restart, { btnName: words_ch.cancel })
  }

  /** An older client cannot go on: there is no way past this one. */
  updateConfirm(): void {
    this.ask(words_ch.restartForUpdateConfirm, restart, null, false)
  }

  platformExitConfirm(): void {
    this.ask(words_ch.platform_exit_desc, exit)
  }

  // Pages over the scene

  openWeb(url: string, orderId = ''): void {
    if (!this.webNode) {
      this.webNode = createPrefabNode('prefabs/common/webView')
      if (!this.webNode) return
      this.node.addChild(this.webNode)
      this.webNode.on('touch-end', this.onWebviewTouch, this)
      this.webNode.on('back', this.onWebviewTouch, this)
    }
    if (orderId) this.webOrderId = orderId
    this.webNode.active = true
    this.webNode.getDeep(WebView)!.url = url
  }

  closeWeb(orderId = ''): void {
    if (this.webNode?.active && this.webOrderId === orderId) this.onWebviewTouch()
  }

  private onWebviewTouch(): void {
    if (!this.webNode) return
    this.webOrderId = ''
    this.webNode.active = false
    this.webNode.getDeep(WebView)!.url = ''
  }
}

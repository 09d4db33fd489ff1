/*
 * Runs the launch scene from the choice of the channel to the preload. `start` reads the channel
 * from the host, registers the channel's callbacks and goes on to `startHot` at once if no consent
 * is due. Otherwise the consent stays open until `clickArgee` takes the same way or `clickExit`
 * leaves. `startHot` queues the update before the preload.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ChannelType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Node, WebView } from '#engine'
import type { PrivacyRichText } from '#ui/controls/labels/PrivacyRichText'
import { AsyncQueue } from '#ui/queues/AsyncQueue'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ConfirmHotWin } from './ConfirmHotWin'
import type { HotUpdateView } from './HotUpdateView'
import { InitRes } from './InitRes'
import './initNative'

/** The launch scene: channel, consent, update, preload. */
export class Main extends Component {
  hotUpdateView!: HotUpdateView
  privacvyNode!: Node
  privacyText!: PrivacyRichText
  confirmWin!: ConfirmHotWin
  bg!: RuntimeImg
  /** Shows the pages that the consent links to. */
  webView!: Node

  override onLoad(): void {
    this.bg.load('popup/bg_lobby')
  }

  override start(): void {
    GameCore.on(GameCore.APP_EXIT, this.onExitConfirm, this)
    const host = GameCore.nativeAPI
    // A host without this method counts as official; an answer of 0 leaves `GameCore.platform` as
    // it was.
    const channel = host.getChannelType?.() ?? ChannelType.official
    if (channel) GameCore.platform = channel
    if (GameCore.isOfficialMobile) GameCore.offcialLoginMark = host.getOfficialLoginMark?.() ?? 0
    console.log('platform:', channel)
    // Needs the platform set above, since it picks the callbacks to register by it.
    GameCore.initNative()
    if (this.updatePrivacy()) this.startHot()
    this.node.on('capture:touch-end', this.onTouch, this)
  }

  /** Whether the launch may go on at once. */
  private updatePrivacy(): boolean {
    this.privacvyNode.active = false
    if (!GameCore.needPrivacy) return true
    // 0 means that no consent is stored; `clickArgee` stores the platform here.
    if (LocalDataMgr.getStorageValue(LocalDataMgr.argeePrivacy) !== 0) return true
    this.privacyText.setWebNode(this.webView)
    this.privacvyNode.active = true
    return false
  }

  clickArgee(): void {
    if (GameCore.needPrivacy) {
      // If the host refuses or lacks `agreeUser`, nothing is stored and the consent stays open.
      if (!GameCore.nativeAPI.agreeUser?.()) return
      LocalDataMgr.setStrogeValueByKey(LocalDataMgr.argeePrivacy, GameCore.platform)
    }
    this.privacvyNode.active = false
    this.startHot()
  }

  clickExit(): void {
    GameCore.nativeAPI.exit()
  }

  private startHot(): void {
    const view = this.hotUpdateView
    const launch = new AsyncQueue()
    // `next` is the view's `done`: the preload waits for it, and after a successful update it is
    // not called.
    launch.push(next => view.init(next))
    // The login scene takes this one's place.
    launch.push(() => new InitRes(view).start())
    launch.play()
  }

  /**
   * Has a dialog of its own, so cancelling leaves a question in the view's `tipsDialog` with its
   * callback intact.
   */
  private onExitConfirm(): void {
    const exit = { btnName: words_ch.confirm, callback: () => GameCore.nativeAPI.exit() }
    this.confirmWin.show(words_ch.app_exit_confirm, exit, { btnName: words_ch.cancel })
  }

  /** Any touch closes an open page; the touch on its own link then opens it again. */
  private onTouch(): void {
    this.webView.active = false
    this.webView.getDeep(WebView)!.url = ''
  }
}

import { words_ch } from '#common/texts/words_ch'
import { GameEvents } from '#core/events/GameEvents'
import { newBuild } from '#core/server/newBuild'
import { assets, loop, type Node, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { ActionInfo, PromptLines, RunningScene } from './RunningScene'

/** A scene that comes sooner needs no sign that it is on its way. */
const secondsUntilSign = 1

/** Of `GameCore`: the scene manager, which brings one scene after the other, and speaks to the one that runs. */
export abstract class SceneControl extends GameEvents {
  static currentSceneName = ''
  static targetSceneName = ''
  static isLoadingScene = false
  /** The layer of windows; null while scenes change, so that no window opens between them. */
  static popupLayer: Node | null = null
  static actionInfo: PromptLines | null = null
  static lastGameActionInfo: ActionInfo[] = []
  /** Told between two scenes. */
  protected static readonly arrivals: string[] = []
  static readonly WIN_LAYER = 1 << 19
  /** Set by the scene's own component while its scene runs. */
  static currentScene: RunningScene | null = null
  /** Nobody enters the lobby before. */
  static isLogin = false

  /** While a scene preloads, only the last request made meanwhile is honoured, after that preload. */
  static loadScene(name: string): void {
    if (this.isLoadingScene) {
      this.targetSceneName = name
      return
    }
    const { popupLayer, actionInfo } = this
    this.popupLayer = null
    this.actionInfo = null
    this.currentSceneName = name
    if (scenes.name === name) {
      scenes.run(name)
      return
    }
    this.isLoadingScene = true
    const sign = loop.after(secondsUntilSign, () => this.currentScene?.showComing())
    scenes.preload(name, ok => {
      sign.stop()
      this.isLoadingScene = false
      const next = this.targetSceneName
      this.targetSceneName = ''
      if (!ok) Object.assign(this, { popupLayer, actionInfo, currentSceneName: scenes.name })
      if (next) this.loadScene(next)
      else if (ok) scenes.run(name)
      else this.missScene(name)
    })
  }

  /** The scene did not load, or the game has none of that name: the lobby is always there. */
  private static missScene(name: string): void {
    const socket = WebSocketMgr.instance
    const isOnItsWay = assets.awaits(`scenes/${name}`)
    this.currentScene?.stay()
    this.hideLoading()
    if (isOnItsWay && this.offerUpdate()) return
    // A battle that waits for its scene must not go on without the player: who reconnects is led there again.
    if (isOnItsWay && socket.isCaching) socket.Close(true)
    socket.isCaching = false
    // A lobby that came up while the other scene was wanted never began.
    const isDead = this.currentScene === null
    this.tellOnArrival(isOnItsWay ? words_ch.socket_error : words_ch.lockUnOpen)
    if (this.isLogin && (isDead || !this.currentSceneIsLobby)) this.gotoLobby()
  }

  /** What is missing comes with a newer version, which takes the player back to where he is. Answers whether there is one. */
  static offerUpdate(): boolean {
    if (!newBuild.waits || !this.currentScene) return false
    this.currentScene.updateConfirm()
    return true
  }

  static gotoLobby(): void {
    this.loadScene('lobbyscene')
  }

  static gotoAdventure(): void {
    this.loadScene('adventurescene')
  }

  static gotoWorkShop(): void {
    this.loadScene('workshopscene')
  }

  static get currentSceneIsLobby(): boolean {
    return scenes.name === 'lobbyscene'
  }

  static get currentSceneIsPopup(): boolean {
    return this.currentScene?.visibility === this.WIN_LAYER
  }

  static showLoading(reconnecting = false, backToLobby = false, text = '', justClose = true): void {
    this.currentScene?.showLoading(reconnecting, backToLobby, text, justClose)
  }

  static hideLoading(): void {
    this.currentScene?.hideLoading()
  }

  static showGuide(step: number, node?: Node): void {
    this.currentScene?.showGuide(step, node)
  }

  static hideGuide(): void {
    this.currentScene?.hideGuide()
  }

  static playBgm(): void {
    this.currentScene?.playBgm()
  }

  static restartConfirm(): void {
    this.currentScene?.restartConfirm(words_ch.restartConfirm_Hero)
  }

  // Prompt lines

  /** Between two scenes there is nobody to read it. */
  static addActionInfo(text: string): void {
    this.actionInfo?.addInfo(text)
  }

  /** Why the player is led elsewhere, or news that nobody repeats: between two scenes it waits. */
  static tellOnArrival(text: string): void {
    // Whoever says why may send him away only then.
    loop.nextFrame(() => {
      if (this.actionInfo && scenes.isSeen()) this.addActionInfo(text)
      else this.arrivals.push(text)
    })
  }

  /** The scene stands, and has done away with what the last one left. Nobody reads it before the screen shows it. */
  static arrive(): void {
    if (!scenes.isSeen()) loop.nextFrame(() => this.arrive())
    else if (this.actionInfo) for (const text of this.arrivals.splice(0)) this.addActionInfo(text)
  }

  static clearActionInfo(): void {
    this.actionInfo?.clearAllBubble()
  }
}

import type { Node } from '#engine'

/** What is shown, and how far its line has come; lines in the middle of a move continue in the next scene. */
export interface ActionInfo {
  content: string
  frame: number
  type: number
}

/** Toasts: where the running scene says in a few words what happens. */
export interface PromptLines {
  readonly node: Node
  addInfo(text: string): void
  clearAllBubble(): void
  /** The scene ends. */
  clear(): void
}

/** What the core and the windows ask of the scene that runs. */
export interface RunningScene {
  readonly alive: boolean
  /** Layers that its camera shows. */
  readonly visibility: number
  updateVisibility(mask?: number): void
  /** The last window closed. */
  backScene(fromFullScreen?: boolean): void
  /** The way back takes back what the player has chosen first: answers whether there was anything. */
  takeBack(): boolean

  /** Another scene was asked for, and comes late or not at all. */
  showComing(): void
  stay(): void
  showLoading(reconnecting?: boolean, backToLobby?: boolean, text?: string, justClose?: boolean): void
  hideLoading(): void
  /** The sign of waiting covers everything. */
  readonly isLoading: boolean
  playBgm(): void

  // What lies above the windows
  set bannerVisible(visible: boolean)
  set bannerRests(rests: boolean)
  set chatVisible(visible: boolean)
  set chatShaded(shaded: boolean)
  updteCurrencyView(itemIds?: number[] | null, bannerTypes?: number[] | null): void
  updateBannerView(): void
  /** A question that comes amid a lesson lies over it. */
  set guideIsBelow(isBelow: boolean)
  showGuide(step: number, target?: Node): void
  hideGuide(): void
  /** A lesson waits for a tap, and lets the player do nothing else. */
  readonly isTeaching: boolean
  showGuidePrompt(prompt: unknown): void
  /** Only this one, or whatever is explained. */
  hideGuidePrompt(prompt?: unknown): void

  // Questions of the host and the launch
  restartConfirm(text: string): void
  updateConfirm(): void
  platformExitConfirm(): void
  openWeb(url: string, orderId?: string): void
  closeWeb(orderId?: string): void
}

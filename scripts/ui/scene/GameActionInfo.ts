import { ActionInfoSource } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { ActionInfo, PromptLines } from '#core/scenes/RunningScene'
import type { Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { LabelInfo, lowestHeight } from './LabelInfo'

const firstY = 138
const fadeFrames = 30
const countdownMs = 3000

/** The prompt lines of one scene. The oldest leaves three seconds after the last change. */
export class GameActionInfo implements PromptLines {
  private _labelPool: LabelInfo[] = []
  private _labelInfos: LabelInfo[] = []
  /** Of every line since the last clearing, so that an unfinished one can go on in the next scene. */
  private _gameActionInfo: ActionInfo[] = []
  private _lastPromptContent = ''
  private readonly _maxLabelCount = 2
  private isInit = false
  private _timeoutId: ReturnType<typeof setTimeout> | undefined

  constructor(readonly node: Node) {}

  /** Shows again what the previous scene could not finish. */
  init(): void {
    if (this.isInit) return
    this.isInit = true
    for (const { content, type, frame } of GameCore.lastGameActionInfo.splice(0)) this.addInfo(content, type, frame)
  }

  addInfo(text: string | number, type = ActionInfoSource.CLIENT, frame = 0): void {
    const content = String(text)
    if (!this.node.alive) console.error('没有存在parent')
    if (this.filterInfo() || content === this._lastPromptContent) return
    const line = this.borrow()
    if (!line) return
    if (this.node.width > 0) line.node.width = this.node.width
    this._lastPromptContent = content
    line.string = content
    this.node.addChild(line.node)
    line.placeAt(firstY - this._labelInfos.length * line.node.height)
    const record = { content, frame, type }
    line.fadeIn(0, fadeFrames, record)
    this._gameActionInfo.push(record)
    this._labelInfos.push(line)
    this.checkInfoBubble()
  }

  clearAllBubble(): void {
    for (const line of this._labelInfos.splice(0)) this.giveBack(line)
    this._gameActionInfo = []
    // What is no longer read may be said again.
    this._lastPromptContent = ''
    clearTimeout(this._timeoutId)
  }

  /** The scene ends. */
  clear(): void {
    GameCore.lastGameActionInfo.unshift(...this._gameActionInfo.filter(record => record.frame < fadeFrames))
    for (const line of this._labelPool) line.node.destroy()
    clearTimeout(this._timeoutId)
    this._labelPool = []
    this._labelInfos = []
    this._gameActionInfo = []
    this._lastPromptContent = ''
    this.isInit = false
  }

  /** In a battle, windows that are read must not be written over. */
  private filterInfo(): boolean {
    const read = [WinMgr.CARDINFO, WinMgr.BattlingInfoWin, 'prefabs/win/battle/fallenWin'] as const
    return GameCore.isInGame && read.some(window => WinMgr.isPopWin(window))
  }

  private checkInfoBubble(): void {
    if (this._labelInfos.length > this._maxLabelCount) {
      this.removeTop()
      return
    }
    if (this._labelInfos.length === 0) {
      this._lastPromptContent = ''
      // A line that others pushed out is old by now, too.
      this._gameActionInfo = []
      return
    }
    clearTimeout(this._timeoutId)
    this.layout()
    this._timeoutId = setTimeout(() => this.prepareLayout(), countdownMs)
  }

  /** Everything glides to its place, and the oldest line fades away. */
  private prepareLayout(): void {
    this.layout()
    this._labelInfos[0]?.fadeOut(() => this.removeTop())
  }

  private layout(): void {
    let top = firstY + lowestHeight / 2 + (this._labelInfos[0]?.node.height ?? 0)
    for (const line of this._labelInfos) {
      const { height } = line.node
      line.initMove(top - height / 2)
      top -= height
    }
  }

  private removeTop(): void {
    const oldest = this._labelInfos.shift()
    if (oldest) this.giveBack(oldest)
    this.checkInfoBubble()
  }

  private borrow(): LabelInfo | null {
    return this._labelPool.shift() ?? createPrefabNode('prefabs/game/labelInfo')?.need(LabelInfo) ?? null
  }

  private giveBack(line: LabelInfo): void {
    line.clear()
    line.node.detach()
    this._labelPool.push(line)
  }
}

import { ActionInfoSource } from '#common/enums'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { type ActionInfo, LabelInfo } from './LabelInfo'

const firstY = 138
const fadeFrames = 30
const countdown = 3000

/** The prompt lines of one scene. The oldest leaves three seconds after the last change. */
export class GameActionInfo {
  private pool: LabelInfo[] = []
  private shown: LabelInfo[] = []
  /** Of every line since the last clearing, so that an unfinished one can go on in the next scene. */
  private records: ActionInfo[] = []
  private lastContent = ''
  private isInit = false
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    readonly node: Node,
    private readonly maxLines = 2,
  ) {}

  /** Shows again what the previous scene could not finish. */
  init(): void {
    if (this.isInit) return
    this.isInit = true
    for (const { content, type, frame } of GameCore.lastGameActionInfo.splice(0)) this.addInfo(content, type, frame)
  }

  addInfo(text: string | number, type = ActionInfoSource.CLIENT, frame = 0): void {
    const content = String(text)
    if (this.isCovered() || content === this.lastContent) return
    const line = this.borrow()
    if (!line) return
    this.lastContent = content
    line.string = content
    this.node.addChild(line.node)
    line.placeAt(firstY - this.shown.length * line.node.height)
    const record = { content, frame, type }
    line.fadeIn(0, fadeFrames, record)
    this.records.push(record)
    this.shown.push(line)
    this.check()
  }

  clearAllBubble(): void {
    for (const line of this.shown.splice(0)) this.giveBack(line)
    this.records = []
    clearTimeout(this.timer)
  }

  /** The scene ends. */
  clear(): void {
    GameCore.lastGameActionInfo.unshift(...this.records.filter(record => record.frame < fadeFrames))
    for (const line of this.pool) line.node.destroy()
    clearTimeout(this.timer)
    this.pool = []
    this.shown = []
    this.records = []
    this.lastContent = ''
    this.isInit = false
  }

  /** In a battle, windows that are read must not be written over. */
  private isCovered(): boolean {
    return GameCore.isInGame && (WinMgr.isPopWin(WinMgr.CARDINFO) || WinMgr.isPopWin(WinMgr.BattlingInfoWin))
  }

  private check(): void {
    if (this.shown.length > this.maxLines) {
      this.removeTop()
      return
    }
    if (this.shown.length === 0) {
      this.lastContent = ''
      return
    }
    clearTimeout(this.timer)
    this.layout()
    this.timer = setTimeout(() => {
      this.layout()
      this.shown[0]?.fadeOut(() => this.removeTop())
    }, countdown)
  }

  private layout(): void {
    this.shown.forEach((line, i) => {
      line.initMove(firstY - (i - 1) * line.node.height)
    })
  }

  private removeTop(): void {
    const oldest = this.shown.shift()
    if (oldest) this.giveBack(oldest)
    this.check()
  }

  private borrow(): LabelInfo | null {
    return this.pool.shift() ?? createPrefabNode('prefabs/game/labelInfo')?.need(LabelInfo) ?? null
  }

  private giveBack(line: LabelInfo): void {
    line.clear()
    line.node.detach()
    this.pool.push(line)
  }
}

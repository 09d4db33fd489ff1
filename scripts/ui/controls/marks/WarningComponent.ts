import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, node, Sprite } from '#engine'

/** Dots that stand for others as well, and come and go with them. */
const parts: Partial<Record<WarningEvent, readonly WarningEvent[]>> = {
  [WarningEvent.pbpass]: [WarningEvent.pbPassWeek, WarningEvent.pbPassSeason],
  [WarningEvent.dailyCards]: [WarningEvent.actWeekCard, WarningEvent.actMonthCard],
  [WarningEvent.ladderTotal]: [WarningEvent.ladderTask, WarningEvent.ladderReward],
}

const oldScale = 0.6

/** The red dot of a button. The player's data decide when it shows. */
export class WarningComponent extends Component {
  warningType = WarningEvent.None
  /** Narrows the question: a ladder, a VIP level, a player. */
  param = 0
  /** Dots that lie hidden behind this button: it has one as long as any of them is due. */
  hidden: readonly WarningComponent[] = []
  offsetx = 0
  offsety = 0
  private dot: Sprite | null = null
  private muted = false
  private waits = false
  /** It has called since an earlier day, and leaves the first look to what is new. */
  private old = false

  /** What is locked calls nobody. */
  set isMuted(muted: boolean) {
    this.muted = muted
    if (this.dot) this.updateView()
  }

  /** Others come first. */
  set isWaiting(waits: boolean) {
    if (waits === this.waits) return
    this.waits = waits
    if (this.dot) this.updateView()
  }

  set isOld(old: boolean) {
    if (old === this.old) return
    this.old = old
    if (this.dot) this.updateView()
  }

  override start(): void {
    this.listen()
  }

  setData(type: WarningEvent, parameter = 0): void {
    this.warningType = type
    this.param = parameter
    this.listen()
  }

  private listen(): void {
    GameCore.removeAll(this)
    const kinds = [this, ...this.hidden].flatMap(({ warningType: type }) => (type > 0 ? [type] : []))
    for (const kind of kinds.flatMap(type => [type, ...(parts[type] ?? [])])) {
      GameCore.onWarning(kind, this.updateView, this)
    }
    if (kinds.length === 0) return
    // The clock, a level or VIP may decide as well.
    GameCore.on(GameCore.SECOND_TICK, this.updateView, this)
    this.updateView()
  }

  get isDue(): boolean {
    if (this.muted || this.waits) return false
    const { warningType, param, hidden } = this
    return (
      UserDataMgr.instance.userDataNeedwarning(warningType, param) ||
      hidden.some(({ node, isDue }) => node.active && isDue)
    )
  }

  updateView(): void {
    this.dot ??= this.node.addChild(node('warning', { x: this.offsetx, y: this.offsety })).add(Sprite)
    const { isDue } = this
    this.dot.node.active = isDue
    this.dot.node.scale = this.old ? oldScale : 1
    this.dot.picture = isDue ? (this.mark?.path ?? '') : ''
  }

  private get mark() {
    if (this.warningType === WarningEvent.recruit) return GameCore.getFreeIcon()
    if (this.warningType === WarningEvent.newBielevel) return GameCore.res.get('base/baseui/icon_nb_hero')
    return GameCore.getWarningIcon()
  }
}

import { StageIconType } from '#common/enums'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type Skeleton, type Sprite } from '#engine'
import { gameconf, gamedef } from '#schema/messages'
import { setMark } from '#ui/controls/marks'
import { WSQZDataMgr } from '../data/WSQZDataMgr'
import { isEntry, isFinished, type Stop } from '../map/openStops'

const {
  OGExpelStageTypeExit: EXIT,
  OGExpelStageTypeShop: SHOP,
  OGExpelStageTypeBattle: BATTLE,
  OGExpelStageTypeExplore: EXPLORE,
} = gameconf.OuterGodsExpelStageType
/** Seconds between two reminders that there is something to do. */
const pause = 3

/** A stop on the map of a zone. */
export class ZoneEventItem extends Component {
  selectedNode!: Node
  iconSp!: Sprite
  statuSp!: Sprite
  motion!: Skeleton
  plate!: Node
  nameLabel!: Label
  private _stageId = 0
  private chosen = false
  private lastRecord = new gamedef.OGExpelMapStageInfo()

  get stageId(): number {
    return this._stageId
  }
  set stageId(id: number) {
    this._stageId = id
    this.nameLabel.text = this.conf.Name ?? ''
    this.plate.width = 44 + this.nameLabel.node.width
    this.updateView()
  }

  get conf() {
    return WSQZDataMgr.getStageData(this._stageId)!
  }

  /** Stays as it was when the party has come home. */
  get stageData(): gamedef.OGExpelMapStageInfo {
    this.lastRecord = UserDataMgr.wsqzData.getMapStage(this._stageId) ?? this.lastRecord
    return this.lastRecord
  }

  get stop(): Stop {
    return { conf: this.conf, record: this.stageData }
  }

  get stageIsFinish(): boolean {
    return isFinished(this.stop)
  }

  /** The entry counts as the first place where the party has been. */
  get finishTime(): number {
    return isEntry(this.conf) ? 1 : this.stageData.finish_time
  }

  get selected(): boolean {
    return this.chosen
  }
  set selected(selected: boolean) {
    this.chosen = selected
    this.selectedNode.active = selected
  }

  /** Nobody has seen it yet. */
  get isInDense(): boolean {
    return !this.node.active
  }
  set isInDense(hidden: boolean) {
    this.node.active = !hidden
  }

  updateView(): void {
    const { conf, stageIsFinish: isDone } = this
    const [kind = 0] = conf.StageType
    const isOver = isDone && !isEntry(conf)
    // What guards the exit looks like a guard, until it is only a way out.
    const usual = kind === EXIT && !isOver ? EXPLORE : kind
    const picture = kind === EXIT && isOver ? EXIT : (conf.IconType ?? usual)
    const isGrey = isOver && kind !== EXIT
    this.iconSp.picture = `adventure/wsqz/stageicon_${picture}${isGrey ? '_gray' : ''}`
    this.iconSp.node.scale = isGrey ? 0.8 : 1
    this.iconSp.node.y = isGrey ? 44 : 54
    setMark(this.statuSp, isOver && kind !== SHOP ? 'kit/done' : '')
    this.plate.active = !isGrey || kind === SHOP
  }

  // Movement

  private get animation(): string {
    const { StageType, IconType } = this.conf
    const [kind] = StageType
    if (kind === BATTLE) return IconType === StageIconType.JINGYING ? 'wsqz_elite' : 'wsqz_monster'
    if (kind === EXPLORE) return 'wsqz_explorer'
    if (kind === SHOP) return 'wsqz_shop'
    return kind === EXIT && StageType.includes(BATTLE) ? 'wsqz_boss' : ''
  }

  playAnimate(loop = true): void {
    const { animation } = this
    if (!animation) return
    this.motion.path = `wsqz/${animation}/${animation}`
    this.motion.play('animation', { loop })
  }

  stopAnimate(): void {
    this.motion.clear()
  }

  /** Now and then it reminds the player of itself. */
  startLoopAnimation(): void {
    this.stopAnimate()
    this.stopTimers()
    const isShop = this.conf.StageType[0] === SHOP
    if (this.stageIsFinish && !isShop) {
      this.selected = false
      return
    }
    this.schedule(() => (isShop || !this.stageIsFinish ? this.playAnimate(false) : this.stopAnimate()), pause)
  }
}

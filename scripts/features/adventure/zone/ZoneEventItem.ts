/*
 * Draws one stop of a zone and keeps its look in step with the stage record. Assigning `stageData`
 * redraws icon, mark, name and plate, all chosen from the first entry of the table row's
 * `StageType` and from whether the stop is finished. Fog and selection are separate switches on
 * top of that. `startLoopAnimation` sets a timer that replays a short animation, and it checks the
 * state again on every round.
 */
import { StageIconType } from '#common/GameEnum'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { Component, type Label, type Node, type Skeleton, type Sprite } from '#engine'
import { isEntry, isFinished } from '#features/adventure/data/openStops'
import { gameconf, gamedef } from '#schema/messages'
import { setMark } from '#ui/controls/marks/marks'

const {
  OGExpelStageTypeExit: exit,
  OGExpelStageTypeShop: shop,
  OGExpelStageTypeBattle: battle,
  OGExpelStageTypeExplore: explore,
} = gameconf.OuterGodsExpelStageType
const reminderPauseSeconds = 3
const marks = {
  none: { path: '', w: 34, h: 34, x: 0, y: 0 },
  entry: { path: 'adventure/wsqz/bg_biaoshi_rukou', w: 72, h: 32, x: 0, y: -30 },
  exit: { path: 'adventure/wsqz/bg_biaoshi_chukou', w: 72, h: 32, x: 0, y: -30 },
  done: { path: 'adventure/wsqz/bg_wancheng', w: 34, h: 34, x: 27, y: 26 },
}

/** A stop on the map of a zone. */
export class ZoneEventItem extends Component {
  selectedNode!: Node
  iconSp!: Sprite
  /** In its place once there is nothing left to do. */
  iconGraySp!: Sprite
  statuSp!: Sprite
  spine!: Skeleton
  plate!: Node
  nameLabel!: Label
  /** The way goes on from here. */
  hasLined = false
  private _stageData = new gamedef.OGExpelMapStageInfo()
  private _selected = false
  private _isInDense = false

  get stageData(): gamedef.OGExpelMapStageInfo {
    return this._stageData
  }
  set stageData(stage: gamedef.OGExpelMapStageInfo) {
    this._stageData = stage
    this.updateView()
  }

  get stageId(): number {
    return this._stageData.stage_id
  }

  /**
   * Needs a `stageData` whose id has a table row: the result is used without a check, so set the
   * record before reading this.
   */
  get conf() {
    return WSQZDataMgr.getStageData(this.stageId)!
  }

  get stageIsFinish(): boolean {
    return isFinished(this)
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    this.selectedNode.active = selected
  }

  /** Nobody has seen it yet. */
  get isInDense(): boolean {
    return this._isInDense
  }
  set isInDense(hidden: boolean) {
    this._isInDense = hidden
    this.node.active = !hidden
  }

  private updateView(): void {
    const { conf } = this
    const [kind = 0] = conf.StageType
    // The entry never counts as over, even when finished, so it stays coloured.
    const isOver = this.stageIsFinish && !isEntry(conf)
    // What guards the exit looks like a guard, until it is only a way out.
    const usual = kind === exit ? explore : kind
    // A finished exit shows the exit icon whatever `IconType` says. Otherwise a non-zero
    // `IconType` wins, and the kind is the fallback, so an unfinished exit without one looks like
    // an explore stop.
    const picture = `adventure/wsqz/stageicon_${kind === exit && isOver ? exit : conf.IconType || usual}`
    // A finished shop turns grey as well, but it keeps its plate and gets no 'done' mark.
    const isGray = isOver && kind !== exit
    this.iconSp.picture = picture
    this.iconSp.node.active = !isGray
    setMark(this.iconGraySp, isGray ? `${picture}_gray` : '')
    const { path, ...place } = marks[this.mark(kind, isOver)]
    setMark(this.statuSp, path)
    Object.assign(this.statuSp.node, { x: place.x, y: place.y, width: place.w, height: place.h })
    this.nameLabel.text = conf.Name ?? ''
    // Measured after the text is set, because the plate follows the label: a label 100 wide gives
    // a plate of 144.
    this.plate.width = 44 + this.nameLabel.node.width
    this.plate.active = !isEntry(conf) && (!isOver || kind === shop)
  }

  private mark(kind: number, isOver: boolean): keyof typeof marks {
    // The entry is tested first, so it keeps its mark whether finished or not.
    if (isEntry(this.conf)) return 'entry'
    if (!isOver || kind === shop) return 'none'
    return kind === exit ? 'exit' : 'done'
  }

  // Movement

  private get animation(): string {
    const { StageType, IconType } = this.conf
    const [kind] = StageType
    if (kind === battle) return IconType === StageIconType.JINGYING ? 'wsqz_elite' : 'wsqz_monster'
    if (kind === explore) return 'wsqz_explorer'
    if (kind === shop) return 'wsqz_shop'
    // Only an exit that also lists a battle has an animation; a plain exit gives an empty name,
    // and `playAnimate` then does nothing.
    return kind === exit && StageType.includes(battle) ? 'wsqz_boss' : ''
  }

  playAnimate(loop = true): void {
    const { animation } = this
    if (!animation) return
    this.spine.path = `wsqz/${animation}/${animation}`
    this.spine.play('animation', { loop })
  }

  stopAnimate(): void {
    this.spine.clear()
  }

  private get isShop(): boolean {
    return this.conf.StageType[0] === shop
  }

  startLoopAnimation(): void {
    this.stopAnimate()
    // Clearing the old timer first keeps repeated calls, one per refresh of the map, from stacking
    // reminders.
    this.stopTimers()
    // A finished stop loses its selection and gets no new timer, except a shop, which goes on
    // reminding.
    if (this.stageIsFinish && !this.isShop) this.selected = false
    else this.schedule(() => this.loopAnimation(), reminderPauseSeconds)
  }

  /** Now and then it reminds the player of itself. */
  private loopAnimation(): void {
    // Tested on each round, since a stop can be finished or hidden after the timer began.
    if (this.isShop || (!this.isInDense && !this.stageIsFinish)) this.playAnimate(false)
    else this.stopAnimate()
  }
}

/** The agreed name. */
export { ZoneEventItem as zoneEventItem }

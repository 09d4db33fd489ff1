/*
 * Draws one stage of the road as passed, open or locked. stateOf derives the state from the table
 * row and the player's challenge data; assigning stageData keeps the row and calls updateView,
 * which turns the state into pictures, marks and colours. The state itself is not stored, so a
 * later updateView picks up newly won stages.
 */
import type { BeginnerChallengeStageConfRow } from '#common/tables/rows'
import { word } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

type State = 'passed' | 'open' | 'locked'

/** Whether the player has won a stage, may play it, or has to win another one before. */
export function stateOf({ StageId, PreStage = 0 }: BeginnerChallengeStageConfRow): State {
  const { challengeData } = UserDataMgr
  // Asked first, so that a won stage stays passed whichever stage was finished last.
  if (challengeData.getStageDataById(StageId)?.is_passed) return 'passed'
  const last = challengeData.lastFinishedStageId
  // Before the first win just stage 1 is open. When the last finished stage is 4, a stage not yet
  // won is open if its PreStage is 4, and locked otherwise.
  return (last ? PreStage === last : StageId === 1) ? 'open' : 'locked'
}

/** One stage on the road of the beginner's challenge. */
export class ChallengeStageItemComp extends Component {
  heroImg!: RuntimeImg
  medal!: Node
  altar!: Sprite
  ring!: Sprite
  selectedNode!: Node
  lockNode!: Node
  /** Dims whom the player has done with. */
  maskNode!: Node
  passedNode!: Node
  numberPlate!: Sprite
  lb_stageNum!: Label
  namePlate!: Sprite
  lb_stageName!: Label
  private row: BeginnerChallengeStageConfRow | null = null

  get stageId(): number {
    return this.row?.StageId ?? 0
  }

  /**
   * False for a won stage too, though that one may be played again.
   */
  get isUnlock(): boolean {
    return this.row !== null && stateOf(this.row) === 'open'
  }

  /**
   * Switches the light of this item alone; whoever selects another has to clear the former one.
   */
  set selected(isSelected: boolean) {
    this.selectedNode.active = isSelected
  }

  set stageData(row: BeginnerChallengeStageConfRow) {
    this.row = row
    this.updateView()
  }

  updateView(): void {
    const { row } = this
    if (!row) return
    const state = stateOf(row)
    const isLocked = state === 'locked'
    this.altar.picture = `challenge/altar_${state}`
    this.ring.picture = `challenge/ring_${state}`
    this.medal.scale = state === 'open' ? 1.12 : 1
    this.heroImg.load(`hero_head/${row.SelfHeroId}`)
    this.lockNode.active = isLocked
    this.maskNode.active = state === 'passed'
    this.passedNode.active = state === 'passed'
    this.numberPlate.picture = `challenge/number_${isLocked ? 'off' : 'on'}`
    this.lb_stageNum.text = word(`roman_num_${row.StageId}`) ?? ''
    this.namePlate.picture = state === 'open' ? 'kit/chip_ready' : 'kit/chip'
    this.lb_stageName.text = row.StageName
    this.lb_stageName.color = isLocked ? 0x8694b6 : 0xffffff
  }
}

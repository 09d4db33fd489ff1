/*
 * Runs the road of challenge stages: it makes an item for each table row, shows the progress,
 * finds the stage to play next and feeds the info panel. show subscribes to the server's answer
 * and to data changes, builds the items and calls redraw, which new challenge data triggers again.
 * redraw refreshes the items and, a frame later, has goToOpenStage scroll and select. Selections
 * pass through select, which keeps one item lit and the panel in step with it.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, type RichText, type ScrollView, type Sprite, type Touch, tween } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { ChallengeStageInfo } from './ChallengeStageInfo'
import { ChallengeStageItemComp } from './ChallengeStageItemComp'

/** From stage to stage, and from the top of the row. */
export const road = { step: 190, left: 50, heights: [-158, -424] }
/** So many stages are seen without scrolling. */
const firstScreen = 3
const secondsToGrow = 0.6

/** Nine battles for beginners, one after the other, each with a god of its own. */
export class ChallengeWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  stageInfo!: ChallengeStageInfo
  text_challegenInfo!: RichText
  itemContainer!: Node
  scrollView!: ScrollView
  /** The way that lies behind the player, lit. */
  walked!: Node
  progressBar!: Sprite
  /** Of the bar, when all is done. */
  barLength = 0
  private items: ChallengeStageItemComp[] = []
  private selected: ChallengeStageItemComp | null = null

  override show(): void {
    super.show()
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPBEGINNERCHALLENGESTART, this.onStart, this)
    this.redrawOn(GameCore.NOTIFY_CHALLENGE_DATA)
    this.node.on('touch-end', this.stageInfo.clickHide, this.stageInfo)
    for (const [i, row] of ModeDataMgr.getChallengeStages().entries()) {
      const item = createPrefabNode('prefabs/win/challengeStageItem')?.need(ChallengeStageItemComp)
      if (!item) return
      item.stageData = row
      // Items stand in the middle of their step, by turns high and low: the first at 50 + 190 *
      // 0.5 = 145 and -158, the second at 335 and -424.
      item.node.x = road.left + road.step * (i + 0.5)
      item.node.y = road.heights[i % 2]!
      item.node.on('click', () => this.select(item), this)
      this.itemContainer.addChild(item.node)
      this.items.push(item)
    }
    this.redraw()
    this.showReward()
  }

  /** What the last battle brought waits for this window. */
  private showReward(): void {
    const { challengeData, itemData } = UserDataMgr
    const reward = challengeData.itemDataRewardInfo
    // Emptied as soon as it is taken, so that the same reward does not appear at the next opening.
    challengeData.itemDataRewardInfo = null
    if (reward) itemData.prepareShowItemData(reward, 0, true)
  }

  protected override redraw(): void {
    const passed = UserDataMgr.challengeData.getFinishedCount()
    const count = this.items.length
    this.text_challegenInfo.text = StringUtils.Format(words_ch.challenge_finishe_info, passed, count)
    // Math.max avoids a division by zero when there are no items. With 4 of 9 won and a length of
    // 560 the bar is about 249 wide.
    this.progressBar.node.width = (this.barLength * passed) / Math.max(1, count)
    // The light reaches the stage after the last one won: with 4 passed it ends at 50 + 190 * 4.5
    // = 905, where the fifth item stands. With none passed it stays at 0 instead of running to the
    // first stage.
    tween(this.walked)
      .to(secondsToGrow, { width: passed ? road.left + road.step * (passed + 0.5) : 0 }, 'sineOut')
      .start()
    for (const item of this.items) item.updateView()
    this.nextFrame(() => this.goToOpenStage())
  }

  private goToOpenStage(): void {
    // When no stage is open, for instance after the whole road is won, the first one is selected.
    const open = this.items.find(item => item.isUnlock) ?? this.items[0]
    if (!open) return
    // The panel takes one more place after the last stage.
    const share = open.stageId > firstScreen ? open.stageId / (this.items.length + 1) : 0
    // x is a share of the scroll range, not a distance: with nine items, stages 1 to 3 give 0 and
    // stage 4 gives 4 / 10.
    this.scrollView.scrollTo({ x: share })
    this.select(open)
  }

  private select(item: ChallengeStageItemComp): void {
    if (this.selected) this.selected.selected = false
    this.selected = item
    item.selected = true
    // Swapped, these two lines would draw the new stage with the lock of the one selected before.
    this.stageInfo.unLocked = item.isUnlock
    this.stageInfo.stageId = item.stageId
  }

  /** Otherwise the lobby would open it at every return. */
  override onClose(touch?: Touch): void {
    GameCore.clearLastModeData()
    super.onClose(touch)
  }

  private onStart({ error_code }: cmsg.CRespBeginnerChallengeStart): void {
    // Without an error code nothing is done here, and the loading screen raised by clickStart
    // stays up.
    if (error_code) GameCore.hideLoading()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/challengeWin': Parameters<ChallengeWin['show']>
  }
}

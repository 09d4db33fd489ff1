import { word, words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { RichText, Sprite } from '#engine'
import type { ChestTrack } from '#features/quest/pieces/ChestTrack'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { DayStrip } from '#features/quest/pieces/DayStrip'
import type { Points } from '#features/quest/pieces/Points'
import type { QuestChest } from '#features/quest/pieces/QuestChest'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { onNextRoleDay, roleDay } from '../roleDay'
import { chestsOfWeek, tasksOfWeek, trackOfWeek, weekOfDay, weeks } from './weekQuests'

/** The first four weeks of a role: tasks bring points, and the points of a week open its chests. */
export class ActKaifuWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  tabContainer!: DayStrip
  actTaskCtrl!: QuestList
  /** What the week is for. */
  runtimeIcon!: Sprite
  richText!: RichText
  actSorceNode!: ChestTrack
  lastly!: QuestChest
  lbScore!: Points

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.redrawOn(GameCore.NOTIFY_QUEST, GameCore.NOTIFY_QUESTDATA, GameCore.UPDATE_REWARDED_QUEST)
    onNextRoleDay(() => this.redraw(), this)
    this.tabContainer.node.on('dayChosen', () => this.updateView(true))
    this.showWeeks()
    this.tabContainer.choose(1)
  }

  protected override redraw(): void {
    this.showWeeks()
    this.updateView(false)
  }

  private showWeeks(): void {
    const { questData } = UserDataMgr
    const open = weekOfDay(roleDay())
    this.tabContainer.show(
      weeks.map(week => ({ isLocked: week > open, isDue: questData.hasKaifuCompleteIds(trackOfWeek(week)) })),
    )
  }

  private updateView(isNew: boolean): void {
    const week = this.tabContainer.day
    this.runtimeIcon.picture = `newbie/day${week}`
    this.richText.text = words_ch.kaifu_reward_decs + (word(`kaifu_reward_decs${week}`) ?? '')
    this.actTaskCtrl.show(inClaimOrder(tasksOfWeek(week)), isNew)
    const chests = chestsOfWeek(week)
    this.actSorceNode.show(chests)
    this.lastly.show(chests.at(-1) ?? 0)
    this.lbScore.show(this.actSorceNode.points)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/actKaifuActiveWin': []
  }
}

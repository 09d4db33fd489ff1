/*
 * Shows one VIP level at a time and keeps that page in step with the player's data. The page
 * counter holds an index from 0, while levels count from 1; a change of index fills the page and
 * then sets the marks on both arrows. Events about experience and rewards turn to the level
 * concerned, and others refill the level in view. Listeners are set up once, at the first init,
 * but every init goes back to the player's own level.
 */
import { WarningEvent } from '#common/GameEnum'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import type { PageComp } from '#ui/lists/PageComp'
import { TabPageView } from '#ui/windows/TabPageView'
import type { VipPageNodeComp } from './VipPageNodeComp'

/** Turns over the VIP levels. */
export class VipCtrl extends TabPageView {
  prevNode!: WarningComponent
  nextNode!: WarningComponent
  /** Counts the levels, unseen. */
  pageComp!: PageComp
  page!: VipPageNodeComp
  private isReady = false

  override init(owner: Node): void {
    super.init(owner)
    // A further init must not register the listeners again, or each event would be handled twice.
    if (!this.isReady) this.prepare()
    this.updateView()
  }

  private prepare(): void {
    this.isReady = true
    AudioMgr.inst.playUIOpen()
    GameCore.on(GameCore.NOTIFY_UPDATEVIPEXP, this.onUpdateVipExp, this)
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.onQuestReward, this)
    GameCore.on(GameCore.NOTIFY_QUESTDATA, questId => this.page.updateGift(questId), this)
    GameCore.on(GameCore.NOTIFY_QUEST, this.refresh, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.refresh, this)
    // The page is passed as the context because the method reads its own fields through this.
    GameCore.on(GameCore.SECOND_TICK, this.page.updateVipInfo, this.page)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGETVIPREWARD, this.onCRespGetVipReward, this)
    const { vipMaxLv } = UserConfMgr
    // With a single level there is nowhere to turn, so both arrows go.
    this.prevNode.node.active = this.nextNode.node.active = vipMaxLv > 1
    if (!vipMaxLv) return
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.pageComp.max = vipMaxLv
    // Fills the page at once for the index the counter already has, without waiting for a change
    // of page.
    this.onPagechanged(this.pageComp.currentIndex)
  }

  private get ownLevel(): number {
    // Level 0 counts as 1, so a player without a level sees the first page and the index never
    // falls below 0.
    return Math.max(1, UserDataMgr.vipData.level)
  }

  override updateView(): void {
    this.pageComp.setPageIndex(this.ownLevel - 1)
  }

  private onPagechanged(index: number): void {
    this.updateVipNode(index + 1)
  }

  private updateVipNode(level: number): void {
    this.page.init(level)
    this.updateVipRed(level)
  }

  /** The arrows go on from there. */
  private turnTo(level: number): void {
    // On the level in view there is no index to change, so the page is refilled directly;
    // otherwise the counter's change of page does it.
    if (level - 1 === this.pageComp.currentIndex) this.updateVipNode(level)
    else this.pageComp.setPageIndex(level - 1)
  }

  /** What waits on the neighbouring pages, round the end too. */
  private updateVipRed(level: number): void {
    const { vipMaxLv } = UserConfMgr
    // With 10 levels, level 10 has 1 as its next and level 1 has 10 as its previous.
    this.nextNode.setData(WarningEvent.vipReward, level < vipMaxLv ? level + 1 : 1)
    this.prevNode.setData(WarningEvent.vipReward, level > 1 ? level - 1 : vipMaxLv)
  }

  /** The same level again, after quests went or the line was lost. */
  private refresh(): void {
    this.updateVipNode(this.page.level)
  }

  onNextClick(): void {
    this.pageComp.next()
  }

  onPreClick(): void {
    this.pageComp.prev()
  }

  // What was claimed or won is shown at its level

  private onUpdateVipExp(): void {
    this.turnTo(this.ownLevel)
  }

  private onQuestReward(questId = 0): void {
    const { vipData } = UserDataMgr
    const level = vipData.getVipLevelByQuestId(questId)
    // The level found must really have this quest as its gift, so that other quests do not turn
    // the page.
    if (vipData.getQuestConfig(level)?.QuestId === questId) this.turnTo(level)
  }

  private onCRespGetVipReward({ error_code, level, reward_time }: cmsg.CRespGetVipReward): void {
    // The claim is recorded before the page is refilled, so the refill comes after the new state.
    // After an error nothing is recorded, yet the page still turns to the level if one was sent.
    if (!error_code) UserDataMgr.vipData.updateIsGetReward(level, Number(reward_time))
    if (level) this.turnTo(level)
  }
}

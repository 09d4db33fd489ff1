/*
 * Draws one expedition and offers what can be done in its present state: send spirits out, hurry
 * the ship, collect the reward or ask for another quest. The item stores only the quest id; the
 * status is read afresh from the player's data, and names and pictures come from the tables.
 * Setting questId draws everything, and onTick then keeps the time and the progress current. The
 * click methods only open windows or send requests, so the picture changes when the server's
 * update sets the id again.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Layout, type Node, type RichText, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { setButtonSkin } from '#ui/controls/buttons/buttonSkin'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { showQuestRewards } from './questRewards'

const {
  HERO_SPIRIT_QUEST_STATUS_NONE: offered,
  HERO_SPIRIT_QUEST_STATUS_INCOMPLETE: underWay,
  HERO_SPIRIT_QUEST_STATUS_COMPLETE: back,
  HERO_SPIRIT_QUEST_STATUS_REWARD: rewarded,
} = gamedef.HeroSpiritQuestStatus

const deeds = {
  [offered]: words_ch.expeditionStatu_0,
  [underWay]: words_ch.expeditionStatu_1,
  [back]: words_ch.expeditionStatu_2,
  [rewarded]: '',
}
/** Of the main button; while the ship is under way it only says so, and makes room for another one. */
const place = { button: 386, words: 246 }

/** One of the expeditions: offered, under way, back home, or paid. The ship tells which. */
export class SpiritExpeditionItem extends Component {
  bgImg!: RuntimeImg
  ship!: Sprite
  front!: Sprite
  nameLabel!: Label
  contentLabel!: Label
  rewardContainer!: Layout
  iconFinish!: Node
  statuText!: RichText
  /** How far the ship has come. */
  way!: Node
  wayDone!: Sprite
  speedUpBtn!: CommonBtn
  /** Blue while it sends spirits out, golden when something waits. */
  confirmBtn!: CommonBtn
  refreshNode!: Node
  private id = 0

  get questId(): number {
    return this.id
  }
  set questId(id: number) {
    const conf = HeroSpiritDataMgr.getSpiritQuest(id)
    // Pictures, texts and rewards depend on the id alone, so they are loaded again only for a
    // different quest. The status can change under the same id, hence the draw below in any case.
    if (conf && id !== this.id) {
      this.bgImg.load(`adventure/spirit_questbg_${conf.ClientDiffType}`)
      this.front.picture = `adventure/voyage/front_${conf.ClientDiffType}`
      this.nameLabel.text = conf.Name
      this.contentLabel.text = conf.Desc ?? ''
      showQuestRewards(this.rewardContainer.node, conf)
    }
    this.id = id
    this.draw()
  }

  private get quest(): gamedef.HeroSpiritQuest.Quest | null {
    return UserDataMgr.spiritData.getQuestById(this.id)
  }

  private draw(): void {
    // A quest that is not found is drawn as offered, though clickConfirm does nothing for it.
    const status = this.quest?.status ?? offered
    const conf = HeroSpiritDataMgr.getSpiritQuest(this.id)
    if (!conf) return
    const isUnderWay = status === underWay
    const isBack = status === back || status === rewarded
    // Back and rewarded share picture 2, and the other two states use their own number: for
    // ClientDiffType 3, a ship that has returned is ship_3_2.
    this.ship.picture = `adventure/voyage/ship_${conf.ClientDiffType}_${isBack ? 2 : status}`
    const { confirmBtn } = this
    setButtonSkin(confirmBtn, status === back ? 2 : 1, deeds[status])
    confirmBtn.interactable = !isUnderWay
    confirmBtn.node.x = isUnderWay ? place.words : place.button
    confirmBtn.node.active = status !== rewarded
    this.iconFinish.active = status === rewarded
    this.refreshNode.active = status === offered || status === rewarded
    for (const part of [this.way, this.speedUpBtn.node]) part.active = isUnderWay
    this.statuText.text =
      status === offered
        ? StringUtils.Format(words_ch.spirit_questtime, DateUtils.countdownFormat(conf.Duration))
        : status === back
          ? words_ch.expedition_back
          : ''
    // The text has just been emptied for this state; without this call it would stay blank until
    // the next second.
    if (isUnderWay) this.onTick()
  }

  /** Each second while the ship is under way; the server tells when it is back. */
  onTick(): void {
    const { quest } = this
    const conf = HeroSpiritDataMgr.getSpiritQuest(this.id)
    if (quest?.status !== underWay || !conf) return
    // Kept at 0 when the time is over but the server has not yet reported the ship back.
    const left = Math.max(0, quest.complete_time - GameCore.serverTimeStamp)
    this.statuText.text = StringUtils.Format(words_ch.spirit_questtime_remain, DateUtils.timeRemainDesc2(left))
    // With a duration of 600 and 150 seconds left, the share is 1 - 0.25 = 0.75. Should more than
    // the whole duration be left, it stays at 0.
    this.wayDone.share = 1 - Math.min(1, left / conf.Duration)
  }

  clickConfirm(): void {
    const status = this.quest?.status
    if (status === back) WebSocketMgr.instance.ReqSpiritQuestReward(this.id)
    if (status === offered) WinMgr.showWin(WinMgr.ExpeditionStartWin, WinMgr.None, this.id)
  }

  clickSpeedup(): void {
    WinMgr.showWin(WinMgr.ExpeditionSpeedupWin, WinMgr.None, this.id)
  }

  clickRefresh(): void {
    const { QuestFreeRefreshTimes, QuestRefreshItem } = HeroSpiritDataMgr.globalData
    const { Id, Count } = QuestRefreshItem
    const name = ItemDataMgr.getItemDataById(Id)?.Name ?? ''
    // Free refreshes are used up first; the item is only checked, and named in the question, when
    // none is left.
    const isFree = UserDataMgr.spiritData.questFreeRefreshCount < QuestFreeRefreshTimes
    if (!isFree && UserDataMgr.getItemCount(Id) < Count) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.spirit_questfresh_item_notenough, name))
      return
    }
    // Copied now, because the questId setter may give this item another quest while the question
    // is still open. The answer then applies to the quest it was asked about.
    const { id } = this
    WinMgr.ask(
      isFree
        ? words_ch.expedition_free_refresh_prompt
        : StringUtils.Format(words_ch.expedition_refresh_prompt, name, Count),
      () => WebSocketMgr.instance.ReqSpiritQuestRefresh(id, isFree),
    )
  }
}

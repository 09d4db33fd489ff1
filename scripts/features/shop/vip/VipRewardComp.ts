/*
 * Shows the rewards of one VIP level as tiles, with a button whose look and action depend on the
 * kind last set. Calling init chooses the weekly or the exclusive rewards, rebuilds the tiles and
 * then decides whether the button is shown and can be pressed. A click sends the matching request,
 * but changes nothing here itself; the new state appears when init is called again. After
 * setBtnPostion the same button leads to the recharge window instead.
 */
import { VipRewardType } from '#common/GameEnum'
import type { ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { addNoFlag, createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { vipName } from './vipName'

const { QUEST_STATUS_INCOMPLETE } = gamedef.QuestStatus
const tileScale = 0.9

function createTile({ Id, Count }: ItemPair): Node | null {
  // A tile that could not be made is passed on as null instead of failing on the lines below.
  const tile = createItem()
  if (!tile) return null
  const view = tile.need(ItemComp)
  view.enableTips = true
  view.item = { item_id: Id, count: Count }
  tile.scale = tileScale
  return tile
}

/** Rewards of a VIP level: those of every week, or those that are given once. */
export class VipRewardComp extends Component {
  ctrl!: ListViewCtrl
  titles!: Label
  btnGet!: CommonBtn
  private kind = VipRewardType.Week
  private level = 1
  private noFlag: Node | null = null

  init(kind: VipRewardType.Week | VipRewardType.Exclusive, level: number): void {
    this.kind = kind
    this.level = level
    const { vipData } = UserDataMgr
    const isWeek = kind === VipRewardType.Week
    this.titles.text = StringUtils.Format(isWeek ? words_ch.vip_weekreward : words_ch.vip_zuanshureward, vipName(level))
    this.btnGet.labelstring = isWeek ? words_ch.btl_getAll : words_ch.btl_get
    const rewards = (isWeek ? vipData.getWeekTaskGift(level) : vipData.getReward(level)) ?? []
    this.ctrl.removeAllItems()
    this.ctrl.addTiles(rewards, createTile)
    // Made at the first init and kept for later ones, which just show or hide it; if it could not
    // be made, the next init tries again.
    this.noFlag ??= addNoFlag(words_ch.VipRewardComp, this.ctrl.node)
    if (this.noFlag) this.noFlag.active = rewards.length === 0
    // Without rewards the button is hidden whatever the state of the quest or the level.
    if (rewards.length === 0) this.btnGet.node.active = false
    else if (isWeek) this.offerWeekly()
    else this.offerExclusive()
  }

  /** The weekly gift is a quest; one without a record counts as open to be claimed. */
  private offerWeekly(): void {
    const { vipData, questData } = UserDataMgr
    const id = vipData.getQuestConfig(this.level)?.QuestId ?? 0
    // True while the quest is still unfinished, which hides the button. A finished quest shows it,
    // and one already rewarded leaves it visible but not to be pressed.
    const isOpen = questData.getQuestById(id)?.status === QUEST_STATUS_INCOMPLETE
    this.btnGet.node.active = !isOpen
    this.btnGet.interactable = !isOpen && !questData.questIsRewarded(id)
  }

  private offerExclusive(): void {
    const { vipData } = UserDataMgr
    // With VIP active at level 5, levels 1 to 5 show the button and level 6 does not. A level of 0
    // counts as 1 here too.
    this.btnGet.node.active = vipData.isActiveVip && this.level <= Math.max(1, vipData.level)
    this.btnGet.interactable = !vipData.isGotReward(this.level)
  }

  /** After a rise the button leads to where the reward is claimed; without VIP there is nothing to claim yet. */
  setBtnPostion(kind: VipRewardType.goto | VipRewardType.active): void {
    // Replacing the kind is what sends a click to the default branch; the next init sets it back
    // to a kind of reward.
    this.kind = kind
    this.btnGet.labelstring = kind === VipRewardType.goto ? words_ch.vip_goto : words_ch.vip_active
    this.btnGet.interactable = true
    this.btnGet.node.active = kind === VipRewardType.goto
  }

  onClickGetReward(): void {
    const { kind } = this
    switch (kind) {
      case VipRewardType.Week: {
        const { vipCompleteIds } = UserDataMgr.questData
        // With no finished VIP quest there is nothing to ask for, so no request is sent.
        if (vipCompleteIds.length === 0) break
        // Claims all the finished VIP quests in one request, not just that of the level in view,
        // which is why the weekly button has a text of its own.
        WebSocketMgr.instance.ReqQuestsReward(vipCompleteIds)
        break
      }
      case VipRewardType.Exclusive:
        WebSocketMgr.instance.ReqGetVipReward(this.level)
        break
      default:
        UserDataMgr.vipData.vipUpgradeInfo = null
        WinMgr.closeWin()
        WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, kind === VipRewardType.goto ? 2 : 1)
    }
  }
}

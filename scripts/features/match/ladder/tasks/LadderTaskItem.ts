/*
 * Shows one daily quest of a god: portrait, reward, and either a button to claim or a line about
 * its state. `init` derives everything from the quest's status and from whether the player owns
 * the god. The quest is kept for the claim, which needs its god and the ladder type; a new state
 * comes with a new item, built by `LadderTaskView`.
 */
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type RichText } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

const { LADDER_HERO_QUEST_STATUS_INCOMPLETE, LADDER_HERO_QUEST_STATUS_COMPLETE, LADDER_HERO_QUEST_STATUS_REWARD } =
  gamedef.LadderHeroQuestStatus
/**
 * Taken from the message field, so it follows the schema without a name of its own.
 */
type Quest = gamedef.UserLadderHeroDailyQuestData['quests'][number]

/** A god with whom the first win of the day is rewarded. */
export class LadderTaskItem extends Component {
  bg!: RuntimeImg
  heroItem!: HeroItemComp
  itemComp!: ItemComp
  btnReward!: CommonBtn
  lbStatus!: RichText
  maskNode!: Node
  effSpine!: RuntimeSpine
  private quest: Quest | null = null
  private ladderType = 0

  init(quest: Quest, ladderType: number): void {
    this.quest = quest
    this.ladderType = ladderType
    const isReady = quest.status === LADDER_HERO_QUEST_STATUS_COMPLETE
    const isClaimed = quest.status === LADDER_HERO_QUEST_STATUS_REWARD
    this.bg.load(`popup/ladder/bg_mr_0${isReady ? 1 : 2}`)
    this.btnReward.node.active = isReady
    this.maskNode.active = isClaimed
    // Only a quest still to be done plays the effect; in the other states nothing is loaded.
    if (quest.status === LADDER_HERO_QUEST_STATUS_INCOMPLETE) this.effSpine.loadAndPlay('UI/ttrw/ttrw')
    const isOwn = UserDataMgr.heroData.hasHero(quest.hero_id)
    this.heroItem.heroId = quest.hero_id
    this.heroItem.isOwn = isOwn
    // A god the player lacks gets the first text whatever the status. For an owned one, status 0
    // picks the second text and the others the third.
    this.lbStatus.text = isOwn ? (word(`heroTaskStatus${quest.status === 0 ? 2 : 3}`) ?? '') : words_ch.heroTaskStatus1
    // The line is hidden only when the quest is complete and the god owned. If it is complete but
    // the god is not owned, button and line show together.
    this.lbStatus.node.active = !isReady || !isOwn
    const prize = quest.rewards[0]
    // Without a reward the item tile is left untouched, its claimed mark included.
    if (!prize) return
    Object.assign(this.itemComp, {
      enableName: true,
      enableTips: true,
      item: { item_id: prize.Id, count: prize.Count },
    })
    this.itemComp.isRewarded = isClaimed
  }

  /**
   * The status is not checked again, because the button is active only for a completed quest.
   */
  onClickGetReward(): void {
    if (this.quest) WebSocketMgr.instance.ReqLadderHeroDailyQuestReward(this.quest.hero_id, this.ladderType)
  }
}

/*
 * Shows the guild's sign-in quest with its rewards and claims them at a click. onLoad makes the
 * reward tiles once; redraw then only changes their marks and the button. A click first locks the
 * button through isClaiming, lets the fire swell, and sends the request from the middle of that
 * movement.
 */
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, stopTweens, tween } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

const iconScale = 0.8

/** The daily sign-in of the guild, as a fire that its members feed. */
export class GuildSignIn extends Component {
  fire!: Node
  signInRewardNode!: Node
  signInBtn!: CommonBtn
  private rewards: ItemComp[] = []
  /** The claim is on its way. */
  private isClaiming = false

  private get questId(): number {
    return GuildDataMgr.globalData.GuildSignInQuestId
  }

  override onLoad(): void {
    // An unknown quest gives an empty list. A tile that cannot be made returns [], which flatMap
    // drops, so rewards holds only real tiles.
    this.rewards = (QuestDataMgr.getQuestData(this.questId)?.Reward ?? []).flatMap(({ Id, Count }) => {
      const tile = createItem()?.need(ItemComp)
      if (!tile) return []
      tile.item = { item_id: Id, count: Count }
      this.signInRewardNode.addChild(Object.assign(tile.node, { scale: iconScale }))
      return tile
    })
    // The new tiles carry no mark yet, and an earlier redraw would have found none to mark.
    this.redraw()
  }

  redraw(): void {
    const { questData } = UserDataMgr
    const isRewarded = questData.questIsRewarded(this.questId)
    for (const tile of this.rewards) tile.isRewarded = isRewarded
    this.signInBtn.interactable = questData.questIsComplete(this.questId) && !this.isClaiming
    this.signInBtn.labelstring = isRewarded ? words_ch.signin_signed : words_ch.signin_signable
  }

  clickSignIn(): void {
    AudioMgr.inst.playUIEffect('ui_collect')
    this.isClaiming = true
    this.redraw()
    stopTweens(this.fire)
    // Read at the click as the size to return to: a fire at 0.92 swells to 1.196 and settles at
    // 0.92 again.
    const { scale } = this.fire
    tween(this.fire)
      .to(0.14, { scale: scale * 1.3 }, 'sineOut')
      .call(() => this.claim())
      .to(0.3, { scale }, 'backOut')
      .start()
  }

  private claim(): void {
    // Runs 0.14 seconds after the click; until then isClaiming alone keeps the button from a
    // second one.
    WebSocketMgr.instance.ReqQuestReward(this.questId)
    restUntilAnswered(this.signInBtn.node)
    this.isClaiming = false
    this.redraw()
  }
}

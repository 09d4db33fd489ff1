/*
 * Shows one chest for a number of signed days and lets the player claim it or look inside. Setting
 * count draws it; later redraws call udpateView, which reads from signinData whether the count is
 * reached and claimed. Those two answers choose between closed, ready and opened, and getReward
 * uses the same ones, so a tap fits what is drawn.
 */
import { GameStyles } from '#common/GameStyles'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** What so many signed days bring, beside a phase of the moon. */
export class SigninRewardItemComp extends Component {
  ground!: Sprite
  rewardIcon!: Sprite
  bg_rewarded!: Node
  scoreLabel!: Label
  phase!: Sprite
  /** The picture of its phase. */
  moon = ''
  private days = 0

  get count(): number {
    return this.days
  }
  set count(days: number) {
    this.days = days
    // Draws at once, so moon has to be set before count: the phase picture's path is built from
    // it.
    this.udpateView()
  }

  private get isClaimed(): boolean {
    return UserDataMgr.signinData.getSignCountReward(this.days) > 0
  }

  private get isReached(): boolean {
    return UserDataMgr.signinData.signedCount >= this.days
  }

  udpateView(): void {
    const { isClaimed, isReached } = this
    const isReady = isReached && !isClaimed
    this.scoreLabel.text = StringUtils.Format(words_ch.signin_count_label, this.days)
    this.scoreLabel.color = isReady ? GameStyles.color_white_pure : GameStyles.dailyScoreQuestLabelColor
    this.phase.picture = isReached ? this.moon : `${this.moon}_dark`
    this.bg_rewarded.active = isClaimed
    this.ground.picture = isReady ? 'base/baseui/bg_reward2' : 'base/baseui/bg_reward'
    const { node } = this.rewardIcon
    if (isReady) {
      this.rewardIcon.picture = ''
      // Redraws come often while a chest is ready. The check for children keeps the effect from
      // being started again on top of the running one.
      if (node.children.length === 0) EfeMgr.playBoxChest(node, true)
      return
    }
    // Takes away the effect of a ready chest before the still picture returns, as after claiming.
    node.destroyChildren()
    this.rewardIcon.picture = isClaimed ? 'base/baseui/rewarded' : 'base/baseui/reward'
  }

  getReward(): void {
    if (this.isReached && !this.isClaimed) {
      WebSocketMgr.instance.ReqSigninCountReward(this.days)
      return
    }
    // Too early or already claimed, the tap only shows the contents. Several rows may share one
    // SignInCount, and all of them are listed.
    const rewards = GameCore.globalData.TotalSignInReward.filter(row => row.SignInCount === this.days)
    const items = rewards.map(({ ItemId, ItemCount }) => ({ Id: ItemId, Count: ItemCount }))
    WinMgr.showWin(WinMgr.ITEMPACK, WinMgr.None, items, this.scoreLabel.text, false)
  }
}

/*
 * Draws the player's level, the experience bar and the state of the two buttons as a component of
 * its own. updateView reads everything anew from UserDataMgr.bpData and nothing is kept between
 * calls, so its holder must call it after each change of the data.
 */
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type RichText, type Sprite } from '#engine'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { NumLabel } from '#ui/controls/NumLabel'

/** How far the player is in the season, and what takes him further. */
export class PassFoot extends Component {
  numLabel!: NumLabel
  progressLabel!: RichText
  fill!: Sprite
  barWidth = 0
  buyLevelBtn!: CommonBtn
  getAllBtn!: CommonBtn

  updateView(): void {
    this.updateExp()
    this.updateBuyLevel()
    this.updateGetAllBtn()
  }

  private updateExp(): void {
    const { bpData } = UserDataMgr
    const { exp, expTotal } = bpData.getExpNextLevel()
    this.numLabel.num = bpData.currentLevel
    this.progressLabel.text = StringUtils.Format(words_ch.bg_week_current_prompt, exp, expTotal)
    // With a barWidth of 400, 30 of 120 points give 100. A total of 0 is divided as 1.
    this.fill.node.width = Math.floor((this.barWidth * exp) / Math.max(1, expTotal))
    this.fill.node.active = exp > 0
  }

  private updateBuyLevel(): void {
    const { bpData } = UserDataMgr
    this.buyLevelBtn.node.active = !bpData.isMaxLevel(bpData.currentLevel)
  }

  private updateGetAllBtn(): void {
    this.getAllBtn.interactable = UserDataMgr.bpData.canReward
  }
}

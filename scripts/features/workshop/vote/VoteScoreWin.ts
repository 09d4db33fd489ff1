/*
 * Asks how many points to give to a design and sends the vote. The caller passes the points the
 * player has, which become both the upper limit of the selector and the number in the prompt.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { RichText } from '#engine'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** How many points a design is worth to the player. */
export class VoteScoreWin extends ActivityWindow {
  override isBlur = true
  override updateCurrency = false
  override openingSound = ''
  countSelector!: CountSelect
  promptText!: RichText
  god!: RuntimeImg
  private _designId = 0
  private _score = 0

  override show(heroId: number, points: number, designId: number): void {
    super.show()
    this._designId = designId
    this._score = points
    this.god.loadGameHeroSkin(UserDataMgr.heroData.getHeroSkinId(heroId, true), true)
    // At least one point must be given, so the caller has to open the window with one or more.
    this.countSelector.min = 1
    this.countSelector.max = this._score
    this.promptText.text = StringUtils.Format(words_ch.score_prompt, points)
  }

  clickComfirm(): void {
    // Read before the window closes, so the number sent does not depend on what closing does to
    // the selector.
    const { num } = this.countSelector
    this.handleClose()
    WebSocketMgr.instance.ReqHeroVote(this._designId, num, WorkShopDataMgr.instance.baseInfo?.activity_id ?? 0)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/voteScoreWin': Parameters<VoteScoreWin['show']>
  }
}

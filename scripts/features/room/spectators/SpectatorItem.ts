/*
 * Fills one row of the spectators' list and opens a card for the person in it. SpectatorListView
 * assigns data after creating the row and later finds the row again by the user_id in it.
 */
import { GameStyles } from '#common/GameStyles'
import { Component, type Label, type Node, type Touch } from '#engine'
import type { cmsg } from '#schema/messages'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

type Spectator = cmsg.CNotifyTableSpectatorEnter.Spectator

/** Somebody who watches. */
export class SpectatorItem extends Component {
  userHead!: UserHeadComp
  levelLabel!: Label
  nameLabel!: Label
  judgeNode!: Node
  private spectator: Spectator | null = null

  get data(): Spectator | null {
    return this.spectator
  }
  /**
   * Writes to the labels at once, so they must be set before. With null only the judge's mark is
   * switched off.
   */
  set data(spectator: Spectator | null) {
    this.spectator = spectator
    this.judgeNode.active = spectator?.is_judge ?? false
    if (!spectator) return
    const { level, nickname, gender, avatar_data } = spectator
    this.levelLabel.text = String(level)
    this.nameLabel.text = nickname
    // A gender without a colour of its own falls back to color_gender_0.
    this.nameLabel.color = GameStyles.colour('color_gender_', gender) ?? GameStyles.color_gender_0
    if (!avatar_data) return
    this.userHead.avatar = avatar_data
  }

  /** His card offers the host to send him away. */
  onClickUserInfo(touch: Touch): void {
    // A row without data, or with id 0, opens nothing.
    const id = this.spectator?.user_id
    if (!id) return
    TipsMgr.showUserSimpleInfoTips({ id, isCheck: false }, touch)
  }
}

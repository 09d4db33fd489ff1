import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite, type Touch } from '#engine'
import type { gamedef } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

const digitWidth = 25

/** A player in the ranking of the tournament; the player's own row is there even while he has no rank. */
export class CompetitionRankItem extends Component {
  rankLabel!: NumLabel
  topRankSp!: Sprite
  userHead!: UserHeadComp
  nicknameLabel!: Label
  winCountLabel!: Label
  timeLabel!: Label
  noRankNode!: Node
  isSelf = false
  private entry: gamedef.UserRankData | null = null

  get data(): gamedef.UserRankData | null {
    return this.entry
  }
  set data(entry: gamedef.UserRankData | null) {
    this.entry = entry
    this.topRankSp.node.active = false
    this.noRankNode.active = !entry
    this.rankLabel.node.active = !!entry
    if (entry) this.showEntry(entry)
    if (this.isSelf) this.showSelf()
  }

  private showEntry({ rank, avatar, nickname, score, update_time }: gamedef.UserRankData): void {
    this.rankLabel.setOriginData('base/rank/{1}', digitWidth)
    this.rankLabel.num = rank
    this.showPlayer(nickname, avatar)
    this.winCountLabel.text = String(score)
    this.timeLabel.text = DateUtils.formatDateStringFull(update_time)
  }

  /** What he looks like now is newer than the ranking. */
  private showSelf(): void {
    const { baseInfo } = GameCore.myUserData
    this.showPlayer(baseInfo?.nickname ?? '', baseInfo?.avatar_data ?? null)
    if (this.entry) return
    this.winCountLabel.text = String(UserDataMgr.competitionData.competitionData?.win_count ?? '')
    this.timeLabel.text = ''
  }

  private showPlayer(nickname: string, avatar: gamedef.AvatarData | null): void {
    this.nicknameLabel.text = nickname
    this.userHead.avatar = avatar
  }

  showSimpleInfo(touch: Touch): void {
    if (this.isSelf || !this.entry) return
    TipsMgr.showUserSimpleInfoTips(this.entry.user_id, touch)
  }
}

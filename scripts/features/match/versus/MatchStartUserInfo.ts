/*
 * Fills the card of one player before a battle. Assigning userInfo does all the work: it picks the
 * background, takes the own rank from the ladder record, fills in either the real user or the
 * teacher of the guide, and shows the rank last. The field ladderType has to be set before that,
 * since the setter reads it at once and does not run again when it changes.
 */
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import type { cmsg } from '#schema/messages'
import { getLadderRankIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

/** The card of somebody who is about to play. */
export class MatchStartUserInfo extends Component {
  bg!: RuntimeImg
  gender!: Sprite
  head!: UserHeadComp
  nameLabel!: Label
  levelLabel!: Label
  rankName!: Label
  rankIcon!: RuntimeImg
  titleIcon!: Sprite
  winCount!: Label
  loseNode!: Node
  loseCount!: Label
  /** All that is seen of the card. It hangs below its place where gods stand behind it. */
  body!: Node
  /** The ladder that is played; set before the user. */
  ladderType = 0

  set userInfo({ user_info: user }: cmsg.CNotifyTableInfo.TableUser) {
    // Without user data the card stays as it was built.
    if (!user) return
    const isOwn = user.user_id === GameCore.myUserData.userId
    this.bg.load(`popup/match/matchstart_bg_${isOwn ? 1 : 2}`)
    this.gender.picture = `base/baseui/gender_${user.gender}`
    if (isOwn) {
      // A ladderType of 0 skips the lookup and keeps the rank that came with the user.
      const own = this.ladderType && UserDataMgr.ladderData.getLadderDataCurrentSeason(this.ladderType)
      // Writes into the user object that was passed in, so other holders of it see the new rank
      // too. It has to happen before showRank reads it.
      if (own) user.rank = own.rank
    } else this.nameLabel.color = hex(GameStyles.colourText('hex_text_gender_', user.gender))
    // In the guide the opponent is shown as a teacher, with a fixed name, level 1 and no wins or
    // losses. Only his border comes from the user data.
    if (!isOwn && TableDataMgr.isTimingGuideMode) this.showTeacher(user)
    else this.showUser(user)
    this.showRank(user)
  }

  private showTeacher({ avatar_data }: cmsg.CNotifyTableInfo.UserInfo): void {
    this.nameLabel.text = words_ch.timingGuideEnemy
    this.showLevel(1)
    this.head.heroId = TableDataMgr.teacherHero
    this.head.borderId = avatar_data?.head_border_item_id ?? 0
    this.winCount.text = '0'
    this.loseCount.text = '0'
  }

  private showUser({ nickname, level, avatar_data, show_title, win, lose }: cmsg.CNotifyTableInfo.UserInfo): void {
    this.nameLabel.text = nickname
    this.showLevel(level)
    this.head.avatar = avatar_data
    this.titleIcon.picture = show_title ? `base/title/${show_title.id}` : ''
    this.winCount.text = String(win)
    this.loseCount.text = String(lose)
  }

  private showLevel(level: number): void {
    this.levelLabel.text = `${words_ch.MatchStartUserInfo}：${level}`
  }

  private showRank({ rank, win }: cmsg.CNotifyTableInfo.UserInfo): void {
    const row = ModeDataMgr.getLadderScoreByRank(rank)
    // A rank without a row in the table leaves name and icon untouched.
    if (row) {
      this.rankName.text = row.Name
      this.rankIcon.load(getLadderRankIconPath(row.MainRank))
    }
    const { isArena } = TableDataMgr
    this.loseNode.active = !isArena
    this.loseCount.node.active = !isArena
    // Comes after the ladder icon because both use the same image. In the arena it shows the cup
    // for the number of wins, so 3 wins load arena_cup/3, and losses are hidden.
    if (isArena) this.rankIcon.load(`arena_cup/${win}`)
  }
}

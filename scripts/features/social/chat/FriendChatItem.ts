/*
 * One row in the list of partners: head, name, level, rank, status and the number of unread lines.
 * setData stores the entry and refreshUI draws it; both refreshUI and updateUnReadNum can be
 * called again later, since they read the stored entry. recover gives the node back to the pool.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { PoolMgr } from '#core/assets/PoolMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Node, Sprite } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { statusOf } from '#features/social/friends/status'
import { greyRow } from '#features/social/greyRow'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

const maxShown = 99
const words = {
  free: words_ch.user_statu_1,
  offline: words_ch.user_statu_0,
  busy: words_ch.user_statu_3,
  unknown: '',
  ago: words_ch.FriendChatItem,
}

/** Somebody the player talks to. */
export class FriendChatItem extends Component {
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbStatus!: Label
  rankSmall!: Sprite
  vipLv!: RuntimeImg
  lbUnRead!: Label
  ndUnRead!: Node
  selectNode!: Node
  private mData: FriendData | null = null

  get data(): FriendData | null {
    return this.mData
  }

  setData(entry: FriendData): void {
    this.mData = entry
    this.refreshUI()
  }

  refreshUI(): void {
    const entry = this.mData
    if (!entry) return
    // Comes before the check for a nickname, so that a stranger who is not yet known still shows
    // that he wrote.
    this.updateUnReadNum()
    const { userInfo: user } = entry
    // Nothing is known of a stranger until the server answers.
    if (!user.nickname) return
    this.userHead.avatar = user.avatar_data
    this.lbNickName.text = user.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.lbLevel.text = String(user.level)
    const ladder = ModeDataMgr.getUserHighLadderInfo(user)
    const rank = ladder && ModeDataMgr.getLadderScoreByRank(ladder.rank)
    // A user without a ladder or a rank gets an empty picture, which also removes the one a former
    // user left in a pooled row.
    this.rankSmall.picture = (rank && GameCore.getRankIcon(rank.MainRank)?.path) ?? ''
    this.vipLv.load(`vip/viplv/V${user.vip_level}`)
    // statusOf returns fields of the label, which are copied onto it.
    Object.assign(this.lbStatus, statusOf(entry, words))
    greyRow(this.node, this.node, entry.onlineInfo === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE)
    // Must follow greyRow, which sets the grey of the whole row by whether the user is offline.
    if (!user.is_vip_active) this.vipLv.gray = true
    // Whom the player chose and who wrote stands out all the same.
    for (const mark of [this.selectNode, this.ndUnRead]) mark.need(Sprite).grey = false
  }

  updateUnReadNum(): void {
    const { userId = 0, isFriend = false } = this.mData ?? {}
    // Unread lines of friends and strangers are asked for separately, so isFriend has to be up to
    // date. Without an entry, user 0 is asked for.
    const count = SocialDataMgr.instance.getUnReadPrivateNum(userId, isFriend)
    this.ndUnRead.active = count > 0
    // 120 unread lines are shown as 99.
    this.lbUnRead.text = String(Math.min(count, maxShown))
  }

  set selected(selected: boolean) {
    this.selectNode.active = selected
  }

  recover(): void {
    PoolMgr.instance.putNode(this.node)
  }
}

import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Label, Node, Sprite } from '#engine'
import { showPrivateChatWin } from '#features/social/chat/showPrivateChatWin'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import { showRemoveFriendConfirm } from '#ui/ways/confirms'
import type { AskButton } from './AskButton'
import type { SocialUserItem } from './SocialUserItem'
import { playedMode, statusOf } from './status'
import { canWatch, watch } from './watch'

const words = {
  free: words_ch.user_statu_1,
  offline: words_ch.user_statu_0,
  busy: words_ch.user_statu_3,
  unknown: words_ch.SocialItem2,
  ago: words_ch.SocialItem1,
}

/** The card is lit by what he is doing. */
const grounds = new Map([
  [gamedef.UserGameStatus.USER_GAME_STATUS_FREE, 'free'],
  [gamedef.UserGameStatus.USER_GAME_STATUS_IN_GAME, 'playing'],
])

/** For what he is doing and the name of his guild, in one line. */
const wordsWidth = 162
/** On phones, where the guild has its own. */
const guildWidth = 250

/** Somebody the player knows or could get to know. */
export class SocialItem extends DataRow<FriendData> {
  ground!: Sprite
  light!: Sprite
  lbStatus!: Label
  social!: SocialUserItem
  /** Gifts, talk and removal are for friends only. */
  friendButtons!: Node[]
  /** Takes the gift's place while he plays where one may watch. */
  watchButton!: Node
  giftButton!: Node
  addButton!: AskButton

  override refreshUI(): void {
    const { data: entry } = this
    this.social.setData(entry.userInfo, entry.userId, entry.onlineInfo)
    const { text, color } = statusOf(entry, words)
    this.lbStatus.text = text
    this.lbStatus.color = color
    const { lbGroupName } = this.social
    lbGroupName.most = GameCore.isNative ? guildWidth : wordsWidth - this.lbStatus.node.width
    // In one line there is room for one of them.
    lbGroupName.node.active = GameCore.isNative || !playedMode(entry)
    this.light.color = color
    this.ground.picture = `friends/card_${grounds.get(entry.onlineInfo ?? 0) ?? 'offline'}`
    const isFriend = SocialDataMgr.instance.isFriend(entry.userId)
    for (const button of this.friendButtons) button.active = isFriend
    this.watchButton.active = isFriend && canWatch(entry)
    this.giftButton.active = isFriend && !this.watchButton.active
    this.addButton.setData(entry)
  }

  /** There is nothing to give yet. */
  onClickGift(): void {
    GameCore.addActionInfo(words_ch.lockUnOpen)
  }

  onClickWatch(): void {
    watch(this.data)
  }

  onClickChat(): void {
    showPrivateChatWin(this.data.userId)
  }

  onClickAddFriend(): void {
    this.addButton.ask()
  }

  onClickDelete(): void {
    showRemoveFriendConfirm(this.data.userId)
  }
}

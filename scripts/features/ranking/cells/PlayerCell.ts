/*
 * Draws one person of a ranking: head, name, level and vip sign. Whoever builds a row gives an
 * entry to player, which keeps it and draws it at once. Events about the player's own data lead to
 * the same draw, so his own cell stays right without a new list from the server. ownEntry turns
 * his local data into the shape of a ranking entry.
 */
import { GameStyles } from '#common/GameStyles'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Touch } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** The player himself, as rankings show others. */
export function ownEntry(): gamedef.UserRankData {
  const { baseInfo } = GameCore.myUserData
  const { level: vip_level, isActiveVip: is_vip_active } = UserDataMgr.vipData
  // The own data calls the picture avatar_data, an entry calls it avatar, so it is mapped by hand.
  // Without baseInfo the spread adds nothing.
  return new gamedef.UserRankData({ ...baseInfo, avatar: baseInfo?.avatar_data, vip_level, is_vip_active })
}

/** Who stands in a ranking. A touch on the head opens his card. */
export class PlayerCell extends Component {
  userHead!: UserHeadComp
  nicknameLabel!: Label
  levelLabel!: Label
  vipLv!: RuntimeImg
  private entry: gamedef.UserRankData | null = null

  override onLoad(): void {
    this.userHead.node.on('click', this.showSimpleInfo, this)
    const { NOTIFY_UPDATE_EXP, NOTIFY_UPDATEVIPEXP } = GameCore
    for (const event of [GameCore.userInfo(), NOTIFY_UPDATE_EXP, NOTIFY_UPDATEVIPEXP]) {
      GameCore.on(event, this.draw, this)
    }
  }

  set player(entry: gamedef.UserRankData) {
    this.entry = entry
    this.draw()
  }

  /** Whoever has changed sees himself so, however old the ranking is. */
  private draw(): void {
    // The events of onLoad may come before a row has been given its entry.
    if (!this.entry) return
    const isOwn = this.entry.user_id === GameCore.myUserData.userId
    const { nickname, gender, level, avatar, vip_level, is_vip_active } = isOwn ? ownEntry() : this.entry
    this.userHead.avatar = avatar
    this.nicknameLabel.text = nickname
    this.nicknameLabel.color = hex(
      isOwn ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', gender),
    )
    this.levelLabel.text = StringUtils.Format(words_ch.level_n, level)
    this.vipLv.node.active = vip_level > 0
    this.vipLv.load(`vip/viplv/V${vip_level}`)
    this.vipLv.gray = !is_vip_active
  }

  private showSimpleInfo(touch: Touch): void {
    // Without an entry the id falls back to 0.
    TipsMgr.showUserSimpleInfoTips(this.entry?.user_id ?? 0, touch)
  }
}

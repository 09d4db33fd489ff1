/*
 * Fills a registered component with the player's name, head, title and god, and with his rank if
 * the selected mode names a ladder to show. One call does it all: it starts the ring, copies the
 * base info of the user and hands the ladder type on to the rank. Until the base info is there,
 * only the ring is played.
 */
import { ItemDataMgr } from '#common/ItemDataMgr'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, register, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { UserHeadComp } from '#ui/tiles/UserHeadComp'
import type { ModeChoice } from './ModeChoice'

const ring = 'UI/ladder/ladder_ring/ladder_ring'

/** The player, for modes in which he climbs no ladder. */
export class CasualPanel extends Component {
  normalUserHeadComp!: UserHeadComp
  normalUserName!: Label
  titleImg!: Sprite
  normalRankIcon!: Sprite
  normalRankName!: Label
  normalBgSpine!: RuntimeSpine
  /** The god whose head the player wears. */
  god!: RuntimeImg

  updateNormalUserInfo({ mode }: ModeChoice): void {
    const { normalBgSpine } = this
    // The callback of the first animation starts the one that loops, so the ring closes once and
    // then keeps moving.
    normalBgSpine.loadAndPlay(ring, 'animation', false, () => normalBgSpine.loadAndPlay(ring, 'loop', true), false)
    const user = GameCore.myUserData.baseInfo
    if (!user) return
    this.normalUserName.text = user.nickname
    this.normalUserHeadComp.avatar = user.avatar_data
    // headId is read from the component whose avatar was set in the line before; keep this order.
    this.god.load(`hero_transparent/${ItemDataMgr.getItemEffectId(this.normalUserHeadComp.headId)}`)
    this.titleImg.picture = GameCore.getTitleIcon(user.title_id)?.path ?? ''
    // A title without an icon gives an empty path, and then the node is hidden.
    this.titleImg.node.active = this.titleImg.picture !== ''
    // A mode that names no ladder counts as type 0, which hides icon and name and looks up no
    // record.
    this.showRank(mode?.ShowLadderType ?? 0)
  }

  private showRank(ladderType: number): void {
    this.normalRankIcon.node.active = ladderType > 0
    this.normalRankName.node.active = ladderType > 0
    const record = ladderType ? UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType) : null
    const row = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    if (!row) return
    this.normalRankIcon.picture = GameCore.getRankIcon(row.MainRank)?.path ?? ''
    this.normalRankName.text = row.MainRankName ?? ''
  }
}
register('CasualPanel', CasualPanel)

/*
 * Shows the player in places that are handed to the constructor: name, head, title, god and, where
 * the mode names a ladder, his rank in its current season. It may be called again for the same
 * choice to refresh the data. The choice last shown is remembered, so that such a refresh does not
 * start the ring anew.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import type { ModeChoice } from './modes/ModeChoice'

interface Places {
  readonly normalUserHeadComp: UserHeadComp
  readonly normalUserName: Label
  readonly titleImg: Sprite
  readonly normalRankIcon: Sprite
  readonly normalRankName: Label
  readonly normalBgSpine: RuntimeSpine
  /** With whom the player wants to fight, or whose head he wears. */
  readonly god: RuntimeImg
}

const ring = 'UI/ladder/ladder_ring/ladder_ring'

/** The player himself, in modes where he climbs no ladder. */
export class CasualPlayer {
  /** For which choice the ring has closed round him. */
  private shown: ModeChoice | null = null

  constructor(private readonly places: Places) {}

  show(choice: ModeChoice): void {
    const { normalBgSpine, normalUserName, normalUserHeadComp, god, titleImg } = this.places
    // Compared by identity: a new ModeChoice object plays the closing of the ring again, even for
    // the same mode.
    if (choice !== this.shown) {
      normalBgSpine.loadAndPlay(ring, 'animation', false, () => normalBgSpine.loadAndPlay(ring, 'loop', true), false)
      this.shown = choice
    }
    const user = GameCore.myUserData.baseInfo
    // The ring has started by now; without base info the other places keep what they show.
    if (!user) return
    normalUserName.text = user.nickname
    normalUserHeadComp.avatar = user.avatar_data
    // A wanted hero of 0 means none, and the god of the worn head is taken. With 13 the picture is
    // hero_transparent/13.
    god.load(
      `hero_transparent/${UserDataMgr.matchData.wantedHero || ItemDataMgr.getItemEffectId(normalUserHeadComp.headId)}`,
    )
    titleImg.picture = GameCore.getTitleIcon(user.title_id)?.path ?? ''
    titleImg.node.active = titleImg.picture !== ''
    this.showRank(choice.mode?.ShowLadderType ?? 0)
  }

  private showRank(ladderType: number): void {
    const { normalRankIcon, normalRankName } = this.places
    const record = ladderType ? UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType) : null
    const row = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    // Set before the return and by the row itself, so a ladder in which the player has no record
    // hides the rank of the ladder shown before.
    normalRankIcon.node.active = !!row
    normalRankName.node.active = !!row
    if (!row) return
    normalRankIcon.picture = GameCore.getRankIcon(row.MainRank)?.path ?? ''
    normalRankName.text = row.MainRankName
  }
}

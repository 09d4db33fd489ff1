/*
 * Plays the move from the rank held before to the one held now in timed steps. `show` paints the
 * old rank, emblem and stars, fades the new rank in and, after 0.9 seconds, hands both standings
 * to `change`. That compares leagues first and ranks second to pick a new shield, a burst of light
 * or a fade, then draws the new stars. If either standing is missing, the window opens but none of
 * this runs.
 */
import { UIEffectName } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, type Opacity, type Sprite, tween } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import { playOnce } from '#ui/runtime/playOnce'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { LadderStars } from './LadderStars'
import type { Standing } from './ranks'
import { emblemOf, RankChange, showEmblem, showStars } from './rankView'

const oldRankSeconds = 0.9
/** Until the shield of a new league has come down. */
const crowningSeconds = 0.8
/** Whoever wants one more game has seen his new rank by then, and need not tap. */
const lookSeconds = 3.2

/**
 * A rank that is missing from the table counts as league 1.
 */
const leagueOf = ({ rank }: Standing) => ModeDataMgr.getLadderScoreByRank(rank)?.MainRank ?? 1

/** The player has climbed to another rank, or fallen to one. */
export class LadderUpgradeWin extends BaseWindow {
  override leadsOn = true
  override isBlur = true
  override hideBanner = true
  /** The emblem. */
  mainRank!: RuntimeSpine
  ladderStars!: LadderStars
  topStar!: Node
  /** Of the emblem. */
  fade!: Opacity
  rankOldLv!: Sprite
  rankNewLv!: Sprite
  /** Behind the emblem, where a rise bursts into light. */
  glory!: Node

  override show(ladderType: number, closed: HandlerData | null = null): void {
    super.show()
    this._cb = closed
    // Set before the early returns below, so automatic matching moves on even when there is no
    // change to show. The burst after a promotion starts at 0.9 + 0.8 = 1.7 seconds, well before
    // this closes the window at 3.2.
    if (GameCore.autoMatch) this.after(lookSeconds, () => this.onClose())
    const before = GameCore.oldLadder
    const now = UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType)
    if (!before || !now) return
    this.rankOldLv.picture = `popup/ladder/rank_${before.rank}`
    this.mainRank.loadAndPlay(emblemOf(leagueOf(before)), 'loop', true, null, false)
    showStars(this, before, RankChange.Rose)
    if (now.rank === before.rank) return
    this.rankNewLv.picture = `popup/ladder/rank_${now.rank}`
    fadeIn(this.rankNewLv.node, oldRankSeconds, 0.15, 2.4, 1)
    this.after(oldRankSeconds, () => this.change(before, now))
  }

  /**
   * A fall inside one league takes none of the branches: only the rank picture and the stars
   * change.
   */
  private change(before: Standing, now: Standing): void {
    const [old, league] = [leagueOf(before), leagueOf(now)]
    if (league > old) this.promote(old, league)
    else if (now.rank > before.rank) this.celebrate()
    if (league < old) this.demote(league)
    showStars(this, now, RankChange.Rose)
  }

  private celebrate(): void {
    AudioMgr.inst.playUIEffect(UIEffectName.level_up)
    playOnce(this.glory, 'UI/ladder/rise')
    tween(this.mainRank.node).to(0.07, { scale: 1.18 }, 'sineOut').to(0.35, { scale: 1 }, 'backOut').start()
  }

  /**
   * The old shield's exit ends in a callback that puts up the new league, while the burst runs on
   * its own timer. A change to the length of that animation therefore needs `crowningSeconds` to
   * follow.
   */
  private promote(old: number, league: number): void {
    const { mainRank } = this
    this.after(crowningSeconds, () => this.celebrate())
    mainRank.loadAndPlay(emblemOf(old), 'exit', false, () => showEmblem(mainRank, league), false)
  }

  private demote(league: number): void {
    const { mainRank } = this
    // The emblem is swapped at opacity 0, so the jump between pictures is not seen.
    tween(this.fade)
      .to(0.2, { value: 0 })
      .call(() => mainRank.loadAndPlay(emblemOf(league), 'loop', true, null, false))
      .to(0.5, { value: 255 })
      .start()
  }
}

/** The agreed name. */
export { LadderUpgradeWin as ladderUpgradeWin }

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderUpgradeWin': Parameters<LadderUpgradeWin['show']>
  }
}

/*
 * Runs the window where spirits are drawn, on top of the shop's window for pools. Opening it
 * subscribes to the events first, then plays the scene, builds the tabs and shows the wanted
 * category. Each redraw asks again whether a free draw is left and passes the answer to the tabs,
 * so the mark follows the clock, the counters and the VIP level.
 */
import { WarningEvent } from '#common/GameEnum'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { RichText, Skeleton } from '#engine'
import { RecruitPoolsWin } from '#features/shop/recruit/RecruitPoolsWin'
import { hasFreeRecruit, mayRecruitFree } from '#features/spirit/data/freeRecruit'
import { gameconf } from '#schema/messages'

const { RCTHeroSpirit } = gameconf.RecruitCategoryType
const { RTFree, RTOne } = gameconf.RecruitType

/** Where spirits are called. */
export class HeroSpiritRecuitWin extends RecruitPoolsWin {
  titleSpine!: Skeleton
  richText!: RichText
  protected readonly folder = 'adventure/herospirit'
  protected readonly unseen = words_ch.spirit_unseen

  override show(category: number = RCTHeroSpirit): void {
    this.redrawOn(GameCore.SECOND_TICK, GameCore.UER_COUTER, GameCore.NOTIFY_UPDATEVIPEXP)
    GameCore.onWarning(WarningEvent.heroSpiritRecruit, this.redraw, this)
    GameCore.on(GameCore.DRAW_AGAINST, this.onResultClosed, this)
    super.show()
    this.richText.text = words_ch.vip_recurite
    this.titleSpine.play('animation', { loop: true })
    this.effNode.loadAndPlay('UI/zhyl/zhyl', 'rest', true, null, false)
    // Tabs come before the content, which is chosen among them.
    this.buildTabs('adventure/prefabs/herospirit/heroRecruitTab', RecruitDataMgr.recruitSpiritData)
    this.showContent(category)
  }

  protected override redraw(): void {
    this.updateCurrentFreeRecruit()
  }

  protected override updateCurrentFreeRecruit(): void {
    super.updateCurrentFreeRecruit()
    // One answer serves all tabs, since the free draw does not depend on the pool.
    for (const tab of this.tabs) tab.updateFreeRecruit(this.isFree)
  }

  protected get isFree(): boolean {
    return hasFreeRecruit()
  }

  /** The next day brings new ones. */
  protected get secondsToFree(): number {
    // The extra second carries the countdown past midnight: with 10 seconds left it gives 11. It
    // is 0 if a draw is free now or the player may have none.
    return mayRecruitFree() && !this.isFree ? DateUtils.getDateZeroLeft(GameCore.serverTimeStamp) + 1 : 0
  }

  /** The server counts it by the VIP's level, as a draw without a ticket. */
  protected drawFree(): void {
    // RTFree is only looked up to see that the pool has a free draw; the request itself goes out
    // as RTOne.
    if (this.param(RTFree)) this.request(RTOne)
  }

  override onDestroy(): void {
    super.onDestroy()
    // The hall redraws on this event, so it shows the new spirits once this window is gone.
    GameCore.emit(GameCore.NOTIFY_SPIRITDATA)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritRecruitWin': Parameters<HeroSpiritRecuitWin['show']>
  }
}

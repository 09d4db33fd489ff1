/*
 * Runs the window in which pools are chosen and drawn from, on top of the parent's handling of
 * tabs, current pool and requests. Choosing a pool loads its title, scene, finds and guarantee
 * quests. A paid draw takes the draw buttons away; a refusal, a reconnect or going back from the
 * result brings them back. Quest progress is drawn from the tables and the player's data each time
 * redraw runs.
 */
import { ClientQuestTagType, WarningEvent } from '#common/GameEnum'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Layout, type Node, RichText, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { questEvents } from '#features/quest/data/questEvents'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import type { RarestFinds } from './RarestFinds'
import { RecruitPoolsWin } from './RecruitPoolsWin'
import { RecruitQuestReward } from './RecruitQuestReward'

const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType
const { RTFree } = gameconf.RecruitType

/**
 * Scene file and animation by pool. A pool that is not listed here leaves the effect node as it
 * was.
 */
const scenes: Record<number, [path: string, animation: string]> = {
  [RCTHero]: ['UI/shenlingzhaomu/slzm/slzm', 'daiji'],
  [RCTBuildCard]: ['UI/gouzhuzhaomu/gzzm/gzzm', 'daiji'],
  [RCTGold]: ['UI/jinbizhaomu/jinbizhaomu', 'loop'],
}

/**
 * Pools whose quests are shown as guarantees. Gold has no entry, so redraw hides questNode for it.
 */
const guarantees: Record<number, { tag: ClientQuestTagType; ground: string }> = {
  [RCTHero]: { tag: ClientQuestTagType.QuestHeroRecruit, ground: 'popup/recruit/bg_db_l' },
  [RCTBuildCard]: { tag: ClientQuestTagType.QuestBuildCardRecruit, ground: 'popup/recruit/bg_db_h' },
}

/** The next quest of a quest line shows once the one before is rewarded. */
function isNext(questId: number): boolean {
  const { questData } = UserDataMgr
  // A quest without a predecessor opens its line and shows until it is rewarded. Further entries
  // of PrevQuests are not looked at.
  const [before] = QuestDataMgr.getQuestData(questId)?.PrevQuests ?? []
  return !questData.questIsRewarded(questId) && (!before || questData.questIsRewarded(before))
}

/** Where heroes, build cards and more are drawn. */
export class RecruitWin extends RecruitPoolsWin {
  title!: Label
  titleImg!: RuntimeImg
  /** Stands in for the buttons that draw until the result has been seen. */
  disable!: Node
  /** The guarantees of a pool: what comes after so many draws. */
  questNode!: Node
  questBg!: Sprite
  questDesc!: Layout
  questRewardItem!: Layout
  finds!: RarestFinds
  protected readonly folder = 'popup/recruit'
  protected readonly unseen = words_ch.recruit_unseen

  override show(category: number = RCTHero): void {
    super.show()
    this.enableDraws(true)
    GameCore.onWarning(WarningEvent.recruit, this.updateCurrentFreeRecruit, this)
    GameCore.on(GameCore.SECOND_TICK, this.updateCountdown, this)
    GameCore.on(GameCore.DRAW_AGAINST, this.onResultClosed, this)
    // The draw may have happened, though its result was lost.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, () => this.enableDraws(true), this)
    this.redrawOn(...questEvents)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPRECRUIT, this.onReply, this)
    this.buildTabs('prefabs/win/recruit/recruitTab', RecruitDataMgr.recruitDatas)
    this.showContent(category)
  }

  override showContent(category: number): void {
    // Choosing the pool already shown does nothing, so its scene does not start over.
    if (category === this.category) return
    // The parent goes first: the title below reads this.pool, and redraw reads this.category.
    super.showContent(category)
    this.titleImg.load(`popup/recruit/title_${category}`)
    const scene = scenes[category]
    if (scene) this.effNode.loadAndPlay(scene[0], scene[1], true, null, false)
    this.title.text = this.pool?.Title ?? ''
    this.finds.show(category)
    this.redraw()
  }

  protected override redraw(): void {
    const pool = guarantees[this.category]
    if (pool) this.questBg.picture = pool.ground
    const quests = pool && QuestDataMgr.getQuestIdsByClientTag(pool.tag)
    this.questNode.active = !!quests?.length
    if (!quests?.length) return
    // Old rows go first, since redraw runs repeatedly while the window is open and addQuest only
    // appends.
    for (const list of [this.questDesc, this.questRewardItem]) list.node.destroyChildren()
    for (const id of quests.filter(isNext)) this.addQuest(id)
  }

  private addQuest(questId: number): void {
    const text = createPrefabNode('prefabs/win/recruit/recruitQuestItem')
    const reward = createPrefabNode('prefabs/win/recruit/recruitQuestReward')
    // Either both rows are added or neither, which keeps each name beside its reward.
    if (!text || !reward) return
    text.need(RichText).text = QuestDataMgr.getQuestData(questId)?.Name ?? ''
    this.questDesc.node.addChild(text)
    this.questRewardItem.node.addChild(reward).need(RecruitQuestReward).init(questId)
  }

  protected override updateCurrentFreeRecruit(): void {
    // The tabs refresh their own free marks for all pools; the parent then sees to the pool in
    // view.
    for (const tab of this.tabs) tab.updateView()
    super.updateCurrentFreeRecruit()
  }

  protected get isFree(): boolean {
    return UserDataMgr.instance.recruitIsFree(this.category)
  }

  protected get secondsToFree(): number {
    // With a refresh three seconds ahead this gives 3. Without a free draw among the pool's
    // params, or without data on it, 0 minus the server time gives a negative number, so there is
    // nothing to count down.
    const next = this.param(RTFree) && UserDataMgr.instance.getRecruitFreeData(this.category)?.next_refresh_time
    return (next || 0) - GameCore.serverTimeStamp
  }

  private enableDraws(enabled: boolean): void {
    this.content.active = enabled
    this.disable.active = !enabled
    this.awaitsAnswer = !enabled
  }

  protected drawFree(): void {
    this.enableDraws(true)
    this.request(RTFree)
  }

  /**
   * The parent tells whether a request went out. If so, the buttons vanish at once and a second
   * tap cannot pay again; if not, for instance with too few tickets, they stay.
   */
  protected override payFor(type: gameconf.RecruitType): boolean {
    const isAsked = super.payFor(type)
    this.enableDraws(!isAsked)
    return isAsked
  }

  /** Whoever looks at something else meanwhile comes back: the refusal is about a draw. */
  private onReply({ error_code }: cmsg.CRespRecruit): void {
    // Cleared on success too, while the buttons stay hidden: they return once the result is
    // closed.
    this.awaitsAnswer = false
    if (!error_code) return
    WinMgr.closeAllToTarget(WinMgr.RECRUIT, false)
    this.enableDraws(true)
  }

  protected override onResultClosed(again: boolean, isSingle?: boolean): void {
    // When the player draws again, the buttons are not brought back here, as the next payment
    // decides about them.
    if (!again) this.enableDraws(true)
    super.onResultClosed(again, isSingle)
  }
}

/**
 * Ties the prefab's path to the parameters of show, so the argument types follow when show
 * changes.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/recruitWin': Parameters<RecruitWin['show']>
  }
}
